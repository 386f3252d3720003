/*
 * Holds the inputs and actions with which developers push the running game into a state they want
 * to test. The panel finds them by reflection: a public instance property becomes a row and a
 * public method without parameters a button, while static and private members stay off the list.
 * Plain properties only keep what was typed in the single Instance until an operation such as Add,
 * TestBuy or Show reads it, so the input has to come first. The other properties write straight
 * through to the game's settings and managers.
 */
using System.ComponentModel;

namespace Tarvello;

/// <summary>
/// What those who build the game change while it runs: <see cref="DeveloperPanel"/> lists every property and every operation without
/// parameters. Only development builds hold this folder.
/// </summary>
public sealed partial class DeveloperOptions : INotifyPropertyChanged
{
    private const double Billion = 1e9;
    /// <summary>
    /// Handed to the inventory with either bot, so both test bots get the same short time.
    /// </summary>
    private const double BotSeconds = 60;

    private DeveloperOptions()
    {
    }

    /// <summary>An option has changed by itself.</summary>
    public event PropertyChangedEventHandler? PropertyChanged
    {
        // Handlers are dropped, so a listener is never called. The panel doesn't need them, as it
        // reads the values anew each time it opens.
        add { }
        remove { }
    }

    /// <summary>
    /// Made at the first use and kept, so typed values last until the game closes. Being static, it
    /// gets no row in the panel.
    /// </summary>
    public static DeveloperOptions Instance => field ??= new DeveloperOptions();

    /// <summary>
    /// Add and Spend both read this and the amount below when they are pressed. Both are 0 until
    /// something is typed.
    /// </summary>
    public int ItemIdToAdd { get; set; }
    public int ItemAmountToAdd { get; set; }
    public int UserExperience { get; set; }
    public int CalendarDayToSet { get; set; }
    public int SpecialOffer { get; set; }
    public PopAbleType PopupToShow { get; set; }
    /// <summary>
    /// TestBuy passes this on with OfferId and OfferType. The three start filled in, so it can be
    /// pressed without typing.
    /// </summary>
    public string ProductId { get; set; } = "gems.handful";
    public int OfferId { get; set; } = 7;
    public OfferType OfferType { get; set; } = OfferType.SpecialOffer;

    /// <summary>Each writing flips it.</summary>
    public bool IsLoggingEnabled { get => GameMaster.Settings.IsLoggingEnabled; set => GameMaster.Settings.IsLoggingEnabled = !GameMaster.Settings.IsLoggingEnabled; }

    /// <summary>Each writing flips it.</summary>
    public bool AreCheatSpecialOffersEnabled
    {
        get => GameMaster.Settings.CheatSpecialOffersEnabled;
        set => GameMaster.Settings.CheatSpecialOffersEnabled = !GameMaster.Settings.CheatSpecialOffersEnabled;
    }

    /// <summary>Another eon begins with the next start.</summary>
    public AgeType AgeType
    {
        get => GameManager.Iteration.Data.CurrentAgeType;
        set
        {
            // The order matters: the new age must be in the data before it is saved, and saved
            // before the game quits, or the next start would not find it.
            GameManager.Iteration.Data.CurrentAgeType = value;
            GameManager.SaveImmediate();
            OrriskitApplication.Quit();
        }
    }

    public bool CalendarNoDayTimestamp { get => GameManager.DailyLoginCalendar.NoDayTimestampTestingCalendar; set => GameManager.DailyLoginCalendar.NoDayTimestampTestingCalendar = value; }

    private static Player Player => GameManager.Player;

    /// <summary>
    /// Changes only the alpha of the interface, and does nothing while there is no canvas.
    /// </summary>
    public void CanvasOn() => RootCanvasBehaviour.Instance?.CanvasGroup?.Alpha = 1;

    public void CanvasOff() => RootCanvasBehaviour.Instance?.CanvasGroup?.Alpha = 0;

    public void SetHellMineFinishTsTo20Sec() => SetMineFinish(20);

    public void SetHellMineFinishTsToMinus90Sec() => SetMineFinish(-55);

    public void SetHellMineFinishTsToMinusHourSec() => SetMineFinish(3600 + 20);

