using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The beach at which the news arrive: a turtle brings them on its back. Above a narrow page it is a strip; in a wide window it is all that
/// lies beside the page, and the sea goes on to both edges.
/// </summary>
internal sealed class NewsPlace : Component
{
    private const float Height = 300;

    /// <summary>Of the page below its title.</summary>
    private const float Top = 262;
    private const float TopInWide = 112;

    private const string Beach = "things/quiet/beach";
    private const float Width = 800;
    private const float HeightOfBeach = 900;

    /// <summary>Of its height: below it there is nothing but sand.</summary>
    private const float Sand = 0.785f;

    /// <summary>What a strip shows of it, from its upper edge.</summary>
    private const float TopOfStrip = 474;
    private const float ScaleOfStrip = 0.9f;

    /// <summary>Its halves move apart, so that nothing of it lies behind the page.</summary>
    private const float Apart = 285;

    private readonly Drawing _beach;
    private readonly SceneObject _turtle = new SceneObject("Turtle")
    {
        new SceneObject("Swimmer", new StandingPicture { Id = "things/thrown/cretaceous-turtle", CatchesPointer = false }).Size(264, 136).At(Anchor.Center),
        Look.Icon("1f5de-fe0f", 122, "News").At(Anchor.Center, -18, 76),
    }.Size(0, 0);

    private readonly SceneObject _page;
    private readonly SceneObject? _title;
    private readonly float _pageWidth;
    private bool _isWide;
    private Vector2 _room;

    /// <param name="title">Of the page; an article has its own, and takes the whole height.</param>
    public NewsPlace(SceneObject page, float width, string title = "")
    {
        (_page, _pageWidth) = (page, width);
        if (title.Length > 0)
            _title = Look.Text(title, Look.Title with { Size = 54, Color = SKColor.Parse("#FFF3D0"), Outline = 5, Shadow = 4 }, "Title").FillTop(76, 22);
        _beach = new Drawing(Draw) { CatchesPointer = false };
        _turtle.Find("News")!.Box.Rotation = -38;
    }

    public SceneObject Create()
    {
        var place = new SceneObject("Beach", this, _beach) { _turtle, _page }.Fill();
        if (_title != null)
            place.Add(_title);
        return place;
    }

    protected override void OnUpdate()
    {
        if (Box.ActualSize == _room)
            return;
        _room = Box.ActualSize;
        _isWide = Box.Width > Box.Height;
        _turtle.At(_isWide ? Anchor.BottomLeft : Anchor.Top, _isWide ? 280 : -14, _isWide ? 190 : -208);
        _turtle.Box.Scale = new(_isWide ? 1.45f : 1);
        var top = _title == null ? 0 : _isWide ? TopInWide : Top;
        _page.Size(_pageWidth, _room.Y - top).At(Anchor.Bottom);
        _beach.Redraw();
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        var key = (nameof(NewsPlace), _isWide, _pageWidth);
        if (painter.Again(key, bounds) || PictureStore.Current.Get(Beach, HeightOfBeach * 1.5f * painter.Scale, out var isFitting) is not { } beach)
            return;
        painter.Cached(isFitting ? key : (key, beach.UniqueId), bounds, (canvas, size) =>
        {
            if (_isWide)
                DrawWhole(canvas, size, beach);
            else
                DrawStrip(canvas, size, beach);
        });
    }

    private void DrawWhole(SKCanvas canvas, SKSize size, SKImage beach)
    {
        var scale = size.Height / HeightOfBeach;
        for (var side = -1; side <= 1; side += 2)
        {
            // Beyond its edges the outermost columns go on: there is one letter box only, and no second moon looks out between the cards.
            var pageEdge = (int)(((Width / 2) + (side * ((_pageWidth / 2) - Apart) / scale)) * beach.Width / Width);
            using var half = beach.Subset(side < 0 ? new SKRectI(0, 0, pageEdge, beach.Height) : new SKRectI(pageEdge, 0, beach.Width, beach.Height));
            var matrix = SKMatrix.CreateScale(scale * Width / beach.Width, scale * HeightOfBeach / beach.Height)
                .PostConcat(SKMatrix.CreateTranslation((size.Width / 2) - (Width * scale / 2) + (side * Apart), 0))
                .PreConcat(SKMatrix.CreateTranslation(side < 0 ? 0 : pageEdge, 0));
            using var sea = half.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling.Smooth, matrix);
            using var paint = new SKPaint { Shader = sea };
            canvas.DrawRect(SKRect.Create(side < 0 ? 0 : size.Width / 2, 0, size.Width / 2, size.Height), paint);
        }

        // Below the page their sand runs together, and pebbles at the edges leave no lines.
        var beside = (size.Width / 2) - (Width * scale / 2) - Apart;
        Soften(SKRect.Create((size.Width - _pageWidth) / 2, 0, _pageWidth, size.Height), 50);
        Soften(SKRect.Create(0, Sand * size.Height, beside, size.Height), 0);
        Soften(SKRect.Create(size.Width - beside, Sand * size.Height, beside, size.Height), 0);

        void Soften(SKRect place, float aside)
        {
            using var blur = SKImageFilter.CreateBlur(aside, 9);
            var restore = canvas.Save();
            canvas.ClipRect(place);
            canvas.SaveLayer(new SKCanvasSaveLayerRec { Backdrop = blur });
            canvas.RestoreToCount(restore);
        }
    }

    private static void DrawStrip(SKCanvas canvas, SKSize size, SKImage beach)
    {
        using (var night = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [Look.Window.Fill, Look.Window.FillBottom!.Value], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(night);
        canvas.SaveLayer();
        var width = Width * ScaleOfStrip;
        canvas.DrawImage(beach, SKRect.Create((size.Width - width) / 2, -TopOfStrip * ScaleOfStrip, width, HeightOfBeach * ScaleOfStrip), Sampling.Smooth);
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn, Shader = SKShader.CreateLinearGradient(new SKPoint(0, Height - 80), new SKPoint(0, Height),
                [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(fade);
        canvas.Restore();
    }
}
