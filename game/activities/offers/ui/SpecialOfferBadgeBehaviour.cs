/*
 * Shows the passing offer as a hanging badge and opens popups when the player is at rest.
 * SpecialOffersManager announces an offer, Setup loads the template for its graphic, and
 * OnTemplateLoaded hangs it up. Popups aren't opened by the events themselves: these put a request
 * into _waiting, which OnUpdate carries out after a quiet spell. The loaded template runs the
 * countdown and raises SpecialOfferEnded at zero, which brings control back to OfferEnded to clear
 * everything away.
 */
using SkiaSharp;
using Tarvello.Contract;

namespace Tarvello;

/// <summary>
/// The chest on the string over the world while an offer passes, with a watch below it. It opens the offer by itself only for those who once were VIPs, and never
/// over something that the player is doing: it waits until nothing is open and his hand rests.
/// </summary>
internal sealed class SpecialOfferBadgeBehaviour : HangingThing
{
    private const double SecondsOfQuiet = 3;

    internal readonly SceneObject _badgeParent = new SceneObject("Badge").Fill();
    internal readonly SwitchBehaviour _badgeParentSwitch = new();

    private SpecialOffer? _specialOffer;
    private SpecialOfferBadgeTemplateBehaviour? _currentBehaviour;
    /// <summary>
    /// The graphic of the badge that hangs there now, 0 while there is none. Setup compares it to
    /// decide whether to load again.
    /// </summary>
    private int _currentTemplateId;
    /// <summary>
    /// The popup to open at the next quiet moment, 0 for none. There is one place, so a later
    /// request replaces an earlier one.
    /// </summary>
    private PopAbleType _waiting;
    /// <summary>
    /// The last moment at which the player was busy, in unscaled time. OnUpdate moves it on and
    /// measures the quiet from it.
    /// </summary>
    private double _lastTouch;

    public override float Length => 190;

    internal static SceneObject Create()
    {
        var badge = new SpecialOfferBadgeBehaviour();
        badge._badgeParentSwitch._trueObject = badge._badgeParent;
        return new SceneObject("Passing Offer", badge, badge._badgeParentSwitch) { badge._badgeParent }.Size(90, 180);
    }

    public void OnDisplaySpecialOffer(int id)
    {
        // Must come first, as it refreshes the _specialOffer that is checked next.
        Setup();
        if (GameManager.Player.VipStatus != VipStatusType.None && _specialOffer != null)
            _waiting = PopAbleType.FlashSalePopup;
    }

    /// <summary>
    /// Without an offer the badge goes. With an offer of the same graphic the loaded badge stays,
    /// and for another graphic the old one is removed and hidden until the new one has arrived.
    /// </summary>
    public void Setup()
    {
        _specialOffer = GameManager.SpecialOffersManager.GetCurrentOffer();
        if (_specialOffer is not { } offer)
        {
            Show(false);
            DestroyTemplateIfExists();
        }
        else if (_currentBehaviour != null && _currentTemplateId == offer.TemplateGraphicId)
        {
            Show(true);
        }
        else
        {
            DestroyTemplateIfExists();
            Show(false);
            Resources.LoadSpecialOfferBadgeTemplate(offer.TemplateGraphicId, OnTemplateLoaded, this);
        }
    }

    /// <summary>
    /// Runs when the load is done, by which time the offer may have ended or the badge may be gone.
    /// </summary>
    public void OnTemplateLoaded(Template? template)
    {
        // Setup may have asked twice before the first load came back; without this, two chests
        // would hang there.
        DestroyTemplateIfExists();
        if (IsDestroyed || _specialOffer is not { } offer)
            return;
        var badge = template?.Invoke();
        _currentBehaviour = badge?.Get<SpecialOfferBadgeTemplateBehaviour>();
        // Covers both failures: a template that is null, and one whose object lacks the component.
        // The log tells them apart.
        if (_currentBehaviour == null)
        {
            Log.Error($"Can't {(template == null ? "load" : "instantiate")} special offer badge by id: {offer.TemplateGraphicId}");
            Show(false);
            return;
        }

        _badgeParent.Add(badge!);
        _currentTemplateId = offer.TemplateGraphicId;
        Show(true);
    }

