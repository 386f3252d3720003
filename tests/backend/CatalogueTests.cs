/*
 * Sends each request in a table through a game that runs against a ListeningServer, and compares
 * the text of what arrived with the text in its row. The server's list of calls is cleared before
 * each request and read after its callback, so calls of earlier rows don't count. TextOf adds the
 * event to the text of a call, and Matches compares the result with the row, where a star leaves a
 * stretch open. Mistakes are gathered and reported together. At the end reflection finds public
 * request types that have no row, so a new request needs one here.
 */
namespace Tarvello.Tests;

/// <summary>Every call of the game against what reaches a real server.</summary>
public sealed class CatalogueTests
{
    /// <summary>
    /// Each row holds a function, so a request is made only when the test calls it, with the game
    /// already running. The expected text is the method and path, with the query or the body, then
    /// the eventId header if there is one. Spelling counts: a space is + in a body and %20 in a
    /// query, and a bool outside JSON is True or False except for insertIngredient, which writes
    /// true. An empty list of users leaves the query out.
    /// </summary>
    private static readonly (Func<Action<RequestResponse?>?, Request> Make, string Arrives)[] Calls =
    [
        (back => new ConnectDeviceRequest(back), "GET /api/connectDevice"),
        (back => new LoginRequest(back), "GET /api/users/login"),
        (back => new SavePlayerRequest("{\"Experience\":1}", back), "POST /api/users/saveUser save=%7B%22Experience%22%3A1%7D&stats=*&yesStats=*"),
        (back => new DeleteAccountUserRequest(back), "POST /api/users/delete"),
        (back => new UsersChangeNameRequest("Ann & Bo=", back), "POST /api/users/changeNick nick=Ann+%26+Bo%3D"),
        (back => new UsersChangeAvatarRequest(36, back), "POST /api/users/changeAvatar avatar=36"),
        (back => new ChangeFrameRequest(7, back), "POST /api/users/changeFrame frameId=7"),
        (back => new GetCouponRequest("A B&x=1", back), "GET /api/users/getCoupon/?coupon=A%20B%26x%3D1"),
        (back => new ClaimDailyLoginRewardRequest(back), "GET /api/users/claimDailyLogin"),
        (back => new BuyInStoreRequest("gems.handful", 1, OfferType.ShopOffer, back), "POST /api/store/buy productId=gems.handful&offerId=1&offerType=6"),
        (back => new ClaimVipGiftRequest(back), "GET /api/users/vipGift"),
        (back => new SetVipStatusRequest(back), "GET /api/users/setVip2"),
        (back => new SetVipStarterpackStatusRequest(back), "GET /api/users/setVipStarterPack"),
        (back => new ClaimSpecialOfferServerItems(25, back), "POST /api/users/offers/bought offerId=25"),
        (back => new LootboxesOpenLootRequest(3, 1.5e20, back), "POST /api/users/loots/open lootboxId=3&amount=1.5E%2B20"),
        (back => new GetConfigRequest("Config", back), "GET /api/configs/getConfig/?configName=Config"),

        (back => new GetProfileRequest("u2", back), "GET /api/users/getSafeUser/?userToGet=u2"),
        (back => new GetSafeUsersRequest(["u2", "u3"], back), "GET /api/users/getSafeUsers/?usersToGet[]=u2&usersToGet[]=u3"),
        (back => new GetSafeUsersRequest([], back), "GET /api/users/getSafeUsers/"),
        (back => new BlessFriendRequest("u2", back), "GET /api/users/blessFriend/?friendId=u2"),
        (back => new BlessAllFriendsRequest(back), "GET /api/users/blessFriends"),
        (back => new RemoveFriendRequest("u2", back), "GET /api/users/removeFriend/?friendId=u2"),
        (back => new ReportUserRequest("u2", back), "GET /api/users/newchat/report/?reportedUserId=u2"),
        (back => new ReportScoreRequest("experience", 0.1 + 0.2, 0.00005, 0, back), "POST /api/users/reportScore score=0.3&rankType=experience&extraExpModifier=5E-05&powder=0"),
        (back => new GetLeaderboardRequest("experience", back), "GET /api/leaderboards/getLeaderboard/?rankType=experience"),
        (back => new GetLeaderboardRequest("party", back, 0), "GET /api/leaderboards/getLeaderboard/?rankType=party&partySeason=0"),

        (back => new GetMailboxRequest(back), "GET /api/users/mailbox/get"),
        (back => new ClaimMailboxMessageRequest(4, back), "GET /api/users/mailbox/claimMessage/?number=4"),
        (back => new ClaimMuitipleMailboxGiftsRequest([1, 2], back), "GET /api/users/mailbox/claimMultipleMessages/?messages[]=1&messages[]=2"),
        (back => new SendGiftRequest("u2", Gift(), back), "POST /api/users/mailbox/sendGift receiverId=u2&itemIDs=%5B5%2C6%5D&itemAmounts=%5B3.0%2C4.0%5D"),
        (back => new SendGiftToAllRequest([Friend("u2"), Friend("u3")], Gift(), back), "POST /api/users/mailbox/sendGifts receivers=%5B%22u2%22%2C%22u3%22%5D&itemIDs=%5B5%2C6%5D&itemAmounts=%5B3.0%2C4.0%5D"),
        (back => new InviteFriendRequest("u2", back), "GET /api/users/mailbox/inviteUserToFriends/?receiverId=u2"),
        (back => new AcceptDeclineFriendInvitationRequest("u2", true, back), "GET /api/users/mailbox/acceptOrDeclineFriendInvitation/?friendId=u2&isAccepted=True"),
        (back => new SendGuildInvitationRequest("u2", back), "GET /api/users/mailbox/inviteToGuild/?receiverId=u2"),
        (back => new AcceptDeclineGuildInvitationMailboxRequest("g1", false, back), "GET /api/users/mailbox/acceptDeclineInvitation/?guildId=g1&isAccepted=False"),

        (back => new GetGuildRequest("g1", back), "GET /api/users/guilds/get/?guildId=g1"),
        (back => new GetGuildsListRequest(back, true, false), "GET /api/users/guilds/getGuilds/?withFull=True&mostExperiencedFirst=False"),
        (back => new GetGuildsByNameRequest("Æon", back), "GET /api/users/guilds/getGuildsByName/?guildName=%C3%86on"),
        (back => new CreateGuildRequest("N", "D", new GuildEmblemModel(), "T", new GuildSettingsModel { MinLevel = 5 }, back),
            "POST /api/users/guilds/newCreate guildName=N&description=D&settings=%7B%22IsFreeToJoin%22%3Afalse%2C%22MinLevel%22%3A5%7D&emblem=*&tag=T"),
        (back => new JoinGuildRequest("g1", back), "GET /api/users/guilds/join/?guildId=g1"),
        (back => new ApplyGuildRequest("g1", back), "GET /api/users/guilds/apply/?guildId=g1"),
        (back => new LeaveGuildRequest(back), "GET /api/users/guilds/leave"),
        (back => new AcceptMemberGuildRequest("u2", back), "GET /api/users/guilds/acceptMember/?userIdToAccept=u2"),
        (back => new DismissMemberGuildRequest("u2", back), "GET /api/users/guilds/dismissMember/?dismissId=u2"),
        (back => new KickMemberGuildRequest("u2", back), "GET /api/users/guilds/kick/?kickId=u2"),
        (back => new AssignNewGuildLeaderRequest("u2", back), "GET /api/users/guilds/assignLeader/?newLeaderId=u2"),
        (back => new AssignOfficerRoleRequest("u2", back), "GET /api/users/guilds/assignOfficerRole/?officerId=u2"),
        (back => new RemoveOfficerRoleRequest("u2", back), "GET /api/users/guilds/removeOfficerRole/?officerId=u2"),
        (back => new ChangeGuildNameRequest("N", back), "POST /api/users/guilds/changeName chosenName=N"),
        (back => new ChangeGuildDescriptionRequest("", back), "POST /api/users/guilds/changeDescription description="),
        (back => new ChangeGuildSettingsRequest(new GuildSettingsModel { IsFreeToJoin = true }, back), "POST /api/users/guilds/changeSettings settings=%7B%22IsFreeToJoin%22%3Atrue%2C%22MinLevel%22%3A0%7D"),
        (back => new ChangeGuildFlagRequest(new GuildEmblemModel(), back), "POST /api/users/guilds/newChangeFlag emblem=*"),
        (back => new SetGuildTagRequest("TAG", back), "GET /api/users/guilds/changeTag/?tag=TAG"),
        (back => new GuildChangeAutoInviteSettingRequest(true, back), "GET /api/users/guilds/guildChangeAutoInviteSetting/?value=True"),
        (back => new UpgradeGuildSkillRequest(GuildSkillType.PowderIncome, back), "GET /api/users/guilds/upgradeSkill/?type=3"),
        (back => new DonateGuildRequest(true, back), "POST /api/users/guilds/donate isBoosted=True"),
        (back => new SendGuildChatMessageRequest("hi", back), "POST /api/users/guilds/sendMessage message=hi"),
        (back => new RefreshGuildChatRequest(back), "GET /api/users/guilds/refreshChat"),
        (back => new OpenGuildPartyRequest(back), "GET /api/users/guilds/openGuildParty"),
        (back => new RefreshCurrentPartyRequest(back), "GET /api/users/guilds/refreshCurrentParty"),
        (back => new ClaimGuildPartyMilestoneRequest(2, back), "GET /api/users/guilds/claimMilestone/?milestoneId=2"),
        (back => new InsertIngredientRequest(5, 12, true, back), "POST /api/users/guilds/insertIngredient itemId=5&itemAmount=12&isBoosted=true"),
        (back => new BuyGuildOfferRequest(9, back), "GET /api/users/guildShop/buyOffer/?offerId=9"),

        (back => new HellMineGoDownRequest(3, 0.25, back), "GET /api/users/hellMineGoDown/?slotId=3&catalystDropModifier=0.25"),
        (back => new HellMinePerformActionRequest(3, 0.5, back), "GET /api/users/hellMineAction/?slotId=3&catalystDropModifier=0.5"),
        (back => new HellMineRefreshRequest(back), "GET /api/users/hellMineRefresh"),
        (back => new HellMineUseStaminaPotionRequest(back), "POST /api/users/useStaminaPotion"),
        (back => new CraftEnhanceStoneRequest(1, 2, back), "POST /api/users/enhance/craft stoneId=1&amount=2"),
        (back => new EnhanceSoulOfGodRequest(1, 2, 3, back), "POST /api/users/enhance/enhance stoneId=1&boosterId=2&enhanceSkillBooster=3"),
        (back => new SoulOfTheGodResetRequest(back), "GET /api/users/enhance/reset"),
        (back => new UsersGluttonyInsertRequest(4, 2.5, back), "POST /api/users/gluttony/insert itemId=4&amount=2"),
        (back => new UsersGluttonyInsertRequest(4, 3.5, back), "POST /api/users/gluttony/insert itemId=4&amount=4"),
        (back => new UsersGluttonyStartWorkingRequest(back), "POST /api/users/gluttony/startWorking"),
        (back => new UsersGluttonyClaimRequest(back), "POST /api/users/gluttony/claim"),

        (back => new BuyEventShopOfferRequest(11, 2, back), "GET /api/users/newEvents/buyShopOffer/?offerId=2 event 11"),
        (back => new CardEventOpenCardRequest(2, 11, back), "GET /api/users/newEvents/openCard/?cardId=2 event 11"),
        (back => new ClaimEventQuestRequest(2, 11, back), "GET /api/users/newEvents/claimEventQuest/?questId=2 event 11"),
        (back => new CraftEventItemRequest(2, 11, back), "POST /api/users/newEvents/craft craftId=2 event 11"),
        (back => new EventSpinRequest(11, 10, back), "GET /api/users/newEvents/spin/?amount=10&gems=0 event 11"),
        (back => new EventSpinVideoRequest(11, back), "GET /api/users/newEvents/spinVideo event 11"),
        (back => new FinishMiniGameRequest(11, true, 42, back), "GET /api/users/newEvents/reportScore/?score=42&double=True event 11"),
        (back => new GetCardsVideoRewardRequest(11, back), "GET /api/users/newEvents/cardsVideo event 11"),
        (back => new MinigameRetry(11, back), "GET /api/users/newEvents/minigameRetry event 11"),
        (back => new ReportEventItemCollectionRequest(11, back), "GET /api/users/newEvents/collectWorldItem event 11"),
        (back => new ResetCardsBoardRequest(11, back), "GET /api/users/newEvents/resetBoard event 11"),

        (back => new DailyTaskClaimedRequest(back), "GET /api/users/eventsProgress/dailyTaskClaimed"),
        (back => new DailyTaskMilestoneClaimedRequest(1, back), "GET /api/users/eventsProgress/claimDailyTaskMilestone/?milestoneId=1"),
        (back => new ExpPotionCollectedRequest(back), "GET /api/users/eventsProgress/expPotCollected"),
        (back => new StaminaPotCollectedRequest(back), "GET /api/users/eventsProgress/staminaPotCollected"),
        (back => new ClaimGuildPartyEventMilestoneRewardRequest(1, back), "GET /api/users/eventsProgress/claimGuildPartyMilestone/?milestoneId=1"),
        (back => new ClaimDailyQuestMilestoneRequest(1, back), "GET /api/users/events/claimeventdailyquest/?dailyIndex=1"),
    ];

