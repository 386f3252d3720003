using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A face in its mirror, and on the table's front the button with its price. Crowns and horns reach over the frame, never beside it.</summary>
internal sealed class Mirror(bool isStars) : Component
{
    private const float ButtonHeight = 56;
    private const float FromFloor = 8;

    /// <summary>Where the glass lies in the mirror's picture, in shares of its width.</summary>
    private const float GlassWidth = 0.69f;
    private const float GlassBottom = 0.795f;

    /// <summary>Its lower edge; below it there is only shadow.</summary>
    private const float FrameBottom = 0.905f;
    private const float HeightOfWidth = 0.99f;
    private const float SecondsToRun = 0.5f;

    private readonly StandingPicture _face = new() { CatchesPointer = false };
    private readonly ButtonLoader _buy = new("BUY", ButtonColor.Green);
    private readonly CanvasGroup _running = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly SceneObject _light = new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFF0B0"))) { CatchesPointer = false }).Size(64, 64);
    private readonly float _size = isStars ? 302 : 204;
    private SceneObject? _portrait;
    private GameShopSlot? _slot;
    private bool _isJustBought;

    public SceneObject Create()
    {
        var glass = _size * GlassWidth;
        var top = _size * FrameBottom * HeightOfWidth;
        _portrait = new SceneObject("Face", _face);
        return new SceneObject("Good", this)
        {
            new SceneObject("Mirror", new Picture("things/market/mirror") { CatchesPointer = false }, new Button(() => _slot?.ToBuy.ShowPopup()) { PressedScale = 1 }, new HitArea())
            {
                new SceneObject("Glass", new Mask { Corners = Corners.Bottom(glass * 0.11f) }) { _portrait }
                    .Size(glass, glass * 1.4f).At(Anchor.Bottom, 0, _size * HeightOfWidth * (1 - GlassBottom)),
                new SceneObject("Running Light", _running) { _light.At(Anchor.Center) }.Fill(),
            }.Size(_size, _size * HeightOfWidth).At(Anchor.Top),
            new SceneObject("Buy", _buy).FillBottom(ButtonHeight, FromFloor),
        }.Size(isStars ? 252 : 204, top + 94 - 1);
    }

    /// <param name="slot">None leaves the place empty.</param>
    public void Show(GameShopSlot? slot)
    {
        _slot = slot;
        SceneObject.SetActive(slot?.ToBuy != null);
        if (slot?.ToBuy is not { } face)
            return;
        SceneObject.Name = face.GetName();
        _face.Id = face.Graphic;
        // Shoulders may be cut by the frame, a head may not.
        var size = _size * GlassWidth * (FaceGround.IsHead(face.Id) ? 1.04f : 1.18f);
        // Below every picture there is a little air.
        _portrait!.Size(size, size).At(Anchor.Bottom, 0, -size * 0.07f);
        var click = new ClickEvent();
        click.AddListener(Buy);
        _buy.OnClick = click;
        SetupPrice();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.InventoryStateChanged, SetupPrice);
        Listen(EventManager.OnCurrencyChanged, SetupPrice);
        Listen(EventManager.OnGameShopSlotBought, SetupPrice);
        Listen(RewardPopupBehaviour.LightChanged, RunRound);
    }

    private void SetupPrice()
    {
        if (_slot is not { Price: { } price } slot)
            return;
        var isOwned = slot.IsSoldout();
        _buy.IsEnabled = !isOwned;
        _buy.UpdateColor(!isOwned && price.IsEnough(false) ? ButtonColor.Green : ButtonColor.Grey);
        _buy.UpdateText(GameManager.Language.Get(isOwned ? "GAME_SHOP_OWNED" : "BUY"), true);
        _buy.UpdateIcon(isOwned ? TextIcon.Unknown : TextIcon.Premium);
        _buy.UpdatePrice(isOwned ? null : StringFormat.FormatPremiumCurrency(price.Amount));
    }

    private void Buy()
    {
        if (_slot is not { } slot)
            return;
        // The purchase has its own sound.
        if (!RewardPopupBehaviour.Silently(slot.Buy))
            return;
        AudioManagerBehaviour.PlayBuy();
        _isJustBought = true;
    }

    /// <summary>The bulbs light up one after another, once around, when the player is back from his new face.</summary>
    private void RunRound()
    {
        if (!_isJustBought || RewardPopupBehaviour.IsShowing)
            return;
        _isJustBought = false;
        var reach = _size * 0.4f;
        new TweenFloat(at =>
        {
            _running.Alpha = at < 1 ? 1 : 0;
            var (sin, cos) = MathF.SinCos(at * MathF.Tau);
            // Around a square.
            var far = reach / Math.Max(Math.Abs(sin), Math.Abs(cos));
            _light.Box.Position = new Vector2(sin * far, cos * far);
        }, 0, 1) { Creator = this, Time = SecondsToRun, UnscaledTime = true }.Play();
    }
}
