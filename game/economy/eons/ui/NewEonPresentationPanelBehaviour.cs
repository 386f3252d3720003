using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Celebrates a new eon: its world grows out of the hourglass until it fills the window, and its reward is revealed. When it closes,
/// the player stands in that very world.
/// </summary>
public sealed class NewEonPresentationPanelBehaviour : PopableObject
{
    private const float GrowTime = 0.9f;

    private static readonly ParticleLook Sparks = new()
    {
        Colors = [SKColor.Parse("#FFE9A0"), SKColor.Parse("#FFD46B"), SKColor.Parse("#FF9A4A")],
        Life = (0.8f, 2), Speed = (120, 460), Size = (8, 22), Gravity = 160, Drag = 0.6f,
    };

    /// <summary>So that the words can be read over any sky.</summary>
    private static readonly PanelStyle DuskAbove = new() { Fill = Look.Night.WithAlpha(0xB8), FillBottom = Look.Night.WithAlpha(0) };
    private static readonly PanelStyle DuskBelow = new() { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night.WithAlpha(0xE0) };

    internal readonly Label _eonName = new("", Look.Title with { Size = 62, Outline = 6, Shadow = 4, SmallestSize = 30 });
    internal readonly Label _eonDescription = new("", Look.Body with { Size = 22, Align = TextAlign.Center, Place = TextPlace.Top, Outline = 3 });
    internal readonly SceneObject _button;
    internal readonly Particles _sparks = new(Sparks) { IsEmitting = false, CatchesPointer = false };
    internal readonly RewardChips _reward = new(100);

    private readonly Mask _hole = new();
    private readonly SceneObject _sky = Look.NightSky(0.5f, isBursting: true);
    private readonly SceneObject _opening;
    private readonly Dictionary<int, Vector2> _places = [];
    private readonly SceneObject _words;
    private SceneObject? _world;
    private AgeType _currentAgeType;
    private bool _rewardClaimed = true;
    private Tween? _growth;

