using System.Numerics;

namespace Tarvello;

/// <summary>
/// Lets the whole game be played with a gamepad or with the keys, whatever screen is open: one thing that can be tapped is always chosen,
/// the directions lead to the next one as the eye sees it, and A is a finger on it. Lists follow, and each screen gets back what was chosen in it.
/// </summary>
internal sealed class PadFocus : Component
{
    /// <summary>What is reported counts a frame or two later.</summary>
    private const int FramesOfStraying = 3;

    /// <summary>What is covered or faded for a moment, such as by a panel that closes, keeps the choice.</summary>
    private const int LooksOfPatience = 5;

    /// <summary>Where the choice has gone by itself.</summary>
    private const double SecondsToSee = 0.35;

    private static readonly (GamePadButton Pad, GamePadButton Stick, Vector2 Way)[] Ways =
    [
        (GamePadButton.DPadUp, GamePadButton.LeftStickUp, Vector2.UnitY), (GamePadButton.DPadDown, GamePadButton.LeftStickDown, -Vector2.UnitY),
        (GamePadButton.DPadLeft, GamePadButton.LeftStickLeft, -Vector2.UnitX), (GamePadButton.DPadRight, GamePadButton.LeftStickRight, Vector2.UnitX),
    ];

    private readonly PadMap _map = new();
    private readonly PadRing _ring = new();
    private readonly Dictionary<object, SceneObject> _chosenIn = [];
    private SceneObject? _chosen;
    private (Vector2 Min, Vector2 Max) _place;

    /// <summary>On which the choice lies, unless it is on what surrounds all pages. While the page is laid out anew, it waits there.</summary>
    private SceneObject? _page;

    /// <summary>What was chosen before somebody spoke over it, or a video began.</summary>
    private SceneObject? _covered;

    /// <summary>The player himself has chosen something else since his last press.</summary>
    private bool _hasMoved;
    private SceneObject? _pressed;
    private double _lastPress = double.NegativeInfinity;

    /// <summary>Nobody went there: a page had nothing else left than its way out.</summary>
    private bool _isLeftOver;

    private PopableObject? _front;

    /// <summary>What lies behind all pages: the world, for which this object stands, or a place in its stead.</summary>
    private object _ground;
    private Vector2 _pointer = new(float.NaN);
    private int _strayed;
    private int _missed;
    private bool _wasExplained;
    private (Vector2 Way, int Frames) _waiting;
    private Pace _look = new(12);

    private PadFocus() => _ground = this;

    /// <summary>The player uses it, not the mouse.</summary>
    public bool IsInUse { get; private set; }

    /// <summary>The player has a gamepad or the keys in his hands.</summary>
    public static bool IsPlaying => Instance is { IsInUse: true };

    /// <summary>What A would tap.</summary>
    public static SceneObject? Chosen => Instance is { IsInUse: true } focus ? focus._chosen : null;

    private static PadFocus? Instance { get => field is { IsDestroyed: false } ? field : null; set; }

    private bool IsGroundChosen => _chosen is { IsDestroyed: false } && PadMap.IsGround(_chosen);

    private static PopableObject? Front => GameMaster.PopupManager.GetCurrentPopup<PopableObject>();

    public static void Install()
    {
        var (focus, manager) = (new PadFocus(), new GamepadOverrideManager());
        foreach (var (button, action) in focus.Buttons())
            manager._baseButtons.Add(new GamepadButtonConfig(action, null, button));
        Scenes.Keep(new SceneObject("Gamepad", manager, focus, new PadKeys(focus)) { focus._ring.Create() });
        (Instance, OrrisKit.GameMaster.GamepadControlsOverrideManager) = (focus, manager);
    }

    public void Go(Vector2 way)
    {
        if (Wakes())
            return;
        _hasMoved = true;
        if (Input.IsPointerDown)
        {
            DrawOn(way);
            return;
        }

        if (way.Y == 0 && _chosen?.Get<Slider>() is { CanInteract: true } slider)
            slider.Value += way.X * (slider.IsWhole ? slider.Step : 0.1f);
        else
            Move(way, mayScroll: true);
    }

