/*
 * Asks MSBuild which source files two configurations would compile, then plays a game and calls
 * the developer tools one after another. The first test needs no running game. The second works on
 * the live singletons that PlayedGame starts, so exact amounts are checked first, and the sweep by
 * reflection, which changes the game at will, comes after them.
 */
using System.Diagnostics;
using System.Reflection;

namespace Tarvello.Tests;

/// <summary>The tools of those who build the game work, and no player ever gets them.</summary>
public sealed class DeveloperOptionsTests
{
    [Theory]
    [InlineData("Debug", true)]
    [InlineData("Release", false)]
    public void OnlyDevelopmentBuildsHoldThem(string configuration, bool areThere)
    {
        var project = Path.Combine(ContentFolder.Path, "../game/game.csproj");
        // With -getItem, MSBuild evaluates the project and prints its Compile items as JSON
        // without building anything.
        using var build = Process.Start(new ProcessStartInfo("dotnet", ["msbuild", project, $"-p:Configuration={configuration}", "-getItem:Compile"]) { RedirectStandardOutput = true })!;
        // Windows parts folders by backslashes, of which the list makes two.
        var files = build.StandardOutput.ReadToEnd().Replace(@"\\", "/");
        // The output is read to its end before this wait, since a full pipe would otherwise block
        // both processes.
        build.WaitForExit();
        // Without this check an empty list would pass as a proper Release build.
        Assert.Contains("GameMaster.cs", files, StringComparison.Ordinal);
        Assert.Equal(areThere, files.Contains("host/developer", StringComparison.Ordinal));
        Assert.Equal(areThere, files.Contains(nameof(DeveloperOptions), StringComparison.Ordinal));
    }

    [Fact]
    public void EachDoesWhatItSaysAndHarmsNothingElse()
    {
        using var game = new PlayedGame().Play();
        var (options, player) = (DeveloperOptions.Instance, GameManager.Player);
        game.Until(static () => GameMaster.MaxSdkAdsManager!.IsRewardedVideoReady(), "No video is ready.");
        (options.ItemIdToAdd, options.ItemAmountToAdd) = (24, 7);
        // Item 24 goes from 0 to 7 here, and Spend below takes 3, which leaves 4.
        options.Add();
        Assert.Equal(7, player.GetInventory().GetAmount(24));
        options.ItemAmountToAdd = 3;
        options.Spend();
        Assert.Equal(4, player.GetInventory().GetAmount(24));
        var gems = GameManager.Pocket.Premium.Amount;
        options.Add100Premium();
        Assert.Equal(gems + 100, GameManager.Pocket.Premium.Amount);
        options.AddAutoclickBot();
        options.RemoveAutoClicker();
        Assert.Equal(0, player.GetInventory().GetAmount(GameManager.Config.AutobotItemId));
        options.IsLoggingEnabled = options.IsLoggingEnabled;
        Assert.True(options.IsLoggingEnabled);
        Assert.Contains(">  Archeans", DeveloperOptions.DescribeIncomeModifiers(), StringComparison.Ordinal);
        Assert.Contains("<------------Premium------------!", DeveloperOptions.DescribeItemModifiers(), StringComparison.Ordinal);

        // DeclaredOnly leaves out inherited methods and IsSpecialName the property accessors.
        // ClearPreferences is left out by name.
        foreach (var operation in typeof(DeveloperOptions).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                     .Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0 && method.Name != nameof(DeveloperOptions.ClearPreferences)))
        {
            // An exception in the tool comes out of Invoke and fails the test, and the wait lets
            // its effects run for six frames.
            operation.Invoke(options, null);
            game.Wait(0.1);
        }

        Input.ReportKey(Key.F12, true);
        game.Wait(0.1);
        Assert.NotNull(Scenes.Root.Find("Developer Options/List"));
    }
}
