using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A box, egg, chest or nest in two halves with somebody inside. It is one finished picture, cut where it opens, and stands on the lower
/// edge of its rectangle.
/// </summary>
internal sealed class OpenableBox(OpenableBox.Kind kind) : Graphic
{
    private const float EyesRise = 46;

    private static readonly SKColor CrackDark = SKColor.Parse("#16381E");
    private static readonly SKColor CrackLight = SKColor.Parse("#FFFBE0");
    private static readonly SKColor Night = SKColor.Parse("#1A1038");

    private static readonly Kind[] Kinds =
    [
        new("package", "small-box", "beetle", "REWARD_BEETLE", 330, 602, [(-0.05f, 0.5f), (0.05f, 0.515f), (0.67f, 0.6f), (1.05f, 0.4f)]) { LodgerWidth = 0.5f, LodgerFoot = 0.53f },
        new("package blue", "big-box", "hen", "REWARD_HEN", 340, 602, [(-0.05f, 0.44f), (0.05f, 0.45f), (0.79f, 0.545f), (1.05f, 0.36f)]) { LodgerWidth = 0.62f },
        new("package gold", "golden-box", "dodo", "REWARD_DODO", 350, 602, [(-0.05f, 0.465f), (0.05f, 0.48f), (0.67f, 0.57f), (1.05f, 0.38f)]) { LodgerWidth = 0.62f },
        new("dinosaur egg", "spotted-egg", "longneck", "REWARD_LONGNECK", 300, 640, Egg) { LodgerWidth = 0.86f, IsCracked = true, Bits = ["#B4F060", "#24A04E", "#8ED83C", "#127A44", "#E6FFB0"] },
        new("nest", "nest", "chicks", "REWARD_CHICKS", 410, 602, [(-0.05f, 0.3f), (0.03f, 0.34f), (0.2f, 0.56f), (0.5f, 0.63f), (0.8f, 0.56f), (0.97f, 0.36f), (1.05f, 0.3f)]) { LodgerWidth = 0.88f, LodgerFoot = 0.78f, HasLid = false },
        new("chest gold", "treasure-chest", "octopus", "REWARD_OCTOPUS", 420, 602, [(-0.05f, 0.34f), (0.02f, 0.35f), (0.8f, 0.45f), (1.05f, 0.26f)]) { LodgerWidth = 0.5f, LodgerFoot = 0.42f },
        new("chest blue", "memory-box", "octopus", "REWARD_MEMORY", 420, 602, [(-0.05f, 0.34f), (0.02f, 0.35f), (0.8f, 0.45f), (1.05f, 0.26f)]) { LodgerWidth = 0.5f, LodgerFoot = 0.42f },
    ];

    private Pose _pose;

    private static (float X, float Y)[] Egg =>
    [
        (-0.02f, 0.4f), (0.1f, 0.33f), (0.2f, 0.42f), (0.31f, 0.32f), (0.41f, 0.43f), (0.52f, 0.34f),
        (0.62f, 0.44f), (0.72f, 0.33f), (0.82f, 0.42f), (0.92f, 0.34f), (1.02f, 0.41f),
    ];

    /// <summary>How far everything has come.</summary>
    public Pose Now
    {
        // In steps that nobody sees.
        set => Set(ref _pose, value with { Turn = MathF.Round(value.Turn * 2) / 2, Lid = value.Lid > 1 ? MathF.Round(value.Lid) : value.Lid });
    }

    /// <summary>What opens like nothing else opens like a small box.</summary>
    internal static IEnumerable<Kind> All => Kinds;

    public static Kind Of(string picture) =>
        Array.Find(Kinds, kind => kind.Picture == picture)
            ?? Kinds[0] with { Picture = picture, Painted = PictureStore.Current.PlainOf(picture) };

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (PictureStore.Current.Get(kind.Painted, Math.Max(bounds.Width, kind.Width) * painter.Scale) is not { } image)
            return;
        var canvas = painter.Canvas;
        var height = kind.Width * image.Height / image.Width;
        using var restore = new SKAutoCanvasRestore(canvas);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
        canvas.Translate(bounds.MidX, bounds.Bottom);
        canvas.Scale(bounds.Width / kind.Width);
        canvas.RotateDegrees(_pose.Turn);
        canvas.Scale(1 + (_pose.Flat * 0.5f), 1 - _pose.Flat);
        canvas.Translate(-kind.Width / 2, -height);
        var place = SKRect.Create(kind.Width, height);
        if (kind.HasLid && _pose is { Lid: 0, IsLidGone: false })
        {
            DrawPart(painter, image, place, Part.All, isOpen: false);
            return;
        }

