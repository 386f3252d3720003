/*
 * Carries out what a simulated player does in the running game and tells his ledger what each deed
 * should change. Steps gives a weighted table from which Play draws, and before each drawn step
 * LookAtWindows deals with what the game offers by itself. The usual path finds buttons that can
 * be pressed, hands the ledger a deed, taps, lets frames run and then withdraws the expectation. A
 * deed brings the player's own account, mine, up to what the game shows, seen, by the authored
 * rules, and returns the change of his Jules. The expectation must stand before the tap, because
 * the tap itself runs frames in which the ledger looks.
 */
using Engine;
using Tarvello.Play;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>All that the player can think of, and all that can happen to him.</summary>
internal sealed partial class Life
{
    private const int SpeedTicket = 88;
    private const double Year = 365 * 86400;

    /// <summary>So long what was played in an event can be claimed.</summary>
    private const double WeekAfterEvent = 7 * 86400;

    /// <summary>More of them would lead beyond the last level, where all incomes rise.</summary>
    private const double MostWatts = 4e8;

    /// <summary>
    /// The enum's names, not its numbers, are part of the button paths that Buy compares with.
    /// </summary>
    private static readonly string[] Families = [.. Authored.Beings.Select(static being => ((Family)being.Id).ToString())];

    /// <summary>
    /// Weights are relative: they add up to 216 here, so "play on" comes about once in eleven draws
    /// until the constructor makes some weights five times as great. Adding or moving an entry
    /// changes what a given seed plays. Some entries only arm something for later: a swallowed
    /// answer, a count of frames, or a crash once something is at stake. End clears the last two.
    /// </summary>
    private (int Weight, string Name, Action Do)[] Steps() =>
    [
        (20, "play on", () => Wait(_chance.NextDouble() * 40)),
        (4, "look away for some minutes", () => Pass(_chance.Next(1, 890))),
        (20, "buy beings", Buy),
        (20, "begin a research", () => Begin("Research", "Invent", "researching", Authored.Researches)),
        (14, "begin an eon", () => Begin("Eons", "Process", "evolving", Authored.Eons)),
        (8, "claim a quest", ClaimQuest),
        (12, "finish it for gems", () => Finish("Finish", ForGems)),
        (4, "finish it for a video", () => Finish("Watch Video", ForVideo)),
        (14, "claim a daily task", ClaimTask),
        (8, "open a daily chest", OpenChest),
        (5, "make a big bang", BigBang),
        (5, "save in the cloud", Upload),
        (4, "live in a guild", LiveInGuild),
        (4, "give", Give),
        (4, "open letters", OpenLetters),
        (4, "let a gift fly by", LetGiftFlyBy),
        (3, "use a boost", UseBoost),
        (4, "dig in the mine", Dig),
        (4, "feed the glutton", FeedGlutton),
        (4, "play a round in an event", PlayRound),
        (3, "lose the server's answers", () => _line.SwallowsAnswers = true),
        (5, "close and start again", () => Restart(isKilled: false)),
        (5, "crash", () => Restart(isKilled: true)),
        (8, "crash soon", () => _framesLeft = _chance.Next(3) == 0 ? _chance.Next(12) : _chance.Next(600)),
        (8, "crash with the next great thing", () => _isUnlucky = true),
        (3, "let the computer sleep", () => Pass(_chance.Next(900, 20_000))),
        (2, "set the clock forward", () => SetClock(_chance.Next(1, 100_000))),
        (2, "set the clock back", () => SetClock(-_chance.Next(1, 100_000))),
        (1, "live in another year", () => SetClock(Year * (_chance.Next(2) == 0 ? 1 : -1))),
        (3, "set the clock right", () => SetClock(-_clockError)),
        (3, "go to the other computer", ChangeDevice),
        (2, "play an older game", PlayOlderGame),
        (2, "play a newer game", () => Restart(isKilled: false, static device => device.Change(Changed(static save => save["Content"] = "before")))),
        (3, "find the save broken", FindSaveBroken),
        (1, "find the identity broken", FindIdentityBroken),
    ];

    /// <summary>
    /// Moves the clock without running a frame, so the game meets the whole jump at once in its
    /// next frame.
    /// </summary>
    private static void Pass(double seconds) => ((ManualClock)Time.Clock).Advance(seconds);

