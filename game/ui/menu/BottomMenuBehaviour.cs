using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The row of buttons at the lower edge, and the panel with more of them. They lead to all main screens.</summary>
public sealed class BottomMenuBehaviour : Component
{
    private const float TIME_FOR_FADE = 0.2f;
    private const float TIME_FOR_MENU_MORE_FADE = 0.2f;
    private const int DEPTH_OFFSET = 10;

    internal Canvas _mainCanvas = null!;
    internal CanvasGroup _canvasGroup = null!;
    internal CanvasGroup _menuMoreCnvGroup = null!;
    internal CanvasGroup _moreButtonCnvGroup = null!;

    private static BottomMenuBehaviour? _instance;

    private Tween? _fadeTween;
    private Tween? _fadeMoreTween;
    private Tween? _fadeMoreBtnTween;
    private bool _isVisible = true;
    private bool _isMenuMoreEnabled;

    /// <summary>Goes on once the player is known to the server; tells him otherwise.</summary>
    public static async void RequireLogin(Action proceed)
    {
        if (GameManager.Backend.IsLoggedIn)
        {
            proceed();
            return;
        }

        LogInResult result;
        using (InputBlocker.While())
            result = await GameManager.Backend.LogInAsync();
        if (result != LogInResult.LoggedIn)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        else if (GameManager.Backend.LoggedInUser?.IsUserBanned() == true)
            AlertManager.Show("YOU_ARE_BANNED");
        else
            proceed();
    }

    public void ShowWorld() => ShowOrHide(PopAbleType.IncomeObjects);

    public void ShowResearches() => ShowOrHide(PopAbleType.Researches);

    public void ShowQuests() => ShowOrHide(PopAbleType.Quests);

    public void ShowAges() => ShowOrHide(PopAbleType.Age);

    public void ShowSpecies() => ShowOrHide(PopAbleType.Species);

    public void ShowBigBang() => Screens.Open(PopAbleType.BigBang);

    public void OnClickShowDailyTasks() => RequireLogin(() => Screens.Open(PopAbleType.DailyTasks));

    public void ShowChat() => RequireLogin(() => ShowUnlessOpen(PopAbleType.FirebaseChat));

    public void OnClickFriends() => RequireLogin(() => Screens.Open(PopAbleType.FriendsListPanel));

    public void ShowStatistics()
    {
        AudioManagerBehaviour.PlayButtonClick();
        RequireLogin(() => Screens.Open(PopAbleType.Statistics, GameManager.Backend.LoggedInUser?.GetAsSafeUser()));
    }

    public void OnClickShowHeaven()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameMaster.SceneManager.IsVisible(GameSceneType.Heaven))
            return;
        EnableMenuMore(false, instant: false);
        if (GameMaster.SceneManager.GetByType(GameSceneType.Heaven) is not { IsOpen: true })
        {
            AlertManager.Show("SCREEN_NOT_READY");
            return;
        }

        RequireLogin(static () => GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, null));
    }

    public void OnClickShowEvents()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.EventCalendar))
            RequireLogin(() => Screens.Open(PopAbleType.EventCalendar));
    }

    public void OnClickShowMailbox()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.Mailbox))
            RequireLogin(() => Screens.Open(PopAbleType.Mailbox));
    }

    public void OnClickedLeaderboard()
    {
        AudioManagerBehaviour.PlayButtonClick();
        RequireLogin(() => Screens.Open(PopAbleType.Leaderboard, LeaderboardType.Experience));
    }

    /// <summary>The back key folds the panel before anything else. False when it is folded already.</summary>
    public static bool TryFoldMenuMore()
    {
        if (_instance is not { IsDestroyed: false, _isMenuMoreEnabled: true })
            return false;
        _instance.EnableMenuMore(false, instant: false);
        return true;
    }

    public void ShowHideMenuMore()
    {
        AudioManagerBehaviour.PlayButtonClick();
        EnableMenuMore(!_isMenuMoreEnabled, instant: false);
    }

    public void EnableMenu(bool enable)
    {
        if (enable)
            FadeIn();
        else
            FadeOut();
    }

    public void EnableMenuMore(bool enable, bool instant)
    {
        _isMenuMoreEnabled = enable;
        if (instant)
        {
            _fadeMoreTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
            _fadeMoreBtnTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
            _menuMoreCnvGroup.Enable(enable);
            _moreButtonCnvGroup.Enable(!enable);
            return;
        }

        Fade(_menuMoreCnvGroup, ref _fadeMoreTween, enable, TIME_FOR_MENU_MORE_FADE);
        Fade(_moreButtonCnvGroup, ref _fadeMoreBtnTween, !enable, TIME_FOR_MENU_MORE_FADE);
    }

    public void PopupsStateChanged()
    {
        var current = GameMaster.PopupManager.GetCurrentPopup<PopableObject>();
        var scene = GameMaster.SceneManager.GetCurrentGameScene();
        EnableMenu(current is not { IsBottomMenuVisible: false } && scene is not { IsBottomMenuVisible: false });
        if (_isMenuMoreEnabled)
            EnableMenuMore(false, instant: false);
        _mainCanvas.SetDepth(GameMaster.PopupManager.TargetDepth + DEPTH_OFFSET);
    }

    public void FadeIn() => FadeMenu(true);

    public void FadeOut() => FadeMenu(false);

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Listen(EventManager.OnBigBangStarted, FadeOut);
        Listen(EventManager.OnBigBangDone, FadeIn);
        Listen(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, PopupsStateChanged);
        Listen(EventManager.OnGameStarted, PopupsStateChanged);
    }

    private void OnGameSceneChanged(SceneManager.GameScene? scene) => PopupsStateChanged();

    private void FadeMenu(bool isVisible)
    {
        if (_isVisible == isVisible)
            return;
        EnableMenuMore(false, instant: true);
        _isVisible = isVisible;
        Fade(_canvasGroup, ref _fadeTween, isVisible, TIME_FOR_FADE);
    }

    /// <summary>What fades in takes taps at once, what fades out none any more.</summary>
    private void Fade(CanvasGroup group, ref Tween? tween, bool isShown, float time)
    {
        tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        tween = group.TweenAlpha(this, group.Alpha, isShown ? 1 : 0, time, () =>
        {
            if (!group.IsDestroyed)
                group.Enable(isShown);
        });
        group.IsInteractable = group.BlocksRaycasts = isShown;
    }

    private static void ShowOrHide(PopAbleType type)
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameMaster.PopupManager.IsOpened(type))
            GameMaster.PopupManager.Hide();
        else
            Screens.Open(type);
    }

    private static void ShowUnlessOpen(PopAbleType type)
    {
        if (!GameMaster.PopupManager.IsOpened(type))
            Screens.Open(type);
    }
}
