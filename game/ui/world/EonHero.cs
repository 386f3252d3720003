using SkiaSharp;

namespace Tarvello;

/// <summary>Who looks at the player from above a question: the best-known creature of his eon, too tall for its strip.</summary>
/// <param name="Picture">Its name in the painted world.</param>
/// <param name="Scale">Units of the strip for one of the world.</param>
/// <param name="X">What lies in the strip's middle, from the middle of the world.</param>
/// <param name="Y">The same from the world's upper edge.</param>
/// <param name="StandsOut">Swimmers stay in their water; the others rise above the window.</param>
internal sealed record EonHero(string Picture, float Scale, float X, float Y, bool StandsOut = true)
{
    /// <summary>In the order of the eons.</summary>
    private static readonly EonHero[] All =
    [
        new("cell", 1, 0, 842, false), new("host", 0.66f, 0, 850, false), new("hunter", 0.62f, 0, 812, false),
        new("straight-shell", 0.8f, 0, 876, false), new("scorpion", 0.76f, 96, 850, false),
        new("walker", 1.2f, -10, 577), new("dragonfly", 0.54f, 0, 340), new("sailback", 0.74f, 0, 502), new("fisher", 0.36f, -60, 612), new("longneck", 0.62f, 80, 478),
        new("tyrant", 0.58f, 90, 470), new("whale", 0.76f, -10, 844, false), new("ape", 0.96f, -90, 520), new("mammoth", 0.8f, 50, 502), new("rocket", 0.5f, 90, 450),
    ];

    /// <summary>Before the hero has come one sees the eon's sky.</summary>
    private static readonly EonHero Sky = new("", 0.46f, 0, 440, false);

    public static EonHero Of(AgeType eon, WorldLife life)
    {
        var hero = All[(int)eon - 1];
        // The first one has its spark.
        return eon == AgeType.Archean || Array.Exists(PaintedWorlds.ThingsOf(PaintedWorlds.NameOf(eon)), thing => thing.Picture == hero.Picture && life.CountOf(thing) > 0) ? hero : Sky;
    }

    /// <summary>He himself, who rides on him, and what the water mirrors of him.</summary>
    public bool Includes(WorldThing thing) =>
        Picture.Length > 0
        && (thing.Picture == Picture || thing.On == Picture
            || (thing.Picture.EndsWith("-mirror", StringComparison.Ordinal) && thing.Picture.StartsWith(Picture, StringComparison.Ordinal)));

    /// <summary>The strip itself.</summary>
    public WorldStill InStrip(AgeType eon, WorldLife life, SKSize strip) =>
        Show(new WorldStill { Shore = ShoreIn(strip, strip.Height / 2), Scale = Scale, HasGuests = false, CatchesPointer = false }, eon, life);

    /// <summary>What rises above it, in a box as wide that reaches from above its upper edge to a little below.</summary>
    public WorldStill AboveStrip(AgeType eon, WorldLife life, SKSize strip, float above, float below) =>
        Show(new WorldStill { Shore = ShoreIn(strip with { Height = above + below }, above + (strip.Height / 2)), Scale = Scale, Alone = this, CatchesPointer = false }, eon, life);

    /// <param name="middle">Where in the box the strip's middle lies, from its upper edge.</param>
    private SKPoint ShoreIn(SKSize box, float middle) => new(0.5f - (X * Scale / box.Width), (middle - ((Y - WorldStill.ShoreHeight) * Scale)) / box.Height);

    private static WorldStill Show(WorldStill still, AgeType eon, WorldLife life)
    {
        still.Show(eon, life);
        return still;
    }
}
