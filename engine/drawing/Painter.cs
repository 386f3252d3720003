using SkiaSharp;

namespace Engine;

/// <summary>
/// What graphics draw with: design units, y growing downwards. Panels and pictures come from the cache as ready-made
/// textures at the window's sharpness; text comes from <see cref="TextLayout"/>.
/// </summary>
public sealed class Painter(SKCanvas canvas, PictureCache cache, float scale = 1) : IDisposable
{
    private const long MostPixelsOfWhole = 60_000;

    private readonly SKPaint _shape = new() { IsAntialias = true };
    private readonly SKPaint _picture = new();
    private SKColor _tint = SKColors.White;
    private bool _isMeasuring;
    private SKRect _bounds;
    private SKRect _extent;

    internal SKPaint Letters { get; } = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>For what the painter has no word for; such drawing stays inside the graphic's rectangle.</summary>
    public SKCanvas Canvas
    {
        get
        {
            if (_isMeasuring)
                Cover(_bounds);
            return canvas;
        }
    }

    public PictureCache Cache => cache;

    /// <summary>Device pixels for one unit, at which cached pictures are made.</summary>
    public float Scale { get; internal set; } = scale;

    /// <summary>All that can be seen of the present graphic, in device pixels.</summary>
    internal SKRectI Seen { get; set; }

    /// <summary>Opacity inherited from the groups above; everything drawn here is multiplied by it.</summary>
    public float Opacity { get; set; } = 1;

    public void Panel(SKRect place, PanelStyle style)
    {
        if (place.Width <= 0 || place.Height <= 0 || Opacity <= 0)
            return;
        // A clear pixel all around keeps the edges smooth when the panel is turned or moves slowly. Whole pixels leave them where they belong:
        // a sheet that is as wide as the window would else end before its last column.
        var reach = (MathF.Ceiling(style.Reach * Scale) + 1) / Scale;
        if (IsMeasured(SKRect.Inflate(place, reach, reach)))
        {
            if (style.Fill.Alpha == 255 && style.FillBottom is null or { Alpha: 255 } && Opacity >= 1)
                CoverSolidly(new SKRect(place.Left, place.Top, place.Right, place.Bottom - style.LowerEdgeHeight), style.Corners);
            return;
        }

        var margin = Pixels(style.SideMargin) + 2;
        var outer = SKRect.Inflate(place, reach, reach);
        var width = Pixels(outer.Width);
        var height = Pixels(outer.Height);
        // What swings or breathes is slow to put together from nine pieces each time.
        var isWhole = cache.Context == null && (long)width * height < MostPixelsOfWhole && !IsStill(canvas.TotalMatrix);
        var wide = !isWhole && width > (margin * 2) + 2;
        var marginDown = margin + (style.LowerEdge.Alpha > 0 ? Pixels(style.LowerEdgeHeight) : 0) + (style.Shadow.Alpha > 0 ? Pixels(Math.Abs(style.ShadowDrop)) : 0);
        var high = !isWhole && style.StretchesDown && height > (marginDown * 2) + 2;
        var madeWidth = wide ? (margin * 2) + 1 : width;
        var madeHeight = high ? (marginDown * 2) + 1 : height;
        var made = cache.Get(new PanelKey(style, madeWidth, madeHeight, Scale), madeWidth, madeHeight, target =>
        {
            target.Scale(Scale);
            PanelArtist.Draw(target, new SKRect(reach, reach, (madeWidth / Scale) - reach, (madeHeight / Scale) - reach), style);
        });

        PreparePicture(SKColors.White);
        var restore = EnterPixels(outer.Left, outer.Top, out var isStill);
        var target = new SKRect(0, 0, width, height);
        if (wide || high)
        {
            var center = new SKRectI(wide ? margin : 0, high ? marginDown : 0, wide ? margin + 1 : madeWidth, high ? marginDown + 1 : madeHeight);
            canvas.DrawImageNinePatch(made, center, target, isStill ? SKFilterMode.Nearest : SKFilterMode.Linear, _picture);
        }
        else
        {
            canvas.DrawImage(made, target, isStill ? Sampling.Exact : Sampling.Smooth, _picture);
        }

        canvas.RestoreToCount(restore);
    }

