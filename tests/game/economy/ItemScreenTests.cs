/*
 * Follows an item from the moment it is gained until it is used: the inventory page, the item
 * window with its buttons, the pictures of rewards, and the popup that presents gains one after
 * another. Gains are raised through EventManager.OnItemClaimed or Reward.ClaimItem, and the popup
 * is then watched in small steps of Wait, because it moves on by itself.
 * RewardPopupBehaviour.TryTake stands in for the player's tap where no particular button is meant.
 * New supplies the game with the item models the tests share, and Filled puts a reward widget into
 * the scene.
 */
namespace Tarvello.Tests;

/// <summary>What the player owns, what he does with it, and how he is shown what he gets.</summary>
public sealed class ItemScreenTests
{
    /// <summary>
    /// These ids tie the tests to the models in New; a changed number has to reach the inline data
    /// as well, which the constants take care of.
    /// </summary>
    private const int Berries = 12;
    private const int Box = 40;
    private const int Chest = 41;
    private const int Potion = 42;
    /// <summary>
    /// Has no model in New. What is gained of it goes to the premium purse, so tests look for it
    /// there and not in the inventory.
    /// </summary>
    private const int Gems = 3;

    [Fact]
    public void WhatIsNewShinesUntilTheNextOpening()
    {
        using var game = New();
        game.Model.Inventory.AddItem(Berries, 3, 0);
        // Three berries count as one, since the badge counts kinds and not pieces.
        Assert.Equal(1, BadgeActions.NotSeenItems());
        // The first opening still shows the light although the badge is already back to 0; by the
        // second the light is gone too.
        foreach (var isNew in (ReadOnlySpan<bool>)[true, false])
        {
            game.Show(PopAbleType.Character);
            Assert.Equal(("x3", isNew, 0), (game.Text("Berries/Amount"), game.IsShown("Berries/Light"), BadgeActions.NotSeenItems()));
            GameMaster.PopupManager.Hide(PopAbleType.Character);
            game.Wait(0.5);
        }
    }

    /// <summary>
    /// A null means that the button is not shown. Ten boosts get only the button that follows the
    /// slider, while a single one gets a plain USE. A box can be opened singly or all at once, but
    /// with one box the second button goes. Berries only tell what they are for.
    /// </summary>
    [Theory]
    [InlineData(ScreensGame.JulesBoost, 10, true, null, "USE 00:01:00")]
    [InlineData(ScreensGame.JulesBoost, 1, true, "USE", null)]
    [InlineData(ScreensGame.JulesBoost, 10, false, null, null)]
    [InlineData(Box, 4, true, "OPEN", "OPEN ALL 4")]
    [InlineData(Box, 1, true, "OPEN", null)]
    [InlineData(Berries, 5, true, "CRAFTS: Level 4", null)]
    [InlineData(ScreensGame.VideoTicket, 5, true, null, null)]
    public void AnItemOffersWhatCanBeDoneWithIt(int id, double amount, bool fromInventory, string? first, string? second)
    {
        using var game = New();
        // Added even where the window is not opened from the inventory, so that the flag alone
        // decides whether a boost can be used.
        game.Model.Inventory.AddItem(id, amount, 0);
        Item.Create(amount, id).ShowPopup(fromInventory);
        game.Wait(0.5);
        Assert.Equal((first, second), (TextOf("Board/Use"), TextOf("Board/Use Many")));

        string? TextOf(string button) => game.IsShown(button) ? game.Text(button) : null;
    }

    /// <summary>
    /// Each entry pairs a place, used in the failure message, with a function that builds its
    /// widget. The widgets are created inside the functions, so they come to life only when the
    /// test calls them, after its game exists.
    /// </summary>
    public static TheoryData<string, Func<Reward, SceneObject>> Rewards => new()
    {
        { "of an eon or a quest", static reward => Filled(new RewardChips(60), static (chips, reward) => chips.SetupReward(reward, false), static chips => chips.In("Reward"), reward) },
        { "of an achievement", static reward => Filled(new RewardLine(40, Look.Amount), static (line, reward) => line.SetupReward(reward), static line => line.In("Reward"), reward) },
        { "in a letter", static reward => Filled(new LetterContent(60), static (content, reward) => content.Setup(reward), static content => content.In("Reward"), reward) },
        { "in the shop", static reward => Filled(new GoodsRow(60), static (row, reward) => row.SetupReward(reward), static row => row.In("Reward"), reward) },
    };

