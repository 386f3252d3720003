/*
 * Checks how a call to the backend ends and what its answer changes, with a game played against a
 * ListeningServer whose answers the tests set. A test sends a request, lets game.Until wait for
 * its callback or for the task of AskAsync, and then compares what came back with the state kept
 * in GameManager and Timer. Null stands for no answer in both. Where a test sets the answer after
 * Play, the game has already started on the server's usual ones.
 */
namespace Tarvello.Tests;

/// <summary>Every call ends, in one way.</summary>
public sealed class AnswerTests
{
    private const double ServerTime = 1900000000;

    /// <summary>
    /// The alert is the odd case: its status is 200, but the callback stays silent and the awaited
    /// task gives null. A refusal with 403 still counts as an answer, while a page or a blank
    /// reaches the callback as null.
    /// </summary>
    public static TheoryData<string, object, bool, bool> Answers => new()
    {
        // What the server sends, whether a callback hears of it, and whether there is an answer.
        { "an answer", new { status = 200, data = "true", serverTimestamp = ServerTime }, true, true },
        { "a refusal", new { status = 403, error = "No", serverTimestamp = ServerTime }, true, true },
        { "an alert", new { status = 200, alert = "Sorry", serverTimestamp = ServerTime, user = new { UserId = "u1", NickName = "Ann" } }, false, false },
        { "a proxy's page", "<html>", true, false },
        { "nothing", " ", true, false },
    };

