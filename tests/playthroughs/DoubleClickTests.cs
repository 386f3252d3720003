using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>Many click twice from habit, and mean one thing. "taps" of the play tool tries it on every screen, which takes minutes.</summary>
public sealed class DoubleClickTests
{
    [Fact]
    public void TheSecondClickDoesNothingElse()
    {
        using var folder = new TemporaryFolder();
        using var game = new GameProcess(new Arguments { Data = folder.Path, Sample = "" });
        foreach (var screen in new[] { "main screen late player", "friends" })
            Assert.DoesNotContain("TWICE", game.Do($"hasty \"{screen}\" 0.3"));
    }
}