    /// <summary>A bar filled from the left to a fraction between 0 and 1.</summary>
    public void Bar(SKRect place, float fraction, BarStyle style)
    {
        Panel(place, style.Track);
        var inside = SKRect.Inflate(place, -style.Inset, -style.Inset);
        var length = inside.Width * Math.Clamp(float.IsNaN(fraction) ? 0 : fraction, 0, 1);
        if (length < 0.5f)
            return;
        if (length >= inside.Height)
        {
            Panel(new SKRect(inside.Left, inside.Top, inside.Left + length, inside.Bottom), style.Fill);
            return;
        }

        // A bar that has just begun is the round end of a longer one, looking out of the track's left end.
        using (Clip(inside, style.Track.Corners.Largest))
            Panel(new SKRect(inside.Left + length - inside.Height, inside.Top, inside.Left + length, inside.Bottom), style.Fill);
    }

    public void Picture(SKImage? picture, SKRect place, PictureStyle? style = null)
    {
        if (picture == null || place.Width <= 0 || place.Height <= 0 || Opacity <= 0)
            return;
        style ??= PictureStyle.Default;
        if (style.KeepsAspect && style.Slices == null)
            place = Fit(place, picture.Width, picture.Height);
        if (IsMeasured(place))
            return;
        if (style.Slices is { } slices)
        {
            DrawSliced(picture, place, slices, style);
            return;
        }

        var width = Pixels(place.Width);
        var height = Pixels(place.Height);
        PreparePicture(style.Tint);
        if (style is { KeepsPixels: true, IsGrey: false } && width >= 2 * picture.Width && height >= 2 * picture.Height)
        {
            canvas.DrawImage(picture, place, Sampling.Exact, _picture);
            return;
        }

        if (!style.IsGrey && (picture.IsTextureBacked || (width >= picture.Width && height >= picture.Height && cache.Context != null)))
        {
            canvas.DrawImage(picture, place, Sampling.Smooth, _picture);
            return;
        }

        if (cache.Context == null && DrawPose(picture, place, style.IsGrey))
            return;
        width = Math.Min(width, picture.Width * 2);
        height = Math.Min(height, picture.Height * 2);
        var made = cache.Get(new PictureKey(picture.UniqueId, width, height, style.IsGrey), width, height, target => PictureArtist.Shrink(target, picture, width, height, style.IsGrey));
        canvas.DrawImage(made, place, Sampling.Smooth, _picture);
    }

    /// <summary>
    /// Draws something slow once and reuses it: landscapes, ornaments. The key says what it is; size and sharpness are
    /// added to it here. The drawing happens in units, with its rectangle's upper left corner at 0, 0.
    /// </summary>
    /// <param name="blur">Of the sharpest thing in it, for what is soft all over and turns or grows: it is kept small, and made much sooner.</param>
    /// <param name="isDear">It takes so long to make that it had better stay for a while after it was seen.</param>
    /// <returns>Whether it was drawn just now.</returns>
    public bool Cached(object key, SKRect place, Action<SKCanvas, SKSize> draw, float blur = 0, bool isDear = false)
    {
        var sharpness = Scale;
        Scale = SoftDrawing.Sharpness(sharpness, blur);
        var isNew = MakeOrRepeat(key, place, draw, isDear);
        Scale = sharpness;
        return isNew;
    }

    /// <summary>The same when it is kept already; false when it has to be drawn first. Spares the large pictures that it was made of.</summary>
    public bool Again(object key, SKRect place)
    {
        if (place.Width <= 0 || place.Height <= 0 || Opacity <= 0)
            return true;
        var kept = cache.FindKept((key, Pixels(place.Width), Pixels(place.Height), Scale));
        if (IsMeasured(place))
        {
            if (kept is { Picture.AlphaType: SKAlphaType.Opaque } && Opacity >= 1)
                CoverSolidly(place, default);
            return true;
        }

        if (kept != null)
            DrawKept(place, kept);
        return kept != null;
    }