    /// <summary>Chooses what comes next to a thing as one reads, or what came before it.</summary>
    public void Step(SceneObject? from, int by)
    {
        var things = _map.Read(Front?.SceneObject ?? Scenes.Root);
        if (!IsInUse)
            Use(true);
        _hasMoved = true;
        if (things.Length > 0)
            Choose(things[(Array.IndexOf(things, from) + by + things.Length) % things.Length]);
    }

    protected override void OnEnable()
    {
        Gamepad.ButtonChanged += OnButton;
        Listen(OrrisKit.EventManager.OnGamepadStateChanged, Use);
        Use(Gamepad.IsConnected);
    }

    protected override void OnDisable() => Gamepad.ButtonChanged -= OnButton;

    protected override void OnLateUpdate()
    {
        if (!IsInUse)
            return;
        // A mouse that moves takes over until the gamepad is used again.
        _strayed = float.IsNaN(_pointer.X) || Input.PointerPosition == _pointer || Input.IsPointerDown ? 0 : _strayed + 1;
        if (_strayed > FramesOfStraying)
        {
            Use(false);
            return;
        }

        if (_waiting.Frames > 0 && --_waiting.Frames == 0)
            Move(_waiting.Way, mayScroll: false);
        if (!Input.IsPointerDown && (_look.IsDue() || (_chosen is { IsDestroyed: false } && Visibility.Seen(_chosen) == null)))
            KeepChoice();
        Follow();
        if (!_wasExplained)
            Explain();
    }

    private IEnumerable<(GamePadButton Button, Action Action)> Buttons()
    {
        foreach (var (pad, stick, way) in Ways)
        {
            yield return (pad, () => Go(way));
            yield return (stick, () => Go(way));
        }

        yield return (GamePadButton.A, Press);
        yield return (GamePadButton.B, static () =>
        {
            Input.ReportKey(Key.Escape, true);
            Input.ReportKey(Key.Escape, false);
        });
        yield return (GamePadButton.X, TapWorld);
        yield return (GamePadButton.LB, () => PadTabs.Turn(-1));
        yield return (GamePadButton.RB, () => PadTabs.Turn(1));
        yield return (GamePadButton.Select, ChangeBetweenMenuAndScreen);
        yield return (GamePadButton.LT, () => _map.Page(_chosen, -1));
        yield return (GamePadButton.RT, () => _map.Page(_chosen, 1));
    }

    private void Use(bool isInUse)
    {
        (IsInUse, _pointer, _strayed) = (isInUse, new Vector2(float.NaN), 0);
        _ring.SceneObject.SetActive(isInUse && _chosen != null && !IsGroundChosen);
        if (isInUse)
            KeepChoice();
    }

    /// <summary>Once, and not while somebody speaks: the first speech of all comes before there is anything to do.</summary>
    private void Explain()
    {
        if (!GameManager.IsPlaying || NpcsManager.IsAnybodySpeaking)
            return;
        _wasExplained = true;
        AlertManager.Show(Gamepad.IsConnected ? "GAMEPAD_HELP" : "KEYS_HELP");
    }

    private void OnButton(PadButton button, bool isDown)
    {
        if (isDown && !IsInUse)
            Use(true);
        if (!isDown && button is PadButton.A or PadButton.X)
            Input.ReportButton(false);
    }

    /// <summary>From what nobody sees one neither goes on nor taps it: the first press only shows where one is.</summary>
    private bool Wakes()
    {
        if (IsInUse)
            return false;
        Use(true);
        return true;
    }

    private void DrawOn(Vector2 way)
    {
        if (_chosen?.Get<IDrawnAlong>() == null || _map.FindNext(_chosen, _place, way) is not { } next || next.Get<IDrawnAlong>() == null)
            return;
        Choose(next);
        Point((_place.Min + _place.Max) / 2);
    }

