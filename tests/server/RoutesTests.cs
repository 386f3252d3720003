/*
 * Checks what the server guarantees to any route: readers cannot write, parameters are checked,
 * changes are undone together, and periodic work runs once in each period. SampleFeature registers
 * small routes, a filler, a visit handler and two periodic jobs for this. The tests steer it
 * through Visit, IsMineBroken and the "fault" field, and read from Done which jobs ran. The
 * server, the clock and the log come from ServerOnAClock, and some tests stop the server and call
 * InitializeAsync again to restart it.
 */
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>What the author of a route can rely on, whatever he forgets.</summary>
public sealed class RoutesTests : ServerOnAClock
{
    /// <summary>
    /// One instance serves all starts of the server within a test, so Done goes on growing over
    /// restarts.
    /// </summary>
    private readonly SampleFeature _feature = new();

    /// <summary>
    /// Several tests provoke faults that the server writes to _log, so entries there are expected.
    /// </summary>
    private protected override bool MayComplain => true;

    private protected override ServerOptions Prepare(ServerOptions options) => options with { MoreFeatures = [_feature] };

    [Fact]
    public async Task AReaderThatTriesToWriteFailsLoudly()
    {
        var player = await JoinAsync();
        foreach (var route in new[] { "changes the player", "updates a table", "sets a live node" })
            Assert.Equal(ResponseStatus.Error, (await player.GetAsync("read/" + route.Replace(' ', '-'))).Status);
        // One entry for each of the three routes. The empty nickname below shows that "Eve" was
        // not stored either.
        Assert.Equal(3, _log.Count);
        Assert.Equal("", (await player.LogInAsync()).NickName);
    }

    /// <summary>
    /// The last value is the number the route got, or null for a refusal with status 400. Numbers
    /// such as 1e400 are beyond a double. A modifier is brought into its range of 0 to 0.9 where it
    /// can be, so -5 gives 0.0 and 1e400 gives 0.9, but NaN is refused.
    /// </summary>
    [Theory]
    [InlineData("json", "{\"Items\":[{\"TemplateId\":3,\"Amount\":1.5}]}", "1.5")]
    [InlineData("json", "", null)]
    [InlineData("json", "null", null)]
    [InlineData("json", "[]", null)]
    [InlineData("json", "5", null)]
    [InlineData("json", "{\"Items\":", null)]
    [InlineData("json", "{\"Items\":[null]}", null)]
    [InlineData("json", "{\"Items\":{}}", null)]
    [InlineData("json", "{\"Items\":[{\"TemplateId\":99999999999,\"Amount\":1}]}", null)]
    [InlineData("json", "{\"Items\":[{\"TemplateId\":3,\"Amount\":\"NaN\"}]}", null)]
    [InlineData("json", "{\"Items\":[{\"TemplateId\":3,\"Amount\":1e400}]}", null)]
    [InlineData("json", "{\"Items\":[{\"TemplateId\":3,\"Amount\":1}]}{}", null)]
    [InlineData("amount", "2.5", "2.5")]
    [InlineData("amount", "0", null)]
    [InlineData("amount", "-1", null)]
    [InlineData("amount", "1e400", null)]
    [InlineData("amount", "NaN", null)]
    [InlineData("modifier", "0.3", "0.3")]
    [InlineData("modifier", "", "0.0")]
    [InlineData("modifier", "-5", "0.0")]
    [InlineData("modifier", "1e400", "0.9")]
    [InlineData("modifier", "NaN", null)]
    [InlineData("wholes", "7", "7.0")]
    [InlineData("wholes", "7.5", null)]
    [InlineData("wholes", "", null)]
    public async Task ParametersAreSoundOrRefused(string kind, string text, string? heard)
    {
        // A list travels under "value[]", though the route asks for it as "value".
        var reply = await (await JoinAsync()).PostAsync("fields", ("kind", kind), (kind == "wholes" ? "value[]" : "value", text));
        Assert.Equal((heard == null ? 400 : 200, heard ?? ""), ((int)reply.Status, reply.RawData));
        // A refused parameter is the caller's mistake and must not reach the log.
        Assert.Empty(_log);
    }

