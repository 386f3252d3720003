using System.Numerics;

namespace Tarvello;

/// <summary>What of a painted sky matters to those who fly there. Places are measured from the middle of the world and from its top.</summary>
internal sealed record WorldSky
{
    /// <summary>Nobody flies nearer to sun or moon than this, where there is sky enough.</summary>
    private const float Respect = 90;

    private static readonly WorldSky Empty = new();

    private static readonly Dictionary<string, WorldSky> Skies = new()
    {
        ["archean"] = new() { Light = new(128, 262), Radius = 132, RestInWideWindow = new(398, 253) },
        ["proterozoic"] = new() { Light = new(-214, 196), Radius = 36 },
        ["cambrian"] = new() { Light = new(236, 172), Radius = 25, RestInWideWindow = new(398, 253) },
        ["silurian"] = new() { Light = new(-128, 322), Radius = 88, Rest = new(12, 290) },
        ["devonian"] = new() { Light = new(-178, 208), Radius = 40, Rest = new(-100, 300) },
        ["carboniferous"] = new() { Light = new(62, 232), Radius = 54, Rest = new(-180, 304) },
        ["permian"] = new() { Light = new(128, 176), Radius = 42 },
        // Here it is a ringed planet that wants to be seen.
        ["jurassic"] = new() { RestInWideWindow = new(398, 253) },
        ["cretaceous"] = new() { Light = new(-196, 186), Radius = 38, Rest = new(-178, 292) },
        ["paleogene"] = new() { Light = new(30, 268), Radius = 92 },
        ["pleistocene"] = new() { Light = new(292, 176), Radius = 25, RestInWideWindow = new(108, 250) },
        // Beside the rocket.
        ["holocene"] = new() { RestInWideWindow = new(392, 253) },
    };

    /// <summary>Sun or moon, where one stands as high as clouds are.</summary>
    public Vector2? Light { get; private init; }

    public float Radius { get; private init; }

    /// <summary>Beside the hero's head and below a cloud, where something with wings can rest.</summary>
    public Vector2 Rest { get; private init; } = new(-170, 292);

    /// <summary>There is more sky at his other side.</summary>
    public Vector2 RestInWideWindow { get; private init; } = new(330, 253);

    public static WorldSky Of(string world) => Skies.GetValueOrDefault(world, Empty);

    /// <summary>Where a cloud can stand, as near as possible to the place that it would like, without hiding the light.</summary>
    /// <param name="light">Where sun or moon is on the screen.</param>
    /// <param name="room">Width of the free sky, from the left edge.</param>
    public float Beside(float middle, float width, float light, float scale, float room)
    {
        var distance = (width / 2) + Respect + (Radius * scale);
        if (Light == null || Math.Abs(middle - light) >= distance)
            return middle;
        return light + distance + (width / 2) <= room ? light + distance : light - distance - (width / 2) >= 0 ? light - distance : middle;
    }
}
