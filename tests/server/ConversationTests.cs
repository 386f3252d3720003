/*
 * Plays games against a running server through GameClient and checks the replies, mostly by
 * reading the state back with a second call. Most tests use one process that the class fixture
 * holds, so what they store stays there for the others, and the device names given to ConnectAsync
 * keep their accounts apart. The two tests that restart a server or need an empty one start their
 * own. State on the client steers a call: UserId and Token say who asks, RequestId marks a
 * repeated call, and IsKept and Settled govern how long its answer is held.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Tests;

/// <summary>What games say to the server, and what they must hear.</summary>
public sealed class ConversationTests(SharedServer shared) : IClassFixture<SharedServer>
{
    /// <summary>
    /// Belongs to the fixture, which outlives each test of the class: don't stop or restart it
    /// here, or the tests after it lose their server.
    /// </summary>
    private readonly ServerProcess _server = shared.Process;

    [Fact]
    public async Task AnUploadedSaveComesBackUnalteredAndOnlyWithTheLogIn()
    {
        // Uneven spaces, escaped quotes, an emoji and the signs &, + and % are there on purpose:
        // parsing and rewriting the save, or a slip in form encoding, would alter the text and
        // fail the comparison after the log-in.
        const string save = """{ "Timestamp": 1800000000.5,  "Experience":12.25, "Name":"Zoë \"<b>🦕</b>\" \\ &+%", "Far":{"Experience":-1} }""";
        var player = await GameClient.ConnectAsync(_server, "first");
        var fresh = await player.LogInAsync();
        // A new account answers with empty strings, not null. Null has another meaning, seen after
        // the renaming below.
        Assert.Equal((player.UserId, "", ""), (fresh.UserId, fresh.Save, fresh.NickName));
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/saveUser", ("save", save), ("stats", """{"Clicks":5}"""))).Status);

        var renamed = (await player.PostAsync("users/changeNick", ("nick", "First"))).User!;
        // Null here means "not sent": a reply to a small change leaves out the save and both
        // statistics, while the log-in below brings them, with "" for yesterday's because there
        // are none yet.
        Assert.Equal(("First", null, null, null), (renamed.NickName, renamed.Save, renamed.Stats, renamed.YesterdayStats));
        var loggedIn = await player.LogInAsync();
        // Logging in doesn't raise Number, so it still equals that of the renaming; the next
        // change must get a greater one.
        Assert.Equal((save, """{"Clicks":5}""", "", renamed.Number), (loggedIn.Save, loggedIn.Stats, loggedIn.YesterdayStats, loggedIn.Number));
        Assert.True((await player.PostAsync("users/changeNick", ("nick", "Second"))).User!.Number > renamed.Number);
        Assert.Equal(player.UserId, (await GameClient.ConnectAsync(_server, "first")).UserId);
    }

    [Fact]
    public async Task AnOlderUploadReplacesNothingAndHearsWhatIsHeld()
    {
        var player = await GameClient.ConnectAsync(_server, "late");
        var held = "";
        // Traced: 10.2 with number 4 loses to 10.0 with 5, since so small a gain doesn't outweigh
        // an older number. With number 6 it is stored. Then 9.0 fails despite its newer number 7,
        // and 11.0 wins despite number 1, being 0.8 ahead of the held 10.2.
        foreach (var (experience, number, isKept) in new[]
        {
            (10.0, 5, true), (10.2, 4, false), (10.2, 6, true), (9.0, 7, false), (11.0, 1, true),
        })
        {
            var save = $$"""{"Experience":{{experience}},"SaveNumber":{{number}}}""";
            // Moves on just where the upload should be stored, so after a refusal the comparisons
            // below still expect the earlier text.
            if (isKept)
                held = save;
            var reply = await player.SaveAsync(save);
            // A refusal is no error: the status is Ok both times, and RawData tells them apart.
            // The held save comes along after a refusal, while a stored one isn't echoed.
            Assert.Equal((ResponseStatus.Ok, isKept ? SaveAnswer.Stored : SaveAnswer.HeldIsFurther, isKept ? null : held), (reply.Status, reply.RawData, reply.User?.Save));
            Assert.Equal(held, (await player.LogInAsync()).Save);
        }
    }

    [Fact]
    public async Task PackagesOpenOnlyWhenTheyAreOwned()
    {
        var player = await GameClient.ConnectAsync(_server, "boxes");
        // The coupon puts two packages with id 200 into the inventory, the stock for both attempts
        // below.
        await player.GetAsync("users/getCoupon/", ("coupon", "TWOBOXES1"));

        // Three are asked for and two are there. The call must fail as a whole, not open the two,
        // which the count after the log-in shows.
        var refused = await player.PostAsync("/users/loots/open/", ("lootboxId", "200"), ("amount", "3"));
        Assert.NotEqual(ResponseStatus.Ok, refused.Status);
        Assert.Null(refused.Reward);
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[200]);

        var opened = await player.PostAsync("/users/loots/open/", ("lootboxId", "200"), ("amount", "2"));
        // ToDictionary throws on a repeated key, so the contents of both packages must arrive
        // summed up, with one entry for each item.
        var won = opened.Reward!.Items.ToDictionary(item => item.TemplateId, item => item.Amount);
        Assert.Equal(20, won[3]);
        Assert.InRange(won[201], 2, 4);
        // Compares the whole inventory: the used-up 200 has to vanish instead of staying with 0,
        // and the 20 of item 3 appear in the reward but not here.
        Assert.Equal(new Dictionary<int, double> { [201] = won[201] }, opened.User!.Inventory.ItemIdToAmount);
    }

    [Fact]
    public async Task ACouponPaysOnceEvenWhenTheAnswerIsLost()
    {
        var player = await GameClient.ConnectAsync(_server, "coupons");
        Assert.Equal("wrong", (await Redeem("WRONGCODE")).Status);
        // A fixed id turns the next two calls into one request sent twice, as a game does that
        // never heard the answer.
        player.RequestId = "a lost answer";
        Assert.Equal("ok", (await Redeem("TWOBOXES1")).Status);
        // Lower case makes no difference, and the repeated request hears "ok" with its 50 of item
        // 3 again. Under a new id the same code is "claimed".
        var again = await Redeem("twoboxes1");
        Assert.Equal(("ok", 50.0), (again.Status, again.Reward![3]));
        player.RequestId = "another try";
        Assert.Equal("claimed", (await Redeem("TWOBOXES1")).Status);
        // Two packages, not four: the repeated answer paid nothing out a second time.
        Assert.Equal(2, (await player.LogInAsync()).Inventory.ItemIdToAmount[200]);

        // A coupon's outcome and its reward travel as JSON inside RawData; the reply's own Reward
        // has to stay null. The status returned here is therefore the coupon's, not that of the
        // call.
        async Task<ReedemCode> Redeem(string code)
        {
            var reply = await player.GetAsync("users/getCoupon/", ("coupon", code));
            Assert.Null(reply.Reward);
            return JsonConvert.DeserializeObject<ReedemCode>(reply.RawData!)!;
        }
    }

    /// <summary>The game writes such a call down, and after a kill it asks again until it has saved what came of it.</summary>
    [Fact]
    public async Task TheAnswerToAKeptCallWaitsUntilTheGameHasSavedIt()
    {
        // Needs a process of its own because it is restarted halfway, which would disturb the
        // tests on the shared one.
        using var server = await ServerProcess.StartAsync();
        var player = await GameClient.ConnectAsync(server, "killed");
        (player.RequestId, player.IsKept) = ("opening", true);
        // Compared as raw text, so even an added or reordered field in this answer fails here.
        Assert.Equal("""{"Status":"wrong","Id":0}""", (await player.GetAsync("users/getCoupon", ("coupon", "WRONG"))).RawData);
        var refused = await player.PostAsync("users/loots/open", ("lootboxId", "200"), ("amount", "2"));
        Assert.NotEqual(ResponseStatus.Ok, refused.Status);
        // A different id, so that the coupon counts as a new call and leaves the refusal under
        // "opening" untouched.
        player.RequestId = "redeeming";
        await player.GetAsync("users/getCoupon", ("coupon", "TWOBOXES1"));
        // A refusal that the game may have shown stays one, although the packages are there now.
        player.RequestId = "opening";
        Assert.Equal(refused.Error, (await player.PostAsync("users/loots/open", ("lootboxId", "200"), ("amount", "2"))).Error);

        player.RequestId = "opening again";
        // Eight calls with one id at the same moment. The packages must be opened once, and all
        // eight must hear the same draw, although its amounts are random.
        var side = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => OpenAsync()));
        // The kept answer has to survive the end of the process, so it can't live in memory alone.
        await server.RestartAsync("2030-05-30T12:00:00Z");
        (player.RequestId, player.IsKept) = ("renaming", false);
        // Changes the account between the first answer and its repetition, to tell a stored reward
        // from a stored user.
        await player.PostAsync("users/changeNick", ("nick", "Later"));
        (player.RequestId, player.IsKept) = ("opening again", true);
        var late = await OpenAsync();
        Assert.All(side, reply => Assert.Equal(late.Reward!.Items.Select(item => item.Amount), reply.Reward!.Items.Select(item => item.Amount)));
        // The repeated reply joins the old reward with the account as it is now: the new name is
        // in it, and item 201 was added once, not eight times.
        Assert.Equal("Later", late.User!.NickName);
        Assert.Equal(late.Reward!.Items.Single(item => item.TemplateId == 201).Amount, late.User.Inventory.ItemIdToAmount[201]);

        (player.RequestId, player.IsKept, player.Settled) = (null, false, "opening again, unknown,,opening");
        // This log-in reports the ids as settled. The list has a space, an unknown id and an empty
        // entry, and none of them may keep "opening again" from being found.
        await player.LogInAsync();
        (player.RequestId, player.Settled) = ("opening again", null);
        // Once settled, the id no longer brings back the old answer. The call is judged afresh and
        // fails, as the packages are gone.
        Assert.NotEqual(ResponseStatus.Ok, (await OpenAsync()).Status);

        Task<RequestResponse> OpenAsync() => player.PostAsync("users/loots/open", ("lootboxId", "200"), ("amount", "2"));
    }

    [Fact]
    public async Task VipIsRegisteredOnceForEachPurchaseAndUnlocksFrames()
    {
        // In seconds, like VipValidity and the reply's Timestamp, with which it is added and
        // compared below.
        const double day = 86400;
        var player = await GameClient.ConnectAsync(_server, "vip");
        // Without a purchase waiting, VIP isn't granted, and frame 2 stays locked.
        Assert.Equal(ResponseStatus.Unauthorized, (await player.GetAsync("/users/setVip2/")).Status);
        Assert.NotEqual(ResponseStatus.Ok, (await player.PostAsync("/users/changeFrame/", ("frameId", "2"))).Status);

        await Buy("vip.starter");
        var start = (await player.GetAsync("/users/setVipStarterPack/")).User!.VipValidity;
        // Unsure whether it was heard, the game repeats it, also by the other route.
        Assert.Equal(start, (await player.GetAsync("/users/setVip2/")).User!.VipValidity);
        await Buy("vip.day");
        var reply = await player.GetAsync("/users/setVip2/");
        // The second purchase adds its day to the end of the first, not to the present time, so
        // nothing already paid for is lost.
        Assert.Equal(start + day, reply.User!.VipValidity);
        // The starter pack lasts a day too. The Timestamp is from a later reply, so slightly less
        // than 86400 remains; the test allows a minute for the calls between.
        Assert.InRange(start - reply.Timestamp, day - 60, day);

        // One at a time, whatever device asks; and the day's gift comes once.
        Assert.Equal((ResponseStatus)409, (await player.PostAsync("store/buy", ("productId", "vip.day"))).Status);
        // Single demands that the gift is one item, here 7 of it. The second request on the same
        // day succeeds without a reward.
        Assert.Equal(7, (await player.GetAsync("users/vipGift")).Reward!.Items.Single().Amount);
        Assert.Null((await player.GetAsync("users/vipGift")).Reward);
        Assert.Equal(2, (await player.PostAsync("/users/changeFrame/", ("frameId", "2"))).User!.Frame);

        // Insists on Ok, which is why the purchase that must be refused is posted directly above.
        async Task Buy(string product) => Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("store/buy", ("productId", product))).Status);
    }

    [Fact]
    public async Task ABoughtOfferDeliversItsServerItemsOnce()
    {
        var player = await GameClient.ConnectAsync(_server, "offers");
        Assert.Equal(ResponseStatus.Unauthorized, (await player.PostAsync("/users/offers/bought/", ("offerId", "25"))).Status);
        // What else the call says doesn't matter: a cheap product can't fetch the goods of a dear one.
        await player.PostAsync("store/buy", ("productId", "gems"), ("offerType", "7"), ("offerId", "25"));
        // The purchase of "gems" named offer 25 itself, yet it doesn't count for it: the product
        // decides, not the fields sent along.
        Assert.Equal(ResponseStatus.Unauthorized, (await player.PostAsync("/users/offers/bought/", ("offerId", "25"))).Status);
        await player.PostAsync("store/buy", ("productId", "party"));
        var reply = await player.PostAsync("/users/offers/bought/", ("offerId", "25"));
        Assert.Null(reply.Reward);
        // The goods go straight into the inventory, five of item 201, and Reward stays null.
        Assert.Equal(new Dictionary<int, double> { [201] = 5 }, reply.User!.Inventory.ItemIdToAmount);
        // The purchase is used up by its delivery. Unlike the repeated VIP call, a second request
        // is turned away.
        Assert.Equal(ResponseStatus.Unauthorized, (await player.PostAsync("/users/offers/bought/", ("offerId", "25"))).Status);
    }

    [Fact]
    public async Task OnlyTheOwnerDeletesAnAccountAndItStaysDeleted()
    {
        var owner = await GameClient.ConnectAsync(_server, "owner");
        var other = await GameClient.ConnectAsync(_server, "other");
        // Something to lose: the log-in after the refused deletions must still find this save.
        await owner.SaveAsync("""{"Experience":1}""");
        // No token, an empty one, an invented one, and a valid one that belongs to another player:
        // each must be refused without IsAccountDeleted, or the game would believe its account
        // gone.
        foreach (var token in new[] { null, "", "guess", await other.SignInAsync() })
        {
            owner.Token = token;
            var refused = await owner.PostAsync("/users/delete");
            Assert.Equal((ResponseStatus.Unauthorized, false), (refused.Status, refused.IsAccountDeleted));
        }
        Assert.NotEqual("", (await owner.LogInAsync()).Save);

        // A token may be seen by others, for example in the address of a page: without its device it opens nothing.
        var thief = new GameClient(_server, "thief") { Token = await owner.SignInAsync() };
        thief.UserId = (await thief.GetAsync("connectDevice")).RawData!;
        Assert.NotEqual(owner.UserId, thief.UserId);
        // Now the stranger shows both the owner's id and his token, and still fails because the
        // device is not the owner's.
        thief.UserId = owner.UserId;
        Assert.Equal(ResponseStatus.Unauthorized, (await thief.PostAsync("/users/delete")).Status);

        (owner.Token, owner.RequestId) = (await owner.SignInAsync(), "deletion");
        Assert.True((await owner.PostAsync("/users/delete")).IsAccountDeleted);
        // Same RequestId as before, so a game that missed the first answer hears the success
        // again, though the account no longer exists.
        Assert.True((await owner.PostAsync("/users/delete")).IsAccountDeleted);
        var late = await owner.GetAsync("users/login");
        Assert.Equal((ResponseStatus.Unauthorized, true), (late.Status, late.IsAccountDeleted));
        // With a new id the reply can't come from the finished deletion. The renaming must find
        // out for itself that the account is gone.
        owner.RequestId = "another";
        Assert.True((await owner.PostAsync("users/changeNick", ("nick", "Owner"))).IsAccountDeleted);
        // He still carries the owner's id, but his device never belonged to it, so he isn't told
        // of the deletion.
        Assert.False((await thief.GetAsync("users/login")).IsAccountDeleted);
        Assert.Equal("", (await other.GetAsync("/users/getSafeUser/", ("userToGet", owner.UserId))).RawData);
        // The device may start over, but under a new id: the deleted one isn't revived.
        Assert.NotEqual(owner.UserId, (await GameClient.ConnectAsync(_server, "owner")).UserId);
    }

    [Fact]
    public async Task AGameGoesOnWhenTheServerHasLostItsData()
    {
        var old = await GameClient.ConnectAsync(_server, "survivor");
        using var empty = await ServerProcess.StartAsync();
        // Ids are public: whoever comes first must not get the player's.
        var thief = new GameClient(empty, "thief") { UserId = old.UserId };
        Assert.Equal(ResponseStatus.Unauthorized, (await thief.GetAsync("users/login")).Status);
        // The empty server has never seen this device or id. What links the two must therefore
        // come with the call, and the player keeps his old id.
        var player = new GameClient(empty, "survivor") { UserId = old.UserId };
        Assert.Equal(old.UserId, (await player.LogInAsync()).UserId);
    }

    [Fact]
    public async Task OthersSeeTheProfileAndNothingMore()
    {
        var player = await GameClient.ConnectAsync(_server, "a secret device");
        var other = await GameClient.ConnectAsync(_server, "other device");
        await player.PostAsync("users/changeNick", ("nick", "Дино~1"));
        await player.PostAsync("users/changeAvatar", ("avatar", "36"));
        await player.PostAsync("users/saveUser", ("save", """{"Experience":150,"SelectedAge":33}"""), ("stats", """{"Clicks":5}"""));
        // Numbers may come with exponents. The huge modifier is cut to 5, which makes 10 × 0.5 ×
        // (1 + 5) = 30.
        var reported = await player.PostAsync("users/reportScore/", ("rankType", "experience"), ("score", "1E+3"), ("extraExpModifier", "1E+300"), ("powder", "10"));
        Assert.Equal(10 * 0.5 * (1 + 5), reported.User!.ExtraExperience);

        var text = (await other.GetAsync("/users/getSafeUsers/", ("usersToGet[]", player.UserId), ("usersToGet[]", "nobody"))).RawData!;
        // Single also shows that the unknown id "nobody" is left out, not answered with an empty
        // profile.
        var profile = Assert.Single(JsonConvert.DeserializeObject<List<SafeUserModel>>(text)!);
        // Experience is the reported score of 1000, not the 150 from the save.
        Assert.Equal(("Дино~1", 36, 1000.0, """{"Clicks":5}"""), (profile.NickName, profile.Avatar, profile.Experience, profile.Stats));
        Assert.DoesNotContain("SelectedAge", text);
        // Both device names contain this word, so a leaked one would be found in the text.
        Assert.DoesNotContain("device", text);
    }

    [Fact]
    public async Task ConfigurationsAreTheSharedFiles()
    {
        var player = await GameClient.ConnectAsync(_server, "configs");
        Assert.Equal("""{"Version":3,"LevelThresholds":[100,200],"ExperiencePerWatt":0.5}""", (await player.GetAsync("configs/getConfig/", ("configName", "Config"))).RawData);
        Assert.Equal("{}", (await player.GetAsync("remoteConfig")).RawData);
    }
}
