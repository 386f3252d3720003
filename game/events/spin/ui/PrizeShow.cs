using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>What was won leaves the wheel: it jumps towards the player, hangs in the light for a moment and flies to the counters.</summary>
internal sealed class PrizeShow : Graphic
{
    public const double SecondsBetween = 0.15;

    private const double SecondsOfJump = 0.4;
    private const double SecondsOfFlight = 0.5;
    private const float Largest = 286;
    private const int InRow = 5;
    private const int RowHeight = 152;
    private const float LightReach = 320;
    private const int Rays = 16;

    private static readonly (float X, float Y, float Size)[] Stars = [(-166, -104, 26), (170, -116, 34), (-186, 28, 16), (190, 40, 20), (-96, -148, 14)];

    private static readonly TextStyle AmountOfOne = Look.Floating with { Size = 92, Outline = 12, Shadow = 4, Color = SKColors.White };
    private static readonly TextStyle AmountOfMany = Look.Floating with { Size = 32, Outline = 6, Color = SKColors.White };

    private List<Item> _items = [];
    private double _start;
    private double _flight;
    private int _heard;
    private Pace _twinkling = new(12);
    private Action? _onOver;

    public bool IsShowing => _items.Count > 0;

    /// <summary>Where the prizes come from: the place below the pointer, from the middle of the rectangle, downwards.</summary>
    public SKPoint From { get; set; }

    /// <summary>Where a single one hangs, likewise.</summary>
    public SKPoint To { get; init; }

    public double SecondsOfRest { get; init; } = 1.6;

    /// <summary>A single one hangs in a light of its own.</summary>
    public bool IsLit { get; init; }

    /// <param name="items">In the order in which they come out.</param>
    public void Show(IEnumerable<Item> items, Action onOver)
    {
        End();
        (_items, _start, _heard, _onOver) = ([.. items], Time.UnscaledNow, 0, onOver);
        _flight = _start + SecondsOfJump + (SecondsBetween * (_items.Count - 1)) + SecondsOfRest;
        MarkDirty();
    }

    /// <summary>The player has seen enough.</summary>
    public void Hurry() => _flight = Math.Min(_flight, Math.Max(Time.UnscaledNow, _start + SecondsOfJump + (SecondsBetween * (_items.Count - 1))));

    public void End()
    {
        if (!IsShowing)
            return;
        _items = [];
        MarkDirty();
        _onOver?.Invoke();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        CatchesPointer = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _items = [];
    }

    protected override void OnUpdate()
    {
        if (!IsShowing)
            return;
        var now = Time.UnscaledNow;
        if (_heard < _items.Count && now >= _start + (_heard * SecondsBetween))
        {
            _heard++;
            AudioManagerBehaviour.PlayRewardClip();
        }

        var isResting = now > _start + SecondsOfJump + (SecondsBetween * _items.Count) && now < _flight;
        if (!isResting || _twinkling.IsDue())
            MarkDirty();
        if (now >= _flight + SecondsOfFlight)
            End();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var now = Time.UnscaledNow;
        var flown = (float)Math.Clamp((now - _flight) / SecondsOfFlight, 0, 1);
        var strength = (float)Math.Clamp((now - _start) / SecondsOfJump, 0, 1) * (1 - flown);
        if (_items.Count > 1)
            DrawShade(painter, bounds, strength);
        else if (IsLit && IsShowing)
            DrawLight(painter, bounds, strength);
        for (var i = 0; i < _items.Count; i++)
        {
            var jump = (float)Math.Clamp((now - _start - (i * SecondsBetween)) / SecondsOfJump, 0, 1);
            if (jump > 0)
                DrawPrize(painter, bounds, i, jump, flown);
        }

        if (_items.Count != 1 || now < _start + SecondsOfJump || now > _flight)
            return;
        TwinklingStars.Draw(painter, bounds.MidX + To.X, bounds.MidY + To.Y, Stars);
    }

