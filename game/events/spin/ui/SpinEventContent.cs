using System.Collections;
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The world as a wheel. What the server has drawn belongs to the player already; the wheel tells him. Whatever is left untold when the
/// screen closes is told elsewhere.
/// </summary>
public class SpinEventContent : EventPopupComponent
{
    private const double SecondsBeforeRequest = 0.8;
    private const float PressedScale = 0.95f;
    private const string VideoPlacement = "event_spin";

    private protected readonly WheelBehaviour _wheel;
    private protected readonly PrizeShow _prizes;
    private protected readonly SceneObject _buttons;
    private protected readonly Random _random = new();

    internal readonly ButtonLoader _spinButtonForCollectable;
    internal readonly ButtonLoader _spinButtonForGems;
    internal readonly ButtonLoader _spinButtonX10;
    internal readonly SceneObject _spinButtonX10Holder;
    internal readonly VideoRewardButtonBehaviour _videoButton = new();

    /// <summary>Ways of coming to rest, from 1.</summary>
    internal int _numberOfFinishAnimations = WheelMotion.NumberOfEndings;

    /// <summary>Prizes that the player has not seen yet, by their places on the wheel.</summary>
    private protected List<int> _responseIndex = [];

    private protected bool _isBlocked;

    /// <summary>The tapped button stays down until the wheel stands.</summary>
    private Box? _pressed;

    private Tween? _approach;
    private int _visit;

    private protected SpinEventContent(WheelBehaviour wheel, PrizeShow prizes)
    {
        (_wheel, _prizes) = (wheel, prizes);
        _spinButtonForCollectable = new ButtonLoader("EVENT_SPIN", ButtonColor.Green, OnClickSpin) { IsPriceBelow = true };
        _spinButtonForGems = new ButtonLoader("EVENT_SPIN", ButtonColor.Green, OnClickSpin) { IsPriceBelow = true };
        _spinButtonX10 = new ButtonLoader("EVENT_SPIN_X10", ButtonColor.Gold, OnClickSpinx10) { IsPriceBelow = true };
        _spinButtonX10Holder = new SceneObject("Spin Ten Times", _spinButtonX10, new LayoutElement { Flexible = 1 });
        _buttons = new SceneObject("Buttons")
        {
            new SceneObject("Spins", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Spin", _spinButtonForCollectable, new LayoutElement { Flexible = 1 }), new SceneObject("Spin For Gems", _spinButtonForGems, new LayoutElement { Flexible = 1 }),
                _spinButtonX10Holder,
            }.FillTop(98, 0, 24, 24),
            _videoButton.Create("Video").Size(440, 76).At(Anchor.Top, 0, -118),
        }.FillBottom(282);
    }

    private protected SpinEvent? Spin => Event?.Spin;

    public static SceneObject Create()
    {
        var pointer = new WheelPointer();
        var content = new SpinEventContent(new WheelBehaviour { Pointer = pointer }, new PrizeShow { From = new SKPoint(0, -290), To = new SKPoint(0, -196), IsLit = true });
        return new SceneObject("Wheel", content)
        {
            new SceneObject("Ground", new Drawing(static (painter, bounds) => painter.Cached("Wheel's sky", bounds, WheelSky.Draw))).Fill(),
            new SceneObject("Turning", content._wheel, new HitArea(), new Button(content._prizes.Hurry) { PressedScale = 1 }).Size(WheelBehaviour.Size, WheelBehaviour.Size).At(Anchor.Center, 0, 62),
            pointer.Create().At(Anchor.Center, 0, 422),
            new SceneObject("Foot", new Drawing(static (painter, bounds) => painter.Cached("Wheel's foot", bounds, WheelSky.DrawFoot)) { CatchesPointer = false }).FillBottom(420),
            new SceneObject("Prizes", content._prizes).Fill(),
            content._buttons,
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        _isBlocked = false;
        if (Spin?.Rewards is not { } prizes)
        {
            AlertManager.Show("EVENT_PROBLEM_OCCURED_SCREEN");
            OnClickExit();
            return;
        }

        foreach (var (place, slot) in _wheel.Slots.Index())
        {
            if (place < prizes.Count && prizes[place] == null)
                Log.Error("Item doesnot exist, please check items config");
            slot.Item = prizes.ElementAtOrDefault(place);
        }

        SetupButtons();
    }

    public void OnClickSpin()
    {
        if (_isBlocked || Event?.IsActiveOrTold() != true || Spin is not { } spin)
            return;
        if (!GameManager.Backend.IsLoggedIn)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        else if (spin.TryPrice?.IsEnough(_spinButtonForCollectable.SceneObject.IsActiveSelf) == true)
            StartSpin(_spinButtonForCollectable, isForGems: false, is10x: false);
        else if (spin.CanBeSpinnedForGems(_spinButtonForGems.SceneObject.IsActiveSelf))
            StartSpin(_spinButtonForGems, isForGems: true, is10x: false);
    }

    public void OnClickSpinx10()
    {
        if (!_isBlocked && Event?.IsActiveOrTold() == true && Spin?.TryPriceX10?.IsEnough(_spinButtonX10Holder.IsActiveSelf) == true)
            StartSpin(_spinButtonX10, isForGems: false, is10x: true);
    }

    public void OnClickExit()
    {
        if (!_isBlocked)
            OnExitAction?.Invoke();
    }

    internal override bool MayLeave() => !_isBlocked;

    /// <param name="places">One prize for each spin.</param>
    internal virtual void OnResponseFinished(bool isSuccess, List<int>? places)
    {
        _wheel.OnReciveReward = null;
        if (!isSuccess || places is not { Count: > 0 })
        {
            _wheel.RunOut();
            AlertManager.Show("EVENT_PROBLEM_OCCURED_SCREEN");
            End();
            return;
        }

        _responseIndex = places;
        _wheel.OnReciveReward = ReciveItemActionOnFinish;
        _wheel.StopAt(SlotOf(places[^1]), _random.Next(_numberOfFinishAnimations) + 1);
    }

    /// <summary>The wheel stands.</summary>
    internal virtual void ReciveItemActionOnFinish()
    {
        End();
        Approach(true);
        _wheel.Take(SlotOf(_responseIndex[^1]));
        _prizes.Show(TakePrizes(_responseIndex.Count), () =>
        {
            _wheel.Take(null);
            Approach(false);
        });
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnEventsProgressesRefreshed, SetupButtons);
        Listen(EventManager.OnUserRefreshed, SetupButtons);
    }

