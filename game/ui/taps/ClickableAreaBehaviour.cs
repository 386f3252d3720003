using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The world as far as it can be tapped. Every tap earns, shows what it earned and sends an icon to the balance.</summary>
public sealed class ClickableAreaBehaviour : Component, IPointerDown, IPointerUp
{
    /// <summary>So long after a tap on the world the buttons around it give no answer, since quick fingers stray.</summary>
    private const double TIME_OF_ROOT_LOCK = 0.5;

    /// <summary>Texts that come sooner after each other take turns to the left and to the right, so that each can be read.</summary>
    private const double SecondsBetweenTexts = 0.4;

    private const float WidthOfGain = 220;

    internal readonly Template _slotTemplate = ClickInfoSlotBehaviour.Create;
    internal readonly SceneObject _parentTransform = new SceneObject("Gains").Fill();
    internal readonly CanvasGroup _cnvsGroup = new();
    internal readonly int _maximumNumbersOfSlots = 30;

    private readonly TapMarks _marks = new() { CatchesPointer = false };
    private readonly Dictionary<int, ClickInfoSlotBehaviour> _spawnedSlots = [];
    private long _currentSlot;
    private double _lastText = double.NegativeInfinity;
    private int _side;
    private bool _isClicked;

    /// <summary>On the frame loop's own clock: the device's may be set back.</summary>
    private double _lastClickTimestamp = double.NegativeInfinity;
    private bool _isAbleToDisplayAutobotClicks;

    /// <summary>A button that was pressed while the buttons were locked. It was meant unless the next tap goes to the world again.</summary>
    private Button? _pressed;
    private Button? _waiting;

    public static ClickableAreaBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>The next text's index; each reading counts on.</summary>
    public int CurrentSlot => (int)(_currentSlot++ % _maximumNumbersOfSlots);

    public static SceneObject Create()
    {
        var area = new ClickableAreaBehaviour();
        return new SceneObject("Tap Area", area._cnvsGroup, area)
        {
            // The world reaches beyond the interface's column, and so do taps on it.
            new SceneObject("Ground", new HitArea()).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
            new SceneObject("Marks", area._marks).Fill(),
            area._parentTransform,
        }.Fill();
    }

    public void OnPointerDown(PointerEvent pointer) => _isClicked = true;

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!_isClicked)
            return;
        _isClicked = false;
        if (!HintCloud.TryTap(pointer.Position))
            Tap(pointer.Position);
    }

    /// <summary>Somebody began to speak before fingers that are busy with the world: what he doesn't take still earns.</summary>
    internal void TapBehindTalk()
    {
        if (_cnvsGroup.IsInteractable && !GameMaster.PopupManager.IsAnythingOpened())
            Earn(Input.PointerPosition);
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
        _side = Time.UnscaledNow - _lastText > SecondsBetweenTexts ? 0 : _side < 0 ? 1 : -1;
        _lastText = Time.UnscaledNow;
        slot.Animate(_side);
        EventManager.OnEnergyAnimationLaunched.Invoke(new Vector3(screenPosition, 0));
    }

    public void OnAutoBotClicked(double gain)
    {
        // The bolts fly above every screen, and belong to none.
        if (!_isAbleToDisplayAutobotClicks || GameMaster.PopupManager.IsAnythingOpened())
            return;
        var (world, dice) = (new Vector2(Screen.FreeWidth, Screen.Size.Y), Luck.Dice);
        // The text rises and steps aside: all of its way stays in the picture.
        var rim = new Vector2(MathF.Max(MathF.Floor(world.X * 0.1f), WidthOfGain), MathF.Floor(world.Y * 0.1f));
        Display(rim + ((world - (2 * rim)) * new Vector2(dice.NextSingle(), dice.NextSingle())), TextOf(gain), null);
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
        // Also in the frame that ends the lock: its release has found the buttons still locked.
        if (!root.IsInteractable)
            RememberPress();
        var end = _lastClickTimestamp + TIME_OF_ROOT_LOCK;
        if (Time.UnscaledNow > end && !root.IsInteractable)
        {
            root.IsInteractable = true;
            _waiting?.Click();
            _waiting = null;
        }
        else if (Time.UnscaledNow < end && root.IsInteractable && !GameMaster.PopupManager.IsAnythingOpened())
        {
            root.IsInteractable = false;
        }
    }

    private void RememberPress()
    {
        if (Input.WasPointerPressed)
            _pressed = ButtonUnderPointer();
        if (Input.WasPointerReleased && _pressed != null && _pressed == ButtonUnderPointer())
            _waiting = _pressed;
    }

    private static Button? ButtonUnderPointer() => Pointers.Target is { } target ? target.Get<Button>() ?? target.GetInParents<Button>() : null;

    private static string TextOf(double gain) =>
        $"+{GameManager.Pocket.StringRepresentation?.ValueInString ?? StringFormat.FormatCurrency(gain)}{IconStringGetter.GetIcon(TextIcon.Jule)}";

    private void Tap(Vector2 position)
    {
        Earn(position);
        _waiting = null;
        _lastClickTimestamp = Time.UnscaledNow;
    }

    private void Earn(Vector2 position)
    {
        var gain = GameManager.Pocket.Click(false);
        WorldView.Current?.Touch(position);
        var isWater = WorldView.Current?.IsWater(position) == true;
        if (isWater && GuidingLight.ShareOfTaps is { } share)
            TapSoundPlayer.OnClickSpark(share);
        else if (isWater)
            TapSoundPlayer.OnClickWater();
        else
            TapSoundPlayer.OnClickGround();
        _marks.Add(position, isWater);
        Display(position, TextOf(gain), null);
    }
}
