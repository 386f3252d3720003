/*
 * Connects the parts of the game without their knowing each other: each static field is one
 * notice, and its type says what travels with it, from nothing to two values. A sender invokes the
 * field, as Alert.Raise does with OnAlert, and listeners such as GuildCraftEventContent attach
 * themselves to it. The fields live as long as the program and outlast any screen. They can be
 * assigned, and whoever replaces one leaves the listeners on the old notice.
 */
using System.Numerics;
using Tarvello.MiniGames;

namespace TarvelLogic;

/// <summary>
/// The game's notices. Listeners add themselves when they are switched on and remove themselves when they are switched off;
/// whoever has news calls them: <c>EventManager.OnCurrencyChanged.Invoke()</c>.
/// </summary>
public static class EventManager
{
    /// <summary>Every tick of the model.</summary>
    public static Notice Loop = new();

    /// <summary>Something to tell the player in a few words.</summary>
    public static Notice<Alert> OnAlert = new();

    /// <summary>
    /// Carries no value, like every plain Notice here: a listener has to read the new state for
    /// itself.
    /// </summary>
    public static Notice OnAgeStateChanged = new();
    public static Notice OnResearchesStateChanged = new();
    public static Notice OnDeactivateResearchSlot = new();
    public static Notice OnSpeciesPanelUpdateSpecies = new();
    public static Notice OnIncomeStateChanged = new();
    public static Notice OnCurrencyChanged = new();

    /// <summary>Species id.</summary>
    public static Notice<int> OnSpecieUnlocked = new();

    /// <summary>The text of the notice.</summary>
    public static Notice<string> OnAddToQueueNotificationPopup = new();

    public static Notice OnShowNotifications = new();
    /// <summary>
    /// Start and end are separate notices. Whoever must know that it is still running hears both
    /// and keeps a flag of his own.
    /// </summary>
    public static Notice OnBigBangStarted = new();
    public static Notice OnBigBangDone = new();
    public static Notice OnIncomeModifiersChanged = new();
    public static Notice OnDisplayVipStarterPackOffer = new();
    /// <summary>
    /// Brings the offer itself, whereas OnDisplaySpecialOffer brings only an id that the listener
    /// has to look up.
    /// </summary>
    public static Notice<NpcOffer> OnDisplayNpcOffer = new();

    /// <summary>Offer id.</summary>
    public static Notice<int> OnDisplaySpecialOffer = new();

    public static Notice OnPassiveIncomeStateChanged = new();

    /// <summary>The game asks for its loading steps after a long absence.</summary>
    public static Notice OnNeedToBeReloaded = new();

    public static Notice OnBuyModeChanged = new();
    public static Notice<Gift> OnDisplayGift = new();

    /// <summary>The item and the amount claimed.</summary>
    public static Notice<Item, double> OnItemClaimed = new();

    /// <summary>The tutorial step of an accepted cloud player.</summary>
    public static Notice<int> OnTutorialStepChanged = new();

    public static Notice<SingleDialog> OnDialogReceived = new();

    /// <summary>Achievement id.</summary>
    public static Notice<int> OnAchievementUnlocked = new();

    /// <summary>
    /// Unlike OnAchievementUnlocked it brings no id, so a listener can't tell from it which
    /// achievement was claimed.
    /// </summary>
    public static Notice OnAchievementClaimed = new();
    public static Notice OnQuestsStateChanged = new();
    public static Notice OnPiggyBankBroken = new();
    public static Notice OnSkillsStateChanged = new();
    /// <summary>
    /// Not the sign that everything is ready again: OnGameStarted follows when the reload is done.
    /// </summary>
    public static Notice OnReload = new();
    public static Notice OnCraftsReset = new();
    public static Notice InventoryStateChanged = new();
    public static Notice DailyTaskChanged = new();
    /// <summary>
    /// Names the type of task, so a listener can pass over the others; DailyTaskChanged leaves that
    /// open.
    /// </summary>
    public static Notice<TaskType> DailyTaskStateChanged = new();
    public static Notice OnDailyTaskClaimed = new();

    /// <summary>After the first load and after every reload.</summary>
    public static Notice OnGameStarted = new();

    public static Notice OnGuildRefreshed = new();
    public static Notice OnUserRefreshed = new();
    public static Notice OnNotationTypeChanged = new();
    public static Notice OnDisplayAppReview = new();
    public static Notice OnShopRefreshPricesReset = new();
    public static Notice OnAvatarChanged = new();
    public static Notice OnFrameChanged = new();
    public static Notice OnGameShopRefreshed = new();

    /// <summary>What the tap earned.</summary>
    public static Notice<double> OnAutoBotClicked = new();

    public static Notice OnMailboxRefreshed = new();
    public static Notice SpecialOfferEnded = new();
    public static Notice OnGuildSkillAssigned = new();
    public static Notice OnGameShopSlotBought = new();
    public static Notice OnGuildPartyRefreshed = new();
    /// <summary>
    /// Brings the one line, while OnGuildPartyRefreshed only says that something about the party is
    /// new.
    /// </summary>
    public static Notice<GuildPartyLogLine> OnGuildPartyLogRefreshed = new();
    public static Notice OnItemListRefresh = new();
    public static Notice OnFriendsRefresh = new();
    public static Notice OnMineRefresh = new();
    public static Notice OnCloudSettingsChanged = new();
    public static Notice OnVipExtended = new();
    public static Notice OnHellMineRefreshed = new();

