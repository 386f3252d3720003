/*
 * Fills the three seconds between the start of the autopilot and its result. ShowAnimation stores
 * the callback and the start time and activates the object; OnUpdate then poses everything from
 * the time elapsed. When the time is up, or the host cuts it short, OnAnimationFinished hides it
 * and runs the callback.
 */
using System.Numerics;
using SkiaSharp;

/// <summary>The autopilot: the hero sleeps, a key turns in its back, and the points come by themselves.</summary>
public sealed class MinigameAutoplayAnimatorBehaviour : Component
{
    private const double Seconds = 3;
    private const double SecondsOfTurn = 1.2;
    private const double BetweenPieces = 0.4;
    private const float PieceWay = 420;

    private static readonly SoundSource Tick = new("peg");

    private readonly MiniGameLook _look;
    private readonly SceneObject _key;
    private readonly SceneObject _hero;
    private readonly SceneObject _pieces = new SceneObject("Pieces").Size(0, 0);
    private Action? _onAnimationFinish;
    private double _start;
    private int _quarters;

    internal MinigameAutoplayAnimatorBehaviour(MiniGameLook look)
    {
        _look = look;
        _key = Tarvello.FlightScene.Art.Create("key", look.Wound.X, look.Wound.Y, 0.95f);
        _hero = new SceneObject("Pilot") { _key, look.Art.Create(look.Hero + "-asleep", size: look.HeroSize) }.Size(0, 0);
        // Three, to match the % 3 in OnUpdate; with another count the pieces would overlap or
        // leave gaps.
        for (var i = 0; i < 3; i++)
            _pieces.Add(look.Art.Create(look.Piece, size: 0.9f));
    }

    public bool IsPlaying => SceneObject.IsActive;

    internal SceneObject Create() => new SceneObject("Autopilot", this, new Panel(Night), new HitArea())
    {
        new SceneObject("Stars", new Sparkle(new SKRect(0, 0, 1, 1), 26) { CatchesPointer = false }).FillTop(700),
        new SceneObject("Sky")
        {
            new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFC890").WithAlpha(0x50))) { CatchesPointer = false }).Size(900, 900),
            Tarvello.FlightScene.Art.Create("moon"), _pieces, _hero,
        }.Size(0, 0).At(Anchor.Bottom, 0, 830),
        _look.CreateNight(),
        new SceneObject("Lower Night", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0), FillBottom = Look.Night }) { CatchesPointer = false }).FillBottom(330),
        Look.Translated("AUTOPLAY_TITLE", Look.Title with { Size = 44, Outline = 5 }, "Title").Size(660, 60).At(Anchor.Bottom, 0, 132),
        Look.Translated("AUTOPLAY_HINT", Look.Body with { Size = 22, Align = TextAlign.Center, Outline = 3 }, "Hint").Size(660, 34).At(Anchor.Bottom, 0, 94),
    }.Fill().Hidden();

    private static PanelStyle Night => new() { Fill = SKColor.Parse("#15104A"), FillBottom = SKColor.Parse("#6A62C8") };

    public void ShowAnimation(Action onAnimationFinish)
    {
        (_onAnimationFinish, _start, _quarters) = (onAnimationFinish, Time.UnscaledNow, 0);
        SceneObject.Activate();
    }

    public void OnAnimationFinished()
    {
        // Hidden and cleared before the callback runs, so that it finds IsPlaying false and may
        // start another animation without losing that one's callback. A second call finds null and
        // runs nothing.
        SceneObject.Deactivate();
        var next = _onAnimationFinish;
        _onAnimationFinish = null;
        next?.Invoke();
    }

    protected override void OnUpdate()
    {
        var at = Time.UnscaledNow - _start;
        if (at >= Seconds)
        {
            OnAnimationFinished();
            return;
        }

        var turn = at / SecondsOfTurn;
        // Seen from the side, a key that turns grows narrow and wide again.
        _key.Box.Rotation = -8;
        _key.Box.Scale = new Vector2(1, MathF.Cos((float)(turn * Math.Tau)) is var high && MathF.Abs(high) < 0.14f ? 0.14f : high);
        // A quarter takes 0.3 s, so the first tick comes then. One frame gives one tick at most;
        // after a long frame the missing ones follow in the next.
        if ((int)(turn * 4) > _quarters)
        {
            _quarters++;
            Tick.Play();
        }

        // But for the bobbing, the body's middle stays at the parent's zero, so HeroMouth alone is
        // where the pieces end.
        _hero.Box.Position = -_look.HeroMiddle + new Vector2(0, 12 * MathF.Sin((float)(at / 1.5 % 1 * Math.Tau)));
        for (var i = 0; i < _pieces.Children.Count; i++)
        {
            // From 0 far away to 1 at the mouth, in 1.2 s. At 0.2 s the three stand at 0.17, 0.5
            // and 0.83, so one arrives every 0.4 s.
            var way = (float)(((at / BetweenPieces) + i) % 3 / 3);
            var piece = _pieces.Children[i].Box;
            piece.Position = _look.HeroMouth + new Vector2(PieceWay * (1 - way), 150 * (1 - way) * (1 - way));
            // Shrinks to nothing at the end, to half size at 0.97, so that the jump back to the
            // start isn't seen.
            piece.Scale = new Vector2(way > 0.94f ? (1 - way) / 0.06f : 1);
        }
    }
}