    private void SetClock(double seconds)
    {
        // Jumps add up, so setting the clock right is a jump by the negative sum: 5000 forward and
        // 2000 back leave 3000, and -3000 brings it to 0.
        _clockError += seconds;
        Pass(seconds);
        _rightSince = Sun;
        // Counts only where the server goes by his clock, and this method never takes it back. A
        // single random jump stays below 100,000 seconds, far from the 604,800 of a week, but a
        // jump of a year passes it in either direction.
        _hasLostYear |= _isServerHis && Math.Abs(seconds) > WeekAfterEvent;
    }

    /// <summary>Most players claim what they are offered at once; some let it stand.</summary>
    private void LookAtWindows()
    {
        if (Tap("New Eon/Continue"))
            Wait(0.5);
        Unwrap();
        ClaimPresent();
        ClaimFlyingGift();
        // One time in six the window stays, and a later step meets it again. The chance is drawn
        // before the search, so the draw is spent whether or not there is a window.
        if (_chance.Next(6) == 0 || Sight.Find("Welcome Back/Claim") is not { } claim)
            return;
        Wait(0.6);
        var isMore = _chance.Next(3) == 0 && Sight.Find("Welcome Back/Claim Four Times") != null;
        Ledger.Await("the claim", (mine, seen, before, _) =>
        {
            // A ticket stands for a video.
            if (isMore && seen["item 151"] < mine["item 151"])
                mine["item 151"]--;
            // While the game still holds unclaimed income the tap has not taken effect, so nothing
            // is expected yet.
            if (GameManager.Player.UnclaimedIncome > 0)
                return 0;
            // What little was left from before may count to either absence.
            var more = GameManager.Pocket.Jules.Amount - before.Jules - before.Unclaimed;
            // The larger claim adds about three times the best absence to the plain one. With 1000
            // unclaimed and a best absence of 1000, a rise of 4000 leaves 3000 over, which lies
            // within 2700 to 3300, and 4000 is expected. A rise of 3000 leaves 2000, is lifted to
            // 2700, and 3700 is expected, so the ledger is not simply told what it sees.
            return Math.Round(before.Unclaimed + (isMore ? Math.Clamp(more, 2.7 * before.BestAbsence, 3.3 * before.BestAbsence) : 0), MidpointRounding.ToEven);
        });
        if (Tap(isMore ? Sight.Find("Welcome Back/Claim Four Times")! : claim))
            Wait(isMore ? 6 : 0.6);
        // Another window may take its place for a while.
        if (Ledger.IsAwaiting && !GameMaster.PopupManager.IsAnythingOpened())
            throw new Difference("The window has gone, and nothing was claimed.");
        Ledger.Forgo();
    }

    /// <summary>What he got hangs in the light until he taps it. Boxes open.</summary>
    private void Unwrap()
    {
        // Each round taps one light. A light that cannot be tapped would be found again for ever,
        // hence the break.
        while (Sight.Find("Reward/Light/Dusk") is { } light)
        {
            Ledger.Await("what was in a box", static (mine, seen, _, now) =>
            {
                Ripening.OpenBoxes(mine, seen, now);
                return 0;
            });
            // Another window may cover it.
            if (!Tap(light))
                break;
            Wait(0.7);
        }

        // After a tap that failed, the expectation of that round still stands and has to be
        // withdrawn.
        Ledger.Forgo();
    }

    /// <summary>Opens the screen behind a button of the menu and answers with what can be pressed there.</summary>
    private List<SceneObject> Open(string screen, Func<SceneObject, bool> isMeant)
    {
        // The first look comes before any tap, as the screen may be open already. If the second
        // look fails too, its tap undoes the first one: a screen that was open without a fitting
        // button is closed and opened again.
        for (var tries = 0; tries < 2; tries++)
        {
            // The search covers the whole scene and not just the named screen, so isMeant has to
            // tell the button from others of the same name.
            var found = Sight.VisibleIn(Scenes.Root).Where(isMeant).Where(static one => Sight.Reaches(one) && Tarvello.Play.Player.TakesTaps(one)).ToList();
            if (found.Count > 0)
                return found;
            // The button of the screen that is open closes it.
            Tap($"Row/{screen}");
            Wait(0.5);
        }

        return [];
    }

