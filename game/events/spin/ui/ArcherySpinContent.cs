using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A wheel that one shoots at: it turns, and each prize that the server has drawn needs a shot of its own. Who leaves before is told of the
/// rest elsewhere.
/// </summary>
public sealed class ArcherySpinContent : SpinEventContent
{
    /// <summary>Above the page's middle, on its posts.</summary>
    private const float TargetHome = 178;

    /// <summary>The bow's grip above the page's foot, and how far an arrow can fly.</summary>
    private const float Grip = 268;
    private const float Range = 1060;

    internal readonly SceneObject _shootButton;

    private readonly TargetBehaviour _target;
    private readonly BowBehaviour _bow = new();
    private readonly ButtonLoader _shoot;

    /// <summary>Where the target's middle hangs, from the page's upper edge, and how large it is.</summary>
    private (float Y, float Size) _hangs;

    private ArcherySpinContent(TargetBehaviour target)
        : base(target, new JumpingPrize())
    {
        _target = target;
        _shoot = new ButtonLoader("EVENT_SHOOT", ButtonColor.Green, OnClickShootButton) { IsPriceBelow = true };
        _shootButton = new SceneObject("Shoot", _shoot).Size(440, 104).At(Anchor.Bottom, 0, 48).Hidden();
    }

    /// <summary>The player may leave while arrows are waiting: they are his.</summary>
    private bool IsShooting => _shootButton.IsActiveSelf;

    public static new SceneObject Create()
    {
        var content = new ArcherySpinContent(new TargetBehaviour());
        var target = new SceneObject("Hero") { new SceneObject("Turning", content._target).Size(TargetBehaviour.Diameter, TargetBehaviour.Diameter).At(Anchor.Center) }.Size(0, 0);
        const float radius = TargetBehaviour.Diameter / 2;
        return new SceneObject("Target", content, new HeroBetween(target, radius, radius, Foot) { Home = TargetHome, Fitted = (y, size) => content._hangs = (y, size) })
        {
            new SceneObject("Ground", new PaintedGround("things/archery/ground")).Fill(),
            new SceneObject("Fire", new Flame()).Size(10, 10).At(Anchor.Center, -264, -322),
            target,
            new SceneObject("Bow", content._bow).Size(720, Range).At(Anchor.Bottom, 0, Grip - BowBehaviour.GripAboveFoot),
            new SceneObject("Snow", new Snow { CatchesPointer = false }).Fill(),
            new SceneObject("Prizes", content._prize).Fill(),
            content._buttons, content._shootButton,
        }.Fill();
    }

    public void OnClickShootButton()
    {
        if (_responseIndex.Count == 0 || _bow.IsShooting || !_target.IsSlow)
            return;
        var slot = SlotOf(_responseIndex[^1]);
        var down = new Vector2(0, Box.Height - Grip - _hangs.Y);
        _shoot.IsEnabled = false;
        _bow.Shoot(seconds => (_target.PlaceOf(slot, seconds) * _hangs.Size) - down, direction =>
        {
            _target.Hit(slot, direction);
            var place = _target.PlaceOf(slot, 0) * _hangs.Size;
            ((JumpingPrize)_prize).From = new SKPoint(place.X, place.Y + _hangs.Y - (Box.Height / 2));
            if (_responseIndex.Count > 1)
                ReciveItem();
            else
                ReciveItemActionOnFinish();
        });
    }

    internal override bool MayLeave() => base.MayLeave() || IsShooting;

    internal override void OnResponseFinished(bool isSuccess, List<int>? places)
    {
        if (!isSuccess || places is not { Count: > 0 })
        {
            base.OnResponseFinished(isSuccess, places);
            return;
        }

        _responseIndex = places;
        _target.Slacken();
        ShowBow(true);
    }

    internal override void ReciveItemActionOnFinish()
    {
        ShowBow(false);
        _target.RunOut();
        End();
        ReciveItem();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowBow(false);
    }

    protected override void OnDisable()
    {
        ShowBow(false);
        base.OnDisable();
    }

    /// <summary>One goes into the game, the others stay on the target.</summary>
    private void ReciveItem()
    {
        _shoot.IsEnabled = true;
        _prize.Show(TakePrizes(1));
        ShowArrowsLeft();
    }

    private void ShowBow(bool isReady)
    {
        _shootButton.SetActive(isReady);
        _buttons.SetActive(!isReady);
        _bow.Raise(isReady);
        _shoot.IsEnabled = true;
        ShowArrowsLeft();
    }

    private void ShowArrowsLeft() => _shoot.UpdatePrice(_responseIndex.Count > 1 ? GameManager.Language.Get("EVENT_SHOTS_LEFT", _responseIndex.Count) : "");
}
