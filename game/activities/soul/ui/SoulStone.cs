using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A solid of flat facets with a light inside, which turns slowly. It fills its rectangle from tip to tip.</summary>
internal sealed class SoulStone : Graphic
{
    public const float DegreesPerSecond = 6;

    /// <summary>Width by height.</summary>
    public const float Shape = 0.72f;

    private const int Sides = 8;
    private const float Pitch = 0.1f;

    /// <summary>Height and width of its rings, as shares; the rings are turned by half a side against each other.</summary>
    private static readonly (float Y, float Radius)[] Rings = [(-0.78f, 0.5f), (-0.3f, 0.97f), (0.24f, 1), (0.66f, 0.63f)];

    private static readonly Vector3 Sun = Vector3.Normalize(new(-0.5f, -0.62f, 0.62f));
    private static readonly (int A, int B, int C)[] Facets = [.. MakeFacets()];
    private static readonly SKColor Shade = SKColor.Parse("#3A0A46");
    private static readonly SKColor Ash = SKColor.Parse("#1C1636");

    private readonly Vector3[] _corners = new Vector3[(Rings.Length * Sides) + 2];
    private readonly SKPoint[] _points = new SKPoint[Facets.Length * 3];
    private readonly SKColor[] _colors = new SKColor[Facets.Length * 3];
    private readonly SKPaint _skin = new() { Color = SKColors.White };
    private Pace _pace = new(20);
    private SKColor _base = SKColors.Gray;
    private float _power;
    private float _heat;

    /// <summary>How strongly it shines from within, from 0 to 1.</summary>
    public float Power { get => _power; set => Set(ref _power, value); }

    public SKColor Base { get => _base; set => Set(ref _base, value); }

    /// <summary>White-hot at 1, burnt out at -1.</summary>
    public float Heat { get => _heat; set => Set(ref _heat, value); }

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        Turn(bounds, (float)(Time.UnscaledNow * DegreesPerSecond % 360 * Math.PI / 180));
        using var edges = new SKPathBuilder();
        var count = 0;
        for (var i = 0; i < Facets.Length; i++)
        {
            var (a, b, c) = (_corners[Facets[i].A], _corners[Facets[i].B], _corners[Facets[i].C]);
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            if (normal.Z <= 0.01f)
                continue;
            edges.AddPoly([new(a.X, a.Y), new(b.X, b.Y), new(c.X, c.Y)], true);
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            {
                _points[count] = new SKPoint(corner.X, corner.Y);
                _colors[count++] = ColorOf(normal, corner, bounds, i).WithAlpha((byte)(255 * painter.Opacity));
            }
        }

        using var shape = SKVertices.CreateCopy(SKVertexMode.Triangles, _points[..count], _colors[..count]);
        canvas.DrawVertices(shape, SKBlendMode.Dst, _skin);
        var opacity = painter.Opacity;
        Shine(0.66f, 0.25f + (0.5f * _power) + _heat);
        Shine(1.5f, 1.3f * _heat);
        painter.Opacity = opacity;
        using var lines = edges.Detach();
        painter.Path(lines, Mix(_base, SKColors.White, 0.62f).WithAlpha(0xB0), 1.3f);

        void Shine(float size, float strength)
        {
            painter.Opacity = opacity * Math.Clamp(strength, 0, 1);
            size *= bounds.Width;
            painter.Spark(SKRect.Create(bounds.MidX - (size / 2), bounds.MidY - (size / 2), size, size), Mix(_base, SKColors.White, 0.5f).WithAlpha(0x78));
        }
    }

    private static IEnumerable<(int, int, int)> MakeFacets()
    {
        var (top, bottom) = (Rings.Length * Sides, (Rings.Length * Sides) + 1);
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            yield return (top, next, i);
            yield return (bottom, ((Rings.Length - 1) * Sides) + i, ((Rings.Length - 1) * Sides) + next);
            for (var ring = 0; ring + 1 < Rings.Length; ring++)
            {
                var (upper, lower) = (ring * Sides, (ring + 1) * Sides);
                // Every other ring lies half a side further.
                var (left, right) = ring % 2 == 0 ? (i, next) : (next, i);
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
                var (sin, cos) = MathF.SinCos(angle + ((i + (ring % 2 * 0.5f)) / Sides * MathF.Tau));
                Place((ring * Sides) + i, sin * Rings[ring].Radius * wide, Rings[ring].Y * high, cos * Rings[ring].Radius * wide);
            }
        }

        Place(Rings.Length * Sides, 0, -high, 0);
        Place((Rings.Length * Sides) + 1, 0, high, 0);

        void Place(int corner, float x, float y, float z) =>
            _corners[corner] = new Vector3(bounds.MidX + x, bounds.MidY + (y * upright) + (z * tilt), (z * upright) - (y * tilt));
    }

    /// <summary>Flat where the light falls, and brighter towards the heart.</summary>
    private SKColor ColorOf(Vector3 normal, Vector3 corner, SKRect bounds, int facet)
    {
        // No two facets are cut alike.
        var cut = (facet * 0.618f % 1) - 0.5f;
        var light = 0.3f + (0.5f * Vector3.Dot(normal, Sun)) + (0.34f * cut);
        var (x, y) = ((corner.X - bounds.MidX) / bounds.Width * 2, (corner.Y - bounds.MidY) / bounds.Height * 2);
        light += (0.2f * ((-0.8f * x) - (0.6f * y))) + (0.06f * _power) + (0.12f * (1 - MathF.Sqrt((x * x) + (y * y))));
        var dark = Mix(Mix(_base, SKColors.Black, 0.66f), Shade, 0.24f);
        var color = light < 0.5f ? Mix(dark, _base, Math.Max(0, light * 2)) : Mix(_base, SKColors.White, Math.Min(0.85f, (light - 0.5f) * 1.9f));
        return Mix(color, _heat > 0 ? SKColors.White : Ash, 0.8f * MathF.Abs(_heat));
    }

    internal static SKColor Mix(SKColor from, SKColor to, float share)
    {
        return new SKColor(Channel(from.Red, to.Red), Channel(from.Green, to.Green), Channel(from.Blue, to.Blue));

        byte Channel(byte a, byte b) => (byte)(a + ((b - a) * share));
    }
}
