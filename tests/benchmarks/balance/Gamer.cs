using Tarvello.Tests;

namespace Tarvello.Benchmarks;

/// <summary>When a player ends a run.</summary>
/// <param name="Growth">As soon as it multiplies his experience by this much,</param>
/// <param name="DaysToNextEon">and the next eon is this far away.</param>
internal sealed record Patience(double Growth, double DaysToNextEon);

/// <summary>
/// Decides as a player does who reckons a little: he buys what pays back before he could have something new, otherwise he saves for
/// that, and ends a run as soon as waiting would bring him less than the run did so far.
/// </summary>
internal sealed class Gamer(Without without, Patience patience, Diary diary)
{
    private const int FirstTrophy = 300;
    private const int Trophies = 24;
    private const double DaysBetweenTrophies = 2;

    private readonly double _firstDay = Timer.Timestamp();
    private double _playedBefore;
    private double _taps;
    private int _trophies;
    private double _savesFor;

    public double SecondsOfRun => diary.SecondsPlayed - _playedBefore;

    private static double FirstLevel => GameManager.Config.LevelThresholds![0];

    private static Currency Jules => GameManager.Pocket.Jules;

    public void Come()
    {
        while (!Is(Without.Trophies) && _trophies < Trophies && (Timer.Timestamp() - _firstDay) / 86400 >= (_trophies + 1) * DaysBetweenTrophies)
            Reward.ClaimItem(Item.Create(1, FirstTrophy + _trophies++), 1, true);
        diary.Visit(CountDecisions());
    }

    /// <summary>The longest research that he can pay runs while he is away.</summary>
    public void Leave()
    {
        foreach (var research in Wanted().OrderByDescending(static research => research.CalculatedInventionTime))
            research.Start();
    }

    public void Claim(PassiveIncomeInformation earned) => earned.Claim(false);

    public void Tap(double seconds)
    {
        for (_taps += seconds * SecondsOfRun switch { < 300 => 4, < 1800 => 2, _ => 0 }; _taps >= 1; _taps--)
            GameManager.Pocket.Click(false);
    }

    public void Decide()
    {
        diary.SeeEon();
        if (IsTimeForBigBang())
            MakeBigBang();
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
            incomeObject.Enhance();
        var isNew = GameManager.Ages.GetNextAge()?.Start() == true;
        // What is quickly done comes first, since only one runs at a time.
        foreach (var research in Wanted().OrderBy(static research => research.CalculatedInventionTime))
            isNew |= research.Start();
        ClaimGift();
        var best = FindBestObject();
        for (; best?.Buy() == true; best = FindBestObject())
            isNew = true;
        _savesFor = best?.GetCurrentCost(BuyingMode.Single) ?? PriceOfNextNews();
        if (isNew || CountDecisions() > 1)
            diary.SeeNews();
    }

    /// <summary>At the present income. Something that ends in between may come first.</summary>
    public double SecondsToNextDecision()
    {
        var wait = SecondsUntil(_savesFor);
        if (GameManager.Researches.GetCurrentlyInvented() is { } research)
            wait = Math.Min(wait, research.SecondsLeft());
        if (GameManager.Ages.GetAgeInProgress() is { } eon)
            wait = Math.Min(wait, eon.SecondsLeft());
        return wait;
    }

    private double _lastGift;
    private void ClaimGift()
    {
        if (diary.SecondsPlayed - _lastGift < 300 || !(GameManager.IncomeObjects.GetById(1)?.Amount >= 100)) return;
        _lastGift = diary.SecondsPlayed;
        var reward = new Reward();
        reward.AddJules(Jules.GetIncomePerSecond(false) * 120);
        reward.Claim(false, 1, true);
    }

    private bool Is(Without part) => without.HasFlag(part);

    private IEnumerable<Research> Wanted() => GameManager.Researches.IsInventing
        ? []
        : GameManager.Researches.GetAbleToBeInvented().ToArray().Where(research => research.SpecieIdToUnlock == 0 || !Is(Without.Species));

    private static double SecondsUntil(double price) => Math.Max(0, price - Jules.Amount) / Math.Max(1, Jules.GetIncomePerSecond(false));

    private double PriceOfNextNews()
    {
        var price = GameManager.Ages.GetAgeInProgress() == null && GameManager.Ages.GetNextAge() is { } next && next.IsAbleToBeResearched()
            ? next.GetInventionCost()
            : double.PositiveInfinity;
        return Wanted().Select(static research => research.InventionCost).Append(price).Min();
    }

    private IncomeObject? FindBestObject()
    {
        var wait = SecondsUntil(PriceOfNextNews());
        IncomeObject? best = null;
        var shortest = double.MaxValue;
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
        {
            if (!incomeObject.GetIsAbleToBeDisplayed())
                continue;
            var gain = incomeObject.InitialAmountPerSecond * incomeObject.CurrentIncomeModifier;
            Jules.AddModifiers(ref gain, null, false, incomeObject.FamilyType);
            var payback = incomeObject.GetCurrentCost(BuyingMode.Single) / gain;
            if (payback < shortest)
                (best, shortest) = (incomeObject, payback);
        }

        return shortest < wait ? best : null;
    }

    private int CountDecisions()
    {
        var decisions = Wanted().Count(static research => Jules.IsEnough(research.InventionCost));
        decisions += GameManager.IncomeObjects.GetAll().Exists(static one => one.GetIsAbleToBeDisplayed() && Jules.IsEnough(one.GetCurrentCost(BuyingMode.Single))) ? 1 : 0;
        decisions += GameManager.IncomeObjects.GetAll().Exists(static one => one.IsAbleToBeEnhanced()) ? 1 : 0;
        decisions += GameManager.Ages.GetNextAge()?.InventCanBeStarted() == true ? 1 : 0;
        decisions += IsTimeForBigBang() ? 1 : 0;
        // A gift comes within the first minutes of every visit.
        return decisions + 1;
    }

    private bool IsTimeForBigBang()
    {
        var player = GameManager.Player;
        return player.IsAbleToMakeBigBang()
            && GameManager.Ages.GetAgeInProgress() == null
            && (player.Experience + FirstLevel + Expected()) / (player.Experience + FirstLevel) >= patience.Growth
            && GameManager.Ages.GetNextAge() is { } next
            && SecondsUntil(next.GetInventionCost()) >= patience.DaysToNextEon * 86400;
    }

    private double Expected() => Is(Without.Potions) ? GameManager.Player.GetExpToAddAfterBigBang() : GameManager.Player.GetBoostedExtValue(GameManager.Player.GetExpToAddAfterBigBang());

    private void MakeBigBang()
    {
        var player = GameManager.Player;
        if (!Is(Without.Potions))
        {
            player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 1, 0);
            player.IsNextBigBangBoosted = true;
        }

        var eon = (int)GameManager.Ages.CurrentAge();
        var before = player.Experience;
        player.MakeBigBang();
        _playedBefore = diary.SecondsPlayed;
        foreach (var level in Enumerable.Range(1, player.GetCurrentLevel()).Where(_ => !Is(Without.Skills)))
            GameManager.Skills.GetSkillsForLevel(level)?[0].Choose();
        var multiplier = 1e9;
        Jules.AddModifiers(ref multiplier, null, false, Family.Unknown);
        diary.BigBangs.Add(new Diary.BigBang(
            Math.Round(diary.Today, 2), diary.SecondsPlayed, eon, player.Experience - before, player.GetCurrentLevel(),
            GameManager.Backend.LoggedInUser?.GetExtraLevelInformation().Level ?? 0, Math.Round(multiplier / 1e9, 1)));
    }
}
