/*
 * Drives one game by tapped commands and checks what the screen told the player against the
 * server's database and the saved preferences. The test first enhances the soul, then feeds the
 * glutton and claims his Watts, with kills in between; GoTo finds the way back from the menu after
 * each of them. GiveStones and ReadServer open the database, and Watts the preferences, only while
 * the game is killed. Tries that were cut short have an unknown end, so the checks on level and
 * stones allow a range.
 */
using System.Globalization;
using Engine;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>
/// An evening in heaven, by taps: a player wins and loses enhancements, feeds the glutton and takes his Watts, and game and server are
/// killed in between. In the end he owns exactly what he was told.
/// </summary>
public sealed class SoulAndGluttonTests
{
    private const string Save = "new_player_game_save";
    private const int SunStones = 30;
    private const int Honey = 40;

    /// <summary>At this level the soul succeeds about every other time.</summary>
    private const int Level = 13;

    [Fact]
    public void ThePlayerOwnsWhatHeWasTold()
    {
        using var folder = new TemporaryFolder();
        GrownUp.MoveInto(folder.Path, static player =>
        {
            (player["IsTutorialFinished"], player["Experience"]) = (true, 260_000);
            player["SaveAbleInventory"] = new JObject { ["ItemIdToAmount"] = new JObject { ["14"] = Honey } };
        });
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        Play("until Nickname/Accept", "type \"Nickname/Name/Text\" Ada123", "tap Nickname/Accept", "wait 3");
        game.Kill();
        // The player has to have entered the game first: GiveStones changes his row in the
        // database and does not make one.
        GiveStones(folder.Path);

        GoTo("Soul/Thing", "Enhance");
        var (won, lost, unknown) = (0, 0, 0);
        // Goes on until there was a win, a loss and at least five tries, so the third, which is
        // cut short, is always among them. The assertion inside ends a long streak before the
        // stones run out.
        for (var tries = 1; won == 0 || lost == 0 || tries < 6; tries++)
        {
            Assert.True(tries < SunStones, $"{won} won, {lost} lost: that is no luck any more.");
            Play("tap \"Owned/Items/Stone of lightning\"", "wait 0.4", "tap Soul/Enhance");
            if (tries % 3 == 0)
            {
                // Nobody has seen what became of this one.
                Play($"wait 0.{tries}");
                game.Kill();
                GoTo("Soul/Thing", "Enhance");
                unknown++;
            }
            else
            {
                // No feast counts as a loss, so it must be on the screen by now. A win overlooked
                // here would leave the level shown above the range checked below, unless an
                // unknown try made room for it.
                Play("wait 2.9");
                // Luck has a feast, which names what was won.
                var isWon = game.Do("see").Contains("Feast/Stage/Effect", StringComparison.Ordinal);
                (won, lost) = (won + (isWon ? 1 : 0), lost + (isWon ? 0 : 1));
                Play("wait 1.6");
            }

            // Each unknown try may have raised the level or not. With two wins and one unknown, 15
            // and 16 are both right.
            Assert.InRange(LevelShown(), Level + won, Level + won + unknown);
        }

        var level = LevelShown();
        game.Kill();
        var (enhances, stones) = ReadServer(folder.Path);
        Assert.Equal(level, enhances);
        // A try whose end was seen costs one stone, won or lost; an unknown one costs one or none.
        Assert.InRange(SunStones - stones, won + lost, won + lost + unknown);

        GoTo("Glutton/Thing", "Food/Honey");
        // He is fed twice. Only the second meal is followed by a kill, and the promise is read
        // after that, so it has to hold what was fed before the game went down.
        foreach (var isKilled in new[] { false, true })
        {
            Play("tap Food/Honey", "until \"How Many/Accept\"", "drag \"How Many/Slider/Handle\" 140 0", "tap \"How Many/Accept\"", "until Question/Yes", "tap Question/Yes", "wait 2.5");
            if (!isKilled)
                continue;
            game.Kill();
            GoTo("Glutton/Thing", "Food/Honey");
        }

        var promised = game.Do("text Sheet/Watts");
        Play("tap Digest", "until Question/Yes", "tap Question/Yes", "wait 1.5", "expect Digesting/Says \"He is digesting\"", "kill 21600");
        GoTo("Glutton/Thing", "Claim");
        Assert.Equal(promised, game.Do("text Sheet/Watts"));
        Play("tap Claim", "wait 3");
        game.Kill();
        // The promise is a shown text and the save holds a plain number, so they are compared as a
        // ratio: for 1000 promised, 990 to 1010 will do. WattsNew is read as a whole, with
        // whatever he had before the claim.
        Assert.InRange(Watts(folder.Path) / EconomyFormulas.Number(promised), 0.99, 1.01);

        // The number is the last word of the text, whatever words a label puts before it.
        int LevelShown() => int.Parse(game.Do("text Soul/Level").Split(' ')[^1], CultureInfo.InvariantCulture);

        void Play(params ReadOnlySpan<string> lines)
        {
            foreach (var line in lines)
                game.Do(line);
        }

        // The place is put in quotes here, but arrived goes into the command as it is, so a name
        // with a space would have to bring its own.
        void GoTo(string place, string arrived) =>
            Play("until Menu/More", "wait 4", "tap Menu/More", "wait 0.5", "tap \"More Panel/Heaven\"",
                $"until \"{place}\"", "wait 1.2", $"tap \"{place}\"", $"until {arrived}", "wait 0.5");
    }

    private static double Watts(string folder)
    {
        using var preferences = new Preferences(folder);
        return (double)JObject.Parse(preferences.Get(Save)!).SelectToken("Player.IterationData.WattsNew")!;
    }

    private static void GiveStones(string folder)
    {
        using var store = Server(folder);
        using var command = store.CreateCommand();
        // The level is the length of Enhances, so a list of thirteen entries makes level 13.
        // Without json() SQLite would store the list as a string and not as an array. The key 405
        // is quoted in the path because it is a name in an object.
        command.CommandText = $$"""
            update users set number = number + 1, record = json_set(record, '$.User.Inventory.ItemIdToAmount."405"', {{SunStones}}, '$.User.Enhances', json('[{{string.Join(',', Enumerable.Repeat(3, Level))}}]'))
            """;
        // Exactly one user is expected: the update has no condition, and ReadServer takes the
        // first row it gets.
        Assert.Equal(1, command.ExecuteNonQuery());
    }

    private static (int Enhances, int Stones) ReadServer(string folder)
    {
        using var store = Server(folder);
        using var command = store.CreateCommand();
        command.CommandText = "select record from users";
        var user = JObject.Parse((string)command.ExecuteScalar()!)["User"]!;
        return (user["Enhances"]!.Count(), (int)user["Inventory"]!["ItemIdToAmount"]!["405"]!);
    }

    private static SqliteConnection Server(string folder)
    {
        // Without pooling, disposing the connection really closes the file, and no handle is left
        // on it when the game goes on or the folder is removed.
        var store = new SqliteConnection($"Data Source={Path.Combine(folder, "server", "server.db")};Pooling=False");
        store.Open();
        return store;
    }
}
