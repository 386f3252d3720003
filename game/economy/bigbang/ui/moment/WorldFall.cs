using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The world falls into one point. It is one net of long splinters around the point: the middle goes first and far earlier than the
/// rest, and what lies between is drawn out like dough. All of it follows from one number, the share of the way.
/// </summary>
internal sealed class WorldFall : IDisposable
{
    private const int Wedges = 46;
    private const int RowsOfSplinter = 4;
    private const int Stars = 220;
    private const float LongestStar = 70;

    /// <summary>Where a wedge is torn across, in shares of the way to the window's edge.</summary>
    private static readonly float[] Tears = [0.17f, 0.47f, 0.77f];

    private readonly WorldPhoto _world;
    private readonly PixelSheet _frame;
    private readonly PixelSheet _space;
    private readonly PixelSheet _warmSpace;
    private readonly List<Splinter> _splinters = [];
    private readonly (Vector2 Way, float Distance, float Light)[] _stars = new (Vector2, float, float)[Stars];
    private readonly Vector2 _point;
    private readonly float _furthest;
    private readonly LightPen _edge;
    private readonly LightPen _farEdge;
    private readonly LightPen _star;

    private WorldFall(WorldPhoto world)
    {
        _world = world;
        var scale = world.Scale;
        (_frame, _space, _warmSpace) = (NewSheet(), NewSheet(), NewSheet());
        _point = new Vector2(world.Point.X, world.Point.Y) * scale;
        _furthest = FurthestFrom(world.Point, world.Window) * scale;
        _edge = new LightPen(SKColors.White, 2.1f * scale, SKColor.Parse("#FFC890").WithAlpha(0xB0), 9 * scale);
        _farEdge = new LightPen(SKColor.Parse("#FFF0EC"), 1.8f * scale, SKColor.Parse("#FFB0A8").WithAlpha(0x80), 5 * scale);
        _star = new LightPen(SKColor.Parse("#E8D8FF"), 1.6f * scale);
        _space.Paint(canvas => PaintSpace(canvas, isWarm: false));
        _warmSpace.Paint(canvas => PaintSpace(canvas, isWarm: true));
        var chance = new Random(5);
        Tear(chance);
        for (var i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            _stars[i] = (new Vector2(cos, sin), _furthest * MathF.Sqrt(0.01f + chance.NextSingle()), 0.35f + (0.65f * chance.NextSingle()));
        }

        var artist = new ThrownArtist(scale, PictureStore.Current);
        Flare = artist.Glow(256, (SKColors.White, 0), (SKColors.White, 0.16f),
            (SKColor.Parse("#FFF0FF").WithAlpha(0xD0), 0.3f), (SKColor.Parse("#D8C0FF").WithAlpha(0x60), 0.62f), (SKColor.Parse("#B8A0FF").WithAlpha(0), 1));
        Warmth = artist.Glow(320, (SKColor.Parse("#FFE9A0"), 0),
            (SKColor.Parse("#FFC878").WithAlpha(0xA8), 0.2f), (SKColor.Parse("#FF9A60").WithAlpha(0x40), 0.52f), (SKColor.Parse("#FF6A70").WithAlpha(0), 1));
        Light = artist.Glow(256, (SKColors.White, 0), (SKColors.White, 0.26f), (SKColor.Parse("#FFF6B8").WithAlpha(0xF0), 0.36f),
            (SKColor.Parse("#FFD060").WithAlpha(0x90), 0.55f), (SKColor.Parse("#FF9A40").WithAlpha(0x28), 0.8f), (SKColor.Parse("#FF8A40").WithAlpha(0), 1));
        Order = InOrder(world);

        PixelSheet NewSheet() => new(world.Whole.Width, world.Whole.Height);
    }

    public WorldPhoto World => _world;

    /// <summary>The last picture that was asked for.</summary>
    public PixelSheet Frame => _frame;

    /// <summary>What shines in the point.</summary>
    public SKImage Light { get; }

    /// <summary>The warmth that lies on everything near the point.</summary>
    public SKImage Warmth { get; }

    /// <summary>The new light, for the moment in which it begins.</summary>
    public SKImage Flare { get; }

    /// <summary>Those who hold on, and when each of them lets go: the furthest is the last, and the eon's hero the last but one.</summary>
    public IReadOnlyList<(WorldPhoto.Holding One, float Leaves)> Order { get; }

    public static Task<WorldFall> PrepareAsync(WorldPhoto world)
    {
        var work = OutsideWork.Begin();
        return Task.Run(() =>
        {
            using (work)
            {
                var fall = new WorldFall(world);
                // What is compiled now costs no frame later.
                fall.At(0.5f);
                return fall;
            }
        });
    }

    public static float FurthestFrom(SKPoint point, SKSize window) =>
        new Vector2(Math.Max(point.X, window.Width - point.X), Math.Max(point.Y, window.Height - point.Y)).Length();

