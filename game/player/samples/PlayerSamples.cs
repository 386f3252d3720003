/*
 * Builds the sample screens for the player himself: trophies, avatars, frames, shortcuts and
 * statistics. Most samples call Prepare for a typical, logged-in player who owns a chosen share of
 * trophies and faces, then change single settings on top. That order matters, because Prepare logs
 * in and sets the avatar and guild itself. The last function handed to Show gives the popup its
 * tab or its user.
 */
namespace Tarvello;

/// <summary>The player's own screen with the tabs that belong to him.</summary>
internal static class PlayerSamples
{
    private const int Astronaut = 200;

    [Sample("trophies new")]
    public static SceneObject TrophiesNew() => SampleGame.Show(PopAbleType.Character, SampleRuns.New, static () => CharacterPopupBehaviour.Tab.Trophies);

    /// <summary>
    /// With 2 of three, the trophies at positions 0, 1, 3 and 4 are won, and those at 2 and 5 are
    /// missing.
    /// </summary>
    [Sample("trophies")]
    public static SceneObject Trophies() => SampleGame.Show(PopAbleType.Character, static () => Prepare(ownedOfThree: 2), static () =>
        CharacterPopupBehaviour.Tab.Trophies);

    [Sample("trophies all")]
    public static SceneObject TrophiesAll() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        // Every remainder of 3 is below 3, so no trophy is missing. The login with the long name
        // follows, since Prepare logs in too.
        Prepare(ownedOfThree: 3);
        SampleRuns.LogIn("Maximiliane of Grünental1");
    }, static () => CharacterPopupBehaviour.Tab.Trophies);

    [Sample("avatars new")]
    public static SceneObject AvatarsNew() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        SampleRuns.New();
        SampleRuns.LogIn(isVip: false);
    }, static () => CharacterPopupBehaviour.Tab.Avatars);

    [Sample("avatars")]
    public static SceneObject Avatars() => SampleGame.Show(PopAbleType.Character, static () => Prepare(ownedOfThree: 1), static () =>
        CharacterPopupBehaviour.Tab.Avatars);

    [Sample("avatars just won", After = 0.6)]
    public static SceneObject JustWon() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        Prepare(ownedOfThree: 1);
        // Faces whose id divides by 5 stay out of the seen ones: 200 and 205 are new, 201 is not.
        GameMaster.Settings.SeenAvatars = [.. GameManager.Items.GetAvatars().Select(static avatar => avatar.Id).Where(static id => id % 5 > 0)];
    }, static () => CharacterPopupBehaviour.Tab.Avatars);

    [Sample("another face", After = 1.7)]
    public static SceneObject AnotherFace() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        Prepare(ownedOfThree: 1);
        // Prepare has put on face 200; the change to 226 comes later, while the screen is up. The
        // id is set before the event, so listeners read the new one.
        SampleGame.After(SampleGame.SecondsToPress, static () =>
        {
            GameManager.Settings.CurrentAvatarId = 226;
            EventManager.OnAvatarChanged.Invoke();
        });
    }, static () => CharacterPopupBehaviour.Tab.Avatars);

    [Sample("frames", After = 1.5)]
    public static SceneObject Frames() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        Prepare(ownedOfThree: 1);
        GameManager.Settings.CurrentFrameId = 1;
    }, static () => CharacterPopupBehaviour.Tab.Avatars, "Show Frames");

    [Sample("frames closed", After = 1.5)]
    public static SceneObject FramesClosed() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        Prepare(ownedOfThree: 1);
        // A second login, after the one in Prepare, takes the VIP state away.
        SampleRuns.LogIn(isVip: false);
    }, static () => CharacterPopupBehaviour.Tab.Avatars, "Show Frames");

    [Sample("shortcuts")]
    public static SceneObject Shortcuts() => SampleGame.Show(prepare: static () =>
    {
        Prepare(ownedOfThree: 1);
        foreach (var shortcut in Enum.GetValues<QuickAccessMenuBehaviour.QuickAccessButton>())
        {
            // Switching is only for shortcuts not yet in the menu; one that is there already is
            // left alone.
            if (!GameManager.Settings.QuickAccessMenu.Contains((int)shortcut))
                GameManager.Settings.SwitchQuickAccessMenuBtn(shortcut);
        }
    });

    [Sample("choose shortcuts")]
    public static SceneObject ChooseShortcuts() => SampleGame.Create(SampleRuns.Typical, static screens =>
    {
        // The selection popup is made first, so that it is there when the setup is clicked.
        foreach (var toLoad in Screens.Popups.Where(static toLoad => toLoad.Type == PopAbleType.SelectionPopup))
            Screens.Make(toLoad, screens);
        new QuickAccessMenuSetup().OnClickSetup();
    });

    [Sample("statistics")]
    public static SceneObject Statistics() => SampleGame.Show(PopAbleType.Statistics, static () =>
    {
        Prepare(ownedOfThree: 1);
        // Saves the state before the changes below, so the statistics have something to compare:
        // 4.3e6 more watts, 25 more gems, 31 more researches.
        GameManager.Statistics.SaveCurrentStatsAsLastStats();
        var player = GameManager.Player;
        player.BiggestIncomePerSecond *= 1.1;
        player.TotalEarnedWatts += 4.3e6;
        player.TotalEarnedGems += 25;
        player.AddExperience(393);
        player.NumberOfResearches += 31;
        player.NumberOfDoneBigBangs = 1;
        player.FinishedQuests = 6;
        player.NumberOfGiftsSended = 12;
        // Makes one figure fall instead of rise. The first trophy is there to spend, because
        // Prepare gives position 0 whenever ownedOfThree is at least 1.
        player.GetTrophies().Spend(GameManager.Items.GetTrophies()[0].Id, 1);
    }, static () => GameManager.Backend.LoggedInUser!.GetAsSafeUser());

    /// <summary>
    /// Sets huge numbers against yesterday's: studies rise by 765,432 while crafts fall from 44 to
    /// 40. Yesterday has no watts, gems or enhances set. The guild id "1" is the one that the
    /// sample server in Prepare answers with.
    /// </summary>
    [Sample("statistics of another player")]
    public static SceneObject OthersStatistics() => SampleGame.Show(PopAbleType.Statistics, static () => Prepare(ownedOfThree: 1), static () =>
        new SafeUser(new SafeUserModel
    {
        UserId = "77aa01bc", NickName = "Maximiliane of Grünental1", Avatar = 233, Frame = 2, Experience = 1e7, GuildId = "1",
            VipValidity = Timer.ServerTimestamp() + 90_000,
        Stats = GameMaster.Serializer.Serialize(new PlayerStatistics.Stats { IncomePerSeconds = 1e153, EarnedWatts = 9.87e120, EarnedGems = 1e9,
            Exp = 1.2e16, Studies = 98_765_432, Crafts = 40, Enhances = 4_000_000_000 }, false),
        YesterdayStats = GameMaster.Serializer.Serialize(new PlayerStatistics.Stats { IncomePerSeconds = 9e152, Exp = 1.1e16, Studies = 98_000_000,
            Crafts = 44 }, false),
    }));

    /// <param name="ownedOfThree">So many of each three trophies and faces.</param>
    private static void Prepare(int ownedOfThree)
    {
        // The run and the login come first, as the lines below need a player and a logged-in user.
        SampleRuns.Typical();
        SampleRuns.LogIn();
        GameManager.Player.AddExperience(2700);
        // Counts by position in the list, not by id. A trophy whose id divides by 4 is given three
        // times, so that amounts above one appear too.
        foreach (var trophy in GameManager.Items.GetTrophies().Where((_, index) => index % 3 < ownedOfThree))
            GameManager.Player.GetTrophies().AddItem(trophy.Id, trophy.Id % 4 == 0 ? 3 : 1, 0);
        foreach (var avatar in GameManager.Items.GetAvatars().Where((_, index) => index % 3 < ownedOfThree))
            avatar.GetInventory()!.AddItem(avatar.Id, 1, 0);
        // Given separately, since the share chosen above need not contain the face that is put on
        // next.
        GameManager.Player.GetAvatars().AddItem(Astronaut, 1, 0);
        GameManager.Settings.CurrentAvatarId = Astronaut;
        // The user and MyGuild carry the same guild id, so the player belongs to the guild that is
        // set as his.
        GameManager.Backend.LoggedInUser!.Data.GuildId = "owls";
        GameManager.Backend.Guilds.MyGuild = new Guild(new GuildModel { GuildId = "owls", Name = "Night Owls" });
        new SampleServer().On("users/guilds/get", static _ => new GuildModel { GuildId = "1", Name = "Slightly On Fire" }).Use();
    }
}