    /// <summary>Nobody can know from a picture what he is about to get.</summary>
    [Theory]
    [MemberData(nameof(Rewards))]
    public void EachPictureOfARewardExplainsItself(string where, Func<Reward, SceneObject> create)
    {
        using var game = New();
        var reward = create(new Reward { ItemIdsAmount = { [Berries] = 3, [ScreensGame.JulesBoost] = 2 } });
        game.Wait(0.1);
        // The first button beneath the berries is the picture itself; the tap has to open the
        // window of that item and not of the boost next to it.
        reward.Find("Berries")!.GetInChildren<Button>().First().Click();
        game.Wait(0.5);
        Assert.True(game.IsShown("Item Window") && game.Text("Board/Name") == "Berries", $"Nothing explains the reward {where}.");
    }

    /// <summary>Each comes from where it was tapped and goes back there, but its place in the arch is the same.</summary>
    [Fact]
    public void OneThingAfterAnotherStandsInTheArch()
    {
        using var game = New();
        var rewards = Filled(new RewardChips(60), static (chips, reward) => chips.SetupReward(reward, false),
            static chips => chips.In("Reward"), new Reward { ItemIdsAmount = { [Berries] = 3, [Box] = 2 } });
        game.Wait(0.1);
        // ToArray runs the taps strictly in turn, each window being closed before the next opens.
        // The second of waiting lets the thing arrive, otherwise a place along its way would be
        // measured.
        var places = rewards.Children.Select(thing =>
        {
            thing.GetInChildren<Button>().First().Click();
            game.Wait(1);
            var place = game.Find("Arch/Thing").Box.Position;
            GameMaster.PopupManager.Hide();
            game.Wait(1);
            return place;
        }).ToArray();
        Assert.Equal(places[0], places[1]);
    }

    /// <summary>
    /// Ten boosts of a minute each: 0.05 still uses one, 0.55 uses five, and 1 uses all ten.
    /// </summary>
    [Theory]
    [InlineData(0.05f, 9, 60)]
    [InlineData(0.55f, 5, 300)]
    [InlineData(1, 0, 600)]
    public void TheSliderSaysHowManyBoostsRun(float slider, double left, double seconds)
    {
        using var game = New();
        game.Model.Inventory.AddItem(ScreensGame.JulesBoost, 10, 0);
        Item.Create(10, ScreensGame.JulesBoost).ShowPopup(true);
        game.Wait(0.5);
        game.Find("Board/Choose").GetInChildren<Slider>().First().Value = slider;
        // Read without a Wait, so the label has to follow the slider at once.
        Assert.Equal("USE " + StringFormat.Stoper(seconds, false), game.Text("Board/Use Many"));
        game.Click("Board/Use Many");
        Assert.Equal((left, false), (game.Model.Inventory.GetAmount(ScreensGame.JulesBoost), game.IsShown("Item Window")));
    }

