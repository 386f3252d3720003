using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>The player does not own what he should.</summary>
internal sealed class Difference(string message) : Exception(message);

/// <summary>Something that the player does: it changes his list and answers with the Jules that it brings.</summary>
/// <param name="seen">What there is afterwards: how many were bought, or which of several things it was.</param>
internal delegate double Deed(Belongings mine, Belongings seen, Moment before, double now);

/// <summary>Something that only a server's answer brings.</summary>
/// <param name="Come">Hears of it.</param>
/// <param name="IsAnswered">Before that it can't have come.</param>
internal sealed record Question(string Name, Deed Do, Action? Come = null, Func<bool>? IsAnswered = null);

/// <summary>The player's whole property for as long as it stayed the same.</summary>
internal sealed record Moment(Belongings Things, double Jules, double Unclaimed, double Begin)
{
    /// <summary>What the best of the absences brought that are still to be claimed. Only that can be multiplied.</summary>
    public double BestAbsence { get; init; }

    /// <summary>By the device's clock, which may be set back.</summary>
    public double End { get; set; } = Begin;

    /// <summary>In seconds of play, which only grow.</summary>
    public double LastPlayed { get; set; }
}

/// <summary>
/// Keeps account of what one device's player owns, by the authors' numbers, and holds the game against it after every frame. It
/// remembers the moments to which a crash may lead back: half a minute of play, and nothing before the last rare and dear thing.
/// </summary>
internal sealed class Ledger
{
    private const double LongestLoss = 31;

    /// <summary>More would explain too much.</summary>
    private const int MostAsked = 4;

    /// <summary>What a crash may take back: it is cheap, and comes often.</summary>
    private static readonly string[] Cheap = ["being", "watts", "creating"];

    /// <summary>The frame in which it happened, and those in which the save is written.</summary>
    private const double SecondsUntilSaved = 5 / 60.0;

    private readonly List<Moment> _moments = [];
    private (string Name, Deed Do)? _awaited;
    private List<Moment> _noted = [];
    private double _played;
    private double _overdue;
    private bool _isAnswered;
    private (int Moment, double Played)? _dear;
    private (double Least, double Most, double Earned) _income;

    public Moment Last => _moments[^1];

    /// <summary>What is still to come from the server that he plays on. No other one can bring it.</summary>
    public List<Question> Asked { get; set; } = [];

    /// <summary>A crash may lead back to each of them.</summary>
    public Moment[] Possible => [.. _moments.Where(moment => moment.LastPlayed >= _played - LongestLoss)];

    /// <summary>How often what came about.</summary>
    public Dictionary<string, int> Deeds { get; } = [];

    /// <summary>Something rare and dear has come about in this frame, and is hardly saved yet.</summary>
    public bool IsAtStake => _dear?.Played == _played;

    public bool IsAwaiting => _awaited != null;

    /// <summary>Whoever has asked so often without an answer waits first.</summary>
    public bool MayAsk()
    {
        // No answer is missing any more, so the server has refused the rest.
        if (IsAllAnswered)
            Asked.Clear();
        return Asked.Count < MostAsked;
    }

    /// <summary>The game waits for nothing that it has asked the server for.</summary>
    public static bool IsAllAnswered => !OpenCalls.Any();

    /// <summary>What the game will ask this server for until it has an answer.</summary>
    public static IEnumerable<OpenCall> OpenCalls => GameManager.PlayerData.Load("open_calls", new List<OpenCall>())
        .Where(static call => call.Account == TarvelLogic.OpenCalls.Account && call.Keeping != TarvelLogic.Keeping.WhileWaited);

    /// <summary>The player is about to do something that must show soon, and once.</summary>
    public void Await(string name, Deed deed) => _awaited = (name, deed);

    /// <summary>
    /// The player is about to ask the server for something. It comes once and whole, as soon as an answer gets through, if need be at a
    /// later start, and is on the disk at once.
    /// </summary>
    /// <param name="isVague">It takes whatever is left when all others have had theirs.</param>
    public void Ask(string name, Deed deed, bool isVague = false) => Ask(new Question(name, deed), isVague);

    public void Ask(Question question, bool isVague) => Asked.Insert(isVague ? Asked.Count : 0, question);

    /// <summary>It may have come to nothing: a window came between, or the time was up.</summary>
    public void Forgo() => _awaited = null;

    /// <summary>Collects the moments from now on: one of them is on its way to the server.</summary>
    public List<Moment> Note() => _noted = [Last];

