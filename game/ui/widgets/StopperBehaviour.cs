namespace Tarvello;

/// <summary>The time that the current run has taken, beside the player's fastest.</summary>
public sealed class StopperBehaviour : Component
{
    private const double SmallestChange = 0.05;

    internal Label Record = null!;
    internal Label Stopper = null!;

    private double _lastSec = double.NegativeInfinity;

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
    internal SceneObject _toEnable = null!;

    public static SceneObject Create()
    {
        var stopper = new StopperBehaviour
        {
            Record = new Label("", Look.Small with { Align = TextAlign.Right, Color = Look.Gold }),
            Stopper = new Label("", Look.Heading with { Size = 22, Align = TextAlign.Right }),
        };
        var watch = new SceneObject("Watch", new Panel(Look.Plaque) { CatchesPointer = false }, stopper)
        {
            Look.Icon("clock", 34).At(Anchor.Left, 10),
            new SceneObject("Time", stopper.Stopper).Fill(48, 4, 12, 26),
            new SceneObject("Record", stopper.Record).Fill(48, 32, 12, 4),
        }.Size(156, 60).At(Anchor.TopRight, -14, -Look.TopBarHeight - 10).Hidden();
        return new SceneObject("Stopwatch", new StopperSwitcher { _toEnable = watch }) { watch }.Fill();
    }

    public void Switch() => _toEnable.ChangeActive(GameManager.Settings.IsStopperEnabled);

    protected override void OnCreate()
    {
        Listen(EventManager.OnStopperSwitchChanged, Switch);
        Switch();
    }
}
