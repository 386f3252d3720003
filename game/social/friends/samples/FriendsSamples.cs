/*
 * Sets up scenes of the friends list, of gifts, blessings and profiles with made-up players.
 * Except for the profiles, each goes through Prepare, which logs a player in, fills his record
 * from People and puts a SampleServer to use. Whatever a scene changes beyond that comes after
 * Prepare, because it builds on the logged-in player or replaces his server. Friends are matched
 * with People by their position in the list, not by name.
 */
namespace Tarvello;

/// <summary>Friends and what one gives them: nobody, some, and as many as there can be.</summary>
internal static class FriendsSamples
{
    /// <summary>
    /// Away counts seconds since the last visit. Bless and Gift are added to a moment in the past,
    /// so a larger number means sent more recently, and 0 means that nothing was sent. Pebble's
    /// gift of 4360 was sent 7200 - 4360 = 2840 seconds ago.
    /// </summary>
    private static readonly (string Name, int Avatar, double Experience, double Away, double Bless, double Gift, bool HasBlessed)[] People =
    [
        ("Pebble", 39, 9e6, 20, 0, 4360, true), ("Hazel", 229, 900_000, 720 + 300, 0, 0, false),
        ("Tikta", 232, 8e6, 11_000, 27_609, 0, false), ("Bruna", 226, 3e7, 10, 18_171, 0, true),
        ("Miss Paws", 224, 40_000, 29_000, 0, 0, false), ("Zorb", 221, 600_000, 180_000, 0, 495, false),
    ];

    [Sample("friends", After = 1)]
    public static SceneObject Some() => SampleGame.Show(PopAbleType.FriendsListPanel, static () => Prepare(Typical()));

    [Sample("friends none", After = 1)]
    public static SceneObject None() => SampleGame.Show(PopAbleType.FriendsListPanel, static () => Prepare([]));

    [Sample("friends out of reach", After = 1)]
    public static SceneObject OutOfReach() => SampleGame.Show(PopAbleType.FriendsListPanel, static () =>
    {
        Prepare(Typical());
        // A server without any answers takes over from the one that Prepare has put to use. In the
        // other order Prepare's would have the last word.
        new SampleServer().Use();
    });

    [Sample("friends in several scripts", After = 1)]
    public static SceneObject Scripts() => SampleGame.Show(PopAbleType.FriendsListPanel, static () => Prepare(Full()));

    [Sample("gifts for a friend", After = 1)]
    public static SceneObject Gifts() => Choosing(withGifts: true);

    [Sample("gifts for a friend none", After = 1)]
    public static SceneObject NoGifts() => Choosing(withGifts: false);

    [Sample("gift for whom", After = 1)]
    public static SceneObject Whom() => Giving(static () => GuildSamples.JoinTypical());

    [Sample("gift for whom full", After = 1)]
    public static SceneObject WhomFull() => Giving(static () => { }, Full);

    [Sample("gift for nobody", After = 1)]
    public static SceneObject Nobody() => Giving(static () => { }, static () => []);

    /// <summary>
    /// The event makes the blessing line and its light count again from the record that Prepare has
    /// just filled.
    /// </summary>
    [Sample("blessings over the world", After = 1)]
    public static SceneObject Blessings() => SampleGame.Create(static () => Prepare(Typical()), static _ => EventManager.OnUserRefreshed.Invoke());

    /// <summary>
    /// Yesterday's numbers lie a little below today's, such as 1837 quests against 1843, while some
    /// are equal, such as 212 achievements. So both a gain and a standstill occur. The guild's id
    /// has to be the one that Show's server answers with.
    /// </summary>
    [Sample("profile of another player", After = 1.5)]
    public static SceneObject Profile() => Show(static () => new SafeUserModel
    {
        UserId = "5f2e9c42", NickName = "Captain Ink", Avatar = 233, Frame = 1, Experience = 33_870_146, ExtraExperience = 3.6e6,
        GuildId = "reef", VipValidity = Timer.ServerTimestamp() + 1_051_200, Enhances = [1, 2, 1, 3],
        Stats = Written(new PlayerStatistics.Stats
        {
            IncomePerSeconds = 3.86e12, EarnedWatts = 9.24e13, EarnedGems = 18_200, Exp = 33_870_146,
            Achievements = 212, Quests = 1843, Studies = 40_218, Crafts = 967, Prestiges = 58, Enhances = 7,
            NumberOfAvatars = 41, NumberOfTrophies = 29, NumberOfGiftsSended = 530,
            NumberOfBlessingsGiven = 1206, NumberOfGuildPartyMilestonesClaimed = 148, NumberOfGuildDonations = 391,
        }),
        YesterdayStats = Written(new PlayerStatistics.Stats
        {
            IncomePerSeconds = 3.41e12, EarnedWatts = 9.01e13, EarnedGems = 18_080, Exp = 33_612_900,
            Achievements = 212, Quests = 1837, Studies = 39_904, Crafts = 960, Prestiges = 57, Enhances = 7,
            NumberOfAvatars = 40, NumberOfTrophies = 29, NumberOfGiftsSended = 524,
            NumberOfBlessingsGiven = 1186, NumberOfGuildPartyMilestonesClaimed = 144, NumberOfGuildDonations = 389,
        }),
    });

    /// <summary>
    /// Has no guild, no experience and no statistics, so the profile must do without them. The name
    /// mixes a script that runs from right to left with one that doesn't.
    /// </summary>
    [Sample("profile of a new player", After = 1.5)]
    public static SceneObject NewProfile() => Show(static () => new SafeUserModel { UserId = "00aa11bb", NickName = "שלום恐竜", Avatar = 36 });

