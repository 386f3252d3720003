using System.Numerics;
using Tarvello.MiniGames;

namespace TarvelLogic;

/// <summary>
/// The game's notices. Listeners add themselves when they are switched on and remove themselves when they are switched off;
/// whoever has news calls them: <c>EventManager.OnCurrencyChanged?.Invoke()</c>.
/// </summary>
public static class EventManager
{
    /// <summary>Every tick of the model.</summary>
    public static Action? Loop;

    public static Action? OnAgeStateChanged;
    public static Action? OnResearchesStateChanged;
    public static Action? OnDeactivateResearchSlot;
    public static Action? OnSpeciesPanelUpdateSpecies;
    public static Action? OnIncomeStateChanged;
    public static Action? OnCurrencyChanged;

    /// <summary>Species id.</summary>
    public static Action<int>? OnSpecieUnlocked;

    /// <summary>The text of the notice.</summary>
    public static Action<string>? OnAddToQueueNotificationPopup;

    public static Action? OnShowNotifications;
    public static Action? OnBigBangStarted;
    public static Action? OnBigBangDone;
    public static Action? OnIncomeModifiersChanged;
    public static Action? OnDisplayVipStarterPackOffer;
    public static Action<NpcOffer>? OnDisplayNpcOffer;

    /// <summary>Offer id.</summary>
    public static Action<int>? OnDisplaySpecialOffer;

    public static Action? OnPassiveIncomeStateChanged;

    /// <summary>The game asks for its loading steps after a long absence.</summary>
    public static Action? OnNeedToBeReloaded;

    public static Action? OnBuyModeChanged;
    public static Action<Gift>? OnDisplayGift;

    /// <summary>The item and the amount claimed.</summary>
    public static Action<Item, double>? OnItemClaimed;

    /// <summary>The tutorial step of an accepted cloud player.</summary>
    public static Action<int>? OnTutorialStepChanged;

    public static Action<SingleDialog>? OnDialogReceived;

    /// <summary>Achievement id.</summary>
    public static Action<int>? OnAchievementUnlocked;

    public static Action? OnAchievementClaimed;
    public static Action? OnQuestsStateChanged;
    public static Action? OnPiggyBankBroken;
    public static Action? OnSkillsStateChanged;
    public static Action? OnReload;
    public static Action? OnCraftsReset;
    public static Action? InventoryStateChanged;
    public static Action? DailyTaskChanged;
    public static Action<TaskType>? DailyTaskStateChanged;
    public static Action? OnDailyTaskClaimed;

    /// <summary>After the first load and after every reload.</summary>
    public static Action? OnGameStarted;

    public static Action? OnGuildRefreshed;
    public static Action? OnUserRefreshed;
    public static Action? OnNotationTypeChanged;
    public static Action? OnDisplayAppReview;
    public static Action? OnShopRefreshPricesReset;
    public static Action? OnAvatarChanged;
    public static Action? OnFrameChanged;
    public static Action? OnGameShopRefreshed;

    /// <summary>What the tap earned.</summary>
    public static Action<double>? OnAutoBotClicked;

    public static Action? OnMailboxRefreshed;
    public static Action? SpecialOfferEnded;
    public static Action? OnGuildSkillAssigned;
    public static Action? OnGameShopSlotBought;
    public static Action? OnGuildPartyRefreshed;
    public static Action<GuildPartyLogLine>? OnGuildPartyLogRefreshed;
    public static Action? OnItemListRefresh;
    public static Action? OnFriendsRefresh;
    public static Action? OnMineRefresh;
    public static Action? OnCloudSettingsChanged;
    public static Action? OnVipExtended;
    public static Action? OnHellMineRefreshed;

    /// <summary>Slot id.</summary>
    public static Action<int>? OnSlotRefreshed;

    public static Action? OnMineStatRefresh;
    public static Action? OnStaminaTimeChanged;
    public static Action? OnHellMineClosed;
    public static Action? OnHellMineTimeLeftTillCloseChanged;
    public static Action<SoulOfTheGodEnhanceResultModel>? OnSoulOfTheGodUpgradeResult;
    public static Action<Item>? OnEnhancePanelDropzoneItemDropped;
    public static Action? OnSpecialOfferBougtht;
    public static Action? OnPassiveIncomeClaimed;
    public static Action<Guild>? OnShowGuildAutoInvite;
    public static Action? OnDailyTasksUpdated;
    public static Action? OnCraftDone;

    /// <summary>The height that the screen loses at its top.</summary>
    public static Action<float>? OnNotchAdjusted;

    public static Action? OnShopClosed;
    public static Action? OnShopOpened;
    public static Action? OnWattsAnimationFinished;
    public static Action? OnEnergyAnimationFinished;

    /// <summary>The amount earned.</summary>
    public static Action<double>? OnWattsAnimationLaunched;

    /// <summary>Where on the screen it starts.</summary>
    public static Action<Vector3>? OnEnergyAnimationLaunched;

    public static Action? OnIncomePanelOpened;
    public static Action<ChatMessageModel>? ChatMsgsRefreshed;
    public static Action<CameraCullingMode>? OnCameraCullingModeSwitched;
    public static Action<FlappyManager>? OnFlappySceneLoaded;
    public static Action? OnFlappyRoundStarted;
    public static Action? OnFlappyRoundFinished;

    /// <summary>The score.</summary>
    public static Action<int>? OnFlappyScoreRegistered;

    public static Action? OnFlappyRoundReseted;
    public static Action? OnChaViewTsChanged;
    public static Action? OnEventsProgressesRefreshed;
    public static Action<IEventLogLine>? OnEventLogReceived;
    public static Action? OnFlappyUiUpdated;
    public static Action<IMiniGame>? OnMiniGameSceneLoaded;

    /// <summary>The score.</summary>
    public static Action<int>? OnMiniGameFinished;

    /// <summary>The score.</summary>
    public static Action<int>? OnMiniGameScored;

    public static Action? OnGuildPartyTotalScoreRefreshed;
    public static Action? GuildPartyMilestoneClaimsStateChanged;
    public static Action? GuildPartyChanged;
    public static Action? OnMiniGameAutoplayed;
    public static Action? OnPlayerNicknameChanged;
    public static Action? OnQuickMenuStateChanged;
    public static Action? OnSpinEventAnimationStarted;
    public static Action? OnSpinEventAnimationFinished;
    public static Action? OnMainStoryCompleted;
    public static Action? OnGuildShopRefreshed;
    public static Action? OnGuildShopTimerRefreshed;
    public static Action? OnQuestMarkedAsSeen;
    public static Action? OnGuildEmblemRefreshed;
    public static Action? OnStopperSwitchChanged;
    public static Action? OnEventCraftDone;
    public static Action? OnGluttonyRefreshed;
    public static Action? OnFirstPurchaseBonusStateChanged;
}
