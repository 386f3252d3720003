namespace Tarvello;

/// <summary>Short advice for moments in which there is nothing to do.</summary>
internal static class PlayHints
{
    private static readonly string[] Tags =
    [
        "PLAY_HINT_TAP",
        "PLAY_HINT_ENHANCE",
        "PLAY_HINT_RESEARCH",
        "PLAY_HINT_BIG_BANG",
        "PLAY_HINT_DAILY_TASKS",
        "PLAY_HINT_OFFLINE",
        "PLAY_HINT_GUILD",
        "PLAY_HINT_MINE",
        "PLAY_HINT_CRAFTS",
        "PLAY_HINT_SKILLS",
        "PLAY_HINT_GIFTS",
        "PLAY_HINT_FRIENDS",
    ];

    /// <summary>Any number has its hint; those that follow each other differ.</summary>
    public static string Get(int number) => Translations.Instance?.Get(Tags[number % Tags.Length]) ?? "";
}
