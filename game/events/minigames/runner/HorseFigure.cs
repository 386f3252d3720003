/*
 * Draws the horse that the character behaviour moves, without steering it. Each late update copies
 * the position, reports a change of state to Change for sound and dust, and lets Gallop, Leaping
 * or Wait choose the pose and return the rotation. Two moments, _bump and _landed, drive the
 * shaking after a fall and the squash after a jump. Points and falls arrive as events in between.
 */
using System.Numerics;
using SkiaSharp;
using State = Tarvello.MiniGameInfiniteRunnerCharacterBehaviour.State;

namespace Tarvello;

/// <summary>How the horse looks and sounds: it paws the ground, gallops, rises, falls, and lands with its whole weight.</summary>
internal sealed class HorseFigure(MiniGameInfiniteRunnerCharacterBehaviour horse, MiniGameInfiniteRunnerBehaviour game) : Component
{
    private const float SecondsOfStep = 0.35f;
    private const float SecondsOfLanding = 0.12f;

    /// <summary>A gallop has three beats.</summary>
    private const int StepsOfGallop = 3;

    /// <summary>It scrapes the ground twice, and then it waits for a while.</summary>
    private const double SecondsOfPawing = 4.5;

    /// <summary>
    /// These numbers are places in the list of names given to _poses: 0 and 1, gallop 2 to 9, leap
    /// 10 to 12, hurt 13. A picture added or moved there has to be followed here.
    /// </summary>
    private const int Standing = 0;
    private const int Pawing = 1;
    private const int Gallop0 = 2;
    private const int Gallops = 8;
    private const int Leap0 = Gallop0 + Gallops;
    private const int Hurt = Leap0 + 3;
    private const double SecondsOfShaking = 0.3;

    private static readonly SoundSource[] Hooves = [new("ground 1") { Volume = 0.35f }, new("ground 2") { Volume = 0.3f }, new("ground 3") { Volume = 0.35f }];
    private static readonly SoundSource Leap = new("breath");

    private readonly Particles _dust = new(new ParticleLook
    {
        Life = (0.35f, 0.8f), Speed = (60, 300), Direction = (120, 185), Size = (22, 58), EndScale = 1.5f, Drag = 2.5f, FadesFrom = 0.2f,
        Colors = [SKColor.Parse("#F4DCB8").WithAlpha(0xB0), SKColor.Parse("#E0BC90").WithAlpha(0xB0)],
    }) { IsEmitting = false, CatchesPointer = false };
    private readonly Particles _sparks = new(new ParticleLook { Life = (0.25f, 0.6f), Speed = (160, 480), Size = (8, 20), Drag = 3, Colors = [SKColors.White, SKColor.Parse("#FFE08A"), SKColor.Parse("#FF9A80")] })
    { IsEmitting = false, CatchesPointer = false };
    private readonly Poses _poses = new(GallopScene.Art, ["horse", "horse-pawing", .. Enumerable.Range(0, Gallops).Select(static step => $"gallop-{step}"), "leap-0", "leap-1", "leap-2", "horse-asleep"]);
    private readonly SceneObject _shadow = GallopScene.Shadow(250);
    private readonly TextAnimation _gain = new(MiniGameLook.Gain) { _vectorToMoveUp = new Vector2(0, 110), _animationTime = 0.8f };
    private readonly CanvasGroup _group = new();
    private Pace _calm = new(24);
    private State _before;
    /// <summary>
    /// Infinitely long ago, so that neither the squash nor the shaking plays before its first
    /// cause.
    /// </summary>
    private double _landed = double.NegativeInfinity;
    private double _bump = double.NegativeInfinity;
    private float _step;
    private int _steps;

    public SceneObject Create() => new SceneObject("Figure", this, _group, new GoneAtResult(_group)) { _shadow, new SceneObject("Dust", _dust).Size(90, 10).Stand(0.5f, 0, -80), _poses.Figure, new SceneObject("Sparks", _sparks).Size(0, 0), _gain.Create("Gain").Size(160, 60) }.Size(0, 0);

    protected override void OnEnable()
    {
        horse.Fell += Fall;
        Listen(EventManager.OnMiniGameScored, OnScored);
    }

