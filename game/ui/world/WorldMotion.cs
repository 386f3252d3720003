using System.Numerics;

namespace Tarvello;

/// <summary>How one member of a world looks at a moment.</summary>
/// <param name="Place">From the middle of the world's upper edge, y downwards.</param>
/// <param name="Scale">Of the picture; a negative width is mirrored.</param>
/// <param name="Turn">In degrees, clockwise.</param>
internal readonly record struct Pose(Vector2 Place, Vector2 Scale, float Turn = 0, float Opacity = 1);

/// <summary>
/// The motions of the painted worlds. All follow from the time alone, so that any frame rate gives the same world and a world that
/// nobody saw for an hour needs no catching up.
/// </summary>
internal static class WorldMotion
{
    private const float Beyond = 230;

    /// <param name="window">Width of what can be seen.</param>
    public static Pose At(WorldThing thing, int member, double time, float window)
    {
        var pose = Move(thing, member, time, window);
        return thing.Seen == 0 ? pose : pose with { Opacity = Glimpse(thing, time) };
    }

    /// <summary>Comes and goes within a second.</summary>
    private static float Glimpse(WorldThing thing, double time)
    {
        var since = Fraction(time / thing.Every) * thing.Every;
        return Math.Clamp(Math.Min(since, thing.Seen - since), 0, 1);
    }

    private static Pose Move(WorldThing thing, int member, double time, float window)
    {
        var place = member < thing.Places.Length ? thing.Places[member] : [0, 0, 1];
        var at = new Vector2(thing.X + place[0], thing.Y + place[1]);
        var size = Math.Abs(place[2]);
        var scale = new Vector2(place[2], size);
        var seconds = thing.Seconds;
        var (reach, rise) = (thing.Range[0], thing.Range[1]);
        var start = StartOf(at.X);
        switch (thing.Motion)
        {
            case Motion.Sway:
                // Bends from the foot: a small turn around it looks the same and keeps its pictures.
                return new Pose(at, scale, 2 * (Wave(time, seconds, start) + (0.35f * Wave(time, 0.43 * seconds, start))));
            case Motion.Breathe:
                return new Pose(at, scale with { Y = size * (1 + (0.015f * Wave(time, seconds, start))) });
            case Motion.Hover:
                return new Pose(at + new Vector2(reach * Wave(time, 1.37 * seconds, start), rise * Wave(time, seconds, start)), scale);
            case Motion.Turn:
                // Its edge takes steps of a unit and a half: a turned picture is slow to draw.
                var steps = MathF.Ceiling(2 * thing.Width);
                return new Pose(at, scale, 360 * MathF.Floor(steps * Fraction((time / seconds) + start)) / steps);
            case Motion.Fall:
                var since = Fraction((time / thing.Every) + start) * thing.Every / 1.3f;
                return new Pose(at + (new Vector2(reach, rise) * since), scale, 0, since < 1 ? MathF.Sin(MathF.PI * since) : 0);
            case Motion.Swim or Motion.Fly when thing.Path is { } path:
                return Cross(thing, path, size, time, start, window);
            case Motion.Swim or Motion.Fly:
                var (way, side) = Round(thing, size, time, start);
                return new Pose(at + way, new Vector2(side * size, size));
            case Motion.Walk:
                return Walk(thing, at, size, time, start);
            case Motion.School:
                // Who lies behind follows a little later, and each has its own beat.
                (way, side) = Round(thing, size, time - (0.15 * Math.Max(0, -place[0]) / 40), StartOf(thing.X));
                at += way;
                at.Y += (10 * MathF.Sin((float)(Math.Tau * time / 5) + (at.X / 160))) + (3 * MathF.Sin((float)(Math.Tau * time / (1.3 + Fraction(0.618 * member)))));
                return new Pose(at, new Vector2(side * size, size));
            default:
                return new Pose(at, scale);
        }
    }

    /// <summary>To and fro on a flat eight, slower at both ends, looking the way it goes.</summary>
    private static (Vector2 Way, float Side) Round(WorldThing thing, float size, double time, float start)
    {
        var angle = (float)(Math.Tau * Fraction((time / thing.Seconds) + start));
        var secondsFromTurn = (Fraction(angle / MathF.PI) - 0.5f) * thing.Seconds / 2;
        return (new Vector2(thing.Range[0] * MathF.Sin(angle), thing.Range[1] * MathF.Sin(2 * angle)),
            MathF.Sign(MathF.Cos(angle)) * Turning(secondsFromTurn, thing.Width * size));
    }

    /// <summary>From beyond one edge of the window to beyond the other, a rest there, and back.</summary>
    private static Pose Cross(WorldThing thing, float[] path, float size, double time, float start, float window)
    {
        var part = Fraction((time / (2.5 * thing.Seconds)) + start) * 2.5f;
        var isBack = part >= 1.25f;
        var way = Math.Min(1, isBack ? part - 1.25f : part);
        var x = ((isBack ? 1 - way : way) - 0.5f) * (window + (2 * Beyond));
        var u = (x / window) + 0.5f;
        var y = thing.Y + (path[0] * (1 - u) * (1 - (2 * u))) + (4 * path[1] * u * (1 - u)) + (path[2] * u * ((2 * u) - 1));
        return new Pose(new Vector2(x, y), new Vector2(isBack ? -size : size, size));
    }

    /// <summary>Rests, turns, walks with a small bob, rests, and walks back.</summary>
    private static Pose Walk(WorldThing thing, Vector2 at, float size, double time, float start)
    {
        var part = Fraction((time / thing.Seconds) + start);
        var isForth = part is >= 0.3f and < 0.8f;
        var step = part switch { >= 0.3f and < 0.5f => (part - 0.3f) / 0.2f, >= 0.8f => 1 - ((part - 0.8f) / 0.2f), _ => isForth ? 1 : 0 };
        at.X += thing.Range[0] * ((2 * step) - 1);
        if (part is >= 0.3f and < 0.5f or >= 0.8f)
            at.Y -= 2 * MathF.Abs(MathF.Sin((float)(Math.Tau * Fraction(time))));
        var sinceTurn = part < 0.3f ? part + 0.2f : part < 0.8f ? part - 0.3f : part - 0.8f;
        return new Pose(at, new Vector2((isForth ? 1 : -1) * size * Turning((sinceTurn * thing.Seconds) - 0.3f, thing.Width * size), size));
    }

    /// <summary>How wide something is drawn so many seconds from the middle of its turn. Before and after, its pictures can be used again.</summary>
    private static float Turning(float seconds, float width)
    {
        const float end = 3;
        const float slowest = 80;
        var way = MathF.Abs(seconds) / (0.12f + (Math.Min(width, slowest) / 500));
        return way >= end ? 1 : Math.Max(0.3f, way / MathF.Sqrt((way * way) + 1) * MathF.Sqrt((end * end) + 1) / end);
    }

    /// <summary>Neighbours must not move in step.</summary>
    private static float StartOf(float x) => Fraction(0.618 * Math.Round(x / 10));

    private static float Wave(double time, double seconds, float start) => MathF.Sin(MathF.Tau * Fraction((time / seconds) + start));

    private static float Fraction(double value) => (float)(value - Math.Floor(value));
}