    /// <summary>After each frame of play.</summary>
    public void See(double frame)
    {
        _played += frame;
        var (seen, jules, unclaimed, now) = Look();
        var last = Last;
        var brought = 0.0;
        var things = last.Things;
        var isClaimed = unclaimed != last.Unclaimed;
        if (isClaimed || !things.IsSame(seen, now))
        {
            (things, brought) = Explain(last, seen, now, isClaimed) ?? throw new Difference($"""
                Nothing explains this; the player did: {_awaited?.Name ?? "nothing"}, and waits for: {string.Join(", ", Asked.Select(static asked => asked.Name))}
                {Describe(last.Things, seen, now)}
                unclaimed {last.Unclaimed}, now {unclaimed}
                """);
        }

        if (isClaimed && unclaimed != 0)
            throw new Difference($"{brought} Jules were claimed of {last.Unclaimed}, and {unclaimed} are left.");
        CheckOverdue(things, now, frame);

        var passed = Math.Max(0, now - last.End);
        var income = jules - last.Jules - brought;
        var tapped = last.Things.IsTapped(last.End) || things.IsTapped(now) ? double.PositiveInfinity : 0;
        var most = Earnings.Income(things, passed, last.End, isBoosted: true) + Earnings.Cycle(things, last.End) + tapped;
        if (income < -1 - (1e-9 * last.Jules) || income > most + 1 + (1e-9 * last.Jules))
            throw new Difference($"{income} Jules came within {passed} s, {most} at most are right.");
        _income.Least += Earnings.Income(last.Things, passed, now, isBoosted: false);
        _income.Most += Earnings.Income(things, passed, last.End, isBoosted: true) + tapped;
        _income.Earned += income;
        // What was under way has gone with the run, and so has what an absence earned in it.
        if (things["experience"] != last.Things["experience"])
        {
            _income = default;
            if (unclaimed > 0)
                throw new Difference($"{unclaimed} Jules of the last run wait in the next one.");
        }

        // A clock that leaps begins another moment: a save belongs to one side of the leap.
        if (ReferenceEquals(things, last.Things) && jules == last.Jules && now - last.End is >= 0 and < 60)
        {
            (last.End, last.LastPlayed) = (now, _played);
        }
        else
        {
            _moments.Add(new Moment(things, jules, unclaimed, now) { LastPlayed = _played, BestAbsence = last.BestAbsence });
            if (unclaimed != last.Unclaimed || things.Differences(last.Things, now).Any(IsDear))
                _dear = (_moments.Count - 1, _played);
            ForgetWhatWasBeforeAnswer();
        }

        if (_noted.Count > 0 && _noted[^1] != Last)
            _noted.Add(Last);
        Forget();
    }

    /// <summary>After each step: time has brought what it should.</summary>
    public void Settle()
    {
        _noted = [];
        MayAsk();
        var (least, most, earned) = _income;
        var slack = (2 * Earnings.Cycle(Last.Things, Last.End)) + (1e-8 * Last.Jules) + 10;
        _income = default;
        // What is left of a cycle when it pays is dropped: up to a tick.
        if (earned < (0.9 * least) - slack || earned > (1.001 * most) + slack)
            throw new Difference($"{earned} Jules were earned, between {least} and {most} are right.");
    }

    /// <summary>The game runs again after a load: what is there must be one of these moments, whole, with the income of the time since.</summary>
    /// <param name="isAnew">The process is new, so no cycle was under way.</param>
    public void ComeBack(IReadOnlyList<Moment> possible, bool isAnew)
    {
        _awaited = null;
        _income = default;
        var (seen, jules, unclaimed, now) = Look();
        for (var i = possible.Count - 1; i >= 0; i--)
        {
            var moment = possible[i];
            if (!Earnings.IsJustEarned(moment, jules, isAnew) || !Earnings.IsOfAbsence(moment, unclaimed, now))
                continue;
            if (Explain(moment, seen, now, isDeedDone: false) is not var (things, _))
                continue;
            if (isAnew && i < possible.Count - 1)
                Count("led back");
            // Until this one is saved, a crash leads back to where it came from.
            if (isAnew)
            {
                _moments.Clear();
                _moments.AddRange(possible.Select(former => former with { LastPlayed = _played }));
            }

            // A crash may have led back further than to the last moment that fits: then the absence was longer.
            var best = possible.Take(i + 1).Where(from => from == moment
                    || (Earnings.IsJustEarned(from, jules, isAnew) && Earnings.IsOfAbsence(from, unclaimed, now) && !from.Things.Differences(seen, now).Any(IsDear)))
                .Max(from => Math.Max(unclaimed - from.Unclaimed, Math.Min(from.BestAbsence, from.Unclaimed)));
            _moments.Add(new Moment(things, jules, unclaimed, now) { LastPlayed = _played, BestAbsence = best });
            _dear = (_moments.Count - 1, _played);
            ForgetWhatWasBeforeAnswer();
            return;
        }

        var nearest = possible.MinBy(moment => (moment.Things.Differences(seen, now).Count(), Math.Abs(unclaimed - moment.Unclaimed - Earnings.Absence(moment, now))))!;
        throw new Difference($"""
            None of {possible.Count} moments came back. From the nearest it differs in
            {Describe(nearest.Things, seen, now)}
            Jules {nearest.Jules}, now {jules}
            unclaimed {nearest.Unclaimed}, now {unclaimed}; {Earnings.Absence(nearest, now)} should have come in {now - nearest.End} s
            """);
    }

