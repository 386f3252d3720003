namespace Tarvello;

/// <summary>The upper edge of every event: its name and timer, what it is about, and the way out.</summary>
internal sealed class EventHead : EventPopupComponent
{
    private readonly Label _title = new("", Look.Title);
    private readonly EventTimerComponent _timer = new();
    private readonly EventInformationCloudComponent _information = new();
    private readonly SceneObject _plate;
    private readonly SceneObject _exit;

    public EventHead(Action onExit)
    {
        _additionalComponents = [_timer, _information];
        _plate = new SceneObject("Plate", new Panel(Look.TopBar), new HitArea())
        {
            new SceneObject("Title", _title).FillTop(48, 8, 84, 84), _timer.Create().FillTop(26, 54, 84, 84), _information.Create().At(Anchor.Left, 14, 0),
        }.FillTop(92, 14, 8, 8);
        _exit = Look.CloseButton(onExit).At(Anchor.TopRight, -22, -33);
    }

    /// <summary>While a round of a game runs only the cross stays.</summary>
    public bool IsPlateVisible
    {
        get => _plate.IsActiveSelf;
        set
        {
            _plate.SetActive(value);
            AreCountersVisible = value;
        }
    }

    public bool AreCountersVisible { set => Counters.ChangeActive(value); }

    /// <summary>What lies below the plate and goes with it.</summary>
    public SceneObject? Counters { get; init; }

    public SceneObject Create() => new SceneObject("Head", this) { _plate, _exit }.FillTop(Look.TopBarHeight);

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        IsPlateVisible = true;
        _title.Text = Event?.Name ?? "";
    }
}
