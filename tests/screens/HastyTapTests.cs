/*
 * Shows a sample screen, taps the middle of one button four times within 1.2 seconds, and compares
 * the premium amount spent with the price of the first tap alone. A price of 0 means that none of
 * the taps may cost anything.
 */
using static Tarvello.Tests.ScreenTime;

namespace Tarvello.Tests;

/// <summary>Whoever taps on without looking pays only what the button said at his first tap.</summary>
public sealed class HastyTapTests
{
    [Theory]
    [InlineData("goods", "BasicShop/Restock", 5)]
    [InlineData("crafts", "Star cookies/Kitchen/Craft", 2)]
    [InlineData("mine crafts full", "Geode/Kitchen/Craft", 0)]
    public void TappingOnCostsNothingElse(string screen, string button, double gems)
    {
        Begin();
        Screen.SetPixels(720, 1280);
        Samples.All.Single(sample => sample.Name == screen).Show();
        Steps(1);
        var before = GameManager.Pocket.Premium.Amount;
        Input.ReportPointer(Scenes.Root.Find(button)!.Box.WorldCenter);
        for (var i = 0; i < 4; i++)
        {
            Input.ReportButton(true);
            Steps(0.1);
            Input.ReportButton(false);
            Steps(0.2);
        }

        // What the taps have set going gets two more seconds, so that a late payment is counted
        // too.
        Steps(2);
        Assert.Equal(gems, before - GameManager.Pocket.Premium.Amount);
        Runtime.Shutdown();
    }
}
