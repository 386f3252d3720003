using Tarvello.Tests;

namespace Tarvello.Benchmarks;

/// <summary>Decides as a player does who reckons a little: he buys what pays back before he could have something new, otherwise he saves for that.</summary>
internal sealed class Gamer(Habit habit, Difference difference, Patience patience, Diary diary)
{
    /// <summary>Gems' worth of what one is made of, and what the offers have brought of that.</summary>
    private const double WorthOfTrophy = 50;

    private const double TapsOfBot = 10;

    /// <summary>The share of his Jules that he gives for one more being when he comes, though he saves for something else.</summary>
    private const double Trifle = 0.01;

    private readonly IOffering[] _offerings = difference == Difference.AllOffers ? IOffering.CreateAll() : [];
    private readonly Underground _underground = new();
    private readonly EventLife _events = new();
    private readonly List<Gift> _gifts = [];
    private double _offered;
    private double _playedBefore;
    private double _taps;
    private double _savesFor;
    private int _trophies;
    private int _found;

    public double SecondsOfRun => diary.SecondsPlayed - _playedBefore;

    /// <summary>Experience that a big bang would bring now.</summary>
    public double WorthOfRun
    {
        get
        {
            var plain = GameManager.Player.GetExpToAddAfterBigBang();
            return difference == Difference.NoPotions ? plain : GameManager.Player.GetBoostedExtValue(plain);
        }
    }

    private static Currency Jules => GameManager.Pocket.Jules;

    private static IEnumerable<IncomeObject> Families => GameManager.IncomeObjects.GetAll().Where(static one => one.GetIsAbleToBeDisplayed());

    /// <summary>Opens, uses and crafts what has gathered, and decides for the first time.</summary>
    public void Come()
    {
        EventManager.OnDisplayGift -= _gifts.Add;
        EventManager.OnDisplayGift += _gifts.Add;
        var hasLifeToBuy = Families.Any(static family => Jules.IsEnough(family.GetCurrentCost(BuyingMode.Single)));
        if (difference == Difference.InGuild)
            GuildLife.Come((int)diary.Today());
        if (difference == Difference.InMine)
            _underground.Come(diary.Today());
        if (difference == Difference.InEvents)
            _events.Come(diary.Today());
        foreach (var offering in _offerings)
            _offered += offering.Visit();
        foreach (var item in GameManager.Player.GetInventory().GetItems().ToArray())
        {
            if (item.Type == ItemType.Package)
                item.Open(true);
            else
                ItemExtensions.UseModifier(item, (long)item.Amount);
        }

        var recipes = GameManager.Crafts.GetCrafts(CraftTab.Trophies);
        for (; difference != Difference.NoTrophies && (diary.Today() * habit.TrophiesADay) + (_offered / WorthOfTrophy) >= _trophies + 1; _trophies++)
            recipes[_trophies % recipes.Count].GetReward().Claim(true, 1, true);
        var crafts = GameManager.Crafts.GetCrafts(CraftTab.Materials).Count(static craft => HasMade(craft));
        var trifles = BuyTrifle() ? 1 : 0;
        diary.Visit(Math.Min(crafts, 1) + Decide(trifles), hasLifeToBuy);
    }

    /// <summary>While he is away there is time for the longest research.</summary>
    public void Leave()
    {
        foreach (var research in Wanted().OrderByDescending(IsOnTheWay).ThenByDescending(static research => research.CalculatedInventionTime))
            research.Start();
    }

    public void Claim(PassiveIncomeInformation earned) => earned.Claim(difference == Difference.AllOffers && earned.IsAbleToBeMultiplied);

    /// <summary>True when he watched one, for what still takes long.</summary>
    public bool WatchVideo()
    {
        if (difference != Difference.AllOffers)
            return false;
        ITakesTime?[] running = [GameManager.Researches.GetCurrentlyInvented(), GameManager.Ages.GetAgeInProgress()];
        var longest = running.OfType<ITakesTime>().FirstOrDefault(static one => one.SecondsLeft() >= GameManager.Config.MinimumSecondsForAd);
        longest?.AdWasViewed(true);
        return longest != null;
    }

    public void Tap(double seconds)
    {
        for (_taps += seconds * SecondsOfRun switch { < 300 => 4, < 1800 => 2, _ => 0 }; _taps >= 1; _taps--)
            GameManager.Pocket.Click(false);
        if (GameManager.Player.GetInventory().IsEnough(GameManager.Config.AutobotItemId, 1))
            Jules.AddSingle(GameManager.Pocket.JulesPerClickIncome * TapsOfBot * seconds, false, false, Family.Unknown);
    }

    /// <summary>Does all that he would do now.</summary>
    /// <param name="bought">Life that he has just bought.</param>
    /// <returns>How many decisions that took. Life, gifts and enhancing count once each, whatever there is of them.</returns>
    public int Decide(int bought = 0)
    {
        diary.SeeEon();
        var isNews = diary.Quests.Look(diary.SecondsPlayed) | HasFoundOut();
        var decisions = 0;
        if (IsTimeForBigBang())
        {
            MakeBigBang();
            decisions++;
        }

        decisions += _gifts.Count > 0 ? 1 : 0;
        foreach (var gift in _gifts)
            gift.Claim();
        _gifts.Clear();
        var enhanced = GameManager.Player.NumberOfEnhances;
        EnhanceAll();
        decisions += CountPayableTogether();
        GameManager.Ages.GetNextAge()?.Start();
        // One at a time: first what the next eon waits for, then what is quickly done.
        foreach (var research in Wanted().OrderByDescending(IsOnTheWay).ThenBy(static research => research.CalculatedInventionTime))
            research.Start();
        FinishForNothing();
        var best = FindBestFamily();
        for (; best?.Buy() == true; best = FindBestFamily())
            bought++;
        EnhanceAll();
        decisions += (bought > 0 ? 1 : 0) + (GameManager.Player.NumberOfEnhances > enhanced ? 1 : 0);
        _savesFor = best?.GetCurrentCost(BuyingMode.Single) ?? PriceOfNextNews();
        if (decisions > 0 || isNews)
            diary.SeeNews();
        return decisions;
    }

