/*
 * Checks the big bang, which turns the Watts of a run into experience and starts a new run. Begin
 * builds a game from a small content set and registers the loader from which MakeBigBang gets its
 * content again; Play then fills the run and the player with things that must go or stay. The
 * tests compare the static GameManager state, the player as JSON and the texts handed to the save
 * delegate before and after. A test has to call Begin before it touches GameManager, and Play
 * before it takes a snapshot.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

public sealed class BigBangTests
{
    private const int Potion = 116;

    /// <summary>
    /// The Cup carries modifier 1, the entry that Begin puts into the content with the trophy
    /// value. Owning item 40 is therefore what switches the trophy bonus on.
    /// </summary>
    private static readonly ItemModel[] Items = [new() { Id = Potion, NameTag = "Potion" }, new() { Id = 40, Type = ItemType.Trophy, NameTag = "Cup", ModifiersList = [1] }];

    /// <summary>
    /// The result is cut down to a whole number: 150 Watts at 0.25 are 37.5 and give 37. 1000 at
    /// 0.01f give 9, because that float lies just under 0.01. Skill and trophy multiply and are not
    /// added: 1000 × 1.1 × 1.5 is 1650, where a sum of both would give 1600.
    /// </summary>
    [Theory]
    [InlineData(150, 0.25f, 0, 0, 37)]
    [InlineData(1000, 0.01f, 0, 0, 9)]
    [InlineData(1000, 1, 0.1f, 0.5f, 1650)]
    [InlineData(1, 0.25f, 0, 0, 0)]
    public void WattsBecomeExperienceWithSkillsAndTrophies(double watts, float perWatt, float skill, float trophy, double expected)
    {
        using var game = Begin(perWatt, skill, trophy);
        game.Pocket.Watts.Initialize(watts);
        // A single Watt at 0.25 is worth no whole point of experience, so the big bang must be
        // refused although the player does own Watts.
        Assert.Equal((expected, expected > 0), (game.Player.GetExpToAddAfterBigBang(), game.Player.IsAbleToMakeBigBang()));
    }

    /// <summary>Experience and gain on levels that need 100, 200 and 300; the bar reaches to the level that the gain brings, and at least to the next one.</summary>
    [Theory]
    [InlineData(40, 50, 1, 2, 40, 90, 100, false)]
    [InlineData(40, 60, 1, 2, 40, 100, 100, true)]
    [InlineData(150, 500, 2, 4, 50, 550, 500, true)]
    [InlineData(600, 500, 4, 4, 0, 500, 0, false)]
    public void TheBarShowsHowFarARunBringsThePlayer(double experience, double gain, int level, int next, double before, double after, double needed, bool isNew)
    {
        using var game = Begin(1, 0, 0);
        // LevelGain.Of receives only two numbers and takes the thresholds from the shared config,
        // so they must be in place before the call.
        GameManager.Config.LevelThresholds = [100, 200, 300];
        var shown = LevelGain.Of(experience, gain);
        // With 150 the player is 50 into level 2. A gain of 500 makes 650, past the 600 that all
        // three levels need together, so the bar runs to level 4 and needs 200 + 300 = 500.
        // Exactly 100 already counts as a new level. At the last level nothing is needed any more,
        // and the gain is still added to the bar.
        Assert.Equal((level, next, before, after, needed, isNew), (shown.Level, shown.Next, shown.Before, shown.After, shown.Needed, shown.IsNewLevel));
    }

    [Fact]
    public void TheRunGoesAndThePlayerStays()
    {
        using var game = Begin(1, 0, 0);
        Play(game);
        var run = game.Player.IterationData!;
        // The snapshot has to be taken as JSON before the big bang, since game.Player is the same
        // object afterwards and would only be compared with itself.
        var player = JObject.FromObject(game.Player);
        // Moving the clock makes the start of the new run differ from that of the old one, so a
        // StartTs that was merely kept would show.
        game.Clock.Advance(60);
        game.Player.MakeBigBang();

        Assert.Empty(game.Log);
        Assert.Equal((0, 0, AgeType.Archean), (game.Pocket.Jules.Amount, game.Pocket.Watts.Amount, GameManager.Ages.CurrentAge()));
        Assert.Equal(AgeType.Archean, GameManager.Ages.GetLastShownAgeType());
        Assert.NotSame(run, GameManager.Iteration.Data);
        // Both runs are compared as JSON text, so a serialized member that survives from the old
        // run makes the test fail without being named here.
        Assert.Equal(
            JObject.FromObject(new IterationData { StartTs = ModelGame.Start + 60 }).ToString(),
            JObject.FromObject(game.Player.IterationData!).ToString());
        // Play put in 123.7; the whole gems stay and the fraction is gone.
        Assert.Equal(123, game.Pocket.Premium.Amount);
        Assert.Equal(1, GameManager.DynamicIncomeModyfiers.GetCurrentModifier(CurrencyType.Basic, null));
        // What the last run earned while he was away is not paid to the new one.
        Assert.Equal((0, 0), (game.Player.UnclaimedIncome, game.Player.UnclaimedSeconds));

        // 1001 Watts with the potion; that a big bang happened, and nothing else, may differ in the record.
        player["Experience"] = 1501.0;
        player["NumberOfDoneBigBangs"] = 1;
        player["IsNextBigBangBoosted"] = false;
        player["Premium"] = 123;
        player["DailyTasksProgress"] = JObject.FromObject(new Dictionary<TaskType, double> { [TaskType.CollectExperience] = 1501 });
        player.SelectToken("SaveAbleInventory.ItemIdToAmount")![$"{Potion}"] = 1.0;
        // These members may change in a big bang. Removing a name takes it out of the comparison,
        // because the loop below walks the properties that are left in the snapshot.
        foreach (var changing in new[] { "IterationData", "Timestamp", "SaveNumber", "RunningBoosts", "BiggestIncomePerSecond", "UnclaimedIncome", "UnclaimedSeconds" })
            player.Remove(changing);
        var after = JObject.FromObject(game.Player);
        foreach (var member in player.Properties())
            Assert.True(JToken.DeepEquals(member.Value, after[member.Name]), $"{member.Name}: {member.Value} became {after[member.Name]}");
    }

    /// <summary>What reaches the disk is the old player with his Watts and potion, or the new one with his experience.</summary>
    [Fact]
    public void EverySaveHoldsAllOfItOrNothing()
    {
        using var game = Begin(1, 0, 0);
        Play(game);
        var saves = new List<string>();
        GameManager.RegisterSaveDelegate(saves.Add);
        // A change of the inventory now asks for a save as well, so using up the potion could
        // bring a half-finished state to the disk if the steps were not kept together.
        EventManager.InventoryStateChanged += GameManager.SaveSoon;
        GameManager.SaveImmediate();
        game.Player.MakeBigBang();
        GameManager.SaveImmediate();

        // One save comes from the call before the big bang and one from the call after it, so
        // MakeBigBang itself must have written exactly one.
        Assert.Equal(3, saves.Count);
        // The texts are read back with the game's own serializer, so the check covers what a later
        // start would load and not the objects in memory.
        var states = saves.ConvertAll(static text =>
        {
            var player = GameMaster.Serializer.Deserialize<GameSave>(text)!.Player;
            return (player.Experience, player.IterationData!.WattsNew, player.GetInventory().GetAmount(Potion), player.NumberOfDoneBigBangs);
        });
        Assert.Equal((0, 1001, 2, 0u), states[0]);
        Assert.Equal((1501, 0, 1, 1u), states[1]);
        Assert.Equal(states[1], states[2]);
    }

    [Fact]
    public void WithoutWattsOrContentNothingHappens()
    {
        using var game = Begin(1, 0, 0);
        // Half a Watt at one experience per Watt is cut to 0, so this first attempt has nothing to
        // give.
        game.Pocket.Watts.Initialize(0.5);
        game.Player.MakeBigBang();
        game.Pocket.Watts.Initialize(500);
        // 500 Watts would be enough, but the loader now returns text that is no content. The
        // player must keep his Watts, gain nothing and have no big bang counted.
        GameManager.RegisterLoadConfigFunc(static () => "broken");
        game.Player.MakeBigBang();
        Assert.Equal((500, 0, 0u), (game.Pocket.Watts.Amount, game.Player.Experience, game.Player.NumberOfDoneBigBangs));
    }

    /// <summary>A run in which there is something to lose.</summary>
    private static void Play(ModelGame game)
    {
        var run = game.Player.IterationData!;
        (run.CurrentAgeType, run.CompletedResearches, run.BoughtObjects) = (AgeType.Kambr, [1, 2], new() { [1] = 25 });
        (run.CurrentResearch, run.EnhanceSteps, run.AutomaticalyCreated) = (new() { Key = 3, Value = 5 }, new() { [1] = 2 }, [1]);
        // The age has to be set before it is saved as shown; only then does it mean something that
        // the last shown age is Archean again after the big bang.
        GameManager.Ages.SaveCurrentAgeAsShown();
        game.Pocket.Jules.Initialize(1e9);
        // An odd amount leaves a fraction once the boost adds a half, so the rounding is tested
        // along with the boost.
        game.Pocket.Watts.Initialize(1001);
        game.Pocket.Premium.Initialize(123.7);
        (game.Player.UnclaimedIncome, game.Player.UnclaimedSeconds) = (1e12, 7200);
        game.Inventory.AddItem(Potion, 2, 0);
        game.Player.GetTrophies().AddItem(40, 1, 0);
        game.Player.UnlockSpecie(7);
        game.Player.ActivateSkill(1, 2);
        game.Player.IsNextBigBangBoosted = true;
        GameManager.DynamicIncomeModyfiers.ModifierClaimed(new Item(new ItemModel { Id = 60, IncomeModyfier = new() { Id = 60, CurrType = CurrencyType.Basic, Mul = 1, D = 600 } }), 1);
    }

    private static ModelGame Begin(float perWatt, float skill, float trophy)
    {
        // A function and not a variable: the game and the text for the loader each get objects of
        // their own, and what a test changes in one cannot reach the other.
        GameSave Content() => new()
        {
            Config = new Config { ExperiencePerWatt = perWatt, LevelThresholds = [100, 200] },
            Skills = [new Skill { Id = 1, Type = SkillType.ExperienceModifier, Modifier = skill, UnlockRequirement = new() { Level = 1 } }],
            Modifiers = new() { [1] = new Modifier { Id = 1, Value = trophy, IsExperienceModiifer = true } },
        };
        var game = new ModelGame(Items, Content());
        // The content is turned into text before a test changes anything, so MakeBigBang gets the
        // same clean content whenever it loads.
        var clean = GameMaster.Serializer.Serialize(Content(), false);
        GameManager.RegisterLoadConfigFunc(() => clean);
        // A skill counts only once it is chosen and a trophy only once it is owned. With 0 both
        // steps are left out, and the experience depends on the Watts alone.
        if (skill > 0)
            GameManager.Skills.GetById(1)!.Choose();
        if (trophy > 0)
            game.Player.GetTrophies().AddItem(40, 1, 0);
        return game;
    }
}
