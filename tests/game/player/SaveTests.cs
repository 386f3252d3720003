/*
 * Guards the JSON form of saves in both directions. New records are compared with fixed texts, an
 * old save is read and written twice and then compared value by value, and smaller tests cover
 * lists with defaults, the rounding of gems and the choice between two saves. Reading and writing
 * go through GameMaster.Serializer, so a change of its settings shows here as much as a renamed
 * field. A failure in the fixed texts means that the written form has changed, not that the text
 * should simply be adapted.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Players have saves of years ago, on their devices and in the cloud. Their form must not change.</summary>
public sealed class SaveTests
{
    /// <summary>
    /// The text is compared as a whole, so names, order, nulls and the difference between 0 and 0.0
    /// all count. Its line breaks are only for reading, and OneLine removes them before the
    /// comparison.
    /// </summary>
    private const string NewPlayer = """
        {"Timestamp":0.0,"BoughtIncomeObjects":0,"Experience":0.0,"BiggestIncomePerSecond":0.0,"NextGuildShopVideoTs":0.0,
        "NumberOfWatchedGuildShopVideos":0,"UnlockedSpecies":null,"UnlockedAchievements":null,"ClaimedAchievements":null,
        "ActiveSkills":null,"SkillsLevel":null,"DisplayedSpecialOffers":null,"ClaimedDailyLoginCalendar":null,"BoostedParties":null,
        "ClaimedGoldenQuests":null,"CraftsCooldowns":null,"CraftsReset":0.0,"LastSpecialOfferDisplay":0.0,"LastSpecialOfferId":0,
        "CurrentDailyLoginCalendarDay":0,"CraftsToday":null,"PiggyBank":0.0,"BoughtShopProducts":null,"PlayedTutorialVersion":0,
        "IsTutorialFinished":false,"IsGuildPromotionPanelAlreadyShown":false,"IsAppReviewAlreadySeen":false,"TutorialStep":0,
        "NumberOfClicks":0,"NumberOfEnhances":0,"NumberOfCrafts":0,"NumberOfResearches":0,"NumberOfDoneBigBangs":0,
        "NumberOfDoneSkillResetsByGems":0,"NumberOfRefreshedShops":0,"NumberOfGuildDonations":0,"NumberOfGuildPartyMilestonesClaimed":0,
        "NumberOfBlessingsGiven":0,"NumberOfGiftsSended":0,"SpecialOfferIsBought":false,"LastExpBoosterCollectTs":0.0,
        "BoughtGuildPartyPackages":null,"ShopCreationTimestamp":null,"ShopsGemsRefreshCount":null,"ChosenShopSlots":null,
        "BoughtShopSlots":null,"WasAllOldServerItemsTransitionedToNormal":false,"DisplayedStories":null,"DisplayedStoryHelpers":null,
        "SeenGoldenQuests":null,"FinishedQuests":0,"TotalEarnedWatts":0.0,"TotalEarnedGems":0.0,"Premium":0,"SaveAbleInventory":null,
        "Trophies":null,"Avatars":null,"LastDailyTasksReset":0.0,"LastShopsRefreshPriceReset":0.0,"ClaimedDailyMilestones":null,
        "ClaimedDailyTasks":null,"DailyTasksProgress":null,"PinnedDailyTasks":null,"DailyTasksClaimed":false,"IsNextBigBangBoosted":false,
        "SpecialOfferIdToPurchasesData":null,"StopperRecord":0.0,"IterationDataWasTransfered":false,"IncomeObjectsWereTransfered":false,
        "IterationData":null,"IsTermsOfServiceAndPrivacyPolicyAccepted":false,"IsGDPRAgeGatePrivacyPopupCompleted":false,
        "IsDataConsentAccepted":false,"SelectedAge":0,"HasDoNotSellMyDataOptedOutAlertBeenShown":false,"CompletePrivacy":false,
        "OnePurchaseCompleted":false,"FirstPurchaseBonusClaimed":false,"VipStatus":0}
        """;

    /// <summary>
    /// A new run isn't all zeros and nulls: CurrentAgeType begins at 1, and enum values are written
    /// as numbers.
    /// </summary>
    private const string NewRun = """
        {"SaveTimeStamp":0.0,"StartTs":0.0,"FinishTs":0.0,"WattsNew":0.0,"JulesNew":0.0,"CurrentAgeType":1,
        "LastResearchForIncomeObjects":null,"CompletedResearches":null,"ResearchStartTs":null,"CurrentResearch":null,"CurrentAge":null,
        "ClaimedQuests":null,"BoughtObjects":null,"AutomaticalyCreated":null,"LastCreationTimestamp":null,"CurrentIncomeModifier":null,
        "EnhanceSteps":null}
        """;

    /// <summary>
    /// Holds the awkward cases on purpose: enum names as dictionary keys next to enum numbers as
    /// values, a very large number, a pair with Key and Value, a field that no longer exists, a
    /// cached reward and a list with a repeated id.
    /// </summary>
    private const string OldSave = """
        {"Version":3,"Player":{"Timestamp":1535000000.25,"Experience":512.5,"UnlockedSpecies":[3,7],"PiggyBank":2.5,
        "BoughtShopProducts":{"12":2},"ShopCreationTimestamp":{"BasicShop":5.0},"DailyTasksProgress":{"TapTap":40.0},
        "SaveAbleInventory":{"ItemIdToAmount":{"50":1.0,"118":4.0},"ItemIdToValidityTimestamp":{"50":1535003600.0}},
        "SpecialOfferIdToPurchasesData":{"25":{"PriceIndexChangedTimestamp":9.0,"PriceIndex":2}},"NameOfAFieldThatIsGone":{"a":[1]},
        "IterationData":{"JulesNew":1e153,"CurrentAgeType":4,"CurrentResearch":{"Key":12,"Value":77.5},"BoughtObjects":{"1":25}}},
        "CurrModifiers":{"Basic":[{"CurrType":2,"Mul":1.0,"D":600.0,"ClaimTs":1535000000.0,"Id":60}]},
        "GiftTemplates":[{"Id":1,"OfferedItems":{"ItemIdsAmount":{"3":2.0}},"CachedReward":{"ItemIdsAmount":{"3":900.0}}}],
        "Config":{"Version":2,"RemovedItemsIds":[118,7,118,9]},"Loots":[{"Id":1,"ChanceToReward":{"70":{"1":5.0},"30":{"3":1.0}}}]}
        """;

    [Fact]
    public void NewRecordsAreWrittenInTheKnownForm()
    {
        using var game = new ModelGame();
        var player = new Player();
        // Asking for the level first makes sure that whatever the player works out for it does not
        // get into the written save.
        player.GetCurrentLevel();
        Assert.Equal(OneLine(NewPlayer), Json(player));
        Assert.Equal(OneLine(NewRun), Json(new IterationData()));
    }

    [Fact]
    public void AnOldSaveIsReadAndKeepsItsContentWhenWrittenAgain()
    {
        using var game = new ModelGame();
        var save = GameMaster.Serializer.Deserialize<GameSave>(OldSave)!;
        // Income grows far beyond the range of whole number types, so it has to stay a double all
        // the way through.
        Assert.Equal(1e153, save.Player.IterationData!.JulesNew);
        Assert.Equal(40, save.Player.DailyTasksProgress![TaskType.TapTap]);
        Assert.Equal(AgeType.Ordowik, save.Player.IterationData.CurrentAgeType);
        // The cached reward stands in the old text but is not taken over when reading.
        Assert.Null(save.GiftTemplates![0].CachedReward);
        // The list starts with 118 by default and the saved ids are added to it without repeats,
        // so 118, 7, 118, 9 ends as 118, 7, 9.
        Assert.Equal([118, 7, 9], save.Config!.RemovedItemsIds);
        // The old configuration doesn't mention this field, so its default must survive the
        // reading.
        Assert.Equal(3600, save.Config.MaxSecondsOffPassiveIncome);

        // Writing, reading and writing again must give the same text. Otherwise a save would drift
        // a little with each start of the game.
        var again = Json(GameMaster.Serializer.Deserialize<GameSave>(Json(save)));
        Assert.Equal(Json(save), again);
        var written = JObject.Parse(again);
        // Walks over the single values of the old text and looks each up by its path in the new
        // one. Fields that only the new text has are not looked at, so adding a field doesn't fail
        // here.
        foreach (var value in JObject.Parse(OldSave).Descendants().OfType<JValue>())
        {
            // The ids are left out because dropping repeats shifts their positions; they are
            // checked above. A missing path gives null and fails, and so does a number that
            // changed its kind, such as 1.0 written as 1. The path is the failure message.
            if (!value.Path.Contains("Gone") && !value.Path.Contains("CachedReward") && !value.Path.Contains("RemovedItemsIds"))
                Assert.True(JToken.DeepEquals(value, written.SelectToken(value.Path)), value.Path);
        }
    }

    /// <summary>
    /// Reading adds to a list that the constructor has already filled instead of replacing it. A
    /// default of 118 therefore stays first, even when the text doesn't contain it.
    /// </summary>
    [Theory]
    [InlineData("{}", new[] { 118 })]
    [InlineData("""{"RemovedItemsIds":[7,9]}""", new[] { 118, 7, 9 })]
    public void ListsThatExistAreAddedTo(string json, int[] removed)
    {
        using var game = new ModelGame();
        Assert.Equal(removed, GameMaster.Serializer.Deserialize<Config>(json)!.RemovedItemsIds);
    }

    /// <summary>
    /// Halves go to the even neighbour: 12.5 is saved as 12, but 13.5 as 14.
    /// </summary>
    [Theory]
    [InlineData(12.5, 12)]
    [InlineData(13.5, 14)]
    public void GemsAreSavedAsAWholeNumber(double balance, long saved)
    {
        using var game = new ModelGame();
        game.Pocket.Premium.Initialize(balance);
        // The balance lives in the pocket as a double. SaveToSettings is the step that brings it
        // to the player as a whole number.
        game.Player.SaveToSettings();
        Assert.Equal(saved, game.Player.Premium);
    }

    [Fact]
    public void TheServersCopyIsKeptOnlyWhenItIsAhead()
    {
        using var game = new ModelGame();
        Store(10, 100);
        // Behind in both experience and time, so the stored copy stays.
        Store(5, 50);
        Assert.Equal((10, 100), Stored());
        // A later timestamp alone is not enough: with 5 experience against 10 this copy is
        // refused.
        Store(5, 200);
        Assert.Equal((10, 100), Stored());
        // More experience wins even with an older timestamp, so experience decides and not the
        // time.
        Store(12, 50);
        Assert.Equal((12, 50), Stored());
        // An empty text means that there is no save and is passed over silently. A text that can't
        // be read is logged once, and the stored copy stays as it was.
        game.Player.UpdatePlayerSave("");
        Assert.Empty(game.Log);
        game.Player.UpdatePlayerSave("no player");
        Assert.StartsWith("something went wrong with storing player save!", Assert.Single(game.Log));
        Assert.Equal((12, 50), Stored());

        void Store(double experience, double timestamp) =>
            game.Player.UpdatePlayerSave(Json(new Player { Experience = experience, Timestamp = timestamp }));

        // Without a stored save this gives (0, 0), so a comparison fails with readable numbers
        // instead of a null reference.
        static (double, double) Stored() => GameManager.Settings.PlayerSave is { } player ? (player.Experience, player.Timestamp) : default;
    }

    private static string Json(object? record) => GameMaster.Serializer.Serialize(record, false);

    private static string OneLine(string text) => text.ReplaceLineEndings("");
}
