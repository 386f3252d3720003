/*
 * Ends real games in various ways, damages or ages what they have stored, and checks what the next
 * start loads. Close lets the game save, while Kill forbids it, so after a kill only what was
 * written before is left. Saves lie in the preferences under Key, where Saved reads them directly,
 * and Upload brings the player to the server as a further copy. Tests that expect a question
 * before the game can be played call Start, because Play waits until playing is possible.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>A player's progress outlives closing, crashing, damage and a missing server.</summary>
public sealed class SavesTests
{
    /// <summary>
    /// Other copies hang a suffix on this key: "_previous" for the save before, "_unreadable_1" for
    /// a damaged one that is kept.
    /// </summary>
    private const string Key = "new_player_game_save";

    [Fact]
    public void WhatWasPlayedIsThereAgain()
    {
        using var game = new PlayedGame().Play();
        Change(1234, gems: 77);
        game.Restart();
        Assert.Equal((1234, 77), (GameManager.Player.Experience, GameManager.Pocket.Premium.Amount));

        game.Wait(31);
        Change(2000, gems: 78);
        game.Wait(31);
        // Only 0.1 seconds lie between this and the kill, and experience alone causes no save at
        // once. The next start therefore finds 2000, written during the 31 seconds before, and not
        // 3000.
        GameManager.Player.Experience = 3000;
        game.Wait(0.1);
        game.Kill();
        game.Play();
        Assert.Equal((2000, 78), (GameManager.Player.Experience, GameManager.Pocket.Premium.Amount));

        // Gems are saved at once, and never without what they were paid for.
        Change(4000, gems: 79);
        // Far too short for the timed save, so the 4000 can survive only because the change of
        // gems has written it along.
        game.Wait(0.1);
        game.Kill();
        game.Play();
        Assert.Equal((4000, 79), (GameManager.Player.Experience, GameManager.Pocket.Premium.Amount));
    }

    /// <summary>The player's second copy, the save before, and the server, in this order.</summary>
    [Theory]
    [InlineData(300)]
    [InlineData(200, "gs_player_save")]
    [InlineData(150, "gs_player_save", Key + "_previous")]
    public void ADamagedSaveIsKeptAndTheNextBestTakesItsPlace(double experience, params string[] alsoDamaged)
    {
        using var game = new PlayedGame().Play();
        // The steps leave three generations: 150 on the server, 200 in the save before, and 300 in
        // the last save and its second copy. Damage to the main save alone gives 300, with the
        // second copy gone 200, and with the previous one gone too 150.
        Change(150);
        Upload(game);
        Change(200);
        GameManager.SaveImmediate();
        Change(300);
        game.Close();

        // Without its last 100 characters the text is no complete JSON any more, yet it can be
        // recognised when it turns up under the other key.
        var damaged = Preferences.Current.Get(Key)![..^100];
        Preferences.Current.Set(Key, damaged);
        foreach (var key in alsoDamaged)
            Preferences.Current.Set(key, "{\"Player\":");
        game.Play();
        Assert.Equal(experience, GameManager.Player.Experience);
        Assert.Equal(damaged, Preferences.Current.Get(Key + "_unreadable_1"));
        // A second start must neither replace the damaged text that was kept nor fall back any
        // further.
        game.Restart();
        Assert.Equal(experience, GameManager.Player.Experience);
        Assert.Equal(damaged, Preferences.Current.Get(Key + "_unreadable_1"));
    }

    [Fact]
    public void AGameWithoutAServerKeepsTheTimeAwayAndGoesOnWhenTheServerIsBack()
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        game.Close();
        // Read from the stored save, after Close has written it for the last time with a server.
        var left = Saved("Player.Timestamp");
        server.Vanish();

        game.Clock.Advance(5000);
        game.Start();
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody asks to try again.");
        game.Close();
        // The game never got as far as playing, so closing it must not move the timestamp.
        // Otherwise the 5000 seconds away would be lost to the player.
        Assert.Equal(left, Saved("Player.Timestamp"));

        game.Start();
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody asks to try again.");
        // The server comes back only when the question is already open, so it is the answer to it
        // that must connect the game again.
        server.Listen();
        game.Wait(0.3);
        Scenes.Root.Find("Question/Yes")!.Find("Button")!.Get<Button>()!.Click();
        game.Until(static () => GameManager.IsPlaying, "The game does not go on.");
    }

    /// <summary>Its data is gone, or can't be read.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AServerThatLostItsDataLetsThePlayerGoOn(bool isDamaged)
    {
        using var game = new PlayedGame().Play();
        Change(500);
        game.Close();
        // No server was named, so the game's own one keeps its data here. The game has to be
        // closed before the folder can go.
        Directory.Delete(Path.Combine(game.Folder, "server"), recursive: true);
        // The file exists but is no database, which is another case than a missing one. In both,
        // the 500 has to come from the player's own save.
        if (isDamaged)
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(game.Folder, "server")).FullName, "server.db"), new string('x', 9000));
        game.Play();
        Assert.Equal(500, GameManager.Player.Experience);
    }

    [Fact]
    public void AnOlderGameSaysThatANewerOneHasPlayed()
    {
        using var game = new PlayedGame().Play();
        game.Close();
        // Without pooling, the end of this block really closes the file before the game's server
        // opens it.
        using (var files = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={Path.Combine(game.Folder, "server", "server.db")};Pooling=False"))
        {
            files.Open();
            using var step = files.CreateCommand();
            // A step that this server doesn't know tells it that a newer one has changed the data.
            step.CommandText = "insert into schema_steps values ('of a newer server')";
            step.ExecuteNonQuery();
        }

        game.Start();
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody says why the game does not start.");
        Assert.Contains("A newer Tarvello has played here", GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!._text.Text);
    }

    [Fact]
    public void WhatWasSavedWhileTheClockRanAheadUndoesNothingLater()
    {
        using var game = new PlayedGame().Play();
        Upload(game);
        // Sets the clock back by more than eleven days, so the copy on the server now bears a
        // later time than anything the player does from here on.
        game.Restart(-1e6);
        GameManager.Player.SelectedAge = 44;
        // The age of 44 has to win against the server's copy, although that one seems later.
        game.Restart();
        Assert.Equal(44, GameManager.Player.SelectedAge);
        Upload(game);
        game.Restart();
        // The second upload, too, must not be turned down for its earlier time, so the server's
        // copy has to show 44 as well.
        Assert.Equal(44, GameManager.Backend.GetLoggedInUserSave()!.SelectedAge);
    }

    [Fact]
    public void NobodyReadsThatAllIsSavedWhenItIsNot()
    {
        using var game = new PlayedGame().Play();
        game.Wait(5);
        Assert.Contains("Everything is saved", AskToLeave());

        using var disk = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={Path.Combine(game.Folder, "preferences.db")};Pooling=False");
        disk.Open();
        // Makes inserts into the table fail while reading still works, much as a full disk would.
        Run("create trigger full before insert on preferences begin select raise(abort, 'no room'); end");
        Assert.Contains("can't be saved", AskToLeave());
        Assert.False(AlertManager.IsShowing);

        // The window's cross asks too, also in the midst of a great moment, but keeps nobody.
        Runtime.Close();
        // The first close only asks. The second, with the question still open, ends the game even
        // though nothing can be saved.
        Assert.False(Runtime.IsQuitting);
        Assert.Contains("can't be saved", Question()!._text.Text);
        Assert.True(Question()!.Canvas!.Order > BigBangAnimator.Depth, "Nobody could read it.");
        Runtime.Close();
        Assert.True(Runtime.IsQuitting);
        // The game is disposed after this test and can write again when it closes.
        Run("drop trigger full");

        // The first Escape opens the question and the second closes it, so the next call begins
        // from the same state. Gives null if no question came.
        string? AskToLeave()
        {
            Press();
            var text = Question()?._text.Text;
            Press();
            Assert.Null(Question());
            return text;
        }

        void Press()
        {
            Input.ReportKey(Engine.Key.Escape, true);
            Input.ReportKey(Engine.Key.Escape, false);
            game.Wait(1);
        }

        // GetCurrentPopup is asked only when the question is known to be open; otherwise the
        // answer is null.
        static ConfirmPopup? Question() => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup) ? GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>() : null;

        void Run(string sql)
        {
            using var command = disk.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
    }

    /// <summary>
    /// If only the main file is damaged, the copy serves and the text says where the player goes on
    /// from. With both damaged it names the file that was set aside.
    /// </summary>
    [Theory]
    [InlineData("You go on from", "preferences.db")]
    [InlineData("preferences.damaged-", "preferences.db", "preferences.copy.db")]
    public void WhoseFileWasDamagedReadsWhatBecameOfIt(string text, params string[] damaged)
    {
        using var game = new PlayedGame().Play();
        Change(300);
        game.Close();
        // The old files must be let go before they are overwritten, and the next start has to open
        // them anew.
        Preferences.Current.Dispose();
        foreach (var name in damaged)
            File.WriteAllText(Path.Combine(game.Folder, name), new string('x', 9000));
        game.Start();
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody says what happened.");
        var message = GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!;
        Assert.Contains(text, message._text.Text);
        message.OnClickYes();
        game.Until(static () => GameManager.IsPlaying, "The game does not go on.");
        // Fails if the next start doesn't get through to playing, so the repaired files have to
        // last.
        game.Restart();
    }

    [Fact]
    public void TwoGamesNeverShareASave()
    {
        using var game = new PlayedGame().Play();
        // The running game holds its folder, so a second one is refused and learns from the
        // exception which folder is in use.
        var held = Assert.Throws<FilesInUseException>(() => new PlayedFiles(game.Folder));
        // Nobody listens for this folder yet, so the call finds no one.
        Assert.False(SecondStart.Call(held.Folder));
        var calls = 0;
        using (SecondStart.Listen(game.Folder, () => Interlocked.Increment(ref calls)))
        {
            // Each start brings the open game to the front.
            for (var start = 1; start <= 2; start++)
                BusyMachine.Until(() => SecondStart.Call(held.Folder) && calls >= start, () => $"{calls} calls");
        }

        game.Close();
        // The check is that this doesn't throw: closing has released the folder.
        new PlayedFiles(game.Folder).Dispose();
    }

    /// <summary>
    /// A lead of 0.4 still counts as equal, so the time decides, and at the same time the own
    /// player stays. A lead of 0.6 counts as further, even against 50 seconds in the other's
    /// favour.
    /// </summary>
    [Theory]
    // Among equals the later one; else the one with more experience.
    [InlineData(100.4, 100.0, 0.0, false)]
    [InlineData(100.4, 100.0, 0.2, true)]
    [InlineData(100.0, 100.6, -50, true)]
    [InlineData(100.6, 100.0, 50, false)]
    public void ThePlayerWhoHasComeFurtherWins(double mine, double cloud, double isLaterBy, bool isTaken)
    {
        using var game = new PlayedGame().Play();
        Change(mine);
        GameManager.Player.SaveNumber = 0;
        var player = new Player { Experience = cloud, Timestamp = GameManager.Player.Timestamp + isLaterBy };
        GameManager.TryOverridePlayer(player, false);
        // If the other player is taken, this very object takes the place of the old one, so
        // comparing references is enough.
        Assert.Equal(isTaken, ReferenceEquals(player, GameManager.Player));
    }

    [Fact]
    public void ASaveOfTheOldLayoutIsMovedOnce()
    {
        using var game = new PlayedGame();
        // Play would set this too, but the old save has to be written into the game's folder
        // before. Play then finds it and adds no new player.
        DataFolder.Path = game.Folder;
        // The old layout kept its JSON as a string within JSON, and JValue does this quoting.
        Preferences.Current.Set("player_game_save", new JValue("""
            {"Version":1,"Config":{},"Player":{"Experience":9,"IsGDPRAgeGatePrivacyPopupCompleted":true},"IterationData":{"JulesNew":50,"CurrentResearch":{"Key":4,"Value":1}},
             "Researches":[{"Id":4,"InventionStartTimestamp":5},{"Id":5}],"Ages":{"1":{"Id":1,"Type":1,"InventionStartTimestamp":5},"3":{"Id":3,"Type":3,"InventionStartTimestamp":6},"4":{"Id":4,"Type":4}},
             "IncomeObjects":{"1":{"Id":1,"Amount":12,"EnhanceStep":2,"CurrentIncomeModifier":3,"IsAutomaticalyCreated":true,"LastCreationTimestamp":8},"2":null}}
            """).ToString(Newtonsoft.Json.Formatting.None));
        game.Play();
        var run = GameManager.Iteration;
        // Age 4 has no InventionStartTimestamp, so age 3 is the latest one reached. In the same
        // way research 4 counts as completed below and 5 doesn't.
        Assert.Equal((9, 50, AgeType.Kambr), (GameManager.Player.Experience, run.Jules, run.CurrentAgeType));
        Assert.Equal([4], run.CompletedResearches!);
        Assert.Null(run.Data.CurrentResearch);
        // Amount, EnhanceStep, CurrentIncomeModifier and LastCreationTimestamp of object 1 now lie
        // in four lists under its id. The null of object 2 must not stop the move.
        Assert.Equal((12, 2, 3, 8), (run.BoughtIncomeObjects![1], run.EnhanceSteps![1], run.CurrentIncomeModifier![1], run.LastCreationTimestamp![1]));
        Assert.False(Preferences.Current.Has("player_game_save"));

        run.BoughtIncomeObjects[1] = 20;
        // The old list still lies in the save, and a save may say that only half of it was moved.
        GameManager.Player.IncomeObjectsWereTransfered = false;
        game.Restart();
        // Moving the old list again would bring back 12.
        Assert.Equal(20, GameManager.Iteration.BoughtIncomeObjects![1]);
    }

    /// <summary>
    /// The task finishes only while the game goes on, so frames run until then instead of blocking.
    /// An upload that isn't stored would leave the tests without the copy they build on.
    /// </summary>
    private static void Upload(PlayedGame game)
    {
        var upload = GameManager.Backend.UserSaveAsyncSender.UploadAsync();
        game.Until(() => upload.IsCompleted, "The player is not uploaded.");
        Assert.Equal(CloudSaveResult.Stored, upload.Result);
    }

    /// <summary>
    /// Experience comes first, because the change of gems saves at once and has to take it along.
    /// Gems are added as a difference: from 77 to 79 adds 2, and without the argument the pocket is
    /// emptied.
    /// </summary>
    private static void Change(double experience, double gems = 0)
    {
        GameManager.Player.Experience = experience;
        GameManager.Pocket.Premium.AddSingle(gems - GameManager.Pocket.Premium.Amount, true, false, Family.Unknown);
    }

    /// <summary>
    /// Throws if there is no save or the path leads nowhere, so a missing value can't pass for
    /// zero.
    /// </summary>
    private static double Saved(string path) => (double)JObject.Parse(Preferences.Current.Get(Key)!).SelectToken(path)!;
}