    /// <summary>Many can only be told apart before something calm.</summary>
    private void DrawShade(Painter painter, SKRect bounds, float strength)
    {
        var rows = (_items.Count + InRow - 1) / InRow;
        painter.Fill(SKRect.Create(bounds.MidX - 344, bounds.MidY + From.Y - 32, 688, (rows * RowHeight) + 10), Look.Night.WithAlpha((byte)(0xB0 * strength)), 34);
    }

    private void DrawLight(Painter painter, SKRect bounds, float strength)
    {
        var opacity = painter.Opacity;
        painter.Opacity = opacity * strength;
        painter.Cached((nameof(PrizeShow), "light"), SKRect.Create(bounds.MidX + To.X - LightReach, bounds.MidY + To.Y - LightReach, 2 * LightReach, 2 * LightReach), static (canvas, size) =>
        {
            var middle = new SKPoint(size.Width / 2, size.Height / 2);
            using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, LightReach, [SKColor.Parse("#FFE9A8").WithAlpha(0xE8), SKColor.Parse("#FFC860").WithAlpha(0x90), SKColor.Parse("#FF9A50").WithAlpha(0x30), SKColor.Parse("#FF9A50").WithAlpha(0)], [0, 0.3f, 0.62f, 1], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(middle, LightReach, glow);
            using var light = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(middle, LightReach, [SKColor.Parse("#FFF4CC").WithAlpha(0xB0), SKColor.Parse("#FFE49A").WithAlpha(0x60), SKColor.Parse("#FFD070").WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
            for (var i = 0; i < Rays; i++)
            {
                using var outline = new SKPathBuilder();
                outline.MoveTo(middle);
                foreach (var side in (ReadOnlySpan<float>)[-0.23f, 0.23f])
                {
                    var (sin, cos) = MathF.SinCos((i + side) / Rays * MathF.Tau);
                    outline.LineTo(middle + new SKSize(sin * LightReach, -cos * LightReach));
                }

                outline.Close();
                using var ray = outline.Detach();
                canvas.DrawPath(ray, light);
            }
        });
        painter.Opacity = opacity;
    }

    private void DrawPrize(Painter painter, SKRect bounds, int index, float jump, float flight)
    {
        var isOne = _items.Count == 1;
        var (size, style) = isOne ? (Largest, AmountOfOne) : (104, AmountOfMany);
        var place = isOne ? new SKPoint(bounds.MidX + To.X, bounds.MidY + To.Y) : new SKPoint(bounds.MidX + (((index % InRow) - ((InRow - 1) / 2f)) * 132), bounds.MidY + From.Y + 44 + (index / InRow * RowHeight));
        var grown = Curves.Spring(jump);
        var flown = flight * flight;
        var (x, y) = (Mix(bounds.MidX + From.X, place.X, Curves.EaseOut(jump)), Mix(bounds.MidY + From.Y, place.Y, Curves.EaseOut(jump)));
        (x, y) = (Mix(x, bounds.MidX, flown), Mix(y, bounds.Top + 150, flown));
        var scale = (0.3f + (0.7f * grown)) * (1 - (0.85f * flown));
        var (canvas, opacity) = (painter.Canvas, painter.Opacity);
        painter.Opacity *= 1 - (0.6f * flown);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        var item = _items[index];
        painter.Picture(PictureStore.Current.Get(item.Graphic, size * painter.Scale), SKRect.Create(-size / 2, -size / 2, size, size));
        var amount = ItemIcon.AmountOf(item) is { Length: > 0 } text ? "+" + text.TrimStart('x') : "+1";
        var written = TextLayout.Get(amount, style);
        painter.Text(written, -written.Width / 2, (size * 0.3f) - (written.Height / 4));
        canvas.Restore();
        painter.Opacity = opacity;
    }

    private static float Mix(float from, float to, float share) => from + ((to - from) * share);
}