    public void OfferEnded()
    {
        // Cleared so that a template arriving later finds no offer and isn't hung up.
        _specialOffer = null;
        Show(false);
        DestroyTemplateIfExists();
        // Withdraws the request for this offer's popup alone; a waiting VIP starter pack stays in
        // line.
        if (_waiting == PopAbleType.FlashSalePopup)
            _waiting = 0;
        // Whatever else the player has open is none of its business.
        if (GameMaster.PopupManager.IsOpened(PopAbleType.FlashSalePopup))
            GameMaster.PopupManager.Hide(PopAbleType.FlashSalePopup);
    }

    /// <summary>
    /// For players without VIP status who have done at least one big bang. The time is written when
    /// the popup opens and not here, so a request that never gets its turn doesn't use up the day.
    /// </summary>
    public void ShowVipStarterPack()
    {
        // Once a day is enough, however often he starts the game.
        if (GameManager.Player is { VipStatus: VipStatusType.None, NumberOfDoneBigBangs: > 0 }
            && RestRule.SecondsLeft(GameMaster.Settings.StarterPackViewTimestamp, OnceADay.Day, Timer.Timestamp()) <= 0)
            _waiting = PopAbleType.VipOfferStarterPack;
    }

    /// <summary>
    /// The fields are reset together with the children, or Setup would take the removed badge for
    /// one it can show again.
    /// </summary>
    public void DestroyTemplateIfExists()
    {
        (_currentBehaviour, _currentTemplateId) = (null, 0);
        _badgeParent.DestroyChildren();
    }

    protected override void OnCreate()
    {
        Listen(EventManager.OnDisplayVipStarterPackOffer, ShowVipStarterPack);
        Listen(EventManager.SpecialOfferEnded, OfferEnded);
        Listen(EventManager.OnDisplaySpecialOffer, OnDisplaySpecialOffer);
        // An offer that is still running at the start gets its badge this way, without a request
        // for its popup.
        Listen(EventManager.OnGameStarted, Setup);
        Show(false);
    }

    protected override void OnUpdate()
    {
        // Every frame with a touch, an open popup, a big bang or a speaking character starts the
        // quiet anew. Last busy at 10.0, the popup can open from 13.0 on.
        if (Input.IsPointerDown || GameMaster.PopupManager.IsAnythingOpened() || BigBangAnimator.HasAttention || NpcsManager.IsAnybodySpeaking)
            _lastTouch = Time.UnscaledNow;
        if (_waiting == 0 || !GameManager.IsPlaying || Time.UnscaledNow - _lastTouch < SecondsOfQuiet)
            return;
        var offer = _waiting;
        // Emptied before the check below, so a request that has become pointless is dropped and
        // not tried again.
        _waiting = 0;
        // Meanwhile it may have passed, or he has taken it in the shop.
        if (offer == PopAbleType.FlashSalePopup ? GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer() > 0 : GameManager.Player.VipStatus == VipStatusType.None)
        {
            if (offer == PopAbleType.VipOfferStarterPack)
                GameMaster.Settings.StarterPackViewTimestamp = Timer.Timestamp();
            Screens.Open(offer);
        }
    }

    private void Show(bool isThere)
    {
        _badgeParentSwitch.SetValue(isThere, false);
        IsThere = isThere;
    }
}

/// <summary>What the badge shows: the offer's chest, and a watch on which the red field is the time that it still has.</summary>
public sealed class SpecialOfferBadgeTemplateBehaviour : Component
{
    private const float WatchPlace = -122;

    private static readonly PaintedSet Painted = new("waiting");
    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#2A1A65").WithAlpha(0xF0), Corners = 13 };

    internal readonly Label _stoper = new("", PendantLine.Writing);
    internal readonly SwitchBehaviour _isActive = new();