    /// <summary>What has a green button waits; all else goes on by itself, things of one kind together.</summary>
    [Theory]
    [InlineData("Berries +1.51k", Berries, 8, Berries, 1500)]
    [InlineData("Berries +2|Experience potion: KEEP IT", Potion, 1, Berries, 2)]
    [InlineData("Berries +2|Treasure chest: OPEN", Chest, 1, Berries, 2)]
    [InlineData("Experience potion: KEEP IT|Treasure chest: OPEN", Chest, 1, Potion, 1)]
    [InlineData("All yours|Experience potion: KEEP IT|Small box: OPEN", Gems, 8, Berries, 2, Box, 1, Potion, 1, ScreensGame.JulesBoost, 3, ScreensGame.WattsBoost, 1)]
    public void WhatHasAGreenButtonWaitsAndAllElseGoesOn(string expected, params int[] gains)
    {
        using var game = New();
        // Both boosts are entered as found before they are gained, and the last case expects no
        // picture of their own for them.
        GameManager.Player.FoundItems = [ScreensGame.JulesBoost, ScreensGame.WattsBoost];
        // The gains come as pairs of id and amount. Their order differs from the expected one on
        // purpose: the potion is claimed before the berries but shown after them. In the first
        // case 8 and 1500 berries become one gain of 1508, written 1.51k.
        foreach (var pair in gains.Chunk(2))
            EventManager.OnItemClaimed.Invoke(Item.Create(1, pair[0])!, pair[1]);
        var seen = new List<string>();
        // Runs until something was seen and the light has gone out again. The empty list keeps it
        // going before the first picture comes, and the 200 steps end it if none does.
        for (var i = 0; i < 200 && (seen.Count == 0 || game.IsShown("Reward/Light")); i++)
        {
            game.Wait(0.1);
            if (!game.IsShown("Reward/Light"))
                continue;
            var button = game.IsShown("Light/Button") ? ": " + game.Text("Light/Button") : "";
            // A title stands for several gains together and hides the single name. Otherwise name,
            // amount and button are joined; Trim removes the gap where a thing has no amount.
            var text = game.IsShown("Light/Title") ? game.Text("Light/Title")
                : game.IsShown("Light/Name") ? $"{game.Text("Light/Name")} {game.Find("Before the World").Children.First(static part => part.Name == "Amount").Get<GoldenText>()!.Text}".Trim() + button
                : "";
            if (text.Length > 0 && text != seen.LastOrDefault())
                seen.Add(text);
            // Nothing that waits goes on alone.
            if (button.Length == 0)
                continue;
            // Far longer than a gain without a button stays. The same button must still be there,
            // and only then is it taken.
            game.Wait(20);
            Assert.Equal(button[2..], game.Text("Light/Button"));
            Assert.True(RewardPopupBehaviour.TryTake());
        }

        // A name can be caught a step before its button appears. Such a half-finished text is
        // dropped if the same text followed by a colon was seen too.
        Assert.Equal(expected.Split('|'), seen.Where(text => !seen.Exists(other => other.StartsWith(text + ":", StringComparison.Ordinal))));
    }

    /// <summary>It goes by itself while a finger is on its way to it. What lies beneath may cost something.</summary>
    [Fact]
    public void ATapThatComesTooLateForAGainMeetsNothingElse()
    {
        using var game = New();
        game.Model.Inventory.AddItem(Berries, 3, 0);
        game.Show(PopAbleType.Character);
        EventManager.OnItemClaimed.Invoke(Item.Create(1, Berries)!, 2);
        // At least one step has to pass before the first check, as the gain is not on screen in
        // the moment it is claimed.
        do
            game.Wait(0.05);
        while (RewardPopupBehaviour.IsShowing);
        Input.ReportPointer(game.Find("Berries/Item").Box.WorldCenter);
        // Two equal taps on the berries beneath: the first comes right after the gain has gone and
        // must be swallowed, the second comes more than a second later and must open the window.
        foreach (var isOpened in new[] { false, true })
        {
            foreach (var isDown in new[] { true, false })
            {
                Input.ReportButton(isDown);
                game.Wait(0.1);
            }

            game.Wait(1);
            Assert.Equal(isOpened, game.IsShown("Item Window"));
        }
    }

