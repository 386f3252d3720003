/*
 * Exercises secret code claims and consumable inventories against a document store whose reads and
 * writes can be made to fail. Every test case gets its own game, built around the same `_database`
 * that the test then disturbs. A test first seeds documents through `Firestore`, next acts and
 * lets game time run until the answers have arrived, and then compares answers and stored data.
 * Seeding has to come before any fault is switched on, because it goes through the same store.
 */
using OrrisKit.InventoryModule;

namespace OrrisKit.Tests;

public sealed class StoredInventoryTests : IDisposable
{
    private readonly FaultyDocuments _database = new();
    private readonly ApiGame _game;

    public StoredInventoryTests() => _game = new ApiGame(documents: _database);

    /// <summary>
    /// Enters the services game on each access, before the static `GameMaster` is read, so tests
    /// can use the property at any point without a setup call.
    /// </summary>
    private static FirebaseFirestore Firestore
    {
        get
        {
            ServicesGame.Enter();
            return GameMaster.Firebase.Firestore;
        }
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    // the code, what goes wrong, and the answers to two claims one after the other
    [InlineData("GIFT", "", SecretCodeClaimResult.Success, SecretCodeClaimResult.AlreadyClaimed)]
    [InlineData("gift", "", SecretCodeClaimResult.CodeNotFound, SecretCodeClaimResult.CodeNotFound)]
    [InlineData("", "", SecretCodeClaimResult.CodeNotFound, SecretCodeClaimResult.CodeNotFound)]
    [InlineData("GIFT/../GIFT", "", SecretCodeClaimResult.CodeNotFound, SecretCodeClaimResult.CodeNotFound)]
    [InlineData("EMPTY", "", SecretCodeClaimResult.InvalidCodeRewards, SecretCodeClaimResult.InvalidCodeRewards)]
    [InlineData("GIFT", "writing fails", SecretCodeClaimResult.UnableToMarkAsUsed, SecretCodeClaimResult.Success)]
    [InlineData("GIFT", "writing is silent", SecretCodeClaimResult.UnableToMarkAsUsed, SecretCodeClaimResult.Success)]
    [InlineData("GIFT", "reading fails", SecretCodeClaimResult.CodeNotFound, SecretCodeClaimResult.Success)]
    [InlineData("GIFT", "damaged claims", SecretCodeClaimResult.UnableToMarkAsUsed, SecretCodeClaimResult.UnableToMarkAsUsed)]
    [InlineData("GIFT", "another window", SecretCodeClaimResult.AlreadyClaimed, SecretCodeClaimResult.AlreadyClaimed)]
    [InlineData("GIFT", "no network", SecretCodeClaimResult.NoInternetConnection, SecretCodeClaimResult.Success)]
    [InlineData("GIFT", "signed out", SecretCodeClaimResult.UnableToUseSecretCodesOnThisPlatform, SecretCodeClaimResult.UnableToUseSecretCodesOnThisPlatform)]
    public void ACodePaysOnce(string code, string trouble, SecretCodeClaimResult first, SecretCodeClaimResult second)
    {
        var codes = new Codes();
        // The ids are deliberately not in ascending order: a successful claim must hand out 3 and
        // then 1, as stored.
        ApiGame.Wait(Firestore.SetDoc(codes.GetCodeDocRef("GIFT"),
            new FirestoreSecretCode { Reward = [new() { Id = 3, Amount = 5 }, new() { Id = 1, Amount = 2 }] }));
        // This code exists but pays nothing, which must be told apart from an unknown code:
        // InvalidCodeRewards instead of CodeNotFound.
        ApiGame.Wait(Firestore.SetDoc(codes.GetCodeDocRef("EMPTY"), new FirestoreSecretCode { Reward = [] }));
        // An earlier claim is stored so that the last assertion can show that claiming adds to the
        // list and does not replace it.
        ApiGame.Wait(Firestore.SetDoc(codes.UserClaims, new FirestoreUserClaims { UId = "user-1", Codes = ["OLD"] }));
        // A number stands where a list belongs. The document stays that way for both claims, so
        // both answer UnableToMarkAsUsed.
        if (trouble == "damaged claims")
            ApiGame.Wait(Firestore.SetDoc(codes.UserClaims, new { Codes = 5 }));
        if (trouble == "signed out")
        {
            GameMaster.Firebase.Auth.SignOut();
            ServicesGame.Run(0.1);
        }

        // Faults start only here; set earlier, they would also hit the seeding above.
        _game.HasNetwork = trouble != "no network";
        _database.Writes = trouble switch { "writing fails" => "fails", "writing is silent" => "silent", _ => "" };
        _database.Reads = trouble == "reading fails" ? "fails" : "";
        // GIFT enters the user's claims from outside the claim under test, which must answer
        // AlreadyClaimed although the seed held only OLD.
        if (trouble == "another window")
            _database.Meanwhile = () => Firestore.SetDoc(codes.UserClaims, new { Codes = new[] { "OLD", "GIFT" } }).Wait();
        var heard = new List<SecretCodeResultModel>();

        codes.Claim(code, heard.Add);
        // The first claim has to answer while its fault still holds, so time runs before the
        // faults are lifted.
        ServicesGame.Run(35, 1);
        (_game.HasNetwork, _database.Writes, _database.Reads) = (true, "", "");
        // Network, writes and reads work again, so a claim that failed on them now succeeds. That
        // proves the failed attempt did not use up the code. Being signed out or having damaged
        // claims is not undone, hence the equal pairs in those cases.
        codes.Claim(code, heard.Add);
        ServicesGame.Run(1);

        // Comparing the whole list also checks that each claim calls back exactly once.
        Assert.Equal([first, second], heard.Select(static result => result.Result));
        Assert.All(heard, static result =>
            Assert.Equal(result.Result == SecretCodeClaimResult.Success ? [3, 1] : [], result.Reward.Select(static item => item.Id)));
        if (trouble != "damaged claims" && trouble != "signed out")
            Assert.Equal("OLD", ApiGame.Wait(Firestore.GetDoc<FirestoreUserClaims>(codes.UserClaims, false))!.Codes[0]);
    }

    [Theory]
    // what is to be added to 23 of item 5 in slots of 10, how many slots that needs, and whether it fits into 1 free slot
    [InlineData(5, 5, 0, true)]
    [InlineData(5, 20, 2, false)]
    [InlineData(5, 17, 1, true)]
    [InlineData(7, 9, 0, true)]
    [InlineData(7, 1e300, int.MaxValue, false)]
    public void SlotsAreCountedByTheConfiguration(int id, double amount, int slots, bool fits)
    {
        var inventory = new ConsumableInventory(
            new ConsumableInventoryConfiguration { Name = "Bag", InitialSlotsCount = 2, SlotsPerUpgrade = 1, MaxUpgradeLevel = 3, MaxAmountPerSlot = 10 },
                Bag(2));
        // Two initial slots plus two upgrades of one slot give 4, and level 2 is still below the
        // maximum of 3. Item 5 is listed twice in the bag, and the later 23 counts, not the sum of
        // 26.
        Assert.Equal((4, true, 23, 20), (inventory.MaxSlots, inventory.IsAbleToBeUpgraded, inventory.GetAmount(5), inventory.GetAmount(7)));
        // An amount of 1e300 needs more slots than an int can hold, so the expected count stops at
        // int.MaxValue and the item does not fit.
        Assert.Equal((slots, fits), (inventory.GetAmountOfRequiredNewSlots(id, amount), inventory.IsAbleToAdd(id, amount)));
        Assert.Equal(fits, inventory.IsAbleToAdd([new ItemAmountModel { Id = id, Amount = amount }]));
        Assert.True(inventory.IsAbleToAdd([]));
        // The limit is inclusive: exactly 23 is enough, 24 is not.
        Assert.True(inventory.IsEnough(5, 23) && !inventory.IsEnough(5, 24));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void InventoriesFollowTheirDocument(bool isConfigurationThere)
    {
        // The order matters, as the entries are fetched by index below: 0 is the one with a slot
        // size of zero, 1 the usable one.
        var configuration = new { ConsumableInventoryConfigurations = new[] { new { Name = "Broken", MaxAmountPerSlot = 0 },
            new { Name = "Bag", MaxAmountPerSlot = 10 } } };
        _game.Server.On("GET /api/orriskit/jsonConfigs/get", isConfigurationThere
            ? FakeAnswer.Api(new { Status = 1, Json = Newtonsoft.Json.JsonConvert.SerializeObject(configuration), Md5 = "x" }) : new FakeAnswer("", 500));
        ApiGame.Wait(Firestore.SetDoc(ConsumableInventories.InventoriesDocumentReference, new ConsumableInventoriesModel { Inventories = [Bag(1)] }));
        using var configurations = new ConsumableInventoriesConfigurations();
        using var inventories = new ConsumableInventories(configurations);
        ApiGame.Until(() => _game.Server.Asked.Count > 0);
        // Must complete in both cases: a configuration request answered with 500 may not keep the
        // stored data from becoming ready.
        var ready = inventories.IsReady();
        ApiGame.Until(() => ready.IsCompleted);

        Assert.Equal(1, inventories.GetDataForInventory("Bag")!.UpgradeLevel);
        if (!isConfigurationThere)
            return;
        var bag = inventories.GetInventory(configurations.Config!.ConsumableInventoryConfigurations[1]);
        Assert.Equal(23, bag.GetAmount(5));
        Assert.Contains("Broken", Assert.Throws<ArgumentException>(() => inventories.GetInventory(configurations.Config.ConsumableInventoryConfigurations[0]))
            .Message);
        // The document changes after `bag` was handed out, and the same object must report level 2
        // without being fetched again.
        ApiGame.Wait(Firestore.SetDoc(ConsumableInventories.InventoriesDocumentReference, new ConsumableInventoriesModel { Inventories = [Bag(2)] }));
        ServicesGame.Run(0.2);
        Assert.Equal(2, bag.UpgradeLevel);
    }

    private static ConsumableInventoryModel Bag(int level) => new()
    {
        Name = "Bag",
        UpgradeLevel = level,
        ItemToAmount = [new() { Id = 5, Amount = 3 }, new() { Id = 7, Amount = 20 }, new() { Id = 5, Amount = 23 }],
    };

    /// <summary>
    /// Fixes the platform answer at true, so that the platform refusal expected in one case can
    /// come only from being signed out.
    /// </summary>
    private sealed class Codes : SecretCodes
    {
        public override bool IsAbleToBeUsedOnThisPlatform => true;
    }
}