    /// <summary>
    /// The user comes as a function, so that he is built only when the popup's parameter is asked
    /// for, and his VipValidity is reckoned from the server time of that moment.
    /// </summary>
    private static SceneObject Show(Func<SafeUserModel> user) => SampleGame.Show(PopAbleType.Statistics, static () =>
    {
        GuildSamples.JoinTypical();
        new SampleServer().On("users/guilds/get", static _ => new GuildModel { GuildId = "reef", Name = "The Reef Union" }).Use();
    }, () => new SafeUser(user()));

    /// <summary>
    /// The profile carries its statistics as text, so they are serialized here just as the model
    /// expects them.
    /// </summary>
    private static string Written(PlayerStatistics.Stats stats) => GameMaster.Serializer.Serialize(stats, false);

    /// <summary>
    /// Opens the list and then presses the gift button of the second friend. Both popups are made
    /// beforehand, as the press leads from one to the other.
    /// </summary>
    private static SceneObject Choosing(bool withGifts) => SampleGame.Create(() =>
    {
        Prepare(Typical());
        if (withGifts)
            FillBag();
    }, static screens =>
    {
        foreach (var toLoad in Screens.Popups.Where(static toLoad => toLoad.Type is PopAbleType.FriendsListPanel or PopAbleType.ItemListPopup))
            Screens.Make(toLoad, screens);
        GameMaster.PopupManager.Show(PopAbleType.FriendsListPanel);
        // The press is put off, because the panel must be open and its cells made before Cells[1]
        // can be found.
        RoutineInvoker.Rise(10, static () =>
            GameMaster.PopupManager.GetCurrentPopup<FriendsListPanelBehaviour>()!._scroll.Cells[1].Get<FriendsListSlotBehaviour>()!.OnClickSendGift());
    });

    /// <summary>
    /// Without a list of its own a scene gets the typical friends. The guild is joined and the bag
    /// filled after Prepare, since both belong to the player it sets up.
    /// </summary>
    private static SceneObject Giving(Action join, Func<List<SafeUserModel>>? friends = null) => SampleGame.Show(PopAbleType.UserListPopup, () =>
    {
        Prepare(friends?.Invoke() ?? Typical());
        join();
        FillBag();
    }, static () => new UserListPopupBehaviour.Config(static _ => { }, static _ => { }, static user => user.NickName == "Pebble" ? 8049 : 0, Item.Create(1, 443)));

    private static void FillBag()
    {
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(441, 3), (442, 12), (443, 2), (444, 1)])
            GameManager.Player.GetInventory().AddItem(id, amount, 0);
    }

    /// <summary>
    /// The position gives the id, from "friend 0" to "friend 5", and keeps the order of People, on
    /// which Prepare relies.
    /// </summary>
    private static List<SafeUserModel> Typical() => [.. People.Select(static (person, index) => new SafeUserModel
    {
        UserId = "friend " + index, NickName = person.Name, Avatar = person.Avatar, Experience = person.Experience, LastActive = Timer.ServerTimestamp() - person.Away,
    })];

    /// <summary>
    /// Twenty friends share seven names in turn: index 8 gives 8 % 7 = 1, the second name.
    /// Experience grows tenfold with each, from 1 to 10 to the power of 19, so that short and very
    /// long numbers are seen.
    /// </summary>
    private static List<SafeUserModel> Full() => [.. Enumerable.Range(0, 20).Select(static index => new SafeUserModel
    {
        UserId = "f" + (index * 7), Avatar = 200 + index, Experience = Math.Pow(10, index), LastActive = Timer.ServerTimestamp() - (index * 700),
        NickName = "WWWWWWWWWWWW|Привет|恐竜の友の会|שלום|مرحبا|ดาวทะเล|Ωκεανός".Split('|')[index % 7],
    })];

    private static void Prepare(List<SafeUserModel> friends)
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Dewon, level: 27);
        SampleRuns.LogIn("Mossy");
        GameManager.Settings.CurrentAvatarId = 38;
        GameManager.Settings.UserId = GameManager.Backend.LoggedInUser!.UserId;
        // Can be read only after LogIn, which provides the user. One moment serves for all
        // timestamps below, so they stay exact relative to each other.
        var (user, now) = (GameManager.Backend.LoggedInUser!.Data, Timer.ServerTimestamp());
        user.FriendIds = friends.ConvertAll(static friend => friend.UserId);
        // Zip ends with the shorter side: an empty list gets no blessings or gifts, and of twenty
        // friends only the first six take over what People says.
        foreach (var (person, id) in People.Zip(user.FriendIds))
        {
            // Dated a day back and then forward by Bless. If the cooldown is one day, 27,609 is
            // just the number of seconds left until the next blessing.
            if (person.Bless > 0)
                user.SentBlessings.Add(new FriendBlessModel { UserId = id, Timestamp = now - OnceADay.Day + person.Bless });
            if (person.Gift > 0)
                user.SentGifts.Add(new SentGiftModel { ReceiverId = id, Timestamp = now - 7200 + person.Gift });
            if (person.HasBlessed)
                user.ReceivedBlessings.Add(new FriendBlessModel { UserId = id, Timestamp = now - 60 });
        }

        // The number of friends is the answer to blessing them all, because Friends.TakeBlessings
        // reads it as the number of coins to book.
        new SampleServer().On("users/getSafeUsers", _ => friends).On("users/blessFriends", _ => friends.Count).On("users/blessFriend", static _ => null).Use();
    }
}