    public void ClearPreferences()
    {
        Log.Info("Clearing preferences");
        // Set before quitting, so that the save on exit doesn't write back the data deleted on the
        // next line.
        GameMaster.DontSaveOnAppExit = true;
        OrrisKit.PlayerData.DeleteAll();
        OrriskitApplication.Quit();
    }

    public void ClearVipPrefs() => Player.VipStatus = VipStatusType.None;

    public void ClearFirstPurchaseBonusPrefs()
    {
        // The flag is cleared before the event goes out, so that listeners who read it find the
        // new state.
        Player.FirstPurchaseBonusClaimed = false;
        EventManager.OnFirstPurchaseBonusStateChanged.Invoke();
    }

    public void ClearOnePurchaseCompletePrefs() => Player.OnePurchaseCompleted = false;

    public void DeleteInventory() => Player.DeleteInventory();

    public void SetUserExperience()
    {
        // The typed experience and ten watts are in place before the big bang runs, so it works
        // with both.
        Player.Experience = UserExperience;
        GameManager.Pocket.Watts.AddSingle(10, true, false, Family.Unknown);
        Player.MakeBigBang();
    }

    /// <summary>
    /// Goes through a reward and not straight into the inventory, so the items arrive the way a
    /// claimed reward does.
    /// </summary>
    public void Add() => new Reward { ItemIdsAmount = { [ItemIdToAdd] = ItemAmountToAdd } }.Claim(true, 1, false);

    /// <summary>
    /// Does nothing when no item could be created for the typed id.
    /// </summary>
    public void Spend() => Item.Create(ItemAmountToAdd, ItemIdToAdd)?.Spend();

    public void Add1GJules() => AddJules(Billion);

    public void Add1000GJules() => AddJules(1e27);

    public void AddAlmostInfiniteJules() => AddJules(1.0000000000000002e153);

    public void Add100Premium()
    {
        Log.Info("Adding one time 100 of Premium");
        GameManager.Pocket.Premium.AddSingle(100, true, false, Family.Unknown);
    }

    public void AddAutoresearchBot() => Player.GetInventory().AddItem(GameManager.Config.AutoresearchItemId, 1, BotSeconds);

    public void AddAutoclickBot() => Player.GetInventory().AddItem(GameManager.Config.AutobotItemId, 1, BotSeconds);

    public void RemoveAutoResearchBot() => SpendFirst(ItemType.AutoResearchBot);

    public void RemoveAutoClicker() => SpendFirst(ItemType.AutoClickBot);

    public void ShowRandomOffer()
    {
        Log.Info("Showing random offer");
        // When nothing can be drawn for this offer type, no event follows and only the log line
        // shows that the button worked.
        if (GameManager.SpecialOffers.DrawSpecialOfferOfType(SpecialOfferType.UnableToResearch) is { } offer)
            EventManager.OnDisplayNpcOffer.Invoke(offer);
    }

    public void LogOut() => GameManager.Backend.LoggedInUser = null;

    public void LogoutAnonymously() => GameMaster.Firebase.Auth.SignOut();

    public void ClearAllBasicModifiers()
    {
        // The modifiers go first and the event after, so that whoever recalculates on it no longer
        // counts them.
        GameManager.DynamicIncomeModyfiers.ClearAllBasicModifiers();
        EventManager.OnIncomeModifiersChanged.Invoke();
    }

    /// <summary>
    /// The texts are literal and not translation keys, hence Untranslated. They run from one word
    /// to a full box, to show how the dialog wraps and fits them.
    /// </summary>
    public void TestNpcDialog() => EventManager.OnDialogReceived.Invoke(new SingleDialog
    {
        NpcId = 1, Untranslated = true,
        DialogTags =
        [
            "Hello!", "This text is short.", "This one is longer: it needs a second row.", "This one is as long as texts get, so that one sees whether all of it has room.",
            "One word: paleoanthropologist.", "This is the last one.",
        ],
    });

    public void TestSaveCurrentStats() => GameManager.Statistics.SaveCurrentStatsAsLastStats();

