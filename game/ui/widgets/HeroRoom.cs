using System.Numerics;

namespace Tarvello;

/// <summary>
/// Divides a page's height between its hero, who hangs at the upper edge, and everything below him. Where the room is low the hero
/// shrinks; texts, buttons and prices keep their size.
/// </summary>
/// <param name="hero">Its box is as high as he is at his best, and hangs at the page's upper edge.</param>
/// <param name="rest">Fills the page from the hero's feet down; none when that needs no place of its own.</param>
/// <param name="needs">Height that the rest can't do without.</param>
internal sealed class HeroRoom(SceneObject hero, SceneObject? rest, float needs) : Component
{
    private readonly float _best = hero.Box.Size.Y;
    private readonly float _above = -hero.PivotAt(0.5f, 1).Box.Position.Y;
    private float _room;

    /// <summary>From the hero's feet to the rest.</summary>
    public float Between { get; init; }

    /// <summary>A share of his best size.</summary>
    public float Smallest { get; init; } = 0.3f;

    /// <summary>He is a stage as wide as the page: it only gets lower, and whoever stands at its foot keeps his size.</summary>
    public bool IsStage { get; init; }

    /// <summary>Told how much lower he is, for whatever else has to follow him.</summary>
    public Action<float>? Lowered { get; init; }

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
        var height = Math.Clamp(_room - _above - Between - needs, _best * Smallest, _best);
        if (IsStage)
            hero.Box.Size = hero.Box.Size with { Y = height };
        else
            hero.Box.Scale = new Vector2(height / _best);
        rest?.Box.OffsetMax = rest.Box.OffsetMax with { Y = -(_above + height + Between) };
        Lowered?.Invoke(_best - height);
    }
}