    /// <summary>
    /// Taken back by hand, or the next OnEnable would add Fall a second time.
    /// </summary>
    protected override void OnDisable() => horse.Fell -= Fall;

    protected override void OnLateUpdate()
    {
        var body = _poses.Figure.Box;
        // The shaking fades from 12 units to nothing within 0.3 seconds. Returning early keeps the
        // hurt pose, which the code below could replace.
        if (Time.Now - _bump < SecondsOfShaking)
        {
            var at = (float)((Time.Now - _bump) / SecondsOfShaking);
            body.Position = horse.Box.Position + new Vector2(MathF.Sin(at * 40) * 12 * (1 - at), 0);
            return;
        }

        // The round waits for its player.
        if (game.IsGameStarted && Stage.Of(this) is { IsRunning: false })
            return;
        var state = horse.AnimationState;
        body.Position = horse.Box.Position;
        // The shadow narrows as the horse rises, down to half its width at the top of the jump.
        _shadow.Box.Scale = new Vector2(1 - (0.5f * Math.Min(1, horse.Box.Position.Y / horse._jumpMaxPosition)), 1);
        // Must come before the next return, or a leap or landing could go without its sound and
        // dust.
        if (state != _before)
            Change(state);
        // At rest the figure is only renewed when _calm is due. In the other states a speed of 0
        // leaves the last pose standing.
        if (state == State.Idle ? !_calm.IsDue() : game.GameSpeed == 0)
            return;
        body.Rotation = state switch
        {
            State.Running => Gallop(),
            State.Jumping => Leaping(horse.JumpProgress),
            _ => Wait(),
        };
        // Half a sine wave: in the middle of the 0.12 seconds the body is 1.05 wide and 0.91 high,
        // and at the end it is back at 1.
        var landing = (float)(Time.Now - _landed) / SecondsOfLanding;
        body.Scale = landing < 1 ? new Vector2(1 + (0.05f * MathF.Sin(landing * MathF.PI)), 1 - (0.09f * MathF.Sin(landing * MathF.PI))) : Vector2.One;
    }

    private float Wait()
    {
        var at = Time.Now % SecondsOfPawing;
        _poses.Show(at is < 0.3 or (> 0.6 and < 0.9) ? Pawing : Standing);
        return 0;
    }

    private float Leaping(float way)
    {
        _poses.Show(Leap0 + (way < 0.3f ? 0 : way < 0.68f ? 1 : 2));
        // The nose goes up early, to 11.25 at a quarter of the way, and the rotation ends at -10
        // when the way is 1.
        return way < 0.5f ? 15 * MathF.Sin(MathF.Min(1, way * 4) * MathF.PI / 2) * (1 - way) : 15 - (25 * way);
    }

    private void Change(State state)
    {
        if (state == State.Jumping)
        {
            Leap.Play();
            _dust.Emit(8);
        }
        else if (_before == State.Jumping && state == State.Running)
        {
            _landed = Time.Now;
            AudioManagerBehaviour.PlayGroundSound();
            _dust.Emit(12);
        }

        _before = state;
    }

    private float Gallop()
    {
        // At a speed of 1 a beat takes 0.35 seconds and a whole gallop 1.05. With _step at 4.5,
        // way is 0.5 and the pose is 2 + 4 = 6.
        _step += Time.Delta * game.GameSpeed / SecondsOfStep;
        // Several beats within one slow frame still give a single sound.
        if ((int)_step > _steps)
        {
            _steps = (int)_step;
            Hooves[_steps % Hooves.Length].Play();
            _dust.Emit(3);
        }

        var way = _step / StepsOfGallop % 1;
        _poses.Show(Gallop0 + (int)(way * Gallops));
        return 3 * MathF.Sin(way * MathF.Tau);
    }

    private void OnScored(int score)
    {
        if (score == 0)
            return;
        CoinSound.Play();
        _sparks.Emit(14, horse.Box.WorldCenter + new Vector2(40, 60));
        _gain.Box.Position = horse.Box.Position + new Vector2(100, 280);
        // The event brings the points so far, not the gain, hence the fixed text.
        _gain.Set("+1", false, default);
    }

    private void Fall()
    {
        _bump = Time.Now;
        _poses.Show(Hurt);
        AudioManagerBehaviour.PlayError();
        _dust.Emit(26);
    }
}