    /// <summary>
    /// The deed can be met during the four frames of the tap or during the patience after it. What
    /// has not come by then is no longer expected.
    /// </summary>
    private void Act(string name, SceneObject button, Deed deed, double patience = 0.1)
    {
        Ledger.Await(name, deed);
        if (Tap(button))
            Wait(patience);
        Ledger.Forgo();
    }

    private void Buy()
    {
        var buttons = Open("World", static one => Families.Any(family => one.IsNamed($"{family}/Buy")));
        if (buttons.Count == 0)
            return;
        // The mode may change how many one tap buys, which is why the deed reads the number from
        // what is seen.
        if (_chance.Next(4) == 0)
            Tap("Buy Mode");
        Act("the purchase", buttons[_chance.Next(buttons.Count)], static (mine, seen, before, now) =>
        {
            var cost = 0.0;
            foreach (var being in Authored.Beings)
            {
                var name = $"being {being.Id}";
                // The Jules paid only help to choose between two prices; they never become the
                // cost. If three more cost 118 counted from one number owned and 110 from the
                // other, a payment of 120 picks 118, and the ledger expects 118.
                var (more, paid) = (Math.Max(0, seen[name] - mine[name]), before.Jules - GameManager.Pocket.Jules.Amount);
                // Those that come by themselves in the same frame may have come before or after.
                cost += new[] { mine[name], before.Things[name] }.Select(owned => being.PriceOf(owned, more)).MinBy(price => Math.Abs(price - paid));
                mine.AddWatts(being.Watts * more, now);
                mine[name] += more;
            }

            return -cost;
        });
    }

    private void Begin(string screen, string button, string kind, Dictionary<int, Authored.Invention> all)
    {
        var buttons = Open(screen, one => one.Name == button);
        if (buttons.Count > 0)
        {
            Act($"the beginning of {kind}", buttons[_chance.Next(buttons.Count)], (mine, seen, _, now) =>
            {
                var ticket = $"item {SpeedTicket}";
                // A missing ticket shows that the thing was finished at once, so it never appears
                // as running and needs its own path.
                if (seen[ticket] < mine[ticket])
                {
                    mine[ticket]--;
                    return -BringAtOnce(mine, seen, now);
                }

                // Only the change from nothing running to something running is a beginning. The id
                // comes from what is seen, since the tapped button does not tell it, but the price
                // comes from the authored table.
                if (mine.Running(kind) != null || seen.Running(kind) is not var (id, _))
                    return 0;
                mine[$"{kind} {id} since"] = now;
                return -all[id].Price;
            });
        }
    }

    /// <summary>A speed ticket does what is quickly done anyway.</summary>
    private static double BringAtOnce(Belongings mine, Belongings seen, double now)
    {
        if (Authored.Eons.GetValueOrDefault((int)seen["eon"]) is { } eon && seen["eon"] != mine["eon"])
        {
            Ripening.BeginEon(mine, seen, eon, now);
            return eon.Price;
        }

        // Without a new eon it must have been a research; First throws if no research has risen
        // either.
        var research = Authored.Researches.Values.First(research => seen[$"research {research.Id}"] > mine[$"research {research.Id}"]);
        Ripening.Complete(mine, research, now);
        return research.Price;
    }

    private void ClaimQuest()
    {
        // Other screens have buttons named "Claim" too, so one counts only if it lies within a
        // quest, and golden quests are left out.
        var buttons = Open("Quests", static one => one.Name == "Claim" && QuestOf(one) is { IsGolden: false });
        if (buttons.Count == 0)
            return;
        Act("the reward of a quest", buttons[_chance.Next(buttons.Count)], static (mine, seen, _, now) =>
        {
            var jules = 0.0;
            // Jules are summed up and returned, as the ledger takes money from the result of a
            // deed; all other things go straight into the account. The number after the space in
            // the name is the quest's id.
            foreach (var name in seen.QuestsBeyond(mine))
            {
                mine[name] = 1;
                foreach (var (item, amount) in Authored.Quests[int.Parse(name.Split(' ')[1])])
                {
                    if (item == Authored.Jules)
                        jules += amount;
                    else
                        mine.Receive(item, amount, seen, now);
                }
            }

            return jules;
        });
    }