    /// <summary>A soft round light, to fill a square.</summary>
    public void Spark(SKRect place, SKColor color) => Cached((nameof(Spark), color), place, (target, size) =>
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var glow = SKShader.CreateRadialGradient(middle, size.Width / 2, [SKColors.White, color, color.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        target.DrawCircle(middle, size.Width / 2, paint);
    });

    /// <summary>Text with its layout's upper left corner at a point. Only the first <paramref name="characters"/> are shown.</summary>
    public void Text(TextLayout text, float x, float y, SKColor? color = null, int characters = int.MaxValue)
    {
        if (Opacity > 0 && !IsMeasured(text.Reach(x, y)))
            text.Draw(this, x, y, color, characters);
    }

    /// <summary>Text inside a rectangle, placed as its style says.</summary>
    public void Text(TextLayout text, SKRect place, SKColor? color = null, int characters = int.MaxValue)
    {
        var offset = text.OffsetIn(place.Size);
        Text(text, place.Left + offset.X, place.Top + offset.Y, color, characters);
    }

    public void Fill(SKRect place, SKColor color, Corners corners = default)
    {
        if (IsMeasured(place))
        {
            if (color.Alpha == 255 && Opacity >= 1)
                CoverSolidly(place, corners);
            return;
        }

        PrepareShape(color, 0);
        if (corners == default)
        {
            canvas.DrawRect(place, _shape);
            return;
        }

        using var round = PanelArtist.Round(place, corners);
        canvas.DrawRoundRect(round, _shape);
    }

    public void Path(SKPath path, SKColor color, float strokeWidth = 0)
    {
        if (IsMeasured(SKRect.Inflate(path.Bounds, strokeWidth, strokeWidth)))
            return;
        PrepareShape(color, strokeWidth);
        canvas.DrawPath(path, _shape);
    }

    public void Circle(float x, float y, float radius, SKColor color, float strokeWidth = 0)
    {
        if (IsMeasured(SKRect.Create(x - radius - strokeWidth, y - radius - strokeWidth, (radius + strokeWidth) * 2, (radius + strokeWidth) * 2)))
            return;
        PrepareShape(color, strokeWidth);
        canvas.DrawCircle(x, y, radius, _shape);
    }

    public void Line(float x1, float y1, float x2, float y2, SKColor color, float width = 1)
    {
        if (IsMeasured(SKRect.Inflate(new SKRect(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2)), width, width)))
            return;
        PrepareShape(color, width);
        _shape.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(x1, y1, x2, y2, _shape);
    }

    /// <summary>Until the result is disposed, nothing is drawn outside the rectangle.</summary>
    public Clipping Clip(SKRect place, Corners corners = default)
    {
        var restore = canvas.Save();
        if (corners == default)
        {
            canvas.ClipRect(place);
        }
        else
        {
            using var round = PanelArtist.Round(place, corners);
            canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        }

        return new Clipping(canvas, restore);
    }

    /// <summary>
    /// Until the result is disposed, what is drawn straight onto <see cref="Canvas"/> fades as one with the groups above. The painter's
    /// own words fade by themselves.
    /// </summary>
    public Clipping FadeAsOne(SKRect place)
    {
        if (Opacity >= 1)
            return new Clipping(canvas, canvas.Save());
        using var faded = new SKPaint { Color = Faded(SKColors.White) };
        return new Clipping(canvas, canvas.SaveLayer(place, faded));
    }

    /// <summary>The largest rectangle of a picture's shape in the middle of a place.</summary>
    public static SKRect Fit(SKRect place, float width, float height)
    {
        var factor = Math.Min(place.Width / width, place.Height / height);
        return SKRect.Create(
            place.MidX - (width * factor / 2), place.MidY - (height * factor / 2), width * factor, height * factor);
    }

    public void Dispose()
    {
        _shape.Dispose();
        Letters.Dispose();
        _picture.ColorFilter?.Dispose();
        _picture.Dispose();
    }

    /// <summary>How far a drawing reaches, found by running it without a picture.</summary>
    internal SKRect Measure(SKRect bounds, Action<Painter, SKRect> draw)
    {
        _isMeasuring = true;
        Opacity = 1;
        _bounds = bounds;
        _extent = Solid = SKRect.Empty;
        canvas.ResetMatrix();
        draw(this, bounds);
        return _extent;
    }

    /// <summary>A picture that was drawn at some sharpness, at a place in units.</summary>
    internal void Surface(SKSurface surface, float x, float y, float sharpness)
    {
        var scale = Scale;
        Scale = sharpness;
        PreparePicture(SKColors.White);
        var restore = EnterPixels(x, y, out var isStill);
        var sampling = isStill ? Sampling.Exact : Sampling.Smooth;
        using (var pixels = cache.Context == null ? surface.PeekPixels() : null)
        {
            if (pixels == null)
            {
                canvas.DrawSurface(surface, 0, 0, sampling, _picture);
            }
            else
            {
                // Drawn as a surface, all of it would be copied first, each time.
                using var picture = SKImage.FromPixels(pixels);
                canvas.DrawImage(picture, 0, 0, sampling, _picture);
            }
        }

        canvas.RestoreToCount(restore);
        Scale = scale;
    }

    internal SKColor Faded(SKColor color) => Opacity >= 1 ? color : color.WithAlpha((byte)Math.Round(color.Alpha * Opacity));

    /// <summary>The largest part that the measured drawing hides completely.</summary>
    internal SKRect Solid { get; private set; }

