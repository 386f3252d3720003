/*
 * Sends script files command by command to a game process and works out incomes and prices beside
 * it. Play tells EconomyFormulas when a research or boost begins by the game's clock, and CheckRow
 * compares a row after each purchase. The long test keeps one EconomyFormulas and one list of
 * heard lines through three scripts, since earlier researches still count in later ones. Between
 * scripts it closes the game, changes the save with Give and restarts.
 */
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json.Linq;
using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>
/// Plays the scripts of this folder, holds what the player sees after each purchase against the formulas, and listens to the whole story.
/// </summary>
public sealed partial class FirstHalfHourTests
{
    private const string Save = "new_player_game_save";

    [Fact]
    public void ANewPlayerSeesWhatTheFormulasSay()
    {
        using var folder = new TemporaryFolder();
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        var formulas = new EconomyFormulas();
        var heard = new List<string>();
        var start = game.Clock;
        Play(game, formulas, "first-half-hour.play", heard);
        // The two hours spent away are taken off before counting minutes: a clock 9000 seconds
        // further gives (9000 - 7200) / 60 = 30.
        Assert.InRange((game.Clock - start - 7200) / 60, 15, 45);

        game.Close();
        // The save is edited only between Close and restart, while no game is running on it.
        Give(folder.Path, static player => player["Experience"] = EconomyFormulas.ExperienceOf(4));
        game.Do("restart 60");
        Play(game, formulas, "enhancing.play", heard);

        game.Close();
        Give(folder.Path, static player => (player["Trophies"]!["ItemIdToAmount"], player["Avatars"]!["ItemIdToAmount"]) = (new JObject { ["321"] = 1 }, new JObject { ["39"] = 1 }));
        game.Do("restart 60");
        Play(game, formulas, "own-screens.play", heard);
        // Both sides are sorted, so the order of hearing is free, but a line missing or heard
        // twice fails.
        Assert.Equal(AllThatIsSaid(), heard.Order());
    }

    /// <summary>Only texts are typed.</summary>
    [Theory]
    [InlineData("pad on", "first-half-hour.play")]
    [InlineData("keys on", "first-half-hour.play")]
    [InlineData("keys off", "keys-alone.play")]
    public void TheSameCanBePlayedWithoutAMouse(string hands, string script)
    {
        using var folder = new TemporaryFolder();
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        game.Do(hands);
        Play(game, new EconomyFormulas(), script, []);
    }

    /// <summary>Every line of the story, once.</summary>
    private static IEnumerable<string> AllThatIsSaid()
    {
        var texts = JObject.Parse(File.ReadAllText(ContentFolder.File("texts/en.json")));
        // A tag without a text throws in Replace, so a gap in the texts fails the test as well.
        return JObject.Parse(File.ReadAllText(ContentFolder.File("data/story_line.json"))).SelectTokens("$..StorylineTags[*]").Select(tag => Picture().Replace((string)texts[(string)tag!]!, "")).Order();
    }

    /// <summary>Pictures can be seen, not heard.</summary>
    [GeneratedRegex("<sprite[^>]*>")]
    private static partial Regex Picture();

    private static void Play(GameProcess game, EconomyFormulas formulas, string script, List<string> heard)
    {
        // Stays 0 until a restart is met, so an earlier Claim is not checked.
        var incomeBefore = 0.0;
        foreach (var (number, line) in File.ReadLines(Path.Combine(AppContext.BaseDirectory, script)).Index())
        {
            if (Command.Parse(line) is not { } command)
                continue;
            try
            {
                // Takes the first and last part of a tapped path: "A/B/Buy" gives A and Buy. A
                // path of one part gives two empty strings, and none of the cases below applies.
                var (screen, button) = command.Name == "tap" && command.Text(0).Split('/') is [var first, .., var last] ? (first, last) : ("", "");
                // Read before the command is sent, since the income at leaving is what the time
                // away is paid by.
                if (command.Name == "restart")
                    incomeBefore = EconomyFormulas.Number(game.Do("text \"Jules/Per Second\""));
                // Also read before its command, while the window with the sum is still open.
                if (button == "Claim" && incomeBefore > 0)
                    EconomyFormulas.AssertShows("The income of two hours", incomeBefore * 7200, game.Do("text \"Welcome Back/Earned\""));
                var said = game.Do(command);
                if (command.Name == "hear")
                    heard.AddRange(said.Split('\n', StringSplitOptions.RemoveEmptyEntries));
                // Noted only after the tap has succeeded, so the clock is that of the beginning
                // research.
                if (button == "Invent")
                    formulas.Research(screen, game.Clock);
                if (button == "Item")
                    formulas.Use(screen, game.Clock);
                if (button is "Buy" or "Enhance")
                    CheckRow(game, formulas, screen);
            }
            catch (CommandFailed failure)
            {
                // Index counts from 0, hence the 1 added. Failed assertions are not caught here
                // and keep their own message.
                Assert.Fail($"{script}, line {number + 1}: {line.Trim()}\n{failure.Message}");
            }
        }
    }

    private static void CheckRow(GameProcess game, EconomyFormulas formulas, string family)
    {
        // Until the numbers have run up.
        game.Do("wait 0.6");
        formulas.Check(family, game.Clock, part => game.Do($"text \"{family}/{part}\""));
    }

    /// <summary>What would take hours to earn.</summary>
    private static void Give(string folder, Action<JObject> change)
    {
        using var preferences = new Preferences(folder);
        // Needs a save already written by the game; without one, parsing fails before anything is
        // changed.
        var save = JObject.Parse(preferences.Get(Save)!);
        change((JObject)save["Player"]!);
        preferences.Set(Save, save.ToString(Newtonsoft.Json.Formatting.None));
    }
}
