/*
 * Tests the panel in which characters speak: dialogs queue up, a tap moves on by one line, and the
 * stage empties after the last one. Say() sends a dialog through EventManager.OnDialogReceived,
 * and Tap() calls OnClick on the NpcPanelBehaviour found at "Speech" and lets time pass. Time
 * moves only through waits of the test, so their lengths are part of what is checked: a speaker
 * needs a moment to arrive, and taps that follow too fast are ignored. The last test measures
 * every story line against the cloud in several window sizes.
 */
namespace Tarvello.Tests;

/// <summary>Those who speak come one after another, and say a line a tap.</summary>
public sealed class NpcPanelTests
{
    private const string Line = "Speech/Cloud/Text";

    private static readonly (int Width, int Height)[] Windows = [(720, 1280), (480, 854), (1080, 1920), (1080, 2400), (1280, 720), (1920, 1080), (2560, 1080)];

    [Fact]
    public void TwoDialogsAreHeardInTheirOrderLineByLine()
    {
        using var game = new ScreensGame();
        game.Wait(0.1);
        // The tags, the ampersand and the {0} must come out just as they went in; the text is
        // neither formatted nor escaped on its way.
        Say(1, "<b>A</b> & {0}", "B");
        Say(2, "C");
        game.Wait(0.8);
        // Nobody stands there yet.
        game.Find("Speech").Get<NpcPanelBehaviour>()!.OnTapped();
        game.Wait(1);
        Assert.Equal(("<b>A</b> & {0}", true), (game.Text(Line), game.IsShown("Speech/Speaker")));
        // Only 0.1 seconds pass before the next tap, too few for it to count, so "B" is still
        // there after it. The tap after a pause of 1.2 seconds brings the next speaker.
        Tap(game, 0.1);
        Assert.Equal("B", game.Text(Line));
        // A second finger that follows at once meant the line before.
        Tap(game, 1.2);
        Assert.Equal("B", game.Text(Line));
        Tap(game, 1.2);
        Assert.Equal("C", game.Text(Line));
        Tap(game, 1.2);
        Assert.False(game.IsShown("Speech/Stage"));
    }

    /// <summary>The player taps the world four times a second when somebody begins to speak, and goes on.</summary>
    [Fact]
    public void FingersBusyWithTheWorldLeaveTimeToRead()
    {
        using var game = new ScreensGame();
        Say(1, "Five Jules. That is what life costs at the moment.", "B");
        var seen = 0;
        // Forty taps, or ten seconds, are the limit, so a line that never gives way ends the loop
        // and fails the range check below.
        for (var taps = 0; taps < 40 && game.Text(Line) != "B"; taps++)
        {
            Tap(game, 0.25);
            seen += game.Text(Line).StartsWith("Five", StringComparison.Ordinal) ? 1 : 0;
        }

        // Each step seen stands for a quarter of a second, so the line must last for 8 to 20 of
        // them.
        Assert.InRange(seen * 0.25, 2, 5);
    }

    [Fact]
    public void TapsThatTheTalkDoesNotTakeStillEarn()
    {
        using var game = new MainScreen();
        game.Tap("Tap Area", 0.1);
        Say(1, "Five Jules. That is what life costs at the moment.");
        for (var taps = 0; taps < 20; taps++)
            game.Tap("Tap Area", 0.1);
        Assert.StartsWith("Five", game.Text(Line), StringComparison.Ordinal);
        // There were 21 taps with the one before the talk. At one Jule each, the talk may swallow
        // six at most.
        Assert.InRange(GameManager.Pocket.Jules.Amount, 15, 21);
    }

    /// <summary>
    /// A dialog with no lines must not hold up the queue, as there would be nothing to tap away.
    /// </summary>
    [Fact]
    public void SomebodyWithoutWordsLeavesAndTheNextOneComes()
    {
        using var game = new ScreensGame();
        Say(1);
        Say(5, "Good.");
        game.Wait(3);
        Assert.Equal("Good.", game.Text(Line));
    }

