namespace Tarvello;

/// <summary>The time that the current run has taken, beside the player's fastest.</summary>
public sealed class StopperBehaviour : Component
{
    private const double SmallestChange = 0.05;

    internal readonly Label Record = new("", Look.Small with { Align = TextAlign.Right, Color = Look.Gold });
    internal readonly Label Stopper = new("", Look.Heading with { Size = 22, Align = TextAlign.Right });

    private double _lastSec = double.NegativeInfinity;

    internal SceneObject Create() => new SceneObject("Watch", new Panel(Look.Plaque) { CatchesPointer = false }, this)
    {
        Look.Icon("clock", 34).At(Anchor.Left, 10),
        new SceneObject("Time", Stopper).Fill(48, 4, 12, 26),
        new SceneObject("Record", Record).Fill(48, 32, 12, 4),
    }.Size(156, 60);

    protected override void OnUpdate()
    {
        if (GameManager.Iteration.Data is not { } run || GameManager.PlayerOrNone == null)
            return;
        var seconds = (run.FinishTs > 1 ? run.FinishTs : Timer.Timestamp()) - run.StartTs;
        if (Math.Abs(seconds - _lastSec) <= SmallestChange)
            return;
        _lastSec = seconds;
        Record.Text = StringFormatter.Stopper((int)GameManager.Player.StopperRecord);
        Stopper.Text = StringFormatter.Stopper((int)seconds);
    }
}

/// <summary>Shows the stopwatch to players who want one.</summary>
public sealed class StopperSwitcher : Component
{
    internal readonly SceneObject _toEnable = new StopperBehaviour().Create().At(Anchor.TopRight, -14, -Look.TopBarHeight - 10).Hidden();

    public static SceneObject Create()
    {
        var switcher = new StopperSwitcher();
        return new SceneObject("Stopwatch", switcher) { switcher._toEnable }.Fill();
    }

    public void Switch() => _toEnable.ChangeActive(GameManager.Settings.IsStopperEnabled);

    protected override void OnCreate()
    {
        Listen(EventManager.OnStopperSwitchChanged, Switch);
        Switch();
    }
}