    private void CoverSolidly(SKRect place, Corners corners)
    {
        place.Top += Math.Max(corners.TopLeft, corners.TopRight);
        place.Bottom -= Math.Max(corners.BottomLeft, corners.BottomRight);
        var matrix = canvas.TotalMatrix;
        if (matrix.SkewX != 0 || matrix.SkewY != 0)
            return;
        place = matrix.MapRect(place);
        if (place.Height > 0 && place.Width * place.Height > Solid.Width * Solid.Height)
            Solid = place;
    }

    private bool MakeOrRepeat(object key, SKRect place, Action<SKCanvas, SKSize> draw, bool isDear)
    {
        if (Again(key, place))
            return false;
        var (width, height) = (Pixels(place.Width), Pixels(place.Height));
        DrawKept(place, cache.Keep((key, width, height, Scale), width, height, target =>
        {
            target.Scale(Scale);
            draw(target, place.Size);
        }, isDear));
        return true;
    }

    private void DrawKept(SKRect place, KeptPicture kept)
    {
        PreparePicture(SKColors.White);
        var restore = EnterPixels(place.Left, place.Top, out var isStill);
        if (isStill && kept.Parts is { Count: not 1 } parts && canvas.GetLocalClipBounds(out var seen))
        {
            foreach (var part in parts)
            {
                if (seen.IntersectsWith(part))
                    canvas.DrawImage(kept.Picture, part, part, Sampling.Exact, _picture);
            }
        }
        else if (isStill || !DrawAtRest(kept.Picture))
        {
            canvas.DrawImage(kept.Picture, 0, 0, isStill ? Sampling.Exact : Sampling.Smooth, _picture);
        }

        canvas.RestoreToCount(restore);
    }

    /// <summary>Light that has turned and now rests behind something lively is drawn with it again and again: the processor copies it from then on.</summary>
    private bool DrawAtRest(SKImage picture)
    {
        var (seen, matrix) = (Seen, canvas.TotalMatrix);
        var key = (picture.UniqueId, seen, matrix);
        if (cache.Context != null || seen.IsEmpty || !cache.IsWanted(key))
            return false;
        var made = cache.Get(key, seen.Width, seen.Height, target =>
        {
            target.SetMatrix(SKMatrix.CreateTranslation(-seen.Left, -seen.Top).PreConcat(matrix));
            target.DrawImage(picture, 0, 0, Sampling.Smooth);
        });
        canvas.SetMatrix(SKMatrix.CreateTranslation(seen.Left, seen.Top));
        canvas.DrawImage(made, 0, 0, Sampling.Exact, _picture);
        return true;
    }

    private bool IsMeasured(SKRect place)
    {
        if (_isMeasuring)
            Cover(place);
        return _isMeasuring;
    }

    /// <summary>A drawing may have moved or turned the canvas.</summary>
    private void Cover(SKRect place)
    {
        place = canvas.TotalMatrix.MapRect(place);
        _extent = _extent.IsEmpty ? place : SKRect.Union(_extent, place);
    }

    private int Pixels(float units) => Math.Max(1, (int)MathF.Round(units * Scale));

    private void PrepareShape(SKColor color, float strokeWidth)
    {
        _shape.Color = Faded(color);
        _shape.Style = strokeWidth > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        _shape.StrokeWidth = strokeWidth;
        _shape.StrokeCap = SKStrokeCap.Butt;
    }

    private void PreparePicture(SKColor tint)
    {
        _picture.Color = SKColors.White.WithAlpha((byte)Math.Round(tint.Alpha * Math.Clamp(Opacity, 0, 1)));
        tint = tint.WithAlpha(255);
        if (tint == _tint)
            return;
        _tint = tint;
        _picture.ColorFilter?.Dispose();
        _picture.ColorFilter = tint == SKColors.White ? null : SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
    }

    private bool IsStill(SKMatrix matrix) =>
        matrix.SkewX == 0 && matrix.SkewY == 0 && Math.Abs(matrix.ScaleX - Scale) < 0.0005f && Math.Abs(matrix.ScaleY - Scale) < 0.0005f;

    /// <summary>Goes over to device pixels with the origin at a point. At rest the origin falls on a whole pixel, so that edges stay sharp.</summary>
    private int EnterPixels(float x, float y, out bool isStill)
    {
        var restore = canvas.Save();
        var matrix = canvas.TotalMatrix;
        isStill = IsStill(matrix);
        if (isStill)
        {
            // Half pixels are frequent, and the last digit of their sums varies: the limit lies a little beside them.
            canvas.SetMatrix(SKMatrix.CreateTranslation(
                MathF.Floor(matrix.TransX + (x * matrix.ScaleX) + 0.49f), MathF.Floor(matrix.TransY + (y * matrix.ScaleY) + 0.49f)));
        }
        else
        {
            canvas.Translate(x, y);
            canvas.Scale(1 / Scale);
        }

        return restore;
    }

