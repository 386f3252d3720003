/*
 * Breaks the line or kills the game at a chosen point of a call that gives something, then counts
 * what the player got and how often the server acted. GivingServer keeps an answer under its
 * request id until a later call names that id in its settled header, so a repeated call gives
 * nothing new as long as the game keeps the id. A fault is set before the call and lifted later.
 * The waits before the last assertions leave time for a second gift to show itself, and a kill
 * with a new start shows what really was saved.
 */
namespace Tarvello.Tests;

/// <summary>What the server gives arrives once, wherever the line breaks and whenever the game is killed.</summary>
public sealed class OpenCallsTests
{
    /// <summary>
    /// The premium currency's key in the reward of a coupon; the tests below write it out as "3".
    /// </summary>
    private const int Gems = 3;
    private const int Berries = 12;

    /// <summary>
    /// The text chooses the fault and is also searched for "leaps" and "killed". The first and the
    /// last case set nothing on the server, but the last one still goes through the kill below.
    /// </summary>
    [Theory]
    [InlineData("nothing goes wrong")]
    [InlineData("the call does not arrive")]
    [InlineData("the answer is lost")]
    [InlineData("the server is in trouble")]
    [InlineData("the clock leaps by a year before the answer")]
    [InlineData("the game is killed before the answer")]
    [InlineData("the game is killed before the save")]
    [InlineData("the game is killed after the save")]
    public void AGiftComesOnce(string fault)
    {
        // The gift comes in two ways that must both arrive once: 50 gems in the text of data and 2
        // berries in reward. With three dollar signs only the triple braces are filled in, so the
        // single braces of the JSON stay as they are.
        using var shop = new GivingServer("getCoupon", static () => new
        {
            status = 200,
            data = $$$"""{"Status":"ok","Id":1,"Reward":{"{{{Gems}}}":50}}""",
            reward = new { Items = new[] { new { TemplateId = Berries, Amount = 2 } } },
            serverTimestamp = 1800000000.0,
        });
        using var game = new PlayedGame { Server = shop.Address }.Play();
        var gems = GameManager.Pocket.Premium.Amount;
        switch (fault)
        {
            // The first two calls are dropped before the server acts, and the third one makes the
            // gift.
            case "the call does not arrive":
                shop.LostCalls = 2;
                break;
            // The server acts on the first call. The third one, if it bears the same id, gets the
            // answer that was kept; with a new id it would make a second gift.
            case "the answer is lost":
                shop.LostAnswers = 2;
                break;
            case "the server is in trouble":
                shop.Failures = 2;
                break;
            case "the clock leaps by a year before the answer":
            case "the game is killed before the answer":
                shop.LostAnswers = int.MaxValue;
                break;
            // BeforeAnswer runs just before the answer is handed over, so the game gets the gift
            // but can't save it.
            case "the game is killed before the save":
                // From here on nothing reaches the disk.
                shop.BeforeAnswer = static () => GameMaster.DontSaveOnAppExit = true;
                break;
        }

        var asked = new GetCouponRequest("FIRSTCELL").AskAsync();
        // While answers are still being lost the call may not end soon, so it is enough then that
        // the server has acted.
        game.Until(() => shop.Gifts > 0 && (asked.IsCompleted || shop.LostAnswers > 0), "The call never gets through.");
        if (fault.Contains("leaps"))
        {
            // The call has to end without an answer first. The clock then leaps by 31536000
            // seconds, and the answer gets through only after that, so the game must still be
            // asking a year later.
            game.Until(() => asked.IsCompleted, "The call never ends.");
            game.Clock.Advance(365 * 86400);
            game.Wait(2);
            shop.LostAnswers = 0;
        }

        if (fault.Contains("killed"))
        {
            // The faults are lifted between the kill and the new start, so the next game can fetch
            // what the last one lost.
            game.Kill();
            (shop.LostAnswers, shop.BeforeAnswer) = (0, null);
            game.Play();
        }

        game.Until(() => GameManager.Pocket.Premium.Amount > gems, $"The gift is lost when {fault}.");
        game.Wait(120);
        // The second kill shows that the gift had reached the disk, and that the next start
        // doesn't apply it again.
        game.Kill();
        game.Play();
        game.Wait(120);
        Assert.Equal((gems + 50, 2, 1), (GameManager.Pocket.Premium.Amount, GameManager.Player.GetInventory().GetAmount(Berries), shop.Gifts));
        // The server acted on one id, and the game has reported that same id as saved. After that
        // the player no longer needs to remember the call, so his list is empty.
        Assert.Equal(Assert.Single(shop.Known), Assert.Single(shop.Settled));
        Assert.True(GameManager.Player.AppliedCalls is null or []);
    }