    [Fact]
    public async Task WhatARouteChangesStandsOrFallsTogether()
    {
        var player = await JoinAsync();
        // The three ways to fail are a refusal thrown by the route, an unexpected exception, and a
        // filler that throws after the route has returned. After each, the nickname and the live
        // node must be as before, and no reward may be promised.
        foreach (var (fault, status) in new[] { ("refusal", 409), ("fault", 500), ("record", 500) })
        {
            var reply = await player.PostAsync("write", ("nick", "Bob"), ("fault", fault));
            Assert.Equal((status, null), ((int)reply.Status, reply.Reward));
            Assert.Equal("", (await player.LogInAsync()).NickName);
            Assert.False(_server.Live.At("GuildTags/g1").Exists);
        }
        // One unreadable record keeps nobody out.
        _feature.IsMineBroken = true;
        var user = await player.LogInAsync();
        Assert.Equal(player.UserId, user.UserId);
        _feature.IsMineBroken = false;

        Assert.Equal(5, (await player.PostAsync("write", ("nick", "Bob"), ("fault", ""))).Reward!.Items[0].Amount);
        // The live node holds JSON, hence the quotes within the string.
        Assert.Equal(("Bob", "\"Bob\""), ((await player.LogInAsync()).NickName, _server.Live.At("GuildTags/g1").Json));
    }

