/*
 * Draws the parts of a letter that don't depend on its words: the striped sheet, the stamp and the
 * postmark, and holds the text styles that go with them. Each drawing goes through Painter.Cached
 * with a key and the bounds, so whatever else changes the look belongs in the key, as the stamp's
 * ground color does. GroundOf picks that color from the letter, using FaceOn for the face, and the
 * slot hands it to DrawStamp.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What letters are written on, and what sticks on them. Each is drawn once for its size.</summary>
internal static class LetterPaper
{
    public static readonly TextStyle Name = Look.Heading with { Size = 24, Color = SKColor.Parse("#2B1746"), HasMarkup = false };
    /// <summary>
    /// The slot's HeightOf measures with this same style, so a change here changes the height of
    /// the cells too.
    /// </summary>
    public static readonly TextStyle Words = Look.Body with { Size = 19, Color = SKColor.Parse("#4A3257"), HasMarkup = false, MaxLines = 0, SmallestSize = 0, Place = TextPlace.Top };
    public static readonly TextStyle Date = Look.Small with { Size = 16, Color = SKColor.Parse("#74455C"), Align = TextAlign.Right };

    private const float Edge = 7;
    private const float Stripe = 19;
    private const float Hole = 4.4f;

    private static readonly SKColor[] Airmail = [SKColor.Parse("#E2566A"), SKColor.Parse("#FFF8EC"), SKColor.Parse("#4F7FE0"), SKColor.Parse("#FFF8EC")];

    /// <summary>Cream, with the stripes of post that has flown.</summary>
    public static SceneObject Sheet(string name) => new(name, new Drawing(static (painter, bounds) => painter.Cached(nameof(LetterPaper), bounds, DrawSheet)));

    /// <summary>The ground follows from whose face is on it; the game's own team has the night.</summary>
    public static SKColor GroundOf(MailboxMessage? letter) => letter is { DevMessage: false } ? FaceGround.Of(FaceOn(letter)) : SKColor.Parse("#2A2470");

    /// <summary>Who has chosen no face yet writes with the usual one.</summary>
    public static int FaceOn(MailboxMessage letter) => letter.SenderAvatar > 0 ? letter.SenderAvatar : GameManager.Config.DefaultAvatarId;

    public static void DrawStamp(Painter painter, SKRect bounds, SKColor ground) => painter.Cached((nameof(DrawStamp), ground), bounds, (canvas, size) =>
    {
        using (var shadow = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5A3040").WithAlpha(0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) })
            canvas.DrawRect(new SKRect(8, 10, size.Width - 4, size.Height - 2), shadow);
        var paper = new SKRect(5, 5, size.Width - 5, size.Height - 5);
        // The holes are cut with Clear, which wipes whatever has been drawn under them. In a layer
        // of its own that is just the white paper, so the shadow shows through the holes.
        canvas.SaveLayer();
        using (var white = new SKPaint { IsAntialias = true, Color = SKColors.White })
            canvas.DrawRect(paper, white);
        using (var hole = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear })
        {
            // About 11 apart, rounded to whole steps so that a hole falls on each corner. A stamp
            // of 102 by 110 has paper of 92 by 100, which makes 8 steps of 11.5 across and 9 of
            // 11.1 down.
            var (across, down) = ((int)MathF.Round(paper.Width / 11), (int)MathF.Round(paper.Height / 11));
            for (var i = 0; i <= across; i++)
            {
                foreach (var y in (ReadOnlySpan<float>)[paper.Top, paper.Bottom])
                    canvas.DrawCircle(paper.Left + (paper.Width * i / across), y, Hole, hole);
            }

            for (var i = 0; i <= down; i++)
            {
                foreach (var x in (ReadOnlySpan<float>)[paper.Left, paper.Right])
                    canvas.DrawCircle(x, paper.Top + (paper.Height * i / down), Hole, hole);
            }
        }

        canvas.Restore();
        // From here on this is the colored field, 9 inside the paper's edge, and the gradient is
        // reckoned from the smaller rectangle.
        paper.Inflate(-9, -9);
        using var color = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(paper.MidX, paper.MidY - 8), paper.Height * 0.8f,
            [Shades.Mixed(ground, SKColors.White, 0.35f), ground], SKShaderTileMode.Clamp) };
        canvas.DrawRect(paper, color);
    });

    /// <summary>The post has been here.</summary>
    public static void DrawPostmark(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawPostmark), bounds, static (canvas, size) =>
    {
        using var ink = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.4f, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#6A5080").WithAlpha(0x78) };
        for (var line = 0; line < 4; line++)
        {
            using var outline = new SKPathBuilder();
            for (var x = 2f; x <= size.Width - 2; x += 3)
            {
                // The lines lie 8 apart and swing by 3, so the four run from 3 to 33 and fit the
                // height of 36 the slot gives them.
                var y = 6 + (line * 8) + (3 * MathF.Sin(x / 6.5f));
                if (x == 2)
                    outline.MoveTo(x, y);
                else
                    outline.LineTo(x, y);
            }

            using var wave = outline.Detach();
            canvas.DrawPath(wave, ink);
        }
    });

    private static void DrawSheet(SKCanvas canvas, SKSize size)
    {
        // The sheet ends 3 above the bottom, and the darker shape drawn first shows there as its
        // thickness.
        var paper = new SKRect(0, 0, size.Width, size.Height - 3);
        using (var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#B89470") })
            canvas.DrawRoundRect(new SKRect(0, 6, size.Width, size.Height), 16, 16, edge);
        canvas.Save();
        using (var outline = new SKRoundRect(paper, 16))
            canvas.ClipRoundRect(outline, SKClipOperation.Intersect, true);
        using (var stripe = new SKPaint { IsAntialias = true })
        {
            var number = 0;
            // Each band leans right by the paper's height on its way up, so the first starts that
            // far to the left. Otherwise the upper left corner would stay bare.
            for (var x = -paper.Height; x < paper.Width; x += Stripe)
            {
                stripe.Color = Airmail[number++ % Airmail.Length];
                using var outline = new SKPathBuilder();
                // Half a unit wider than the step, so that neighbors overlap and no seam shows
                // between their smoothed edges.
                outline.AddPoly([new(x, paper.Height), new(x + Stripe + 0.5f, paper.Height), new(x + paper.Height + Stripe + 0.5f, 0), new(x + paper.Height, 0)], true);
                using var band = outline.Detach();
                canvas.DrawPath(band, stripe);
            }
        }

        canvas.Restore();
        paper.Inflate(-Edge, -Edge);
        using var cream = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#FFFAEE", "#F9E8CA") };
        canvas.DrawRoundRect(paper, 11, 11, cream);
    }
}
