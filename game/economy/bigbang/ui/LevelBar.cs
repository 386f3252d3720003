/*
 * Draws a bar that fills from the player's present level towards the next one, with a badge at
 * each end. Show stores a LevelGain and the share of it that stands already, and either paints it
 * at once or starts a tween. The tween calls Grow, which moves the gold and raises Reached at the
 * step that carries it over the amount needed; from then on the right badge is drawn with rays,
 * after a short jump that OnUpdate keeps repainting.
 */
using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The way from one level to the next: violet is what the player has already, gold what a big bang adds. The badges at its ends are the
/// level now and the one that it would reach.
/// </summary>
internal sealed class LevelBar : Graphic
{
    public const float Width = 568;
    public const float Height = 46;

    private const float Badge = 31;
    private const float NextBadge = 33;
    private const float ReachedBadge = 38;
    private const int Spikes = 16;
    private const double SecondsToJump = 0.3;
    private const double LargestExact = 1e7;

    private static readonly TextStyle Amounts = Look.Amount with { Size = 24, Align = TextAlign.Center, Outline = 5, OutlineColor = SKColor.Parse("#1A0C4A") };
    private static readonly TextStyle Number = Look.Amount with { Size = 27, Align = TextAlign.Center, Outline = 3, OutlineColor = new SKColor(0x10, 0x20, 0x30, 0x90) };
    private static readonly PanelStyle Track = new() { Fill = SKColor.Parse("#170A40"), Border = SKColor.Parse("#9B7CF0"), BorderWidth = 2.5f, Corners = 8 };
    private static readonly PanelStyle Owned = new() { Fill = SKColor.Parse("#A47CF2"), FillBottom = SKColor.Parse("#5A3AC4"), Corners = 2 };
    private static readonly PanelStyle Gained = new() { Fill = SKColor.Parse("#FFE48A"), FillBottom = SKColor.Parse("#F7A524"), Corners = 2 };

    private LevelGain _gain = new(1, 2, 0, 0, 1);
    private float _shown = 1;
    private double _jumpSince = double.NegativeInfinity;
    private Tween? _growth;

    public LevelBar() => CatchesPointer = false;

    /// <summary>The gold has come to the end for the first time.</summary>
    public Action? Reached { get; init; }

    /// <summary>Shows a gain at once, or lets the gold grow to it from where it stands.</summary>
    /// <param name="from">How much of the gain stands there already, from 0 to 1.</param>
    public void Show(LevelGain gain, float from = 1, float delay = 0, float seconds = 0)
    {
        // The old tween goes without its OnFinished: that would call Grow(1) and could raise
        // Reached for a gain that is just being replaced.
        _growth?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _growth = null;
        Set(ref _gain, gain);
        // Set directly and not through Grow, so a gain shown at once doesn't raise Reached, even
        // when it is enough for the next level.
        Set(ref _shown, seconds > 0 ? from : 1);
        if (seconds <= 0 || gain.Gain <= 0)
            return;
        // The closing Grow(1) leaves the gold exactly at its end, whatever the last step gave. It
        // doesn't raise Reached a second time, because Grow compares with the state before.
        _growth = new TweenFloat(Grow, from, 1) { Creator = this, Delay = delay, Time = seconds, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => Grow(1) };
        _growth.Play();
    }

    protected override void OnUpdate()
    {
        // The extra 0.1 s gives the badge a frame at its resting size after the jump. Before the
        // first jump _jumpSince is minus infinity, so nothing is repainted.
        if (Time.UnscaledNow - _jumpSince < SecondsToJump + 0.1)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Panel(bounds, Track);
        var inside = SKRect.Inflate(bounds, -4, -6);
        // Both are shares of the bar. With 6000 there, 3000 to gain, 12000 needed and half shown,
        // violet ends at 0.5 and gold at 0.625; more than needed stops at 1. At the top level the
        // whole bar is gold, and Needed isn't used.
        var (before, now) = _gain.IsTop ? (0f, 1f) : ((float)Math.Min(1, _gain.Before / _gain.Needed), (float)Math.Min(1, (_gain.Before + (_gain.Gain * _shown)) / _gain.Needed));
        var (from, to) = (inside.Left + (inside.Width * before), inside.Left + (inside.Width * now));
        if (from > inside.Left + 1)
            painter.Panel(new SKRect(inside.Left, inside.Top, from, inside.Bottom), Owned);
        if (to > from + 1)
            DrawGain(painter, new SKRect(from, inside.Top, to, inside.Bottom));
        // 60 free units at each side keep the text clear of the badges, which stand on the ends of
        // the bar and reach out beyond its bounds.
        painter.Text(TextLayout.Get(TextNow(), Amounts, bounds.Width - 120), new SKRect(bounds.Left + 60, bounds.Top, bounds.Right - 60, bounds.Bottom));

        painter.Circle(bounds.Left, bounds.MidY, Badge, SKColors.White);
        painter.Circle(bounds.Left, bounds.MidY, Badge - 3, SKColor.Parse("#2FA868"));
        DrawNumber(painter, bounds.Left, bounds.MidY, _gain.Level, 1);
        if (!_gain.IsTop)
            DrawNext(painter, bounds.Right, bounds.MidY);
    }

