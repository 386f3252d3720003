/*
 * Drives guilds through a server process, from founding to the departure of the last member. One
 * test follows a guild's whole life, one sends a long table of forbidden calls and compares
 * everybody's state before and after, one lets members join, leave and donate at the same moment,
 * and two restart the server at later times to test waits and expiry. Players first join the
 * server, then found or enter a guild, and the results are read from the replies as well as from
 * what other members see afterwards.
 */
using TarvelLogic;

namespace Tarvello.Server.Tests.Guilds;

public sealed class GuildTests
{
    [Fact]
    public async Task AGuildLivesFromItsFoundingToItsEndAndAllAgree()
    {
        using var server = await ServerProcess.StartAsync();
        var (ann, bob, cid, dee) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"), await server.JoinAsync("Cid"), await server.JoinAsync("Dee"));
        // The name mixes Cyrillic, Latin and Chinese characters with digits, so that storing and
        // searching must cope with more than ASCII.
        var id = (await ann.FoundAsync("Дом of 恐龍 100")).Guild().GuildId;
        // The search finds part of a name and ignores case, beyond ASCII too: "ДОМ OF" meets "Дом
        // of".
        var found = Assert.Single((await bob.AskAsync("getGuildsByName/", "guildName", "ДОМ OF")).Guilds());
        Assert.Equal((id, "Ann", 1, 501, 511, 531), (found.GuildId, found.Leader!.NickName, found.MembersCount, found.EmblBg, found.FlagSymb, found.EmblFrame));
        // A percent sign is looked for as it stands. Were it taken as a wildcard, the guild would
        // be found.
        Assert.Empty((await bob.AskAsync("getGuildsByName/", "guildName", "%")).Guilds());

        Assert.Equal(["Ann", "Bob"], (await bob.AskAsync("join/", "guildId", id)).Guild().Names());
        // From here on nobody can simply join: Cid has to apply, and Dee is asked in by letter.
        Assert.Equal(ResponseStatus.Ok, (await ann.PostAsync("users/guilds/changeSettings/", ("settings", GuildWorld.Closed))).Status);
        Assert.Equal([id], (await cid.AskAsync("apply/", "guildId", id)).User!.GuildApplications);
        await ann.AskAsync("assignOfficerRole", "officerId", bob.UserId);
        // Bob sees the application because he is an officer by now, so the appointment has to come
        // before this step.
        Assert.Equal("Cid", Assert.Single((await bob.GuildAsync())!.PendingApplications).NickName);
        Assert.Equal(["Ann", "Bob", "Cid"], (await bob.AskAsync("acceptMember/", "userIdToAccept", cid.UserId)).Guild().Names());
        // Being accepted sets Cid's guild and clears his application. Both are read from one
        // login, which "is var user" names inside the expression.
        Assert.Equal((id, 0), (await cid.LogInAsync()) is var user ? (user.GuildId, user.GuildApplications.Count) : default);

        // A letter invites, and its answer ends it.
        Assert.Equal(ResponseStatus.Ok, (await bob.AskAsync("/users/mailbox/inviteToGuild/", "receiverId", dee.UserId)).Status);
        Assert.True((await dee.LogInAsync()).IsMailReceived);
        // One answer carries both sides: the user with his new guild, and the guild with its 4
        // members and without the invitation.
        var answer = await dee.GetAsync("/users/mailbox/acceptDeclineInvitation/", ("guildId", id), ("isAccepted", "True"));
        Assert.Equal(("true", id, 4), (answer.RawData, answer.User!.GuildId, answer.Guild!.Members.Count));
        Assert.Empty(answer.Guild.GuildInvitations);

        // A boosted donation is worth 5000 where a plain one gives 1000. The guild, its list of
        // donations and the member's own total must all agree on it.
        var guild = (await ann.DonateAsync(isExtra: true)).Guild();
        Assert.Equal((5000UL, 5000.0, true), (guild.Experience, guild.Donations[0].Exp, guild.Donations[0].IsBoosted));
        Assert.Equal(5000, guild.Members.Find(member => member.UserId == ann.UserId)!.DonatedExp);
        // Both skills are bought with what the donation has brought, so they must come after it.
        // Cid's plain donation then counts 1020 instead of 1000, which is 2 percent more.
        await ann.AskAsync("upgradeSkill/", "type", "1");
        await ann.AskAsync("upgradeSkill/", "type", "4");
        Assert.Equal(1020, (await cid.DonateAsync()).Guild().Donations[0].Exp);

        // Who kicks an officer must lead; who leaves as the leader leaves the guild to his officer.
        Assert.Equal(["Ann", "Bob", "Cid"], (await bob.AskAsync("kick/", "kickId", dee.UserId)).Guild().Names());
        Assert.Equal("", (await dee.LogInAsync()).GuildId);
        // Ann hands over the lead and stays as a plain member. When Cid leaves, Bob follows him as
        // the officer, so the list of officers is empty and 2 members are left.
        await ann.AskAsync("assignLeader/", "newLeaderId", cid.UserId);
        await cid.AskAsync("leave/");
        var rest = (await ann.GuildAsync())!;
        Assert.Equal((bob.UserId, 0, 2), (rest.Leader!.UserId, rest.GuildOfficerIds.Count, rest.Members.Count));
        // Now there is no officer to follow, and the lead falls to Ann, the last one there.
        await bob.AskAsync("leave/");
        Assert.Equal(ann.UserId, (await ann.GuildAsync())!.Leader!.UserId);
        // Deleting the last member's account must end the guild too: neither the search nor its id
        // finds it afterwards.
        ann.Token = await ann.SignInAsync();
        await ann.PostAsync("users/delete");
        Assert.Empty((await bob.AskAsync("getGuildsByName/", "guildName", "дом")).Guilds());
        Assert.NotEqual(ResponseStatus.Ok, (await bob.AskAsync("get", "guildId", id)).Status);
    }

