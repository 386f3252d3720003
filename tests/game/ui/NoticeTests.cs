/*
 * Tests alerts, the notification banner, confirm questions and the input shields: each test builds
 * a MainScreen, calls the static managers or events, lets time pass and reads what is shown. An
 * alert stays in the tree when it is over and is judged by its alpha, a question by whether it is
 * active. Answers are written down by callbacks, so a missing or doubled one shows in the text.
 */
namespace Tarvello.Tests;

/// <summary>What the game tells the player, and what it asks him.</summary>
public sealed class NoticeTests
{
    [Fact]
    public void ANewAlertTakesThePlaceOfTheOneBefore()
    {
        using var game = new MainScreen();
        AlertManager.Show("REQUAIRED_LEVEL", 7);
        game.Wait(1);
        AlertManager.ShowUntranslated("<size=900%>Hello");
        var panel = game.Find("Alert/Panel");
        // Untranslated text is shown as it is, with markup switched off. Text strips tags only
        // where markup is on, so the tag must come back unchanged.
        Assert.Equal(("<size=900%>Hello", false), (game.Text("Alert/Panel"), panel.GetInChildren<Label>().First().Style.HasMarkup));
        // The second alert has its own time: it is fully visible after 1.5 s and gone after 3 s,
        // counted from its own start.
        game.Wait(1.5);
        Assert.Equal(1, panel.Get<CanvasGroup>()!.Alpha);
        game.Wait(1.5);
        Assert.Equal(0, panel.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void AMessageMakesWayForWhatThePlayerDoesNext()
    {
        using var game = new MainScreen();
        AlertManager.Show("REQUAIRED_LEVEL", 7);
        var panel = game.Find("Alert/Panel").Get<CanvasGroup>()!;
        // This tap comes in the same moment as the message and must leave it alone.
        game.Tap("Row/World", 1);
        // The second click of a double click has read nothing.
        Assert.Equal(1, panel.Alpha);
        game.Wait(1.5);
        game.Tap("Row/Research", 0.5);
        Assert.Equal(0, panel.Alpha);

        // A long one is not read yet, but it is about another page.
        AlertManager.Show("COULDNT_DELETE_ACCOUNT");
        game.Wait(1);
        game.Tap("Row/Quests", 1);
        Assert.Equal(0, panel.Alpha);
    }

    [Fact]
    public void ALongMessageStandsStillUntilItIsRead()
    {
        using var game = new MainScreen();
        AlertManager.Show("COULDNT_DELETE_ACCOUNT");
        var panel = game.Find("Alert/Panel");
        game.Wait(1);
        // Taken after 1 s, when it has come in. Four seconds later neither its place nor its alpha
        // may have changed.
        var place = panel.Box.WorldCenter;
        game.Wait(4);
        Assert.Equal((1, place), (panel.Get<CanvasGroup>()!.Alpha, panel.Box.WorldCenter));
        game.Wait(8);
        Assert.Equal(0, panel.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void OneBannerTellsOfOnePass()
    {
        using var game = new MainScreen();
        Queue("one", "two", "three");
        EventManager.OnShowNotifications.Invoke();
        Assert.Equal("one\r\ntwo\r\nthree", game.Text("Banner"));
        // Queued while the first banner is up, so it waits. It does not follow by itself when the
        // banner ends, but with the next call to show.
        Queue("four");
        EventManager.OnShowNotifications.Invoke();
        game.Wait(3);
        Assert.Equal("", game.Text("Banner"));
        // Switching notifications off keeps new texts out of the queue, but what already waits
        // there is still shown.
        GameMaster.InGameNotificationsManger.SetNotifications(false);
        Queue("never");
        EventManager.OnShowNotifications.Invoke();
        Assert.Equal("four", game.Text("Banner"));

        static void Queue(params string[] texts) => Array.ForEach(texts, static text => EventManager.OnAddToQueueNotificationPopup.Invoke(text));
    }

    [Theory]
    [InlineData("Yes", true, "answer True", false)]
    [InlineData("No", true, "answer False", false)]
    [InlineData("Close", true, "closed", false)]
    [InlineData("No", false, "answer False, decided", true)]
    public void AQuestionIsAnsweredOnce(string button, bool closesItself, string expected, bool staysOpen)
    {
        using var game = new MainScreen();
        var heard = new List<string>();
        // With a close action of its own the question reports the answer, calls that action and
        // stays open. The cross calls only the exit action and gives no answer.
        var question = new ConfirmPopup.SetupConfig(answer => heard.Add("answer " + answer), "CONFIRM_QUIT")
        {
            ShowCloseButton = true, ExitButtonAction = () => heard.Add("closed"), OverridenCloseAction = closesItself ? null : () => heard.Add("decided"),
        };
        game.Show(PopAbleType.ConfirmPopup, question);
        // A question asked while another is open is dropped: the first one still hears its answer,
        // and nothing is shown after it closes.
        game.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(null, "CONFIRM_QUIT"));
        game.Tap("Question/" + button, 0.5);
        Assert.Equal(expected, string.Join(", ", heard));
        Assert.Equal(staysOpen, game.IsShown("Question"));
    }

    /// <summary>Enter gives the answer that loses nothing for good; the back key never does anything that was only asked.</summary>
    [Theory]
    [InlineData(ButtonColor.Green, Key.Enter, "True")]
    [InlineData(ButtonColor.Blue, Key.Enter, "False")]
    [InlineData(ButtonColor.Red, Key.Enter, "False")]
    [InlineData(ButtonColor.Green, Key.Escape, "False")]
    [InlineData(ButtonColor.Blue, Key.Escape, "False")]
    public void KeysAnswerQuestions(ButtonColor yes, Key key, string expected)
    {
        using var game = new MainScreen();
        var heard = "";
        // Answers are appended, so a key that answered twice would give "TrueTrue" and fail.
        game.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(answer => heard += answer, "CONFIRM_QUIT") { YesButtonColor = yes });
        Input.ReportKey(key, true);
        Input.ReportKey(key, false);
        game.Wait(0.5);
        Assert.Equal((expected, false), (heard, game.IsShown("Question")));
    }

    /// <summary>
    /// The back key needs a No button or a cross. A question with one answer and no cross stays
    /// until that answer is given.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    [InlineData(false, false, false)]
    public void TheBackKeyLeavesAQuestionOnlyWhereThereIsAWayOut(bool hasOneAnswer, bool hasCross, bool staysOpen)
    {
        using var game = new MainScreen();
        game.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(null, "CONFIRM_QUIT") { HideNoButton = hasOneAnswer, ShowCloseButton = hasCross });
        Input.ReportKey(Key.Escape, true);
        Input.ReportKey(Key.Escape, false);
        game.Wait(0.5);
        Assert.Equal(staysOpen, game.IsShown("Question"));
    }

    /// <summary>
    /// Block is a switch: two calls are undone by one Unblock. StartBlocking counts: two calls need
    /// two StartUnblocking, and one that comes too early does not go below zero. Neither pair
    /// touches the shield of the other.
    /// </summary>
    [Theory]
    [InlineData("Block Block Unblock", false, false)]
    [InlineData("StartBlocking StartBlocking StartUnblocking", false, true)]
    [InlineData("StartBlocking Block Unblock", false, true)]
    [InlineData("StartUnblocking StartBlocking", false, true)]
    [InlineData("Block StartBlocking StartUnblocking", true, false)]
    public void TheTwoShieldsDoNotKnowEachOther(string calls, bool isWaiting, bool isBusy)
    {
        using var game = new MainScreen();
        foreach (var call in calls.Split(' '))
            typeof(InputBlocker).GetMethod(call)!.Invoke(null, null);
        Assert.Equal((isWaiting, isBusy), (game.IsShown("Waiting Shield"), game.IsShown("Busy Shield")));
        game.Tap("Tap Area");
        Assert.Equal(isWaiting || isBusy ? 0 : 1, GameManager.Pocket.Jules.Amount);
        // Takes back the counted blocks that the row has left, until the shield is gone.
        while (isBusy)
        {
            InputBlocker.StartUnblocking();
            isBusy = game.IsShown("Busy Shield");
        }
    }

    [Theory]
    [InlineData("ab", "ALERT_NICK_TOO_SHORT")]
    [InlineData("a b c", "ALERT_NICK_CONTAINS_SPACE_CHAR")]
    [InlineData("<b>Eve", "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR")]
    [InlineData("Darwin", null)]
    public void ANameIsLookedAtBeforeItIsSent(string name, string? alert)
    {
        using var game = new MainScreen();
        // The check shows the alert itself and returns false; a good name gives true and no alert.
        Assert.Equal(alert == null, GameManager.Backend.Users.ValidateNick(name));
        Assert.Equal(alert == null ? [] : [alert], game.Model.Alerts);
    }
}
