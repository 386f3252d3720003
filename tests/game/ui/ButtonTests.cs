/*
 * Checks what buttons show and which taps they accept, on a main screen that the tests operate by
 * name. ButtonLoader keeps text, icons and prices until its button exists, and afterwards passes
 * changes on. Most tests are about time: a tap is refused when the button has just appeared,
 * changed its meaning or would spend gems again, and waiting makes it count. The waits between
 * taps are therefore part of what is tested and can't be shortened freely.
 */
namespace Tarvello.Tests;

public sealed class ButtonTests
{
    private const string Jule = "<sprite=\"text_icons\" index=0>";
    private const string Gem = "<sprite=\"text_icons\" index=2>";

    /// <summary>
    /// An unknown icon and a missing price leave out their own blank too. In the last row the
    /// missing first price leaves two blanks between the icons, and the missing text leaves one at
    /// the front.
    /// </summary>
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
        // Everything up to Scenes.Keep happens before the button exists. The last value set wins,
        // so neither "YES" nor "first" may show up.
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
        // Both are clicked at the same moment and only the first counts. The lock spans buttons:
        // it still holds after 0.02 seconds and is gone after 0.08.
        Click("First", "Second");
        game.Wait(0.02);
        Click("Second");
        Assert.Equal(["first"], clicks);
        game.Wait(0.06);
        Click("Second");
        Assert.Equal(["first", "second"], clicks);

