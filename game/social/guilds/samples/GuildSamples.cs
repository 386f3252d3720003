/*
 * Builds sample screens of guilds from made-up records. A sample passes a preparation to
 * SampleGame, and most of these end in Prepare, which sets up a typical game, logs the player in,
 * answers guild requests from a SampleServer and puts the own guild in place. The models start
 * from Typical; WithoutOwn, Alone, Full and Given alter a fresh copy of it. What the player is on
 * a screen follows from two models: the guild he holds and the one the server shows.
 */
namespace Tarvello;

/// <summary>The guilds' screens as a stranger, a member, an officer and a leader sees them.</summary>
internal static class GuildSamples
{
    /// <summary>
    /// The third of the people gets this id in Typical, and the other builders find the player by
    /// it.
    /// </summary>
    private const string Own = "5f2e9c41";
    /// <summary>
    /// Both the id of the typical guild and the one the guild page is opened with. A held guild
    /// with this id is therefore the page's own guild.
    /// </summary>
    private const string Tidepool = "tidepool";

    /// <summary>
    /// The order matters: Typical takes the leader and officers by index, and index 2 is the
    /// player. Away is how many seconds ago someone was last seen, so Truffle's 90,000 is 25 hours.
    /// </summary>
    private static readonly (string Name, int Avatar, double Experience, double Gave, double Away)[] People =
    [
        ("Bruna", 226, 3e7, 214_000, 10), ("Pebble", 39, 9e6, 168_000, 20), ("Mossy", 38, 40_000, 96_000, 1),
        ("Tikta", 232, 8e6, 121_000, 540), ("Hazel", 229, 900_000, 88_000, 30),
        ("Rusty", 37, 850_000, 74_000, 720), ("Ziggy", 224, 600_000, 61_000, 7300), ("Momo", 221, 420_000, 40_000, 5000), ("Truffle", 233, 130_000, 22_500, 90_000),
    ];

    /// <summary>
    /// A stranger has to be missing on both sides: he holds no guild, and the members shown don't
    /// include him.
    /// </summary>
    [Sample("guild as a stranger", After = 1)]
    public static SceneObject Stranger() => Page(static () => Prepare(null, WithoutOwn()));

    /// <summary>
    /// Starts like the stranger's page. The press on Join is then answered with Typical, whose
    /// members include the player.
    /// </summary>
    [Sample("guild that lets the player in", After = 2.6)]
    public static SceneObject Joining() => SampleGame.Show(PopAbleType.GuildPopup, static () => Prepare(null, WithoutOwn()), static () => Tidepool, pressed: "Gate/Join");

    /// <summary>
    /// The press on Donate is answered by Given, which adds a gift of 1000 from the player to the
    /// typical guild.
    /// </summary>
    [Sample("guild with a new gift", After = 2.2)]
    public static SceneObject Giving() => SampleGame.Show(PopAbleType.GuildPopup, static () =>
    {
        Prepare(Typical(), Typical());
        GameManager.Pocket.Watts.Initialize(1e6);
    }, static () => Tidepool, pressed: "Donate");

    [Sample("guild of others", After = 1)]
    public static SceneObject OfOthers() => Page(static () =>
    {
        var own = Alone();
        // The held guild needs an id other than the page's, or the page would be that of his own
        // guild.
        own.GuildId = "owls";
        Prepare(own, WithoutOwn());
    });

    [Sample("guild as an officer", After = 1)]
    public static SceneObject Officer() => Page(static () => Prepare(Typical(), Typical()));

    [Sample("guild as a member", After = 1)]
    public static SceneObject Member() => Page(static () =>
    {
        // Typical makes the player an officer, so his id is taken out to leave a plain member. One
        // object serves as held and shown guild, so both agree.
        var guild = Typical();
        guild.GuildOfficerIds.Remove(Own);
        Prepare(guild, guild);
    });

    [Sample("guild as its leader", After = 1)]
    public static SceneObject Leader() => Page(static () => Prepare(Typical(leader: 2), Typical(leader: 2)));

    [Sample("guild new", After = 1)]
    public static SceneObject New() => Page(static () => Prepare(Alone(), Alone()));

    [Sample("guild full", After = 1)]
    public static SceneObject FullPage() => Page(static () => Prepare(Full(), Full()));

    [Sample("guilds", After = 1)]
    public static SceneObject List() => SampleGame.Show(PopAbleType.GuildsListPopup, static () => Prepare(null, Typical(), Found()));

    /// <summary>
    /// An empty list is a valid answer with nothing in it. ListGuilds treats null as a lost
    /// connection and alerts.
    /// </summary>
    [Sample("guilds none", After = 1)]
    public static SceneObject Nobody() => SampleGame.Show(PopAbleType.GuildsListPopup, static () => Prepare(null, Typical(), []));