    protected override void OnDisable()
    {
        _visit++;
        _approach?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        Move(0);
        if (_isBlocked)
            End();
        TellOfTheRest();
    }

    /// <summary>The last ones first.</summary>
    private protected List<Item> TakePrizes(int count)
    {
        var taken = _responseIndex.TakeLast(count).Reverse().Select(place => Spin?.Rewards.ElementAtOrDefault(place)).OfType<Item>().ToList();
        _responseIndex.RemoveRange(_responseIndex.Count - count, count);
        return taken;
    }

    private protected WheelSlot SlotOf(int place)
    {
        if (_wheel.Slots.Find(slot => slot.Index == place) is { } found)
            return found;
        Log.Warning("Item Angle has not been found");
        return _wheel.Slots[0];
    }

    private protected void End()
    {
        _isBlocked = false;
        _pressed?.Scale = Vector2.One;
        EventManager.OnSpinEventAnimationFinished.Invoke();
        SetupButtons();
    }

    /// <summary>Buttons that can't be used now stay as they are; it is the wheel that one looks at.</summary>
    private protected void SetupButtons()
    {
        if (_isBlocked || Spin is not { TryPrice: { } price, TryPriceX10: { } price10 } spin)
            return;
        if (spin.VideoReward is { } reward)
        {
            _videoButton.Setup(GameManager.Language.Get("EVENT_VIDEO_BUTTON", StringFormat.FormatCurrency(reward.Amount), reward.TextPicture), spin.GetVideoReward, VideoPlacement, spin.GetVideoCooldown);
            _videoButton._button.UpdateColor(ButtonColor.Ocean);
        }

        var isForGems = !price.IsEnough(false) && spin.IsAvaiableForGems(false);
        _spinButtonForGems.SceneObject.SetActive(isForGems);
        _spinButtonForCollectable.SceneObject.SetActive(!isForGems);
        _spinButtonX10Holder.SetActive(!isForGems && price10.IsEnough(false));
        _spinButtonForGems.UpdatePrice(IconStringGetter.GetIcon(TextIcon.Premium) + " " + spin.CurrentGemsPrice.ToString(CultureInfo.InvariantCulture));
        _spinButtonForCollectable.UpdatePrice(PriceText(price));
        _spinButtonX10.UpdatePrice(PriceText(price10));
    }

    private static string PriceText(ServerItem price) => $"{price.GetItem().TextPicture} {price.Amount.ToString(CultureInfo.InvariantCulture)}";

    private void StartSpin(ButtonLoader button, bool isForGems, bool is10x)
    {
        _prizes.End();
        TellOfTheRest();
        (_isBlocked, _pressed) = (true, button.Box);
        _pressed.Scale = new Vector2(PressedScale);
        EventManager.OnSpinEventAnimationStarted.Invoke();
        AudioManagerBehaviour.PlayBuy();
        _wheel.Push();
        StartRoutine(Ask());

        IEnumerator Ask()
        {
            yield return Wait.RealSeconds(SecondsBeforeRequest);
            var visit = _visit;
            if (Spin is not { } spin)
            {
                OnResponseFinished(false, null);
                yield break;
            }

            spin.SpinWheel((isSuccess, places) =>
            {
                if (visit == _visit)
                    OnResponseFinished(isSuccess, places);
                else
                    Tell(places ?? []); // The player left while the server was drawing.
            }, isForGems, is10x);
        }
    }

    private void TellOfTheRest()
    {
        var rest = _responseIndex;
        _responseIndex = [];
        Tell(rest);
    }

    private void Tell(List<int> places)
    {
        foreach (var place in Enumerable.Reverse(places))
            Spin?.ReciveRandomizedItem(place);
    }

    /// <summary>The player steps up to the field that he has won.</summary>
    private void Approach(bool isNear)
    {
        _approach?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _approach = new TweenFloat(Move, _wheel.Shade, isNear ? 1 : 0) { Creator = this, Time = 0.35f, UnscaledTime = true, AnimationCurve = Curves.EaseInOut };
        _approach.Play();
    }

    private protected virtual void Move(float nearness)
    {
        _wheel.Shade = nearness;
        _wheel.Box.Scale = new Vector2(1 + ((WheelBehaviour.LargestScale - 1) * nearness));
        _wheel.Box.Position = new Vector2(0, 62 - (164 * nearness));
    }
}