    /// <summary>Whatever happens to its picture: closed, cut off or tapped too often.</summary>
    [Fact]
    public void WhatWasInABoxIsThePlayersWithTheTap()
    {
        using var game = New();
        // The box in New points to loot 1, which yields three berries and five gems for each box
        // opened.
        GameManager.Loots.Initialize(new GameSave { Loots = [new Loot { Id = 1, ChanceToReward = new() { [1] = new() { [Berries] = 3, [Gems] = 5 } } }] });
        Reward.ClaimItem(Item.Create(2, Box), 1, false);
        game.Wait(1.5);
        var gems = GameManager.Pocket.Premium.Amount;
        game.Click("Light/Button");
        // Checked without a Wait: one tap uses up one of the two boxes and books its contents
        // before any picture of them has played.
        Assert.Equal((1, 3, gems + 5), (game.Model.Inventory.GetAmount(Box), game.Model.Inventory.GetAmount(Berries), GameManager.Pocket.Premium.Amount));
        // Taps far more often than there are things to take. The second box may be opened by this,
        // but nothing may be paid twice.
        for (var i = 0; i < 400 && game.IsShown("Reward/Light"); i++)
        {
            RewardPopupBehaviour.TryTake();
            game.Wait(0.05);
        }

        game.Wait(1.5);
        // Two boxes make six berries and ten gems, and FlightHome must have no gems left untold.
        Assert.Equal((0, 6, gems + 10, 0), (game.Model.Inventory.GetAmount(Box), game.Model.Inventory.GetAmount(Berries), GameManager.Pocket.Premium.Amount, FlightHome.Untold(CurrencyType.Premium)));
    }

    [Fact]
    public void AGainWaitsUntilTheScreenThatTellsOfOneIsClosed()
    {
        using var game = New();
        game.Show(PopAbleType.PassiveIncomePopup);
        EventManager.OnItemClaimed.Invoke(Item.Create(1, Berries)!, 2);
        game.Wait(0.3);
        // The gain is held back and not lost: it appears as soon as the popup is closed.
        Assert.False(game.IsShown("Reward/Light"));
        GameMaster.PopupManager.Hide(PopAbleType.PassiveIncomePopup);
        game.Wait(0.5);
        Assert.True(game.IsShown("Reward/Light"));
    }

    /// <summary>Another screen may take its place for a while, but not what it offers.</summary>
    [Fact]
    public void TheBasketWaitsUntilItIsTakenOnce()
    {
        using var game = New();
        var offered = new PassiveIncomeInformation();
        offered.Add(500, 60, 500);
        game.Show(PopAbleType.PassiveIncomePopup, offered);
        game.Show(PopAbleType.Settings);
        // Closes the settings that took the basket's place. The basket has to return by itself, or
        // Enter would find nothing to take.
        GameMaster.PopupManager.HideAll();
        game.Wait(1);
        // Enter is pressed and released twice. The second press must not pay another 500.
        foreach (var isDown in new[] { true, false, true, false })
        {
            Input.ReportKey(Key.Enter, isDown);
            game.Wait(0.1);
        }

        Assert.Equal(500, GameManager.Pocket.Jules.Amount);
        game.Wait(2);
        Assert.Equal((500, false, false, 0), (GameManager.Pocket.Jules.Amount, game.IsShown("Welcome Back"), game.IsShown("Reward/Light"), FlightHome.Untold(CurrencyType.Basic)));
    }

    /// <summary>
    /// The object is created and kept in the scene before the reward is filled in, and both steps
    /// work on the same widget, so the returned object contains what fill has put there.
    /// </summary>
    private static SceneObject Filled<T>(T widget, Action<T, Reward> fill, Func<T, SceneObject> create, Reward reward)
    {
        var made = create(widget);
        Scenes.Keep(made);
        fill(widget, reward);
        return made;
    }

    /// <summary>
    /// The differences between the models steer the tests: berries have a use in crafting, the box
    /// has loot behind it, the chest is a package without a loot id, and the potion has neither
    /// type nor target.
    /// </summary>
    private static ScreensGame New() => new(ages: [new() { Id = 1, Type = AgeType.Archean }], items:
    [
        new() { Id = Berries, NameTag = "ITEM_BERRIES", Target = TargetPlace.Craft },
        new() { Id = Box, Type = ItemType.Package, NameTag = "ITEM_SMALL_BOX", LootId = 1 },
        new() { Id = Potion, NameTag = "ITEM_EXPERIENCE_POTION" },
        new() { Id = Chest, Type = ItemType.Package, NameTag = "ITEM_TREASURE_CHEST", RewardPopOffsetTime = 0.5 },
    ]);
}
