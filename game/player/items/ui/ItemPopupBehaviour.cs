using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One item in the golden niche, and below it what it is, what it changes and what can be done with it.</summary>
public sealed partial class ItemPopupBehaviour : PopableObject
{
    private const float Width = 648;
    private const float ThingSize = 290;

    private static readonly TextStyle Effects = Look.Heading with { Color = Look.Good, Align = TextAlign.Center, MaxLines = 0, SmallestSize = 0, Size = 22 };
    private static readonly PanelStyle Warm = new() { Fill = SKColor.Parse("#FFC765"), FillBottom = SKColor.Parse("#F39A22"), Corners = 18 };

    private static readonly PanelStyle Amount = Look.GreenBadge with { Corners = 24, Border = Look.Night, BorderWidth = 4 };

    internal readonly Label _name = new("", Look.Title with { Size = 40, Outline = 4, SmallestSize = 22 });
    internal readonly Label _description = new("", Look.Body with { Size = 22, Align = TextAlign.Center, SmallestSize = 0 }) { FitsHeight = true };
    internal readonly Label _modifierDescription = new("", Effects) { FitsHeight = true };
    internal readonly Label _stackedModifiersDescription = new("", Effects with { Color = Look.Gold }) { FitsHeight = true };
    internal readonly ButtonLoader _actionButton;
    internal readonly ButtonLoader _action2Button;
    internal readonly Slider _slider = Look.NewSlider();