        if (!kind.HasLid)
            canvas.DrawImage(image, place, Sampling.Small, paint);
        else if (_pose.Lid > 0 || _pose.IsLidGone)
            DrawInside(canvas, place);
        if (_pose.Lodger > 0)
            DrawLodger(painter, canvas, image, place, paint);
        DrawPart(painter, image, place, Part.Lower, _pose.IsLidGone);
        if (!kind.HasLid || _pose.IsLidGone)
            return;
        canvas.Save();
        canvas.Translate(0, -_pose.Lid);
        canvas.RotateDegrees(_pose.LidTurn, kind.Width / 2, height * 0.3f);
        DrawPart(painter, image, place, Part.Upper, isOpen: false);
        canvas.Restore();
        // A shell leaves them so little room that they look over its edge.
        if (_pose.Eyes > 0 && kind.IsCracked)
            DrawEyes(canvas, place.MidX, (place.Height * kind.Middle) - (EyesRise * 0.36f));
    }

    /// <summary>One half, or all of it, with the crack on the shell. It is cut once and only moved.</summary>
    private void DrawPart(Painter painter, SKImage image, SKRect place, Part part, bool isOpen)
    {
        var crack = kind.IsCracked ? MathF.Round(_pose.Crack * 20) / 20 : 0;
        painter.Cached((nameof(OpenableBox), image.UniqueId, part, crack, isOpen), place, (canvas, size) =>
        {
            var whole = SKRect.Create(size);
            using var half = part == Part.All ? null : Half(whole, part == Part.Upper);
            if (half != null)
                canvas.ClipPath(half, SKClipOperation.Intersect, true);
            canvas.DrawImage(image, whole, Sampling.Small);
            if (crack > 0)
                DrawCrack(canvas, whole, crack, isOpen);
        });
    }

    /// <summary>Light in a box, dark in a shell.</summary>
    private void DrawInside(SKCanvas canvas, SKRect place)
    {
        using var inside = new SKPaint { IsAntialias = true, Color = kind.IsCracked ? CrackDark : CrackLight };
        if (kind.IsCracked)
        {
            var y = place.Height * kind.Middle;
            var rise = _pose.IsLidGone ? 0 : _pose.Lid;
            canvas.DrawRoundRect(new SKRect(place.Width * 0.045f, y - rise - 30, place.Width * 0.955f, y + 30), 40, 26, inside);
            return;
        }

        // The fourth corner of the rim lies behind.
        var (left, front, right) = (kind.Cut[1], kind.Cut[2], kind.Cut[3]);
        right = (0.95f, front.Y + ((right.Y - front.Y) * (0.95f - front.X) / (right.X - front.X)));
        using var outline = new SKPathBuilder();
        var corners = new[] { left, front, right, (X: left.X + right.X - front.X, Y: left.Y + right.Y - front.Y) };
        outline.AddPoly([.. corners.Select(point => new SKPoint(point.X * place.Width, (point.Y * place.Height) + 1))], true);
        using var rim = outline.Detach();
        if (_pose.Eyes > 0)
            inside.Color = Night;
        canvas.DrawPath(rim, inside);
        if (_pose.Eyes > 0)
            DrawEyes(canvas, place.MidX, place.Height * (left.Y + 0.01f));
    }

    private void DrawEyes(SKCanvas canvas, float middle, float y)
    {
        using var eye = new SKPaint { IsAntialias = true, Color = SKColors.White };
        using var pupil = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#140A20") };
        var look = _pose.Eyes switch { 1 => -7, 2 => 7, _ => 0 };
        foreach (var x in (ReadOnlySpan<float>)[-31, 31])
        {
            canvas.DrawOval(middle + x, y, 21, 24, eye);
            canvas.DrawCircle(middle + x + look, y + 3, 12, pupil);
            canvas.DrawCircle(middle + x + look - 4, y - 2, 4, eye);
        }
    }

    private void DrawLodger(Painter painter, SKCanvas canvas, SKImage shell, SKRect place, SKPaint paint)
    {
        var width = place.Width * kind.LodgerWidth;
        if (PictureStore.Current.Get("things/lodgers/" + kind.Lodger, 400 * painter.Scale) is not { } lodger)
            return;
        var height = width * lodger.Height / lodger.Width;
        var top = (place.Height * kind.LodgerFoot) - (height * _pose.Lodger);
        canvas.Save();
        // Nothing of it looks out below.
        canvas.ClipRect(new SKRect(-200, -900, place.Width + 200, place.Height * 0.72f));
        canvas.DrawImage(lodger, SKRect.Create(place.MidX - (width / 2), top, width, height), Sampling.Small, paint);
        canvas.Restore();
        if (!kind.IsCracked)
            return;
        // The cap of the shell turns in the air and lands on its head.
        var (share, head) = (_pose.Lid, new SKPoint(place.MidX + (width * 0.2f), top + (height * 0.05f)));
        var from = new SKPoint(place.MidX, place.Height * 0.2f);
        canvas.Save();
        canvas.Translate(from.X + ((head.X - from.X) * share), from.Y + ((head.Y - from.Y) * share) - (130 * MathF.Sin(MathF.PI * share)));
        canvas.RotateDegrees(-16 - (348 * (1 - share)));
        canvas.Scale(0.36f + (0.64f * (1 - share)));
        canvas.Translate(-place.MidX, -place.Height * 0.36f);
        DrawPart(painter, shell, place, Part.Upper, isOpen: true);
        canvas.Restore();
    }

    private void DrawCrack(SKCanvas canvas, SKRect place, float share, bool isOpen)
    {
        using var outline = new SKPathBuilder();
        var left = share * (kind.Cut.Length - 1);
        outline.MoveTo(kind.Cut[0].X * place.Width, kind.Cut[0].Y * place.Height);
        for (var i = 1; i < kind.Cut.Length && left > 0; i++, left--)
        {
            var ((x, y), next, part) = (kind.Cut[i - 1], kind.Cut[i], Math.Min(1, left));
            outline.LineTo((x + ((next.X - x) * part)) * place.Width, (y + ((next.Y - y) * part)) * place.Height);
        }

        using var line = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 13, Color = CrackDark, BlendMode = SKBlendMode.SrcATop };
        if (!isOpen)
            canvas.DrawPath(line, paint);
        (paint.StrokeWidth, paint.Color) = (isOpen ? 9 : 5, CrackLight);
        canvas.DrawPath(line, paint);
    }

    private SKPath Half(SKRect place, bool isUpper)
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly([
            .. kind.Cut.Select(point => new SKPoint(point.X * place.Width, point.Y * place.Height)),
            new(place.Width * 1.1f, isUpper ? -place.Height : place.Height * 2), new(-place.Width * 0.1f, isUpper ? -place.Height : place.Height * 2),
        ], true);
        return outline.Detach();
    }

    private enum Part
    {
        All,
        Upper,
        Lower,
    }

    /// <param name="Turn">Of the whole, in degrees.</param>
    /// <param name="Flat">Share by which it is pressed down.</param>
    /// <param name="Lid">Height of the upper half over its place.</param>
    /// <param name="Eyes">Looking left, right or at the player; 0 shows none.</param>
    /// <param name="Lodger">Share of it that has come out.</param>
    internal readonly record struct Pose(float Turn = 0, float Flat = 0, float Lid = 0, float LidTurn = 0, float Crack = 0, int Eyes = 0, float Lodger = 0, bool IsLidGone = false);

    /// <param name="Picture">The item's own.</param>
    /// <param name="Box">The painted one that the cut fits.</param>
    /// <param name="Words">What is said when it is open.</param>
    /// <param name="Foot">Where it stands in the painted world.</param>
    /// <param name="Cut">From left to right, in shares of its width and height.</param>
    internal sealed record Kind(string Picture, string Box, string Lodger, string Words, float Width, float Foot, (float X, float Y)[] Cut)
    {
        public string Painted { get; init; } = "things/gifts/" + Box;

        /// <summary>In shares of the box.</summary>
        public float LodgerWidth { get; init; } = 0.6f;

        public float LodgerFoot { get; init; } = 0.6f;

        /// <summary>Of the bits that fly.</summary>
        public string[] Bits { get; init; } = ["#FFD46B", "#FF6A88", "#8AE8F8", "#B69BFF", "#FFF3B8"];

        /// <summary>A shell breaks; a lid only lies there.</summary>
        public bool IsCracked { get; init; }

        public bool HasLid { get; init; } = true;

        public float Middle => Cut[Cut.Length / 2].Y;
    }
}
