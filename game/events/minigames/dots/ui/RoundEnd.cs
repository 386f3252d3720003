/*
 * The screen after a round, with one scene for a win and one for a loss, under shared labels and a
 * shared button. Create builds it hidden; ShowWon or ShowLost fills in the texts and figures and,
 * through Begin, switches to the right scene and fades it in. After a loss the dream stays at
 * scale zero until the sleepers report that they have landed. The button leads to GoOn, which
 * calls onNext at once after a win, but only after the waking animation following a loss.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>How a round ends: the cells have become somebody, or they sleep and dream of it.</summary>
internal sealed class RoundEnd : Component
{
    private const float DreamSize = 0.47f;
    /// <summary>
    /// The distance from the dream's upper edge to the middle of the large bubble, which DrawBubble
    /// puts at y = 214.
    /// </summary>
    private const float RadiusOfDream = 214;
    private const float MiddleOfAnimal = 26;

    /// <summary>The words above it, and those who dream it below.</summary>
    private const float AroundDream = 676;

    private readonly Label _level = new("", Look.Heading with { Align = TextAlign.Center, Color = SKColor.Parse("#D8F4F0"), Outline = 3 });
    private readonly Label _header = new("", Look.Title with { Size = 46, Outline = 4, Shadow = 3, SmallestSize = 26 });
    private readonly Label _nextText = new("", Look.ButtonText with { Size = 32, SmallestSize = 18 });
    private readonly CellAnimalView _animal = new();
    private readonly CellAnimalView _dreamt = new();
    private readonly SleepingCells _sleepers = new();
    private readonly GoalCards _goals = new();
    private readonly CanvasGroup _group = new();
    private readonly SceneObject _won = new SceneObject("Won").Fill();
    private readonly SceneObject _lost = new SceneObject("Lost").Fill();
    private readonly SceneObject _snoring = new SceneObject("Snoring").Fill();
    private readonly Button _next;
    private readonly Action _onNext;
    private readonly SceneObject _round;
    /// <summary>
    /// Set in Create, which must therefore run before ShowLost and GoOn.
    /// </summary>
    private SceneObject _dream = null!;

    /// <param name="round">What lies behind, and is switched off once nothing of it can be seen.</param>
    public RoundEnd(SceneObject round, Action onNext) => (_round, _onNext, _next) = (round, onNext, new Button(GoOn) { Look = Look.Green });

    public SceneObject Create()
    {
        _won.Add(Sea.Festive());
        _won.Add(new SceneObject("Animal", _animal).Size(2, 2).At(Anchor.Center));
        _won.Add(new SceneObject("Stars", new Drawing(DrawStars) { CatchesPointer = false }).Size(720, 560).At(Anchor.Center, 0, 190));

        _dream = new SceneObject("Dream", new Drawing(DrawBubble) { CatchesPointer = false })
        {
            new SceneObject("Dreamt of", _dreamt, new CanvasGroup { Alpha = 0.52f, BlocksRaycasts = false }).Size(2, 2).At(Anchor.Top),
        }.Size(428, 560).At(Anchor.Top, 0, -186).PivotAt(0.5f, 0);
        // The animal is shrunk as a whole, so its offsets have to be multiplied by the same
        // factor, as ShowLost does.
        _dreamt.Box.Scale = new Vector2(DreamSize);
        _lost.Add(Sea.ByNight());
        _lost.Add(new SceneObject("Ground", new Drawing(DrawGround) { CatchesPointer = false }).FillBottom(372));
        _snoring.Add(Look.Icon("asleep", 64).At(Anchor.Top, 282, -674));
        _snoring.Add(Look.Icon("asleep", 44).At(Anchor.Top, -268, -750));
        // They sleep on the ground, however high the window is.
        _lost.Add(new SceneObject("Night")
        {
            _dream, new SceneObject("Sleepers", _sleepers).Size(720, 230).At(Anchor.Top, 0, -736), _snoring, _goals.Create(10).Size(700, 114).At(Anchor.Top, 0, -970),
        }.Size(720, 1280).At(Anchor.Bottom));

        // One button serves both endings; Begin and the two Show methods give it its state and its
        // text.
        var button = new SceneObject("Next", new Panel(Look.Green.Normal), _next) { new SceneObject("Text", _nextText).Fill(16, 2, 16, 8) }.Size(440, 112).At(Anchor.Bottom, 0, 66);
        return new SceneObject("End", _group, this)
        {
            _won, _lost,
            new SceneObject("Level", _level).FillTop(34, 42, 80, 80),
            new SceneObject("Header", _header).FillTop(62, 76, 30, 30),
            button,
        }.Fill().Hidden();
    }

    public void ShowWon(int level, IReadOnlyList<(Vector2, int)> cells)
    {
        Begin(level, isWon: true);
        _header.Text = GameManager.Language.Get("DOTS_WON");
        _nextText.Text = GameManager.Language.Get("DOTS_NEXT_LEVEL", level + 1);
        var animal = CellAnimal.OfLevel(level);
        // Each animal has its own middle, which is added so that figures of different shapes sit
        // at the same height.
        _animal.Box.Position = new Vector2(0, MiddleOfAnimal + animal.Middle);
        _animal.Show(animal, cells);
    }

    public void ShowLost(int level, List<CellGoal> goals, IReadOnlyList<(Vector2, int)> cells)
    {
        Begin(level, isWon: false);
        _header.Text = GameManager.Language.Get("DOTS_LOST");
        _nextText.Text = GameManager.Language.Get("DOTS_TRY_AGAIN");
        _goals.Show(goals, isOver: true);
        _sleepers.Show(cells);
        var animal = CellAnimal.OfLevel(level);
        // Moves the animal from the dream's upper edge down to the middle of the bubble. A middle
        // of 100 gives 47 - 214 = -167.
        _dreamt.Box.Position = new Vector2(0, (animal.Middle * DreamSize) - RadiusOfDream);
        _dreamt.Show(animal, null);
        // The dream and the snoring are left over from an earlier loss, so they are hidden until
        // Landed brings them back.
        _dream.Box.Scale = Vector2.Zero;
        _snoring.SetActive(false);
    }

    /// <summary>
    /// The handlers are attached here once, and not in the Show methods, where they would pile up
    /// with each round.
    /// </summary>
    protected override void OnCreate()
    {
        _animal.Closed += static () => AudioManagerBehaviour.PlayLevelUp();
        _sleepers.Landed += () =>
        {
            CellSounds.PlayMerge();
            _snoring.SetActive(true);
            // In a low window it is smaller: the words above it stay.
            var largest = Math.Min(1, (Box.Height - AroundDream) / _dream.Box.Size.Y);
            // The dream is 560 high, so a window of 1236 or more gives the full size, and one of
            // 956 gives 280 / 560 = 0.5.
            new TweenFloat(size => _dream.Box.Scale = new Vector2(size), 0, largest) { Creator = this, Time = 0.6f, AnimationCurve = Curves.EaseOut }.Play();
        };
    }

    /// <summary>
    /// The drawing is cached under its key, and the static lambda can't capture anything, so it
    /// depends on constants alone.
    /// </summary>
    private static void DrawStars(Painter painter, SKRect bounds) => painter.Cached("Stars of the sea", bounds, static (canvas, _) =>
    {
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(150, 60, 14), (560, 44, 12), (92, 160, 22), (634, 130, 28), (50, 450, 13), (672, 420, 15)])
        {
            using var outline = new SKPathBuilder();
            // Four curves run from tip to tip with the star's middle as their control point, which
            // draws the sides inward. The star at (150, 60) of size 14 has its tips at y 46 and 74
            // and at x 136 and 164.
            outline.MoveTo(x, y - size);
            outline.QuadTo(x, y, x + size, y);
            outline.QuadTo(x, y, x, y + size);
            outline.QuadTo(x, y, x - size, y);
            outline.QuadTo(x, y, x, y - size);
            using var path = outline.Detach();
            canvas.DrawPath(path, white);
        }
    });

    /// <summary>A large bubble, and two small ones on the way to whom it belongs.</summary>
    private static void DrawBubble(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawBubble), bounds, static (canvas, _) =>
    {
        // The circles fit the dream's 428 by 560: the large one spans 4 to 424, and the lowest
        // ends at 554.
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(214, 214, 210), (184, 474, 33), (226, 535, 19)])
        {
            // Nearly even up to 84 percent of the radius and then much denser, which makes the rim
            // look like a thin skin.
            using var inside = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateRadialGradient(new SKPoint(x, y), radius,
                    [SKColor.Parse("#9CC8F0").WithAlpha(0x40), SKColor.Parse("#9CC8F0").WithAlpha(0x58), SKColor.Parse("#CDEBFA").WithAlpha(0xD0)],
                    [0, 0.84f, 1], SKShaderTileMode.Clamp),
            };
            canvas.DrawCircle(x, y, radius, inside);
            using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#D8F0FA").WithAlpha(0xB0), Style = SKPaintStyle.Stroke, StrokeWidth = 2 };
            canvas.DrawCircle(x, y, radius - 1, edge);
            // The gleam grows with the bubble but is at least 3 wide: about 11.6 for the radius of
            // 210, and 3 for 33, where the factor would give 1.8.
            using var shine = new SKPaint
            {
                IsAntialias = true, Color = SKColors.White.WithAlpha(0xF0), Style = SKPaintStyle.Stroke, StrokeWidth = Math.Max(3, radius * 0.055f), StrokeCap = SKStrokeCap.Round,
            };
            // Angles run clockwise from the right, so 206 to 248 degrees lies at the upper left,
            // at 0.8 of the radius.
            canvas.DrawArc(SKRect.Create(x - (radius * 0.8f), y - (radius * 0.8f), radius * 1.6f, radius * 1.6f), 206, 42, false, shine);
        }
    });

    private static void DrawGround(Painter painter, SKRect bounds) => painter.Cached(nameof(DrawGround), bounds, static (canvas, size) =>
    {
        using var outline = new SKPathBuilder();
        // Two curves meeting at 55 percent of the width form the uneven upper edge. The points
        // depend on the size, so the ground fills whatever width it is given.
        outline.MoveTo(0, 26);
        outline.QuadTo(size.Width * 0.3f, -4, size.Width * 0.55f, 14);
        outline.QuadTo(size.Width * 0.8f, 26, size.Width, 12);
        outline.LineTo(size.Width, size.Height);
        outline.LineTo(0, size.Height);
        outline.Close();
        using var path = outline.Detach();
        using var sand = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#46478F"), SKColor.Parse("#2E2268"), SKColor.Parse("#150A3E")], [0, 0.35f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(path, sand);
    });

    /// <summary>Sleepers wake up all at once and jump back onto the board.</summary>
    private void GoOn()
    {
        // Stops a second press from calling _onNext twice while the sleepers wake; Begin allows
        // pressing again.
        _next.IsInteractable = false;
        if (!_lost.IsActiveSelf)
        {
            _onNext();
            return;
        }

        CellSounds.PlayChord();
        _snoring.SetActive(false);
        _sleepers.Wake();
        // Taken from the present scale and not from 1, because a low window has a smaller dream.
        var size = _dream.Box.Scale;
        // The bubble swells to almost 1.12 times its size in the first 30 percent and then
        // vanishes at a stroke, as if it burst. The tween runs on unseen, so that _onNext comes
        // when the waking time is over.
        new TweenFloat(way => _dream.Box.Scale = size * (way < 0.3f ? 1 + (way * 0.4f) : 0), 0, 1)
        {
            Creator = this, Time = SleepingCells.SecondsToWake, OnFinished = _onNext,
        }.Play();
    }

    /// <summary>
    /// Shared start of both endings: exactly one of the two scenes is switched on, and GoOn later
    /// tells by _lost which it was.
    /// </summary>
    private void Begin(int level, bool isWon)
    {
        _next.IsInteractable = true;
        _level.Text = GameManager.Language.Get("DOTS_LEVEL", level);
        _won.SetActive(isWon);
        _lost.SetActive(!isWon);
        SceneObject.SetActive(true);
        // The round is switched off only after the fade, since it can still be seen through the
        // screen until then. Nothing in this class switches it on again.
        this.Fade(_group, true, 0.3f, () => _round.SetActive(false));
    }
}