    /// <summary>
    /// The shift by 9 bits a row gives numbers of many lengths: row 0 has the full
    /// 18,446,744,073,709,551,615, row 1 has 2^55 - 1, and row 5 has 2^19 - 1, which is 524,287.
    /// </summary>
    [Sample("guilds in several scripts", After = 1)]
    public static SceneObject Scripts() => SampleGame.Show(PopAbleType.GuildsListPopup, static () => Prepare(Typical(), Typical(),
        [.. ("Клуб приливного пруда 1234|恐竜の友の会|נוצות ואבן|أصدقاء الديناصور|Ωκεανός και φίλοι|ดาวทะเล").Split('|').Select(static (name, index) =>
            Short("s" + index, name, "Γειά σου · שלום · مرحبا · привет <b>", ulong.MaxValue >> (index * 9), 1000, index % 8, index % 4, index % 6, true, 0))]));

    [Sample("guild founding", After = 1)]
    public static SceneObject Founding() => SampleGame.Show(PopAbleType.GuildChangeCreate, static () => Prepare(null, Typical()), static () =>
    {
        // The fields are filled from a later callback, because GetCurrentPopup can find the form
        // only once it is open, and this function merely supplies the value it opens with.
        RoutineInvoker.Rise(3, static () =>
        {
            var screen = GameMaster.PopupManager.GetCurrentPopup<GuildCreateChangePopupBehaviour>()!;
            (screen._ifGuildName.Text, screen._ifTagField.Text, screen._ifLevel.Text) = ("Giants of Mild Manners", "MILD", "10");
            screen._ifDescription.Text = "Long necks, short meetings. We donate daily and never raise our voices.";
            screen.ShowEmblem(new GuildEmblemModel { B = 501, S = 511, F = 531 });
            screen._isApplicationRequired.SetValue(true, false);
        });
        return true;
    });

    /// <summary>
    /// Changing a guild is for its leader, so the player leads here. Full fills the form with a
    /// wide name and a long description.
    /// </summary>
    [Sample("guild changing", After = 1)]
    public static SceneObject Changing() => SampleGame.Show(PopAbleType.GuildChangeCreate, static () => Prepare(Full(leader: 2), Typical()));

    [Sample("guild members", After = 1.5)]
    public static SceneObject Members() => Members(GuildMembersList.Mode.Normal, static () => Typical());

    [Sample("guild members full", After = 1.5)]
    public static SceneObject MembersFull() => Members(GuildMembersList.Mode.Normal, static () => Full(leader: 2));

    [Sample("guild applications", After = 1)]
    public static SceneObject Applications() => Members(GuildMembersList.Mode.Applications, static () => Typical());

    /// <summary>
    /// AssignOfficerRole and AssignNewLeader both demand the leader, so the player leads in this
    /// sample and the next.
    /// </summary>
    [Sample("guild officers", After = 1)]
    public static SceneObject Officers() => Members(GuildMembersList.Mode.ManageOfficers, static () => Typical(leader: 2));

    [Sample("guild crown", After = 1)]
    public static SceneObject Crown() => Members(GuildMembersList.Mode.AssignNewLeader, static () => Typical(leader: 2));

    [Sample("guild skills", After = 1)]
    public static SceneObject Skills() => SampleGame.Show(PopAbleType.GuildLeaderSkillsPopup, static () => Prepare(Typical(leader: 2), Typical()));

    [Sample("guild skills without points", After = 1)]
    public static SceneObject SkillsFull() => SampleGame.Show(PopAbleType.GuildLeaderSkillsPopup, static () => Prepare(Full(), Typical()));

    [Sample("guild skill", After = 1)]
    public static SceneObject Skill() => SampleGame.Show(PopAbleType.GuildSkillDescription, static () => Prepare(Typical(), Typical()), static () =>
        new GuildSkillDescriptionPopup.Config(GuildSkillType.EnergyIncome));

    [Sample("guild promotion", After = 2.5)]
    public static SceneObject Promotion() => SampleGame.Show(PopAbleType.GuildPromotionPanel, static () => Prepare(null, Typical()));

    [Sample("guild invitation", After = 1.2)]
    public static SceneObject Invitation() => SampleGame.Create(static () =>
    {
        Prepare(null, Typical());
        // Its ribbon lies over the place where an offer would hang, which comes after a second. He has had today's.
        (GameManager.Player.SpecialOfferIsBought, GameManager.Player.LastSpecialOfferDisplay) = (true, Timer.ServerTimestamp());
    }, static _ => EventManager.OnShowGuildAutoInvite.Invoke(new Guild(Typical())));

    [Sample("guild guests", After = 1)]
    public static SceneObject Guests() => SampleGame.Show(PopAbleType.GuildLeaderAutoInvitePopup, static () => Prepare(Typical(leader: 2), Typical()));

