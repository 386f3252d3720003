/*
 * Announces a creature that was just unlocked: it springs up, stays for a moment and shrinks away.
 * _found holds the creature whose show is still owed, and an active _rectToAnimate means that the
 * show is on. OnSpecieUnlocked sets _found, and OnUpdate starts the show when IsQuiet allows it
 * and breaks it off when not. Only a finished show or the opened collection clears _found, so one
 * that was broken off starts again from the beginning.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>Shows whom a research has discovered, as soon as nothing else has the player's attention.</summary>
public sealed class SpeciesUnlockPanel : Component
{
    private const float Delay = 0.5f;
    private const float SecondsToSee = 2;
    private const float SizeToSee = 230;

    /// <summary>
    /// Display-only, so that a show here leaves DisplayedSpecies alone and the collection can still
    /// reveal the creature.
    /// </summary>
    internal readonly SpecieSlotBehaviour _specieSlot = new() { _isDisplayOnly = true };
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false };
    internal readonly AnimationCurve _animationCurve = Curves.Spring;
    internal readonly AnimationCurve _animationCurveDown = Curves.EaseIn;
    internal readonly float _time = 0.6f;

    private readonly Label _name = new("", Look.Heading with { Size = 24, Align = TextAlign.Center, SmallestSize = 14 });
    private readonly SceneObject _rays = new Rays(SKColor.Parse("#FFE9A0").WithAlpha(0xB0)).Create().Size(520, 520).At(Anchor.Center, 0, 30);
    private readonly SceneObject _rectToAnimate;
    private Tween? _scaleTween;
    private Specie? _found;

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

    /// <summary>The player sees the sky of his world, and nothing else speaks to him.</summary>
    private static bool IsQuiet => GameManager.IsPlaying && GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is null or MinimizablePopup { CoversSea: false }
        && !RewardPopupBehaviour.IsShowing && !Sunrise.IsShowing && !BigBangAnimator.HasAttention && !NpcsManager.IsAnybodySpeaking;

    public static SceneObject Create()
    {
        var panel = new SpeciesUnlockPanel();
        return new SceneObject("New Species", new Canvas(), panel._canvasGroup, panel) { panel._rectToAnimate.Size(330, 320).At(Anchor.Top, 0, -210) }.Fill();
    }

    public void OnSpecieUnlocked(int id)
    {
        if (GameManager.Species.GetById(id) is not { } specie)
            return;
        if (GameMaster.PopupManager.IsOpened(PopAbleType.Species))
        {
            AudioManagerBehaviour.PlayDiscovery();
            return;
        }

        // Of several only the last one is shown: the collection has them all.
        _found = specie;
        // A running show is taken over at once; Present stops the old tween, whose end would
        // otherwise clear the new _found.
        if (_rectToAnimate.IsActiveSelf)
            Present(specie);
    }

    protected override void OnEnable()
    {
        Switch(false);
        Listen(EventManager.OnSpecieUnlocked, OnSpecieUnlocked);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, LeaveItToTheCollection);
    }

    /// <summary>Whoever is interrupted comes again.</summary>
    protected override void OnUpdate()
    {
        // Shown while quiet, or hidden while not, is as it should be; otherwise the show has to
        // stop or to begin.
        if (_found is not { } found || _rectToAnimate.IsActiveSelf == IsQuiet)
            return;
        if (_rectToAnimate.IsActiveSelf)
            Hide();
        else
            Present(found);
    }

    /// <summary>There it hatches on its own spot.</summary>
    private void LeaveItToTheCollection()
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.Species))
            return;
        _found = null;
        Hide();
    }

    private void Hide()
    {
        // Its finish delegate would go on to shrink the box or clear _found.
        _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Switch(false);
    }

    /// <summary>
    /// Brings a creature up to a width of 230 but never makes it smaller: Common gets 230 / 118,
    /// about 1.95, while Legendary would get 0.79 and keeps 1.
    /// </summary>
    private void Present(Specie specie)
    {
        // Nobody is small on the day that he is found.
        _specieSlot.Setup(specie, Math.Max(1, SizeToSee / SpecieSlotBehaviour.LookOf(specie.Rarity).Width));
        _name.Text = specie.GetName();
        AudioManagerBehaviour.PlayDiscovery();
        Animate();
    }

    private void Animate()
    {
        Switch(true);
        // Waits 0.5 seconds, grows for 0.6, stays for 2 and shrinks for 0.6: 3.7 seconds of
        // unscaled time.
        Scale(0, 1, Delay, _animationCurve, () => Scale(1, 0, SecondsToSee, _animationCurveDown, () =>
        {
            _found = null;
            Switch(false);
        }));
    }

    private void Scale(float from, float to, float delay, AnimationCurve curve, Action then)
    {
        _scaleTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        var box = _rectToAnimate.Box;
        // Set at once, because during its delay the tween would leave the box at the scale of an
        // earlier show.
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
        // Switches off the child, not the panel itself, whose OnUpdate has to go on to bring it
        // back.
        _rectToAnimate.SetActive(isShown);
    }
}
