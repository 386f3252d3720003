namespace Tarvello;

/// <summary>Short advice for moments in which there is nothing to do, each with the picture of what it is about.</summary>
internal static class PlayHints
{
    private static readonly (string Tag, string Picture)[] Hints =
    [
        ("PLAY_HINT_TAP", "tap"),
        ("PLAY_HINT_ENHANCE", "animals"),
        ("PLAY_HINT_RESEARCH", "researches"),
        ("PLAY_HINT_BIG_BANG", "big bang"),
        ("PLAY_HINT_DAILY_TASKS", "daily tasks"),
        ("PLAY_HINT_OFFLINE", "moon"),
        ("PLAY_HINT_GUILD", "guild"),
        ("PLAY_HINT_MINE", "mine"),
        ("PLAY_HINT_CRAFTS", "crafts"),
        ("PLAY_HINT_SKILLS", "skills"),
        ("PLAY_HINT_GIFTS", "gift"),
        ("PLAY_HINT_FRIENDS", "bless"),
    ];

    /// <summary>Translation keys of all hints.</summary>
    public static IReadOnlyList<string> Tags { get; } = [.. Hints.Select(static hint => hint.Tag)];

    /// <summary>Any number has its hint; those that follow each other differ.</summary>
    public static (string Text, string Picture) Get(int number)
    {
        var (tag, picture) = Hints[number % Hints.Length];
        return (Translations.Instance?.Get(tag) ?? "", picture);
    }
}