    private void DrawSliced(SKImage picture, SKRect place, SKRectI slices, PictureStyle style)
    {
        PreparePicture(style.Tint);
        var center = new SKRectI(slices.Left, slices.Top, picture.Width - slices.Right, picture.Height - slices.Bottom);
        if (!style.IsGrey)
        {
            canvas.DrawImageNinePatch(picture, center, place, SKFilterMode.Linear, _picture);
            return;
        }

        var grey = cache.Get(new PictureKey(picture.UniqueId, picture.Width, picture.Height, true), picture.Width, picture.Height,
            target => PictureArtist.Shrink(target, picture, picture.Width, picture.Height, true));
        canvas.DrawImageNinePatch(grey, center, place, SKFilterMode.Linear, _picture);
    }

    /// <summary>
    /// For the processor, copying a picture is ten times faster than scaling or turning it. Creatures that breathe and sway
    /// take the same few poses again and again, so each pose is kept, to half a pixel and a third of a degree.
    /// </summary>
    private bool DrawPose(SKImage picture, SKRect place, bool isGrey)
    {
        var matrix = canvas.TotalMatrix;
        var isMirrored = (matrix.ScaleX * matrix.ScaleY) - (matrix.SkewX * matrix.SkewY) < 0;
        var (right, down) = isMirrored ? (-matrix.ScaleX, -matrix.SkewY) : (matrix.ScaleX, matrix.SkewY);
        var turn = (int)MathF.Round(MathF.Atan2(down, right) * 180 / MathF.PI * 3);
        var scaleX = MathF.Sqrt((right * right) + (down * down));
        var scaleY = MathF.Sqrt((matrix.SkewX * matrix.SkewX) + (matrix.ScaleY * matrix.ScaleY));
        if (Math.Abs(turn) > 24 || scaleX < Scale * 0.65f || scaleX > Scale * 1.2f)
            return false;

        var center = matrix.MapPoint(place.MidX, place.MidY);
        var (x, y) = ((int)MathF.Floor((center.X * 2) + 0.49f), (int)MathF.Floor((center.Y * 2) + 0.49f));
        var key = new PoseKey(picture.UniqueId, (int)MathF.Round(place.Width * scaleX * 2), (int)MathF.Round(place.Height * scaleY * 2), x & 1, y & 1, turn, isMirrored, isGrey);
        var isMoving = turn != 0 || Math.Abs(scaleX - Scale) > 0.0005f || Math.Abs(scaleY - Scale) > 0.0005f;
        if (isMoving && !cache.IsWanted(key))
            return false;

        var (width, height) = (key.DoubleWidth / 2f, key.DoubleHeight / 2f);
        var (sin, cos) = MathF.SinCos(turn / 3f * MathF.PI / 180);
        // An even size, so that the middle of the kept picture lies where the key says.
        var madeWidth = ((int)MathF.Ceiling(((width * cos) + (height * Math.Abs(sin))) / 2) + 1) * 2;
        var madeHeight = ((int)MathF.Ceiling(((height * cos) + (width * Math.Abs(sin))) / 2) + 1) * 2;
        var made = cache.Get(key, madeWidth, madeHeight, target =>
        {
            target.Translate((madeWidth / 2) + (key.HalfX / 2f), (madeHeight / 2) + (key.HalfY / 2f));
            target.RotateDegrees(turn / 3f);
            target.Scale(isMirrored ? -1 : 1, 1);
            target.Translate(-width / 2, -height / 2);
            PictureArtist.Shrink(target, picture, width, height, isGrey);
        });
        var restore = canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateTranslation((x >> 1) - (madeWidth / 2), (y >> 1) - (madeHeight / 2)));
        canvas.DrawImage(made, 0, 0, Sampling.Exact, _picture);
        canvas.RestoreToCount(restore);
        return true;
    }

    private sealed record PanelKey(PanelStyle Style, int Width, int Height, float Scale);

    private sealed record PoseKey(uint Picture, int DoubleWidth, int DoubleHeight, int HalfX, int HalfY, int Turn, bool IsMirrored, bool IsGrey);

    private sealed record PictureKey(uint Picture, int Width, int Height, bool IsGrey);
}

/// <summary>Ends a clip when disposed.</summary>
public readonly struct Clipping(SKCanvas canvas, int restore) : IDisposable
{
    public void Dispose() => canvas.RestoreToCount(restore);
}