    /// <summary>How far a place has gone on its way, from 0 to 1.</summary>
    /// <param name="distance">From the point, in shares of the furthest corner's.</param>
    /// <param name="late">A splinter's own, from 0 to 1.</param>
    public static float WayAt(float share, float distance, float late)
    {
        var start = 0.04f + (0.56f * MathF.Pow(distance, 0.85f)) + (0.1f * late * Math.Min(1, 3 * distance));
        // Nobody is left when the silence begins.
        return Math.Clamp((share - start) / Math.Min(0.36f, 0.98f - start), 0, 1);
    }

    /// <summary>Draws the picture at a share of the way.</summary>
    /// <param name="rest">How far the stars have come to rest, from 0 to 1.</param>
    public void At(float share, float rest = 0)
    {
        _frame.Mix(_space, _warmSpace, Math.Clamp(share / 0.4f, 0, 1) * Math.Clamp((1 - share) / 0.16f, 0, 1));
        DrawStars(share, 1 - rest);
        Span<SheetCorner> corners = stackalloc SheetCorner[2 * (RowsOfSplinter + 1)];
        Span<float> ways = stackalloc float[corners.Length];
        foreach (var splinter in _splinters)
            Draw(splinter, share, corners, ways);
    }

    public void Dispose()
    {
        _frame.Dispose();
        _space.Dispose();
        _warmSpace.Dispose();
        Light.Dispose();
        Flare.Dispose();
        Warmth.Dispose();
        _world.Dispose();
    }

    private static (WorldPhoto.Holding, float)[] InOrder(WorldPhoto world)
    {
        var order = world.Those.OrderBy(one => SKPoint.Distance(new SKPoint(one.Place.MidX, one.Place.MidY), world.Point)).ToList();
        if (order.Count > 2)
        {
            order.Remove(world.Those[0]);
            order.Insert(order.Count - 1, world.Those[0]);
        }

        return [.. order.Select((one, i) => (one, 0.3f + (0.27f * i / Math.Max(1, order.Count - 1))))];
    }

    /// <summary>From the outside inwards, so that the nearer ones lie over those that follow them.</summary>
    private void Tear(Random chance)
    {
        var size = new Vector2(_world.Whole.Width, _world.Whole.Height);
        // The window's corners are always borders: between two borders its edge is straight.
        var borders = new[] { Vector2.Zero, new(size.X, 0), size, new(0, size.Y) }.Select(corner => AngleOf(corner - _point)).ToList();
        var widths = Enumerable.Range(0, Wedges - borders.Count).Select(_ => 0.35f + (1.45f * chance.NextSingle())).ToArray();
        for (var (i, angle) = (0, 0f); i < widths.Length; i++)
            borders.Add((angle += widths[i] / widths.Sum() * MathF.Tau) % MathF.Tau);
        borders.Sort();
        for (var i = 0; i < borders.Count; i++)
        {
            var (left, right) = (EdgeAt(borders[i], size), EdgeAt(borders[(i + 1) % borders.Count], size));
            var (from, slant) = (Vector2.Zero, Vector2.Zero);
            var (skipped, crack) = (chance.Next(2 * Tears.Length), 0.3f + (0.7f * chance.NextSingle()));
            for (var tear = 0; tear <= Tears.Length; tear++)
            {
                // Some are longer than others.
                if (tear == skipped && tear < Tears.Length)
                    continue;
                var middle = tear == Tears.Length ? 1 : Tears[tear] * (0.88f + (0.24f * chance.NextSingle()));
                var lean = tear == Tears.Length ? 0 : (0.08f + (0.06f * chance.NextSingle())) * (chance.Next(2) == 0 ? 1 : -1) / 2;
                slant = new Vector2(middle + lean, middle - lean);
                _splinters.Add(new Splinter(left, right, from, slant, chance.NextSingle(), chance.NextSingle(), crack));
                from = slant;
            }
        }

        _splinters.Sort(static (one, other) => other.From.X.CompareTo(one.From.X));
    }