    private static (Belongings Things, double Jules, double Unclaimed, double Now) Look()
    {
        var now = Engine.Time.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0;
        return (Belongings.Seen(now), GameManager.Pocket.Jules.Amount, GameManager.Player.UnclaimedIncome, now);
    }

    /// <summary>What the player did, what the server has answered and what time has finished, in every combination that may meet in a frame.</summary>
    private (Belongings Things, double Jules)? Explain(Moment last, Belongings seen, double now, bool isDeedDone)
    {
        for (var answers = 0; answers < 1 << Asked.Count; answers++)
        {
            if (Asked.Where((asked, i) => (answers & (1 << i)) != 0 && asked.IsAnswered?.Invoke() == false).Any())
                continue;
            for (var mask = isDeedDone ? 1 : 0; mask < 32; mask += isDeedDone ? 2 : 1)
            {
                var mine = last.Things.WithoutEndedBoosts(last.End);
                var jules = 0.0;
                if ((mask & 16) != 0 && !Ripening.BeginDay(mine, seen))
                    continue;
                // First, since a purchase is all that there is more.
                if ((mask & 8) != 0 && !Ripening.Create(mine, now))
                    continue;
                if ((mask & 1) != 0)
                {
                    if (_awaited is not { } deed)
                        continue;
                    jules = deed.Do(mine, seen, last, now);
                }

                for (var i = 0; i < Asked.Count; i++)
                    jules += (answers & (1 << i)) != 0 ? Asked[i].Do(mine, seen, last, now) : 0;
                Ripening.BeginAnew(mine, seen, now);
                if (((mask & 2) != 0 && !Ripening.Research(mine, now)) || ((mask & 4) != 0 && !Ripening.Evolve(mine, seen, now)) || !mine.IsSame(seen, now))
                    continue;
                if (mine["presents"] > Life.MostPresents)
                    throw new Difference($"{mine["presents"]} presents came where there were {Life.MostPresents}.");
                CountAll(mask, answers);
                return (mine, jules);
            }
        }

        return null;
    }

    private void CountAll(int mask, int answers)
    {
        foreach (var (bit, name) in new[] { (2, "researched"), (4, "evolved"), (8, "created"), (16, "got new tasks") })
        {
            if ((mask & bit) != 0)
                Count(name);
        }

        if ((mask & 1) != 0)
        {
            Count(_awaited!.Value.Name);
            _awaited = null;
        }

        foreach (var come in Asked.Where((_, i) => (answers & (1 << i)) != 0).ToArray())
        {
            Count(come.Name);
            Asked.Remove(come);
            come.Come?.Invoke();
            _isAnswered = true;
        }
    }

    private void ForgetWhatWasBeforeAnswer()
    {
        if (!_isAnswered)
            return;
        _isAnswered = false;
        _moments.RemoveRange(0, _moments.Count - 1);
        _dear = null;
    }

    public void Count(string deed) => Deeds[deed] = Deeds.GetValueOrDefault(deed) + 1;

    /// <summary>The game looks once a second, and only while it runs.</summary>
    private void CheckOverdue(Belongings things, double now, double frame)
    {
        var isResearchDue = things.Running("researching") is var (research, since) && since + Authored.Researches[research].Seconds < now;
        var isEonDue = things.Running("evolving") is var (eon, began) && began + Authored.Eons[eon].Seconds < now;
        _overdue = isResearchDue || isEonDue ? _overdue + frame : 0;
        if (_overdue > 2)
            throw new Difference($"{(isResearchDue ? "The research" : "The eon")} does not end, although its time is up.");
    }

    private static string Describe(Belongings mine, Belongings seen, double now) => string.Join('\n', mine.Differences(seen, now));

    private static bool IsDear(string thing) => !Cheap.Any(cheap => thing.StartsWith(cheap, StringComparison.Ordinal));

    private void Forget()
    {
        if (_dear is var (moment, since) && _played - since >= SecondsUntilSaved)
        {
            _moments.RemoveRange(0, moment);
            _dear = null;
        }

        var old = _moments.FindIndex(moment => moment.LastPlayed >= _played - LongestLoss);
        if (old < 50)
            return;
        _moments.RemoveRange(0, old);
        if (_dear is var (later, at))
            _dear = (later - old, at);
    }
}
