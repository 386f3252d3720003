namespace TarvelLogic;

/// <summary>What the game earned while nobody played. Only claiming it pays.</summary>
public sealed class PassiveIncomeInformation
{
    internal const int Multiplied = 4;
    private const double LeastToShow = 0.01;

    /// <summary>Time away beyond this earns nothing.</summary>
    public static double MaxSecondsOfPassiveIncome
    {
        get
        {
            if (GameManager.ConfigOrNone is not { } config)
                return 0;
            var seconds = config.MaxSecondsOffPassiveIncome;
            GameManager.Skills.AddModifier(ref seconds, SkillType.PassiveIncomeMaxOfflineTimeModifier);
            return seconds;
        }
    }

    /// <summary>Until a video or ticket may multiply an income again. VIPs need neither.</summary>
    public static double SecondsOfRest => RestRule.SecondsLeft(GameManager.Player.MultipliedIncomeTs, GameManager.Config.SecondsBetweenMultipliedIncomes, Timer.Timestamp());

    /// <summary>Whoever took it for a few minutes would have nothing for the night.</summary>
    public bool IsWorthMultiplying => SecondsInBackground >= GameManager.Config.LeastSecondsOfMultipliedIncome;

    public bool IsAbleToBeMultiplied => IsWorthMultiplying && SecondsOfRest <= 0;

    /// <summary>An absence that begins now brings something.</summary>
    public static bool WillEarn => GameManager.StoryLine.IsBaseStoryCompleted && (GameManager.Pocket.Jules.IncomeObjects ?? []).Any(static family => family.Amount > 0);

    /// <summary>The whole time away.</summary>
    public double SecondsInBackground { get; private set; }

    /// <summary>As much of it as earned something.</summary>
    public double SecondsThatCount { get; private set; }

    public double BasicCurrency { get; private set; }

    /// <summary>What the best of the absences earned. Only that can be multiplied, or it would pay to let them add up.</summary>
    public double OfOneAbsence { get; private set; }

    /// <summary>What a video, a ticket or a VIP gets for all of them.</summary>
    internal double MultipliedIncome => BasicCurrency + (OfOneAbsence * (Multiplied - 1));

    /// <summary>It was claimed, or a later one offers the same income.</summary>
    internal bool IsOver { get; private set; }

    public bool IsAbleToShow => BasicCurrency > LeastToShow;

    public static PassiveIncomeInformation Calculate(double lastCalculationTimestamp)
    {
        var now = Timer.Timestamp();
        // New players first learn how to earn.
        if (!GameManager.StoryLine.IsBaseStoryCompleted)
            return new PassiveIncomeInformation { SecondsInBackground = Math.Max(0, now - lastCalculationTimestamp) };

        var left = GameManager.DynamicIncomeModyfiers.GetModyfiersSince(CurrencyType.Basic, lastCalculationTimestamp);
        SortByTimeLeft(left);
        var segments = new List<Segment>();
        while (left.Count > 0)
        {
            var first = left[^1];
            // One that was claimed while the clock ran ahead seems to begin later. It ran all the same.
            if (first.WasActive(Math.Max(lastCalculationTimestamp, first.ClaimTimestamp)))
                segments.Add(new Segment(first.EndTimestamp() - lastCalculationTimestamp, [.. left]));
            left.RemoveAt(left.Count - 1);
        }

        var information = PrepareInfo(segments, now - lastCalculationTimestamp);
        information.SecondsInBackground = Math.Max(0, now - lastCalculationTimestamp);
        information.SecondsThatCount = Math.Min(information.SecondsInBackground, MaxSecondsOfPassiveIncome);
        return information;
    }

    /// <summary>The one that ends last comes first.</summary>
    public static void SortByTimeLeft(List<IncomeModyfier> modyfiers) =>
        modyfiers.Sort(static (one, other) => other.EndTimestamp().CompareTo(one.EndTimestamp()));

    /// <summary>Adds up what each stretch of the absence earned with the multipliers that ran in it.</summary>
    internal static PassiveIncomeInformation PrepareInfo(List<Segment> segments, double timeInBackground)
    {
        var time = Math.Min(timeInBackground, MaxSecondsOfPassiveIncome);
        var covered = 0.0;
        var earned = 0.0;
        foreach (var segment in segments)
        {
            var end = Math.Min(segment.End, time);
            earned += Earn(end - covered, segment.Modyfiers);
            covered = end;
            if (segment.End > time)
                break;
        }

        if (time - covered > 1)
            earned += Earn(time - covered, null);
        return new PassiveIncomeInformation { BasicCurrency = earned, OfOneAbsence = earned };
    }

    /// <summary>What was earned earlier and is still to be claimed comes on top.</summary>
    /// <param name="largest">Of these absences.</param>
    internal void Add(double unclaimed, double seconds, double largest)
    {
        OfOneAbsence = Math.Max(BasicCurrency, Math.Min(largest, unclaimed));
        BasicCurrency += unclaimed;
        SecondsInBackground += seconds;
        SecondsThatCount += seconds;
    }

    /// <summary>A later one offers the same income again.</summary>
    internal void Withdraw() => IsOver = true;

    public Reward GetReward() => GetReward(isMultiplied: false);

    /// <param name="doubled">For a video, a ticket or as VIP the best absence counts four times.</param>
    public void Claim(bool doubled)
    {
        if (IsOver)
            return;
        IsOver = true;
        GameManager.Player.UnclaimedIncome = GameManager.Player.UnclaimedSeconds = GameManager.Player.LargestUnclaimedIncome = 0;
        if (doubled && !GameManager.Player.IsVip())
            GameManager.Player.MultipliedIncomeTs = Timer.Timestamp();
        GetReward(doubled).Claim(false, 1, false);
        GameManager.SaveSoon();
        EventManager.OnPassiveIncomeClaimed.Invoke();
    }

    public void ClaimX2() => Claim(true);

    private Reward GetReward(bool isMultiplied)
    {
        var reward = new Reward();
        reward.AddJules(isMultiplied ? MultipliedIncome : BasicCurrency);
        return reward;
    }

    /// <summary>Measures without touching balances or cycles, or the gain would be paid twice.</summary>
    private static double Earn(double seconds, List<IncomeModyfier>? modyfiers)
    {
        var earned = 0.0;
        if (seconds <= 0)
            return earned;
        foreach (var incomeObject in GameManager.Pocket.Jules.IncomeObjects ?? [])
        {
            if (incomeObject.Amount > 0)
                earned += Math.Floor(seconds / incomeObject.GetTimeForIncome()) * incomeObject.TotalAmountToGet(false, modyfiers);
        }

        return earned;
    }

    /// <param name="End">Seconds since the game was left.</param>
    /// <param name="Modyfiers">What ran until then.</param>
    internal readonly record struct Segment(double End, List<IncomeModyfier> Modyfiers);
}