    private readonly StandingPicture _thing = new() { CatchesPointer = false };
    private readonly Bounce _hop = new();
    private readonly Label _amountText = new("", Look.BadgeText with { Size = 27 }) { FitsWidth = true };
    private readonly SceneObject _amount = new("Amount", new Panel(Amount) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(22, 0), CrossAlign = Align.Stretch });
    private readonly SceneObject _sliderPlace;
    private SetupConfig? _config;

    private ItemPopupBehaviour()
    {
        (IsBottomMenuVisible, _isSheet) = (false, true);
        _actionButton = new ButtonLoader("", ButtonColor.Green, OnClickItemAction);
        _action2Button = new ButtonLoader("", ButtonColor.Gold, OnClickAction2Button);
        _slider.Fill!.Get<Panel>()!.Style = Warm;
        _slider.Changed += _ => OnSliderValueChanged();
        _amount.Add(new SceneObject("Text", _amountText));
        _sliderPlace = Look.Slider("How Many", _slider);
    }

    internal Item? Item => _config?.Item;

    /// <summary>Only what the player holds can be used, and only where he keeps it: in a shop the same window explains what is sold.</summary>
    private bool IsOurItem => _config is { IsCalledFromInventory: true, Item: { } item }
        && (item.IsAvatar() || item.GetInventory()?.IsEnough(item.Id, 1) == true || GameManager.Backend.LoggedInUser?.Inventory.IsEnough(item.Id, 1) == true);

    /// <summary>At least one, however far to the left the slider stands.</summary>
    private long SliderAmount => Item is { Amount: >= 1 and var owned } ? Math.Max(1, (long)Math.Min(long.MaxValue / 2, owned * _slider.Value)) : 0;

    public static SceneObject Create()
    {
        var popup = new ItemPopupBehaviour();
        var niche = GoldenNiche.Create();
        niche.Add(new SceneObject("Thing", popup._thing, popup._hop).Size(ThingSize, ThingSize).At(Anchor.Bottom, 0, GoldenNiche.Stand - 4));
        var close = Look.CloseButton(popup);
        close.Add(new LayoutElement { IgnoresLayout = true });
        popup._amount.Add(new LayoutElement { IgnoresLayout = true });
        return Look.Popup("Item Window", popup,
            Look.Shade(0xC8),
            new SceneObject("Window", new Column { FitsContent = true, CrossAlign = Align.Center })
            {
                niche,
                new SceneObject("Board", new Panel(Look.Window), new Column { FitsContent = true, Padding = new Padding(36, 40, 36, 32), Spacing = 18 })
                {
                    new SceneObject("Name", popup._name).Size(0, 56),
                    new SceneObject("Description", popup._description),
                    new SceneObject("Effects", popup._modifierDescription),
                    new SceneObject("All Effects", popup._stackedModifiersDescription),
                    new SceneObject("Choose") { popup._sliderPlace.FillTop(44, 12, 28, 28) }.Size(0, 68),
                    new SceneObject("Use Many", popup._action2Button).Size(0, 96),
                    new SceneObject("Use", popup._actionButton).Size(0, 88),
                    popup._amount.Size(0, 48).At(Anchor.Top, 0, 26),
                    close.At(Anchor.TopRight, -12, 24),
                }.Size(Width, 0),
            }.Size(Width, 0).At(Anchor.Center));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        if (Item is not { } item)
        {
            Log.Error("Given item to show is null");
            return;
        }

        _name.Text = item.GetName();
        _description.Text = item.GetDescription();
        _thing.Id = item.Graphic;
        _thing.IsGrey = false;
        SetupAmount(item);
        SetupEffects(item);
        _slider.SetSilently(0.5f);
        SetupMainButton(item);
        SetupSecondButton(item);
    }

    public override void Show()
    {
        base.Show();
        AudioManagerBehaviour.PlaySlideIn();
    }

    public override void OnShowAnimationFinished()
    {
        base.OnShowAnimationFinished();
        _hop.Play(0.08f);
    }

    public void OnClickItemAction() => Item?.ItemAction();

    public void OnClickAction2Button()
    {
        switch (Item)
        {
            case { Type: ItemType.Package } package:
                ItemExtensions.OpenMultiplePackages(package);
                break;
            case { Type: ItemType.Avatar } avatar:
                avatar.SetAvatar(null);
                GameMaster.PopupManager.Hide(PopAbleType.ItemPopup);
                break;
            case { Type: ItemType.Modyfier } boost when SliderAmount > 0:
                ItemExtensions.UseModifier(boost, SliderAmount);
                GameMaster.PopupManager.Hide(PopAbleType.ItemPopup);
                break;
        }
    }

    public void OnSliderValueChanged()
    {
        if (Item is { } item)
            SetupSecondButton(item);
    }

    /// <summary>The place that an item leads to, as its button names it.</summary>
    private static string? TagOf(TargetPlace place) => place switch
    {
        TargetPlace.Skills => "SKILLS",
        TargetPlace.Craft => "CRAFT",
        TargetPlace.GameShop => "TOP-UP",
        TargetPlace.GameShopBasic => "STOCKS",
        TargetPlace.GameShopAvatars => "AVATARS",
        TargetPlace.EnhancePanel => "BTN_SOUL_ENHANCE",
        TargetPlace.MineCrafts => "BTN_MINE_CRAFTS",
        _ => null,
    };

    private void SetupAmount(Item item)
    {
        _amount.SetActive(item.Amount > 1);
        _amountText.Text = "x" + StringFormat.FormatCurrency(item.Amount);
    }

    private void SetupEffects(Item item)
    {
        _modifierDescription.Text = item.Type is ItemType.GuildRune or ItemType.Trophy ? item.DescribeModifiers(false).TrimEnd() : "";
        _modifierDescription.SceneObject.SetActive(_modifierDescription.Text.Length > 0);
        var isStacked = item.IsTrophyStackable && IsOurItem && item.GetOwnedAmount() > 0;
        _stackedModifiersDescription.SceneObject.SetActive(isStacked);
        _stackedModifiersDescription.Text = isStacked ? GameManager.Language.Get("ITEM_ALL_TOGETHER", StringFormat.FormatCurrency(item.GetOwnedAmount())) + "\n" + item.DescribeModifiers(true).TrimEnd() : "";
    }

    private void SetupMainButton(Item item)
    {
        var language = GameManager.Language;
        var text = item.Type switch
        {
            ItemType.Generic or ItemType.Avatar => TagOf(item.Target) is { } place ? language.Get("GO_TO", language.Get(place)) : null,
            ItemType.Package => language.Get("BUTTON_OPEN"),
            ItemType.Gift => language.Get("BUTTON_SEND"),
            ItemType.GuildPartyBooster or ItemType.Modyfier => language.Get("BTN_USE"),
            _ => null,
        };
        _actionButton.SceneObject.SetActive(text != null && IsOurItem);
        _actionButton.UpdateText(text, true);
    }

    private void SetupSecondButton(Item item)
    {
        var language = GameManager.Language;
        var text = item.Type switch
        {
            ItemType.Modyfier when item.Amount > 1 => $"{language.Get("BTN_USE")} {StringFormat.Stoper((item.IncomeModyfier?.D ?? 0) * SliderAmount, withoutHours: false)}",
            ItemType.Avatar when item.IsAvatarUnlocked() && !item.IsCurrentAvatar() => language.Get("SET_AVATAR"),
            ItemType.Package when item.Amount > 1 => language.Get("BUTTON_OPEN_XTIMES", StringFormat.FormatCurrency(item.Amount)),
            _ => null,
        };
        _action2Button.SceneObject.SetActive(text != null && IsOurItem);
        _action2Button.UpdateText(text, true);
        _sliderPlace.Parent!.SetActive(item.Type == ItemType.Modyfier && text != null && IsOurItem);
    }
}