    private static Quest? QuestOf(SceneObject? at)
    {
        // Climbs from the button towards the root until an object bears the translated name of a
        // quest. Null, or a climb past the root, gives null.
        for (; at != null; at = at.Parent)
        {
            if (GameManager.Quests.GetAll().Find(quest => quest.GetTranslatedName() == at.Name) is { } quest)
                return quest;
        }

        return null;
    }

    /// <summary>What runs need not wait for its time.</summary>
    private void Finish(string button, Deed deed)
    {
        // The screen is drawn blindly, so there may be nothing to finish on it. The deed is not
        // told which one was opened and looks at both kinds.
        var buttons = Open(_chance.Next(2) == 0 ? "Research" : "Eons", one => one.Name == button);
        if (buttons.Count > 0)
            Act("the end of waiting", buttons[0], deed, patience: button == "Finish" ? 0.1 : 7);
    }

    private static double ForGems(Belongings mine, Belongings seen, Moment before, double now)
    {
        foreach (var (kind, all) in new[] { ("researching", Authored.Researches), ("evolving", Authored.Eons) })
        {
            // Finished means running in his account and no longer running in the game.
            if (mine.Running(kind) is not var (id, since) || seen.Running(kind) != null)
                continue;
            // Pays for the time left, in whole seconds rounded up: begun at 1000 and lasting 600,
            // it has 299.6 seconds left at 1300.4 and is priced as 300.
            mine["gems"] -= Authored.PriceOfTime(Math.Ceiling(since + all[id].Seconds - now));
            // A beginning one second after the epoch makes the whole duration lie in the past, so
            // the thing counts as ripe.
            mine[$"{kind} {id} since"] = 1;
            break;
        }

        return 0;
    }

    private static double ForVideo(Belongings mine, Belongings seen, Moment before, double now)
    {
        if (seen["item 151"] < mine["item 151"])
            mine["item 151"]--;
        foreach (var kind in new[] { "researching", "evolving" })
        {
            // Starts less than 100 seconds apart count as the same, so small deviations are not
            // taken for a video. If his account says 10,000 and the game 8,200, the video has
            // worked; if the game shows nothing running, it has finished the rest.
            if (mine.Running(kind) is not var (id, since) || seen.Running(kind) is var (_, same) && Math.Abs(same - since) < 100)
                continue;
            // A video is worth half an hour, booked as an earlier beginning.
            mine[$"{kind} {id} since"] = since - 1800;
            break;
        }

        return 0;
    }

    /// <summary>The calendar opens by itself, and closes whatever the server says. Who has closed it finds it behind the tasks of the day.</summary>
    private void ClaimPresent()
    {
        if (Sight.Find("Daily Calendar/Claim") is not { } claim)
            return;
        if (_chance.Next(6) == 0)
        {
            // The key has to be down for a frame, or the game would not see it pressed.
            Input.ReportKey(Key.Escape, true);
            Frame();
            Input.ReportKey(Key.Escape, false);
            Wait(0.6);
            return;
        }

        Wait(0.6);
        // Asked and not awaited, because the present hangs on the server's answer; no Forgo
        // follows, so the question outlives this method.
        Ledger.Ask("a present", static (mine, seen, _, now) =>
        {
            // The count of presents so far is the index of the next: with 0 he gets the first, and
            // the count becomes 1.
            var (item, amount) = Authored.Presents[(int)mine["presents"]++];
            mine.Receive(item, amount, seen, now);
            return 0;
        });
        if (Tap(claim))
            Wait(1);
        Unwrap();
    }

    /// <summary>What the tasks ask for takes most players a part of the day. This one is quick.</summary>
    private void ClaimTask()
    {
        foreach (var kind in Enum.GetValues<TaskType>())
        {
            if (_chance.Next(3) == 0)
                GameManager.Player.IncrementTaskProgress(kind, 1000);
        }

        var buttons = OpenDailyTasks(static one => one.Name == "Claim" && one.Parent?.Get<DailyTaskSlotBehaviour>() != null);
        if (buttons.Count == 0)
            return;
        Act("the claim of a task", buttons[_chance.Next(buttons.Count)], static (mine, seen, _, _) =>
        {
            // FirstOrDefault gives 0 when no task is new, so the pattern lets only ids above 0
            // through.
            if (Authored.Tasks.Keys.FirstOrDefault(id => seen[$"task {id}"] > mine[$"task {id}"]) is > 0 and var id)
                mine[$"task {id}"] = 1;
            return 0;
        });
    }

