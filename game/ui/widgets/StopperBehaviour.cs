namespace Tarvello;

/// <summary>A time to its second, also after weeks: 612:08:45.</summary>
internal abstract class StopwatchLine : PendantLine
{
    public override float Width => 128;
}

/// <summary>The time that the current run has taken, for players who want to see it.</summary>
internal sealed class StopperBehaviour : StopwatchLine
{
    internal readonly Label Stopper = new("", Writing);

    private int _lastSec = -1;

    public static SceneObject Create()
    {
        var watch = new StopperBehaviour();
        return watch.Create("Stopwatch", "clock", watch.Stopper);
    }

    protected override void OnUpdate()
    {
        if (GameManager.Iteration.Data is not { } run || GameManager.PlayerOrNone == null)
            return;
        IsThere = GameManager.Settings.IsStopperEnabled;
        var seconds = (int)((run.FinishTs > 1 ? run.FinishTs : Timer.Timestamp()) - run.StartTs);
        if (!IsThere || seconds == _lastSec)
            return;
        _lastSec = seconds;
        Stopper.Text = StringFormatter.Stopper(seconds);
    }
}

/// <summary>The player's fastest run, below the present one.</summary>
internal sealed class StopperRecord : StopwatchLine
{
    private readonly Label _record = new("", Writing with { Color = Tarvello.Look.Gold });

    public static SceneObject Create()
    {
        var record = new StopperRecord();
        return record.Create("Record", "trophies", record._record);
    }

    protected override void OnUpdate()
    {
        IsThere = GameManager.PlayerOrNone is { StopperRecord: > 0 } && GameManager.Settings.IsStopperEnabled;
        if (IsThere)
            _record.Text = StringFormatter.Stopper((int)GameManager.Player.StopperRecord);
    }
}