    private readonly SceneObject _hand = Painted.Create("watch-hand", 0, WatchPlace, name: "Hand");
    private readonly TimeField _field = new() { CatchesPointer = false };
    /// <summary>
    /// Starts at -1, so that a first count of 0 or more is taken as a change.
    /// </summary>
    private int _lastSeconds = -1;

    internal static SceneObject Create()
    {
        var badge = new SpecialOfferBadgeTemplateBehaviour();
        badge._isActive._trueObject = new SceneObject("Offer", new HitArea(), new Button(badge.ShowOffer))
        {
            // All of it hangs by one point.
            new SceneObject("Ring")
            {
                Painted.Create("watch", 0, WatchPlace, name: "Watch"),
                new SceneObject("Field", badge._field).Size(2 * TimeField.Radius, 2 * TimeField.Radius).At(Anchor.Center, 0, WatchPlace),
                badge._hand,
                Painted.Create("chest", name: "Chest"),
            }.Size(0, 0).At(Anchor.Top),
            new SceneObject("Time", new Panel(Plate) { CatchesPointer = false }) { new SceneObject("Text", badge._stoper).Fill(2, 0, 2, 1) }.Size(64, 26).At(Anchor.Top, 0, WatchPlace - 35),
        }.Fill();
        return new SceneObject("Chest And Watch", badge, badge._isActive) { badge._isActive._trueObject }.Fill();
    }

    /// <summary>
    /// The time may have run out since the badge was last drawn, so it is checked again at the
    /// click.
    /// </summary>
    public void ShowOffer()
    {
        if (GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer() > 0 && !GameMaster.PopupManager.IsOpened(PopAbleType.FlashSalePopup))
            Screens.Open(PopAbleType.FlashSalePopup);
    }

    protected override void OnUpdate()
    {
        var seconds = GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer();
        // The count is in whole seconds, so the texts and the dial are touched once per change and
        // not in every frame.
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        if (seconds > 0)
        {
            _stoper.Text = StringFormat.TimeLeft(seconds);
            // The larger of the two as divisor keeps the share at 1 or below, even if more seconds
            // are left than the validity time. With 1800 of 3600 seconds the share is 0.5.
            _field.Share = seconds / (float)Math.Max(seconds, GameManager.Backend.NetworkConfiguration.SpecialOfferValidityTime);
            // Reads the share back after its rounding to steps, so the hand agrees with the edge
            // of the field: 0.5 gives 180 degrees.
            _hand.Box.Rotation = 360 * _field.Share;
            _isActive.SetValue(true, false);
        }
        else if (_isActive.Value)
        {
            // Switched off before the event, and the check above lets it be raised just for a
            // badge that was on.
            _isActive.SetValue(false, false);
            EventManager.SpecialOfferEnded.Invoke();
        }
    }

    /// <summary>The part of the dial that the hand still has before it.</summary>
    private sealed class TimeField : Graphic
    {
        public const float Radius = 23;

        private const int Steps = 60;

        /// <summary>
        /// Counted in whole steps from 0 to 60, which also keeps the number of cached drawings
        /// small.
        /// </summary>
        private int _share;

        public float Share
        {
            get => _share / (float)Steps;
            // Rounds up, so the last bit of time still shows: a share of 0.001 becomes step 1, and
            // 0 alone gives an empty dial.
            set => Set(ref _share, (int)MathF.Ceiling(Math.Clamp(value, 0, 1) * Steps));
        }

        /// <summary>
        /// The step is part of the cache key because the drawing depends on it. Anything else that
        /// comes to change the picture must join the key.
        /// </summary>
        protected override void Draw(Painter painter, SKRect bounds) => painter.Cached((nameof(TimeField), _share), bounds, (canvas, size) =>
        {
            using var red = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#F0505A").WithAlpha(0xC8) };
            // The arc runs clockwise and ends at the top. At 0.5 it starts at -270 degrees, the
            // bottom, and sweeps 180, so the left half is red.
            canvas.DrawArc(SKRect.Create(size), -90 - (360 * Share), 360 * Share, true, red);
        });
    }
}
