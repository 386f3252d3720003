namespace Tarvello.Tests;

public sealed class ButtonTests
{
    private const string Jule = "<sprite=\"text_icons\" index=0>";
    private const string Gem = "<sprite=\"text_icons\" index=2>";

    [Theory]
    [InlineData("BUY", TextIcon.Unknown, null, TextIcon.Unknown, null, "BUY")]
    [InlineData("BUY", TextIcon.Jule, null, TextIcon.Unknown, null, "BUY " + Jule)]
    [InlineData("BUY", TextIcon.Jule, "5k", TextIcon.Unknown, null, "BUY " + Jule + " 5k")]
    [InlineData("BUY", TextIcon.Unknown, "5k", TextIcon.Unknown, null, "BUY 5k")]
    [InlineData("BUY", TextIcon.Jule, "5k", TextIcon.Premium, "3", "BUY " + Jule + " 5k " + Gem + " 3")]
    [InlineData(null, TextIcon.Jule, null, TextIcon.Premium, "3", " " + Jule + "  " + Gem + " 3")]
    public void WhatIsSetBeforeTheButtonExistsIsOnItLater(string? text, TextIcon icon, string? price, TextIcon icon2, string? price2, string expected)
    {
        using var game = new MainScreen();
        var loader = new ButtonLoader("YES", ButtonColor.Red);
        loader.UpdateText("first", true);
        loader.UpdateText(text, true);
        loader.UpdateIcon(icon);
        loader.UpdatePrice(price);
        loader.UpdateIcon2(icon2);
        loader.UpdatePrice2(price2);
        loader.IsEnabled = false;
        Scenes.Keep(new SceneObject("Made", loader));
        Assert.Equal(expected, game.Text("Made"));
        Assert.False(loader.IsEnabled);
    }

    [Fact]
    public void OneTapReachesOneButton()
    {
        using var game = new MainScreen();
        var clicks = new List<string>();
        var (first, second) = (new ButtonLoader("YES", ButtonColor.Red, () => clicks.Add("first")), new ButtonLoader("NO", ButtonColor.Red, () => clicks.Add("second")));
        Scenes.Keep(new SceneObject("Two") { new SceneObject("First", first), new SceneObject("Second", second) });
        Click("First", "Second");
        game.Wait(0.02);
        Click("Second");
        Assert.Equal(["first"], clicks);
        game.Wait(0.06);
        Click("Second");
        Assert.Equal(["first", "second"], clicks);

        void Click(params string[] names) => Array.ForEach(names, name => game.Find(name).Find("Button")!.Get<Button>()!.Click());
    }

    [Fact]
    public void ATabOpensAtItsLevelAndTellsOnce()
    {
        using var game = new MainScreen();
        var tabs = new TabMenu();
        Scenes.Keep(Look.Tabs("Tabs", tabs, (1, "YES", 0), (2, "NO", 0), (3, "CONFIRM_HEADER", 5)).Size(600, 60));
        var heard = new List<int>();
        tabs.Setup(heard.Add, 1);
        tabs.Setup(heard.Add, 1);
        game.Wait(0.1);
        game.Tap("Tabs/NO");
        game.Tap("Tabs/CONFIRM_HEADER");
        Assert.Equal([2], heard);
        Assert.Equal(2, tabs.GetId);
        Assert.Equal(["REQUAIRED_LEVEL"], game.Model.Alerts);
        Assert.Equal([true, false, true], tabs._settings.Select(static tab => tab.Button!.IsEnabled));
    }
}
