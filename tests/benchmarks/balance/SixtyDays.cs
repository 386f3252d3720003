using Tarvello.Tests;

namespace Tarvello.Benchmarks;

/// <summary>
/// One player's first sixty days, with the models and rules of the game. The clock jumps from one moment at which something can be
/// decided to the next, and over the nights at once, as they are for a player who closes the game.
/// </summary>
internal sealed class SixtyDays : IDisposable
{
    private const double Day = 86400;
    private const double LongestTick = 300;
    private const double SecondsOfVideo = 30;

    /// <summary>The first hours are looked at second by second.</summary>
    private const double Beginning = 7200;

    /// <summary>Who begins a run sits down to it.</summary>
    private const double BeginningOfRun = 600;

    private readonly ModelGame _game = ContentGame.CreateNew();
    private readonly Habit _habit;
    private readonly double _start;

    public SixtyDays(Habit habit, Difference difference, Patience patience)
    {
        _habit = habit;
        GameManager.RegisterNetworkManager(new ServerStandIn());
        if (difference != Difference.NoExtraLevels)
            _game.Login(new UserModel { UserId = "player" });
        if (difference == Difference.InGuild)
            GuildLife.Join();
        _start = (Math.Ceiling(ModelGame.Start / Day) * Day) + (habit.Visits[0].Hour * 3600);
        _game.Clock.Advance(_start - Timer.Timestamp());
        _game.Player.Timestamp = _start;
        Diary.Begin();
        Gamer = new Gamer(habit, difference, patience, Diary);
    }

    public Diary Diary { get; } = new();

    public Gamer Gamer { get; }

    /// <summary>Whoever has not seen the last eon by then plays on until he does, or until this day.</summary>
    public Diary Play(int lastDay)
    {
        for (var day = 0; day < Diary.Days || (day < lastDay && !Diary.Eons.ContainsKey((int)AgeType.QuaternaryHolocene)); day++)
        {
            foreach (var (hour, minutes) in _habit.Visits)
            {
                var begin = _start + (day * Day) + ((hour - _habit.Visits[0].Hour) * 3600);
                if (begin > Timer.Timestamp())
                    ComeBack(begin);
                Gamer.Come();
                Stay(begin + (minutes * 60));
                Gamer.Leave();
            }
        }

        return Diary;
    }

    /// <param name="isDone">Asked at every decision; none is at the end only.</param>
    public void Stay(double end, Func<bool>? isDone = null)
    {
        while (Timer.Timestamp() < end)
        {
            Gamer.Decide();
            if (isDone?.Invoke() == true)
                return;
            var wait = Diary.SecondsPlayed < Beginning ? 1 : Math.Clamp(Gamer.SecondsToNextDecision(), 5, 60);
            if (_habit.MinutesBetweenLooks > 0 && Gamer.SecondsOfRun > BeginningOfRun)
                wait = _habit.MinutesBetweenLooks * 60;
            else if (Gamer.WatchVideo())
                wait = SecondsOfVideo;
            else
                Gamer.Tap(wait);
            Pass(Math.Min(wait, end - Timer.Timestamp()));
        }
    }

    public void Dispose() => _game.Dispose();

    private void ComeBack(double moment)
    {
        _game.Clock.Advance(moment - Timer.Timestamp());
        GameManager.CalculatePassiveIncome();
        if (GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var earned))
            Gamer.Claim(earned!);
        EventManager.OnGameStarted.Invoke();
        Tick();
    }

    private void Pass(double seconds)
    {
        Diary.SecondsPlayed += seconds;
        for (; seconds > 0; seconds -= LongestTick)
        {
            _game.Clock.Advance(Math.Min(seconds, LongestTick));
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