    /// <summary>While an event collects the chests, its answer brings what is in them, and may come a day later.</summary>
    private void OpenChest()
    {
        var chests = OpenDailyTasks(static one => one.Get<DailyMilestoneBehaviour>() != null);
        if (chests.Count == 0 || !Ledger.MayAsk())
            return;
        var chest = chests[_chance.Next(chests.Count)];
        var id = chest.Get<DailyMilestoneBehaviour>()!._dailyMilestoneId;
        // The day is noted before the tap, so that a late answer can be told from one of the same
        // day.
        var (things, day) = (Ledger.Last.Things, Ledger.Last.Things["tasks since"]);
        // A finished task counts 1 times its points: tasks of 20 and 30 make 50, enough for a
        // chest at 50 but not at 60. Otherwise the chest is tapped all the same, with nothing
        // expected from it.
        if (things[$"chest {id}"] == 0 && Authored.Tasks.Sum(task => things[$"task {task.Key}"] * task.Value) >= Authored.Chests[id].Points)
        {
            Ledger.Ask("a chest", (mine, seen, _, now) =>
            {
                // On a later day the tasks and chests have begun anew, so the chest must not be
                // marked as opened; its contents are still his.
                if (mine["tasks since"] == day)
                    mine[$"chest {id}"] = 1;
                foreach (var (item, amount) in Authored.Chests[id].Things)
                    mine.Receive(item, amount, seen, now);
                return 0;
            });
        }

        if (Tap(chest))
            Wait(0.1);
    }

    private List<SceneObject> OpenDailyTasks(Func<SceneObject, bool> isMeant)
    {
        if (!GameMaster.PopupManager.IsOpened(PopAbleType.DailyTasks))
        {
            Tap("Row/More");
            Wait(0.4);
            Tap("Shelf/Daily Tasks");
            Wait(0.6);
        }

        // Whoever closed the calendar must still find a way to his present here, so a missing
        // button ends the life.
        if (GameManager.DailyLoginCalendar.IsPresentWaiting && Sight.Find("Daily Tasks/Chests") != null && Sight.Find("Present") == null)
            throw new Difference("A present waits, and nothing leads to it.");
        if (_chance.Next(3) == 0 && Tap("Present"))
            Wait(0.6);

        return Sight.VisibleIn(Scenes.Root).Where(isMeant).Where(static one => Sight.Reaches(one) && Tarvello.Play.Player.TakesTaps(one)).ToList();
    }

    /// <summary>Late in life, since the next run begins with nothing but taps.</summary>
    private void BigBang()
    {
        // The diary also holds crashes and complaints, so 70 entries may be fewer than 70 steps.
        // Open stands last, so the menu is touched only when the other conditions hold.
        if (Diary.Count < 70 || Ledger.Last.Things["watts"] > MostWatts || Open("Big Bang", static one => one.IsNamed("Big Bang/Start")) is not [var start, ..])
            return;
        // Taken before the run ends and handed on in the finally block, so that a crash halfway
        // still leaves the old state among those the server may hold.
        var noted = Ledger.Note();
        try
        {
            Ledger.Await("the big bang", static (mine, seen, before, now) =>
            {
                // Experience is reckoned from the watts before EndRun changes the account.
                var experience = Math.Floor(mine["watts"] * Authored.Experience);
                // Two suns stand in the sky at each end of a week.
                var isDoubled = DateTime.UnixEpoch.AddSeconds(now - ClockError).DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday && seen["experience"] > mine["experience"] + experience;
                // Doubling needs both a weekend by the server's clock and a gain beyond the single
                // one. With 100 owned and 7 earned, seeing 114 on a Sunday books 14; seeing 107
                // books 7.
                mine["experience"] += isDoubled ? 2 * experience : experience;
                mine.EndRun();
                return -before.Jules;
            });
            if (Tap(start))
            {
                Wait(0.6);
                // Some quests may still have a reward for him.
                Tap("Question/Yes");
                Wait(5);
            }

            Ledger.Forgo();
        }
        finally
        {
            // The new run goes to the server by itself, if it can.
            MayBeHeld(noted);
        }
    }
}
