/*
 * Draws a plant on a mound whose two mirrored branches lengthen and put out leaves as a share goes
 * from 0 to 1. Grow sets the target and lets a tween move the shown share towards it, while Finish
 * jumps there at once. Both ask the drawing to redraw, which calls Draw, and Draw picks a cached
 * picture by rounded share or has DrawBranches paint it.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Two branches around an emblem. They grow with each letter of a name and close when it is as long as it may be.</summary>
internal sealed class Wreath : Component
{
    private const int Leaves = 11;
    private const float Seconds = 0.25f;

    private static readonly SoundSource Rustles = new("click 2");

    private readonly Drawing _branches;
    /// <summary>
    /// The share now on screen, while _wanted is the one last asked for. They differ only until the
    /// tween has arrived or Finish has run.
    /// </summary>
    private float _grown;
    private float _wanted;
    private Tween? _growing;

    public Wreath() => _branches = new Drawing(Draw) { CatchesPointer = false };

    public SceneObject Create() => new("Wreath", _branches, this);

    /// <param name="share">0 is a bare stem, 1 a closed wreath.</param>
    public void Grow(float share)
    {
        if (share == _wanted)
            return;
        // Starting from what is shown, not from the old target, lets a change in mid-growth go on
        // without a jump.
        var from = _grown;
        _wanted = share;
        // Two tweens at once would both write _grown, so the old one goes first.
        _growing?.StopAndDestroy();
        if (!IsRunning)
        {
            Finish();
            return;
        }

        Rustles.Play();
        _growing = new TweenFloat(at =>
        {
            _grown = from + ((share - from) * at);
            _branches.Redraw();
        }, 0, 1) { Creator = this, Time = Seconds, UnscaledTime = true, AnimationCurve = Curves.EaseOut };
        _growing.Play();
    }

    /// <summary>Without waiting.</summary>
    public void Finish()
    {
        _growing?.StopAndDestroy();
        _grown = _wanted;
        _branches.Redraw();
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        // Steps too small to be seen need no picture of their own.
        var step = (int)MathF.Round(_grown * 60);
        // The step is part of the key, so shares from 0 to 1 need at most 61 pictures for one
        // size. The rounded share is drawn, not _grown itself, so that a key stands for one
        // picture: 0.504 and 0.5 both give step 30.
        painter.Cached((nameof(Wreath), step), bounds, (canvas, size) => DrawBranches(canvas, size, step / 60f));
    }

    private static void DrawBranches(SKCanvas canvas, SKSize size, float grown)
    {
        // Only the soil follows the height. The top of the stem and the branches have fixed
        // coordinates, so another height moves the ground away from them.
        var (middle, ground) = (size.Width / 2, size.Height - 54);
        using (var soil = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#5A2C40") })
        {
            canvas.DrawOval(middle, ground, 130, 22, soil);
            soil.Shader = SKShader.CreateRadialGradient(new SKPoint(middle, ground - 16), 120, [SKColor.Parse("#B4705C"), SKColor.Parse("#7A4250")], SKShaderTileMode.Clamp);
            canvas.DrawOval(middle, ground - 5, 118, 17, soil);
        }

        using var stem = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        foreach (var (color, width, x) in (ReadOnlySpan<(string, float, float)>)[("#1C6A40", 24, 0), ("#2E9A54", 18, -2), ("#5CC070", 10, -4), ("#A4E890", 3, -6)])
        {
            (stem.Color, stem.StrokeWidth) = (SKColor.Parse(color), width);
            canvas.DrawLine(middle + x, ground - 4, middle + x, 430, stem);
        }

        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle, 510);
            const int steps = 40;
            // At least 12 percent of the curve is drawn, so a share of 0 still shows a stub of 4
            // segments, 0.5 shows 20 and 1 all 40.
            for (var i = 1; i <= steps * Math.Max(0.12f, grown); i++)
                outline.LineTo(At(i / (float)steps, side));
            using var branch = outline.Detach();
            foreach (var (color, width) in (ReadOnlySpan<(string, float)>)[("#1C6A40", 11), ("#3CA45C", 7), ("#84D880", 2.4f)])
            {
                (stem.Color, stem.StrokeWidth) = (SKColor.Parse(color), width);
                canvas.DrawPath(branch, stem);
            }

            for (var i = 0; i < Leaves; i++)
            {
                // Leaf 0 sits at 0.08 of the branch and leaf 10 at 0.96. A leaf starts 0.06 before
                // the share reaches it and is full 0.03 after, so a share of 0 shows none and at 1
                // the last has its whole size.
                var at = (i + 0.9f) / (Leaves + 0.3f);
                var age = Math.Clamp((grown - at + 0.06f) / 0.09f, 0, 1);
                if (age <= 0)
                    continue;
                // A second point slightly further on gives the direction of the branch, from which
                // the two leaves lean 42 degrees to either side.
                var (place, ahead) = (At(at, side), At(at + 0.02f, side));
                var along = MathF.Atan2(ahead.Y - place.Y, ahead.X - place.X) * 180 / MathF.PI;
                foreach (var lean in (ReadOnlySpan<float>)[-42, 42])
                    DrawLeaf(canvas, place, along + lean, (64 - (2.4f * i)) * age);
            }
        }

        // Share 0 lies about 21 beside the middle at height 512, 0.58 is the widest point at 218,
        // and 1 ends about 104 beside the middle at height 141, so the tips leave a gap.
        SKPoint At(float share, int side)
        {
            // From the stem outwards, up around the emblem, and in again at its top.
            var angle = 1.52f - (share * 2.62f);
            return new SKPoint(middle + (side * (10 + (208 * MathF.Cos(angle)))), 316 + (196 * MathF.Sin(angle)));
        }
    }

    private static void DrawLeaf(SKCanvas canvas, SKPoint root, float turn, float length)
    {
        canvas.Save();
        canvas.Translate(root);
        canvas.RotateDegrees(turn);
        var half = length * 0.24f;
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.CubicTo(new SKPoint(length * 0.25f, -half * 1.7f), new SKPoint(length * 0.75f, -half * 1.3f), new SKPoint(length, 0));
        outline.CubicTo(new SKPoint(length * 0.75f, half * 1.3f), new SKPoint(length * 0.25f, half * 1.7f), new SKPoint(0, 0));
        outline.Close();
        using var leaf = outline.Detach();
        // Thick and soft, lit from above, with its shadow on what lies behind it.
        var above = canvas.TotalMatrix.Invert().MapVector(0, -1);
        above = new SKPoint(above.X / above.Length, above.Y / above.Length);
        using var fill = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#0C3A34").WithAlpha(0x48) };
        canvas.Save();
        canvas.Translate(above.X * -4, above.Y * -4);
        canvas.DrawPath(leaf, fill);
        canvas.Restore();
        // The gradient spans the narrow side of a lying leaf and the long side of an upright one:
        // for length 64 it reaches 12.8 or 28.8 from the middle.
        var (middle, reach) = (new SKPoint(length / 2, 0), length * (0.2f + (0.25f * Math.Abs(above.X))));
        // The paint's alpha also applies to a shader, so the shadow's faint colour has to be
        // replaced first.
        fill.Color = SKColors.White;
        fill.Shader = SKShader.CreateLinearGradient(middle + new SKPoint(above.X * reach, above.Y * reach), middle - new SKPoint(above.X * reach, above.Y * reach),
            [SKColor.Parse("#C8F88C"), SKColor.Parse("#78D460"), SKColor.Parse("#2F9450")], SKShaderTileMode.Clamp);
        canvas.DrawPath(leaf, fill);
        using var vein = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#E4FFC0").WithAlpha(0xA0) };
        canvas.DrawLine(length * 0.16f, 0, length * 0.8f, 0, vein);
        canvas.Restore();
    }
}
