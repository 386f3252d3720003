namespace Tarvello;

/// <summary>
/// The small balloon over the world while an offer passes. It opens the offer by itself only for those who once were VIPs, and never
/// over something that the player is doing: it waits until nothing is open and his hand rests.
/// </summary>
public sealed class SpecialOfferBadgeBehaviour : Component
{
    private const double SecondsOfQuiet = 3;

    internal readonly SceneObject _badgeParent = new SceneObject("Badge").Fill();
    internal readonly SwitchBehaviour _badgeParentSwitch = new();

    private SpecialOffer? _specialOffer;
    private SpecialOfferBadgeTemplateBehaviour? _currentBehaviour;
    private int _currentTemplateId;
    private PopAbleType _waiting;
    private double _lastTouch;

    internal static SceneObject Create()
    {
        var badge = new SpecialOfferBadgeBehaviour();
        badge._badgeParentSwitch._trueObject = badge._badgeParent;
        return new SceneObject("Passing Offer", badge, badge._badgeParentSwitch) { badge._badgeParent }.Size(MarksColumn.Width, 88);
    }

    public void OnDisplaySpecialOffer(int id)
    {
        Setup();
        if (GameManager.Player.VipStatus != VipStatusType.None && _specialOffer != null)
            _waiting = PopAbleType.FlashSalePopup;
    }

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

    public void OnTemplateLoaded(Template? template)
    {
        DestroyTemplateIfExists();
        if (IsDestroyed || _specialOffer is not { } offer)
            return;
        var badge = template?.Invoke();
        _currentBehaviour = badge?.Get<SpecialOfferBadgeTemplateBehaviour>();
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
        _specialOffer = null;
        Show(false);
        DestroyTemplateIfExists();
        if (_waiting == PopAbleType.FlashSalePopup)
            _waiting = 0;
        // Whatever else the player has open is none of its business.
        if (GameMaster.PopupManager.IsOpened(PopAbleType.FlashSalePopup))
            GameMaster.PopupManager.Hide(PopAbleType.FlashSalePopup);
    }

    public void ShowVipStarterPack()
    {
        if (GameManager.Player is { VipStatus: VipStatusType.None, NumberOfDoneBigBangs: > 0 })
            _waiting = PopAbleType.VipOfferStarterPack;
    }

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
        Listen(EventManager.OnGameStarted, Setup);
        Show(false);
    }

    protected override void OnUpdate()
    {
        if (Input.IsPointerDown || GameMaster.PopupManager.IsAnythingOpened() || BigBangAnimator.HasAttention || NpcsManager.IsAnybodySpeaking)
            _lastTouch = Time.UnscaledNow;
        if (_waiting == 0 || !GameManager.IsPlaying || Time.UnscaledNow - _lastTouch < SecondsOfQuiet)
            return;
        var offer = _waiting;
        _waiting = 0;
        if (offer != PopAbleType.FlashSalePopup || GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer() > 0)
            Screens.Open(offer);
    }

    private void Show(bool isThere)
    {
        _badgeParentSwitch.SetValue(isThere, false);
        // Without a badge the others close up, but somebody has to look for a quiet moment.
        SceneObject.Size(MarksColumn.Width, isThere ? 88 : 0);
    }
}

/// <summary>What the badge shows: the offer's balloon and the time until it has passed.</summary>
public sealed class SpecialOfferBadgeTemplateBehaviour : Component
{
    internal readonly Label _stoper = new("", Look.Tiny with { Size = 17, SmallestSize = 12 });
    internal readonly SwitchBehaviour _isActive = new();

    private int _lastSeconds = -1;

    internal static SceneObject Create()
    {
        var badge = new SpecialOfferBadgeTemplateBehaviour();
        badge._isActive._trueObject = new SceneObject("Offer", new Panel(Look.Plaque), new Button(badge.ShowOffer))
        {
            Look.Icon("balloon", 50).At(Anchor.Top, 0, -6),
            new SceneObject("Time", badge._stoper).FillBottom(24, 6, 2, 2),
        }.Fill();
        return new SceneObject("Balloon", badge, badge._isActive) { badge._isActive._trueObject }.Fill();
    }

    public void ShowOffer()
    {
        if (GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer() > 0 && !GameMaster.PopupManager.IsOpened(PopAbleType.FlashSalePopup))
            Screens.Open(PopAbleType.FlashSalePopup);
    }

    protected override void OnUpdate()
    {
        var seconds = GameManager.SpecialOffersManager.GetSecondsLeftTillEndOfOffer();
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        if (seconds > 0)
        {
            _stoper.Text = StringFormat.Stoper(seconds, withoutHours: true);
            _isActive.SetValue(true, false);
        }
        else if (_isActive.Value)
        {
            _isActive.SetValue(false, false);
            EventManager.SpecialOfferEnded.Invoke();
        }
    }
}
