using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The first seconds of the new world. It comes to rest around its water line, and sparks of the old one fall into its sea: out of such
/// a light the first life will grow. While it moves it is a photo, since a living world can't be stretched in each frame.
/// </summary>
internal sealed class YoungWorld : Graphic
{
    public const float Seconds = 6;

    /// <summary>Then it stands still, and lives.</summary>
    public const float Rest = 1.5f;

    private const float Nearness = 0.16f;

    /// <summary>Until then the living world is drawn below, under the white: its first picture takes longer than one frame.</summary>
    private const float Covers = 0.12f;

    private const int Sparks = 30;
    private const float SecondsOfFall = 0.5f;
    private const float SecondsOfSinking = 3;
    private const float Slant = 150;

    private static readonly SKColor Gold = SKColor.Parse("#FFE6A0");
    private static readonly SKColor Green = SKColor.Parse("#8CFFC8");

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private float _since;

    public YoungWorld() => CatchesPointer = false;

    public WorldPhoto? Photo { get; set; }

    /// <summary>Height of the water line, from the window's upper edge.</summary>
    public required float Sea { get; init; }

    public void Show(float since) => Set(ref _since, since);

    protected override void OnDisable()
    {
        base.OnDisable();
        Photo?.Dispose();
        Photo = null;
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (Photo is { } photo && _since is > Covers and < Rest)
            DrawPhoto(painter, bounds, photo);
        var window = SKRect.Inflate(bounds, -BigBangStage.Beyond, -BigBangStage.Beyond);
        for (var i = 0; i < Sparks; i++)
            DrawSpark(painter, window, i);
    }

    private void DrawPhoto(Painter painter, SKRect bounds, WorldPhoto photo)
    {
        painter.Fill(bounds, SKColors.Black);
        var near = 1 + (Nearness * (1 - Curves.EaseOut(_since / Rest)));
        var (x, y) = (bounds.MidX, BigBangStage.Beyond + Sea);
        using var picture = photo.Whole.Show();
        painter.Canvas.DrawImage(picture,
            SKRect.Create(x - (photo.Window.Width / 2 * near), y - (Sea * near), photo.Window.Width * near, photo.Window.Height * near), Sampling.Smooth);
    }

    /// <summary>Falls in a slant, makes a ring on the water, and sinks on as a small light that goes out.</summary>
    private void DrawSpark(Painter painter, SKRect window, int number)
    {
        var (own, other) = (Spread(number, 0.618f), Spread(number, 0.414f));
        var since = _since - 0.25f - (1.5f * number / Sparks);
        if (since <= 0 || since > SecondsOfFall + SecondsOfSinking)
            return;
        var (x, sea) = (window.Left + (window.Width * (0.04f + (0.92f * own))), window.Top + Sea + (6 * other));
        if (since < SecondsOfFall)
        {
            var rest = 1 - (since / SecondsOfFall);
            var (head, tail) = (new Vector2(x + (Slant * rest), sea - (sea * rest * rest) - (60 * rest)), Vector2.Normalize(new Vector2(Slant, -sea)) * (60 + (70 * other)));
            DrawTail(painter.Canvas, head, head + tail, 2.2f + (2 * other));
            Glow(painter, head.X, head.Y, 11 + (9 * other), Gold, 1);
            return;
        }

        since -= SecondsOfFall;
        if (since < 0.6f)
        {
            var light = 1 - (since / 0.6f);
            Glow(painter, x, sea, 30 * light, SKColors.White, light);
            _paint.Color = SKColors.White.WithAlpha((byte)(190 * light));
            (_paint.IsStroke, _paint.StrokeWidth) = (true, 1.6f);
            painter.Canvas.DrawOval(x, sea, 12 + (90 * since), 2 + (12 * since), _paint);
            _paint.IsStroke = false;
        }

        var sunk = since / SecondsOfSinking;
        Glow(painter, x + (14 * MathF.Sin((since * 2) + number)), sea + (430 * (0.3f + (0.7f * other)) * sunk),
            (7 + (11 * own)) * (1 - (0.5f * sunk)), number % 3 == 0 ? Gold : Green, (1 - sunk) * 0.9f);
    }

    private void DrawTail(SKCanvas canvas, Vector2 head, Vector2 end, float width)
    {
        var way = Vector2.Normalize(end - head);
        var side = new Vector2(-way.Y, way.X) * width / 2;
        SKPoint[] corners = [new(head.X + side.X, head.Y + side.Y), new(head.X - side.X, head.Y - side.Y), new(end.X, end.Y)];
        _paint.Color = SKColors.White;
        using var tail = SKVertices.CreateCopy(SKVertexMode.Triangles, corners, null, [SKColors.White, SKColors.White, Gold.WithAlpha(0)]);
        canvas.DrawVertices(tail, SKBlendMode.Dst, _paint);
    }

    /// <summary>One painted light, stretched.</summary>
    private static void Glow(Painter painter, float x, float y, float radius, SKColor color, float light)
    {
        const float painted = 24;
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / painted);
        var opacity = painter.Opacity;
        painter.Opacity = opacity * light;
        painter.Spark(SKRect.Create(-painted, -painted, 2 * painted, 2 * painted), color);
        painter.Opacity = opacity;
        canvas.Restore();
    }

    private static float Spread(int index, float step) => index * step % 1;
}
