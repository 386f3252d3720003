using System.Text.RegularExpressions;

namespace Tarvello.Playthroughs;

/// <summary>Three games in one chat, played by taps, while the server is killed: nobody's line is lost, none comes twice, and all see the same.</summary>
public sealed partial class ChatEveningTests
{
    private const int Rounds = 2;

    private static readonly string[] Names = ["Ada", "Ben", "Cleo"];

    /// <summary>The server counts real seconds between a player's lines.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(4.5);

    [Fact]
    public void EverybodyReadsTheSame()
    {
        using var town = new Town(Names, []);
        town.Together(Names, name => town.Play(name, "tap Menu/More", "tap \"More Panel/Chat\"", "until Send/Button"));
        for (var round = 1; round <= Rounds; round++)
        {
            var said = round;
            var killing = Task.Run(() =>
            {
                if (said > 1)
                    town.RestartServer();
            });
            town.Together(Names, name => town.Play(name, $"type Message/Text {name} says {said}", "tap Send/Button", "wait 6"));
            killing.Wait();
            foreach (var name in Names)
                BusyMachine.Until(() => HasSaid(town, name, $"{name} says {said}"),
                    () => $"{name} can't say it the {said}. time: {string.Join("; ", Names.Select(reader => $"{reader} reads {string.Join(", ", Lines(town, reader))}"))}");
            foreach (var reader in Names)
                BusyMachine.Until(() => Lines(town, reader).Count == round * Names.Length, () => $"{reader} reads {string.Join(", ", Lines(town, reader))}");
            Thread.Sleep(Pause);
        }

        var lines = Lines(town, "Ada");
        Assert.Equal(from round in Enumerable.Range(1, Rounds) from name in Names select $"{name} says {round}", lines.Order(StringComparer.Ordinal).OrderBy(static line => line[^1]));
        Assert.All(Names, name => Assert.Equal(lines, Lines(town, name)));

        Assert.Contains("\"Ben\"", town.Play("Ada", "tap Rows/Ben/Face", "tap Ways/Profile/Button", "wait 2", "see Statistics"), StringComparison.Ordinal);
    }

    /// <summary>What did not get through stands in the field again, and is sent once more.</summary>
    private static bool HasSaid(Town town, string name, string words)
    {
        if (town.Players[name].Do("text Message/Text").Length > 0)
            town.Play(name, "tap Send/Button", "wait 6");
        return Names.All(reader => Lines(town, reader).Contains(words));
    }

    /// <summary>News come over the line in real time, and are taken in while the game runs.</summary>
    private static List<string> Lines(Town town, string name) =>
        [.. Words().Matches(town.Play(name, "wait 0.2", "see Lines")).Select(static match => match.Groups[1].Value)];

    [GeneratedRegex("Words/Text .*\"(.*)\"")]
    private static partial Regex Words();
}