    /// <summary>Slot id.</summary>
    public static Notice<int> OnSlotRefreshed = new();

    public static Notice OnMineStatRefresh = new();

    /// <summary>The cell that was hit, and what came out of it.</summary>
    public static Notice<FieldSlot, RewardModel?> OnMineDug = new();

    public static Notice OnStaminaTimeChanged = new();
    public static Notice OnHellMineClosed = new();
    /// <summary>
    /// Brings no time: a clock on the screen has to read what is left when this comes.
    /// </summary>
    public static Notice OnHellMineTimeLeftTillCloseChanged = new();
    /// <summary>With nothing when no answer came.</summary>
    public static Notice<SoulOfTheGodEnhanceResultModel?> OnSoulOfTheGodUpgradeResult = new();
    public static Notice<Item> OnEnhancePanelDropzoneItemDropped = new();
    public static Notice OnSpecialOfferBougtht = new();
    public static Notice OnPassiveIncomeClaimed = new();
    public static Notice<Guild> OnShowGuildAutoInvite = new();
    public static Notice OnDailyTasksUpdated = new();
    /// <summary>
    /// Separate from OnEventCraftDone: a listener to one doesn't hear the other.
    /// </summary>
    public static Notice OnCraftDone = new();

    /// <summary>The height that the screen loses at its top.</summary>
    public static Notice<float> OnNotchAdjusted = new();

    public static Notice OnShopClosed = new();
    public static Notice OnShopOpened = new();
    public static Notice OnWattsAnimationFinished = new();
    public static Notice OnEnergyAnimationFinished = new();

    /// <summary>The amount earned.</summary>
    public static Notice<double> OnWattsAnimationLaunched = new();

    /// <summary>Where on the screen it starts.</summary>
    public static Notice<Vector3> OnEnergyAnimationLaunched = new();

    public static Notice OnIncomePanelOpened = new();
    /// <summary>
    /// Carries a single message, although the name speaks of several.
    /// </summary>
    public static Notice<ChatMessageModel> ChatMsgsRefreshed = new();
    public static Notice<CameraCullingMode> OnCameraCullingModeSwitched = new();
    /// <summary>
    /// Hands over the manager, so that listeners get their reference here and needn't search the
    /// scene for it.
    /// </summary>
    public static Notice<FlappyManager> OnFlappySceneLoaded = new();
    public static Notice OnFlappyRoundStarted = new();
    /// <summary>
    /// Brings no score; that travels with OnFlappyScoreRegistered.
    /// </summary>
    public static Notice OnFlappyRoundFinished = new();

    /// <summary>The score.</summary>
    public static Notice<int> OnFlappyScoreRegistered = new();

    public static Notice OnFlappyRoundReseted = new();
    public static Notice OnChaViewTsChanged = new();
    public static Notice OnEventsProgressesRefreshed = new();
    /// <summary>
    /// Typed by the interface, so lines of different events can come through it. A listener may
    /// ignore the line and use only the moment, as GuildCraftEventContent does to wake its empty
    /// log.
    /// </summary>
    public static Notice<IEventLogLine> OnEventLogReceived = new();
    public static Notice OnFlappyUiUpdated = new();
    public static Notice<IMiniGame> OnMiniGameSceneLoaded = new();

    /// <summary>The score.</summary>
    public static Notice<int> OnMiniGameFinished = new();

    /// <summary>The score.</summary>
    public static Notice<int> OnMiniGameScored = new();

    /// <summary>
    /// The total isn't sent along, unlike the scores of the mini games; a listener reads it where
    /// it is kept.
    /// </summary>
    public static Notice OnGuildPartyTotalScoreRefreshed = new();
    public static Notice GuildPartyMilestoneClaimsStateChanged = new();
    public static Notice GuildPartyChanged = new();
    public static Notice OnMiniGameAutoplayed = new();
    public static Notice OnPlayerNicknameChanged = new();
    public static Notice OnQuickMenuStateChanged = new();
    /// <summary>
    /// Comes as a pair with OnSpinEventAnimationFinished, and neither says which spin is meant.
    /// </summary>
    public static Notice OnSpinEventAnimationStarted = new();
    public static Notice OnSpinEventAnimationFinished = new();
    public static Notice OnMainStoryCompleted = new();
    public static Notice OnGuildShopRefreshed = new();
    public static Notice OnGuildShopTimerRefreshed = new();
    public static Notice OnQuestMarkedAsSeen = new();
    public static Notice OnGuildEmblemRefreshed = new();
    public static Notice OnStopperSwitchChanged = new();
    /// <summary>
    /// For crafts of events; a view that shows both kinds of crafts has to listen to OnCraftDone as
    /// well.
    /// </summary>
    public static Notice OnEventCraftDone = new();
    public static Notice OnGluttonyRefreshed = new();
    public static Notice OnFirstPurchaseBonusStateChanged = new();
}