    /// <summary>
    /// The rows also fix how numbers are written. A half goes to the even neighbour for gluttony,
    /// so 2.5 arrives as 2 and 3.5 as 4. The sum 0.1 + 0.2 is slightly more than 0.3 as a double,
    /// yet the score must arrive as 0.3. Very large and very small values keep an exponent, such as
    /// 1.5E+20, whose plus becomes %2B in the body, and 5E-05.
    /// </summary>
    [Fact]
    public void EveryCallReachesTheServerAsTheServerExpectsIt()
    {
        using var server = new ListeningServer();
        using var game = new PlayedGame { Server = server.Address }.Play();
        // Gives the exp header a value that needs an exponent; the check in the loop expects it as
        // 1E+20.
        GameManager.Player.Experience = 1e20;
        // Collects the mistakes instead of stopping at the first, so one run shows each row that
        // is wrong.
        var wrong = new List<string>();
        foreach (var (make, expected) in Calls)
        {
            // Calls from the row before could otherwise match, or be reported, in place of this
            // one.
            server.Calls.Clear();
            // Declared inside the loop, so a late callback of an earlier request sets its own
            // variable and can't end this wait.
            var isAnswered = false;
            var request = make(_ => isAnswered = true);
            request.Send();
            // The call is looked for in the server's list next, and before the callback it may not
            // have arrived there.
            game.Until(() => isAnswered, $"{request.GetType().Name} gets no answer.");
            // Some calls bring the player's save along.
            var arrived = server.Calls.FirstOrDefault(call => Matches(TextOf(call), expected)) ?? server.Calls.First();
            // If no call matched, arrived is simply the first one, which gives the message
            // something to show; this is why the match is tested again.
            if (!Matches(TextOf(arrived), expected))
                wrong.Add($"{request.GetType().Name}: {TextOf(arrived)}\n  expected: {expected}");
            if (request is not ConnectDeviceRequest && (arrived.Headers["userId"], arrived.Headers["exp"], arrived.Headers["platform"]) != ("u1", "1E+20", "android"))
                wrong.Add($"{request.GetType().Name} does not say who asks: {arrived.Headers}");
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        // Each row's request is made once more with a null callback, only to ask for its type, and
        // isn't sent; the constructors must therefore bear null. Except works on sets, so the two
        // rows of GetSafeUsersRequest count as one type. Whatever remains is a public, concrete
        // request of the game without a row, and the failure shows its type.
        Assert.Empty(typeof(Request).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Request)) && type is { IsAbstract: false, IsPublic: true })
            .Except(Calls.Select(static call => call.Make(null).GetType())));
    }

    /// <summary>
    /// Adds the event only when the header is there, as in GET /api/users/newEvents/spinVideo event
    /// 11. A request that sends an event its row doesn't name thus gets a longer text, which fails
    /// unless the row ends in a star.
    /// </summary>
    private static string TextOf(Arrived call) => call + (call.Headers["eventId"] is { } eventId ? " event " + eventId : "");

    /// <summary>A star stands for a value that belongs to another feature.</summary>
    private static bool Matches(string text, string expected)
    {
        // The place in the text behind the last part found. It is 0 only until the first part is
        // found, as each row starts with GET or POST.
        var at = 0;
        // A row that ends in emblem=*&tag=T splits into a part up to emblem= and the part &tag=T.
        // A star at the end gives an empty last part, which is found wherever the search stands
        // and moves nothing.
        foreach (var part in expected.Split('*'))
        {
            var found = text.IndexOf(part, at, StringComparison.Ordinal);
            // The first part must stand at the very start; later parts may lie further on, and
            // what is skipped before them is the star's value.
            if (found < 0 || (at == 0 && found > 0))
                return false;
            at = found + part.Length;
        }

        // Without a star at the end, the last part must reach the end of the text. GET
        // /api/users/guilds/leave doesn't match if a query follows it, since at stops short of
        // text.Length, while emblem=* accepts whatever comes after.
        return expected.EndsWith('*') || at == text.Length;
    }

    /// <summary>
    /// Item 5 comes twice, with 1 and 2, and item 6 once with 4. The gift rows expect the ids [5,6]
    /// with the amounts [3.0,4.0], so equal items must be added up and stand where the first of
    /// them stood.
    /// </summary>
    private static BackendReward Gift() => new(new RewardModel
    {
        Items = [new ItemAmountModel { TemplateId = 5, Amount = 1 }, new ItemAmountModel { TemplateId = 6, Amount = 4 }, new ItemAmountModel { TemplateId = 5, Amount = 2 }],
    });

    /// <summary>
    /// Only the id is filled in, and the row for SendGiftToAllRequest expects just these ids, as a
    /// JSON list.
    /// </summary>
    private static SafeUser Friend(string id) => new(new SafeUserModel { UserId = id });
}