    [Fact]
    public async Task WhatIsDueComesWithTheNextCallEvenWhenThatIsRefused()
    {
        var player = await JoinAsync();
        // Acts only once, as the floor it sets stops it the next time. That makes it visible below
        // whether the change was stored.
        _feature.Visit = call =>
        {
            if (call.Player.User.MineFloor == 7)
                return;
            call.Player.User.MineFloor = 7;
            call.Carry(Carry.HellMine | Carry.User);
        };
        var reply = await player.PostAsync("write", ("nick", "Bob"), ("fault", "refusal"));
        // The route's own changes are refused, but those of the visit stay and come with the
        // answer. FinishTs is 7.0 because the filler copies MineFloor.
        Assert.Equal((409, 7, 7.0), ((int)reply.Status, reply.User!.MineFloor, reply.HellMine!.FinishTs));
        // No mine this time: the floor was still 7, so the handler returned early. Had the refusal
        // undone it, the mine would be carried again.
        Assert.Null((await player.PostAsync("fields", ("kind", "amount"), ("value", "1"))).HellMine);

        // A visit handler that throws must not spoil the call it comes with.
        _feature.Visit = _ => throw new InvalidOperationException();
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("fields", ("kind", "amount"), ("value", "1"))).Status);
    }

    [Fact]
    public async Task TheServersOwnWorkIsDoneOnceInEachPeriod()
    {
        // The first start does the work of the current day and week at once.
        Assert.Equal(["day", "week"], _feature.Done);
        _clock.Now = new DateTimeOffset(2026, 5, 5, 0, 0, 0, TimeSpan.Zero);
        // The first call of the day already finds it done.
        await JoinAsync();
        Assert.Equal(["day", "week", "day"], _feature.Done);

        // A restart within the same day repeats nothing, so what was done must be remembered
        // outside the process.
        await _server.StopAsync();
        _http.Dispose();
        await InitializeAsync();
        Assert.Equal(["day", "week", "day"], _feature.Done);
        await _server.StopAsync();
        _http.Dispose();
        // A week later the daily job runs once, not once for each day missed, and the weekly job
        // runs as well.
        _clock.Now = new DateTimeOffset(2026, 5, 12, 3, 0, 0, TimeSpan.Zero);
        await InitializeAsync();
        Assert.Equal(["day", "week", "day", "day", "week"], _feature.Done);
    }

    /// <summary>Started once with a wrong clock, it must not take this week's ranking from everybody. But one that was wrong until now must not stop the weeks.</summary>
    [Fact]
    public async Task AClockThatLiesBehindBeginsNothingAnewUntilAWholePeriodHasPassed()
    {
        var right = _clock.Now;
        // A clock far behind is reported in the log, and no job runs, neither now nor on the
        // return to the right time.
        await RestartAsync(new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero));
        Assert.Contains("2000-01-01", Assert.Single(_log));
        await RestartAsync(right);
        await RestartAsync(new DateTimeOffset(2001, 1, 1, 0, 0, 0, TimeSpan.Zero));
        await RestartAsync(right);
        Assert.Equal(["day", "week"], _feature.Done);

        // Now the other way round: the server has worked ten years ahead. Back at the right time
        // nothing runs at first, but a day later the daily job does and after seven days the
        // weekly one, instead of both waiting ten years.
        await RestartAsync(right.AddYears(10));
        _feature.Done.Clear();
        await RestartAsync(right);
        Assert.Empty(_feature.Done);
        await RestartAsync(right.AddDays(1));
        Assert.Equal(["day"], _feature.Done);
        await RestartAsync(right.AddDays(7));
        Assert.Equal(["day", "day", "week"], _feature.Done);

        async Task RestartAsync(DateTimeOffset time)
        {
            await _server.StopAsync();
            _http.Dispose();
            // The clock is set while the server is down, so that the start itself sees the new
            // time.
            _clock.Now = time;
            await InitializeAsync();
        }
    }

    [Fact]
    public async Task EventsAddUpWhatWasCountedOnTheirDays()
    {
        var player = await JoinAsync();
        // Counts on the 4th, twice on the 5th and on the 7th, each in the last second of the day.
        // Counted sums the 5th and 6th only, so two calls remain: 2 * 3 pots and 2 * 1 stamina.
        foreach (var day in new[] { 0, 1, 1, 3 })
        {
            _clock.Now = new DateTimeOffset(2026, 5, 4 + day, 23, 59, 59, TimeSpan.Zero);
            await player.PostAsync("count");
        }
        Assert.Equal("""[6,2]""", (await player.GetAsync("counted")).RawData);
    }

    [Fact]
    public async Task OnlyAccountsThatNobodyEverUsedAreRemoved()
    {
        var unused = await GameClient.ConnectAsync(() => _http, "unused");
        var renamed = await GameClient.ConnectAsync(() => _http, "renamed");
        var saved = await GameClient.ConnectAsync(() => _http, "saved");
        await renamed.PostAsync("users/changeNick", ("nick", "Ann"));
        await saved.SaveAsync("{}");
        _clock.Now += TimeSpan.FromDays(100);
        // This call on a later day also creates the account "device". The three that are left are
        // that one, the renamed and the saved.
        await JoinAsync();
        Assert.Equal(3, _server.Database.Read(store => store.Value<int>("select count(*) from users")));
        Assert.Equal(("Ann", "{}"), ((await renamed.LogInAsync()).NickName, (await saved.LogInAsync()).Save));
        // Should he come after all, he finds the same account.
        Assert.Equal(unused.UserId, (await unused.LogInAsync()).UserId);
    }

    [Fact]
    public async Task AFullDiskKeepsNobodyOut()
    {
        var player = await JoinAsync();
        await player.SaveAsync("""{"Experience":5}""");
        // Caps the SQLite database at its present number of pages, so a save of 100,000 characters
        // finds no room, just as on a full disk.
        _server.Database.Write((store, _) => { store.Value<long>($"pragma max_page_count = {store.Value<long>("pragma page_count")}"); });
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(ResponseStatus.Error, (await player.SaveAsync($$"""{"Experience":6,"Padding":"{{new string('x', 100_000)}}"}""")).Status);
            _clock.Now += TimeSpan.FromMinutes(5);
            // The failed save leaves the earlier one whole, and the player can still log in.
            Assert.Equal("""{"Experience":5}""", (await player.LogInAsync()).Save);
        }
        // Three failures, five minutes apart, make a single entry in the log.
        Assert.Single(_log);
    }

    /// <summary>
    /// The same device each time, so a second call within a test comes back to the same account.
    /// </summary>
    private Task<GameClient> JoinAsync() => GameClient.ConnectAsync(() => _http, "device");

    private sealed class SampleFeature : IFeature
    {
        public List<string> Done { get; } = [];
        public Action<Call>? Visit { get; set; }
        public bool IsMineBroken { get; set; }

        public void Map(Api api)
        {
            api.Get("read/changes-the-player", call => Do(() => call.Player.User.NickName = "Eve"), Access.PlayerReader);
            api.Get("read/updates-a-table", call => Do(() => call.Connection.Run("update users set number = 9")), Access.PlayerReader);
            api.Get("read/sets-a-live-node", call => Do(() => call.Live.Set(("GuildTags/g1", "EVE"))), Access.PlayerReader);
            api.Post("fields", ReadFields);
            api.Post("write", Write);
            api.Post("count", Count);
            api.Get("counted", Counted);
            // Throws when told to, or at floor -1, which Write sets to make an answer fail after
            // the route is done.
            api.Fill(Carry.HellMine, (call, envelope) =>
            {
                if (IsMineBroken || call.Player.User.MineFloor == -1)
                    throw new InvalidOperationException();
                envelope.HellMine = new HellMineModel { FinishTs = call.Player.User.MineFloor };
            });
            // Visit is looked up at each call, so a test can change it while the server runs.
            api.OnVisit(call => Visit?.Invoke(call));
            api.Each(Period.Day, "sample day", _ => Done.Add("day"));
            api.Each(Period.Week, "sample week", _ => Done.Add("week"));
        }

        private static Reply Do(Action action)
        {
            action();
            return new Reply();
        }

        /// <summary>
        /// All arms become double, which is why the whole number 7 is heard as "7.0".
        /// </summary>
        private static Reply ReadFields(Call call) => Reply.Of(call.Fields.Text("kind") switch
        {
            "json" => call.Fields.Json<RewardModel>("value", 1000).Items[0].Amount,
            "amount" => call.Fields.Amount("value"),
            "modifier" => call.Fields.Modifier("value", 0.9),
            _ => call.Fields.Wholes("value", 2)[0],
        });

        private static Reply Write(Call call)
        {
            // Both changes are made before any fault, so there is something to undo in each case.
            // "record" does not throw here: the reply carries HellMine, and the filler fails on
            // floor -1.
            var fault = call.Fields.Text("fault");
            call.Player.User.NickName = call.Fields.Text("nick");
            call.Live.Set(("GuildTags/g1", call.Player.User.NickName));
            if (fault == "record")
                call.Player.User.MineFloor = -1;
            if (fault == "refusal")
                throw Refusal.Conflict("No.");
            if (fault == "fault")
                throw new InvalidOperationException();
            return new Reply(Carry: Carry.HellMine, Reward: new RewardModel { Items = [new ItemAmountModel { TemplateId = 3, Amount = 5 }] });
        }

        private static Reply Count(Call call)
        {
            call.Count(EventCounter.CollectedExpPots, 3);
            call.Count(EventCounter.UsedStamina);
            return new Reply();
        }

        private static Reply Counted(Call call)
        {
            var start = new DateTimeOffset(2026, 5, 5, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
            // Two days of 86,400 seconds from the start of the 5th, so the 7th is outside.
            var sum = EventCounters.Between(call, start, start + 2 * 86400);
            return Reply.Of(new[] { sum.CollectedExpPots, sum.UsedStamina });
        }
    }
}
