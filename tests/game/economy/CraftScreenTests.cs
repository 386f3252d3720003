/*
 * Exercises the recipe book from the screen down to the inventory, the gems and the trophies. New
 * sets up two recipes that both yield a DNA strand: one in the materials tab that takes three
 * bones and then rests for an hour, and one in the exchange tab that takes a trophy and has no
 * rest. The tests give out ingredients before they open the popup, then click and compare labels,
 * amounts and alerts.
 */
namespace Tarvello.Tests;

/// <summary>The recipe book.</summary>
public sealed class CraftScreenTests
{
    private const int Bone = 24;
    private const int Dna = 34;
    private const int Cup = 300;

    [Fact]
    public void ARecipeIsMadeAndThenRestsUntilItIsBoughtOff()
    {
        using var game = New();
        game.Model.Inventory.AddItem(Bone, 10, 0);
        // 15 gems pay for one skipped wait at 10 and leave 5, too few for a second one.
        GameManager.Pocket.Premium.Initialize(15);
        game.Show(PopAbleType.Crafts);
        Assert.Equal(("10/3", "Next in 1h", true), (Plain(game.Text("DNA strand/Fossil/Amount")), game.Text("DNA strand/Progress"), game.IsEnabled("DNA strand/Craft")));
        game.Click("DNA strand/Craft");
        // The first click takes 3 of the 10 bones and starts the rest, during which the same
        // button sells the wait. Paying makes it a craft button again. The third click crafts once
        // more, leaving 4 bones, and the fourth meets the empty purse.
        Assert.Equal((7, 1), (game.Model.Inventory.GetAmount(Bone), game.Model.Inventory.GetAmount(Dna)));
        Assert.Equal($"SKIP THE WAIT\n{IconStringGetter.GetIcon(TextIcon.Premium)} 10", game.Text("DNA strand/Craft"));
        game.Click("DNA strand/Craft");
        Assert.Equal((5, "CRAFT"), (GameManager.Pocket.Premium.Amount, game.Text("DNA strand/Craft")));
        game.Click("DNA strand/Craft");
        game.Click("DNA strand/Craft");
        Assert.Contains("NOT_ENOUGH_GEMS_ALERT", game.Model.Alerts);

        // Nobody pays for the wait while there is nothing to make it from.
        game.Model.Inventory.Spend(Bone, 4);
        // The label follows the inventory only when the screen has had time to update, so the
        // spent bones are not visible at once.
        game.Wait(0.1);
        Assert.Equal(("CRAFT", false), (game.Text("DNA strand/Craft"), game.IsEnabled("DNA strand/Craft")));
    }

    [Fact]
    public void TheAmountCountsForAllThatGoesInAndComesOut()
    {
        using var game = New();
        game.Model.Inventory.AddItem(Bone, 7, 0);
        GameManager.Pocket.Premium.Initialize(100);
        game.Show(PopAbleType.Crafts);
        game.Find("Stove/How Many").Get<Slider>()!.Value = 3;
        game.Wait(0.1);
        // Three at a time need 3 × 3 = 9 bones, of which 7 are there, and yield three strands.
        Assert.Equal(("x3", "7/9", "x3"), (game.Text("Stove/Amount"), Plain(game.Text("DNA strand/Fossil/Amount")), game.Text("DNA strand/Output/Amount")));
        // Gems are its price, and stand in no ring among what goes in.
        Assert.EndsWith(" 9", game.Text("DNA strand/Craft"), StringComparison.Ordinal);
        Assert.False(game.IsShown($"DNA strand/{GameManager.Items.GetPremiumCurrencyTemplateItem().GetName()}"));
        // The 100 gems would cover the price of 9, so it is the two missing bones that keep the
        // button shut.
        Assert.False(game.IsEnabled("DNA strand/Craft"));
    }

    [Theory]
    [InlineData("Question/No", 1)]
    [InlineData("Question/Yes", 0)]
    public void TrophiesAreTakenOnlyAfterAYes(string answer, double left)
    {
        using var game = New();
        GameManager.Player.GetTrophies().AddItem(Cup, 1, 0);
        game.Show(PopAbleType.Crafts);
        // The recipe in this tab goes by the same name as the one in the first tab, because both
        // are found by the thing they make. Without the change of tab the click would hit the
        // wrong recipe.
        game.Click("Tabs/CRAFTS_EXCHANGE");
        game.Click("DNA strand/Craft");
        game.Wait(0.3);
        game.Click(answer);
        game.Wait(0.5);
        // Either answer has to end the attempt; a No that left it in progress would show here even
        // though the trophy was kept.
        Assert.Equal((left, false), (GameManager.Player.GetTrophies().GetAmount(Cup), GameManager.Crafts.IsCraftAttemptInProgress));
    }

    [Fact]
    public void TheBackpackComesBackWhenTheBookCloses()
    {
        using var game = New();
        game.Show(PopAbleType.Character);
        game.Show(PopAbleType.Crafts);
        // The two popups do not stay open together: the book takes the place of the backpack, and
        // hiding the book brings it back.
        Assert.Null(GameMaster.PopupManager.GetCurrentPopup<CharacterPopupBehaviour>());
        GameMaster.PopupManager.Hide(PopAbleType.Crafts);
        game.Wait(1);
        Assert.NotNull(GameMaster.PopupManager.GetCurrentPopup<CharacterPopupBehaviour>());
    }

    [Fact]
    public void AHiddenRecipeIsSeenOnlyOnDemand()
    {
        using var game = New();
        game.Show(PopAbleType.Crafts);
        game.Click("DNA strand/Hide");
        // The tab holds a single recipe, so hiding it also brings up the notice for an empty list.
        // Showing the hidden ones must take that notice away again.
        Assert.Equal((false, true), (game.IsShown("DNA strand/Craft"), game.IsShown("Crafts/Empty")));
        game.Click("Hidden Ones/Show Hidden");
        Assert.Equal((true, false), (game.IsShown("DNA strand/Craft"), game.IsShown("Crafts/Empty")));
    }

    /// <summary>
    /// Takes the colour tags out of an amount, so that a test can compare the bare numbers as in
    /// 10/3 whichever of the two colours they are shown in.
    /// </summary>
    private static string Plain(string amount) => amount.Replace("<color=#B8F5CC>", "", StringComparison.Ordinal)
        .Replace("<color=#FF9AA8>", "", StringComparison.Ordinal).Replace("</color>", "", StringComparison.Ordinal);

    private static ScreensGame New()
    {
        var game = new ScreensGame(ages: [new() { Id = 1, Type = AgeType.Archean }], items:
        [
            new() { Id = Bone, NameTag = "ITEM_FOSSIL" },
            new() { Id = Dna, NameTag = "ITEM_DNA_STRAND" },
            new() { Id = Cup, Type = ItemType.Trophy, NameTag = "TROPHY_STAR_MAP" },
        ]);
        // The first price is for two at a time and the second for three, which is why x3 costs 9.
        GameManager.Config.GemsPricesForMultipleCraftsAmount = [5, 9];
        GameManager.Crafts.Initialize(new GameSave
        {
            Crafts =
            [
                new() { Id = 1, BelongTab = CraftTab.Materials, Cooldown = 3600, Slots = new() { [Bone] = 3 }, Reward = new() { ItemIdsAmount = { [Dna] = 1 } } },
                new() { Id = 2, BelongTab = CraftTab.Exchange, Slots = new() { [Cup] = 1 }, Reward = new() { ItemIdsAmount = { [Dna] = 1 } } },
            ],
        });
        return game;
    }
}