    /// <summary>From the point to the window's edge.</summary>
    private Vector2 EdgeAt(float angle, Vector2 size)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var across = cos > 0 ? (size.X - _point.X) / cos : cos < 0 ? -_point.X / cos : float.MaxValue;
        var down = sin > 0 ? (size.Y - _point.Y) / sin : sin < 0 ? -_point.Y / sin : float.MaxValue;
        return new Vector2(cos, sin) * Math.Min(across, down);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Draw(Splinter splinter, float share, Span<SheetCorner> corners, Span<float> ways)
    {
        var furthestWay = 0f;
        for (var i = 0; i < corners.Length; i++)
        {
            var row = i / 2 / (float)RowsOfSplinter;
            var rest = i % 2 == 0 ? splinter.Left * float.Lerp(splinter.From.X, splinter.To.X, row) : splinter.Right * float.Lerp(splinter.From.Y, splinter.To.Y, row);
            var way = ways[i] = WayAt(share, rest.Length() / _furthest, splinter.Late);
            furthestWay = Math.Max(furthestWay, way);
            var now = rest;
            if (way > 0)
            {
                var (sin, cos) = MathF.SinCos((1.7f + (0.9f * splinter.Own)) * MathF.Pow(way, 1.8f));
                now = new Vector2((rest.X * cos) - (rest.Y * sin), (rest.X * sin) + (rest.Y * cos)) * (1 - MathF.Pow(way, 2.1f));
            }

            corners[i] = new SheetCorner(_point.X + now.X, _point.Y + now.Y, _point.X + rest.X, _point.Y + rest.Y);
        }

        for (var i = 0; i < corners.Length - 2; i += 2)
        {
            _frame.Triangle(_world.Ground, corners[i], corners[i + 1], corners[i + 2]);
            _frame.Triangle(_world.Ground, corners[i + 1], corners[i + 3], corners[i + 2]);
        }

        // Light runs out along the tears before anything moves.
        var crack = (share - 0.1f) / 0.42f * _furthest * (0.5f + splinter.Crack);
        for (var i = 0; i < corners.Length - 2; i++)
        {
            var isLeft = i % 2 == 0;
            if (isLeft || furthestWay > 0)
                Shine(corners[i], corners[i + 2], Math.Max(ways[i], ways[i + 2]), isLeft ? crack : 0);
        }

        if (furthestWay <= 0)
            return;
        Shine(corners[0], corners[1], Math.Max(ways[0], ways[1]), 0);
        Shine(corners[^2], corners[^1], Math.Max(ways[^2], ways[^1]), 0);
    }

    /// <summary>The brighter the nearer.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Shine(in SheetCorner from, in SheetCorner to, float way, float crack)
    {
        var (one, other) = (new Vector2(from.X, from.Y), new Vector2(to.X, to.Y));
        var distance = Vector2.Distance((one + other) / 2, _point);
        var light = way > 0 ? Math.Min(1, 0.5f + (4 * way)) * (0.6f + (0.4f * (1 - Math.Min(1, distance / _furthest * 1.3f)))) : 0;
        light = Math.Max(light, 0.55f * Math.Clamp((crack - distance) / (0.2f * _furthest), 0, 1));
        if (light > 0.02f)
            _frame.Line(one, other, distance < _furthest * 0.42f ? _edge : _farEdge, light);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawStars(float share, float speed)
    {
        foreach (var (way, distance, light) in _stars)
        {
            var (sin, cos) = MathF.SinCos(0.9f * share * share);
            var turned = new Vector2((way.X * cos) - (way.Y * sin), (way.X * sin) + (way.Y * cos));
            var from = distance * (1 - (0.45f * share * share));
            var length = (1.5f + (LongestStar * share * share * light * speed * Math.Min(1, distance / _furthest * 2))) * _world.Scale;
            // They are drawn in on a curve, so each lies a little across its way.
            var lean = new Vector2(-turned.Y, turned.X) * length * -0.45f;
            _frame.Line(_point + (turned * from), _point + (turned * (from + length)) + lean, _star, light * 0.8f);
        }
    }

    private void PaintSpace(SKCanvas canvas, bool isWarm)
    {
        var middle = new SKPoint(_point.X, _point.Y);
        using (var night = new SKPaint { IsDither = true, Shader = SKShader.CreateRadialGradient(middle, _furthest,
            [SKColor.Parse("#7A3AC0"), SKColor.Parse("#4A2394"), SKColor.Parse("#26125E"), SKColor.Parse("#0D0628")], [0, 0.18f, 0.5f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(night);
        if (!isWarm)
            return;
        using var glow = new SKPaint { IsDither = true, Shader = SKShader.CreateRadialGradient(middle, 500 * _world.Scale,
            [SKColor.Parse("#FFC060").WithAlpha(0xF0), SKColor.Parse("#FF8A4A").WithAlpha(0xA0), SKColor.Parse("#E8507A").WithAlpha(0x40), SKColor.Parse("#E8507A").WithAlpha(0)],
            [0, 0.2f, 0.52f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawPaint(glow);
    }

    private static float AngleOf(Vector2 way) => (MathF.Atan2(way.Y, way.X) + MathF.Tau) % MathF.Tau;

    /// <param name="Left">From the point to the window's edge.</param>
    /// <param name="From">Where it begins, in shares of its left side and of its right one.</param>
    /// <param name="Late">How much later it goes than others at its place.</param>
    /// <param name="Own">How much further it turns.</param>
    /// <param name="Crack">How fast the light runs out beside it.</param>
    private sealed record Splinter(Vector2 Left, Vector2 Right, Vector2 From, Vector2 To, float Late, float Own, float Crack);
}