    /// <summary>As Otto says: until the main story is over it costs no gems.</summary>
    private static void FinishForNothing()
    {
        if (GameManager.StoryLine.IsBaseStoryCompleted)
            return;
        GameManager.Researches.GetCurrentlyInvented()?.Accelerate();
        GameManager.Ages.GetAgeInProgress()?.Accelerate();
    }

    public double SecondsToNextDecision()
    {
        var wait = SecondsUntil(_savesFor);
        if (GameManager.Researches.GetCurrentlyInvented() is { } research)
            wait = Math.Min(wait, research.SecondsLeft());
        return GameManager.Ages.GetAgeInProgress() is { } eon ? Math.Min(wait, eon.SecondsLeft()) : wait;
    }

    public void MakeBigBang()
    {
        var player = GameManager.Player;
        if (difference != Difference.NoPotions)
            player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 1, 0);
        player.IsNextBigBangBoosted = true;
        player.MakeBigBang();
        _playedBefore = diary.SecondsPlayed;
        diary.SeeBigBang();
        for (var level = 1; difference != Difference.NoSkills && level <= player.GetCurrentLevel(); level++)
        {
            if (GameManager.Skills.GetSkillsForLevel(level) is [var first, ..] && first.IsAbleToChoose())
                first.Choose();
        }
    }

    /// <summary>At the present income.</summary>
    private static double SecondsUntil(double price) => Math.Max(0, price - Jules.Amount) / Math.Max(1, Jules.GetIncomePerSecond(false));

    /// <summary>The next eon needs it, or something that follows from it.</summary>
    private static bool IsOnTheWay(Research research)
    {
        var needed = GameManager.Ages.GetNextAge()?.Requirements.RequiredResearches ?? [];
        while (needed is [var id, ..] && id != research.Id)
            needed = GameManager.Researches.GetById(id)!.Requirements.RequiredResearches;
        return needed.Count > 0;
    }

    private Research[] Wanted() => GameManager.Researches.IsInventing
        ? []
        : [.. GameManager.Researches.GetAbleToBeInvented().Where(research => research.SpecieIdToUnlock == 0 || difference != Difference.NoSpecies)];

    private double PriceOfNextNews()
    {
        var eon = GameManager.Ages.GetAgeInProgress() == null && GameManager.Ages.GetNextAge() is { } next && next.IsAbleToBeResearched()
            ? next.GetInventionCost()
            : double.PositiveInfinity;
        return Wanted().Select(static research => research.InventionCost).Append(eon).Min();
    }

    /// <summary>None when all pay back so late that he would rather save.</summary>
    private IncomeObject? FindBestFamily()
    {
        var (best, shortest) = (default(IncomeObject), SecondsUntil(PriceOfNextNews()));
        foreach (var family in Families)
        {
            var gain = family.InitialAmountPerSecond * family.CurrentIncomeModifier;
            Jules.AddModifiers(ref gain, null, false, family.FamilyType);
            var payback = family.GetCurrentCost(BuyingMode.Single) / gain;
            if (payback < shortest)
                (best, shortest) = (family, payback);
        }

        return best;
    }

    private static void EnhanceAll()
    {
        foreach (var family in Families)
            family.Enhance();
    }

    private static bool HasMade(ICraft craft)
    {
        if (!craft.IsAbleToBeCrafted())
            return false;
        craft.MakeCraft(null);
        return true;
    }

    /// <summary>Whoever saves would never buy again, and yet one more for next to nothing is a pleasure.</summary>
    private static bool BuyTrifle() =>
        Families.MinBy(static family => family.GetCurrentCost(BuyingMode.Single)) is { } cheapest
        && cheapest.GetCurrentCost(BuyingMode.Single) <= Trifle * Jules.Amount
        && cheapest.Buy();

    /// <summary>A research or an eon came to its end since he last looked.</summary>
    private bool HasFoundOut()
    {
        var found = (int)GameManager.Player.NumberOfResearches + (int)GameManager.Ages.CurrentAge();
        var before = _found;
        _found = found;
        return found > before;
    }

    /// <summary>The next eon and the researches that his Jules pay all at once.</summary>
    private int CountPayableTogether()
    {
        var left = Jules.Amount;
        var count = 0;
        if (GameManager.Ages.GetNextAge() is { } next && next.InventCanBeStarted())
        {
            left -= next.GetInventionCost();
            count++;
        }

        return count + Wanted().Select(static research => research.InventionCost).Order().TakeWhile(cost => (left -= cost) >= 0).Count();
    }

    private bool IsTimeForBigBang()
    {
        if (!GameManager.Player.IsAbleToMakeBigBang() || GameManager.Ages.GetAgeInProgress() != null)
            return false;
        var had = GameManager.Player.Experience + GameManager.Config.LevelThresholds![0];
        if (GameManager.Ages.GetNextAge() is { } next)
            return (had + WorthOfRun) / had >= patience.Growth && SecondsUntil(next.GetInventionCost()) >= patience.Days * 86400;
        return !GameManager.Researches.IsInventing && SecondsUntil(PriceOfNextNews()) >= patience.Days * 86400;
    }
}
