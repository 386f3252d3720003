using Engine;
using Newtonsoft.Json.Linq;
using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>Games that end without warning, again and again.</summary>
public sealed class KilledGameTests
{
    private const int Games = 4;

    /// <summary>Each needs a whole start of the game. The variable TARVELLO_KILLS asks for more.</summary>
    private static readonly int KillsOfEach = int.TryParse(Environment.GetEnvironmentVariable("TARVELLO_KILLS"), out var kills) ? kills : 4;

    [Fact]
    public Task KillsNeverCostMoreThanHalfAMinute() =>
        Task.WhenAll(Enumerable.Range(0, Games).Select(static game => Task.Factory.StartNew(() => Kill(new Random(game)), TaskCreationOptions.LongRunning)));

    /// <summary>Half of the kills come between two frames, when the game's own time is known; the others whenever they come, also while it starts or saves.</summary>
    private static void Kill(Random chance)
    {
        using var folder = new TemporaryFolder();
        GrownUp.MoveInto(folder.Path, static _ => { });
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        game.Do("wait 8");
        for (var kill = 0; kill < KillsOfEach; kill++)
        {
            if (kill % 2 == 0)
            {
                game.Do($"wait {chance.Next(1, 90)}");
                var playedUntil = game.Clock;
                game.Kill();
                Assert.InRange(playedUntil - SavedAt(folder.Path), double.NegativeInfinity, 31);
            }
            else
            {
                var playing = Task.Run(() => game.Do("wait 3600"));
                Thread.Sleep(chance.Next(0, 1500));
                game.Kill();
                Assert.Throws<CommandFailed>(playing.GetAwaiter().GetResult);
                SavedAt(folder.Path);
            }

            game.Do("wait 8");
        }
    }

    /// <summary>The moment of the newest save, which can be read and had no damaged one before it.</summary>
    private static double SavedAt(string folder)
    {
        using var preferences = new Preferences(folder);
        Assert.False(preferences.Has("new_player_game_save_unreadable_1"), "A save could not be read.");
        return (double)JObject.Parse(preferences.Get("new_player_game_save")!).SelectToken("Player.Timestamp")!;
    }
}
