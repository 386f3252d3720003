using SkiaSharp;

namespace Engine;

/// <summary>A limit outside which nothing below a mask is drawn.</summary>
internal sealed record ClipShape(SKMatrix Matrix, SKRect Place, Corners Corners, ClipShape? Outer)
{
    public SKRect Reach { get; } = Outer is { } outer ? SKRect.Intersect(Matrix.MapRect(Place), outer.Reach) : Matrix.MapRect(Place);

    public void Apply(SKCanvas canvas, SKPoint origin)
    {
        Outer?.Apply(canvas, origin);
        canvas.SetMatrix(SKMatrix.CreateTranslation(-origin.X, -origin.Y).PreConcat(Matrix));
        if (Corners == default)
        {
            canvas.ClipRect(Place);
            return;
        }

        using var round = PanelArtist.Round(Place, Corners);
        canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
    }
}

internal enum Change
{
    None,

    /// <summary>Only what a part with its own picture shows.</summary>
    Inside,
    All,
}

/// <summary>One thing on the picture, as it was when it was last looked at: a graphic, or a subtree that has a picture of its own.</summary>
internal sealed class DrawnItem(Graphic? graphic, SubPicture? sub) : IDisposable
{
    private SKSize _measuredSize;
    private SKRect _extent;
    private SKRect _solid;
    private int _measuredVersion = -1;

    public Graphic? Graphic => graphic;

    public SubPicture? Sub => sub;

    public long Frame { get; set; } = -1;

    public int Index { get; set; }

    public int Version { get; set; }

    public SKMatrix Matrix { get; private set; }

    public SKSize Size { get; private set; }

    public float Opacity { get; private set; }

    public ClipShape? Clip { get; private set; }

    /// <summary>What it covers on the picture, shadows included.</summary>
    public SKRect Bounds { get; private set; }

    /// <summary>The part of the picture that it hides completely.</summary>
    public SKRectI Cover { get; private set; }

    public bool HasFailed { get; private set; }

    /// <summary>Takes over a new state and says what looks different. Rounding of places far down in the tree is no difference.</summary>
    public Change Take(SKMatrix matrix, SKSize size, float opacity, ClipShape? clip, int version, Painter measuring)
    {
        var staysPut = Size == size && Opacity == opacity && IsNear(matrix) && IsSameClip(clip);
        if (staysPut && Version == version)
            return Change.None;
        Matrix = matrix;
        Size = size;
        Opacity = opacity;
        Clip = clip;
        Version = version;
        var extent = graphic != null ? Measure(measuring) : sub!.Extent;
        Bounds = matrix.MapRect(extent);
        if (clip != null)
            Bounds = SKRect.Intersect(Bounds, clip.Reach);
        Cover = FindCover();
        return staysPut && sub != null ? Change.Inside : Change.All;
    }

    /// <summary>Its bounds on a canvas whose corner lies at <paramref name="origin"/>.</summary>
    public SKRectI Seen(SKRectI limits, SKPoint origin)
    {
        var seen = SKRectI.Ceiling(SKRect.Intersect(Bounds, limits), true);
        seen.Offset((int)-origin.X, (int)-origin.Y);
        return seen;
    }

    /// <summary>Something outside the graphic, such as a picture that arrived, may have changed its look.</summary>
    public void Forget() => Version = _measuredVersion = -1;

    public void Draw(Painter painter)
    {
        if (HasFailed)
            return;
        if (sub != null)
        {
            sub.Draw(painter);
            return;
        }

        try
        {
            graphic!.Draw(painter, new SKRect(0, 0, Size.Width, Size.Height));
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
    }

    public void Dispose() => sub?.Dispose();

    private SKRectI FindCover()
    {
        if (_solid.IsEmpty || Opacity < 1 || Matrix.SkewX != 0 || Matrix.SkewY != 0 || HasFailed)
            return SKRectI.Empty;
        var place = Matrix.MapRect(_solid);
        for (var clip = Clip; clip != null; clip = clip.Outer)
        {
            if (clip.Corners != default || clip.Matrix.SkewX != 0 || clip.Matrix.SkewY != 0)
                return SKRectI.Empty;
            place = SKRect.Intersect(place, clip.Reach);
        }

        var whole = new SKRectI((int)MathF.Ceiling(place.Left) + 1, (int)MathF.Ceiling(place.Top) + 1, (int)MathF.Floor(place.Right) - 1, (int)MathF.Floor(place.Bottom) - 1);
        // Small things are not worth the comparisons.
        return whole.Width < 100 || whole.Height < 40 ? SKRectI.Empty : whole;
    }

    private SKRect Measure(Painter measuring)
    {
        if (_measuredVersion == Version && _measuredSize == Size)
            return _extent;
        _measuredVersion = Version;
        _measuredSize = Size;
        var bounds = new SKRect(0, 0, Size.Width, Size.Height);
        try
        {
            _extent = measuring.Measure(bounds, graphic!.Draw);
            _solid = measuring.Solid;
            HasFailed = false;
        }
        catch (Exception exception)
        {
            Fail(exception);
            _extent = bounds;
            _solid = SKRect.Empty;
        }

        return _extent;
    }

    private void Fail(Exception exception)
    {
        HasFailed = true;
        EngineLog.Error($"{graphic!.GetType().Name} on '{graphic.SceneObjectOrNone}' can't be drawn and is left out until it changes: {exception}");
    }

    private bool IsNear(SKMatrix other)
    {
        const float turn = 0.00002f;
        const float shift = 0.02f;
        return Math.Abs(Matrix.ScaleX - other.ScaleX) < turn && Math.Abs(Matrix.ScaleY - other.ScaleY) < turn
            && Math.Abs(Matrix.SkewX - other.SkewX) < turn && Math.Abs(Matrix.SkewY - other.SkewY) < turn
            && Math.Abs(Matrix.TransX - other.TransX) < shift && Math.Abs(Matrix.TransY - other.TransY) < shift;
    }

    private bool IsSameClip(ClipShape? other)
    {
        if (ReferenceEquals(Clip, other))
            return true;
        if (Clip == null || other == null || Clip.Corners != other.Corners)
            return false;
        var (a, b) = (Clip.Reach, other.Reach);
        return Math.Abs(a.Left - b.Left) < 0.02f && Math.Abs(a.Top - b.Top) < 0.02f && Math.Abs(a.Right - b.Right) < 0.02f && Math.Abs(a.Bottom - b.Bottom) < 0.02f;
    }
}
