/*
 * Turns a tap on an item into its effect. ItemAction hides the current popup and then chooses by
 * item type: openable packages and gifts are opened, other gifts ask for a receiver, modifiers and
 * guild boosters are used up, and the rest goes to the item's target place through GoTo. Places
 * that need a login pass through OpenOnline, which logs in first and checks the level afterwards.
 * LevelFor supplies the limits for both ways.
 */
namespace Tarvello;

/// <summary>What a tap on an item does: open it, use it, or go where it is needed.</summary>
public static partial class ItemExtensions
{
    /// <param name="fromInventory">The player holds it, so it can be used there.</param>
    public static void ShowPopup(this Item? item, bool fromInventory = false)
    {
        // A null item, or an item popup that is already open, makes the call do nothing, so a
        // second tap opens no second popup.
        if (item != null && !GameMaster.PopupManager.IsOpened(PopAbleType.ItemPopup))
            Screens.Open(PopAbleType.ItemPopup, new ItemPopupBehaviour.SetupConfig(item, fromInventory));
    }

    /// <summary>The item's amount is what something takes, not what one has or gets.</summary>
    public static void ShowNeeded(this Item? item)
    {
        if (item != null && !GameMaster.PopupManager.IsOpened(PopAbleType.ItemPopup))
            Screens.Open(PopAbleType.ItemPopup, new ItemPopupBehaviour.SetupConfig(item, false) { IsNeeded = true });
    }

    /// <summary>Below it, the place lets nobody in.</summary>
    internal static int LevelFor(TargetPlace place) => place switch
    {
        TargetPlace.Craft => GameManager.Backend.NetworkConfiguration.CraftsUnlockLevel,
        TargetPlace.EnhancePanel => GameManager.Backend.NetworkConfiguration.SoulOfTheGodRequiredLevel,
        TargetPlace.Mine => GameManager.Backend.NetworkConfiguration.HellMineUnlockLevel,
        _ => 0,
    };

    public static void ItemAction(this Item item)
    {
        // Comes first, because the branches below may open a popup of their own, which a later
        // Hide would hit instead.
        GameMaster.PopupManager.Hide();
        switch (item.Type)
        {
            // The guard covers both types: a gift that can be opened is opened, and only the
            // others reach the next case. A package that cannot be opened falls to the default and
            // follows its target.
            case ItemType.Package or ItemType.Gift when item.IsToOpen:
                item.Open(false);
                break;
            case ItemType.Gift:
                OpenSendGiftPopup(item);
                break;
            case ItemType.Modyfier:
                UseModifier(item, 1);
                break;
            case ItemType.GuildPartyBooster:
                UseBooster(item);
                break;
            default:
                GoTo(item.Target);
                break;
        }
    }

    /// <summary>Starts a timed multiplier for so many pieces, or lengthens the one that runs.</summary>
    public static void UseModifier(Item item, long amount)
    {
        // IsEnough stands last because it may raise an alert: the player hears of a lack only when
        // type and amount are valid.
        if (item.Type != ItemType.Modyfier || amount < 1 || !IsEnough(item, amount, true))
            return;
        GameManager.DynamicIncomeModyfiers.ModifierClaimed(item, amount);
        item.GetInventory()?.Spend(item.Id, amount);
    }

    /// <param name="onAnswered">For a party on show: it may be a feast now.</param>
    public static void UseBooster(Item? item, Action? onAnswered = null)
    {
        if (item == null)
            return;
        // A reason ends the call with its alert, and onAnswered is not called. Once the popup is
        // up, onAnswered runs for yes and no alike.
        if (GameManager.Backend.GuildParty.WhyNotCooking() is { } reason)
        {
            AlertManager.Show(reason);
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                item.BoostTheParty();
            onAnswered?.Invoke();
        }, "CONFIRM_USE_PARTY_BOOSTER", item.GetName()) { CreateView = FireView.Create });
    }

    public static void OpenMultiplePackages(Item? item)
    {
        // A null item gives null here, which is not true either, so it takes the same way out as
        // an item that cannot be opened.
        if (item?.IsToOpen != true)
        {
            Log.Warning("Item is not a package");
            return;
        }

        GameMaster.PopupManager.Hide();
        item.Open(true);
    }

    private static void GoTo(TargetPlace place)
    {
        switch (place)
        {
            // The enum's zero value, so an item without a target goes nowhere and is spared the
            // warning of the default case.
            case TargetPlace.Unknown:
                break;
            case TargetPlace.Skills:
                Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Skills);
                break;
            case TargetPlace.Craft:
                var level = LevelFor(place);
                // The limit itself is enough: with an unlock level of 10, level 10 opens the
                // screen and level 9 gets the alert.
                if (GameManager.Player.GetCurrentLevel() >= level)
                    Screens.Open(PopAbleType.Crafts);
                else
                    AlertManager.Show("REQUAIRED_LEVEL", level);
                break;
            case TargetPlace.GameShop or TargetPlace.GameShopBasic or TargetPlace.GameShopAvatars:
                // The place goes along as argument, so that one case serves all three shop
                // targets.
                Screens.Open(PopAbleType.Shop, place);
                break;
            case TargetPlace.EnhancePanel:
                OpenOnline(PopAbleType.SoulOfTheGodEnhancePanel, LevelFor(place));
                break;
            case TargetPlace.MineCrafts:
                OpenOnline(PopAbleType.MineCrafts, 0);
                break;
            case TargetPlace.BigBang:
                Screens.Open(PopAbleType.BigBang);
                break;
            case TargetPlace.Mine:
                OpenOnline(PopAbleType.HellMinePopup, LevelFor(place));
                break;
            default:
                Log.Warning($"Can't get item action for defined target place: {place}");
                break;
        }
    }

    /// <summary>
    /// Without a login this returns to its caller at the await, so code after the call may not
    /// count on the screen being open.
    /// </summary>
    private static async void OpenOnline(PopAbleType screen, int level)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            using (InputBlocker.While())
                await GameManager.Backend.LogInAsync();
        }

        // Asked again, since the attempt above can end without a login. The level is compared only
        // after that.
        if (!GameManager.Backend.IsLoggedIn)
            AlertManager.Show("YOU_HAVE_TO_BE_LOGGED_IN");
        else if (GameManager.Player.GetCurrentLevel() < level)
            AlertManager.Show(screen == PopAbleType.SoulOfTheGodEnhancePanel ? "ALERT_REQURED_LVL_TO_ENTER_SOUL_ENHANCE" : "REQUAIRED_LEVEL", level);
        else
            Screens.Open(screen);
    }
}
