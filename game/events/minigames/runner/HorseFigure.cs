using System.Numerics;
using SkiaSharp;
using State = Tarvello.MiniGameInfiniteRunnerCharacterBehaviour.State;

namespace Tarvello;

/// <summary>How the horse looks and sounds: it paws the ground, gallops, rises, falls, and lands with its whole weight.</summary>
internal sealed class HorseFigure(MiniGameInfiniteRunnerCharacterBehaviour horse, MiniGameInfiniteRunnerBehaviour game) : Component
{
    private const float SecondsOfStep = 0.35f;
    private const float SecondsOfLanding = 0.12f;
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
    private readonly SceneObject _body = GallopScene.Art.Create("horse");
    private readonly SceneObject _shadow = new SceneObject("Shadow", new Panel(SKColor.Parse("#1C3A20").WithAlpha(0x60), 8) { CatchesPointer = false }).Size(210, 16).Stand(0.5f, 0.5f, 0, -8);
    private Pace _calm = new(24);
    private State _before;
    private double _landed = double.NegativeInfinity;
    private double _bump = double.NegativeInfinity;
    private float _step;
    private int _steps;

    public SceneObject Create() => new SceneObject("Figure", this) { _shadow, new SceneObject("Dust", _dust).Size(90, 10).Stand(0.5f, 0, -80), _body, new SceneObject("Sparks", _sparks).Size(0, 0) }.Size(0, 0);

    protected override void OnEnable()
    {
        horse.Fell += Fall;
        Listen(EventManager.OnMiniGameScored, OnScored);
    }

    protected override void OnDisable() => horse.Fell -= Fall;

    protected override void OnLateUpdate()
    {
        if (Time.Now - _bump < SecondsOfShaking)
        {
            var at = (float)((Time.Now - _bump) / SecondsOfShaking);
            _body.Box.Position = horse.Box.Position + new Vector2(MathF.Sin(at * 40) * 12 * (1 - at), 0);
            return;
        }

        var state = horse.AnimationState;
        _body.Box.Position = horse.Box.Position;
        _shadow.Box.Scale = new Vector2(1 - (0.5f * Math.Min(1, horse.Box.Position.Y / horse._jumpMaxPosition)), 1);
        if (state != _before)
            Change(state);
        if (state == State.Idle ? !_calm.IsDue() : game.GameSpeed == 0)
            return;
        _body.Box.Rotation = state switch
        {
            State.Running => Gallop(),
            State.Jumping => horse.JumpProgress < 0.5f ? 15 * MathF.Sin(MathF.Min(1, horse.JumpProgress * 4) * MathF.PI / 2) * (1 - horse.JumpProgress) : 15 - (25 * horse.JumpProgress),
            _ => Wait(),
        };
        var landing = (float)(Time.Now - _landed) / SecondsOfLanding;
        _body.Box.Scale = landing < 1 ? new Vector2(1 + (0.05f * MathF.Sin(landing * MathF.PI)), 1 - (0.09f * MathF.Sin(landing * MathF.PI))) : Vector2.One;
    }

    private static float Wait() => 1.2f * MathF.Max(0, MathF.Sin((float)(Time.Now / 1.5 % 1 * Math.Tau)));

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
        _step += Time.Delta * game.GameSpeed / SecondsOfStep;
        if ((int)_step > _steps)
        {
            _steps = (int)_step;
            Hooves[_steps % Hooves.Length].Play();
            _dust.Emit(3);
        }

        return 4 * MathF.Sin(_step * MathF.PI);
    }

    private void OnScored(int score)
    {
        if (score == 0)
            return;
        CoinSound.Play();
        _sparks.Emit(14, horse.Box.WorldCenter + new Vector2(40, 60));
    }

    private void Fall()
    {
        _bump = Time.Now;
        AudioManagerBehaviour.PlayError();
        _dust.Emit(26);
    }
}
