/*
 * Plays one seeded story through Lives.Play, writes its lines to the test output and repeats them
 * in the message if it fails.
 */
using Xunit.Abstractions;

namespace Tarvello.Keeping;

public sealed class KeepingTests(ITestOutputHelper output)
{
    /// <summary>The variable TARVELLO_KEEPING asks for more steps than these, and TARVELLO_KEEPING_SEED for others.</summary>
    [Fact]
    public void APlayerAlwaysOwnsWhatHeEarned()
    {
        var story = new List<string>();
        var isRight = Lives.Play(Number("TARVELLO_KEEPING", 400), Number("TARVELLO_KEEPING_SEED", 1), story.Add);
        story.ForEach(output.WriteLine);
        Assert.True(isRight, string.Join('\n', story));
    }

    /// <summary>
    /// An unset or unreadable variable gives the fallback: a plain run has 400 steps and seed 1.
    /// </summary>
    private static int Number(string variable, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(variable), out var number) ? number : otherwise;
}
