using SkiaSharp;

namespace Tarvello;

/// <summary>The look of one eon: its sky, land and sea, and what lives and stands there. Written in content/data/landscapes.json.</summary>
internal sealed record Landscape
{
    /// <summary>Name of the eon's <c>AgeType</c>.</summary>
    public string Eon { get; init; } = "";

    /// <summary>Colours from the zenith to the horizon.</summary>
    public string[] Sky { get; init; } = [];

    /// <summary>0 shows no stars, 1 a clear night.</summary>
    public float Stars { get; init; }

    public Land Far { get; init; } = new();

    public Land Near { get; init; } = new();

    /// <summary>Colours of the water at its surface and in the deep.</summary>
    public string[] Sea { get; init; } = [];

    /// <summary>Colour of the sea's ground.</summary>
    public string Bed { get; init; } = "";

    /// <summary>What grows on the far hills. Land without trees has no grass either.</summary>
    public Forest Forest { get; init; }

    /// <summary>Colour of the weed on the sea's ground; empty grows none.</summary>
    public string Kelp { get; init; } = "";

    public Inhabitant[] Things { get; init; } = [];

    public static SKColor Color(string text) => SKColor.Parse(text);
}

internal enum Forest
{
    None,
    Round,
    Pointed,
}

internal enum LandShape
{
    Hills,
    Peaks,
    Dunes,
}

/// <summary>A line of land: the height of its crest below the picture's upper edge and how far it rises and falls.</summary>
internal sealed record Land
{
    public string Top { get; init; } = "";

    public string Bottom { get; init; } = "";

    public float Crest { get; init; }

    public float Wave { get; init; }

    public LandShape Shape { get; init; }

    public int Seed { get; init; }
}

internal enum Motion
{
    Still,
    Breathe,
    Sway,
    Hover,
    Swim,
    Wander,
    Drift,
    Fall,
}

/// <summary>A creature, plant or thing: where its feet stand (from the picture's middle and its upper edge) and how it moves.</summary>
internal sealed record Inhabitant
{
    public string Picture { get; init; } = "";

    public float X { get; init; }

    public float Y { get; init; }

    public float Size { get; init; }

    public Motion Motion { get; init; }

    /// <summary>Appears once this research is completed; 0 is always there.</summary>
    public int Research { get; init; }
}
