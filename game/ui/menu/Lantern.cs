using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A shortcut as a paper lantern on a string. It is lit while something waits behind it.</summary>
internal sealed class Lantern(string picture, PopAbleType badges, Action open) : Component
{
    public const float Width = 70;

    public const float StringHeight = 20;

    private static readonly PanelStyle Dark = new()
    {
        Fill = SKColor.Parse("#3A2884"), FillBottom = SKColor.Parse("#231560"), Corners = 20, Border = SKColor.Parse("#7C62D8"), BorderWidth = 3,
        Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 6, ShadowDrop = 3,
    };

    private static readonly PanelStyle Lit = Dark with
    {
        Fill = SKColor.Parse("#FFF0B8"), FillBottom = SKColor.Parse("#FFC35A"), Border = SKColor.Parse("#FFF8DC"),
            Glow = SKColor.Parse("#FFC35A").WithAlpha(0xA0), GlowSize = 16,
    };

    private readonly Panel _paper = new(Dark);
    private readonly SceneObject _tassel = new SceneObject("Tassel", new Drawing(static (painter, bounds) => painter.Cached(nameof(Lantern), bounds, DrawTassel)) { CatchesPointer = false })
        .Size(30, 66).At(Anchor.Bottom, 0, -62);

    /// <summary>They keep their size on a small lantern.</summary>
    private readonly SceneObject _marks = new("Marks");
    private readonly BadgeBehaviour[] _badges = [.. MenuButton.BadgesOf(badges)];

    /// <summary>Where it hangs; between two places while it slides.</summary>
    public Vector2 Place { get; set; }

    public Vector2 From { get; set; }

    public Vector2 To { get; set; }

    /// <summary>The string ends below it.</summary>
    public bool IsLast
    {
        set => _tassel.SetActive(value);
    }

    public SceneObject Create(string name)
    {
        var paper = new SceneObject("Paper", _paper, new Button(Open)) { Tarvello.Look.Icon(picture, 48).At(Anchor.Center) }.Size(Width,
            Width).At(Anchor.Bottom);
        foreach (var badge in _badges)
            _marks.Add(badge.Create().At(Anchor.Center));
        paper.Add(_marks.Size(0, 0).At(Anchor.TopRight, -8, -8));
        return new SceneObject(name, this)
        {
            new SceneObject("String", new Panel(SKColor.Parse("#6B4A3C")) { CatchesPointer = false }).Size(4, StringHeight + 8).At(Anchor.Top, 0, 4),
            _tassel.Hidden(),
            new SceneObject("Cap", new Panel(SKColor.Parse("#F5C35A"), 4) { CatchesPointer = false }).Size(28, 9).At(Anchor.Top, 0, -StringHeight + 5),
            paper,
        }.Size(Width, Width + StringHeight).At(Anchor.Top);
    }

    public void Hang(Vector2 place, float turn, float scale)
    {
        if (!IsRunning)
            return;
        // At whole units it is copied, and most of the time it stays as it was.
        Box.Position = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        Box.Rotation = MathF.Round(turn * 3) / 3;
        Box.Scale = new Vector2(scale);
        _marks.Box.Scale = new Vector2(1 / scale);
    }

    protected override void OnUpdate() => _paper.Style = Array.Exists(_badges, static badge => badge.IsShown) ? Lit : Dark;

    private static void DrawTassel(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#6B4A3C") };
        canvas.DrawRect(middle - 2, 0, 4, 22, paint);
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle - 6, 26);
        outline.LineTo(middle + 6, 26);
        outline.LineTo(middle + 12, size.Height - 3);
        outline.QuadTo(new SKPoint(middle, size.Height + 1), new SKPoint(middle - 12, size.Height - 3));
        outline.Close();
        using var fringe = outline.Detach();
        using var red = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(middle - 12, 0), new SKPoint(middle + 12, 0),
            [SKColor.Parse("#D93A5C"), SKColor.Parse("#FF7A8C"), SKColor.Parse("#C42A50")], SKShaderTileMode.Clamp) };
        canvas.DrawPath(fringe, red);
        (paint.Color, paint.StrokeWidth) = (SKColor.Parse("#9E1C40").WithAlpha(0x90), 1.2f);
        for (var i = -2; i <= 2; i++)
            canvas.DrawLine(middle + (i * 2.2f), 30, middle + (i * 4.4f), size.Height - 3, paint);
        paint.Color = SKColor.Parse("#F5C35A");
        canvas.DrawRoundRect(new SKRect(middle - 9, 19, middle + 9, 29), 5, 5, paint);
        paint.Color = SKColor.Parse("#FFE9A8");
        canvas.DrawRoundRect(new SKRect(middle - 7, 20.5f, middle + 7, 23.5f), 1.5f, 1.5f, paint);
    }

    private void Open()
    {
        AudioManagerBehaviour.PlayButtonClick();
        open();
    }
}
