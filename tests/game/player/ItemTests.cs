/*
 * Checks what items do for their owner and where they are kept. Templates name modifiers by id,
 * and GameManager.Items adds up their values over the player's trophies and the guild's runes.
 * Amounts are found by kind: currencies in the pocket, trophies in their own inventory, other
 * items in the general one. Each test makes its own ModelGame before it reads GameManager.
 */
namespace Tarvello.Tests;

public sealed class ItemTests
{
    private static readonly ItemModel[] Items =
    [
        new() { Id = 20, NameTag = "Amber", Type = ItemType.Trophy, ModifiersList = [1, 2] },
        new() { Id = 21, NameTag = "Shells", Type = ItemType.Trophy, ModifiersList = [1, 99], IsStackable = true },
        new() { Id = 30, NameTag = "Rune", Type = ItemType.GuildRune, ModifiersList = [3], IsGuildItem = true },
        new() { Id = 36, NameTag = "Fox", Type = ItemType.Avatar },
        new() { Id = 60, NameTag = "Boost", Type = ItemType.Modyfier },
        new() { Id = 61, NameTag = "Stone", Amount = 2.5 },
    ];

    private static GameSave Save => new()
    {
        Config = new Config { AlwaysUnlockedAvatars = [36] },
        Modifiers = new()
        {
            [1] = new Modifier { Id = 1, Value = 0.05f, CurrencyType = CurrencyType.Basic },
            [2] = new Modifier { Id = 2, Value = 0.1f, CurrencyType = CurrencyType.Basic, FamilyTarget = Family.Plants, IsExperienceModiifer = true },
            [3] = new Modifier { Id = 3, Value = 0.1f, IsDonationTimeModifier = true },
        },
    };

    [Fact]
    public void TrophiesAndRunesAddUpAsOftenAsTheyCount()
    {
        using var game = new ModelGame(Items, Save);
        Assert.Equal(0, Income(Family.Unknown));
        game.Player.GetTrophies().AddItem(20, 3, 0);
        // Amber is not stackable, so three pieces give 0.05 once. A question for a family returns
        // only what targets that family: Plants get 0.1 without the general 0.05.
        Assert.Equal((0.05, 0.1, 0), (Income(Family.Unknown), Income(Family.Plants), Income(Family.Fungus)));
        game.Player.GetTrophies().AddItem(21, 3, 0);
        // Shells are stackable: 3 * 0.05 = 0.15, plus 0.05 from the amber. Spending the amber
        // below leaves 0.15 and takes away the experience bonus.
        Assert.Equal(0.2, Income(Family.Unknown));
        Assert.Equal(0.1, GameManager.Items.GetExperienceModifier());
        game.Player.GetTrophies().Spend(20, 3);
        Assert.Equal((0.15, 0), (Income(Family.Unknown), GameManager.Items.GetExperienceModifier()));

        Assert.Equal(0, GameManager.Items.GetDonateCooldownModifier());
        // Runes count from the inventory of the player's guild and per piece, 2 * 0.1, although
        // the template is not marked as stackable.
        GameManager.Backend.Guilds.MyGuild = new Guild(new GuildModel { Inventory = new InventoryModel { ItemIdToAmount = { [30] = 2 } } });
        Assert.Equal(0.2, GameManager.Items.GetDonateCooldownModifier());

        static double Income(Family family) => GameManager.Items.GetIncomeModifier(CurrencyType.Basic, family);
    }

    [Fact]
    public void WhatIsOwnedLiesWhereItsKindBelongs()
    {
        using var game = new ModelGame(Items, Save);
        game.Pocket.Jules.Initialize(7.5);
        // Id 1 stands for the Jules, so the amount comes from the pocket and keeps its fraction.
        Assert.Equal(7.5, Find(1).GetOwnedAmount());
        Assert.Equal(0, Find(30).GetOwnedAmount());
        // The avatar is not owned; the config's list of unlocked avatars is what opens it.
        Assert.True(Find(36).IsAvatarUnlocked());
        game.Inventory.AddItem(61, 8, 0);
        // The template's 2.5 is cut to 2, as an item's amount is whole.
        Assert.Equal(2, Find(61).Amount);
        // The price is the item's amount times the factor, 1 * 5, so 8 stones become 3.
        Item.Create(1, 61)!.Spend(5);
        Assert.Equal(3, Find(61).GetOwnedAmount());
        // Four are asked for and three are there: nothing is taken and the player gets an alert.
        Item.Create(4, 61)!.Spend(1);
        Assert.Equal(3, Find(61).GetOwnedAmount());
        Assert.Single(game.Alerts);
        Find(1).Spend(2.5);
        // Only 2 of the 2.5 are taken, since the fraction is dropped.
        Assert.Equal(5.5, game.Pocket.Jules.Amount);
        Assert.Null(GameManager.Items.TryGetTemplateById(0));

        static Item Find(int id) => GameManager.Items.GetItem(id)!;
    }

    /// <summary>Income adds up with each piece. A discount counts once, however many there are.</summary>
    [Fact]
    public void ThePromiseOfManyPiecesIsWhatTheyGive()
    {
        using var game = new ModelGame([new() { Id = 22, NameTag = "Knife", Type = ItemType.Trophy, ModifiersList = [4, 5], IsStackable = true }], new GameSave
        {
            Modifiers = new()
            {
                [4] = new Modifier { Id = 4, Name = "MODIFIER_COST", Value = 0.01f, IsCostModifier = true },
                [5] = new Modifier { Id = 5, Name = "MODIFIER_JULES", Value = 0.05f, CurrencyType = CurrencyType.Basic },
            },
        });
        // The expected sentences come from Translations, which has to be in a scene before
        // DescribeModifiers is called.
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        game.Player.GetTrophies().AddItem(22, 3, 0);
        Assert.Equal("New creatures cost 1% less\nJules +15%\n", GameManager.Items.GetItem(22)!.DescribeModifiers(true));
    }

    [Fact]
    public void AnIconFillsItsPlace()
    {
        using var game = new ModelGame(Items);
        var place = new SceneObject("Place").Size(120, 200);
        // The place is 120 by 200. The icon is square and takes the shorter side, so it fits
        // inside.
        Assert.Equal(new System.Numerics.Vector2(120), Resources.CreateIcon(place, false)?.SceneObject.Box.ActualSize);
        Assert.Same(place, Resources.CreateIcon(place, true)?.SceneObject.Parent);
    }

    [Fact]
    public void TimedMultipliersComeLast()
    {
        using var game = new ModelGame(Items, Save);
        var items = Item.GetList([Items[4], Items[5], Items[0]]);
        items.Sort();
        // The sort has to move the boost from first to last place, behind the trophy and the plain
        // item.
        Assert.Equal([20, 61, 60], items.Select(static item => item.Id));
    }

    [Fact]
    public void TrophiesOnTheServerMoveToThePlayerOnce()
    {
        using var game = new ModelGame(Items, Save);
        game.Login(new UserModel { Inventory = new InventoryModel { ItemIdToAmount = { [20] = 2, [61] = 5 } } });
        // The second call has to find nothing left to move, or the 2 trophies would become 4. The
        // 5 stones are no trophies and do not reach the player's inventory.
        GameManager.Items.GetTrophies();
        GameManager.Items.GetTrophies();
        Assert.Equal((2, 0), (game.Player.GetTrophies().GetAmount(20), game.Inventory.GetAmount(61)));
    }
}