    [Fact]
    public async Task WhatIsForbiddenChangesNothing()
    {
        using var server = await ServerProcess.StartAsync();
        var (leader, officer, member) = (await server.JoinAsync("Leader"), await server.JoinAsync("Officer"), await server.JoinAsync("Member"));
        var (stranger, neighbour, applicant) = (await server.JoinAsync("Stranger"), await server.JoinAsync("Neighbour"), await server.JoinAsync("Applicant"));
        var id = (await leader.FoundAsync("The guild")).Guild().GuildId;
        await officer.AskAsync("join", "guildId", id);
        await member.AskAsync("join", "guildId", id);
        await leader.AskAsync("assignOfficerRole", "officerId", officer.UserId);
        // Closing the guild makes the stranger's plain attempt to join one of the forbidden calls.
        // The officer and the member had to come in before.
        await leader.PostAsync("users/guilds/changeSettings", ("settings", """{"IsFreeToJoin":false,"MinLevel":0}"""));
        await applicant.AskAsync("apply", "guildId", id);
        // This guild is open, but asks for level 3. The stranger has only just joined the server,
        // so neither joining nor applying may succeed.
        var other = (await neighbour.FoundAsync("Next door", """{"IsFreeToJoin":true,"MinLevel":3}""")).Guild().GuildId;
        // The leader's one donation starts his wait, so each further donation in the table is
        // refused. The two upgrades after it use up what it brought, and a third one, of whatever
        // type, must fail.
        await leader.DonateAsync();
        await leader.AskAsync("upgradeSkill", "type", "5");
        await leader.AskAsync("upgradeSkill", "type", "5");
        // The state is taken after the last permitted call and before the first forbidden one. In
        // the table below a route may begin with "POST "; without it the call is a GET.
        var before = await StateAsync();

        (GameClient Who, string Route, (string, string)[] Fields)[] forbidden =
        [
            .. new[] { stranger, member, officer }.SelectMany(who => new (GameClient, string, (string, string)[])[]
            {
                (who, "assignLeader", [("newLeaderId", member.UserId)]),
                (who, "assignOfficerRole", [("officerId", member.UserId)]),
                (who, "removeOfficerRole", [("officerId", officer.UserId)]),
                (who, "POST changeName", [("chosenName", "My guild")]),
                (who, "POST changeDescription", [("description", "Mine now.")]),
                (who, "POST changeSettings", [("settings", GuildWorld.Open)]),
                (who, "POST newChangeFlag", [("emblem", GuildWorld.Emblem)]),
                (who, "upgradeSkill", [("type", "1")]),
                (who, "kick", [("kickId", leader.UserId)]),
            }),
            (neighbour, "assignLeader", [("newLeaderId", member.UserId)]),
            (neighbour, "assignOfficerRole", [("officerId", member.UserId)]),
            .. new[] { stranger, neighbour, member }.SelectMany(who => new (GameClient, string, (string, string)[])[]
            {
                (who, "acceptMember", [("userIdToAccept", applicant.UserId)]),
                (who, "kick", [("kickId", member.UserId)]),
                (who, "kick", [("kickId", officer.UserId)]),
            }),
            (stranger, "/users/mailbox/inviteToGuild", [("receiverId", applicant.UserId)]),
            (member, "/users/mailbox/inviteToGuild", [("receiverId", applicant.UserId)]),
            (member, "dismissMember", [("dismissId", applicant.UserId)]),
            (member, "changeTag", [("tag", "MINE")]),
            (member, "guildChangeAutoInviteSetting", [("value", "False")]),
            (officer, "kick", [("kickId", officer.UserId)]),
            (stranger, "join", [("guildId", id)]),
            (stranger, "join", [("guildId", other)]),
            (stranger, "join", [("guildId", "nowhere")]),
            (stranger, "apply", [("guildId", other)]),
            (stranger, "POST donate", [("isBoosted", "True")]),
            (neighbour, "join", [("guildId", id)]),
            (neighbour, "apply", [("guildId", id)]),
            (neighbour, "POST newCreate", [("guildName", "Second"), ("description", "Second"), ("settings", GuildWorld.Open), ("emblem", GuildWorld.Emblem), ("tag", "2")]),
            (leader, "POST donate", [("isBoosted", "False")]),
            (leader, "POST donate", [("isBoosted", "maybe")]),
            (leader, "POST donate", [("isBoosted", "False"), ("cooldownMod", "1E+300")]),
            (leader, "kick", [("kickId", leader.UserId)]),
            (leader, "kick", [("kickId", stranger.UserId)]),
            (leader, "acceptMember", [("userIdToAccept", stranger.UserId)]),
            (leader, "assignLeader", [("newLeaderId", stranger.UserId)]),
            (leader, "assignLeader", [("newLeaderId", leader.UserId)]),
            (leader, "assignOfficerRole", [("officerId", member.UserId)]),
            (leader, "assignOfficerRole", [("officerId", leader.UserId)]),
            (leader, "upgradeSkill", [("type", "5")]),
            (leader, "upgradeSkill", [("type", "1")]),
            (leader, "upgradeSkill", [("type", "7")]),
            (leader, "upgradeSkill", [("type", "-1")]),
            (leader, "POST changeName", [("chosenName", "ab")]),
            (leader, "POST changeName", [("chosenName", "    ")]),
            (leader, "POST changeName", [("chosenName", new string('a', 26))]),
            (leader, "POST changeName", [("chosenName", "<b>bold</b>")]),
            (leader, "POST changeName", [("chosenName", "turned\u202e")]),
            (leader, "POST changeDescription", [("description", new string('a', 300))]),
            (leader, "POST changeSettings", [("settings", "null")]),
            (leader, "POST changeSettings", [("settings", "[]")]),
            (leader, "POST changeSettings", [("settings", """{"IsFreeToJoin":true,"MinLevel":99999999999}""")]),
            (leader, "POST changeSettings", [("settings", """{"IsFreeToJoin":true,"MinLevel":-1}""")]),
            (leader, "POST newChangeFlag", [("emblem", "null")]),
            (leader, "POST newChangeFlag", [("emblem", """{"B":502,"S":511,"F":531}""")]),
            (leader, "POST newChangeFlag", [("emblem", """{"B":511,"S":511,"F":531}""")]),
            (leader, "changeTag", [("tag", "")]),
            (leader, "changeTag", [("tag", "1234567")]),
            (leader, "changeTag", [("tag", "<b>")]),
            (leader, "/users/mailbox/inviteToGuild", [("receiverId", member.UserId)]),
            (leader, "/users/mailbox/inviteToGuild", [("receiverId", "nobody")]),
        ];
        foreach (var (who, route, fields) in forbidden)
        {
            // The last word is the name: "POST changeName" becomes "users/guilds/changeName". A
            // name with a slash, such as "/users/mailbox/inviteToGuild", is already a whole path
            // and stays as it is.
            var path = route.Split(' ')[^1] is var name && name.Contains('/') ? name : "users/guilds/" + name;
            var reply = await (route.StartsWith("POST") ? who.PostAsync(path, fields) : who.GetAsync(path, fields));
            Assert.True(reply is { Status: not ResponseStatus.Ok, Error.Length: > 0, Alert: null, Reward: null }, $"{route} {string.Join(' ', fields)}: {reply.Status}");
            // A misspelt route would be refused as well and seem to pass. So 404 and 405 count as
            // a proper refusal only where the call names a guild or a player that doesn't exist.
            Assert.True((int)reply.Status is not (404 or 405) || fields.Exists("nowhere", "nobody"), route + " is no call.");
        }
        // This call stands outside the table because it reports "false" in its raw data: the
        // stranger holds no invitation that he could accept.
        Assert.Equal("false", (await stranger.GetAsync("/users/mailbox/acceptDeclineInvitation", ("guildId", id), ("isAccepted", "True"))).RawData);
        Assert.Equal(before, await StateAsync());

        async Task<string> StateAsync()
        {
            var states = new List<string>();
            foreach (var player in new[] { leader, officer, member, stranger, neighbour, applicant })
            {
                var user = await player.LogInAsync();
                // The guild is read through each player, so a change that only one of them can see
                // is noticed too. The mail flag would betray a letter sent in spite of the
                // refusal.
                states.Add(Json.Write(new { user.GuildId, user.GuildApplications, user.DonatedExp, user.IsMailReceived, Guild = await player.GuildAsync() }));
            }
            return string.Join('\n', states);
        }
    }