        // Clicks the inner button directly, without a finger on the screen, so that only the lock
        // between buttons is tested here.
        void Click(params string[] names) => Array.ForEach(names, name => game.Find(name).Find("Button")!.Get<Button>()!.Click());
    }

    /// <summary>
    /// Each tap makes the button say the next of these things, and the last one again. Whoever taps four times from habit gets what he saw,
    /// and pays gems once.
    /// </summary>
    [Theory]
    [InlineData(1, "CRAFT", "RESET {gem}10")]
    [InlineData(1, "FINISH NOW {gem}10", "CRAFT")]
    [InlineData(1, "RESTOCK {gem}5", "RESTOCK {gem}10", "RESTOCK {gem}20")]
    [InlineData(1, "MAX ALL {gem}10")]
    [InlineData(1, "FINISH NOW {gem}10", "FINISH NOW {gem}9")]
    [InlineData(4, "FINISH NOW {ticket}12", "FINISH NOW {ticket}11")]
    [InlineData(4, "CREATE x12 {jule}5k", "CREATE x3 {jule}7k", "CREATE {jule}9k")]
    [InlineData(1, "YES", "NO", "YES", "NO", "YES")]
    public void AHastyFingerGetsOnlyWhatItSaw(int counted, params string[] offers)
    {
        using var game = new MainScreen();
        var (taps, button) = (0, new ButtonLoader());
        // Only an accepted tap runs this, so the next offer appears exactly when a tap has
        // counted.
        button.OnClick.AddListener(() => Say(++taps));
        // The canvas with order 900 lies above the main screen, so that nothing else there catches
        // the taps.
        Scenes.Keep(new SceneObject("Above", new Canvas { OverridesSorting = true, Order = 900 }) { new SceneObject("Tapped", button).Size(200, 70).At(Anchor.Center) }.Fill());
        Say(0);
        // Four taps at intervals of 0.2 seconds are the hasty finger. All four count where only
        // numbers change and tickets or Jules are spent; one counts where the words change or gems
        // are at stake.
        for (var i = 0; i < 4; i++)
            game.Tap("Tapped", 0.2);
        Assert.Equal(counted, taps);
        // After a pause of two seconds the same button accepts a tap again, so it is held back and
        // not dead.
        game.Wait(2);
        game.Tap("Tapped");
        Assert.Equal(counted + 1, taps);

        void Say(int index)
        {
            // The index stops at the last offer. "RESET {gem}10" splits into the text, the icon's
            // name and the price, while an offer without braces has one part and shows neither
            // icon nor price.
            var offer = offers[Math.Min(index, offers.Length - 1)].Split('{', '}');
            button.UpdateText(offer[0], true);
            button.UpdateIcon(offer.Length == 1 ? TextIcon.Unknown : offer[1] == "gem" ? TextIcon.Premium : offer[1] == "jule" ? TextIcon.Jule : TextIcon.SpeedTicket);
            button.UpdatePrice(offer.Length == 1 ? null : offer[2]);
        }
    }

    /// <summary>What lies beneath a thing that was tapped away, or what an answer makes of a button while the finger is down.</summary>
    [Fact]
    public void WhatComesUnderTheFingerTakesNoTapForAMoment()
    {
        using var game = new MainScreen();
        var paid = 0;
        var finish = new ButtonLoader("YES", ButtonColor.Ocean, () => paid++) { _iconToSet = TextIcon.Premium, _priceToSet = "10" };
        var reward = new SceneObject("Reward", new HitArea()).Fill();
        reward.Add(new Button(reward.Deactivate));
        // The reward is added last and so covers the button until it is tapped away.
        Scenes.Keep(new SceneObject("Above", new Canvas { OverridesSorting = true, Order = 900 }) { new SceneObject("Beneath", finish).Size(200, 70).At(Anchor.Center), reward }.Fill());
        game.Tap("Beneath", 0.2);
        // This tap lands on the uncovered button only 0.2 seconds after the reward went, and must
        // not pay.
        game.Tap("Beneath", 0.2);
        Assert.Equal((false, 0), (game.IsShown("Reward"), paid));
        game.Wait(2);
        Input.ReportButton(true);
        game.Wait(0.1);
        // The price changes between press and release. The release would buy at 20 what was
        // pressed at 10, so it doesn't count, and waiting afterwards doesn't bring it back.
        finish.UpdatePrice("20");
        Input.ReportButton(false);
        game.Wait(2);
        Assert.Equal(0, paid);
        game.Tap("Beneath");
        Assert.Equal(1, paid);
    }

    /// <summary>After the research has been finished for gems, the next one could begin in its place. No button is dead for whoever taps on.</summary>
    [Fact]
    public void WhatComesBackForAnotherThingWaitsForWhoeverInsists()
    {
        using var game = new MainScreen();
        var (paid, things) = (0, new SceneObject("Things").Size(200, 70).At(Anchor.Center));
        var (begin, finish) = (new SceneObject("Begin").Fill().Hidden(), new SceneObject("Finish").Fill());
        // The two buttons lie in the same place and each swaps itself for the other, so a finger
        // that keeps tapping meets them in turn.
        begin.Add(new ButtonLoader("YES", ButtonColor.Blue, () => Show(finish, begin)) { _priceToSet = "40" });
        finish.Add(new ButtonLoader("NO", ButtonColor.Ocean, () => paid += Show(begin, finish)) { _iconToSet = TextIcon.Premium, _priceToSet = "1" });
        things.Add(begin);
        things.Add(finish);
        Scenes.Keep(new SceneObject("Above", new Canvas { OverridesSorting = true, Order = 900 }) { things }.Fill());
        // The first tap pays and brings up the other button. The remaining taps of this second
        // fall on it too early, so it stays.
        TapOn(1);
        Assert.Equal((1, false), (paid, finish.IsActive));
        // Tapping on for another second is taken as intent, and the button without gems gives way
        // and lets the other one return.
        TapOn(1);
        Assert.Equal((1, true), (paid, finish.IsActive));
        // The gem button is stricter: three more seconds of steady tapping don't pay a second
        // time.
        TapOn(3);
        Assert.Equal(1, paid);

        void TapOn(double seconds)
        {
            // The loop ends because each Tap lets the screen's time go on.
            for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end;)
                game.Tap("Things", 0.3);
        }

        // Hides the old button before showing the new one, and returns 1 so that a caller can
        // count the payment in the same expression.
        static int Show(SceneObject next, SceneObject last)
        {
            last.Deactivate();
            next.Activate();
            return 1;
        }
    }

    [Fact]
    public void ATabOpensAtItsLevelAndTellsOnce()
    {
        using var game = new MainScreen();
        var tabs = new TabMenu();
        // The last number is the level that a tab requires; only the third asks for more than a
        // new player has.
        Scenes.Keep(Look.Tabs("Tabs", tabs, (1, "YES", 0), (2, "NO", 0), (3, "CONFIRM_HEADER", 5)).Size(600, 60));
        var heard = new List<int>();
        tabs.Setup(heard.Add, 1);
        // Setting up twice must not register the listener twice, or the tap below would be heard
        // as 2, 2. Opening the first tab during setup isn't reported either.
        tabs.Setup(heard.Add, 1);
        game.Wait(0.1);
        game.Tap("Tabs/NO");
        // The level is too low, so an alert appears, the listener hears nothing, and tab 2 stays
        // open.
        game.Tap("Tabs/CONFIRM_HEADER");
        Assert.Equal([2], heard);
        Assert.Equal(2, tabs.GetId);
        Assert.Equal(["REQUAIRED_LEVEL"], game.Model.Alerts);
        // The open tab is the disabled one. The locked tab stays enabled, since it has to take the
        // tap that brings the alert.
        Assert.Equal([true, false, true], tabs._settings.Select(static tab => tab.Button!.IsEnabled));
    }
}