    private void Move(Vector2 way, bool mayScroll)
    {
        if (_chosen == null)
        {
            KeepChoice();
            return;
        }

        // Whoever has gone on is not called back.
        _chosenIn.Remove((object?)_front ?? _ground);
        var next = _map.FindNext(_chosen, _place, way);
        // A long list makes its rows only when they come into sight.
        if (mayScroll && _map.Scroll(_chosen, next, way))
            _waiting = (way, 2);
        else if (next != null)
            Choose(next);
    }

    private void Press()
    {
        if (Wakes())
            return;
        KeepChoice();
        if (_chosen == null || !PadMap.CanTap(_chosen))
            return;
        Follow();
        // Nobody presses twice from habit here: he means what is still chosen, or what he has had a moment to see, unless it costs gems.
        var isKnown = (_chosen == _pressed || Time.UnscaledNow - _lastPress > SecondsToSee) && _chosen.GetInChildren<Button>().FirstOrDefault()?.Meaning is not { Price: > 0 };
        if (_hasMoved || isKnown)
            Pointers.LookAgain();
        else
            Pointers.StayAt(_pointer);
        (_hasMoved, _pressed, _lastPress) = (false, _chosen, Time.UnscaledNow);
        Input.ReportButton(true);
    }

    /// <summary>A tap on the world, wherever it can be seen between the buttons. On a board, a chain begins.</summary>
    private void TapWorld()
    {
        if (_chosen?.Get<IDrawnAlong>() != null)
        {
            Press();
            return;
        }

        if (PadMap.FindFree<ClickableAreaBehaviour>() is not { } place)
            return;
        _hasMoved = true;
        Point(place);
        Input.ReportButton(true);
    }

    /// <summary>Nobody goes through a list of a hundred rows to get to the menu below it. Where there is none, it goes on to the next thing.</summary>
    private void ChangeBetweenMenuAndScreen()
    {
        _hasMoved = true;
        if (IsInUse && _chosen?.GetInParents<BottomMenuBehaviour>() != null)
            Choose((Front == null ? _map.Read(Scenes.Root).FirstOrDefault() : FindFirst()) ?? _chosen);
        else if (FindMenu() is { } menu)
            Choose(menu);
        else if (!Wakes())
            Step(_chosen, 1);
    }

    private SceneObject? FindMenu() =>
        Scenes.Root.GetInChildren<BottomMenuBehaviour>(includeInactive: false).FirstOrDefault() is { } menu ? _map.Read(menu.SceneObject).FirstOrDefault() : null;

    /// <summary>
    /// Where a page begins: with the first thing that leads on and loses nothing, unless something is to be written first; otherwise with
    /// what its list offers. The world begins with its menu.
    /// </summary>
    private SceneObject? FindFirst()
    {
        if (Front is not { } front)
            return FindMenu() ?? _map.Read(Scenes.Root).FirstOrDefault();
        // While somebody speaks over it, nothing of the page can be tapped.
        if (_map.Read(front.SceneObject) is not { Length: > 0 } things)
            return Array.Find(_map.Read(Scenes.Root), PadMap.IsGround);
        if (!Array.Exists(things, static thing => thing.Get<TextField>() != null)
            && Array.Find(things, static thing => thing.Get<TarvelloButton>() is { CurrentColor: ButtonColor.Green, CostsGems: false }) is { } onward)
            return onward;
        return Array.Find(things, static thing => thing.GetInParents<ScrollView>() != null) ?? Array.Find(things, static thing => thing.Name != "Handle");
    }

