/*
 * Plays the settings, coupon, privacy, language, reminder and cloud screens with simulated input
 * and compares what the game reports afterwards. Tests that need a restart, a coupon's answer or a
 * reload from the cloud run on a whole PlayedGame, and the others open one popup on a MainScreen.
 * Scenes.Root, Input, GameManager and GameMaster are static, so most checks read the game there
 * and not from the local variable. Where an answer comes from outside, Settle has to come before
 * Wait, and Wait before the check.
 */
using OrrisKit.PopupSystem;

namespace Tarvello.Tests;

/// <summary>What the player sets holds at once, and still does when he comes back.</summary>
public sealed class SettingsTests
{
    [Fact]
    public void EverySettingWorksAtOnceAndAfterARestart()
    {
        using var game = new PlayedGame().Play();
        game.Wait(6);
        Assert.Equal("sound 1, music 1, 60 frames, 1.5m, watch False, boosts False, news True, clouds True, top 0, edge 0", State());
        Tap(game, "Top Bar/Settings");
        // A name with a slash is tapped as it stands, and any other gets its switch:
        // "Numbers/Notation" becomes "Slots/Numbers/Notation", "Sound" becomes
        // "Slots/Sound/Switch".
        foreach (var name in new[] { "Sound", "Music", "Battery", "Numbers/Notation", "Position/Slider", "Show Stopwatch", "Use Boosts", "Research News", "Clouds" })
            Tap(game, name.Contains('/') ? "Slots/" + name : $"Slots/{name}/Switch");
        // Nine taps change ten values, because the tap on the middle of the slider moves both top
        // and edge.
        const string changed = "sound 0, music 0, 30 frames, 1.5e6, watch True, boosts True, news False, clouds False, top -50, edge 50";
        Assert.Equal(changed, State());

        game.Restart();
        game.Wait(6);
        Assert.Equal(changed, State());
        Tap(game, "Top Bar/Settings");
        Tap(game, "Slots/Sound/Switch");
        Tap(game, "Slots/Position/Reset");
        // Only the two settings just undone may differ, so a tap that resets a neighbour fails
        // here too.
        Assert.Equal(changed.Replace("sound 0", "sound 1", StringComparison.Ordinal).Replace("top -50, edge 50", "top 0, edge 0", StringComparison.Ordinal), State());

        // The text spans several lines, which ReplaceLineEndings joins with spaces to match the
        // one-line strings above. The notation is seen by formatting 1.5e6, which gives "1.5m" or
        // "1.5e6". Adding 0.0 turns a rounded -0 into 0, which would otherwise print as "-0".
        static string State() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"""
            sound {SoundSystem.Current.VolumeOf(SoundGroup.Effects)}, music {SoundSystem.Current.VolumeOf(SoundGroup.Music)}, {Time.TargetFrameRate} frames,
            {StringFormat.FormatCurrency(1.5e6)}, watch {Scenes.Root.Find("Stopwatch/Line")!.IsActive}, boosts {GameManager.Settings.IsAutoCollectIcomeModifierEnabled},
            news {GameMaster.InGameNotificationsManger.AreEnabled}, clouds {Scenes.Root.Find("World/Clouds")!.IsActive},
            top {Math.Round(GameMaster.Settings.TopBarPosition) + 0.0}, edge {RoomAtTheTop()}
            """).ReplaceLineEndings(" ");
    }

    [Fact]
    public void ACouponPaysOnceAndSaysWhyOthersDont()
    {
        using var game = new PlayedGame().Play();
        game.Wait(6);
        Tap(game, "Top Bar/Settings");
        Tap(game, "Coupon/Enter");
        // The number is what the pocket holds after the code, not what the code pays. "firstcell"
        // brings 50, and the same code in capitals leaves it at 50.
        foreach (var (code, gems) in new[] { ("FIRST", 0), ("NOSUCHONE", 0), ("firstcell", 50), ("FIRSTCELL", 50) })
        {
            // The popup may or may not have stayed open after the last code, so it is entered
            // again only when it is gone.
            if (!GameMaster.PopupManager.IsOpened(PopAbleType.RedeemCouponPopup))
                Tap(game, "Coupon/Enter");
            Scenes.Root.Find("Coupon Code")!.GetInChildren<TextField>().Single().Text = code;
            Tap(game, "Coupon Code/Redeem");
            OutsideWork.Settle(TimeSpan.FromSeconds(20));
            game.Wait(1);
            Assert.Equal(gems, GameManager.Pocket.Premium.Amount);
        }
    }

    [Fact]
    public void AWrongAgeCanBeChangedAndStaysUntilThen()
    {
        using var game = new MainScreen();
        var player = GameManager.Player;
        (player.CompletePrivacy, player.IsTermsOfServiceAndPrivacyPolicyAccepted, player.SelectedAge) = (true, true, 30);
        game.Show(PopAbleType.Settings);
        // Both rounds tap "Older" once from 30: Close drops the new age, Continue keeps 31. Close
        // has to come first, because the second round again expects to begin at 30.
        foreach (var (button, age) in new[] { ("Privacy/Close", 30), ("Privacy/Continue", 31) })
        {
            game.Find("Privacy Answers/Answer Anew").GetInChildren<Button>().Single().Click();
            game.Wait(0.5);
            Assert.Equal(30, player.SelectedAge);
            game.Tap("Terms/Accept", 1);
            // Whoever ends the game now is asked again.
            Assert.False(player.CompletePrivacy);
            game.Tap("Terms/Accept");
            game.Tap("Older");
            game.Tap(button, 1);
            // Either way out has to set CompletePrivacy again and close the popup; only the age
            // tells them apart.
            Assert.Equal((age, true, true, false),
                (player.SelectedAge, player.IsTermsOfServiceAndPrivacyPolicyAccepted, player.CompletePrivacy, GameMaster.PopupManager.IsOpened(PopAbleType.Private)));
        }
    }

    [Fact]
    public void AChosenLanguageIsSpokenAtOnce()
    {
        using var game = new MainScreen();
        // With one English table left and German added behind it, the rows are known: Language 1
        // is English, Language 2 German, and there is no third.
        Translations.Instance!._config!.Translations.RemoveAll(static table => table.Language != SystemLanguage.English);
        Translations.Instance._config.Translations.Add(new LanguageTranslation
        {
            Language = SystemLanguage.German, LanguageName = "Deutsch", TwoLetterIsoCode = "de", Translations = [new LanguageEntryModel { Key = "SETTINGS_HEADER", Value = "Einstellungen" }],
        });
        game.Show(PopAbleType.Settings);
        game.Tap("Slots/Language/Choose", 1);
        Assert.Equal((true, true, false), (game.IsShown("Language 1/Chosen"), game.IsShown("Language 2"), game.IsShown("Language 3")));
        game.Tap("Language 2");
        game.Tap("Languages/Close", 1);
        // The German table has only the header's key, so "Music" shows that a missing text falls
        // back to English.
        Assert.Equal(("Einstellungen", "Music"), (game.Text("Settings/Header/Title"), game.Text("Slots/Music/Text")));
        game.Tap("Slots/Language/Choose", 1);
        Assert.Equal((false, true), (game.IsShown("Language 1/Chosen"), game.IsShown("Language 2/Chosen")));
    }

    [Fact]
    public void ARemindersSwitchIsStoredByItsTap()
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.NotificationSettings);
        var rows = game.Find("Notifications/List").Get<VirtualList>()!;
        Assert.Equal(9, rows.Cells.Count);
        // Row 0 stands for reminder 2 and row 8 for 11. The third tap hits row 0 again and takes 2
        // out, leaving "11".
        foreach (var (row, disabled) in new[] { (0, "2"), (8, "2, 11"), (0, "11") })
        {
            Input.ReportPointer(rows.Cells[row].Find("Switch")!.Box.WorldCenter);
            Input.ReportButton(true);
            Input.ReportButton(false);
            game.Wait(0.3);
            // A new Settings object is read before Apply is tapped, so the value must have been
            // stored by the tap itself. Order makes the sequence of taps irrelevant.
            Assert.Equal(disabled, string.Join(", ", new Settings().DisabledNotifications.Order()));
        }

        game.Tap("Notifications/Apply", 1);
        Assert.False(game.IsShown("Notifications/Window"));

        // Nobody was a VIP for so long that he could be reminded to extend it.
        GameMaster.ScriptableObjectConfigsManager.VipConfig.Validity = GameMaster.ScriptableObjectConfigsManager.VipConfig.DiscountPossibility;
        game.Show(PopAbleType.NotificationSettings);
        // The same list object now has one cell more, so its rows are worked out anew when the
        // popup opens.
        Assert.Equal(10, rows.Cells.Count);
    }

    /// <summary>
    /// A null save means nobody logs in. In the second case the cloud holds 70 experience against
    /// 50 here, and saving over it is refused.
    /// </summary>
    [Theory]
    [InlineData("", "Load", "COULDNT_LOAD_FROM_CLOUD")]
    [InlineData("{\"Experience\":70}", "Save", "COULDNT_SAVE_TO_CLOUD")]
    [InlineData(null, "Load", "CANT_LOGIN_TO_OUR_NETWORK_ALERT")]
    [InlineData(null, "Save", "CANT_LOGIN_TO_OUR_NETWORK_ALERT")]
    public void WhatTheCloudCantDoIsSaidOnce(string? stored, string button, string alert)
    {
        using var game = new MainScreen();
        game.Model.Player.Experience = 50;
        if (stored != null)
            game.Model.Login(new UserModel { UserId = "me", Save = stored });
        game.Show(PopAbleType.Settings);
        game.Tap("Cloud/" + button);
        OutsideWork.Settle(TimeSpan.FromSeconds(20));
        game.Wait(1);
        // Comparing the whole list also fails when the same alert comes twice.
        Assert.Equal([alert], game.Model.Alerts);
        Assert.False(game.IsShown("Busy Shield"));
        Assert.Equal(50, game.Model.Player.Experience);
    }

    [Fact]
    public void AGameThatIsAheadComesBackFromTheCloud()
    {
        using var game = new PlayedGame().Play();
        game.Wait(6);
        GameManager.IncomeObjects.GetAll()[0].Amount = 50;
        // The amount was written directly, so the change is announced by hand before the badge is
        // looked at.
        EventManager.OnIncomeStateChanged.Invoke();
        Assert.True(Quests().IsShown);
        // Another computer has played on meanwhile, and nobody there has anything to say.
        var stories = GameMaster.ScriptableObjectConfigsManager.StoryLine.StoryLine.Select(static story => story.Id);
        // Sent past the game's own saving, so the running game still has its old experience until
        // Load is tapped.
        new SavePlayerRequest(GameMaster.Serializer.Serialize(new Player
        {
            Experience = 5000, CompletePrivacy = true, IsTutorialFinished = true, DisplayedStories = [.. stories], Timestamp = TarvelLogic.Timer.Timestamp(),
        }, false)).Send();
        game.Wait(1);
        Tap(game, "Top Bar/Settings");
        // The wheel carries no position of its own, so the pointer is first laid over the list
        // that shall scroll.
        Input.ReportPointer(Scenes.Root.Find("Slots/Sound")!.Box.WorldCenter);
        Input.ReportWheel(new System.Numerics.Vector2(0, -20));
        game.Wait(1);
        Tap(game, "Cloud/Load");
        game.Until(static () => GameManager.IsPlaying && GameManager.Player.Experience >= 5000, "The game from the cloud is not played.");
        game.Wait(1);
        // The loaded player has none of the 50 objects, so a badge left from the game before would
        // show here.
        Assert.Equal((0, false), (Quests().Count(), Quests().IsShown));

        // Looked up at each call, so that after loading the badge of the present scene is asked
        // and not one kept from before.
        static QuestsBadgeBehaviour Quests() => Scenes.Root.Find("Menu/Quests")!.GetInChildren<QuestsBadgeBehaviour>().First();
    }

    /// <summary>
    /// Turns the share of the screen's height that the root ends at into the room above it. With a
    /// height of 1950 and an anchor of 0.975, 1950 / 0.975 - 1950 gives 50; an anchor of 1 gives 0.
    /// </summary>
    private static double RoomAtTheTop()
    {
        var root = RootCanvasBehaviour.RectTransform!;
        return Math.Round(Screen.Size.Y / root.AnchorMax.Y - Screen.Size.Y) + 0.0;
    }

    private static void Tap(PlayedGame game, string name)
    {
        var wanted = Scenes.Root.Find(name)!;
        // Out of view: scrolled there first, as a player would.
        if ((wanted.Box.WorldCenter.Y < 130 || wanted.Box.WorldCenter.Y > Screen.Size.Y - 220) && wanted.GetInParents<ScrollView>() is { } list)
        {
            // Moves the list by what the target lacks to the middle: on a screen 1920 high, a
            // centre at 100 adds 860. The short wait lets the new place count before it is read
            // again below.
            list.Offset += new System.Numerics.Vector2(0, (Screen.Size.Y / 2) - wanted.Box.WorldCenter.Y);
            game.Wait(0.1);
        }

        // Press and release are both reported before the game runs on, and the wait then gives it
        // time to react.
        Input.ReportPointer(wanted.Box.WorldCenter);
        Input.ReportButton(true);
        Input.ReportButton(false);
        game.Wait(0.5);
    }
}
