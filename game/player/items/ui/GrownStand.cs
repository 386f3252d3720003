using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The thing that was tapped, grown large on its stand. It comes from where it stood, and goes back there.</summary>
internal sealed class GrownStand : Component
{
    private const float Width = 316;
    private const float ThingSize = 268;
    private const float Feet = 52;
    private const float SecondsToCome = 0.3f;
    private const float SecondsToGo = 0.2f;

    private static readonly AnimationCurve CubicOut = static t => 1 - MathF.Pow(1 - t, 3);

    private readonly StandingPicture _thing = new() { CatchesPointer = false };
    private Vector2? _rest;
    private (Vector2 Way, float Size)? _origin;

    public string Id { set => _thing.Id = value; }

    public SceneObject Create() => new SceneObject("Thing", this)
    {
        new SceneObject("Stand", new Drawing(static (painter, bounds) =>
            painter.Cached(nameof(GrownStand), SKRect.Inflate(bounds, 24, 24),
                static (canvas, size) => ThingStand.Paint(canvas, SKRect.Inflate(SKRect.Create(size), -24, -24)))) { CatchesPointer = false })
            .FillBottom(ThingStand.HeightOf(Width)),
        new SceneObject("Picture", _thing).Size(ThingSize, ThingSize).At(Anchor.Bottom, 0, Feet),
    }.Size(Width, ThingSize + Feet);

    /// <summary>Call it when everything has found its place.</summary>
    public void Come()
    {
        // The last thing left it where that one had come from.
        (Box.Position, Box.Scale) = (_rest ??= Box.Position, Vector2.One);
        var (foot, size, time) = ThingStand.LastTapped;
        _origin = Time.UnscaledNow - time < 1 ? (foot - Box.WorldPosition, size / (ThingSize + Feet)) : null;
        Move(_origin ?? (new Vector2(0, -60), 0.6f), 1, 0, SecondsToCome, CubicOut);
    }

    public void GoBack()
    {
        if (_origin is { } origin)
            Move(origin, 0, 1, SecondsToGo, Curves.EaseIn);
    }

    /// <param name="from">Share of the way that is left.</param>
    private void Move((Vector2 Way, float Size) origin, float from, float to, float seconds, AnimationCurve curve)
    {
        Place(from);
        new TweenFloat(Place, from, to) { Creator = this, Time = seconds, UnscaledTime = true, AnimationCurve = curve }.Play();

        void Place(float left) => (Box.Position, Box.Scale) = (_rest.GetValueOrDefault() + (origin.Way * left), new Vector2(float.Lerp(1, origin.Size, left)));
    }
}
