using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The world as far as it can be tapped. Every tap earns, shows what it earned and sends an icon to the balance.</summary>
public sealed class ClickableAreaBehaviour : Component, IPointerDown, IPointerUp
{
    /// <summary>So long after a tap on the world the buttons around it give no answer, since quick fingers stray.</summary>
    private const double TIME_OF_ROOT_LOCK = 0.5;

    private const int SparksOfTap = 9;

    private static readonly ParticleLook Splash = new()
    {
        Speed = (120, 330), Direction = (35, 145), Gravity = 900, Life = (0.35f, 0.6f), Size = (7, 16), Colors = [SKColors.White, SKColor.Parse("#BFF3FF")],
    };

    private static readonly ParticleLook Sparks = new()
    {
        Speed = (90, 260), Drag = 2.5f, Life = (0.3f, 0.55f), Size = (7, 15), Colors = [Look.Gold, SKColor.Parse("#FFF3B8"), SKColor.Parse("#FF9A4A")],
    };

    internal Particles _splash = null!;
    internal Particles _sparks = null!;
    internal Template _slotTemplate = null!;
    internal SceneObject _parentTransform = null!;
    internal CanvasGroup _cnvsGroup = null!;
    internal int _maximumNumbersOfSlots = 30;

    private readonly Dictionary<int, ClickInfoSlotBehaviour> _spawnedSlots = [];
    private long _currentSlot;
    private bool _isClicked;

    /// <summary>On the frame loop's own clock: the device's may be set back.</summary>
    private double _lastClickTimestamp = double.NegativeInfinity;
    private bool _isAbleToDisplayAutobotClicks;

    public static ClickableAreaBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>The next text's index; each reading counts on.</summary>
    public int CurrentSlot => (int)(_currentSlot++ % _maximumNumbersOfSlots);

    public static SceneObject Create()
    {
        var group = new CanvasGroup();
        var texts = new SceneObject("Gains").Fill();
        // The world reaches beyond the interface's column, and so do taps on it.
        var area = new ClickableAreaBehaviour
        {
            _slotTemplate = ClickInfoSlotBehaviour.Create,
            _parentTransform = texts,
            _cnvsGroup = group,
            _splash = new Particles(Splash) { CatchesPointer = false },
            _sparks = new Particles(Sparks) { CatchesPointer = false },
        };
        return new SceneObject("Tap Area", group, area)
        {
            new SceneObject("Ground", new HitArea()).Fill(-Look.BeyondTheColumn, 0, -Look.BeyondTheColumn, 0),
            new SceneObject("Splash", area._splash).Fill(),
            new SceneObject("Sparks", area._sparks).Fill(),
            texts,
        }.Fill();
    }

    public void OnPointerDown(PointerEvent pointer) => _isClicked = true;

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!_isClicked)
            return;
        _isClicked = false;
        Tap(pointer.Position);
    }

    /// <summary>Shows what something at this place earned.</summary>
    public void Display(Vector2 screenPosition, string text, SKColor? color)
    {
        if (GetSlot(CurrentSlot) is not { } slot)
        {
            Log.Error("Cannot get slot for displaying Info");
            return;
        }

        slot.Reset();
        slot.Set(_parentTransform.Box.FromWorld(screenPosition), text, color);
        slot.Animate();
        EventManager.OnEnergyAnimationLaunched.Invoke(new Vector3(screenPosition, 0));
    }

    public void OnAutoBotClicked(double gain)
    {
        if (!_isAbleToDisplayAutobotClicks)
            return;
        var (screen, dice) = (Screen.Size, Luck.Dice);
        var rim = new Vector2(MathF.Floor(screen.X * 0.1f), MathF.Floor(screen.Y * 0.1f));
        Display(rim + ((screen - (2 * rim)) * new Vector2(dice.NextSingle(), dice.NextSingle())), TextOf(gain), null);
    }

    /// <summary>Only the world can be tapped, not a scene in its place.</summary>
    public void Refresh(SceneManager.GameScene? scene)
    {
        _isAbleToDisplayAutobotClicks = scene == null;
        _cnvsGroup.Enable(scene == null);
    }

    public void PrepareSlots()
    {
        for (var i = 0; i < _maximumNumbersOfSlots; i++)
            GetSlot(i)?.Reset();
    }

    public ClickInfoSlotBehaviour? GetSlot(int index) => ResourceLoader.Instantiate(_slotTemplate, _parentTransform, index, _spawnedSlots);

    protected override void OnCreate()
    {
        Instance = this;
        PrepareSlots();
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnGameSceneChanged, Refresh);
        Listen(EventManager.OnAutoBotClicked, OnAutoBotClicked);
        Refresh(GameMaster.SceneManager.GetCurrentGameScene());
    }

    protected override void OnUpdate()
    {
        if (!GameManager.IsPlaying || RootCanvasBehaviour.Instance?.CanvasGroup is not { } root)
            return;
        var end = _lastClickTimestamp + TIME_OF_ROOT_LOCK;
        if (Time.UnscaledNow > end && !root.IsInteractable)
            root.IsInteractable = true;
        else if (Time.UnscaledNow < end && root.IsInteractable && !GameMaster.PopupManager.IsAnythingOpened())
            root.IsInteractable = false;
    }

    private static string TextOf(double gain) =>
        $"+{GameManager.Pocket.StringRepresentation?.ValueInString ?? StringFormat.FormatCurrency(gain)}{IconStringGetter.GetIcon(TextIcon.Jule)}";

    private void Tap(Vector2 position)
    {
        var gain = GameManager.Pocket.Click(false);
        WorldView.Current?.Touch(position);
        if (WorldView.Current?.IsWater(position) == true)
        {
            TapSoundPlayer.OnClickWater();
            _splash.Emit(SparksOfTap, position);
        }
        else
        {
            TapSoundPlayer.OnClickGround();
            _sparks.Emit(SparksOfTap, position);
        }

        _lastClickTimestamp = Time.UnscaledNow;
        Display(position, TextOf(gain), null);
    }
}
