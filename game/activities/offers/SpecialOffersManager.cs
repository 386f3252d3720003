/*
 * Decides when a timed offer comes, which one it is and how long it stays. The state lives in the
 * player: the id of the last offer, the time it came and whether it was bought. Both countdowns
 * start from that one time, one for the offer's end and one for the next offer. Game events lead
 * to Tick or TryDisplay, Begin stores a drawn offer, and JustDisplay announces it. The manager
 * also looks up the offers that have a fixed place on other screens.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Shows one timed offer at a time: each stays for a while, and the next comes long after.</summary>
public sealed class SpecialOffersManager(SpecialOffersConfiguration? config, bool dontWarnAboutMissingData)
    : DataObject<SpecialOffersConfiguration>(config, dontWarnAboutMissingData)
{
    private readonly Listening _listening = new();
    private List<SpecialOffer>? _offers;

    /// <summary>None while there is nothing to offer.</summary>
    public List<SpecialOffer>? Offers => _offers ??= Data?.SpecialOffers?.ConvertAll(static model => new SpecialOffer(model));

    private static Player Player => GameManager.Player;

    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    /// <summary>
    /// A running offer is announced again with its old start time. If it is over or bought, a new
    /// one may come once the longer wait is over too.
    /// </summary>
    public void TryDisplay()
    {
        if (GetSecondsLeftTillEndOfOffer() > 0)
            JustDisplay(Player.LastSpecialOfferId);
        else if (GetSecondsLeftTillNextOffer() <= 0)
            Tick();
    }

    public void Tick()
    {
        if (GetSecondsLeftTillNextOffer() > 0)
            return;
        // Cleared before the draw; left set, it would make the new offer count as over at once.
        Player.SpecialOfferIsBought = false;
        DisplaySpecialOfferIfAvailable();
    }

    public void DisplaySpecialOfferIfAvailable()
    {
        if (Offers?.FindAll(static offer => offer.IsAbleToBeDisplayed()) is { Count: > 0 } candidates)
            Begin(candidates[Luck.Dice.Next(candidates.Count)].Id);
    }

    /// <summary>
    /// Leaves the start time alone, so showing an offer again doesn't prolong it. TryDisplay and
    /// Begin both pass the id that is already stored as the last one.
    /// </summary>
    public void JustDisplay(int offerId)
    {
        EventManager.OnDisplaySpecialOffer.Invoke(Player.LastSpecialOfferId);
        Player.MarkSpecialOfferAsDisplayed(offerId);
    }

    public int GetSecondsLeftTillEndOfOffer() =>
        Player.SpecialOfferIsBought ? 0 : SecondsLeft(Config.SpecialOfferValidityTime);

    public int GetSecondsLeftTillNextOffer() => SecondsLeft(Config.MinTimeBetweenSpecialOffers);

    public SpecialOffer? GetCurrentOffer() => GetSecondsLeftTillEndOfOffer() == 0 ? null : GetOfferById(Player.LastSpecialOfferId);

    public double LastDisplay() => Player.LastSpecialOfferDisplay;

    public int GetCurrentId() => Player.LastSpecialOfferId;

    /// <summary>
    /// Searches the current data and wraps the model anew on each call, so compare results by Id
    /// and not by reference.
    /// </summary>
    public SpecialOffer? GetOfferById(int id)
    {
        if (Data?.SpecialOffers?.Find(model => model.Id == id) is { } model)
            return new SpecialOffer(model);
        Log.Warning("Can't find special offer by id: " + id);
        return null;
    }

    public SpecialOffer? GetGuildPartyOffer() => GetFixed(GameManager.Config.GuildPartySpecialOfferId, "guild party");

    public SpecialOffer? GetMineOffer() => GetFixed(GameManager.Config.MineSpecialOfferId, "the mine");

    public SpecialOffer? GetEnhanceOffer() => GetFixed(GameManager.Config.EnhanceSpecialOfferId, "enhancing the soul");

    public SpecialOffer? GetAdSkippersOffer() =>
        GetFixed((int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.AD_SKIPPERS_SPECIAL_OFFER), "video tickets");

    /// <summary>For developers: this one now.</summary>
    public void DisplaySpecialOffer(int id)
    {
        // Clears the mark of a bought offer as well, without which the new one would have no time
        // left.
        Forget();
        Begin(id);
    }

    /// <summary>For developers: as if none had ever come.</summary>
    public void TestSpecialOffer()
    {
        Player.DisplayedSpecialOffers = null;
        Forget();
        Player.LastSpecialOfferDisplay = 0;
    }

    protected override void OnDataRefreshed()
    {
        // The old subscriptions end first, or each refresh would add another call of Tick to the
        // same events.
        _listening.End();
        foreach (var notice in new[]
                 {
                     EventManager.OnAchievementClaimed, EventManager.OnBigBangDone, EventManager.OnAgeStateChanged,
                     EventManager.OnQuestsStateChanged, EventManager.DailyTaskChanged,
                 })
            _listening.Add(notice, Tick);
        _listening.Add(EventManager.OnPassiveIncomeClaimed, TryDisplay);
        // The cached offers wrap the old models, so the list is dropped and built again when next
        // read.
        _offers = null;
        base.OnDataRefreshed();
    }

    /// <summary>
    /// Rounds up, so 0.2 seconds still count as 1 and an offer isn't over before its time. The cap
    /// keeps a very long wait within int.
    /// </summary>
    private static int SecondsLeft(double length) => (int)Math.Min(int.MaxValue, Math.Ceiling(RestRule.SecondsLeft(Player.LastSpecialOfferDisplay, length, Timer.ServerTimestamp())));

    private SpecialOffer? GetFixed(int id, string place)
    {
        var offer = GetOfferById(id);
        if (offer == null)
            Log.Error("The provided offer is null or undefined for " + place);
        return offer;
    }

    private void Begin(int id)
    {
        // The id and time must be stored before JustDisplay, because the badge asks for the
        // current offer as soon as it hears the event.
        Player.LastSpecialOfferId = id;
        Player.LastSpecialOfferDisplay = Timer.ServerTimestamp();
        // Who closes the game now must find the same offer again, and not another one.
        GameManager.SaveSoon();
        JustDisplay(id);
    }

    private static void Forget()
    {
        EventManager.SpecialOfferEnded.Invoke();
        Player.LastSpecialOfferId = 0;
        Player.SpecialOfferIsBought = false;
    }
}