    /// <summary>For what a guild does elsewhere than on its own screens.</summary>
    internal static void JoinTypical(int leader = 0) => Prepare(Typical(leader), Typical(leader));

    private static SceneObject Page(Action prepare) => SampleGame.Show(PopAbleType.GuildPopup, prepare, static () => Tidepool);

    /// <summary>
    /// The guild comes as a function so that the held and the shown model are separate objects,
    /// made when the sample runs. MyGuild is read in the second function, after Prepare has set it.
    /// </summary>
    private static SceneObject Members(GuildMembersList.Mode mode, Func<GuildModel> guild) =>
        SampleGame.Show(PopAbleType.GuildMembersPopup, () => Prepare(guild(), guild()), () => new GuildMembersList.SetupConfig(GameManager.Backend.Guilds.MyGuild!, mode));

    /// <param name="own">None is a player without a guild.</param>
    private static void Prepare(GuildModel? own, GuildModel shown, List<MiniGuildModel>? found = null)
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Dewon, level: 27);
        SampleRuns.LogIn("Mossy");
        GameManager.Settings.CurrentAvatarId = 38;
        var backend = GameManager.Backend;
        // The player's record must name the same guild as the one held below, or Follow would drop
        // it at the next tick.
        backend.LoggedInUser!.Data.GuildId = own?.GuildId ?? "";
        // This is the id of one of the guilds in Found, so the list has one that he has applied
        // to.
        backend.LoggedInUser.Data.GuildApplications = ["fire"];
        // The guild shown and the list found are the same objects for every request, while joining
        // and donating build a new guild each time.
        new SampleServer().On("users/guilds/get", _ => shown).On("users/guilds/getGuilds", _ => found).On("configs/getConfig", static _ => new NetworkConfig())
            .On("users/guilds/join", static _ => Typical()).On("users/guilds/donate", static _ => Given()).Use();
        // Typical sets no emblem on its guild, so the cache is given one under the same id: 1, 3
        // and 0 become 502, 514 and 531 in Short.
        backend.GuildEmblems.Remember([Short(Tidepool, "", "", 0, 0, 1, 3, 0, true, 0), .. found ?? []]);
        // Comes last because the setter raises the refresh event, and whoever listens should find
        // the user and the sample server in place.
        backend.Guilds.MyGuild = own == null ? null : new Guild(own);
    }

    /// <param name="leader">Who of the people leads; the player of the samples is the third.</param>
    private static GuildModel Typical(int leader = 0)
    {
        // Read once, so the ages of members, donations and applications are all measured from the
        // same moment.
        var now = Timer.ServerTimestamp();
        var members = People.Select((person, index) =>
            Person(index == 2 ? Own : "m" + index, person.Name, person.Avatar, person.Experience, now - person.Away, person.Gave)).ToList();
        // Leader is the same object as his entry in Members. With leader 0 the officers are m1 and
        // the player; otherwise they are m0 and m1, which suits the player leading. The donor
        // "gone" matches no member, as if he had left.
        return new GuildModel
        {
            GuildId = Tidepool, Name = "The Tidepool Club", Description = "We came for the snacks and stayed for the evolution.",
            Experience = 888_200, Leader = members[leader], Members = members,
            GuildOfficerIds = leader == 0 ? [members[1].UserId, Own] : [members[0].UserId, members[1].UserId], Settings = new GuildSettingsModel { IsFreeToJoin = true },
            Donations =
            [
                new() { MemberId = "m3", DonationTimestamp = now - 300, Exp = 2000 }, new() { MemberId = "m1", DonationTimestamp = now - 1320, Exp = 4000 },
                new() { MemberId = "gone", DonationTimestamp = now - 3700, Exp = 2000 },
            ],
            GuildSkills = [Raised(1, 4), Raised(2, 3), Raised(3, 2), Raised(4, 1), Raised(5, 1)],
            PendingApplications =
            [
                Person("a1", "Otterly Fine", 225, 300_000, now - 5), Person("a2", "Waddle", 230, 200_000, now - 30), Person("a3", "Spike", 227, 90_000, now - 7300),
                Person("a4", "Hang On", 228, 500_000, now - 19_000), Person("a5", "Soon There", 223, 4e6, now - 270_000),
            ],
            Inventory = new InventoryModel { ItemIdToAmount = { [421] = 1, [422] = 1, [423] = 2, [424] = 1 } },
        };
    }

    private static GuildModel WithoutOwn()
    {
        var guild = Typical();
        guild.Members.RemoveAll(static member => member.UserId == Own);
        return guild;
    }

    private static GuildModel Given()
    {
        var guild = Typical();
        guild.Donations.Add(new GuildDonateModel { MemberId = Own, DonationTimestamp = Timer.ServerTimestamp(), Exp = 1000 });
        // Take puts the guild in place before the answer is returned. Typical sets no Number, so
        // the new model is no older than the one held from Typical, and Take accepts it.
        GameManager.Backend.Guilds.Take(guild);
        return guild;
    }

    private static GuildModel Alone()
    {
        var guild = Typical();
        // Must come before the removal, after which the player stands at index 0 and index 2 no
        // longer exists.
        guild.Leader = guild.Members[2];
        guild.Members.RemoveAll(static member => member.UserId != Own);
        guild.Experience = 0;
        // The lists hold different types, so they are cleared through the untyped IList they
        // share. They are emptied in place and none becomes null.
        foreach (var list in (ReadOnlySpan<System.Collections.IList>)[guild.GuildOfficerIds, guild.Donations, guild.GuildSkills, guild.PendingApplications])
            list.Clear();
        guild.Inventory = new InventoryModel();
        return guild;
    }

    private static GuildModel Full(int leader = 0)
    {
        var guild = Typical(leader);
        guild.Name = "WWWWWWWWWWWWWWWWWWWWWWWWW";
        // One piece has 23 characters and 13 of them make exactly 299, so the range takes the
        // whole text. A shorter piece or fewer repeats would make it throw.
        guild.Description = string.Concat(Enumerable.Repeat("Привет 恐竜 <b>hello</b> ", 13))[..299];
        guild.Experience = 176_764_000;
        guild.GuildSkills = [.. Enumerable.Range(1, 6).Select(static type => Raised(type, 20))];
        // Goes on from the nine people to 40 members, with ids f9 to f39. The avatar wraps after
        // 30: member 29 gets 229 and member 30 gets 200.
        for (var i = guild.Members.Count; i < 40; i++)
            guild.Members.Add(Person("f" + i, "WWWWWWWWWWWW", 200 + (i % 30), 1e153, 0, 1e15));
        // Overwrites the names and donations of everyone, also those just added, so the widest
        // texts appear in all rows. The player alone keeps his name.
        foreach (var member in guild.Members)
            (member.NickName, member.DonatedExp) = (member.UserId == Own ? member.NickName : "WWWWWWWWWWWW", 9.8e15);
        // Takes m3, m4 and m5, passing over the player at index 2. Unless he leads, he is a plain
        // member of the full guild.
        guild.GuildOfficerIds = [.. guild.Members.Skip(3).Take(3).Select(static member => member.UserId)];
        guild.Inventory!.ItemIdToAmount = new() { [421] = 1e6, [422] = 99, [423] = 20, [424] = 12, [507] = 1, [521] = 1, [535] = 1 };
        foreach (var donation in guild.Donations)
            (donation.Exp, donation.MemberId) = (95_000, "m3");
        return guild;
    }

    /// <summary>
    /// Mixes open guilds with those that want an application, and differing levels: Night Owls ask
    /// for 40, above the 27 that Prepare reaches.
    /// </summary>
    private static List<MiniGuildModel> Found() =>
    [
        Short(Tidepool, "The Tidepool Club", "We came for the snacks and never left.", 888_200, 22, 1, 3, 0, true, 0),
        Short("giants", "Giants of Mild Manners", "Long necks, short meetings. We donate daily.", 768_410, 19, 2, 0, 1, false, 10),
        Short("owls", "Night Owls", "Awake when the others are. Mostly by accident.", 531_900, 18, 5, 1, 3, true, 40),
        Short("fire", "Slightly On Fire", "Everything is under control.", 340_050, 12, 6, 9, 4, false, 0),
        Short("bees", "Busy, Actually", "Twenty thousand flowers a day. You?", 120_000, 7, 4, 4, 2, true, 0),
    ];

    /// <summary>
    /// Ground, symbol and frame are offsets from the first id of their kind: 6, 9 and 4 become 507,
    /// 520 and 535.
    /// </summary>
    private static MiniGuildModel Short(string id, string name, string words, ulong experience, int members, int ground, int symbol, int frame, bool isFree, int level) => new()
    {
        GuildId = id, Name = name, Description = words, Experience = experience, MembersCount = members, EmblBg = 501 + ground, FlagSymb = 511 + symbol, EmblFrame = 531 + frame,
        Settings = new GuildSettingsModel { IsFreeToJoin = isFree, MinLevel = level }, GuildSkills = [Raised(1, 4)],
    };

    /// <summary>
    /// The time seen is a timestamp and not an age, so callers subtract from now. Everyone made
    /// here carries the typical guild's id, applicants too.
    /// </summary>
    private static SafeUserModel Person(string id, string name, int avatar, double experience, double seen, double gave = 0) =>
        new() { UserId = id, NickName = name, Avatar = avatar, Experience = experience, LastActive = seen, DonatedExp = gave, GuildId = Tidepool };

    private static GuildSkillInfoModel Raised(int type, int level) => new() { Type = (GuildSkillType)type, CurrentLevel = level };
}
