namespace Tarvello;

/// <summary>Short advice for moments in which there is nothing to do, each with the picture of what it is about.</summary>
internal static class PlayHints
{
    private static readonly PlayHint[] All =
    [
        new("PLAY_HINT_TAP", "tap", PopAbleType.IncomeObjects),
        new("PLAY_HINT_ENHANCE", "animals", PopAbleType.IncomeObjects, static () => GameManager.IncomeObjects.GetAll().Exists(static one => one.IsAbleToBeEnhanced())),
        new("PLAY_HINT_RESEARCH", "researches", PopAbleType.Researches),
        new("PLAY_HINT_BIG_BANG", "big bang", PopAbleType.BigBang, static () => GameManager.StoryLine.IsBaseStoryCompleted),
        new("PLAY_HINT_DAILY_TASKS", "daily tasks", PopAbleType.DailyTasks),
        new("PLAY_HINT_OFFLINE", "moon", null, static () => !GameManager.StoryLine.IsBaseStoryCompleted),
        new("PLAY_HINT_NUMBERS", "jules", null),
        new("PLAY_HINT_FULL_SCREEN", "world", null),
        new("PLAY_HINT_GUILD", "guild", PopAbleType.GuildsListPopup, static () => Reached(GameManager.Backend.NetworkConfiguration.GuildsUnlockLevelV2)),
        new("PLAY_HINT_MINE", "mine", PopAbleType.HellMinePopup, static () => Reached(GameManager.Backend.NetworkConfiguration.HellMineUnlockLevel) && GameManager.Backend.HellMine.IsOpened),
        new("PLAY_HINT_CRAFTS", "crafts", PopAbleType.Crafts, static () => Reached(GameMaster.SceneManager.GetRequiredLevel(PopAbleType.Crafts))),
        new("PLAY_HINT_SKILLS", "skills", PopAbleType.Skills, static () => Reached(2)),
        new("PLAY_HINT_GIFTS", "gift", null, static () => GameManager.StoryLine.IsBaseStoryCompleted),
        new("PLAY_HINT_FRIENDS", "bless", PopAbleType.FriendsListPanel, static () => GameManager.Backend.LoggedInUser?.FriendIds.Count > 0),
    ];

    /// <summary>Translation keys of all hints, for places where nothing is known of the player yet.</summary>
    public static IReadOnlyList<string> Tags { get; } = [.. All.Select(static hint => hint.Tag)];

    /// <summary>
    /// Any number has its hint; those that follow each other differ. What this player can't open yet is left out: he would only search
    /// for it.
    /// </summary>
    public static PlayHint Get(int number)
    {
        var open = GameManager.PlayerOrNone == null ? All : Array.FindAll(All, static hint => hint.IsOpen?.Invoke() != false);
        return open[number % open.Length];
    }

    private static bool Reached(int level) => GameManager.Player.GetCurrentLevel() >= level;
}

/// <param name="Screen">Where it sends the player; none when it only has something to say.</param>
/// <param name="IsOpen">Whether this player has what it speaks of; none for what everybody has.</param>
internal sealed record PlayHint(string Tag, string Picture, PopAbleType? Screen, Func<bool>? IsOpen = null)
{
    public string Text => Translations.Instance?.Get(Tag) ?? "";

    public void Open()
    {
        if (Screen is PopAbleType.Crafts)
            Screens.Open(PopAbleType.Crafts);
        else if (Screen is PopAbleType.Skills)
            Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Skills);
        else if (Screen is PopAbleType.GuildsListPopup)
            BottomMenuBehaviour.RequireLogin(GuildsButtonBehaviour.OpenGuildOrAll);
        else if (Screen is { } screen)
            BottomMenuBehaviour.RequireLogin(() => Screens.Open(screen));
    }
}