    /// <summary>Nobody pays for a tap that was called failed, and impatient taps are one.</summary>
    [Theory]
    [InlineData("the calls are lost")]
    [InlineData("the answers are lost")]
    [InlineData("the answers are lost, and the game is started anew")]
    public void WhatWasToldToFollowFollowsOnceHoweverOftenHeTaps(string fault)
    {
        using var shop = new GivingServer("getCoupon", static () => new { status = 200, data = """{"Status":"ok","Id":1,"Reward":{"3":50}}""", serverTimestamp = 1800000000.0 });
        using var game = new PlayedGame { Server = shop.Address }.Play();
        var gems = GameManager.Pocket.Premium.Amount;
        var read = new List<string>();
        Listen();
        (shop.LostCalls, shop.LostAnswers) = fault.StartsWith("the calls", StringComparison.Ordinal) ? (int.MaxValue, 0) : (0, int.MaxValue);
        // All three taps end in a promise. If each had an id of its own, the server would have
        // acted three times in the cases with lost answers.
        for (var tap = 0; tap < 3; tap++)
        {
            var asked = new GetCouponRequest("FIRSTCELL").AskAsync();
            game.Until(() => asked.IsCompleted, "The call never ends.");
            Assert.Equal("ALERT_WILL_FOLLOW", read[^1]);
            if (!fault.Contains("anew"))
                continue;
            game.Restart(5);
            Listen();
        }

        (shop.LostCalls, shop.LostAnswers) = (0, 0);
        // Nobody taps any more, so it is the game itself that must send the call again.
        game.Until(() => GameManager.Pocket.Premium.Amount > gems, "What was promised does not come.", 4000);
        game.Wait(100);
        Assert.Equal((gems + 50, 1), (GameManager.Pocket.Premium.Amount, shop.Gifts));
        Assert.Contains("ALERT_HAS_FOLLOWED", read);

        // Registered again after a restart. Should the earlier handler still be there, a tag is
        // merely read twice, which neither the check of the last one nor the search minds.
        void Listen() => EventManager.OnAlert += alert => read.Add(alert.Tag);
    }

    /// <summary>
    /// Until there is an answer it is one call, whoever asks for it: he himself, the game for his earlier tap, or both. Once the answer is saved
    /// the server forgets it, and would act once more for who still asks.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(64)]
    public void HeTapsAgainWhileTheGameStillAsks(double seconds)
    {
        using var shop = new GivingServer("getCoupon",
            static () => new { status = 200, data = """{"Status":"ok","Id":1,"Reward":{"3":50}}""", serverTimestamp = 1800000000.0 }) { LostCalls = int.MaxValue };
        using var game = new PlayedGame { Server = shop.Address }.Play();
        var gems = GameManager.Pocket.Premium.Amount;
        _ = new GetCouponRequest("FIRSTCELL").AskAsync();
        game.Wait(seconds);
        _ = new GetCouponRequest("FIRSTCELL").AskAsync();
        game.Wait(8);
        shop.LostCalls = 0;
        // These calls carry the settled ids, and the server then drops the answer it kept. Should
        // one of the two askers still send the same id after that, the server would act anew and
        // Gifts would be 2.
        for (var call = 0; call < 60; call++)
        {
            // Any other call says which answers are saved.
            _ = new GetConfigRequest("any").AskAsync();
            game.Wait(1);
        }

        Assert.Equal((gems + 50, 1), (GameManager.Pocket.Premium.Amount, shop.Gifts));
    }

    /// <summary>A retry after which nobody is there to play must not be paid.</summary>
    [Fact]
    public void WhatIsWorthNothingLaterIsSentOnceMoreOnlyByAnotherTap()
    {
        using var shop = new GivingServer("minigameRetry", static () => new { status = 200, serverTimestamp = 1800000000.0 }) { LostCalls = int.MaxValue };
        using var game = new PlayedGame { Server = shop.Address }.Play();
        Ask(isAnswered: false);
        shop.LostCalls = 0;
        // The line is whole again, so a retry sent by the game itself would arrive in this time
        // and count as a gift.
        game.Wait(4000);
        Assert.Equal(0, shop.Gifts);
        Ask(isAnswered: true);
        Assert.Equal(1, shop.Gifts);

        void Ask(bool isAnswered)
        {
            var asked = new MinigameRetry(11) { Agreed = 10 }.AskAsync();
            game.Until(() => asked.IsCompleted, "The call never ends.");
            Assert.Equal(isAnswered, asked.Result != null);
        }
    }

    /// <summary>That one stays on the list for weeks, and once made all others wait longer and longer.</summary>
    [Fact]
    public void AnAbandonedRetryKeepsNothingElseWaiting()
    {
        var isCut = true;
        using var server = new ListeningServer();
        // This server remembers no ids: it gives the coupon's reward to whoever gets through once
        // isCut is false.
        server.AnswerCall = call => !call.Address.Contains("minigameRetry") && !call.Address.Contains("getCoupon") ? null
            : isCut ? "" : new { status = 200, data = """{"Status":"ok","Id":1,"Reward":{"3":50}}""", serverTimestamp = 1800000000.0 };
        using var game = new PlayedGame { Server = server.Address }.Play();
        var gems = GameManager.Pocket.Premium.Amount;
        Ask(new MinigameRetry(11) { Agreed = 10 });
        game.Wait(4000);
        Ask(new GetCouponRequest("FIRSTCELL"));
        isCut = false;
        // The abandoned retry has had 4000 seconds to lengthen its pauses. The coupon must still
        // come within 40, so it can't be waiting behind it.
        game.Wait(40);
        Assert.Equal(gems + 50, GameManager.Pocket.Premium.Amount);

        void Ask(Request request)
        {
            var asked = request.AskAsync();
            game.Until(() => asked.IsCompleted, "The call never ends.");
        }
    }

    [Fact]
    public void TheGamesOwnServerRedeemsACodeOnceThoughTheGameIsKilledMeanwhile()
    {
        using var game = new PlayedGame().Play();
        var gems = GameManager.Pocket.Premium.Amount;
        GameManager.Backend.Users.RedeemCoupon("FIRSTCELL");
        // Killed at once, without waiting for an answer, so the next start has to bring the gift.
        game.Kill();
        game.Play();
        game.Until(() => GameManager.Pocket.Premium.Amount > gems, "The gift is lost.");
        // The same code is entered anew after the gift has come, and must not give another 50.
        GameManager.Backend.Users.RedeemCoupon("FIRSTCELL");
        game.Wait(40);
        Assert.Equal(gems + 50, GameManager.Pocket.Premium.Amount);
    }
}
