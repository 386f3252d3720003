using System.Numerics;

namespace Tarvello;

/// <summary>Something that the new light throws out: all of it was in the run that has just ended.</summary>
/// <param name="Pictures">An island or somebody who flies by himself; in a drop of sea its inhabitants.</param>
/// <param name="Sea">The world whose sea it is, when it is a drop.</param>
internal sealed record Thrown(ThrownSpot Spot, IReadOnlyList<string> Pictures, string? Sea = null)
{
    /// <summary>Until then life had not left the sea.</summary>
    private const AgeType LastWithoutLand = AgeType.Sylur;

    private const string Islands = "things/bigbang/island-";
    private const string Worlds = "worlds/";
    private const string OneOfUs = "things/npcs/us-1";

    /// <param name="window">Its width in units: there is room for more in a very wide one.</param>
    public static IReadOnlyList<Thrown> OutOf(AgeType eon, WorldLife life, float window)
    {
        var thrown = new List<Thrown>();
        var sea = PaintedWorlds.NameOf(eon);
        var swimming = Find(eon, life, static cast => cast.Swimming);
        var near = Find(eon, life, static cast => cast.Near);
        if (eon <= LastWithoutLand)
        {
            // Bare rock and reefs, the newest ones nearest; the first ones have only their volcano, and see it twice.
            var rocks = EonCast.All.Where(cast => cast.Eon <= eon && cast.Eon < LastWithoutLand).OrderByDescending(static cast => cast.Eon)
                .Select(static cast => Islands + cast.World).ToList();
            Add(ThrownSpot.FarRock, rocks.ElementAtOrDefault(2) ?? rocks[^1]);
            Add(ThrownSpot.Rock, rocks.ElementAtOrDefault(1) ?? rocks[^1]);
            Add(ThrownSpot.Reef, rocks.Count > 1 ? rocks[0] : null);
            thrown.Add(new Thrown(ThrownSpot.SeaHero, [.. swimming.Take(1)], sea));
            thrown.Add(new Thrown(ThrownSpot.Drop, [.. near.Take(2)], sea));
            thrown.Add(new Thrown(ThrownSpot.SmallDrop, [.. swimming.Skip(1).Take(1)], sea));
            thrown.Add(new Thrown(ThrownSpot.SmallestDrop, [.. swimming.Skip(2).Take(1)], sea));
            Add(ThrownSpot.Swimmer, near.ElementAtOrDefault(2));
        }
        else
        {
            if (window > ThrownSpot.RoomForMore)
            {
                Add(ThrownSpot.BesideRight, Islands + PaintedWorlds.NameOf(eon - 3));
                Add(ThrownSpot.BesideLeft, Islands + PaintedWorlds.NameOf(eon - 4));
            }

            Add(ThrownSpot.FarRight, Islands + PaintedWorlds.NameOf(AgeType.Archean));
            Add(ThrownSpot.FarLeft, Islands + PaintedWorlds.NameOf((AgeType)((int)eon / 2)));
            Add(ThrownSpot.Right, Islands + PaintedWorlds.NameOf(eon - 1));
            Add(ThrownSpot.Left, Islands + PaintedWorlds.NameOf(eon - 2));
            var flying = Find(eon, life, static cast => cast.Flying);
            Add(ThrownSpot.FlyingRight, flying.FirstOrDefault());
            Add(ThrownSpot.FlyingLeft, flying.Skip(1).FirstOrDefault());
            Add(ThrownSpot.Hero, Islands + sea);
            thrown.Add(new Thrown(ThrownSpot.DropOfSea, [.. swimming.Take(1)], sea));
        }

        Add(ThrownSpot.NearLeft, near.Skip(1).FirstOrDefault());
        Add(ThrownSpot.NearRight, near.FirstOrDefault());
        return thrown;

        void Add(ThrownSpot spot, string? picture)
        {
            if (picture != null)
                thrown.Add(new Thrown(spot, [picture]));
        }
    }

    /// <summary>Who comes too late for the end: one of us the first time, then somebody else each time.</summary>
    /// <param name="bangs">How many there were before.</param>
    public static string LatecomerTo(AgeType eon, WorldLife life, uint bangs)
    {
        List<string> all = [OneOfUs, .. Find(eon, life, static cast => cast.Near)];
        return all[(int)(bangs % all.Count)];
    }

    /// <summary>Worlds show most creatures small; those who come close are painted again, larger.</summary>
    public static string CloseUpOf(string picture, PictureStore pictures) =>
        picture.StartsWith(Worlds, StringComparison.Ordinal) && "things/thrown/" + picture[Worlds.Length..].Replace('/', '-') is var close && pictures.Has(close) ? close : picture;

