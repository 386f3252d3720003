using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>Plays through two big bangs, and holds the saves before and after each of them against each other.</summary>
public sealed class TwoBigBangsTests
{
    private const string Save = "new_player_game_save";

    /// <summary>
    /// What a big bang changes in the player's record: the run, the experience that it brings, and what counts or dates things. Offers and
    /// goods come and go meanwhile.
    /// </summary>
    private static readonly string[] Changing =
    [
        "IterationData", "Experience", "NumberOfDoneBigBangs", "DailyTasksProgress",
        "Timestamp", "SaveNumber", "AppliedCalls", "FoundItems", "LastExpBoosterCollectTs", "CraftsReset",
        "DisplayedSpecialOffers", "LastSpecialOfferDisplay", "LastSpecialOfferId", "ShopCreationTimestamp", "ChosenShopSlots",
    ];

    /// <summary>What lies beside it: his identity, his gems, and how he likes to play.</summary>
    private static readonly string[] Beside =
        ["ffuid", "playerpcur", "gs_current_nickname", "gs_current_avatar_id", "gs_buying_mode", "gs_is_autocollect_enabled"];

    [Fact]
    public void ABigBangTakesTheRunAndNothingElse()
    {
        using var folder = new TemporaryFolder();
        TellStory(folder.Path);
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        var (before, experience, bigBangs) = (default(JObject), 0.0, 0);
        foreach (var (number, line) in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "two-big-bangs.play")).Index())
        {
            if (Command.Parse(line) is not { } command)
                continue;
            try
            {
                if (line == "tap \"Big Bang/Start\"")
                    experience = EconomyFormulas.Number(game.Do("text Experience/Amount"));
                if (line == "tap \"Big Bang/Start Boosted\"")
                    experience = EconomyFormulas.Number(game.Do("text Boosted/Amount"));
                if (command.Name is "restart")
                    game.Close();
                if (command.Name is "restart" or "kill")
                    CompareSaves();
                game.Do(command);
            }
            catch (CommandFailed failure)
            {
                Assert.Fail($"Line {number + 1}: {line.Trim()}\n{failure.Message}");
            }
        }

        CompareSaves();
        Assert.Equal(2, bigBangs);

        void CompareSaves()
        {
            game.Kill();
            if (before == null)
                GiveTreasures(folder.Path);
            var after = ReadSave(folder.Path);
            if (after.Value<int>("NumberOfDoneBigBangs") > bigBangs)
            {
                bigBangs++;
                CheckBigBang(before!, after, experience);
            }

            before = after;
        }
    }

    private static void CheckBigBang(JObject before, JObject after, double experience)
    {
        Assert.Equal(experience, after.Value<double>("Experience") - before.Value<double>("Experience"), 0.006 * experience);
        var run = after["IterationData"]!.Children<JProperty>().Where(static part => part.Name != "StartTs" && HoldsAnything(part.Value));
        Assert.Equal("\"CurrentAgeType\": 1", string.Join(", ", run));
        Assert.Equal(Kept(before), Kept(after));
    }

    /// <summary>It is played elsewhere; here nobody interrupts, and the time away pays from the first day.</summary>
    private static void TellStory(string folder)
    {
        var save = JObject.Parse(GameContent.DefaultGameData);
        save["Player"]!["IsTutorialFinished"] = true;
        using var preferences = new Preferences(folder);
        preferences.Set(Save, save.ToString(Formatting.None));
    }

    private static bool HoldsAnything(JToken value) => value.HasValues || (value is JValue { Value: not null } plain && plain.Value<double>() != 0);

    private static string Kept(JObject player) =>
        string.Join('\n', player.Properties().Where(static part => !Changing.Contains(part.Name)).OrderBy(static part => part.Name, StringComparer.Ordinal));

    /// <summary>The player's record, and in it what lies beside it.</summary>
    private static JObject ReadSave(string folder)
    {
        using var preferences = new Preferences(folder);
        var player = (JObject)JObject.Parse(preferences.Get(Save)!)["Player"]!;
        foreach (var key in Beside)
            player[key] = preferences.Get(key);
        return player;
    }

    /// <summary>What takes weeks to earn: a trophy, an achievement, a skill and what went into the bag.</summary>
    private static void GiveTreasures(string folder)
    {
        using var preferences = new Preferences(folder);
        var save = JObject.Parse(preferences.Get(Save)!);
        var player = save["Player"]!;
        player["Trophies"]!["ItemIdToAmount"] = new JObject { ["321"] = 2 };
        player["SaveAbleInventory"]!["ItemIdToAmount"] = new JObject { ["24"] = 7, ["34"] = 1 };
        player["UnlockedAchievements"] = player["ClaimedAchievements"] = new JArray(1);
        (player["ActiveSkills"], player["SkillsLevel"]) = (new JArray(21), new JArray(2));
        preferences.Set(Save, save.ToString(Formatting.None));
        preferences.Set("gs_is_autocollect_enabled", "true");
    }
}
