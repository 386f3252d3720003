/*
 * Draws a turning gem as coloured triangles with a glow added on top. The facets are a fixed list
 * of corner indices; Turn works out where the corners stand, and must run before _corners is read.
 * OnUpdate moves the angle on in steps, and Draw turns the corners, paints the facets that face
 * the viewer with their edges, and lays the heart's light and any white heat over them.
 * FacetsAround uses the same corners to tell which directions the outline facets cover. Here x
 * points right, y down and z to the viewer.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A solid of flat facets with a light inside, which turns slowly. It fills its rectangle from tip to tip.</summary>
internal sealed class SoulStone : Graphic
{
    public const float DegreesPerSecond = 6;

    /// <summary>Width by height.</summary>
    public const float Shape = 0.72f;

    private const int PicturesPerSecond = 12;
    private const int Sides = 8;
    private const float Pitch = 0.1f;

    /// <summary>Facets whose middle lies farther out than this share make its outline.</summary>
    private const float Edge = 0.66f;

    /// <summary>Height and width of its rings, as shares; the rings are turned by half a side against each other.</summary>
    private static readonly (float Y, float Radius)[] Rings = [(-0.78f, 0.5f), (-0.3f, 0.97f), (0.24f, 1), (0.66f, 0.63f)];

    private static readonly Vector3 Sun = Vector3.Normalize(new(-0.5f, -0.62f, 0.62f));
    /// <summary>
    /// 8 * (2 + 3 * 2) = 64 facets. Rings has to stand above this field, since static fields are
    /// set in the order in which they are written and MakeFacets reads it.
    /// </summary>
    private static readonly (int A, int B, int C)[] Facets = [.. MakeFacets()];
    private static readonly SKColor Glass = SKColor.Parse("#5A5CB4");
    private static readonly SKColor Ash = SKColor.Parse("#1C1636");

    /// <summary>
    /// Ring by ring, 32 corners, then the upper tip at 32 and the lower at 33; MakeFacets and Turn
    /// both count on this order.
    /// </summary>
    private readonly Vector3[] _corners = new Vector3[(Rings.Length * Sides) + 2];
    private readonly SKPoint[] _points = new SKPoint[Facets.Length * 3];
    private readonly SKColor[] _colors = new SKColor[Facets.Length * 3];
    private readonly HashSet<(int, int)> _edges = [];
    private readonly SKPaint _skin = new() { Color = SKColors.White };
    private Liveliness _turning = new(PicturesPerSecond);
    private double _turned;
    private SKColor _base = SKColors.Gray;
    private SKColor _dark = SKColors.DimGray;
    private SKColor _deep = SKColors.Black;
    private float _power;
    private float _heat;
    private float _brightness = 1;
    private float _cuts;

    /// <summary>How strongly it shines from within, from 0 to 1.</summary>
    public float Power { get => _power; set => Set(ref _power, value); }

    public SKColor Base
    {
        get => _base;
        set
        {
            if (Set(ref _base, value))
                (_dark, _deep) = (Shaded(0.66f, 12), Shaded(0.3f, 24));
        }
    }

    /// <summary>White-hot at 1, burnt out at -1.</summary>
    public float Heat { get => _heat; set => Set(ref _heat, value); }

    /// <summary>Of its light: 1 is the usual.</summary>
    public float Brightness { get => _brightness; set => Set(ref _brightness, value); }

    /// <summary>How brightly the cuts between its facets glow, from 0 to 1.</summary>
    public float Cuts { get => _cuts; set => Set(ref _cuts, value); }

    /// <summary>
    /// The remainder is taken in double, before the cast, so that a long run loses no smoothness:
    /// 65 seconds make 390, thus 30 degrees.
    /// </summary>
    private float Angle => (float)(_turned * DegreesPerSecond % 360 * Math.PI / 180);

    /// <summary>The angles between which the facets at its edge are seen from its middle, clockwise from the right.</summary>
    public IEnumerable<(float From, float To)> FacetsAround
    {
        get
        {
            // Writes the corners shared with Draw, and runs only when the walk begins, so go
            // through the result in one go, without a Draw in between.
            Turn(SKRect.Create(Box.Width, Box.Height), Angle);
            var (top, bottom) = (_corners[^2], _corners[^1]);
            var (middle, high) = ((top + bottom) / 2, (bottom.Y - top.Y) / 2);
            foreach (var (a, b, c) in Facets)
            {
                var center = ((_corners[a] + _corners[b] + _corners[c]) / 3) - middle;
                var first = AngleOf(a);
                // Differences are wrapped to half a turn either way, or a facet across the left
                // side would seem to span nearly the whole circle: from 170 to -170 degrees gives
                // 20, not -340.
                var (second, third) = (MathF.IEEERemainder(AngleOf(b) - first, MathF.Tau), MathF.IEEERemainder(AngleOf(c) - first, MathF.Tau));
                // Dividing by Shape makes the narrow outline round, so that one limit serves in
                // each direction.
                if (center.Z > 0 && new Vector2(center.X / Shape, center.Y).Length() > Edge * high)
                    yield return (first + Math.Min(0, Math.Min(second, third)), first + Math.Max(0, Math.Max(second, third)));
            }

            float AngleOf(int corner) => MathF.Atan2(_corners[corner].Y - middle.Y, _corners[corner].X - middle.X);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _turning.Begin();
    }

    protected override void OnUpdate()
    {
        if (!_turning.IsDue(out var speed))
            return;
        _turned += speed / PicturesPerSecond;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        Turn(bounds, Angle);
        DrawFacets(painter, bounds);
        DrawHeart(painter, bounds);
        if (_heat <= 0)
            return;
        var (opacity, size) = (painter.Opacity, 1.5f * bounds.Width);
        painter.Opacity *= Math.Min(1, 1.3f * _heat);
        painter.Spark(SKRect.Create(bounds.MidX - (size / 2), bounds.MidY - (size / 2), size, size), Shades.Mixed(_base, SKColors.White, 0.5f).WithAlpha(0x78));
        painter.Opacity = opacity;
    }

    private void DrawFacets(Painter painter, SKRect bounds)
    {
        using var edges = new SKPathBuilder();
        _edges.Clear();
        var count = 0;
        for (var i = 0; i < Facets.Length; i++)
        {
            var (a, b, c) = (_corners[Facets[i].A], _corners[Facets[i].B], _corners[Facets[i].C]);
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            // Facets turned away or seen edge-on are left out, and the rest is painted without
            // sorting by depth.
            if (normal.Z <= 0.01f)
                continue;
            AddEdge(Facets[i].A, Facets[i].B);
            AddEdge(Facets[i].B, Facets[i].C);
            AddEdge(Facets[i].C, Facets[i].A);
            var corners = (ReadOnlySpan<Vector3>)[a, b, c];
            for (var corner = 0; corner < 3; corner++)
            {
                _points[count] = new SKPoint(corners[corner].X, corners[corner].Y);
                _colors[count++] = ColorOf(normal, corners[corner], bounds, i, corner).WithAlpha((byte)(255 * painter.Opacity));
            }
        }

        // Only the first count corners are copied; what an earlier picture left behind them stays
        // out. With Dst the corners' own colours are kept and the paint's white is ignored.
        using (var shape = SKVertices.CreateCopy(SKVertexMode.Triangles, _points[..count], _colors[..count]))
            painter.Canvas.DrawVertices(shape, SKBlendMode.Dst, _skin);
        using var lines = edges.Detach();
        painter.Path(lines, Shades.Mixed(_base, SKColors.White, 0.62f).WithAlpha(0xB8), 1.3f);
        if (_cuts <= 0)
            return;
        painter.Path(lines, SKColors.White.WithAlpha((byte)(70 * _cuts)), 7);
        painter.Path(lines, SKColors.White.WithAlpha((byte)(240 * _cuts)), 2.4f);

        // Two facets share it.
        void AddEdge(int from, int to)
        {
            if (!_edges.Add((Math.Min(from, to), Math.Max(from, to))))
                return;
            edges.MoveTo(_corners[from].X, _corners[from].Y);
            edges.LineTo(_corners[to].X, _corners[to].Y);
        }
    }

    /// <summary>Light that is added to the facets, so that their cuts stay visible in it.</summary>
    private void DrawHeart(Painter painter, SKRect bounds)
    {
        // With full power, usual brightness and no heat this is 0.85; a heat of -1 brings that
        // down to 0, and nothing is drawn.
        var strength = Math.Clamp(((0.45f + (0.4f * _power)) * _brightness) + _heat, 0, 1) * painter.Opacity;
        if (strength <= 0)
            return;
        var warm = Shades.Mixed(_base, SKColors.White, 0.35f);
        using var light = SKShader.CreateRadialGradient(new SKPoint(bounds.MidX, bounds.MidY + (0.02f * bounds.Height)), bounds.Width * 0.36f,
            [SKColors.White.WithAlpha((byte)(235 * strength)), warm.WithAlpha((byte)(150 * strength)), warm.WithAlpha((byte)(44 * strength)), warm.WithAlpha(0)],
            [0, 0.2f, 0.55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Plus };
        painter.Canvas.DrawCircle(bounds.MidX, bounds.MidY + (0.02f * bounds.Height), bounds.Width * 0.36f, paint);
    }

    private static IEnumerable<(int, int, int)> MakeFacets()
    {
        var (top, bottom) = (Rings.Length * Sides, (Rings.Length * Sides) + 1);
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            // Corners go round in the same sense in every facet, so that the cross product in
            // DrawFacets points outward. With two of them swapped, a facet would vanish when it
            // faces the viewer.
            yield return (top, next, i);
            yield return (bottom, ((Rings.Length - 1) * Sides) + i, ((Rings.Length - 1) * Sides) + next);
            for (var ring = 0; ring + 1 < Rings.Length; ring++)
            {
                var (upper, lower) = (ring * Sides, (ring + 1) * Sides);
                // Every other ring lies half a side further.
                var (left, right) = ring % 2 == 0 ? (i, next) : (next, i);
                // Two triangles close each gap. Below an even ring, lower corner i lies between
                // upper corners i and next: for i = 0 and ring 0 they are (0, 1, 8) and (1, 9, 8).
                // Below an odd ring it leans the other way: (8, 9, 17) and (8, 17, 16).
                if (ring % 2 == 0)
                {
                    yield return (upper + i, upper + next, lower + i);
                    yield return (upper + next, lower + next, lower + i);
                }
                else
                {
                    yield return (upper + right, upper + left, lower + left);
                    yield return (upper + right, lower + left, lower + right);
                }
            }
        }
    }

    private void Turn(SKRect bounds, float angle)
    {
        var (wide, high) = (bounds.Width / 2, bounds.Height / 2);
        var (tilt, upright) = MathF.SinCos(Pitch);
        for (var ring = 0; ring < Rings.Length; ring++)
        {
            for (var i = 0; i < Sides; i++)
            {
                // Odd rings stand half a side further: corner 1 of ring 1 lies at 1.5 / 8 of a
                // turn, 67.5 degrees. At 0 a corner faces the viewer.
                var (sin, cos) = MathF.SinCos(angle + ((i + (ring % 2 * 0.5f)) / Sides * MathF.Tau));
                Place((ring * Sides) + i, sin * Rings[ring].Radius * wide, Rings[ring].Y * high, cos * Rings[ring].Radius * wide);
            }
        }

        Place(Rings.Length * Sides, 0, -high, 0);
        Place((Rings.Length * Sides) + 1, 0, high, 0);

        // The lean comes after the turn, so the axis stays tilted the same way while the stone
        // turns round it; the upper tip comes towards the viewer.
        void Place(int corner, float x, float y, float z) =>
            _corners[corner] = new Vector3(bounds.MidX + x, bounds.MidY + (y * upright) + (z * tilt), (z * upright) - (y * tilt));
    }

    /// <summary>Cut glass: pale where it mirrors the sun, full of colour elsewhere, deep on the far side, and never even within a facet.</summary>
    private SKColor ColorOf(Vector3 normal, Vector3 corner, SKRect bounds, int facet, int number)
    {
        // No two facets are cut alike.
        var cut = (facet * 0.618f % 1) - 0.5f;
        // Differs from corner to corner, while cut holds for the whole facet. Both depend on the
        // numbers alone, so the pattern turns with the stone.
        var glint = (((facet * 3) + number) * 0.732f % 1) - 0.5f;
        var (x, y) = ((corner.X - bounds.MidX) / bounds.Width * 2, (corner.Y - bounds.MidY) / bounds.Height * 2);
        var light = 0.42f + (0.36f * Vector3.Dot(normal, Sun)) + (0.32f * cut) + (0.2f * glint) - (0.16f * x) - (0.14f * y) + (0.06f * _power);
        // The bands meet without a jump: 0.36 gives _dark and 0.66 gives _base from either side. A
        // light of 0.51 is half way between the two, and white stops at a share of 0.72.
        var color = light switch
        {
            < 0.36f => Shades.Mixed(_deep, _dark, Math.Clamp(light / 0.36f, 0, 1)),
            < 0.66f => Shades.Mixed(_dark, _base, (light - 0.36f) / 0.3f),
            _ => Shades.Mixed(_base, SKColors.White, Math.Min(0.72f, (light - 0.66f) * 1.7f)),
        };
        // Without light it is only glass.
        color = Shades.Mixed(color, Glass, 0.4f * Math.Clamp(1 - _brightness, 0, 1));
        return Shades.Mixed(color, _heat > 0 ? SKColors.White : Ash, 0.8f * MathF.Abs(_heat));
    }

    /// <summary>The same glass with less light in it: shadows lean towards violet.</summary>
    private SKColor Shaded(float light, float lean)
    {
        _base.ToHsl(out var hue, out var saturation, out var luminosity);
        // Hues between 80 and 260 go up and the others down: with a lean of 24, 200 becomes 224,
        // and 20 becomes -4, which the wrap below turns into 356.
        hue += lean * (hue is > 80 and < 260 ? 1 : -1);
        return SKColor.FromHsl((hue + 360) % 360, Math.Min(100, saturation * 0.9f), luminosity * light);
    }
}