    public NewEonPresentationPanelBehaviour()
    {
        (IsBottomMenuVisible, IsNotAbleToCloseWithBackButton) = (false, true);
        _button = new SceneObject("Continue", new ButtonLoader("BUTTON_CONTINUE", ButtonColor.Green, OnClickContinue)).Hidden();
        _opening = new SceneObject("Opening", _hole).Size(1, 1).At(Anchor.Center);
        _words = new SceneObject("Words")
        {
            Look.DuskAbove("Above", DuskAbove, 460),
            new SceneObject("Below", new Panel(DuskBelow) { CatchesPointer = false }).FillBottom(500, -40, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
            Look.Translated("NEW_EON_HEADER", Look.Title with { Size = 32, Color = Look.Gold, Outline = 4 }, "Header").FillTop(46, 72, 20, 20),
            new SceneObject("Name", _eonName).FillTop(82, 116, 20, 20),
            new SceneObject("Description", _eonDescription).FillTop(70, 204, 50, 50),
            _reward.In("Reward").FillBottom(108, 172, 20, 20),
            _button.Size(340, 84).At(Anchor.Bottom, 0, 56),
        };
    }

    public static SceneObject Create()
    {
        var panel = new NewEonPresentationPanelBehaviour();
        return Look.Popup("New Eon", panel, Look.Shade(0xFF), panel._sky, panel._opening, new SceneObject("Sparks", panel._sparks).Size(60, 60).At(Anchor.Center), panel._words.Fill());
    }

    public override void OnSpawned()
    {
        base.OnSpawned();
        // It listens while it is switched off: that is how it learns that it is wanted.
        ListenAlways(EventManager.OnAgeStateChanged, CheckIfIsAboutToShow);
        ListenAlways(EventManager.OnGameStarted, TakeLastShown);
        ListenAlways(EventManager.OnBigBangDone, TakeLastShown);
        ListenAlways(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
    }

    public void CheckIfIsAboutToShow()
    {
        if (_currentAgeType == AgeType.Unknown)
            TakeLastShown();
        var current = GameManager.Ages.CurrentAge();
        if (current == _currentAgeType || GameMaster.SceneManager.GetCurrentGameScene() is { DontSwitchAges: true })
            return;
        _currentAgeType = current;
        GameManager.Ages.SaveCurrentAgeAsShown();
        if (!GameManager.Autoresearch.IsAbleToUseAutoResearch() || GameMaster.PopupManager.IsOpened(PopAbleType.Age))
            GameMaster.PopupManager.Show(PopAbleType.NewAgePresentation);
    }

    public override void Setup(object? parameter)
    {
        if (GameManager.Ages.GetCurrent() is not { } age)
        {
            Log.Error("Current Age is null");
            GameMaster.PopupManager.Hide();
            return;
        }

        _eonName.Text = age.Name;
        _eonDescription.Text = age.Description;
        _world?.Destroy();
        _opening.Add(_world = WorldTemplate.CreateScenery(age.Type, WorldLife.OfPlayer));
    }

    public override void Show()
    {
        base.Show();
        _rewardClaimed = false;
        _button.SetActive(false);
        _reward.SetupReward(null, isRevealed: false);
        AudioManagerBehaviour.PlayNewEon();
        _growth?.StopAndDestroy();
        _growth = new TweenFloat(Open, 0, 1) { Creator = this, Time = GrowTime, AnimationCurve = Curves.EaseInOut, UnscaledTime = true, OnFinished = RevealReward };
        _growth.Play();
        _sparks.Emit(60);
    }

    public override void OnShowAnimationFinished()
    {
        base.OnShowAnimationFinished();
        _button.SetActive(true);
    }

    /// <summary>No other screen comes back: the player is to see the world that he has just been promised.</summary>
    public void OnClickContinue() => GameMaster.PopupManager.HideAll();

    internal override void GoBack()
    {
        if (_button.IsActiveSelf)
            OnClickContinue();
    }

    public override void OnHideAnimationFinished()
    {
        base.OnHideAnimationFinished();
        _button.SetActive(false);
        _world?.Destroy();
        _world = null;
        if (_rewardClaimed || GameManager.Ages.GetCurrent()?.Reward.GetItems() is not { Count: > 0 } items)
            return;
        _rewardClaimed = true;
        // Once the menu is back, where most of it goes.
        RoutineInvoker.RunAfterSeconds(0.05, () => SendHome(items));
    }

    /// <summary>The eon has paid it already, and the player has just read it. A new world is the present: nothing stands before it.</summary>
    private void SendHome(List<Item?> items)
    {
        using var shown = new ShownGains((item, index) => (_places.GetValueOrDefault(item.Id, Screen.Size / 2), new FlightHome.Way(82, 0.42f, 0.1f * index, IsSeenBefore: true, Tone: index))) { NothingWaits = true };
        foreach (var item in items.OfType<Item>())
            EventManager.OnItemClaimed.Invoke(item, item.Amount);
    }

    /// <summary>The little plates leave with everything else, but what lay on them flies home from there.</summary>
    public override void Hide()
    {
        foreach (var item in GameManager.Ages.GetCurrent()?.Reward.GetItems().OfType<Item>() ?? [])
        {
            if (_reward.SceneObject.Find(item.GetName()) is { } plate)
                _places[item.Id] = plate.Box.WorldCenter;
        }

        base.Hide();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        TakeLastShown();
    }

    /// <summary>A round hole that widens over a world which stays in its place.</summary>
    private void Open(float share)
    {
        var window = Screen.Size;
        var diameter = 40 + (share * (window.Length() + 40));
        _opening.Size(diameter, diameter).At(Anchor.Center);
        _hole.Corners = share >= 1 ? 0 : diameter / 2;
        // The column may stand beside the window's middle; the world and its name never do.
        var aside = (window / 2) - SceneObject.Box.WorldCenter;
        _opening.Box.Position = _sparks.Box.Position = aside;
        // Behind the whole world nobody sees it.
        _sky.SetActive(share < 1);
        _sky.Size(window.X, window.Y).At(Anchor.Center, aside.X, aside.Y);
        _words.Fill(aside.X, 0, -aside.X, 0);
        _world?.Size(window.X, window.Y).At(Anchor.Center);
    }

    private void OnGameSceneChanged(SceneManager.GameScene? scene) => CheckIfIsAboutToShow();

    private void TakeLastShown() => _currentAgeType = GameManager.Ages.GetLastShownAgeType();

    private void RevealReward()
    {
        Open(1);
        _reward.SetupReward(GameManager.Ages.GetCurrent()?.Reward, isRevealed: true);
        _sparks.Emit(40);
    }
}
