/*
 * Checks the order in which Sunrise shows a new level and new trophies, and when it goes on. Begin
 * starts a game with the wanted trophies and hands each to NewTrophy.Show; the tests then let time
 * pass, tap the sky and read the labels.
 */
namespace Tarvello.Tests;

public sealed class SunriseTests
{
    private const int FirstTrophy = 900;

    private static readonly string[] Names = ["TROPHY_MAMMOTH_HAIR", "TROPHY_METEORITE", "TROPHY_FIRST_FEATHER"];

    /// <summary>Whatever comes first, the level does; its number stands in the bar only when the face has arrived there. What is said stays until one has read it.</summary>
    [Fact]
    public void GreatMomentsComeOneAfterAnother()
    {
        using var game = Begin(trophies: 2);
        TopBarAvatar.HoldLevel(5);
        // Asked for last, after the two trophies from Begin, and still shown first.
        Sunrise.Show(new NewLevel(1, []));
        game.Wait(1.5);
        Assert.Equal(("Level 1", "5", false), (game.Text("Sunrise/Level"), game.Text("Panel/Avatar/Level"), game.IsShown("Sunrise/Dome")));
        game.Wait(1.2);
        Assert.Equal(("1", "Mammoth hair"), (game.Text("Panel/Avatar/Level"), game.Text("Sunrise/Name")));
        // Two more seconds change nothing: a trophy gives way only to a tap.
        game.Wait(2);
        Assert.Equal("Mammoth hair", game.Text("Sunrise/Name"));
        game.Tap("Sunrise/Sky", 1);
        Assert.Equal("Meteorite", game.Text("Sunrise/Name"));
        game.Tap("Sunrise/Sky", 1);
        Assert.Equal((false, false), (Sunrise.IsShowing, game.IsShown("Sunrise/Stage")));
    }

    [Fact]
    public void MoreThanTwoTrophiesShareTheirGlassAndATapSendsThemHome()
    {
        using var game = Begin(trophies: 3);
        game.Wait(1.2);
        Assert.Equal("Mammoth hair, Meteorite, First feather", game.Text("Sunrise/Names"));
        game.Tap("Sunrise/Sky", 1);
        Assert.False(Sunrise.IsShowing);
    }

    private static MainScreen Begin(int trophies)
    {
        // Names holds three entries, so more than three trophies would run past its end.
        var game = new MainScreen(Enumerable.Range(0, trophies).Select(static i => new ItemModel { Id = FirstTrophy + i, Type = ItemType.Trophy, NameTag = Names[i], Graphic = "trophies" }));
        for (var i = 0; i < trophies; i++)
            NewTrophy.Show(GameManager.Items.GetTrophies()[i]);
        return game;
    }
}
