/*
 * Answers what happens in a round with sounds, particles, a rising "+1" and a shaking world. Beats
 * and crashes come from the bird's own events, coins and resets from EventManager. The shaking is
 * worked out in each frame from the time since the last crash.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>What is heard and flies about: a feather at each beat, sparks around a coin, and a bump that shakes everything.</summary>
internal sealed class FlightEffects(BirdBehaviour bird, Box world) : Component
{
    private const float SecondsOfShaking = 0.3f;

    private static readonly SoundSource Beat = new("breath");
    private static readonly SoundSource Thud = new("ground 2");

    private readonly Particles _plumes = new(new ParticleLook
    {
        Picture = "things/flyer/plume", Life = (0.7f, 1.3f), Speed = (120, 420), Direction = (110, 250), Size = (18, 36), EndScale = 0.8f, Gravity = 260, Drag = 1.6f,
    }) { IsEmitting = false, CatchesPointer = false };
    private readonly Particles _sparks = new(new ParticleLook
    {
        Life = (0.25f, 0.6f), Speed = (160, 520), Size = (8, 20), Drag = 3, Colors = [SKColor.Parse("#FFF6C8"), SKColor.Parse("#FFD060"), SKColor.Parse("#FFA830")],
    }) { IsEmitting = false, CatchesPointer = false };
    private readonly TextAnimation _gain = new(MiniGameLook.Gain) { _vectorToMoveUp = new Vector2(0, 110), _animationTime = 0.8f };
    /// <summary>
    /// So long ago that nothing shakes. A reset returns to this and so cuts the shaking short.
    /// </summary>
    private double _bump = double.NegativeInfinity;
    private Vector2 _rest;

    public SceneObject Create() => new SceneObject("Effects", this, _plumes, _sparks) { _gain.Create("Gain").Size(160, 60).At(Anchor.Bottom) }.Size(720, 1280).Stand(0.5f, 0);

    protected override void OnEnable()
    {
        // The shaking is added to this place, so the world must be at rest when the effects are
        // enabled.
        _rest = world.Position;
        bird.Bumped += OnBeat;
        bird.Crashed += OnCrash;
        Listen(EventManager.OnFlappyScoreRegistered, _ => OnCoin());
        Listen(EventManager.OnFlappyRoundReseted, () => _bump = double.NegativeInfinity);
    }

    /// <summary>
    /// Takes back what OnEnable added to the bird, or each beat would sound twice after enabling
    /// again.
    /// </summary>
    protected override void OnDisable()
    {
        bird.Bumped -= OnBeat;
        bird.Crashed -= OnCrash;
    }

    protected override void OnUpdate()
    {
        var at = (float)(Time.Now - _bump) / SecondsOfShaking;
        // The swing starts at 14 units and fades evenly: after 0.15 seconds it is at most 7 on
        // each axis. Afterwards the resting place is written in each frame, which overrides any
        // other move of the world.
        world.Position = _rest + (at < 1 ? new Vector2(MathF.Sin(at * 40), MathF.Cos(at * 33)) * 14 * (1 - at) : Vector2.Zero);
    }

    private void OnBeat()
    {
        // Between 0.94 and 1.06, so that quick beats do not all sound alike.
        Beat.Pitch = 0.94f + (0.12f * Random.Shared.NextSingle());
        Beat.Play();
        _plumes.Emit(1, bird.Box.WorldCenter - new Vector2(60, 40));
    }

    private void OnCoin()
    {
        CoinSound.Play();
        _sparks.Emit(14, bird.Box.WorldCenter + new Vector2(50, 0));
        // The label is placed by the bird's position in its parent, while the particles take its
        // centre in the world.
        _gain.Box.Position = bird.Box.Position + new Vector2(70, 60);
        _gain.Set("+1", false, default);
    }

    private void OnCrash()
    {
        _bump = Time.Now;
        Thud.Play();
        AudioManagerBehaviour.PlayError();
        _plumes.Emit(16, bird.Box.WorldCenter);
    }
}