    /// <summary>"12 420 / 12 000", as long as such numbers can be read.</summary>
    public static string Exact(double amount) => amount < LargestExact ? StringFormat.Grouped(amount + 0.001) : StringFormat.FormatCurrency(amount);

    private string TextNow() => _gain.IsTop ? GameManager.Language.Get("I_AVATAR_MAX_LEVEL_REACHED") : $"{Exact(_gain.Before + (_gain.Gain * _shown))} / {Exact(_gain.Needed)}";

    private void Grow(float share)
    {
        // Has to be read before _shown changes, as IsReached is worked out from it: just the step
        // across the limit starts the jump and raises Reached, and a start beyond it raises
        // nothing.
        var hadReached = IsReached;
        Set(ref _shown, share);
        if (hadReached || !IsReached)
            return;
        _jumpSince = Time.UnscaledNow;
        Reached?.Invoke();
    }

    private bool IsReached => _gain.IsNewLevel && _gain.Before + (_gain.Gain * _shown) >= _gain.Needed;

    private static void DrawGain(Painter painter, SKRect place)
    {
        painter.Panel(place, Gained);
        // The gold glitters, and its end glows.
        for (var i = 0; i < place.Width / 9; i++)
        {
            // Wrapped multiples spread the dots without chance. In 90 units i = 1 lies at 61.8 and
            // i = 2 at 123.6 - 90 = 33.6; y stays 4 inside both edges.
            var (x, y) = (place.Left + (i * 61.8f % place.Width), place.Top + 4 + (i * 41.4f % (place.Height - 8)));
            painter.Circle(x, y, 1.2f + (i * 0.73f % 1.6f), SKColor.Parse("#FFFBE0").WithAlpha(0xC0));
        }

        painter.Spark(SKRect.Create(place.Right - 22, place.MidY - 22, 44, 44), SKColor.Parse("#FFF0B0"));
    }

    private void DrawNext(Painter painter, float x, float y)
    {
        if (!IsReached)
        {
            painter.Circle(x, y, NextBadge, SKColor.Parse("#8A70D8"));
            painter.Circle(x, y, NextBadge - 3, SKColor.Parse("#3C2888"));
            DrawNumber(painter, x, y, _gain.Next, 1);
            return;
        }

        // It jumps when the gold arrives.
        var since = (Time.UnscaledNow - _jumpSince) / SecondsToJump;
        // Half a sine: 1 at the start, 1.25 after 0.15 s, 1 again at the end. Without a jump since
        // is infinite and the size 1.
        var size = since is >= 0 and < 1 ? 1 + (0.25f * MathF.Sin((float)since * MathF.PI)) : 1;
        var radius = ReachedBadge * size;
        // The rays keep their square during the jump, so one picture serves each frame.
        painter.Cached((nameof(LevelBar), "Rays"), SKRect.Create(x - 64, y - 64, 128, 128), DrawSpikes);
        painter.Circle(x, y, radius, SKColor.Parse("#FFFBE8"));
        painter.Circle(x, y, radius - 3.5f, SKColor.Parse("#FFB93C"));
        painter.Circle(x, y - 3, radius - 9, SKColor.Parse("#FFC95C"));
        DrawNumber(painter, x, y, _gain.Next, 1.22f * size);
    }

    private void DrawNumber(Painter painter, float x, float y, int level, float size)
    {
        // As beside the player's face: "41", then "+1".
        var number = _gain.IsExtra && level == 0 ? GameManager.Player.GetCurrentLevel() : level;
        // Rounding keeps the jump to a few whole text sizes, from 33 to 41.
        var text = TextLayout.Get((_gain.IsExtra && level > 0 ? "+" : "") + number.ToString(CultureInfo.InvariantCulture),
            Number with { Size = MathF.Round(Number.Size * size), SmallestSize = 14 }, 54);
        painter.Text(text, SKRect.Create(x - 27, y - 27, 54, 54));
    }

    private static void DrawSpikes(SKCanvas canvas, SKSize size)
    {
        var (middle, reach) = (new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2);
        using (var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, reach,
                [SKColor.Parse("#FFC850"), SKColor.Parse("#FFB040").WithAlpha(0x70), SKColor.Parse("#FF9A40").WithAlpha(0)], [0.4f, 0.68f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawCircle(middle, reach, glow);
        using var outline = new SKPathBuilder();
        for (var i = 0; i < Spikes; i++)
        {
            // Long and short spikes take turns. Their feet lie at the resting badge's radius, 0.13
            // of a step or about 3 degrees to each side, so they seem to grow out of its edge.
            var length = reach * (i % 2 == 0 ? 0.92f : 0.78f);
            Corner(i - 0.13f, ReachedBadge, isFirst: true);
            Corner(i, length, isFirst: false);
            Corner(i + 0.13f, ReachedBadge, isFirst: false);
            outline.Close();
        }

        using var spikes = outline.Detach();
        using var light = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF0B4") };
        canvas.DrawPath(spikes, light);

        void Corner(float number, float distance, bool isFirst)
        {
            var (sin, cos) = MathF.SinCos(number / Spikes * MathF.Tau);
            var at = new SKPoint(middle.X + (cos * distance), middle.Y + (sin * distance));
            if (isFirst)
                outline.MoveTo(at);
            else
                outline.LineTo(at);
        }
    }
}
