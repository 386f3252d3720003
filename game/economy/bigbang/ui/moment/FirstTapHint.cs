/*
 * Points a hand, with spreading rings and two lines of text, at a fixed spot in the world until
 * the player acts. ShowAfter builds the objects and hands them to Scenes; from then on OnUpdate
 * fades the whole group, moves its parts along with the world and has DrawRings paint again. The
 * two events only set a flag, and OnUpdate destroys the object once the group has faded out. The
 * static IsShown, kept by OnEnable and OnDisable, holds back a second hint.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>After the first few big bangs: the world is empty, and a tap on the light in its sea is what begins everything again.</summary>
internal sealed class FirstTapHint : Component
{
    private const uint LastBang = 3;
    /// <summary>
    /// The widest ring has a radius of 152 and half a pen of 2.25, so it just fits into half of
    /// this.
    /// </summary>
    private const float Size = 320;
    private const double SecondsOfRing = 1.4;
    private const float SecondsToFade = 0.3f;

    /// <summary>Where the first spark of life shines in the young world.</summary>
    private const float SparkHeight = 836;

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Drawing _rings;
    private readonly SceneObject _hand = Look.Icon("point down", 84, "Hand");
    private Pace _pace = new(24);
    private bool _isDone;

    private FirstTapHint() => _rings = new Drawing(DrawRings) { CatchesPointer = false };

    /// <summary>Nobody else points at anything meanwhile.</summary>
    public static bool IsShown { get; private set; }

    public static void ShowAfter(uint bangs)
    {
        // IsShown stays true while the hint is faded out and waiting, so a second call is refused
        // then too.
        if (bangs > LastBang || IsShown)
            return;
        var hint = new FirstTapHint();
        Scenes.Keep(new SceneObject("First Tap", new Canvas { OverridesSorting = true, Order = 5 }, hint._group, hint)
        {
            new SceneObject("Rings", hint._rings) { hint._hand }.Size(Size, Size).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f),
            Look.Translated("FIRST_TAP", Look.Floating with { Size = 42, Color = SKColors.White, Outline = 7 }, "Words").Size(680, 56).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f),
            Look.Translated("FIRST_TAP_WHY", Look.Amount with { Size = 25, Color = Look.Gold, Align = TextAlign.Center, Outline = 5 }, "Why").Size(680, 36).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f),
        }.Fill());
    }

    protected override void OnEnable()
    {
        IsShown = true;
        Listen(EventManager.OnEnergyAnimationLaunched, _ => _isDone = true);
        Listen(EventManager.OnBigBangStarted, () => _isDone = true);
    }

    protected override void OnDisable() => IsShown = false;

    protected override void OnUpdate()
    {
        // It waits for whoever speaks, and for a page to close.
        var isSeen = !_isDone && !NpcsManager.IsAnybodySpeaking && !GameMaster.PopupManager.IsAnythingOpened() && GameMaster.SceneManager.GetCurrentGameScene() == null;
        _group.Alpha += (isSeen ? 1 : -1) * Time.UnscaledDelta / SecondsToFade;
        if (_isDone && _group.Alpha <= 0)
        {
            SceneObject.Destroy();
            return;
        }

        // The fade above runs on every update; only placing and redrawing wait for the pace.
        if (!isSeen || WorldView.Current is not { } world || !_pace.IsDue())
            return;
        var at = world.PlaceOf(new(0, SparkHeight));
        Place("Rings", 0);
        Place("Words", 230);
        Place("Why", 186);
        // Shares clock and period with the rings: dip is 1 as a new ring starts, with the hand at
        // -90, and 0 half a period later, at -78.
        var dip = 0.5f + (0.5f * MathF.Cos((float)(Time.UnscaledNow / SecondsOfRing % 1) * MathF.Tau));
        _hand.At(Anchor.Center, 62, -78 - (12 * dip));
        _hand.Box.Rotation = 150;
        _rings.Redraw();

        void Place(string name, float up) => SceneObject.Find(name)!.Box.Position = at + new Vector2(0, up);
    }

    private static void DrawRings(Painter painter, SKRect bounds)
    {
        painter.Cached(nameof(FirstTapHint), SKRect.Create(bounds.MidX - 120, bounds.MidY - 120, 240, 240), static (canvas, size) =>
        {
            using var light = new SKPaint { Shader = SKShader.CreateRadialGradient(new(size.Width / 2, size.Height / 2), size.Width / 2,
                [SKColors.White, SKColors.White.WithAlpha(0xF0), SKColor.Parse("#F0FFB0").WithAlpha(0x90), SKColor.Parse("#A0FFC0").WithAlpha(0)], [0, 0.28f, 0.5f, 1], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(size.Width / 2, size.Height / 2, size.Width / 2, light);
        });
        var grown = (float)(Time.UnscaledNow / SecondsOfRing % 1);
        for (var i = 0; i < 3; i++)
        {
            // When grown falls back to 0, each ring goes on where the next one was, so nothing
            // jumps, and one ring lives for 4.2 seconds. It is invisible at both ends and
            // brightest at a share of 1/6.
            var share = (grown + i) / 3;
            painter.Circle(bounds.MidX, bounds.MidY, 66 + (86 * share), SKColor.Parse("#F4FFE8").WithAlpha((byte)(235 * (1 - share) * Math.Min(1, share * 6))), 4.5f);
        }
    }
}
