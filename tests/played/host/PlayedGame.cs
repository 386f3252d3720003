using System.Diagnostics;
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>The whole game without its window, on a clock of its own and in a folder of its own. It can be closed, killed and started again.</summary>
internal sealed class PlayedGame : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    private readonly string _folderBefore = DataFolder.Path;
    public string Folder { get; } = Directory.CreateTempSubdirectory("tarvello-game-").FullName;
    private bool _isRunning;

    /// <summary>Test builds write the whole log.</summary>
    static PlayedGame() => AppContext.SetSwitch(Device.DevelopmentSwitch, true);

    public PlayedGame() => EngineLog.Written += Write;

    public ManualClock Clock { get; } = new(new DateTimeOffset(2027, 3, 1, 12, 0, 0, TimeSpan.Zero));

    /// <summary>Errors and warnings of the run.</summary>
    public List<string> Log { get; } = [];

    public IEnumerable<string> Errors => Log.Where(static line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));

    /// <summary>Goes through the questions that a new player is asked. Off for tests of these questions.</summary>
    public bool AnswersQuestions { get; init; } = true;

    /// <summary>None plays on the game's own server.</summary>
    public Uri? Server { get; set; }

    public void Start()
    {
        Time.Clock = Clock;
        PictureStore.Current.IsImmediate = true;
        Runtime.Start();
        // Whoever runs the tests may have a password of his own in the system's store.
        GameHost.Start(new GameOptions { DataFolder = Folder, Server = Server, Credentials = new NoCredentialStore() });
        _isRunning = true;
    }

    /// <summary>Starts the game and waits until it can be played. The player has answered the first questions before.</summary>
    public PlayedGame Play()
    {
        DataFolder.Path = Folder;
        if (!Preferences.Current.Has("new_player_game_save") && !Preferences.Current.Has("player_game_save"))
            Preferences.Current.Set("new_player_game_save", NewGameOfAGrownUp());
        Start();
        Until(static () => GameManager.IsPlaying, "The game does not get through its loading steps.");
        return this;
    }

    /// <summary>Ends the game without warning, as a crash does: nothing is saved any more.</summary>
    public void Kill()
    {
        GameMaster.DontSaveOnAppExit = true;
        Close();
    }

    /// <summary>Kills it so many frames after what was just done, and starts it again until its server has told everything.</summary>
    public void KillAfter(int frames)
    {
        for (var i = 0; i < frames; i++)
            Frame();
        Kill();
        Play();
        Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        Wait(3);
    }

    /// <summary>Closes the game and starts it again so many seconds later.</summary>
    public void Restart(double seconds = 0)
    {
        Close();
        Clock.Advance(seconds);
        Play();
    }

    public void Frame()
    {
        OutsideWork.Settle(TimeSpan.FromSeconds(20));
        Clock.Advance(FrameSeconds);
        Runtime.Step(FrameSeconds);
        if (AnswersQuestions && GameMaster.Instance is { IsDestroyed: false })
            AnswerQuestion(GameMaster.PopupManager.GetCurrentPopup<PopableObject>());
    }

    public void Wait(double seconds)
    {
        for (var frames = (int)Math.Ceiling(seconds * 60); frames > 0; frames--)
            Frame();
    }

    public void Until(Func<bool> condition, string fault, double seconds = 60)
    {
        var start = Stopwatch.GetTimestamp();
        for (var frames = seconds * 60; !condition(); frames--)
        {
            // The line to the server keeps real time, whatever the game's clock does.
            Assert.True(frames > 0 || Stopwatch.GetElapsedTime(start) < BusyMachine.Longest, $"{fault}\n{string.Join('\n', Log)}");
            if (frames <= 0)
                Thread.Sleep(1);
            Frame();
        }
    }

    public void Close()
    {
        if (!_isRunning)
            return;
        _isRunning = false;
        GameHost.Stop();
    }

    public void Dispose()
    {
        Close();
        EngineLog.Written -= Write;
        Time.Clock = TimeProvider.System;
        DataFolder.Path = _folderBefore;
        // Closes those of this game.
        Preferences.Current.Has("");
        Directory.Delete(Folder, recursive: true);
    }

    private static string NewGameOfAGrownUp()
    {
        var save = JObject.Parse(GameContent.DefaultGameData);
        foreach (var answer in new[] { nameof(Player.IsGDPRAgeGatePrivacyPopupCompleted), nameof(Player.IsTermsOfServiceAndPrivacyPolicyAccepted), nameof(Player.CompletePrivacy) })
            save["Player"]![answer] = true;
        save["Player"]![nameof(Player.SelectedAge)] = 30;
        // Nobody speaks to him, and nothing waits for the story.
        save["Player"]![nameof(Player.IsTutorialFinished)] = true;
        return save.ToString(Newtonsoft.Json.Formatting.None);
    }

    private static void AnswerQuestion(PopableObject? question)
    {
        if (question is GdprAgeGateAndPrivacyPopupBehaviour gate)
        {
            OrrisKit.GameMaster.Privacy!.SelectedAge = 30;
            gate.OnTermsOfServiceAndPrivacyPolicySliderValueChanged(true);
            gate.OnClickContinue();
        }
        else if (question is ChooseNamePopupBehaviour)
        {
            question.OnClickExitButton();
        }
    }

    private void Write(LogLevel level, string message)
    {
        if (level != LogLevel.Info)
            lock (Log)
                Log.Add($"{level}: {message}");
    }
}
