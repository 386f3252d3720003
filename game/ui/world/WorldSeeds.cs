/*
 * Shows and sounds what flies from a purchase to its place in the world. Fly puts a seed on a list
 * with a start slightly in the future; from then on its picture follows from its age on the
 * unscaled clock: flight, landing, then glints. OnUpdate plays the landing sounds, removes seeds
 * that are over and asks for a new picture, while Draw only reads the list. Callers reach the
 * layer through Current, which is set on enabling and can be null. DrawLanding needs no seed, so
 * WorldNewcomer calls it with an age of its own.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What the player buys, on its way into his world: a seed with a trail of light, that lands where the new one will stand. Animals come in an
/// egg, swimmers in a drop, and the smallest as a spark.
/// </summary>
internal sealed class WorldSeeds : Graphic
{
    public const float SecondsOfFlight = 0.44f;
    public const float SecondsApart = 0.08f;

    /// <summary>An egg hops before it opens.</summary>
    public const float SecondsOfHops = 0.32f;

    private const float SecondsOfWideFlight = 0.6f;
    private const int Lights = 9;
    private const int Crumbs = 12;
    private const float SecondsOfFlash = 0.25f;
    private const float SecondsOfCrumbs = 0.45f;
    private const float Flash = 90;

    /// <summary>In the crown of the new one, when it has grown.</summary>
    private const int Glints = 5;
    private const float GlintsBegin = 0.3f;
    private const float SecondsOfGlint = 0.4f;
    private const float SecondsBetweenGlints = 0.08f;
    /// <summary>
    /// Counted from the landing: 0.3 + 5 × 0.08 + 0.4 = 1.1 seconds. The last glint ends at 1.02
    /// and the crumbs at 0.45, so removal cuts nothing off.
    /// </summary>
    private const float SecondsOfAll = GlintsBegin + (Glints * SecondsBetweenGlints) + SecondsOfGlint;

    private static readonly SKColor Light = SKColor.Parse("#FFF3B0");
    private static readonly SKColor Soil = SKColor.Parse("#8A5A3A");
    private static readonly SKColor Foam = SKColor.Parse("#E9FBFF");

    /// <summary>Each landing a little higher than the one before.</summary>
    private static readonly SoundSource[] Lands = [.. Enumerable.Range(0, 4).Select(static step => new SoundSource("seed lands") { Pitch = Melody.Climb(step) })];
    private static readonly SoundSource Leaves = new("leaves");

    private readonly List<Seed> _seeds = [];

    public enum Kind
    {
        Seed,
        Egg,
        Drop,
        Spark,
    }

    public static WorldSeeds? Current { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>
    /// Sound, drawing and removal all measure the landing by this; if one of them used a constant
    /// instead, it could be heard and seen at different moments.
    /// </summary>
    public static float FlightTime => RootCanvasBehaviour.IsColumn ? SecondsOfWideFlight : SecondsOfFlight;

    public static SceneObject Create() => new SceneObject("Seeds", new Canvas(), new WorldSeeds { CatchesPointer = false }).Fill();

    /// <param name="from">On the whole picture, like the place where it lands.</param>
    /// <param name="number">Of those that fly together.</param>
    /// <param name="crown">From there to the middle of the new one's crown.</param>
    /// <param name="spread">Half as wide as the crown.</param>
    public void Fly(Vector2 from, Vector2 to, Kind kind, int number, Vector2 crown, float spread)
    {
        // Number 3 sets out 0.06 + 3 × 0.08 = 0.3 seconds after the call. The start must come from
        // the same clock that OnUpdate and Draw read.
        _seeds.Add(new Seed(from, to, kind, Time.UnscaledNow + 0.06 + (number * SecondsApart), number, to + crown, spread));
        MarkDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Current = this;
    }

    protected override void OnUpdate()
    {
        if (_seeds.Count == 0)
            return;
        var now = Time.UnscaledNow;
        foreach (var seed in _seeds)
        {
            // Without the flag the sound would start again on each update until the seed is
            // removed.
            if (seed.HasLanded || now < seed.Start + FlightTime)
                continue;
            seed.HasLanded = true;
            // The fifth seed begins again with the first pitch. A negative number would fail here
            // as an index.
            Lands[seed.Number % Lands.Length].Play();
            if (seed is { Number: 0, Kind: Kind.Seed })
                Leaves.Play();
        }

        _seeds.RemoveAll(seed => now > seed.Start + FlightTime + SecondsOfAll + (seed.Kind == Kind.Egg ? SecondsOfHops : 0));
        // Needed even when the last seed was just removed: the next update returns early, and its
        // last picture would stay.
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        foreach (var seed in _seeds)
        {
            var age = (float)(Time.UnscaledNow - seed.Start);
            if (age < 0)
                continue;
            if (age < FlightTime)
                DrawFlight(painter, bounds, seed, age / FlightTime);
            else
                DrawLanding(painter, At(bounds, seed.To), seed.Kind, age - FlightTime);
            // This age is negative during flight, hops and pause, and DrawGlints then draws
            // nothing.
            DrawGlints(painter, At(bounds, seed.Crown), seed, age - FlightTime - (seed.Kind == Kind.Egg ? SecondsOfHops : 0) - GlintsBegin);
        }
    }

    private static void DrawGlints(Painter painter, SKPoint crown, Seed seed, float age)
    {
        for (var i = 0; i < Glints; i++)
        {
            // Each glint lasts 0.4 seconds but the next begins after 0.08, so they overlap.
            var at = (age - (i * SecondsBetweenGlints)) / SecondsOfGlint;
            if (at is <= 0 or >= 1)
                continue;
            var (sin, cos) = MathF.SinCos((i * 2.4f) + seed.Number);
            // From 0.35 of the spread for the first to 0.99 for the last, so they stay within the
            // crown.
            var far = seed.Spread * (0.35f + (0.16f * i));
            Sparkle.Glint(painter, crown.X + (far * cos), crown.Y + (0.7f * far * sin), 15 * MathF.Sin(at * MathF.PI), i % 2 == 0 ? SKColors.White : Light);
        }
    }

    private void DrawFlight(Painter painter, SKRect bounds, Seed seed, float at)
    {
        for (var i = Lights; i > 0; i--)
        {
            // Clamped, so that lights whose turn has not come wait at the start. The farthest is 9
            // × 0.035 = 0.315 of the flight behind.
            var place = At(bounds, seed.PlaceAt(Math.Max(0, at - (i * 0.035f))));
            painter.Circle(place.X, place.Y, 7 - (0.6f * i), Light.WithAlpha((byte)(200 * (1 - (i / (Lights + 1f))))));
        }

        DrawSeed(painter, At(bounds, seed.PlaceAt(at)), seed.Kind, 30);
    }

    private static void DrawSeed(Painter painter, SKPoint place, Kind kind, float size)
    {
        if (kind == Kind.Spark)
        {
            painter.Spark(SKRect.Create(place.X - size, place.Y - size, 2 * size, 2 * size), SKColor.Parse("#9CF0FF"));
            return;
        }

        var picture = kind switch { Kind.Egg => "things/items/egg", Kind.Drop => "water", _ => "seedling" };
        painter.Picture(PictureStore.Current.Get(picture, size * painter.Scale), SKRect.Create(place.X - (size / 2), place.Y - (size / 2), size, size));
    }

    internal static void DrawLanding(Painter painter, SKPoint place, Kind kind, float age)
    {
        if (kind == Kind.Egg)
        {
            // A full turn of the sine, made positive, gives two hops, between 16 and 30 above the
            // place.
            if (age < SecondsOfHops)
                DrawSeed(painter, new SKPoint(place.X, place.Y - 16 - (14 * MathF.Abs(MathF.Sin(age / SecondsOfHops * MathF.Tau)))), kind, 34);
            // From here on an egg counts from its opening; while it still hops the age is negative
            // and the method ends below.
            age -= SecondsOfHops;
        }

        if (age < 0)
            return;
        if (age < SecondsOfFlash)
        {
            var size = Flash * (0.5f + (0.5f * age / SecondsOfFlash));
            painter.Circle(place.X, place.Y, size / 2, Light.WithAlpha((byte)(170 * (1 - (age / SecondsOfFlash)))));
        }

        var at = age / SecondsOfCrumbs;
        if (at >= 1)
            return;
        if (kind is Kind.Drop or Kind.Spark)
        {
            for (var i = 0; i < 3; i++)
            {
                // The rings begin at 0, 0.14 and 0.29 of the time; the third reaches 1.4 - 0.4 = 1
                // just as the time is up.
                var ring = (at * 1.4f) - (i * 0.2f);
                if (ring is > 0 and < 1)
                    painter.Circle(place.X, place.Y, 8 + (46 * ring), Foam.WithAlpha((byte)(230 * (1 - ring))), 3);
            }

            return;
        }

        for (var i = 0; i < Crumbs; i++)
        {
            // From -1 at the left to 1 at the right. Crumbs near the middle fly highest, about 34
            // units, those at the ends only 3.4.
            var way = ((i / (Crumbs - 1f)) - 0.5f) * 2;
            var (x, y) = (place.X + (46 * way * at), place.Y - (34 * (1.1f - Math.Abs(way)) * MathF.Sin(at * MathF.PI)) + (10 * at * at));
            painter.Circle(x, y, (2.2f + (i % 3)) * (1 - (0.6f * at)), Soil.WithAlpha((byte)(255 * (1 - (at * at)))));
        }
    }

    private SKPoint At(SKRect bounds, Vector2 worldPoint)
    {
        var place = Box.FromWorld(worldPoint);
        // Box heights grow upwards, the painter's downwards.
        return new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y);
    }

    /// <summary>
    /// PlaceAt adds no height at 0 and 1, so a seed starts and lands exactly. Halfway it adds 70 +
    /// 0.16 × distance: 150 for a way of 500.
    /// </summary>
    private sealed record Seed(Vector2 From, Vector2 To, Kind Kind, double Start, int Number, Vector2 Crown, float Spread)
    {
        public bool HasLanded { get; set; }

        /// <summary>In a high arc, over the screen's edge.</summary>
        public Vector2 PlaceAt(float at) => Vector2.Lerp(From, To, at) + new Vector2(0, 4 * (70 + (0.16f * Vector2.Distance(From, To))) * at * (1 - at));
    }
}
