using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>How a game of skill looks around its rounds.</summary>
internal sealed record MiniGameLook(PaintedSet Art)
{
    /// <summary>Of the fullest vessel.</summary>
    public const int MostFull = 5;

    /// <summary>Rises from whoever has just collected something.</summary>
    public static readonly TextStyle Gain = Look.Floating with { Size = 48, Outline = 8, Color = SKColor.Parse("#FFE08A") };

    /// <summary>Who plays. There is a picture of it asleep, too.</summary>
    public required string Hero { get; init; }

    /// <summary>Of the sleeping pilot.</summary>
    public float HeroSize { get; init; } = 1;

    /// <summary>From the hero's zero to the middle of its body.</summary>
    public Vector2 HeroMiddle { get; init; }

    /// <summary>From the middle of its body.</summary>
    public Vector2 HeroMouth { get; init; }

    /// <summary>Says what a tap does.</summary>
    public required string HintTag { get; init; }

    /// <summary>What a point is.</summary>
    public required string Piece { get; init; }

    /// <summary>What the points of a round are put into, in six sizes from empty to full.</summary>
    public required string Vessel { get; init; }

    /// <summary>Where the hero looks at the result, from the vessel's opening, or from its highest piece.</summary>
    public Vector2 HeroPlace { get; init; }

    /// <summary>Where it stands beside an empty vessel, and how far that moves aside; none for who looks into it from above.</summary>
    public (Vector2 Hero, float Vessel)? BesideEmpty { get; init; }

    public float HeroSizeAtResult { get; init; } = 0.6f;

    public bool SitsOnTop { get; init; }

    /// <summary>What the vessel stands on.</summary>
    public required Func<SceneObject> CreateStand { get; init; }

    /// <summary>The land below the autopilot.</summary>
    public required Func<SceneObject> CreateNight { get; init; }

    /// <summary>Where the autopilot's key goes into the hero, from its zero.</summary>
    public Vector2 Wound { get; init; }
}
