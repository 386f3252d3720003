/*
 * Lets the player pick a whole number by dragging a knob along a tube of fire. The constructor
 * makes the slider with its fire and knob, and Create hangs them into the scene with the wall, the
 * salamander, the tube and an amount label that belongs to the caller; nothing here writes that
 * label. OnUpdate only animates: when the pace is due, it steps the flame and shows or hides the
 * lids. Wall and tube go through the painter's cache under fixed names, while Breath draws itself
 * from its flicker step.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The fire salamander blows into a tube as far as the player wants: so often everything is made at once, and so high burn all fires below.</summary>
internal sealed class SalamanderStove : Component
{
    public const float Height = 132;

    /// <summary>Where the tube ends, from the page's left and right edge.</summary>
    private const float TubeStart = 236;
    private const float TubeEnd = 124;
    /// <summary>
    /// Create uses this height for both the tube's picture and the slider, and puts both 58 below
    /// the top edge, so that the fire stays inside the glass.
    /// </summary>
    private const float TubeHeight = 40;
    private const float Knob = 46;
    /// <summary>
    /// Measured downwards from the top edge. The salamander is placed at 110 and the ledge is
    /// painted from 106 to 119, so both move together when this changes.
    /// </summary>
    private const float Ledge = 112;

    /// <summary>From the page's right edge: from here a pipe leads down to all vessels.</summary>
    private const float Pipe = 328;

    private const double SecondsToBlink = 0.13;
    private const double BetweenBlinks = 4.6;

    private static readonly PanelStyle KnobLook = new()
    {
        Fill = SKColors.White, FillBottom = SKColor.Parse("#D9D0F7"), Corners = Knob / 2, Shadow = new SKColor(0x20, 0, 0x30, 0x90), ShadowBlur = 7, ShadowDrop = 3,
    };

    /// <summary>
    /// Lies at the same place and size as the salamander, so that the closed lids fall on its eyes.
    /// It starts hidden, and only OnUpdate shows it.
    /// </summary>
    private readonly PaintedThing _lids = new() { Id = "things/keepers/salamander-lids", CatchesPointer = false };
    private readonly Breath _breath = new() { CatchesPointer = false };
    private Liveliness _pace = new(12);
    private double _nextBlink;

    /// <summary>
    /// Fire and knob are handed to the slider here but get their place in the scene only in Create,
    /// which therefore relies on both being set. The knob lets the pointer through, so that the
    /// slider below it gets the drag. The fire begins 20 left of the track, nearer to the mouth.
    /// </summary>
    public SalamanderStove() => Slider = new Slider
    {
        IsWhole = true,
        Fill = new SceneObject("Breath", _breath).Fill(-20, 6, 0, 6),
        Handle = new SceneObject("Knob", new Panel(KnobLook) { CatchesPointer = false }).Size(Knob, Knob).At(Anchor.Center),
    };

    public Slider Slider { get; }

    /// <summary>As wide as the page.</summary>
    public SceneObject Create(Label amount)
    {
        // The track is shorter than the tube by this much at either end, which keeps the knob, 23
        // to each side of its middle, from sticking out: the track begins at 262, so the knob
        // reaches back to 239, and the tube's picture begins at 232.
        const float inset = 26;
        // The cached painters are static and get nothing but the size, so they must not depend on
        // anything that changes while the stove is shown.
        return new SceneObject("Stove", this, new Drawing(static (painter, bounds) => painter.Cached(nameof(SalamanderStove), bounds, DrawWall)))
        {
            new Glow(SKColor.Parse("#FF8A50").WithAlpha(0x88)).Create(150).At(Anchor.TopLeft, TubeStart - 150, 70),
            new SceneObject("Salamander", new PaintedThing { Id = "things/keepers/salamander", CatchesPointer = false }).Size(2, 2).At(Anchor.TopLeft, 124, -Ledge + 2),
            new SceneObject("Lids", _lids).Size(2, 2).At(Anchor.TopLeft, 124, -Ledge + 2).Hidden(),
            new SceneObject("Tube", new Drawing(static (painter, bounds) => painter.Cached("Tube of the breath", bounds, DrawTube)) { CatchesPointer = false })
                .FillTop(TubeHeight, 58, TubeStart - 4, TubeEnd - 4),
            new SceneObject("How Many", Slider)
            {
                // At both ends half of the knob stands over the tube's end, and is to be grabbed there, too.
                new SceneObject("Reach", new HitArea()).Fill(-Knob / 2, 0, -Knob / 2, 0),
                Slider.Fill!,
                Slider.Handle!,
            }.FillTop(TubeHeight, 58, TubeStart + inset, TubeEnd + inset),
            new SceneObject("Amount", amount).Size(112, 54).At(Anchor.TopRight, -6, -51),
        };
    }

    protected override void OnEnable()
    {
        _pace.Begin();
        // The wait starts anew each time the stove is enabled, so a blink time left from before
        // does not count.
        _nextBlink = Time.UnscaledNow + BetweenBlinks;
    }

    protected override void OnUpdate()
    {
        if (!_pace.IsDue(out var strength))
            return;
        if (strength > 0)
            _breath.Flicker();
        var now = Time.UnscaledNow;
        // With a strength of zero the flame stands still and the lids stay hidden, but the blink
        // times below move on. If no due update falls into the 0.13 seconds, that blink is left
        // out.
        _lids.SceneObject.ChangeActive(strength > 0 && now >= _nextBlink && now < _nextBlink + SecondsToBlink);
        // Counted from now and not from the planned time, so a long pause is not made up for by
        // several blinks. If a blink was planned for 10.0 and this runs at 10.14, the next one
        // comes at 14.74.
        if (now >= _nextBlink + SecondsToBlink)
            _nextBlink = now + BetweenBlinks;
    }

    private static void DrawWall(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#1C1050"), SKColor.Parse("#2A1A68")], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), paint);
        // A shader would take the place of the paint's colour, and each brick needs its own.
        paint.Shader = null;
        const float high = 33;
        for (var row = 0; row * high < size.Height; row++)
        {
            // Odd rows begin half a brick further left, at -44, so that the joints are staggered
            // and no gap is left at the edge.
            for (var x = row % 2 * -44f; x < size.Width; x += 88)
            {
                // The remainder comes out as 0 or 2, so the bricks alternate between an alpha of
                // 56 and 80. In the first row, x = 0 gives 0 and 56, and x = 88 gives 10 % 4 = 2
                // and 80.
                paint.Color = SKColor.Parse("#4A3492").WithAlpha((byte)(0x38 + (((row * 7) + ((int)x / 44 * 5)) % 4 * 0x0C)));
                canvas.DrawRoundRect(SKRect.Create(x + 2, (row * high) + 2, 84, high - 4), 7, 7, paint);
            }
        }

        // The ledge that it lies on, and the way of the heat to what is below.
        paint.Color = SKColors.Black;
        // The paint was set to an opaque colour first, because its alpha also weakens a shader;
        // with the alpha of the last brick the ledge would be almost invisible.
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, Ledge - 6), new SKPoint(0, Ledge + 10),
            [SKColor.Parse("#A487FF"), SKColor.Parse("#5A41B8")], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(new SKRect(-10, Ledge - 6, TubeStart - 10, Ledge + 7), 5, 5, paint);
        // The pipe starts at 88, behind the tube that ends at 98, so no gap shows between them.
        // The collar from 96 to 108 covers the joint.
        DrawPipe(canvas, new SKRect(size.Width - Pipe - 9, 88, size.Width - Pipe + 9, size.Height));
        DrawCopper(canvas, new SKRect(size.Width - Pipe - 14, 96, size.Width - Pipe + 14, 108));
    }

    /// <summary>Copper that stands upright.</summary>
    internal static void DrawPipe(SKCanvas canvas, SKRect place)
    {
        // The gradient runs across the pipe with its brightest point at 0.3 of the width, which
        // makes the flat rectangle look round.
        using var copper = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(place.Left, 0), new SKPoint(place.Right, 0),
                [SKColor.Parse("#6A2E22"), SKColor.Parse("#E8A070"), SKColor.Parse("#B05A3A"), SKColor.Parse("#5A2418")], [0, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(place, copper);
    }

    private static void DrawCopper(SKCanvas canvas, SKRect place)
    {
        using var copper = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom),
                [SKColor.Parse("#F0B080"), SKColor.Parse("#B8603C"), SKColor.Parse("#7A3424")], SKShaderTileMode.Clamp),
        };
        canvas.DrawRoundRect(place, 4, 4, copper);
    }

    private static void DrawTube(SKCanvas canvas, SKSize size)
    {
        using var glass = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#140A3A").WithAlpha(0xD8) };
        var tube = new SKRect(8, 2, size.Width - 8, size.Height - 2);
        canvas.DrawRect(tube, glass);
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1.8f, Color = SKColor.Parse("#A99AE0").WithAlpha(0xA0) };
        canvas.DrawRect(tube, rim);
        using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x48) };
        canvas.DrawLine(24, 9, size.Width - 26, 9, shine);
        // The rings are painted last, as they cover the open ends of the glass, which begins 8
        // from the edge and so lies 10 deep under a ring of 18.
        DrawCopper(canvas, new SKRect(0, -3, 18, size.Height + 3));
        DrawCopper(canvas, new SKRect(size.Width - 18, -3, size.Width, size.Height + 3));
    }

    /// <summary>Fire from the mouth to the knob.</summary>
    private sealed class Breath : Graphic
    {
        private const int Flickers = 8;

        private int _flicker;

        /// <summary>
        /// Counts from 0 to 7 and starts again. As each step is an eighth of a full turn in Draw,
        /// going from 7 to 0 is a step like the others and the flame does not jump.
        /// </summary>
        public void Flicker() => Set(ref _flicker, (_flicker + 1) % Flickers);

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // From the widest and darkest tongue to the narrowest and brightest. The order
            // matters, as each one is painted over the one before.
            foreach (var (color, share, seed) in (ReadOnlySpan<(string, float, float)>)[
                ("#FF6A1E", 0.98f, 0), ("#FFA62E", 0.72f, 1.7f), ("#FFDE6A", 0.46f, 3.1f), ("#FFF9D8", 0.22f, 4.4f)])
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(bounds.Left, bounds.MidY);
                // Runs along the upper edge from left to right, then along the lower edge back to
                // the left, so that the outline closes without crossing itself.
                for (var side = -1; side <= 1; side += 2)
                {
                    for (var i = 0; i <= 24; i++)
                    {
                        var at = side < 0 ? i / 24f : 1 - (i / 24f);
                        var x = bounds.Left + (at * bounds.Width);
                        // It leaves the mouth narrow.
                        var wide = bounds.Height / 2 * share * Math.Min(1, 0.4f + ((x - bounds.Left) / 60));
                        // The sine varies the width between 0.72 and 1 of what is allowed, so the
                        // flame never leaves its bounds in height. Subtracting the flicker moves
                        // the waves away from the mouth; side and seed shift them so that the
                        // edges are not mirrored and the tongues not alike. The width itself
                        // starts at 0.4 and is full 36 from the mouth.
                        outline.LineTo(x, bounds.MidY + (side * wide * (0.86f + (0.14f * MathF.Sin((x * 0.09f) + seed + side - (_flicker * MathF.Tau / Flickers))))));
                    }
                }

                outline.Close();
                using var flame = outline.Detach();
                painter.Path(flame, SKColor.Parse(color));
            }
        }
    }
}
