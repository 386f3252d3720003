namespace OrrisKit;

/// <summary>What stands behind a number of days, hours, minutes or seconds in the player's language.</summary>
public static class TimeLetters
{
    public static string Day => Get("TIME_DAY", "d");

    public static string Hour => Get("TIME_HOUR", "h");

    public static string Minute => Get("TIME_MINUTE", "m");

    public static string Second => Get("TIME_SECOND", "s");

    /// <summary>Before the texts are there, times are written in English.</summary>
    private static string Get(string key, string english) => Translations.Instance?.Get(key) ?? english;
}
