/*
 * Offers a gift for the player's first purchase in two places: a strip inside the shop and a badge
 * that leads to the shop. The strip makes room for itself by changing the top padding of the
 * shop's column, and gives the room back when it is disabled. Both read the player's
 * FirstPurchaseBonusClaimed; the strip also reads OnePurchaseCompleted, which decides whether the
 * gift can be claimed yet. Claiming sets the flag, hides the strip, hands out the goods, asks for
 * a save and then raises the event on which the badge looks again.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The strip above the treasures: a gift for the first package that the player takes.</summary>
public sealed class FirstPurchaseBonusSlot : Component
{
    internal const float _baseTopForShopContent = 0;
    /// <summary>
    /// The strip's height of 74 and the 10 above it. Whoever changes the strip's place in Create
    /// has to change this too.
    /// </summary>
    internal const float _newTopForShopContent = 84;

    internal readonly ButtonLoader _claimButton;
    internal readonly GoodsRow _rewardBeh = new(66);

    private readonly Column _shopContent;
    private readonly Label _text = new("", Look.Body with { Size = 20, SmallestSize = 18, MaxLines = 2, Color = SKColor.Parse("#4A2358") });

    private FirstPurchaseBonusSlot(Column shopContent)
    {
        _shopContent = shopContent;
        _claimButton = new ButtonLoader("CLAIM", ButtonColor.Green, OnClickClaimButton);
    }

    private static RewardModel? Gift => GameMaster.ScriptableObjectConfigsManager.FirstPurchaseBonusConfig.rewardToClaim;

    /// <param name="shopContent">What makes room for the strip.</param>
    internal static SceneObject Create(Column shopContent)
    {
        var slot = new FirstPurchaseBonusSlot(shopContent);
        // Ignores the layout of its parent, so the column doesn't place it as one more row. The
        // room comes from the padding instead.
        return new SceneObject("First Purchase", new Drawing(static (painter, bounds) => painter.Cached("Receipt", bounds, DrawReceipt)), slot, new LayoutElement { IgnoresLayout = true })
        {
            Look.Icon("gift", 58).At(Anchor.Left, 11, 4),
            new SceneObject("Text", slot._text).Fill(78, 4, 346, 12),
            slot._rewardBeh.In("Goods", Align.End).At(Anchor.Right, -188, 4).Size(150, 66),
            new SceneObject("Claim", slot._claimButton).Size(162, 54).At(Anchor.Right, -12, 5),
        }.FillTop(74, 10, 16, 16);
    }

    /// <summary>Torn off a roll.</summary>
    private static void DrawReceipt(SKCanvas canvas, SKSize size)
    {
        const float tooth = 8;
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, 0);
        outline.LineTo(size.Width, 0);
        outline.LineTo(size.Width, size.Height - tooth);
        // Rounds to whole teeth and then stretches them to fit, so that no tooth is cut at the
        // edge: a width of 700 gives 43.75, so 44 teeth of about 15.9 each.
        var teeth = (int)MathF.Round(size.Width / (2 * tooth));
        // Runs from right to left, since the outline has just come down the right side. Each round
        // goes down to a tip and up to the next notch; the last notch is at x = 0, from where
        // Close draws the left side.
        for (var i = teeth; i > 0; i--)
        {
            outline.LineTo((i - 0.5f) * size.Width / teeth, size.Height);
            outline.LineTo((i - 1f) * size.Width / teeth, size.Height - tooth);
        }

        outline.Close();
        using var path = outline.Detach();
        using var paper = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#FFF7E2", "#FBE9C6") };
        canvas.DrawPath(path, paper);
    }

    /// <summary>
    /// Before the first purchase the button is off and the text promises the gift; after it the
    /// text gives thanks and the button is on until the gift is claimed.
    /// </summary>
    public void UpdateClaimButton()
    {
        var isEarned = GameManager.Player.OnePurchaseCompleted;
        _claimButton.IsEnabled = isEarned && !GameManager.Player.FirstPurchaseBonusClaimed;
        _text.Text = GameManager.Language.Get(isEarned ? "FIRST_PURCHASE_THANKS" : "FIRST_PURCHASE_TO_COME");
    }

    public void OnClickClaimButton()
    {
        // Asks the player's record again instead of relying on the button's state, so a second tap
        // or an early one gives nothing.
        if (GameManager.Player is not { OnePurchaseCompleted: true, FirstPurchaseBonusClaimed: false } player)
            return;
        // Noted before the goods are handed out, so that a further call during the claim stops at
        // the check above. The save is asked for after both, and the event comes last because the
        // badge reads this flag when it hears it.
        player.FirstPurchaseBonusClaimed = true;
        SceneObject.SetActive(false);
        Reward.FromRewardModel(Gift).Claim(true, 1, false);
        GameManager.SaveSoon();
        EventManager.OnFirstPurchaseBonusStateChanged.Invoke();
    }

    protected override void OnEnable()
    {
        // Leaves before the padding is raised and before anything is listened to, so a claimed
        // gift takes no room in the shop.
        if (GameManager.Player.FirstPurchaseBonusClaimed)
        {
            SceneObject.SetActive(false);
            return;
        }

        Listen(EventsManager.OnPurchaseBought, (_, _) => UpdateClaimButton());
        // Without a configured gift the row gets null, which GoodsRow shows as an empty row.
        _rewardBeh.SetupReward(Gift == null ? null : Reward.FromRewardModel(Gift));
        UpdateClaimButton();
        _shopContent.Padding = _shopContent.Padding with { Top = _newTopForShopContent };
    }

    protected override void OnDisable() => _shopContent.Padding = _shopContent.Padding with { Top = _baseTopForShopContent };
}

/// <summary>Reminds those who have not had it yet, over the world. While another chest hangs there, one is enough.</summary>
internal sealed class FirstPurchaseBonusBadge : HangingThing
{
    private static readonly PaintedSet Painted = new("waiting");

    internal readonly SceneObject _view;

    private FirstPurchaseBonusBadge() => _view = new SceneObject("View", new HitArea(), new Button(OnClick))
    {
        new SceneObject("Ring") { Painted.Create("chest", name: "Chest") }.Size(0, 0).At(Anchor.Top),
    }.Fill().Hidden();

    public override float Length => 86;

    internal static SceneObject Create()
    {
        var badge = new FirstPurchaseBonusBadge();
        return new SceneObject("First Purchase Gift", badge) { badge._view }.Size(90, 78);
    }

    public void OnClick() => Screens.Open(PopAbleType.Shop);

    /// <summary>
    /// Shows the badge only to a player with at least one big bang and an unclaimed gift, while no
    /// special offer is current. Without a player the pattern fails and the badge is hidden. Only
    /// the view is switched; the badge's own object is left as it is.
    /// </summary>
    public void Refresh()
    {
        IsThere = GameManager.PlayerOrNone is { NumberOfDoneBigBangs: > 0, FirstPurchaseBonusClaimed: false } && GameManager.SpecialOffersManager.GetCurrentOffer() == null;
        _view.SetActive(IsThere);
    }

    /// <summary>
    /// Each event stands for a change in one of the conditions that Refresh reads. The call at the
    /// end sets the first state without waiting for an event.
    /// </summary>
    protected override void OnCreate()
    {
        Listen(EventManager.OnGameStarted, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnFirstPurchaseBonusStateChanged, Refresh);
        Listen(EventManager.OnDisplaySpecialOffer, _ => Refresh());
        Listen(EventManager.SpecialOfferEnded, Refresh);
        Refresh();
    }
}
