using System.Numerics;

namespace Tarvello;

/// <summary>A pair of white wings. What hangs between them flies.</summary>
internal sealed class Wings : Component
{
    public const int PicturesPerSecond = 24;

    /// <summary>Pictures of one beat. They are always the same few, so that each is turned only once and then copied.</summary>
    public const int Beat = 14;

    /// <summary>How much lower they are at the end of a beat, where one sees them from the edge.</summary>
    private const float Flat = 0.16f;

    private static readonly PaintedSet Painted = new("gifts");

    private readonly SceneObject _left;
    private readonly SceneObject _right;
    private readonly float _strength;
    private Pace _pace = new(PicturesPerSecond);

    private Wings(float size, float apart, float strength)
    {
        _strength = strength;
        _right = Painted.Create("wing", apart / 2, 0, size, name: "Right Wing");
        _left = Painted.Create("wing", -apart / 2, 0, size, name: "Left Wing");
        Turn(0);
    }

    /// <param name="apart">How far their shoulders are from each other.</param>
    /// <param name="strength">Degrees by which they beat to each side.</param>
    public static SceneObject Create(float size, float apart, float strength = 5)
    {
        var wings = new Wings(size, apart, strength);
        return new SceneObject("Wings", wings) { wings._left, wings._right };
    }

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            Turn((long)(Time.UnscaledNow * PicturesPerSecond) % Beat / (float)Beat);
    }

    private void Turn(float beat)
    {
        var up = MathF.Sin(beat * MathF.Tau);
        var height = 1 - (Flat * (1 - up) / 2);
        (_right.Box.Rotation, _left.Box.Rotation) = (_strength * up, -_strength * up);
        (_right.Box.Scale, _left.Box.Scale) = (new Vector2(1, height), new Vector2(-1, height));
    }
}
