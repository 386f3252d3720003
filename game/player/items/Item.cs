/*
 * Joins an item template with an amount and carries out what a player can do with it: spend it,
 * open it, wear it as an avatar or boost the guild party. The amount in the object is only a
 * quantity; what is owned is looked up at each call, in a currency balance, the guild's inventory,
 * the server's or one of the player's own. GetCurrency and GetInventory find the player's places
 * for GetOwnedAmount and Spend. Opening runs from Open to OpenSome, which asks the server to open
 * its packages and otherwise spends the item before it claims the contents.
 */
using System.Text;

namespace TarvelLogic;

/// <summary>An item template with an amount. What the player owns of it lies elsewhere, in a place that its kind and flags decide.</summary>
public sealed class Item(ItemModel? template, double? forcedAmount = null, bool dontWarnAboutMissingData = false)
    : DataObject<ItemModel>(template, dontWarnAboutMissingData), IComparable<Item>
{
    private readonly List<Modifier> _potentialModifiers = [];
    private BackendReward? _package;
    /// <summary>
    /// True from the request to the server until its callback; in between, a second
    /// OpenServerPackage on this object does nothing.
    /// </summary>
    private bool _isOpeninig;

    /// <summary>
    /// 0 stands for a missing template, as Generic does in Type. Properties that read Data without
    /// a null check need a template.
    /// </summary>
    public int Id => Data?.Id ?? 0;

    public string NameTag => Data.NameTag;

    public string DescriptionTag => Data.DescriptionTag;

    public string Graphic => Data.Graphic;

    public TargetPlace Target => Data.Target;

    public ItemType Type => Data?.Type ?? ItemType.Generic;

    public bool IsTrophyStackable => Data.IsStackable;

    public List<int>? ModifiersList => Data.ModifiersList;

    public int LootId => Data.LootId;

    public bool IsServerItem => Data.IsServerItem;

    public bool IsGuildItem => Data.IsGuildItem;

    public double RewardPopOffsetTime => Data.RewardPopOffsetTime;

    public TextIcon Icon => Data.Icon;

    public bool IsTimeValid => Data.IsTimeValid;

    public double SecondsOfTimeToAdd => Data.ValiditySeconds;

    public IncomeModyfierModel? IncomeModyfier => Data.IncomeModyfier;

    /// <summary>A whole number.</summary>
    public double Amount => Math.Round(forcedAmount ?? Data.Amount, MidpointRounding.ToEven);

    /// <summary>What a package or gift holds for certain.</summary>
    public BackendReward Package => _package ??= new BackendReward(Data.PackageReward);

    /// <summary>
    /// Decides whether GetAllModifiers gives a list or null. For other types the ids in
    /// ModifiersList are not read.
    /// </summary>
    private bool CarriesModifiers => Type is ItemType.GuildRune or ItemType.Trophy;

    /// <summary>
    /// Null, with a warning in the log, if no template has the id. Callers that walk through stored
    /// ids have to leave such an entry out, as Inventory.GetItems does.
    /// </summary>
    public static Item? Create(double amount, int id)
    {
        if (GameManager.Items.TryGetTemplateById(id) is { } template)
            return new Item(template, amount);
        Log.Warning($"Template is null for id: {id}");
        return null;
    }

    /// <summary>
    /// These items get no amount of their own, so Amount reads the one in the template.
    /// </summary>
    public static List<Item> GetList(List<ItemModel>? models) => GetList(models, static model => new Item(model));

    public bool IsAvatar() => Data?.Type == ItemType.Avatar;

    public bool IsTrophie() => Data?.Type == ItemType.Trophy;

    public string GetName() => GameManager.Language.Get(NameTag);

    /// <summary>
    /// The added sentence depends on IsToOpen, so the text of a gift can change while the game
    /// runs.
    /// </summary>
    public string GetDescription() =>
        GameManager.Language.Get(DescriptionTag) + (Type == ItemType.Gift && IsToOpen ? " " + GameManager.Language.Get("GIFT_FOR_YOU") : "");

    /// <summary>The tag that shows it inside a text.</summary>
    public string GetIcon() => IconStringGetter.GetIcon(Icon);

    /// <summary>Where the player's own amount lies, if neither server nor guild keeps it.</summary>
    public Inventory? GetInventory()
    {
        var inventory = Type switch
        {
            ItemType.Trophy => GameManager.PlayerOrNone?.GetTrophies(),
            ItemType.Avatar => GameManager.PlayerOrNone?.GetAvatars(),
            _ => GameManager.PlayerOrNone?.GetInventory(),
        };
        // Without a player each branch gives null. The callers in this class then count nothing as
        // owned, or do nothing.
        if (inventory == null)
            Log.Error("Inventory is null");
        return inventory;
    }

    public double GetOwnedAmount()
    {
        // Currencies come first, since their balance lies outside the inventories. Spend makes the
        // same choice, and the two must agree, or the amount shown would not be the one that is
        // spent from.
        if (GetCurrency() is { } currency)
            return currency.Amount;
        // Without a guild, or without a logged-in user in the next case, the answer is 0.
        if (IsGuildItem)
            return GameManager.Backend.Guilds.MyGuild?.Inventory.GetAmount(Id) ?? 0;
        if (IsServerItem)
            return GameManager.Backend.LoggedInUser?.Inventory.GetAmount(Id) ?? 0;
        return GetInventory()?.GetAmount(Id) ?? 0;
    }

    /// <summary>
    /// Asks for at least 1, so an item whose Amount rounds to 0 still needs one piece. A given
    /// forcedAmount replaces Amount and is not rounded: 2.5 is asked as 2.5.
    /// </summary>
    public bool IsEnough(bool showAlert, double? forcedAmount = null) =>
        ItemExtensions.IsEnough(this, Math.Max(1, forcedAmount ?? Amount), showAlert);

    public void Spend() => Spend(Amount);

    /// <summary>Asks whether this value's own amount is there, not the given one: ask <see cref="IsEnough"/> before.</summary>
    public void Spend(double amount)
    {
        // Rounds as Amount does, halves to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
        amount = Math.Round(amount, MidpointRounding.ToEven);
        // Stands before IsEnough, so that no alert comes up for an item that isn't spent here.
        if (IsServerItem)
        {
            Log.Info("Skipping spending network item");
            return;
        }

        if (!IsEnough(true))
            return;
        if (GetCurrency() is { } currency)
            currency.Spend(amount);
        else
            GetInventory()?.Spend(Id, amount);
    }

    public bool IsTrophyUnlocked() => IsTrophie() && GetOwnedAmount() > 0;

    public bool IsAvatarUnlocked()
    {
        if (!IsAvatar())
            return false;
        // Only the server's inventory counts for a server avatar; AlwaysUnlockedAvatars is asked
        // for the others alone.
        if (IsServerItem)
            return GameManager.Backend.LoggedInUser?.Inventory.IsEnough(Id, 1) == true;
        return GameManager.ConfigOrNone?.AlwaysUnlockedAvatars?.Contains(Id) == true || GetInventory()?.IsEnough(Id, 1) == true;
    }

    public bool IsCurrentAvatar() => IsAvatar() && Id == GameManager.Settings.CurrentAvatarId;

    public void SetAvatar(Action? onFinish) => GameManager.Backend.Users.ChangeCurrentAvatar(Id, onFinish, false);

    public void BoostTheParty()
    {
        if (Type != ItemType.GuildPartyBooster)
            return;
        var party = GameManager.Backend.GuildParty;
        // IsBoosted is asked only if WhyNotCooking has no reason to give. Any reason ends in an
        // alert, and the booster stays unspent.
        if ((party.WhyNotCooking() ?? (party.IsBoosted ? "ALERT_GUILD_PARTY_BOOST_ALREADY_ACTIVE" : null)) is { } reason)
        {
            new Alert(reason, GetName()).Raise();
            return;
        }

        party.BoostParty();
        GetInventory()?.Spend(Id, 1);
        new Alert("ALERT_GUILD_PARTY_BOOSTED").Raise();
    }

    /// <summary>The same list at every call, filled anew.</summary>
    public List<Modifier>? GetAllModifiers(bool stackItemAmount)
    {
        // Null means that this type carries no modifiers; an empty list means that it may, but
        // none was found.
        if (!CarriesModifiers)
            return null;
        _potentialModifiers.Clear();
        foreach (var id in ModifiersList ?? [])
        {
            // An id that GameManager.Modifiers doesn't know is left out without a word, so the
            // result can be shorter than ModifiersList.
            if (GameManager.Modifiers.TryGet(id, out var modifier))
                _potentialModifiers.Add(modifier);
        }

        return _potentialModifiers;
    }

    /// <summary>One line for each modifier.</summary>
    /// <param name="stacked">Tells what all pieces owned do together. A discount counts once.</param>
    public string DescribeModifiers(bool stacked)
    {
        var text = new StringBuilder();
        // With 3 pieces owned and stacked set, a modifier that isn't a cost modifier is written by
        // ToString(3), a cost modifier by plain ToString(). The last line ends with a break, too.
        foreach (var modifier in GetAllModifiers(stacked) ?? [])
            text.Append(stacked && !modifier.IsCostModifier ? modifier.ToString(GetOwnedAmount()) : modifier.ToString()).Append('\n');
        return text.ToString();
    }

    public Loot? GetLoot() => GameManager.Loots.GetLoot(LootId);

    /// <summary>A package, or a gift for others as long as there can't be any.</summary>
    public bool IsToOpen =>
        Type == ItemType.Package || (Type == ItemType.Gift && GameHost.NamedServer == null && GameManager.Backend.Friends.CurrentFriendsCount() == 0);

    public bool IsAbleToBeOpened() => IsToOpen && GetInventory()?.IsEnough(Id, 1) == true;

    /// <summary>Opens one package, or all that are owned.</summary>
    public void Open(bool all) => OpenSome(all ? double.PositiveInfinity : 1);

    /// <param name="amount">So many of them, if there are.</param>
    public void OpenSome(double amount)
    {
        if (!IsToOpen)
            return;
        if (IsServerItem)
        {
            // Open(true) arrives as infinity and becomes true here; Open(false) arrives as 1 and
            // becomes false.
            OpenServerPackage(amount > 1);
            return;
        }

        if (GetInventory() is not { } inventory || !inventory.IsEnough(Id, 1))
            return;
        // Brings infinity down to what is owned, so that the casts below get a finite number: with
        // 4 owned, all means 4.
        amount = Math.Min(amount, inventory.GetAmount(Id));
        if (Type == ItemType.Gift)
        {
            // A gift is paid out from Package and never reaches the loot below, so it needs no
            // LootId. The number opened goes along as mod.
            inventory.Spend(Id, amount);
            Package.Claim((int)amount);
            return;
        }

        if (GetLoot() is not { } loot)
        {
            // The player keeps what can't be opened yet.
            Log.Info("Loot is null");
            return;
        }

        // First the package: whoever hears of what was in it finds the save complete.
        inventory.Spend(Id, amount);
        loot.Claim((long)amount);
    }

    public void OpenServerPackage(bool all)
    {
        if (_isOpeninig)
            return;
        _isOpeninig = true;
        var amount = all ? GameManager.Backend.LoggedInUser?.Inventory.GetAmount(Id) ?? 0 : 1;
        GameManager.Backend.Lootboxes.OpenLootbox(Id, amount, () => _isOpeninig = false);
    }

    /// <summary>By id, timed multipliers last.</summary>
    public int CompareTo(Item? other)
    {
        if (other == null)
            return -1;
        // False sorts before true: a trophy with id 9 against a Modyfier with id 2 gives -1 and
        // stands first. Ids decide only when both or neither are of that type.
        var byKind = (Type == ItemType.Modyfier).CompareTo(other.Type == ItemType.Modyfier);
        return byKind != 0 ? byKind : Id.CompareTo(other.Id);
    }

    /// <summary>
    /// Null for an item that is no currency; GetOwnedAmount and Spend then turn to the inventories.
    /// </summary>
    private Currency? GetCurrency() => GameManager.Items.GetCurrencyOfItem(Id);
}
