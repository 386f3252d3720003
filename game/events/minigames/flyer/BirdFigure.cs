using System.Numerics;

namespace Tarvello;

/// <summary>How the bird looks: on its two feet before a round, in the air during it, and out of shape at its end.</summary>
internal sealed class BirdFigure(BirdBehaviour bird) : Component
{
    private const float InTheAir = 0.76f;
    private const float OnItsFeet = 1.03f;
    private const float SecondsToTakeOff = 0.45f;
    private const float SecondsOfBeat = 0.2f;
    private const float Up = 14;
    private const float Down = -40;

    private static readonly Vector2 Perch = new(50, 766);

    private readonly SceneObject _body = FlightScene.Art.Create("bird");
    private readonly SceneObject _legs = FlightScene.Art.Create("legs", 14, -164);
    private double _takeOff = double.PositiveInfinity;
    private float _turn;

    public SceneObject Create() => new SceneObject("Figure", this) { _legs, _body }.Size(0, 0);

    protected override void OnEnable()
    {
        Listen(EventManager.OnFlappyRoundStarted, () => _takeOff = Time.Now);
        Listen(EventManager.OnFlappyRoundReseted, () => _takeOff = double.PositiveInfinity);
    }

    protected override void OnLateUpdate()
    {
        var way = Math.Clamp((float)(Time.Now - _takeOff) / SecondsToTakeOff, 0, 1);
        way = way * way * (3 - (2 * way));
        _legs.SetActive(way == 0);
        var size = OnItsFeet + ((InTheAir - OnItsFeet) * way);
        Box.Position = Vector2.Lerp(Perch, bird.Box.Position, way);
        if (way == 0)
        {
            // From one foot to the other.
            var sway = MathF.Sin((float)(Time.Now % 4 / 4 * Math.Tau));
            (Box.Scale, Box.Rotation, _turn) = (new Vector2(size), 1.6f * sway, 0);
            return;
        }

        if (FlappyManager.Instance?.IsGameRunning() != true)
            return;
        var since = bird.SecondsSinceBump;
        var goal = since < 0.3f ? Up : Up + ((Down - Up) * Math.Clamp((since - 0.3f) / 0.5f, 0, 1));
        // Up at once, down in its own time.
        _turn += (goal - _turn) * Math.Min(1, Time.Delta * (goal > _turn ? 26 : 9));
        var beat = since < SecondsOfBeat ? MathF.Sin(since / SecondsOfBeat * MathF.PI) : 0;
        Box.Scale = new Vector2(size * (1 + (0.05f * beat)), size * (1 - (0.12f * beat)));
        Box.Rotation = _turn * way;
    }
}