    public void ShowHeavenSceneForTests() => GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, null);

    public void GetExperienceRankingRequest() => GameManager.NetworkManager.Send(new GetLeaderboardRequest(nameof(LeaderboardType.Experience), static reply =>
    {
        // Only an Ok reply leaves a trace in the log; no reply or another status passes silently.
        if (reply?.Status == ResponseStatus.Ok)
            EngineLog.Warning("Successs");
    }));

    public void ResetDailyTasks() => GameManager.DailyTasks.Reset();

    public void ResetAppReviewSeen() => Player.IsAppReviewAlreadySeen = false;

    /// <summary>
    /// Without an ads manager nothing happens, not even the failure warning. A video watched to the
    /// end pays two of the item that stands for the Basic currency.
    /// </summary>
    public void ShowRewardedVideoAd() => GameMaster.MaxSdkAdsManager?.ShowRewardedVideo(static isWatched =>
    {
        if (isWatched)
            new Reward { ItemIdsAmount = { [GameManager.Items.GetCurrencyTemplateId(CurrencyType.Basic)] = 2 } }.Claim(true, 1, false);
        else
            Log.Warning("test failed");
    }, "test");

    public void ShowBannerAd() => GameMaster.MaxSdkAdsManager?.ShowBannerAd(BannerPosition.TopCenter, null);

    public void HideBannerAd() => GameMaster.MaxSdkAdsManager?.HideBannerAds();

    public void ShowMediationTestSuit() => GameMaster.MaxSdkAdsManager?.ShowMediationTestSuit();

    public void RemoveExpBoosterCooldown() => Player.LastExpBoosterCollectTs = 0;

    /// <summary>
    /// Moves only the day; what was already claimed stays claimed. ResetDailyCalendar clears both.
    /// </summary>
    public void SetCalendarDay() => Player.CurrentDailyLoginCalendarDay = CalendarDayToSet;

    public void ShowDailyCalendar() => Screens.Open(PopAbleType.DailyCalendar);

    public void ResetDailyCalendar()
    {
        Player.ClaimedDailyLoginCalendar?.Clear();
        Player.CurrentDailyLoginCalendarDay = 0;
    }

    public void Display() => GameManager.SpecialOffersManager.DisplaySpecialOffer(SpecialOffer);

    /// <summary>
    /// Puts the last display 1770 before the present server time: at 10000 it writes 8230.
    /// </summary>
    public void Shorten() => Player.LastSpecialOfferDisplay = Timer.ServerTimestamp() - 1800 + 30;

    public void TestNatural() => GameManager.SpecialOffersManager.TestSpecialOffer();

    public void BoostGuildParty() => GameManager.Backend.GuildParty.BoostParty();

    public void RemoveGuildPartyBooster() => Player.BoostedParties = null;

    public void ScheduleNotifications() => GameMaster.NotificationsManager.TestNotifications();

    public void CancelFewNotifications() => GameMaster.NotificationsManager.TestCancelNotification();

    public void CancelAll() => GameMaster.NotificationsManager.TestCancelAllNotifications();

    public void ClearAll() => GameMaster.NotificationsManager.TestClearNotifications();

    public void Show() => Screens.Open(PopupToShow);

    public void PlayDots() => Screens.Open(PopAbleType.Dots);

    public void TestBuy() => GameManager.Shop.Buy(ProductId, OfferId, OfferType);

    public void TestModifiers() => EngineLog.Warning(DescribeIncomeModifiers());

    public void TestModifiers2() => EngineLog.Warning(DescribeItemModifiers());

    /// <summary>
    /// Counts from the server's time, not the device's: a positive number lies ahead, a negative
    /// one is already past. Without mine data nothing is written.
    /// </summary>
    private static void SetMineFinish(double seconds) => GameManager.Backend.HellMine.Data?.FinishTs = Timer.ServerTimestamp() + seconds;

    private static void AddJules(double amount) => GameManager.Pocket.Jules.AddSingle(amount, true, false, Family.Unknown);

    private static void SpendFirst(ItemType type)
    {
        // Takes one from the first item of this type only, so several bots need several presses.
        // With none, nothing happens.
        if (Player.GetInventory().GetItems().Find(item => item.Type == type) is { } bot)
            bot.Spend(1);
    }
}
