/*
 * Carries a spin from the tap to the prize. A click handler chooses how to pay, StartSpin blocks
 * further spins, pushes the wheel and asks the server after a short wait, and OnResponseFinished
 * tells the wheel where to stop. Once it stands, ReciveItemActionOnFinish lifts the block and
 * gives the prizes to one of the two shows. _responseIndex holds places won but not yet shown; a
 * new spin or closing the screen passes them on to Spin instead. Setup has to fill the wheel's
 * slots before any of this can show a prize.
 */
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

    /// <summary>Height of the buttons, and how far the pointer hangs above the wheel's middle.</summary>
    private protected const float Foot = 282;
    private const float PointerUp = 360;

    private protected readonly WheelBehaviour _wheel;
    /// <summary>Of a single prize, and of several at once.</summary>
    private protected readonly PrizeShow _prize;
    private protected readonly PrizeShow? _prizes;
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

    /// <summary>
    /// True from StartSpin until Release. Meanwhile spins, leaving and SetupButtons are refused, so
    /// the buttons keep the look they had at the tap.
    /// </summary>
    private protected bool _isBlocked;

    /// <summary>The tapped button stays down until the wheel stands.</summary>
    private Box? _pressed;

    /// <summary>
    /// Goes up whenever the screen is disabled. A request remembers the number, and an answer that
    /// finds another one must not touch the wheel.
    /// </summary>
    private int _visit;

    private protected SpinEventContent(WheelBehaviour wheel, PrizeShow prize, Func<SceneObject, PrizeShow>? createPrizes = null)
    {
        _spinButtonForCollectable = new ButtonLoader("EVENT_SPIN", ButtonColor.Green, OnClickSpinForTokens) { IsPriceBelow = true };
        _spinButtonForGems = new ButtonLoader("EVENT_SPIN", ButtonColor.Ocean, OnClickSpin) { IsPriceBelow = true };
        _spinButtonX10 = new ButtonLoader("EVENT_SPIN_X10", ButtonColor.Gold, OnClickSpinx10) { IsPriceBelow = true };
        _spinButtonX10Holder = new SceneObject("Spin Ten Times", _spinButtonX10, new LayoutElement { Flexible = 1 });
        _buttons = new SceneObject("Buttons")
        {
            new SceneObject("Spins", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Spin", _spinButtonForCollectable, new LayoutElement { Flexible = 1 }), _spinButtonX10Holder,
            }.FillTop(98, 0, 24, 24),
            // Whoever taps on after his last token must not pay: gems have their place where no token was spent.
            new SceneObject("Without Tokens", new Row { Spacing = 12, Align = Align.Center })
            {
                _videoButton.Create("Video").Size(440, 76), new SceneObject("Spin For Gems", _spinButtonForGems).Size(220, 76),
            }.FillTop(76, 118, 24, 24),
        }.FillBottom(Foot);
        (_wheel, _prize, _prizes) = (wheel, prize, createPrizes?.Invoke(_buttons));
    }

    private protected SpinEvent? Spin => Event?.Spin;

    public static SceneObject Create()
    {
        // The disc is there when the page opens.
        _ = PictureStore.Current.PreloadAsync(["things/wheel/disc", "things/wheel/ring", "things/wheel/globe", "things/wheel/gloss"], WheelBehaviour.Size * Screen.PixelScale);
        var pointer = new WheelPointer();
        var wheel = new WheelBehaviour { Pointer = pointer };
        // Assigned by the factory that the constructor below invokes, because the rain needs the
        // buttons that are created there. By the time the later lambdas run, it is set.
        PrizeRain? rain = null;
        var surface = new SceneObject("Go On", new HitArea()).Fill().Hidden();
        var sky = new WonSky(wheel) { Surface = surface };
        var content = new SpinEventContent(wheel, sky, buttons => rain = new PrizeRain(wheel)
        {
            Surface = surface, SinkButtons = share =>
            {
                // At share 0 the buttons stand in place, at 1 they are wholly below the edge and
                // switched off. Both offsets move together, so the height stays 282: at 0.5 they
                // are -141 and 141.
                buttons.SetActive(share < 1);
                (buttons.Box.OffsetMin, buttons.Box.OffsetMax) = (new(0, -Foot * share), new(0, Foot * (1 - share)));
            },
        });
        surface.Add(new Button(() =>
        {
            // Both get the tap, since Hurry returns at once in a show that has nothing to show.
            sky.Hurry();
            rain!.Hurry();
        }) { PressedScale = 1 });
        var hero = new SceneObject("Hero")
        {
            new SceneObject("Turning", wheel).Size(WheelBehaviour.Size, WheelBehaviour.Size).At(Anchor.Center),
            new SceneObject("Prize", sky).Size(720, 1000).At(Anchor.Center),
            pointer.Create().At(Anchor.Center, 0, PointerUp),
        }.Size(0, 0);
        return new SceneObject("Wheel", content, new HeroBetween(hero, PointerUp + 38, WheelBehaviour.Size / 2, Foot)
        {
            Home = 88, Fitted = (y, size) => (rain!.Wheel, sky.Counters) = ((y, size), (y - HeroBetween.Top + 26) / size),
        })
        {
            new SceneObject("Ground", new Drawing(static (painter, bounds) => painter.Cached("Wheel's sky", bounds, WheelSky.Draw))).Fill(),
            hero,
            new SceneObject("Foot", new Drawing(static (painter, bounds) => painter.Cached("Wheel's foot", bounds, WheelSky.DrawFoot)) { CatchesPointer = false }).FillBottom(420),
            rain!.Create(),
            surface,
            content._buttons,
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        // The block is lifted before the rewards are checked, because OnClickExit does nothing
        // while it holds.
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
            // Only an empty entry within the list is logged. Slots beyond the list's end get null
            // silently, which also clears what an earlier event left in them.
            if (place < prizes.Count && prizes[place] == null)
                Log.Error("Item doesnot exist, please check items config");
            slot.Item = prizes.ElementAtOrDefault(place);
        }

        SetupButtons();
    }

    /// <summary>
    /// Also the handler of the gem button. Tokens are tried first, so gems are spent only when the
    /// token price can't be met; if neither works, nothing happens.
    /// </summary>
    public void OnClickSpin()
    {
        if (_isBlocked || Event?.IsActiveOrTold() != true || Spin is not { } spin)
            return;
        if (!GameManager.Backend.IsLoggedIn)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        else if (spin.TryPrice?.IsEnough(false) == true)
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
        // An exit during a spin is ignored, just as MayLeave refuses it.
        if (!_isBlocked)
            OnExitAction?.Invoke();
    }

    internal override bool MayLeave() => !_isBlocked;

    /// <param name="places">One prize for each spin.</param>
    internal virtual void OnResponseFinished(bool isSuccess, List<int>? places)
    {
        // Taken off first, so that a wheel running out after a failure can't call the handler of
        // an earlier spin. It is set again only when there are places to show.
        _wheel.OnReciveReward = null;
        if (!isSuccess || places is not { Count: > 0 })
        {
            _wheel.RunOut();
            AlertManager.Show("EVENT_PROBLEM_OCCURED_SCREEN");
            End();
            return;
        }

        // The list is kept, not copied: it is emptied later as the prizes are shown, so the caller
        // must not rely on it afterwards.
        _responseIndex = places;
        _wheel.OnReciveReward = ReciveItemActionOnFinish;
        // With several prizes the wheel stops at the last place. Next yields 0 up to one less than
        // the number of endings, so adding 1 gives endings counted from 1.
        _wheel.StopAt(SlotOf(places[^1]), _random.Next(_numberOfFinishAnimations) + 1);
        (places.Count > 1 && _prizes != null ? _prizes : _prize).Prepare(ItemsOf(places));
    }

    /// <summary>The wheel stands.</summary>
    internal virtual void ReciveItemActionOnFinish()
    {
        // The block goes before the prizes are shown, so the player may spin again during the
        // show; StartSpin then cuts it short.
        Release();
        Head?.AreCountersVisible = false;
        if (_responseIndex.Count > 1 && _prizes != null)
        {
            // The best one comes last.
            var ordered = _responseIndex.OrderBy(place => Spin?.WorthOf(place)).ToList();
            // Possible only because ToList has already made a copy. From here on the prizes count
            // as told, and TellOfTheRest won't hand them over a second time.
            _responseIndex.Clear();
            _prizes.Show(ItemsOf(ordered), Fly);
            return;
        }

        // Has to come before TakePrizes, which empties the list that the last place is read from.
        _wheel.Take(SlotOf(_responseIndex[^1]));
        _prize.Show(TakePrizes(_responseIndex.Count), Fly, () => _wheel.Take(null));

        // Runs when the flight begins, or when End cuts the show short before that. The show
        // forgets the callback before calling it, so it runs at most once per show.
        void Fly()
        {
            Head?.AreCountersVisible = true;
            EventManager.OnSpinEventAnimationFinished.Invoke();
        }
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnEventsProgressesRefreshed, SetupButtons);
        Listen(EventManager.OnUserRefreshed, SetupButtons);
    }

    protected override void OnDisable()
    {
        // Counted up first, so a late answer is already recognised as belonging to an earlier
        // visit. End then frees the buttons if a spin was running, and prizes not shown are handed
        // over.
        _visit++;
        if (_isBlocked)
            End();
        TellOfTheRest();
    }

    /// <summary>Without one it says where they are found.</summary>
    private void OnClickSpinForTokens()
    {
        // In an active event a lack of tokens ends here, with IsEnough(true) called; going on to
        // OnClickSpin could spend gems. A missing price counts as not false and goes on, to be
        // judged there.
        if (_isBlocked || Event?.IsActive != true || Spin?.TryPrice?.IsEnough(true) != false)
            OnClickSpin();
    }

    /// <summary>The last ones first.</summary>
    private protected List<Item> TakePrizes(int count)
    {
        // With places 3, 7, 5 and a count of 2 this gives the items of 5 and 7 and leaves 3.
        // ItemsOf builds its list at once, so the removal below can't disturb it. The count must
        // not exceed what is left.
        var taken = ItemsOf(_responseIndex.TakeLast(count).Reverse());
        _responseIndex.RemoveRange(_responseIndex.Count - count, count);
        return taken;
    }

    /// <summary>
    /// Places without an item are dropped, so the result can be shorter than the places, and it is
    /// empty without a Spin.
    /// </summary>
    private List<Item> ItemsOf(IEnumerable<int> places) => [.. places.Select(place => Spin?.Rewards.ElementAtOrDefault(place)).OfType<Item>()];

    private protected WheelSlot SlotOf(int place)
    {
        // An unknown place falls back to the first slot, so that the wheel can still stop; this
        // needs at least one slot.
        if (_wheel.Slots.Find(slot => slot.Index == place) is { } found)
            return found;
        Log.Warning("Item Angle has not been found");
        return _wheel.Slots[0];
    }

    private protected void End()
    {
        // Used where no show will follow. Listeners that heard the start need the finish as well,
        // or the counters in the top bar would stay hidden.
        Release();
        EventManager.OnSpinEventAnimationFinished.Invoke();
    }

    /// <summary>The player may go on; what he has won has the head's room until it flies there.</summary>
    private void Release()
    {
        // Must precede SetupButtons, which returns at once while blocked.
        _isBlocked = false;
        _pressed?.Scale = Vector2.One;
        SetupButtons();
    }

    /// <summary>Buttons that can't be used now stay as they are; it is the wheel that one looks at.</summary>
    private protected void SetupButtons()
    {
        // Both token prices are needed; if either is missing, no button is changed.
        if (_isBlocked || Spin is not { TryPrice: { } price, TryPriceX10: { } price10 } spin)
            return;
        if (spin.VideoReward is { } reward)
        {
            _videoButton.ChangeInteractibility(Event?.IsActive == true);
            _videoButton.SetupFor(reward, spin.GetVideoReward, VideoPlacement, spin.GetVideoCooldown);
        }

        var hasTokens = price.IsEnough(false);
        // Hidden as soon as tokens suffice. OnClickSpin passes this visibility on when it asks
        // whether gems may be spent.
        _spinButtonForGems.SceneObject.SetActive(!hasTokens && spin.IsAvaiableForGems(false));
        _spinButtonX10Holder.SetActive(price10.IsEnough(false));
        var isActive = Event?.IsActive == true;
        _spinButtonForGems.UpdateColor(isActive && spin.CanBeSpinnedForGems(false) ? ButtonColor.Ocean : ButtonColor.Grey);
        _spinButtonForCollectable.UpdateColor(isActive && hasTokens ? ButtonColor.Green : ButtonColor.Grey);
        _spinButtonX10.UpdateColor(isActive ? ButtonColor.Gold : ButtonColor.Grey);
        _spinButtonForGems.UpdatePrice(IconStringGetter.GetIcon(TextIcon.Premium) + " " + spin.CurrentGemsPrice.ToString(CultureInfo.InvariantCulture));
        _spinButtonForCollectable.UpdatePrice(PriceText(price));
        _spinButtonX10.UpdatePrice(PriceText(price10));
    }

    private static string PriceText(ServerItem price) => $"{price.GetItem().TextPicture} {price.Amount.ToString(CultureInfo.InvariantCulture)}";

    private void StartSpin(ButtonLoader button, bool isForGems, bool is10x)
    {
        // Old shows end before the start is announced: ending one may call Fly, whose finish event
        // would otherwise bring the counters back during the new spin.
        _prize.End();
        _prizes?.End();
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
                // Treated like a failed answer, because the block set by StartSpin would otherwise
                // remain.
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
        // The field gets a new list before anything is told, so a call that leads back here finds
        // nothing to tell twice.
        var rest = _responseIndex;
        _responseIndex = [];
        Tell(rest);
    }

    private void Tell(List<int> places)
    {
        foreach (var place in Enumerable.Reverse(places))
            Spin?.ReciveRandomizedItem(place);
    }
}
