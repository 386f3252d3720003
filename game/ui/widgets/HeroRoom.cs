using System.Numerics;

namespace Tarvello;

/// <summary>
/// Divides a page's height between its hero, who hangs at the upper edge, and everything below him. Where the room is low the hero
/// shrinks; texts, buttons and prices keep their size.
/// </summary>
/// <param name="hero">Its box is as high as he is at his best.</param>
/// <param name="rest">Fills the page from the hero's feet down.</param>
/// <param name="needs">Least height of the rest.</param>
internal sealed class HeroRoom(SceneObject hero, SceneObject rest, float needs) : Component
{
    private const float Smallest = 0.3f;

    private float _room;

    /// <summary>Between the page's upper edge and the hero, and between the hero and the rest.</summary>
    public float Above { get; init; }

    public float Between { get; init; }

    /// <summary>Told the hero's size, 1 at his best, for whatever else has to follow him.</summary>
    public Action<float>? Fitted { get; init; }

    protected override void OnEnable()
    {
        Listen(RootCanvasBehaviour.RoomChanged, Fit);
        Fit();
    }

    /// <summary>A page may be put together before it has its place.</summary>
    protected override void OnUpdate()
    {
        if (Box.Height != _room)
            Fit();
    }

    private void Fit()
    {
        _room = Box.Height;
        var best = hero.Box.Size.Y;
        var size = Math.Clamp((_room - Above - Between - needs) / best, Smallest, 1);
        hero.At(Anchor.Top, hero.Box.Position.X, -Above);
        hero.Box.Scale = new Vector2(size);
        rest.Box.OffsetMax = rest.Box.OffsetMax with { Y = -(Above + (best * size) + Between) };
        Fitted?.Invoke(size);
    }
}
