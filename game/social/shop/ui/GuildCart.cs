using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's own cart, with its emblem on the roof and the emblem's colours in the awning.</summary>
internal sealed class GuildCart : Component
{
    public const float Width = 712;
    public const float Height = 724;

    private const float Wheel = 148;
    private const float SecondsToRoll = 0.6f;

    private static readonly SoundSource[] Steps = [new("ground 1"), new("ground 2"), new("ground 3")];

    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly Drawing _awning;
    private readonly SceneObject[] _wheels = [CreateWheel(-218), CreateWheel(218)];
    private Vector2? _place;
    private (string Light, string Dark) _colors = ("#7CC4F4", "#3C7CD8");

    public GuildCart() => _awning = new Drawing((painter, bounds) => painter.Cached((nameof(GuildCart), _colors), bounds, DrawAwning)) { CatchesPointer = false };

    /// <param name="goods">What stands on its boards.</param>
    public SceneObject Create(SceneObject goods) => new SceneObject("Cart", this)
    {
        new SceneObject("Body", new Drawing(static (painter, bounds) => painter.Cached("Cart", bounds, DrawBody)) { CatchesPointer = false }).Fill(),
        goods.Fill(44, 146, 44, Height - 596),
        _wheels[0], _wheels[1],
        new SceneObject("Base", new Drawing(static (painter, bounds) => painter.Cached("Cart's base", bounds, DrawBeam)) { CatchesPointer = false }).FillTop(28, 597, 20, 20),
        new SceneObject("Awning", _awning).FillTop(134, 24),
        _emblem.Create("Emblem", 136).At(Anchor.Top),
    }.Size(Width, Height);

    public void Paint(GuildEmblemModel? emblem)
    {
        _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        var land = GuildLand.Of(emblem);
        _colors = (land.Sky[1], land.Sky[0]);
        _awning.Redraw();
    }

    /// <summary>It comes from the right, and its wheels turn as far as it goes.</summary>
    public void RollIn()
    {
        if (!IsRunning)
            return;
        // It may come again before it has stopped.
        var place = _place ??= Box.Position;
        var steps = 0;
        new TweenFloat(at =>
        {
            var left = Width * 1.05f * (1 - at);
            Box.Position = place + new Vector2(left, 0);
            foreach (var wheel in _wheels)
                wheel.Box.Rotation = -left / (Wheel / 2) * 180 / MathF.PI;
            if (at * 3.2f > steps && steps < Steps.Length)
                Steps[steps++].Play();
        }, 0, 1)
        {
            Creator = this, Time = SecondsToRoll, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Box.Position = place,
        }.Play();
    }

    /// <summary>A round piece of wood, from one side to the other.</summary>
    public static void DrawBeam(SKCanvas canvas, SKSize size) => DrawBeam(canvas, size, 0);

    /// <param name="further">How far its round ends lie beyond what is drawn.</param>
    private static void DrawBeam(SKCanvas canvas, SKSize size, float further)
    {
        using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5A2E24") };
        canvas.DrawRoundRect(-further, 0, size.Width + (2 * further), size.Height, 9, 9, edge);
        using var wood = new SKPaint { IsAntialias = true, Shader = GuildLand.Down(0, size.Height, "#E8A070", "#C47A4E", "#8E4E34") };
        canvas.DrawRoundRect(-further, 2, size.Width + (2 * further), size.Height - 4, 7, 7, wood);
    }

    /// <summary>A part of a long shelf: it goes on to both sides.</summary>
    public static void DrawBoard(SKCanvas canvas, SKSize size) => DrawBeam(canvas, size, 24);

    private static SceneObject CreateWheel(float x)
    {
        var wheel = new SceneObject("Wheel", new Drawing(static (painter, bounds) => painter.Cached("Cart's wheel", bounds, DrawWheel)) { CatchesPointer = false }).Size(Wheel, Wheel).At(Anchor.Top, x, -576);
        wheel.PivotAt(0.5f, 0.5f);
        return wheel;
    }

