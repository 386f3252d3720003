using Tarvello.Tests;

namespace Tarvello.Benchmarks;

/// <summary>What a player leaves out or takes on top.</summary>
[Flags]
internal enum Without
{
    Nothing = 0,
    Species = 1,
    Skills = 2,
    Trophies = 4,
    ExtraLevels = 8,
    Potions = 16,

    /// <summary>He takes every card and free offer instead.</summary>
    Modesty = 32,
}

/// <summary>
/// One player's first sixty days, with the models and rules of the game. The clock jumps from one moment at which something can be
/// decided to the next, and over the nights at once, as they are for a player who closes the game.
/// </summary>
internal sealed class SixtyDays : IDisposable
{
    private const double Day = 86400;
    private const double LongestStep = 300;

    /// <summary>The first hours are looked at second by second.</summary>
    private const double Beginning = 7200;

    private readonly ModelGame _game = ContentGame.CreateNew();
    private readonly Habit _habit;
    private readonly Gamer _gamer;
    private readonly double _start;

    public SixtyDays(Habit habit, Without without, Patience patience)
    {
        _habit = habit;
        GameManager.RegisterNetworkManager(new ServerStandIn());
        if (!without.HasFlag(Without.ExtraLevels))
            _game.Login(new UserModel { UserId = "player" });
        var midnight = Math.Floor(ModelGame.Start / Day) * Day + Day;
        _start = midnight + habit.Visits[0].Hour * 3600;
        _game.Clock.Advance(_start - Timer.Timestamp());
        _game.Player.Timestamp = _start;
        Diary = new Diary(_start);
        _gamer = new Gamer(without, patience, Diary);
    }

    public Diary Diary { get; }

    public Diary Play(double days)
    {
        for (var day = 0; day < days; day++)
        {
            foreach (var (hour, minutes) in _habit.Visits)
            {
                var begin = _start + day * Day + (hour - _habit.Visits[0].Hour) * 3600;
                if (begin > Timer.Timestamp())
                    ComeBack(begin);
                _gamer.Come();
                Stay(begin + minutes * 60);
                _gamer.Leave();
            }
        }

        return Diary;
    }

    public void Dispose() => _game.Dispose();

    private void ComeBack(double moment)
    {
        _game.Clock.Advance(moment - Timer.Timestamp());
        GameManager.CalculatePassiveIncome();
        if (GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var earned))
            _gamer.Claim(earned!);
        EventManager.OnGameStarted.Invoke();
        Tick();
    }

    private void Stay(double end)
    {
        while (Timer.Timestamp() < end)
        {
            _gamer.Decide();
            var now = Timer.Timestamp();
            var wait = Diary.SecondsPlayed < Beginning ? 1 : Math.Clamp(_gamer.SecondsToNextDecision(), 5, 60);
            if (_habit.MinutesBetweenLooks > 0 && _gamer.SecondsOfRun > 600)
                wait = _habit.MinutesBetweenLooks * 60;
            else
                _gamer.Tap(wait);
            Pass(Math.Min(wait, end - now));
        }
    }

    private void Pass(double seconds)
    {
        Diary.SecondsPlayed += seconds;
        for (; seconds > 0; seconds -= LongestStep)
        {
            _game.Clock.Advance(Math.Min(seconds, LongestStep));
            Tick();
        }
    }

    /// <summary>As the game does it, but for the save, which would take most of the time.</summary>
    private static void Tick()
    {
        EventManager.Loop.Invoke();
        GameManager.UpdatePocket();
        Features.Tick(Timer.Timestamp());
        GameManager.Player.Timestamp = Timer.Timestamp();
    }
}
