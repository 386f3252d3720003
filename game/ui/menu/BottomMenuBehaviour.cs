using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The row of buttons at the lower edge, and the panel with more of them. They lead to all main screens.</summary>
public sealed class BottomMenuBehaviour : Component
{
    private const int DEPTH_OFFSET = 10;
    private const int ButtonsInRow = 7;

    internal readonly Canvas _mainCanvas = new();
    internal readonly CanvasGroup _canvasGroup = new();
    internal readonly CanvasGroup _menuMoreCnvGroup = new();
    internal readonly CanvasGroup _moreButtonCnvGroup = new();

    /// <summary>Buttons that open with the game and stand out of the menu: they stay above what it lies above.</summary>
    internal readonly List<FeatureSceneObjectEnablerDisabler> _otherCanvases = [];

    private static BottomMenuBehaviour? _instance;

    private readonly Dictionary<FeatureSceneObjectEnablerDisabler, int> _canvasSortingOrders = [];

    private readonly SceneObject _cabinet = new SceneObject("Cabinet").Fill();
    private bool _isVisible = true;
    private bool _isMenuMoreEnabled;

    public BottomMenuBehaviour() => _cabinet.Add(Cabinet.Create());

    /// <summary>Behind it are the events, and what is collected for them; none while the menu is away.</summary>
    internal static Box? MoreButton => IconOf("More");

    /// <summary>Where the player creates all that lives; none while the menu is away.</summary>
    internal static Box? WorldButton => IconOf("World");

    /// <summary>Where a thing can be found: what lies in the folded panel, at the button that unfolds it.</summary>
    internal static SceneObject WayTo(SceneObject thing) =>
        _instance is { IsDestroyed: false, _isMenuMoreEnabled: false } menu && PadMap.IsInside(thing, menu._menuMoreCnvGroup.SceneObject) ? menu.SceneObject.Find("Row/More")! : thing;

    public static bool IsMenuMoreOpen => _instance is { IsDestroyed: false, _isMenuMoreEnabled: true };

    public static SceneObject Create()
    {
        var menu = new BottomMenuBehaviour();
        var more = MenuButton.Create("More", "MENU_MORE", "more", menu.ShowHideMenuMore);
        more.Add(menu._moreButtonCnvGroup);
        more.Add(new MenuMoreBadgeBehaviour().Create().At(Anchor.Top, 28, 6));
        var less = MenuButton.Create("Less", "MENU_LESS", "more", menu.ShowHideMenuMore, isLit: true);
        // A plus that is turned closes.
        less.Find("Icon")!.Box.Rotation = 45;
        menu._menuMoreCnvGroup.Enable(false);
        return new SceneObject("Menu", menu._mainCanvas, menu._canvasGroup, menu)
        {
            new SceneObject("Row", new Panel(Look.Menu), new RoundInColumn(), new Row { CrossAlign = Align.Stretch, Padding = new Padding(3, 6) })
            {
                MenuButton.Create("World", "MENU_WORLD", "world", menu.ShowWorld, PopAbleType.IncomeObjects),
                MenuButton.Create("Research", "MENU_RESEARCH", "researches", menu.ShowResearches, PopAbleType.Researches),
                MenuButton.Create("Quests", "MENU_QUESTS", "quests", menu.ShowQuests, PopAbleType.Quests),
                MenuButton.Create("Eons", "MENU_EONS", "eons", menu.ShowAges, PopAbleType.Age),
                MenuButton.Create("Species", "MENU_SPECIES", "species", menu.ShowSpecies, PopAbleType.Species),
                MenuButton.Create("Big Bang", "MENU_BIG_BANG", "big bang", menu.ShowBigBang, PopAbleType.BigBang),
                more,
            }.Fill(),
            new SceneObject("More Panel", menu._menuMoreCnvGroup)
            {
                // A tap beside the panel folds it, and does no more.
                new SceneObject("Beside", new HitArea(), new Button(menu.ShowHideMenuMore))
                    .Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, Look.MenuHeight),
                menu._cabinet,
                InLastPlace(less),
            }.Fill(),
        }.FillBottom(Look.MenuHeight);
    }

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

    /// <summary>Opens a screen that needs the server. If it is open, whatever covers it goes.</summary>
    public static void Visit(PopAbleType screen, Func<object?>? parameter = null)
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameMaster.PopupManager.Uncover(screen))
            TryFoldMenuMore();
        else
            RequireLogin(() => Screens.Open(screen, parameter?.Invoke()));
    }

    public static void OnClickShowHeaven()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameMaster.SceneManager.IsVisible(GameSceneType.Heaven))
            return;
        TryFoldMenuMore();
        if (GameMaster.SceneManager.GetByType(GameSceneType.Heaven) is not { IsOpen: true })
        {
            AlertManager.Show("SCREEN_NOT_READY");
            return;
        }

        RequireLogin(static () => GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, null));
    }

    /// <summary>The back key folds the panel before anything else. False when it is folded already.</summary>
    public static bool TryFoldMenuMore()
    {
        if (!IsMenuMoreOpen)
            return false;
        _instance!.EnableMenuMore(false, instant: false);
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
        this.Fade(_menuMoreCnvGroup, enable, instant ? 0 : Motions.Short);
        this.Fade(_moreButtonCnvGroup, !enable, instant ? 0 : Motions.Short);
        if (enable)
            this.RiseIn(_cabinet.Box);
    }

    public void PopupsStateChanged()
    {
        var current = GameMaster.PopupManager.GetCurrentPopup<PopableObject>();
        var scene = GameMaster.SceneManager.GetCurrentGameScene();
        EnableMenu(current is not { IsBottomMenuVisible: false } && scene is not { IsBottomMenuVisible: false });
        if (_isMenuMoreEnabled)
            EnableMenuMore(false, instant: false);
        var depth = GameMaster.PopupManager.TargetDepth + DEPTH_OFFSET;
        _mainCanvas.SetDepth(depth);
        foreach (var (gate, order) in _canvasSortingOrders)
        {
            if (gate is { IsDestroyed: false, IsRunning: true })
                gate.SetDepth(depth + order);
        }
    }

    public void FadeIn() => FadeMenu(true);

    public void FadeOut() => FadeMenu(false);

    protected override void OnCreate()
    {
        _instance = this;
        foreach (var gate in _otherCanvases)
            _canvasSortingOrders[gate] = gate._canvas?.Order ?? 0;
    }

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
        this.Fade(_canvasGroup, isVisible);
    }

    /// <summary>Where the row ends, in place of the button that opened the panel.</summary>
    private static SceneObject InLastPlace(SceneObject button)
    {
        button.Fill(0, 6, 3, 6);
        button.Box.AnchorMin = button.Box.AnchorMin with { X = (ButtonsInRow - 1f) / ButtonsInRow };
        return button;
    }

    private static Box? IconOf(string button) => _instance is { IsRunning: true, _isVisible: true } menu ? menu.SceneObject.Find($"Row/{button}/Icon")?.Box : null;

    private static void ShowOrHide(PopAbleType type)
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>()?.PopupType == type)
            GameMaster.PopupManager.Hide();
        else if (!GameMaster.PopupManager.Uncover(type))
            Screens.Open(type);
    }
}
