using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Shows whom a research has just discovered, wherever the player is.</summary>
public sealed class SpeciesUnlockPanel : Component
{
    private const float Delay = 0.5f;
    private const float SecondsToSee = 2;
    private const float SizeToSee = 230;

    internal readonly SpecieSlotBehaviour _specieSlot = new() { _isDisplayOnly = true };
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false };
    internal readonly AnimationCurve _animationCurve = Curves.Spring;
    internal readonly AnimationCurve _animationCurveDown = Curves.EaseIn;
    internal readonly float _time = 0.6f;

    private readonly Label _name = new("", Look.Heading with { Size = 24, Align = TextAlign.Center, SmallestSize = 14 });
    private readonly SceneObject _rays = new Rays(SKColor.Parse("#FFE9A0").WithAlpha(0xB0)).Create().Size(520, 520).At(Anchor.Center, 0, 30);
    private readonly SceneObject _rectToAnimate;
    private Tween? _scaleTween;
    private bool _isWaiting;

    public SpeciesUnlockPanel() => _rectToAnimate = new SceneObject("Discovery")
    {
        _rays,
        _specieSlot.Create().At(Anchor.Bottom, 0, 74),
        new SceneObject("Plaque", new Panel(Look.Notice with { Corners = 22 }) { CatchesPointer = false })
        {
            Look.Translated("SPECIES_NEW", Look.Small with { Align = TextAlign.Center, Color = Look.Gold }, "Caption").FillTop(22, 7, 16, 16),
            new SceneObject("Name", _name).FillBottom(32, 7, 16, 16),
        }.FillBottom(68),
    };

    public static SceneObject Create()
    {
        var panel = new SpeciesUnlockPanel();
        return new SceneObject("New Species", new Canvas(), panel._canvasGroup, panel) { panel._rectToAnimate.Size(330, 320).At(Anchor.Top, 0, -210) }.Fill();
    }

    public void OnSpecieUnlocked(int id)
    {
        if (GameManager.Species.GetById(id) is not { } specie)
            return;
        // Nobody is small on the day that he is found.
        _specieSlot.Setup(specie, Math.Max(1, SizeToSee / SpecieSlotBehaviour.LookOf(specie.Rarity).Width));
        _name.Text = specie.GetName();
        Animate();
        MakeWayForWelcome();
        LeaveItToTheCollection();
        AudioManagerBehaviour.PlayDiscovery();
    }

    protected override void OnEnable()
    {
        Switch(false);
        Listen(EventManager.OnSpecieUnlocked, OnSpecieUnlocked);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, LeaveItToTheCollection);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, MakeWayForWelcome);
    }

    /// <summary>There it hatches on its own spot.</summary>
    private void LeaveItToTheCollection()
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.Species))
            return;
        _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Switch(false);
    }

    /// <summary>Whoever comes back first reads what he has earned.</summary>
    private void MakeWayForWelcome()
    {
        var isWelcomed = GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup);
        if (isWelcomed && _rectToAnimate.IsActiveSelf)
        {
            _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
            Switch(false);
            _isWaiting = true;
        }
        else if (!isWelcomed && _isWaiting)
        {
            _isWaiting = false;
            Animate();
        }
    }

    private void Animate()
    {
        Switch(true);
        Scale(0, 1, Delay, _animationCurve, () => Scale(1, 0, SecondsToSee, _animationCurveDown, () => Switch(false)));
    }

    private void Scale(float from, float to, float delay, AnimationCurve curve, Action then)
    {
        _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        var box = _rectToAnimate.Box;
        box.Scale = new Vector2(from);
        _scaleTween = new TweenFloat(scale => box.Scale = new Vector2(scale), from, to)
        {
            Creator = this, Delay = delay, Time = _time, AnimationCurve = curve, UnscaledTime = true, OnFinished = then,
        };
        _scaleTween.Play();
    }

    /// <summary>What nobody sees doesn't turn.</summary>
    private void Switch(bool isShown)
    {
        _canvasGroup.Alpha = isShown ? 1 : 0;
        _rectToAnimate.SetActive(isShown);
    }
}
