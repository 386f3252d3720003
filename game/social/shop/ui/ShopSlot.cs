/*
 * Shows one offer on its shelf and starts its purchase. The constructor makes the parts that
 * change, Create sets them into the tree, and Setup fills them from an offer, as often as counts
 * or belongings change. A click goes to the offer's own Buy, while a flag shared by the slots
 * holds back further purchases until Buy calls back.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One offer on a board: the thing, how often it was bought, and its price.</summary>
public class ShopSlot : Component
{
    public const float Width = 208;
    public const float Height = 212;

    private const float SecondsToDrop = 0.28f;

    private static readonly PanelStyle LimitPlate = new() { Fill = SKColor.Parse("#1E1244"), Corners = 14 };

    /// <summary>One purchase at a time, whichever slot it began in.</summary>
    private static readonly PerGame<bool> IsBuying = new();

    internal readonly ButtonLoader _button;
    internal readonly Label _limit = new("", Look.Small with { Size = 18, Align = TextAlign.Center, SmallestSize = 11 });

    private protected readonly StandingPicture _thing = new() { CatchesPointer = false };
    private protected readonly SceneObject _goods;

    private readonly Label _amount = new("", Look.BadgeText with { Size = 19 }) { FitsWidth = true };
    private readonly SceneObject _tag;

    public ShopSlot()
    {
        _button = new ButtonLoader("", ButtonColor.Green, OnClickBuy) { IsMeantOnce = true };
        _tag = new SceneObject("Amount", new Panel(Look.GreenBadge) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _amount),
        }.Size(0, 27);
        // GoodsTop is read while the constructor runs, so an override must not depend on what its
        // own constructor sets.
        _goods = new SceneObject("Goods", new HitArea(), new Button(ShowItemPopup))
        {
            new SceneObject("Light", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFC8A0").WithAlpha(0x38))) { CatchesPointer = false })
                .Size(218, 218).At(Anchor.Center, 0, 8),
            new SceneObject("Thing", _thing).Fill(24, 6, 24, 2),
            _tag.At(Anchor.BottomRight, 2, 2),
        }.Size(150, 112).At(Anchor.Top, 0, -GoodsTop);
    }

    public ShopOffer? Offer { get; private set; }

    /// <summary>Of the goods, from the slot's upper edge.</summary>
    private protected virtual float GoodsTop => 22;

    internal virtual SceneObject Create() => new SceneObject("Offer", this)
    {
        new SceneObject("Board", new Drawing(static (painter, bounds) => painter.Cached("Shelf", bounds, GuildCart.DrawBoard)) { CatchesPointer = false }).FillTop(22, 135),
        _goods,
        new SceneObject("Limit", new Panel(LimitPlate) { CatchesPointer = false }) { new SceneObject("Text", _limit).Fill(6, 0, 6, 0) }.Size(128, 28).At(Anchor.Top, 0, -132),
        new SceneObject("Buy", _button).Size(176, 52).At(Anchor.Top, 0, -164),
    }.Size(Width, Height);

    public virtual void Setup(ShopOffer? offer)
    {
        // Null only hides the slot: Offer and the texts stay as they were until the next offer
        // comes.
        SceneObject.SetActive(offer != null);
        if (offer == null)
            return;
        Offer = offer;
        SceneObject.Name = offer.ProductItem?.GetName() ?? "Offer";
        _thing.Id = offer.ProductItem?.Graphic ?? "";
        _amount.Text = "x" + StringFormat.FormatCurrency(offer.ProductItem?.Amount ?? 0);
        _button.UpdateText(GameManager.Language.Get("BUY"), true);
        _button.UpdateIcon(offer.PriceItem?.Icon ?? TextIcon.Unknown);
        _button.UpdatePrice(offer.Price?.Amount.ToString(CultureInfo.InvariantCulture));
        // Only a reached limit disables the button. A grey one can still be clicked, so that Buy
        // can say why it refuses, as it does to members without a rank.
        _button.IsEnabled = !offer.IsLimitReached;
        // Compared with false because the answer may be null: an offer without a price item is not
        // greyed for that.
        _button.UpdateColor(!offer.IsForPlayer || offer.PriceItem?.IsEnough(false) == false ? ButtonColor.Grey : ButtonColor.Green);
        // Reads as bought of allowed: 3 bought with a limit of 10 gives 3/10.
        _limit.Text = GameManager.Language.Get("LIMIT", $"{offer.BoughtCount}/{offer.Limit}");
        _limit.Color = offer.IsLimitReached ? Look.Bad : Look.Good;
    }

    public void ShowItemPopup() => Offer?.ProductItem.ShowPopup();

    public void OnClickBuy()
    {
        if (IsBuying.Value || Offer is not { } offer)
            return;
        // Set before Buy, which may call back at once, for instance when the player may not buy.
        // Set afterwards, it would stay true and block every slot.
        IsBuying.Value = true;
        // Buy must call back on each way out, or nothing more can be bought. The callback needs
        // nothing of the slot, so it works even if the slot is gone by then.
        offer.Buy(static () => IsBuying.Value = false);
    }

    /// <summary>Lets the thing fall onto its board.</summary>
    internal void Drop(float delay)
    {
        if (!IsRunning)
            return;
        var place = new Vector2(0, -GoodsTop);
        // Lifted before the tween starts; otherwise the thing would lie on its board during the
        // delay and then leap up. With GoodsTop 22 it falls from 48 to -22.
        _goods.Box.Position = place + new Vector2(0, 70);
        new TweenFloat(at => _goods.Box.Position = place + new Vector2(0, 70 * (1 - at)), 0, 1)
        {
            // Lands exactly on its place, wherever the spring's last swing left it.
            Creator = this, Delay = delay, Time = SecondsToDrop, UnscaledTime = true, AnimationCurve = Curves.Spring, OnFinished = () => _goods.Box.Position = place,
        }.Play();
    }

    /// <summary>
    /// A slot hidden in the middle of a drop would otherwise come back with its goods in the air.
    /// </summary>
    protected override void OnDisable() => _goods.Box.Position = new Vector2(0, -GoodsTop);
}

/// <summary>
/// The guild shop's slots take everything from ShopSlot unchanged.
/// </summary>
public sealed class GuildShopSlotBehaviour : ShopSlot;