    /// <summary>What was chosen may be gone, covered or switched off; a new screen gets the choice, and an old one has it back.</summary>
    private void KeepChoice()
    {
        var (front, ground) = (Front, (object?)GameMaster.SceneManager.GetCurrentGameScene() ?? this);
        // While one page fades away for another, the world behind them doesn't get the choice.
        if (front == null && GameMaster.PopupManager.IsAnythingOpened())
            return;
        if (front != _front || ground != _ground)
        {
            Leave(ground);
            (_front, _ground) = (front, ground);
            _chosen = _covered = null;
        }

        // A screen that fades in or out can't be tapped yet.
        var place = front ?? ground;
        if (_chosenIn.TryGetValue(place, out var before) && (before.IsDestroyed || PadMap.IsReady(before = BottomMenuBehaviour.WayTo(before))))
        {
            _chosenIn.Remove(place);
            if (!before.IsDestroyed && _chosen != before)
                Choose(before);
        }

        if (_chosen is { IsDestroyed: false } && BottomMenuBehaviour.WayTo(_chosen) is var way && way != _chosen)
            Choose(way);
        if (_isLeftOver && front != null && FindOnward(front) is { } onward)
            Choose(onward);

        _missed = _chosen is { IsDestroyed: false, IsActive: true } && !IsGroundChosen ? PadMap.IsThere(_chosen) ? 0 : _missed + 1 : LooksOfPatience;
        if (_missed < LooksOfPatience || (_chosen == null && front is { CanvasGroup.Alpha: < 1 }))
            return;
        // Somebody has spoken over the whole window. A page goes on where it was.
        var next = _chosen == null || IsGroundChosen ? _covered is { } covered && PadMap.IsThere(covered) ? covered : FindFirst() : _map.FindNearest(_place, _page);
        if (front != null && _chosen != null && !IsGroundChosen && (next == null || PadMap.IsGround(next)))
            _covered = _chosen;
        if (next == null)
            _chosen = null;
        else if (next != _chosen)
            Choose(next);
        _isLeftOver = next is { Name: "Close" };
    }

    /// <summary>Remembers what was chosen. What is closed begins anew: an answer that was chosen once must not be chosen for the next question.</summary>
    private void Leave(object groundNow)
    {
        var left = _page == null || _front == null ? _ground : _front;
        if ((_chosen == null || IsGroundChosen ? _covered : _chosen) is { } chosen && IsOpen(left))
            _chosenIn[left] = chosen;
        if (_front != null && !IsOpen(_front))
            _chosenIn.Remove(_front);

        bool IsOpen(object place) => place is PopableObject page ? GameMaster.PopupManager.IsOpened(page.PopupType) : place == this || place == groundNow;
    }

    /// <summary>What leads on and loses nothing, also while it still fades in.</summary>
    private static SceneObject? FindOnward(PopableObject page) => page.SceneObject.GetInChildren<TarvelloButton>(includeInactive: false)
        .FirstOrDefault(static button => button is { CurrentColor: ButtonColor.Green, IsInteractable: true, CostsGems: false } && PadMap.IsThere(button.SceneObject))?.SceneObject;

    private void Choose(SceneObject chosen)
    {
        (_chosen, _isLeftOver) = (chosen, false);
        if (!PadMap.IsGround(chosen))
            _page = chosen.GetInParents<PopableObject>()?.SceneObject;
        PadMap.BringIntoSight(chosen);
        Follow();
    }

    private void Follow()
    {
        var seen = _chosen is { IsDestroyed: false } ? Visibility.Seen(_chosen) : null;
        // Where the whole screen is one button, nobody has to be shown it.
        _ring.SceneObject.ChangeActive(seen != null && !IsGroundChosen);
        if (seen is not { } place)
            return;
        _place = place;
        _ring.Show(place.Min, place.Max);
        if (!Input.IsPointerDown)
            Point((place.Min + place.Max) / 2);
    }

    /// <summary>The pointer goes along, so that whatever a tap would do, A does.</summary>
    private void Point(Vector2 place)
    {
        if (place == _pointer)
            return;
        _pointer = place;
        Input.ReportPointer(place);
    }
}