    /// <summary>In a wide window he can do it while the line stands beside him.</summary>
    [Fact]
    public void NobodyGoesOnAskingForWhatIsDone()
    {
        using var game = new ScreensGame();
        // The wish is set relative to the clicks so far, so it is open at first whatever the save
        // holds.
        var wish = new Requirements { NumberOfClicks = GameManager.Player.NumberOfClicks + 5 };
        EventManager.OnDialogReceived.Invoke(new SingleDialog { NpcId = 1, DialogTags = ["Tap the world."], Untranslated = true, Until = wish });
        game.Wait(3);
        Assert.Equal("Tap the world.", game.Text(Line));
        // The wish is fulfilled without a tap on the panel, so it is the panel itself that must
        // notice and send the speaker off.
        GameManager.Player.NumberOfClicks = wish.NumberOfClicks;
        game.Wait(0.1);
        // What he did brings the next one, who must not leave together with the first.
        Say(2, "Hello.");
        game.Wait(2);
        Assert.Equal(("Hello.", true), (game.Text(Line), game.IsShown("Speech/Speaker")));
        Tap(game, 1.2);
        Assert.False(game.IsShown("Speech/Stage"));
    }

    [Fact]
    public void NobodyInterruptsAQuestionOrAGift()
    {
        using var game = new ScreensGame(items: new ItemModel { Id = 12, NameTag = "ITEM_BERRIES" });
        game.Show(PopAbleType.ConfirmPopup, GameMaster.QuitQuestion);
        EventManager.OnItemClaimed.Invoke(GameManager.Items.GetItem(12)!, 1);
        Say(1, "A");
        game.Wait(3);
        GameMaster.PopupManager.Hide();
        game.Wait(3);
        // The question is gone but the gift is still open, and that alone must keep the speaker
        // waiting.
        Assert.False(game.IsShown("Speech/Stage"));
        game.Find("Reward/Light").Parent!.Get<RewardPopupBehaviour>()!.OnRewardTapped();
        game.Wait(3);
        Assert.Equal("A", game.Text(Line));
    }

    /// <summary>Three rows of the full size, whatever the window.</summary>
    [Fact]
    public void EveryLineOfTheStoryFitsItsCloudInEveryWindow()
    {
        FontStore.Current.ServeTexts();
        using var game = new ScreensGame();
        var texts = OrrisKit.Tests.TextKeys.English();
        var lines = GameContent.Record<Scriptables.StoryLineDatabase>("story_line").StoryLine.SelectMany(static story => story.StorylineTags).ToList();
        // Guards against content that failed to load: with no lines the loops below would pass
        // without checking anything.
        Assert.True(lines.Count > 25);
        var panel = game.Find("Speech").Get<NpcPanelBehaviour>()!;
        foreach (var (width, height) in Windows)
        {
            Screen.SetPixels(width, height);
            // Select is lazy, so InBreaths runs for each line after the window has been given its
            // size.
            foreach (var text in lines.Select(line => panel.InBreaths(texts[line])))
            {
                var room = panel._npcCloud.Box.ActualSize;
                // The line is laid out at the real width of the cloud in this window, so a
                // narrower cloud gives more rows and a greater height.
                var layout = TextLayout.Get(text, panel._npcCloud.Style, room.X);
                Assert.True(layout.Height <= room.Y, $"{width}x{height}: \"{text}\" is {layout.Height} high, and the cloud has room for {room.Y}.");
            }
        }

        // The screen size is static and would otherwise stay at the last of the windows.
        Screen.SetPixels(720, 1280);
    }

    /// <summary>
    /// Untranslated makes the panel show the tags themselves, so tests can write plain text.
    /// </summary>
    private static void Say(int npc, params string[] lines) => EventManager.OnDialogReceived.Invoke(new SingleDialog { NpcId = npc, DialogTags = [.. lines], Untranslated = true });

    private static void Tap(ScreensGame game, double thenWait)
    {
        game.Find("Speech").Get<NpcPanelBehaviour>()!.OnClick();
        game.Wait(thenWait);
    }
}
