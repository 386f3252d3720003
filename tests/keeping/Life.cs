using Engine;
using Tarvello.Play;
using Tarvello.Server;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>
/// A player who does whatever comes to his mind, on one computer or two, while all goes wrong that can. His ledger follows him,
/// and ends the life with a <see cref="Difference"/> when he does not own what he should.
/// </summary>
internal sealed partial class Life : IDisposable
{
    private const int OneTravellerIn = 4;

    /// <summary>The days that the servers' clocks have shown.</summary>
    private static readonly HashSet<(double Day, Place? At)> Days = [];

    /// <summary>The server stands in the player's own computer, as it usually does, and goes by his clock.</summary>
    private static bool _isServerHis;

    /// <summary>By so much the computer's clock is ahead of the sun.</summary>
    private static double _clockError;

    private readonly Random _chance;
    private readonly Line _line;
    private readonly List<Device> _devices = [new()];
    private readonly (int Weight, string Name, Action Do)[] _steps;
    private Device _device;
    private Game? _game;

    /// <summary>What may be there when the game runs again.</summary>
    private Moment[] _possible = [];

    /// <summary>The game has started and not been played yet.</summary>
    private bool _isStarting;

    private double _now = new DateTimeOffset(2027, 3, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    private bool _wasUploaded;

    /// <summary>The game ends without warning after so many frames.</summary>
    private int _framesLeft = int.MaxValue;

    /// <summary>It will end right after the next great thing.</summary>
    private bool _isUnlucky;

    /// <param name="other">Another server, for who travels.</param>
    public Life(int seed, Line line, Func<GameServer> other)
    {
        _clockError = 0;
        EngineLog.Written += NoteComplaint;
        Days.Clear();
        _chance = new Random(seed);
        _isServerHis = _chance.Next(2) == 0;
        _line = line;
        _device = _devices[0];
        _device.Prepare(_chance, _chance.Next(Authored.Researches.Count), _now);
        if (seed % OneTravellerIn == 0)
            BeginJourneys(other);
        // Everybody has a few things that he loves to do.
        _steps = [.. (_places.Length > 0 ? Journeys() : Steps()).Select(step => (step.Weight * (_chance.Next(6) == 0 ? 5 : 1), step.Name, step.Do))];
    }

    /// <summary>By so much the computer's clock is ahead of the server's.</summary>
    public static double ClockError => _isServerHis ? 0 : _clockError;

    /// <summary>One for each day that a server has shown to the player by now.</summary>
    public static int MostPresents => Days.Count;

    /// <summary>What was done so far.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>How often what came about.</summary>
    public string Deeds => string.Join(", ",
        from deed in _devices.SelectMany(static device => device.Ledger.Deeds)
        group deed.Value by deed.Key into counts
        select $"{counts.Key} {counts.Sum()}");

    private Ledger Ledger => _device.Ledger;

    /// <summary>None leads to the server inside the game.</summary>
    private Line? Here => _place == null ? _line : _place.Line;

    public void Play(int steps)
    {
        if (_places.Length > 0)
            Travel(_places[0]);
        else
            Start();
        for (var step = 0; step < steps; step++)
        {
            var drawn = _chance.Next(_steps.Sum(static one => one.Weight));
            var (_, name, act) = _steps.First(one => (drawn -= one.Weight) < 0);
            Diary.Add($"{step}: {name}");
            try
            {
                LookAtWindows();
                act();
                Wait(0.2);
                Ledger.Settle();
            }
            catch (Crash)
            {
                Diary.Add("  crash");
                Restart(isKilled: true);
            }
        }

        if (_places.Length > 0)
            Array.ForEach(_places, ComeBackTo);
        else if (_chance.Next(6) == 0)
            Vanish();
        else
            End(isKilled: false);
    }

    public void Dispose()
    {
        EngineLog.Written -= NoteComplaint;
        foreach (var place in _places)
            place.Line?.Dispose();
        _friend?.Dispose();
        if (_game != null)
            End(isKilled: true);
        foreach (var device in _devices)
            device.Dispose();
    }

    /// <summary>The story of a difference tells what the game has said, too.</summary>
    private void NoteComplaint(LogLevel level, string text)
    {
        lock (Diary)
        {
            if (level != LogLevel.Info)
                Diary.Add($"  {level}: {text}");
        }
    }

    private void Restart(bool isKilled, Action<Device>? meanwhile = null)
    {
        End(isKilled);
        meanwhile?.Invoke(_device);
        _now += _chance.Next(4) == 0 ? _chance.Next(20_000) : _chance.Next(60);
        Start();
    }

    private void Start()
    {
        _possible = _device.Possible;
        _isStarting = true;
        Environment.SetEnvironmentVariable("TARVELLO_SERVER", Here?.Address.AbsoluteUri);
        _game = new Game(new Arguments { Data = _device.Folder, Clock = _now, Seed = _chance.Next() });
        EventManager.OnAlert += alert => Diary.Add($"  reads {alert.Tag}");
        WaitUntilPlaying();
    }

    private void WaitUntilPlaying()
    {
        for (var frames = 0; !GameManager.IsPlaying; frames++)
        {
            if (frames == 3600)
                throw new Difference($"The game does not begin. It says: {string.Join(" ", Sight.VisibleIn(Scenes.Root).Select(Sight.OwnText))}");
            // Without an answer to the log-in the game asks whether to try again.
            if (frames > 60)
                Here?.Mend();
            if (frames % 30 == 29)
                Tap("Question/Yes");
            Frame();
        }
    }

    private void End(bool isKilled)
    {
        _framesLeft = int.MaxValue;
        _isUnlucky = false;
        if (!_isStarting)
            _device.Possible = isKilled ? Ledger.Possible : [Ledger.Last];
        GameMaster.DontSaveOnAppExit = isKilled;
        _game!.Quit();
        _game = null;
    }

    private void Frame()
    {
        if (_framesLeft-- <= 0)
            throw new Crash();
        var wasPlaying = GameManager.IsPlaying;
        _game!.Frame();
        _now = _game.Seconds;
        if (!GameManager.IsPlaying)
            return;
        Days.Add((Math.Floor((_now - ClockError) / 86400), _place));
        if (_place != null)
            FollowWishes(_place);
        if (wasPlaying)
        {
            Ledger.See(Game.FrameSeconds);
            if (_place != null)
                ForgetRefused(_place);
            // A game uploads its player once by itself, when it first adds up his trophies.
            if (GameManager.Player.WasAllOldServerItemsTransitionedToNormal != _wasUploaded)
                MayBeHeld([Ledger.Last]);
            _wasUploaded = GameManager.Player.WasAllOldServerItemsTransitionedToNormal;
            if (_isUnlucky && Ledger.IsAtStake)
                _framesLeft = _chance.Next(4);
            return;
        }

        // A game that loads anew after a long sleep has everything still in mind.
        var possible = _isStarting ? _possible : _takenOver ?? [Ledger.Last];
        Ledger.ComeBack(possible, _isStarting);
        // Each load brings the server up to date, if it knows less of him and he has begun to play.
        if (Ledger.Last.Things["experience"] > 0 || GameManager.Player.NumberOfClicks > 0)
            MayBeHeld([.. possible, Ledger.Last]);
        (_isStarting, _takenOver) = (false, null);
        CheckWhatIsKept();
    }

    private void Wait(double seconds)
    {
        for (var frames = (int)(seconds / Game.FrameSeconds); frames >= 0; frames--)
            Frame();
        WaitUntilPlaying();
    }

    private bool Tap(string name) => Sight.Find(name) is { } found && Tap(found);

    /// <summary>A real press, unless something covers the place or nothing can be pressed there.</summary>
    private bool Tap(SceneObject found)
    {
        if (!Sight.Reaches(found) || !Tarvello.Play.Player.TakesTaps(found) || Sight.PlaceOf(found) is not { } place)
            return false;
        Input.ReportPointer(place);
        Input.ReportButton(true);
        Frame();
        Frame();
        Input.ReportButton(false);
        Frame();
        Frame();
        return true;
    }

    /// <summary>Ends the process, whatever it is doing.</summary>
    private sealed class Crash : Exception;
}