    private static void DrawBody(SKCanvas canvas, SKSize size)
    {
        using var wall = new SKPaint { IsAntialias = true, Shader = GuildLand.Down(100, 600, "#3A2A80", "#2A1C64", "#22154F") };
        canvas.DrawRect(40, 60, size.Width - 80, 544, wall);
        using var gap = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#1A0F48").WithAlpha(0xB0) };
        for (var x = 155f; x < size.Width - 60; x += 99)
            canvas.DrawRect(x, 60, 4, 544, gap);
        using var post = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(28, 0), [SKColor.Parse("#E09868"), SKColor.Parse("#B46C46"), SKColor.Parse("#7C4430")], SKShaderTileMode.Clamp) };
        foreach (var x in (ReadOnlySpan<float>)[30, size.Width - 56])
        {
            canvas.Save();
            canvas.Translate(x, 0);
            canvas.DrawRect(0, 120, 26, 484, post);
            canvas.Restore();
        }
    }

    private static void DrawWheel(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        using var line = new SKPaint { IsAntialias = true, IsStroke = true };
        foreach (var (wide, color) in (ReadOnlySpan<(float, string)>)[(12, "#5A2E24"), (8, "#A8603E")])
        {
            (line.StrokeWidth, line.Color) = (wide, SKColor.Parse(color));
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
                canvas.DrawLine(middle - (cos * (middle - 12)), middle - (sin * (middle - 12)), middle + (cos * (middle - 12)), middle + (sin * (middle - 12)), line);
            }
        }

        foreach (var (wide, color) in (ReadOnlySpan<(float, string)>)[(19, "#5A2E24"), (14, "#C47A4E"), (4, "#E8A878")])
        {
            (line.StrokeWidth, line.Color) = (wide, SKColor.Parse(color));
            canvas.DrawCircle(middle, middle, middle - 10, line);
        }

        using var hub = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#7C4430") };
        canvas.DrawCircle(middle, middle, 17, hub);
        hub.Color = SKColor.Parse("#FFD46B");
        canvas.DrawCircle(middle, middle, 12, hub);
    }

    private void DrawAwning(SKCanvas canvas, SKSize size)
    {
        const int stripes = 9;
        const float inset = 52;
        var (top, foot) = (18f, size.Height - 40);
        using (var ridge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#8E4E34") })
            canvas.DrawRoundRect(inset, 0, size.Width - (2 * inset), 26, 10, 10, ridge);
        var wide = size.Width / stripes;
        using var shade = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0E0634").WithAlpha(0x60) };
        foreach (var isShadow in (ReadOnlySpan<bool>)[true, false])
        {
            for (var i = 0; i < stripes; i++)
            {
                var (left, right) = (i * wide, (i + 1) * wide);
                using var outline = new SKPathBuilder();
                outline.MoveTo(inset + (i * (size.Width - (2 * inset)) / stripes), top);
                outline.LineTo(inset + ((i + 1) * (size.Width - (2 * inset)) / stripes), top);
                outline.LineTo(right, foot);
                outline.CubicTo(new SKPoint(right, foot + 36), new SKPoint(left, foot + 36), new SKPoint(left, foot));
                outline.Close();
                using var stripe = outline.Detach();
                if (isShadow)
                {
                    canvas.Save();
                    canvas.Translate(0, 8);
                    canvas.DrawPath(stripe, shade);
                    canvas.Restore();
                    continue;
                }

                using var cloth = new SKPaint { IsAntialias = true, Shader = i % 2 == 0 ? GuildLand.Down(top, size.Height, _colors.Dark, _colors.Light, _colors.Dark) : GuildLand.Down(top, size.Height, "#FFFDF6", "#FFF4E0", "#E4C8B0") };
                canvas.DrawPath(stripe, cloth);
            }
        }
    }
}
