namespace Engine;

/// <summary>Calls that come at an even rate, whatever the pictures do: as many in a frame as fit into its time, each followed by a look for contacts.</summary>
internal sealed class FixedSteps(double stepsPerSecond, Stage? stage = null)
{
    private const int MostInAFrame = 10;
    // A frame of a sixtieth holds one step of a sixtieth, whatever the digits say.
    private const double Rounding = 1e-5;

    private readonly FrameCalls _calls = new(nameof(Component.OnFixedUpdate), static component => component.OnFixedUpdate());
    private double _time;

    public Contacts Contacts { get; } = new();

    public double Length { get; } = 1 / stepsPerSecond;

    /// <summary>Steps so far.</summary>
    public long Count { get; private set; }

    /// <summary>How much of the next step has passed already, from 0 to 1.</summary>
    public float Ahead => (float)Math.Clamp(_time / Length, 0, 1);

    public bool IsWantedBy(Component component) => _calls.IsWantedBy(component);

    public void Add(Component component) => _calls.Add(component);

    public void Remove(Component component) => _calls.Remove(component);

    public void Run()
    {
        // After a long gap the steps that were missed are dropped rather than made up for.
        _time = Math.Min(_time + Time.Delta, MostInAFrame * Length);
        while (_time + Rounding >= Length && stage is not { IsRunning: false })
        {
            _time -= Length;
            Count++;
            Time.FixedDelta = Length;
            Runtime.Run(_calls);
            Routine.Resume(Moment.FixedStep, stage);
            Contacts.Find();
        }
    }
}
