/*
 * Explains one item in a window: its name, description, effects and amount, with up to two buttons
 * and a slider for using it. Create builds the scene once; Setup stores a SetupConfig in _config
 * and fills every part from its item, and Show starts the Come routine, which opens the arch and
 * lets the board rise. Buttons and slider appear only where IsOurItem holds. The slider refreshes
 * the second button, whose text and action both take their number from SliderAmount.
 */
using System.Collections;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>What is this? It stands in a golden arch in which it is still day, and below it is written what it changes and what can be done with it.</summary>
public sealed partial class ItemPopupBehaviour : PopableObject
{
    private const float Width = 644;
    private const float BoardRises = 60;
    private const float SecondsToRise = 0.25f;

    private static readonly TextStyle Effects = Look.Heading with { Color = Look.Good, Align = TextAlign.Center, MaxLines = 0, SmallestSize = 0, Size = 22 };
    private static readonly PanelStyle Warm = new() { Fill = SKColor.Parse("#FFC765"), FillBottom = SKColor.Parse("#F39A22"), Corners = 18 };

    private static readonly PanelStyle Amount = Look.GreenBadge with { Corners = 24, Border = Look.Night, BorderWidth = 4 };
    /// <summary>
    /// Static fields are initialised in the order in which they are written, so Amount has to stand
    /// above this one, which copies its corners and border.
    /// </summary>
    private static readonly PanelStyle Lacking = Amount with { Fill = Look.RedBadge.Fill };

    internal readonly Label _name = new("", Look.Title with { Size = 40, Outline = 4, SmallestSize = 22 });
    internal readonly Label _description = new("", Look.Body with { Size = 22, Align = TextAlign.Center, SmallestSize = 0 }) { FitsHeight = true };
    internal readonly Label _modifierDescription = new("", Effects) { FitsHeight = true };
    internal readonly Label _stackedModifiersDescription = new("", Effects with { Color = Look.Gold }) { FitsHeight = true };
    internal readonly ButtonLoader _actionButton;
    internal readonly ButtonLoader _action2Button;
    internal readonly Slider _slider = Look.NewSlider();

