/*
 * Shows what one gift holds above an open box, and has the gift pay it out once or five times.
 * Create builds the fixed tree; Setup takes the gift and makes its things anew; Show lays all of
 * it out with Spread and starts the opening tweens, so Setup must have run before it. Each way of
 * claiming closes the window first and then claims inside a ShownGains scope, which gets from
 * Leave the place where an item begins its flight.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// An open gift: what is in it floats in the light, and the player takes it once, or five times for a video, a ticket or as a VIP.
/// There is no way around the choice, because the next gift waits for it.
/// </summary>
public sealed class GiftPopupBehaviour : PopableObject
{
    private const float SecondsToGrow = 0.35f;
    private const float SecondsToOpen = 0.3f;
    private const float BetweenThings = 0.08f;
    private const float SecondsToDrop = 0.25f;
    private const float BoxBottom = 112;
    private const float LidTop = 204;

    /// <summary>Of the light's middle above the box's edge.</summary>
    private const float LightRise = 70;

    /// <summary>
    /// Where the box rests, given for its middle because its pivot is there: 112 + 410 / 2 = 317
    /// above the lower edge.
    /// </summary>
    private static readonly Vector2 Place = new(0, BoxBottom + (GiftBox.Height / 2));
    private static readonly TextStyle Amount = Look.Floating with { Size = 42, Outline = 7, Color = SKColors.White, SmallestSize = 20, Wraps = true, MaxLines = 1 };
    private static readonly SoundSource Opens = new("gift");

    internal readonly ButtonLoader _adButton;
    internal readonly ButtonLoader _buttonVipOnly;

    private readonly SceneObject _box = GiftBox.Create();
    private readonly SceneObject _lid = GiftBox.CreateLid();
    private readonly SceneObject _things = new SceneObject("Things").Fill();
    private readonly CanvasGroup _light = new() { BlocksRaycasts = false };
    private readonly WorldAtDusk _dusk = new();
    private readonly RewardGlow _glow = new();
    /// <summary>
    /// Covers the whole screen, while the column inside it is a strip 720 wide that holds box, lid
    /// and things. Spread gives both their size and place.
    /// </summary>
    private readonly SceneObject _land = new("Land");
    private readonly SceneObject _column = new("Column");
    /// <summary>
    /// LidTop plus an addition for tall screens. Spread sets it, and the lid's tween reads it at
    /// each step.
    /// </summary>
    private float _lidTop = LidTop;
    private Gift? _gift;
    private Pace _hover = new(24);

    private GiftPopupBehaviour()
    {
        (IsTopBarVisible, IsBottomMenuVisible, IsNotAbleToCloseWithBackButton, TakesPlaceOfWorld) = (true, false, true, true);
        // Both buttons start without text. Setup writes it, and decides by VIP status which of the
        // two is active.
        _adButton = new ButtonLoader("", ButtonColor.Blue, OnClickClaimForRewardedVideo);
        _buttonVipOnly = new ButtonLoader("", ButtonColor.Blue, OnClickVipOnlyButton);
        _box.Add(new SceneObject("Choices", new Column { Spacing = 20, Align = Align.Center })
        {
            new SceneObject("Claim for Video", _adButton).Size(0, 108),
            new SceneObject("Claim as VIP", _buttonVipOnly).Size(0, 108),
            new SceneObject("Claim", new ButtonLoader("BUTTON_CLAIM", ButtonColor.Green, OnClickClaim)).Size(0, 92),
        }.Fill(82, 120, 82, 24));
    }

    public static SceneObject Create()
    {
        var popup = new GiftPopupBehaviour();
        var (dusk, light, column) = (popup._dusk, popup._light, popup._column);
        var life = dusk.CreateLife("Life");
        life.Add(new CanvasGroup { Alpha = 0.85f, BlocksRaycasts = false });
        popup._land.Add(dusk.CreateCountry("Dusk"));
        popup._land.Add(life);
        popup._land.Add(new SceneObject("Light", light, popup._glow).Fill());
        popup._land.Add(column);
        column.Add(new SceneObject("Around")
        {
            new SceneObject("Sparks", new Sparkle(new SKRect(0.1f, 0.1f, 0.9f, 0.9f), 22) { CatchesPointer = false }).Size(720, 600).At(Anchor.Bottom, 0, BoxBottom + GiftBox.Height - 20),
        }.Fill());
        column.Add(popup._box.At(Anchor.Bottom, 0, BoxBottom).PivotAt(0.5f, 0.5f));
        column.Add(popup._things);
        column.Add(popup._lid.At(Anchor.Top, 0, -LidTop).PivotAt(0.5f, 0.5f));
        return Look.Popup("Gift Window", popup, popup._land);
    }

    public override void Setup(object? parameter)
    {
        // Null or a parameter of another type leaves no gift: then no things are made, and a claim
        // closes the window without paying.
        _gift = parameter as Gift;
        var isVip = GameManager.Player.IsVip();
        _buttonVipOnly.SceneObject.SetActive(isVip);
        _buttonVipOnly.UpdateText(GameManager.Language.Get("VIP_ONLY_CLAIM_X5"), true);
        _adButton.SceneObject.SetActive(!isVip);
        _adButton.IsEnabled = VideoTicket.IsUsable;
        _adButton.UpdateIcon(VideoTicket.Icon);
        _adButton.UpdateText(GameManager.Language.Get("BUTTON_CLAIM_GIFT_X5"), true);
        SetupThings();
    }

    public override void Show()
    {
        base.Show();
        // Must come before the tweens, because the lid's tween reads _lidTop as soon as it is
        // created.
        Spread();
        _glow.Shine(RewardGlow.Hue.Gold);
        AudioManagerBehaviour.PlaySlideIn();
        Opens.Play();
        // The position is set here as well as the scale, because Hide leaves the box 500 below its
        // place.
        Move(0, SecondsToGrow, Curves.Spring, at =>
        {
            _box.Box.Scale = new Vector2(0.25f + (0.75f * at));
            _box.Box.Position = Place;
        });
        _light.Alpha = 0;
        this.Fade(_light, true, SecondsToOpen, delay: SecondsToGrow);
        // The lid lies on the box until the box is there.
        Move(SecondsToGrow, SecondsToOpen, Curves.EaseOut, at =>
        {
            // With _lidTop at 204 the lid rises from -779 to -279, while it shrinks from 1.8 to
            // its own size and tilts by 6 degrees.
            _lid.Box.Position = _lid.Box.Position with { Y = -_lidTop - 75 - ((1 - at) * 500) };
            _lid.Box.Scale = new Vector2(1 + ((1 - at) * 0.8f));
            _lid.Box.Rotation = 6 * at;
        });
        // One after the other: the first thing starts at 0.35 + 0.08 = 0.43 seconds, the second at
        // 0.51, while the lid is still on its way until 0.65. Math.Max keeps a spring that swings
        // below zero from turning a thing over.
        foreach (var (index, thing) in _things.Children.Index())
            Move(SecondsToGrow + (BetweenThings * (index + 1)), SecondsToGrow, Curves.Spring, at => thing.Box.Scale = new Vector2(Math.Max(0, at)));
    }

    public override void Hide()
    {
        base.Hide();
        Move(0, SecondsToDrop, Curves.EaseIn, at => _box.Box.Position = Place - new Vector2(0, 500 * at));
    }

    public override void OnHideAnimationFinished()
    {
        base.OnHideAnimationFinished();
        // Only now, so that the dusk stays for as long as the window is still closing.
        _dusk.Lift();
    }

    public void OnClickClaim()
    {
        // A second tap while the window closes pays nothing more, since the gift remembers that it
        // was claimed.
        Close();
        using (new ShownGains(Leave))
            _gift?.Claim();
    }

    public void OnClickVipOnlyButton()
    {
        // Asked again at the tap, because Setup chose the button earlier. If the status has ended
        // by then, nothing is claimed and the window stays open.
        if (GameManager.Player.IsVip())
            ClaimFiveTimes();
    }

    public void OnClickClaimForRewardedVideo()
    {
        if (!VideoTicket.IsUsable)
        {
            // The window stays open here, so the single claim can still be taken.
            AlertManager.Show("REWARDED_VIDEO_NOT_AVAILABLE");
            return;
        }

        // The window still takes taps while it fades: no ticket is spent for a gift that is gone.
        if (_gift == null || !GameMaster.PopupManager.IsOpened(PopAbleType.Gift))
            return;
        VideoTicket.Use("claim_gift_x5", isWatched =>
        {
            if (isWatched)
            {
                ClaimFiveTimes();
                return;
            }

            // Whoever breaks off the video still gets the gift once, so it is claimed with either
            // outcome.
            OnClickClaim();
            AlertManager.Show("REWARDED_VIDEO_SKIPPED");
        });
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The layout is computed from the screen's size and free width, so it has to be done again
        // when these change under an open window.
        Listen(RootCanvasBehaviour.RoomChanged, Spread);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!_hover.IsDue())
            return;
        // A wave of 7 up and down every 2.2 seconds, each thing 0.31 of a wave ahead of the one
        // before. Only the picture moves; the area that takes the tap stays still. SetupThings
        // must give every thing a "Picture", or this fails.
        foreach (var (index, thing) in _things.Children.Index())
            thing.Find("Picture")!.Box.Position = new Vector2(0, 7 * MathF.Sin((float)((Time.UnscaledNow / 2.2) + (index * 0.31)) * MathF.Tau));
    }

    private static void Close() => GameMaster.PopupManager.Hide(PopAbleType.Gift);

    private void ClaimFiveTimes()
    {
        Close();
        using (new ShownGains(Leave))
            _gift?.ClaimX5();
    }

    /// <summary>What it holds was just read: it flies straight home.</summary>
    private (Vector2 Place, FlightHome.Way Way) Leave(Item item, int index)
    {
        // Found by the name that SetupThings gave it. An item without a thing on show starts from
        // the middle of the box. The sizes 250 and 164 are those of the pictures there, so these
        // have to change together.
        var thing = _things.Find(item.GetName());
        return (thing?.Find("Picture")?.Box.WorldCenter ?? _box.Box.WorldCenter, new FlightHome.Way(thing == _things.Children.FirstOrDefault() ? 250 : 164, 0.46f, 0.05f * index, Tone: index));
    }

    /// <summary>In the middle of the world, wherever the other screens lie.</summary>
    private void Spread()
    {
        var middle = WorldPlace.In(Screen.Size, Screen.FreeWidth).Middle;
        _land.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        // Moves the land to the middle of the screen even if the popup's own middle lies
        // elsewhere: with that at 900 on a screen 1600 wide, the shift is 800 - 900 = -100.
        _land.Box.Position = (Screen.Size / 2) - Box.WorldCenter;
        // Not too far from its box.
        _lidTop = LidTop + (Math.Max(0, Screen.Size.Y - Screen.DesignSize.Y) * 0.6f);
        // Its left edge lies half its width before the middle, which centres it there.
        _column.Size(720, Screen.Size.Y).At(Anchor.BottomLeft, middle - 360);
        // Measured from the top: on a screen 1280 high, 1280 - 112 - 410 - 70 = 688.
        var place = new Vector2(middle, Screen.Size.Y - BoxBottom - GiftBox.Height - LightRise);
        _glow.Put(place, Math.Max(760, Screen.Size.X * 0.45f));
        _dusk.Fall(place, isBeachFree: true);
    }

    /// <summary>The greatest gain, which is the Jules, stands in the middle; the others to its sides, two by two.</summary>
    private void SetupThings()
    {
        // Otherwise the things of a gift set up earlier would stay among the new ones.
        _things.DestroyChildren();
        // The gift keeps the prepared reward until it is claimed, so the amounts shown here are
        // the ones it pays.
        var items = _gift?.GetPreparedItems().GetItems().OfType<Item>().OrderByDescending(static item => item.Amount).ToArray() ?? [];
        foreach (var (index, item) in items.Index())
        {
            var isHero = index == 0;
            // Index 1 goes left and 2 right in row 0, then 3 and 4 likewise in row 1. The hero, at
            // index 0, uses neither value.
            var (side, row) = (index % 2 == 1 ? -1 : 1, (index - 1) / 2);
            var size = isHero ? 250 : 164;
            // Only a currency in the middle goes without the "x"; everything else reads as a
            // count.
            var amount = isHero && GameManager.Items.GetCurrencyOfItem(item.Id) != null ? StringFormat.FormatCurrency(item.Amount) : "x" + StringFormat.FormatCurrency(item.Amount);
            var thing = new SceneObject(item.GetName())
            {
                new SceneObject("Hover", new HitArea(), new Button(() => item.ShowPopup()))
                {
                    new SceneObject("Picture", new RewardHeap(item.Graphic) { CatchesPointer = false }).Size(size, size).At(Anchor.Center),
                }.Size(size, size).At(Anchor.Top),
                new SceneObject("Amount", isHero ? new GoldenText { Text = amount, Size = 78, CatchesPointer = false } : new Label(amount, Amount))
                    .FillBottom(isHero ? 108 : 54, isHero ? -12 : 0, isHero ? -20 : -12, isHero ? -20 : -12),
            }.Size(isHero ? 260 : size, size + (isHero ? 90 : 58));
            // The hero stands at 112 + 410 + 18 = 540, the first row beside it at 552, and the
            // next at 742.
            var bottom = BoxBottom + GiftBox.Height + (isHero ? 18 : 30 + (row * 190));
            thing.At(Anchor.Bottom, isHero ? 0 : side * 224, bottom).PivotAt(0.5f, 0.1f);
            _things.Add(thing);
        }
    }

    private void Move(float delay, float seconds, AnimationCurve curve, Action<float> move)
    {
        // Sets the starting state at once. A delayed tween would otherwise leave its target as it
        // was until the delay is over, and the things would stand there in full size before they
        // spring up.
        move(0);
        new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = curve }.Play();
    }
}