    [Theory]
    [MemberData(nameof(Answers))]
    public void ACallEndsOnceAndWhoAwaitsItGoesOn(string what, object answer, bool isHeard, bool hasAnswer)
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        server.Answer = _ => answer;
        var heard = new List<RequestResponse?>();
        var asked = new GetMailboxRequest(heard.Add).AskAsync();
        game.Until(() => asked.IsCompleted, $"After {what} the caller waits for ever.");
        // A second callback would come late, so the count is taken only after a little more time.
        game.Wait(0.2);
        Assert.Equal(isHeard ? 1 : 0, heard.Count);
        Assert.Equal((hasAnswer, hasAnswer), (heard is [not null], asked.Result != null));
        // Only the alert's row carries this name, and its user must not be taken over.
        Assert.NotEqual("Ann", GameManager.Backend.LoggedInUser!.NickName);
    }

    /// <summary>Somebody waits for these, so an alert counts as no answer.</summary>
    [Fact]
    public void ALogInThatGetsAnAlertAsksToTryAgain()
    {
        using var server = new ListeningServer { Answer = static route => route == "api/users/login" ? new { status = 200, alert = "Sorry" } : null };
        using var game = new PlayedGame { Server = server.Address };
        game.Start();
        game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "The loading screen stands still.");
    }

    [Fact]
    public void AServerThatSaysNothingCountsAsUnreachable()
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        using var silence = new ManualResetEventSlim();
        server.Answer = _ =>
        {
            // Holds the server's answer back until the test sets the event, so only the time limit
            // can end the call.
            silence.Wait();
            return null;
        };
        var heard = new List<RequestResponse?>();
        new NetworkManager { TimeLimit = TimeSpan.FromSeconds(0.2) }.Send(new GetMailboxRequest(heard.Add));
        game.Until(() => heard.Count > 0, "The call never ends.");
        // Lets the waiting answer go before the event is disposed, which happens first of the
        // three because it was declared last.
        silence.Set();
        Assert.Null(Assert.Single(heard));
    }

    /// <summary>
    /// With true the request fails when asked whether it needs a save, with false when asked for
    /// its parameters. Both must end the task with null rather than leave it open.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACallThatCantBeMadeCountsAsUnanswered(bool isSaved)
    {
        using var game = new PlayedGame().Play();
        var asked = new Unspeakable(isSaved).AskAsync();
        game.Until(() => asked.IsCompleted, "Somebody waits for it for ever.");
        Assert.Null(asked.Result);
    }

    [Fact]
    public void WhatAnAnswerCarriesIsInPlaceBeforeTheCallerSeesIt()
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        server.Answer = static _ => new
        {
            status = 403,
            serverTimestamp = ServerTime,
            user = new { UserId = "u1", NickName = "Ann" },
            eventsCalendar = new[] { new { Id = 3 } },
            hellMine = new { MineType = 2 },
            gluttony = new { InsertedSeconds = 9 },
        };
        (string, int, int, int)? seen = null;
        // The values are read inside the callback, since a look after it couldn't tell whether
        // they were there in time. If a read throws, seen stays null and the wait below fails.
        new GetMailboxRequest(_ =>
        {
            var backend = GameManager.Backend;
            seen = (backend.LoggedInUser!.NickName, backend.NewEvents.NewEventsCalendar.Data[0].Id, backend.HellMine.Data.MineType, backend.Gluttony.Data.InsertedSeconds);
        }).Send();
        game.Until(() => seen != null, "The call never ends.");
        Assert.Equal(("Ann", 3, 2, 9), seen);
        Assert.InRange(Timer.ServerTimestamp(), ServerTime, ServerTime + 5);

        // This answer has no timestamp, and the clock must go on from the last one instead of
        // being reset.
        server.Answer = static _ => new { status = 200, data = "" };
        var isAnswered = false;
        new GetMailboxRequest(_ => isAnswered = true).Send();
        game.Until(() => isAnswered, "The call never ends.");
        Assert.InRange(Timer.ServerTimestamp(), ServerTime, ServerTime + 5);
    }

    [Fact]
    public void NoRecordOfAnAnswerHarmsAnother()
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        var gems = GameManager.Pocket.Premium.Amount;
        var stamina = 0;
        // This handler throws at each answer, yet the user, the reward and newThing of the same
        // answer must still arrive.
        Carried.On<HellMineModel>("brokenThing", static _ => throw new InvalidOperationException("A screen fails over it."));
        Carried.On<UserModel>("newThing", thing => stamina = thing.Stamina);
        // Number orders the users: 8 replaces the name of 7 but keeps the Save and Stats it
        // doesn't carry itself, and 6 comes too late to change the user. The rewards count all the
        // same, 3 times 5 gems.
        Ask(new { Number = 7, NickName = "Ann", Save = "{}", Stats = "s" });
        Ask(new { Number = 8, NickName = "Eve" });
        Ask(new { Number = 6, NickName = "Old" });
        var user = GameManager.Backend.LoggedInUser!;
        Assert.Equal(("Eve", "{}", "s"), (user.NickName, user.Save, user.Stats));
        Assert.Equal((gems + 15, 4), (GameManager.Pocket.Premium.Amount, stamina));

        void Ask(object user)
        {
            server.AnswerCall = _ => new
            {
                status = 200,
                serverTimestamp = ServerTime,
                brokenThing = new { MineType = 2 },
                user,
                reward = new { Items = new[] { new { TemplateId = 3, Amount = 5 } } },
                newThing = new { Stamina = 4 },
            };
            var asked = new GetMailboxRequest().AskAsync();
            game.Until(() => asked.IsCompleted, "The call never ends.");
            // Any further call that got this answer would add another 5 gems and spoil the sum.
            server.AnswerCall = static _ => null;
        }
    }

    [Fact]
    public void AConfigurationIsAnsweredFromTheDeviceAndFetchedOnceInFiveMinutes()
    {
        using var server = new ListeningServer
        {
            Answer = static route => route == "api/configs/getConfig"
                ? new { status = 200, data = "{\"CraftsUnlockLevel\":6}", serverTimestamp = 1800000000.0 }
                : null,
        };
        using var game = new PlayedGame { Server = server.Address }.Play();
        server.Calls.Clear();
        Assert.Equal(6, Ask()!.CraftsUnlockLevel);
        Assert.DoesNotContain(server.Calls, static call => call.Address.Contains("getConfig"));

        // One second past the five minutes: the old value is still given at once, and a single
        // fetch follows it.
        game.Clock.Advance(301);
        Assert.Equal(6, Ask()!.CraftsUnlockLevel);
        game.Wait(0.2);
        Assert.Single(server.Calls, static call => call.Address.Contains("getConfig"));

        // Returns what the callback has set by the time GetConfiguration returns; an answer that
        // came later would leave null here.
        static NetworkConfig? Ask()
        {
            NetworkConfig? answered = null;
            GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, config => answered = config);
            return answered;
        }
    }

    private sealed class Unspeakable(bool isSaved) : Request(null)
    {
        public override string Route() => "users/mailbox/get";

        public override Params? GetParams() => isSaved ? null : throw new InvalidOperationException("Nothing to say.");

        public override bool IsSaveRequired() => isSaved ? throw new InvalidOperationException("Nothing to save.") : false;
    }
}
