namespace Tarvello;

/// <summary>Short advice for moments in which there is nothing to do, each with the picture of what it is about.</summary>
internal static class PlayHints
{
    /// <summary>With the screen that a hint sends the player to.</summary>
    private static readonly (string Tag, string Picture, PopAbleType Screen)[] All =
    [
        ("PLAY_HINT_TAP", "tap", PopAbleType.IncomeObjects),
        // Enhancing needs a level, and levels come with big bangs.
        ("PLAY_HINT_ENHANCE", "animals", PopAbleType.BigBang),
        ("PLAY_HINT_RESEARCH", "researches", PopAbleType.Researches),
        ("PLAY_HINT_BIG_BANG", "big bang", PopAbleType.BigBang),
        ("PLAY_HINT_DAILY_TASKS", "daily tasks", PopAbleType.DailyTasks),
        ("PLAY_HINT_OFFLINE", "moon", PopAbleType.PassiveIncomePopup),
        ("PLAY_HINT_GUILD", "guild", PopAbleType.GuildPopup),
        ("PLAY_HINT_MINE", "mine", PopAbleType.HellMinePopup),
        ("PLAY_HINT_CRAFTS", "crafts", PopAbleType.Crafts),
        ("PLAY_HINT_SKILLS", "skills", PopAbleType.Skills),
        ("PLAY_HINT_GIFTS", "gift", PopAbleType.Gift),
        ("PLAY_HINT_FRIENDS", "bless", PopAbleType.FriendsListPanel),
    ];

    /// <summary>A hint for something that can't be opened would only make the player search.</summary>
    private static readonly (string Tag, string Picture, PopAbleType Screen)[] Hints = [.. All.Where(static hint => Screens.Exists(hint.Screen))];

    /// <summary>Translation keys of the hints.</summary>
    public static IReadOnlyList<string> Tags { get; } = [.. Hints.Select(static hint => hint.Tag)];

    /// <summary>Any number has its hint; those that follow each other differ.</summary>
    public static (string Text, string Picture) Get(int number)
    {
        var (tag, picture, _) = Hints[number % Hints.Length];
        return (Translations.Instance?.Get(tag) ?? "", picture);
    }
}