    [Fact]
    public async Task OnlyOneGetsTheLastPlaceAndNobodyLosesHisGuild()
    {
        using var server = await ServerProcess.StartAsync();
        var leader = await server.JoinAsync("Leader");
        var id = (await leader.FoundAsync("Crowded")).Guild().GuildId;
        var guests = new List<GameClient>();
        for (var i = 0; i < 12; i++)
            guests.Add(await server.JoinAsync($"Guest{i}"));
        var replies = await Task.WhenAll(guests.Select(guest => guest.AskAsync("join", "guildId", id)));
        // The guild has room for 4. The leader holds one place, so 3 of the 12 guests get in,
        // however their calls overlap.
        Assert.Equal(3, replies.Count(reply => reply.Status == ResponseStatus.Ok));
        Assert.All(replies.Where(reply => reply.Status != ResponseStatus.Ok), reply => Assert.Equal("", reply.User!.GuildId));

        // Whoever is made leader while he leaves: somebody who is there leads, and all see the same one.
        var inside = guests.Where((_, i) => replies[i].Status == ResponseStatus.Ok).ToList();
        // The server may take these three calls in any order. Whichever comes first, the old
        // leader and the chosen one are both gone in the end, and the lead must have gone to one
        // of the two who stay.
        await Task.WhenAll(leader.AskAsync("assignLeader", "newLeaderId", inside[0].UserId), inside[0].AskAsync("leave"), leader.AskAsync("leave"));
        var seen = await Task.WhenAll(inside[1..].Select(member => member.GuildAsync()));
        Assert.All(seen, guild => Assert.Contains(guild!.Leader!.UserId, inside[1..].Select(member => member.UserId)));
        Assert.Single(seen.Select(guild => guild!.Leader!.UserId).Distinct());
        Assert.All(seen, guild => Assert.Equal(2, guild!.Members.Count));

        // The same donation twice at once counts once; asked for again it is the same answer.
        inside[1].RequestId = "donation";
        var gifts = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => inside[1].DonateAsync()));
        Assert.All(gifts, gift => Assert.Equal(1000UL, gift.Guild().Experience));
        // Without an id the calls are separate donations. Then the wait decides: one of
        // inside[2]'s four is accepted, the others are refused, and the guild ends at 2000.
        inside[1].RequestId = null;
        var hurried = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => inside[2].DonateAsync()));
        Assert.Single(hurried, gift => gift.Status == ResponseStatus.Ok);
        Assert.Equal(2000UL, (await inside[1].GuildAsync())!.Experience);
    }

    [Fact]
    public async Task NobodyWhoHasJustComeInheritsAGuildOrPestersAnybody()
    {
        using var server = await ServerProcess.StartAsync("2030-05-01T12:00:00Z");
        var (leader, old, stranger) = (await server.JoinAsync("Leader"), await server.JoinAsync("Old"), await server.JoinAsync("Stranger"));
        var id = (await leader.FoundAsync("The guild")).Guild().GuildId;
        await old.AskAsync("join", "guildId", id);
        // The stranger gets far more experience than the others, yet comes last. When the leader
        // leaves, the one who has been there longer must inherit.
        await stranger.SaveAsync("""{"Experience":1e12}""");
        await stranger.AskAsync("join", "guildId", id);
        await leader.AskAsync("leave");
        Assert.Equal(old.UserId, (await stranger.GuildAsync())!.Leader!.UserId);

        // Who is kicked comes back tomorrow, or when he is asked in.
        await old.AskAsync("kick", "kickId", stranger.UserId);
        // 409 is the HTTP status for a conflict. The guild is open, so it is the recent kick that
        // keeps him out.
        Assert.Equal(409, (int)(await stranger.AskAsync("join", "guildId", id)).Status);
        // Who says no is asked again tomorrow.
        await old.AskAsync("/users/mailbox/inviteToGuild", "receiverId", stranger.UserId);
        // Saying no is an answer that the server takes, hence "true".
        Assert.Equal("true", (await AnswerAsync("False")).RawData);
        // This invitation comes on the day of the refusal and leaves nothing to accept, so the yes
        // after it gives "false".
        await old.AskAsync("/users/mailbox/inviteToGuild", "receiverId", stranger.UserId);
        Assert.Equal("false", (await AnswerAsync("True")).RawData);
        // A day and ten minutes later an invitation gets through again, and this time it can be
        // accepted.
        await server.RestartAsync("2030-05-02T12:10:00Z");
        await old.AskAsync("/users/mailbox/inviteToGuild", "receiverId", stranger.UserId);
        Assert.Equal("true", (await AnswerAsync("True")).RawData);
        // The second kick starts the wait anew. After another day he can join without being asked,
        // which he could not do on the day of the first kick.
        await old.AskAsync("kick", "kickId", stranger.UserId);
        await server.RestartAsync("2030-05-03T12:20:00Z");
        Assert.Equal(ResponseStatus.Ok, (await stranger.AskAsync("join", "guildId", id)).Status);

        Task<RequestResponse> AnswerAsync(string isAccepted) => stranger.GetAsync("/users/mailbox/acceptDeclineInvitation", ("guildId", id), ("isAccepted", isAccepted));
    }

    [Fact]
    public async Task TimeHealsWhatItMay()
    {
        using var server = await ServerProcess.StartAsync("2030-05-01T12:00:00Z");
        var (ann, bob) = (await server.JoinAsync("Ann"), await server.JoinAsync("Bob"));
        var id = (await ann.FoundAsync("Patience", GuildWorld.Closed)).Guild().GuildId;
        await ann.DonateAsync();
        await ann.AskAsync("/users/mailbox/inviteToGuild", "receiverId", bob.UserId);
        // An hour and 50 minutes after the donation the next one is still refused; at two hours
        // and 10 minutes it is accepted. The wait must end between the two.
        await server.RestartAsync("2030-05-01T13:50:00Z");
        Assert.NotEqual(ResponseStatus.Ok, (await ann.DonateAsync()).Status);
        await server.RestartAsync("2030-05-01T14:10:00Z");
        Assert.Equal(ResponseStatus.Ok, (await ann.DonateAsync()).Status);
        // The invitation was sent three days and ten minutes ago and has expired. Accepting it
        // gives "false", and Bob must still be without a guild.
        await server.RestartAsync("2030-05-04T12:10:00Z");
        Assert.Equal("false", (await bob.GetAsync("/users/mailbox/acceptDeclineInvitation", ("guildId", id), ("isAccepted", "True"))).RawData);
        Assert.Equal("", (await bob.LogInAsync()).GuildId);
    }
}

file static class FieldExtensions
{
    /// <summary>
    /// Compares values, not names, and one match is enough: a call with "guildId" set to "nowhere"
    /// is found by Exists("nowhere", "nobody").
    /// </summary>
    public static bool Exists(this (string Name, string Value)[] fields, params string[] values) => fields.Any(field => values.Contains(field.Value));
}