    private readonly GoldenArch _arch = new();
    private readonly GrownStand _thing = new();
    /// <summary>
    /// The column takes its height from its pieces, which is why Setup switches off those that an
    /// item doesn't need instead of leaving them empty.
    /// </summary>
    private readonly SceneObject _board = new("Board", new Panel(Look.Window), new Column { FitsContent = true, Padding = new Padding(32, 36, 32, 24), Spacing = 14 });
    private readonly Label _amountText = new("", Look.BadgeText with { Size = 27 }) { FitsWidth = true };
    private readonly SceneObject _amount = new("Amount", new Panel(Amount) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(22, 0), CrossAlign = Align.Stretch });
    private readonly SceneObject _sliderPlace;
    private SetupConfig? _config;

    private ItemPopupBehaviour()
    {
        // The page stays behind it: the thing comes from there, and goes back.
        (IsBottomMenuVisible, DontConceal) = (false, true);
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
        var arch = popup._arch.Create();
        arch.Add(popup._thing.Create().At(Anchor.Bottom, 0, -12));
        var close = Look.CloseButton(popup);
        // The close button and the amount badge belong to the board, so they move with it, but
        // they sit at its upper edge. Without this mark the column would line them up among its
        // rows.
        close.Add(new LayoutElement { IgnoresLayout = true });
        popup._amount.Add(new LayoutElement { IgnoresLayout = true });
        // The order here is the order on the board from top to bottom; only the last two are
        // placed by their anchors.
        foreach (var piece in (ReadOnlySpan<SceneObject>)
        [
            new SceneObject("Name", popup._name).Size(0, 50),
            new SceneObject("Description", popup._description),
            new SceneObject("Effects", popup._modifierDescription),
            new SceneObject("All Effects", popup._stackedModifiersDescription),
            new SceneObject("Choose") { popup._sliderPlace.FillTop(44, 6, 20, 20) }.Size(0, 54),
            new SceneObject("Use Many", popup._action2Button).Size(0, 72),
            new SceneObject("Use", popup._actionButton).Size(0, 72),
            popup._amount.Size(0, 46).At(Anchor.Top, 0, 23),
            close.At(Anchor.TopRight, 14, 22),
        ])
            popup._board.Add(piece);
        return Look.Popup("Item Window", popup, popup._arch.CreateDusk().Fill(),
            new SceneObject("Window", new Column { FitsContent = true, CrossAlign = Align.Center }) { arch, popup._board.Size(Width, 0) }.Size(Width, 0).At(Anchor.Center, 0, -22));
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        // A parameter of another type, or a config without an item, ends here. _config has been
        // replaced by then, so Item is null and both button handlers do nothing.
        if (Item is not { } item)
        {
            Log.Error("Given item to show is null");
            return;
        }

        _name.Text = item.GetName();
        _description.Text = Describe(item);
        // Added to the text that Describe gave, so it has to follow that assignment.
        if (item.Id == GameManager.Config.ExpBoostPotionItemId && GameManager.Player.IsMaxLevelReached())
            _description.Text += "\n" + GameManager.Language.Get("EXPERIENCE_FOR_RANKINGS");
        _thing.Id = item.Graphic;
        SetupAmount(item);
        SetupEffects(item);
        // Must come before SetupSecondButton, which reads SliderAmount. At 0 that amount is still
        // 1 for an item one has; with 40 pieces and the slider at 0.25 it is 10.
        _slider.SetSilently(0);
        SetupMainButton(item);
        SetupSecondButton(item);
    }

    public override void Show()
    {
        base.Show();
        AudioManagerBehaviour.PlaySlideIn();
        StartRoutine(Come());
    }

    public override void Hide()
    {
        _thing.GoBack();
        base.Hide();
    }

    /// <summary>
    /// Leaves the window open unless ItemAction itself closes it, unlike the avatar and boost cases
    /// of the second button.
    /// </summary>
    public void OnClickItemAction() => Item?.ItemAction();

    public void OnClickAction2Button()
    {
        // Each case carries out an offer that SetupSecondButton writes on the button, so a new
        // kind of offer needs an arm in both. Opening packages doesn't hide the window here; the
        // other two do.
        switch (Item)
        {
            case { IsToOpen: true } package:
                ItemExtensions.OpenMultiplePackages(package);
                break;
            case { Type: ItemType.Avatar } avatar:
                avatar.SetAvatar(null);
                GameMaster.PopupManager.Hide(PopAbleType.ItemPopup);
                break;
            // SliderAmount is at least 1 as soon as one piece is there and 0 otherwise, so the
            // guard stops a boost of which none is left.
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

    /// <summary>What it is for and where it comes from, and its story last. Some tell in their story what they are for.</summary>
    private static string Describe(Item item)
    {
        var (language, use, source) = (GameManager.Language, item.Data.UseTag, item.Data.SourceTag);
        var from = source.Length > 0 ? language.Get(source) : null;
        // With a use tag the lines are use, source, story; without one the story takes the first
        // place and the source follows it.
        string?[] lines = use.Length > 0 ? [language.Get(use), from, item.GetDescription()] : [item.GetDescription(), from];
        // OfType drops the null of a missing source, so no blank line is left in its place.
        return string.Join('\n', lines.OfType<string>());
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
        TargetPlace.BigBang => "BUTTON_BIG_BANG",
        TargetPlace.Mine => "BTN_MINE",
        _ => null,
    };

    /// <summary>Everything has to find its place before it can come from somewhere.</summary>
    private IEnumerator Come()
    {
        // Waits two frames at least and six at most. From the second on it stops as soon as the
        // arch stands where it stood a frame earlier: heights of 0, 340 and 340 end the wait after
        // two frames, while an arch that keeps moving is given up on after six.
        for (var (frames, last) = (0, 0f); frames < 2 || (frames < 6 && last != _arch.Box.WorldPosition.Y); frames++)
        {
            last = _arch.Box.WorldPosition.Y;
            yield return null;
        }

        _arch.Open();
        _thing.Come();
        // The resting place is read only after that wait. Taken earlier, it could be one that the
        // layout was still changing, and the board would come to rest there.
        var (board, rest) = (_board.Box, _board.Box.Position);
        // The value runs from 1 to 0, so the board starts 60 below its place, is 30 below at one
        // half and ends exactly on it. Unscaled time keeps it moving when the game's time is
        // slowed or stopped.
        new TweenFloat(left => board.Position = rest - new Vector2(0, BoardRises * left), 1, 0) { Creator = this, Time = SecondsToRise, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    private void SetupAmount(Item item)
    {
        // _config can't be null here: Setup calls this only after it has found an item in it.
        var (isNeeded, amount) = (_config!.IsNeeded, StringFormat.FormatCurrency(item.Amount));
        // A needed item shows its badge even for a single piece; otherwise the badge begins at
        // two.
        _amount.SetActive(isNeeded || item.Amount > 1);
        // Set on every call, since the window is used again and a red badge would otherwise stay
        // for the next item.
        _amount.Get<Panel>()!.Style = isNeeded && !item.IsEnough(false) ? Lacking : Amount;
        // For a needed item, Amount is what is asked for and GetOwnedAmount what is there: 3 owned
        // of 10 reads 3/10. Otherwise Amount is simply how many there are.
        _amountText.Text = isNeeded ? GameManager.Language.Get("CRAFT_SLOT_OWNED", $"{StringFormat.FormatCurrency(item.GetOwnedAmount())}/{amount}") : "x" + amount;
    }

    private void SetupEffects(Item item)
    {
        // Only runes and trophies list their modifiers; for the rest this clears what the item
        // before them left. TrimEnd takes off closing line breaks, so the next line joins on
        // directly.
        _modifierDescription.Text = item.Type is ItemType.GuildRune or ItemType.Trophy ? item.DescribeModifiers(false).TrimEnd() : "";
        if (item.IsTrophyStackable)
            _modifierDescription.Text += "\n" + GameManager.Language.Get("ITEM_TROPHY_ADDS_UP");
        // Asked after both writes, so the label goes only if neither left a text. An active but
        // empty one would still cost the column its spacing.
        _modifierDescription.SceneObject.SetActive(_modifierDescription.Text.Length > 0);
        // The total of all pieces is told only for a stackable trophy that the player holds and
        // opened from his inventory.
        var isStacked = item.IsTrophyStackable && IsOurItem && item.GetOwnedAmount() > 0;
        _stackedModifiersDescription.SceneObject.SetActive(isStacked);
        _stackedModifiersDescription.Text = isStacked
            ? GameManager.Language.Get("ITEM_ALL_TOGETHER", StringFormat.FormatCurrency(item.GetOwnedAmount())) + "\n" + item.DescribeModifiers(true).TrimEnd()
            : "";
    }

    private void SetupMainButton(Item item)
    {
        var (language, level) = (GameManager.Language, ItemExtensions.LevelFor(item.Target));
        // The level counts only for generic items and avatars, whose button leads to another
        // place; everything else is open at once.
        var isOpen = item.Type is not (ItemType.Generic or ItemType.Avatar) || GameManager.Player.GetCurrentLevel() >= level;
        // Null means no button. The first arm comes before the one for IsToOpen, so a generic item
        // or avatar is judged by its target alone. If the place needs level 12 and the player has
        // 9, the text names the place and level 12.
        var text = item.Type switch
        {
            ItemType.Generic or ItemType.Avatar => TagOf(item.Target) is not { } place ? null
                : isOpen ? language.Get("GO_TO", language.Get(place)) : $"{language.Get(place)}: {language.Get("I_REQ_LEVEL_SPECIE_SLOT", level)}",
            _ when item.IsToOpen => language.Get("BUTTON_OPEN"),
            ItemType.Gift => language.Get("BUTTON_SEND"),
            // The slider says how many, and has a button of its own.
            ItemType.Modyfier when item.Amount > 1 => null,
            ItemType.GuildPartyBooster or ItemType.Modyfier => language.Get("BTN_USE"),
            _ => null,
        };
        _actionButton.SceneObject.SetActive(text != null && IsOurItem);
        _actionButton.UpdateText(text, true);
        // Too low a level only disables the button; it stays visible, because its text tells what
        // is missing.
        _actionButton.IsEnabled = isOpen;
    }

    /// <summary>
    /// Runs from Setup and again on each move of the slider, so it must not move the slider itself
    /// in a way that raises Changed.
    /// </summary>
    private void SetupSecondButton(Item item)
    {
        var language = GameManager.Language;
        // A boost with several pieces gets its button here and a single one in SetupMainButton, so
        // never both. The time is that of one piece times the chosen number: 600 seconds and 3
        // pieces give 1800. A missing IncomeModyfier counts as 0.
        var text = item.Type switch
        {
            ItemType.Modyfier when item.Amount > 1 => $"{language.Get("BTN_USE")} {StringFormat.Stoper((item.IncomeModyfier?.D ?? 0) * SliderAmount, withoutHours: false)}",
            ItemType.Avatar when item.IsAvatarUnlocked() && !item.IsCurrentAvatar() => language.Get("SET_AVATAR"),
            _ when item.IsToOpen && item.Amount > 1 => language.Get("BUTTON_OPEN_XTIMES", StringFormat.FormatCurrency(item.Amount)),
            _ => null,
        };
        _action2Button.SceneObject.SetActive(text != null && IsOurItem);
        _action2Button.UpdateText(text, true);
        // The parent is the row of 54 in the column. Hiding the slider alone would leave that row
        // as a gap.
        _sliderPlace.Parent!.SetActive(item.Type == ItemType.Modyfier && text != null && IsOurItem);
    }
}
