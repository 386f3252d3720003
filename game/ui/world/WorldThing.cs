namespace Tarvello;

/// <summary>One entry of a painted world, as content/art/README.md explains it: a thing, or several that look alike.</summary>
internal sealed class WorldThing
{
    public string Picture { get; set; } = "";

    /// <summary>From the middle of the world.</summary>
    public float X { get; set; }

    /// <summary>From the world's upper edge: the foot of what stands, the middle of what floats.</summary>
    public float Y { get; set; }

    public float Width { get; set; }
    public float Height { get; set; }
    public int Depth { get; set; }
    public Motion Motion { get; set; }

    /// <summary>One round of the motion.</summary>
    public float Seconds { get; set; } = 4;

    public float[] Range { get; set; } = [0, 0];

    /// <summary>Crosses the window: how far from <see cref="Y"/> at its left edge, its middle and its right edge.</summary>
    public float[]? Path { get; set; }

    /// <summary>Comes with this research; none is there from the start.</summary>
    public int Research { get; set; }

    /// <summary>Comes when some of this family are owned, and grows with their number.</summary>
    public int Family { get; set; }

    public int[] Count { get; set; } = [1, 1];

    /// <summary>For each member its place beside the entry's, and its size; a negative one is mirrored.</summary>
    public float[][] Places { get; set; } = [];

    /// <summary>Rides on the thing with this picture.</summary>
    public string? On { get; set; }

    /// <summary>Seconds from one fall, or one sight of it, to the next.</summary>
    public float Every { get; set; } = 8;

    /// <summary>Seconds for which it shows itself each time; 0 is always there.</summary>
    public float Seen { get; set; }

    /// <summary>There may be others like it elsewhere. The hero, his calf and the great swimmer are there only once.</summary>
    public bool HasLikes => IsSheet || (On == null && Path == null && Count[1] > 1 && (Motion is Motion.Still or Motion.Sway || Math.Max(Width, Height) < 260));

    /// <summary>Lies over the whole land, and goes on with it.</summary>
    public bool IsSheet => Width >= WorldPlace.Width;

    /// <summary>Among all that came with one research of a family: its being stands for it, then whoever moves.</summary>
    public int RankIn(Family family) => Family == (int)family ? 0 : Motion is Motion.Still or Motion.Sway ? 2 : 1;

    /// <summary>Measured from its foot.</summary>
    public bool IsStanding => On == null && Motion is Motion.Still or Motion.Sway or Motion.Breathe or Motion.Walk;
}

internal enum Motion
{
    Still,
    Sway,
    Breathe,
    Hover,
    Swim,
    Fly,
    Walk,
    School,
    Fall,
    Turn,
}
