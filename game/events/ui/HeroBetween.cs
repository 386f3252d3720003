using System.Numerics;

namespace Tarvello;

/// <summary>
/// Keeps an event's hero between the counters at the top and what stands at the foot. In a low room he moves, and then he shrinks; texts,
/// buttons and prices keep their size.
/// </summary>
/// <param name="hero">His zero; everything of his lies around it.</param>
/// <param name="up">How far he reaches above his zero, at his best.</param>
/// <param name="down">How far below.</param>
/// <param name="foot">Height of what stands below him.</param>
internal sealed class HeroBetween(SceneObject hero, float up, float down, float foot) : Component
{
    /// <summary>Head and counters.</summary>
    public const float Top = 168;

    private float _room;

    /// <summary>Where he stands when there is room enough: above the page's middle.</summary>
    public float Home { get; init; }

    /// <summary>Told of his place from the page's upper edge, and of his size, 1 at his best.</summary>
    public Action<float, float>? Fitted { get; init; }

    protected override void OnEnable() => Fit();

    /// <summary>Windows change, and a page may be put together before it has its place.</summary>
    protected override void OnUpdate()
    {
        if (Box.Height != _room)
            Fit();
    }

    private void Fit()
    {
        _room = Box.Height;
        var size = Math.Clamp((_room - Top - foot) / (up + down), 0.3f, 1);
        var place = Math.Max(Top + (up * size), Math.Min((_room / 2) - Home, _room - foot - (down * size)));
        hero.At(Anchor.Center, 0, (_room / 2) - place);
        hero.Box.Scale = new Vector2(size);
        Fitted?.Invoke(place, size);
    }
}