    /// <summary>Who lives in this run and can do it: those of the eon that was reached, then of the ones before it.</summary>
    private static List<string> Find(AgeType eon, WorldLife life, Func<EonCast, List<string>> role) =>
        [.. EonCast.All.Where(cast => cast.Eon <= eon).OrderByDescending(static cast => cast.Eon)
            .SelectMany(cast => cast.Alive(role(cast), life).Select(thing => $"{Worlds}{cast.World}/{thing.Picture}"))];
}

/// <summary>A place in the picture that the thrown things make while they seem to stand still. Counted from the light, in units.</summary>
/// <param name="WideAt">The same in a window of 16 : 9.</param>
/// <param name="Tilt">In degrees, clockwise.</param>
internal sealed record ThrownSpot(Vector2 At, float Width, Vector2 WideAt, float WideWidth, float Tilt, ThrownDepth Depth)
{
    public const float RoomForMore = 2600;

    private const float Narrow = 720;
    private const float Wide = 2276;
    private const float High = 1280;

    public static readonly ThrownSpot Hero = new(new(0, -255), 620, new(0, -250), 700, -2, ThrownDepth.Middle);
    public static readonly ThrownSpot Right = new(new(226, 190), 250, new(730, 150), 400, 10, ThrownDepth.Middle);
    public static readonly ThrownSpot Left = new(new(-232, 200), 230, new(-735, 150), 380, -11, ThrownDepth.Middle);
    public static readonly ThrownSpot FarRight = new(new(276, -50), 130, new(586, -205), 222, 15, ThrownDepth.Far);
    public static readonly ThrownSpot FarLeft = new(new(-276, -60), 130, new(-586, -190), 222, -15, ThrownDepth.Far);
    public static readonly ThrownSpot BesideRight = new(new(500, 60), 200, new(1080, 20), 300, 13, ThrownDepth.Far);
    public static readonly ThrownSpot BesideLeft = new(new(-500, 60), 200, new(-1090, 10), 300, -13, ThrownDepth.Far);
    public static readonly ThrownSpot DropOfSea = new(new(0, 346), 210, new(386, 372), 262, 0, ThrownDepth.Middle);
    public static readonly ThrownSpot FlyingRight = new(new(272, -500), 130, new(652, -500), 210, 8, ThrownDepth.Far);
    public static readonly ThrownSpot FlyingLeft = new(new(-282, -490), 90, new(-481, -495), 130, -8, ThrownDepth.Far);
    public static readonly ThrownSpot NearRight = new(new(214, 540), 500, new(920, 450), 760, -8, ThrownDepth.Near);
    public static readonly ThrownSpot NearLeft = new(new(-200, 535), 320, new(-905, 480), 470, 6, ThrownDepth.Near);

    public static readonly ThrownSpot SeaHero = new(new(-6, -323), 400, new(-6, -305), 430, -26, ThrownDepth.Middle);
    public static readonly ThrownSpot Drop = new(new(-200, 209), 246, new(-544, 197), 328, 0, ThrownDepth.Middle);
    public static readonly ThrownSpot SmallDrop = new(new(34, 364), 164, new(312, 348), 219, 0, ThrownDepth.Middle);
    public static readonly ThrownSpot SmallestDrop = new(new(266, -136), 118, new(456, -217), 172, 0, ThrownDepth.Far);
    public static readonly ThrownSpot Reef = new(new(212, 168), 250, new(730, 153), 390, 6, ThrownDepth.Middle);
    public static readonly ThrownSpot Rock = new(new(-248, -54), 140, new(-677, -155), 260, -9, ThrownDepth.Far);
    public static readonly ThrownSpot FarRock = new(new(300, -340), 70, new(910, -397), 130, 12, ThrownDepth.Far);
    public static readonly ThrownSpot Swimmer = new(new(-282, -240), 90, new(-403, -378), 130, -8, ThrownDepth.Far);

    /// <summary>In a window of any shape; a larger one is filled to its edges.</summary>
    public (Vector2 At, float Width) In(Vector2 window)
    {
        var share = Math.Clamp((window.X - Narrow) / (Wide - Narrow), 0, 1);
        return (Vector2.Lerp(At, WideAt, share) * Vector2.Max(Vector2.One, window / new Vector2(Wide, High)), float.Lerp(Width, WideWidth, share));
    }
}

internal enum ThrownDepth
{
    Far,
    Middle,
    Near,
}
