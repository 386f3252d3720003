using System.Globalization;
using Engine;
using Newtonsoft.Json;

namespace Tarvello.Play;

/// <summary>The process that holds the game: it does one command after another and answers each with one line.</summary>
internal static class GameSide
{
    private static readonly List<string> Errors = [];

    public static int Run(Arguments arguments)
    {
        // The game tells all that went wrong, as it does to those who build it.
        AppContext.SetSwitch(OrrisKit.Device.DevelopmentSwitch, true);
        EngineLog.Written += Keep;
        // Without a name this is nobody's culture, which speaks English: a script finds the same texts on every computer.
        var culture = CultureInfo.GetCultureInfo(arguments.Language ?? "");
        (CultureInfo.DefaultThreadCurrentCulture, CultureInfo.DefaultThreadCurrentUICulture) = (culture, culture);
        // Both sides speak UTF-8, also where consoles don't. Only answers may reach the other one; whatever else is printed goes to the
        // error output.
        using var commands = new StreamReader(Console.OpenStandardInput());
        using var answers = new StreamWriter(Console.OpenStandardOutput());
        Console.SetOut(Console.Error);
        var game = new Game(arguments);
        var player = new Player(game);
        while (commands.ReadLine() is { } line)
        {
            var command = Command.Parse(line)!;
            Answer answer;
            try
            {
                answer = new Answer(true, player.Do(command), game.Seconds, TakeErrors());
            }
            catch (CommandFailed failure)
            {
                answer = new Answer(false, failure.Message, game.Seconds, TakeErrors());
            }
            catch (Exception exception) when (command.Name != "quit")
            {
                answer = new Answer(false, $"'{command.Line}' failed: {exception}", game.Seconds, TakeErrors());
            }

            answers.WriteLine(JsonConvert.SerializeObject(answer));
            answers.Flush();
            if (command.Name == "quit")
                return 0;
        }

        return 0;
    }

    /// <summary>Runs on whatever thread reported.</summary>
    private static void Keep(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (Errors)
            Errors.Add(text);
    }

    private static string[] TakeErrors()
    {
        lock (Errors)
        {
            string[] errors = [.. Errors];
            Errors.Clear();
            return errors;
        }
    }
}

/// <summary>The running game on a clock that moves only with its frames.</summary>
internal sealed class Game
{
    public const double FrameSeconds = 1 / 60.0;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly ManualClock _clock;
    private readonly GameOptions _options;
    private readonly Arguments _arguments;
    private bool _isWhole;

    public Game(Arguments arguments)
    {
        _arguments = arguments;
        _clock = new ManualClock(Start);
        Time.Clock = _clock;
        Luck.Seed(arguments.Seed);
        PictureStore.Current.IsImmediate = true;
        Runtime.Start();
        Screen.SetPixels(arguments.Width, arguments.Height);
        DataFolder.Path = arguments.Data!;
        _isWhole = arguments.Sample == null;
        _options = GameOptions.Read(arguments.Server == null ? [] : ["--server", arguments.Server]) with { DataFolder = arguments.Data };
        if (_isWhole)
            GameHost.Start(_options);
        else if (Samples.All.FirstOrDefault(sample => sample.Name == arguments.Sample) is { } sample)
            Show(sample);
    }

    private DateTimeOffset Start => DateTimeOffset.UnixEpoch.AddSeconds(_arguments.Clock);

    public double Seconds => _clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0;

    /// <summary>It has closed itself, as it does after the player's wish to leave.</summary>
    public bool HasEnded { get; private set; }

    public void Frame()
    {
        if (HasEnded)
            return;
        Begin();
        Runtime.EndFrame();
        if (!_isWhole || !Runtime.IsQuitting)
            return;
        GameHost.Stop();
        HasEnded = !GameHost.BeginsAnew;
        if (HasEnded)
            return;
        Runtime.Start();
        GameHost.Start(_options);
    }

    /// <summary>Waits for what a player would not have to wait for: on this clock a frame is over before a server can answer.</summary>
    public void Settle() => OutsideWork.Settle(Patience);

    /// <summary>All of a frame but its picture and its end.</summary>
    public void Begin()
    {
        Settle();
        _clock.Advance(FrameSeconds);
        Runtime.BeginFrame(FrameSeconds);
    }

    /// <summary>Ends whatever runs and shows the sample alone. Answers the milliseconds of the screen itself, without the made-up game around it.</summary>
    public double ShowOnly(Sample sample)
    {
        Quit();
        _isWhole = false;
        // It looks the same, whatever was shown before it.
        _clock.Set(Start);
        Luck.Seed(_arguments.Seed);
        Runtime.Start();
        double? opening = null;
        SampleGame.Opener = open =>
        {
            var start = ThreadTime.Milliseconds;
            open();
            opening = ThreadTime.Milliseconds - start;
        };
        var start = ThreadTime.Milliseconds;
        Show(sample);
        return opening ?? ThreadTime.Milliseconds - start;
    }

    public void Quit()
    {
        if (HasEnded)
            return;
        if (_isWhole)
            GameHost.Stop();
        else
            Runtime.Shutdown();
    }

    private void Show(Sample sample)
    {
        LiveSample.Server = _options.Server;
        sample.Show();
        if (_arguments.RoomAtTheTop > 0 && RootCanvasBehaviour.Instance != null)
            GameMaster.Settings.TopBarPosition = -_arguments.RoomAtTheTop;
    }
}
