namespace TarvelLogic;

/// <summary>What others read where a player's name stands. Who has closed the question for his name has none.</summary>
internal static class ShownName
{
    /// <summary>Unseen. Behind a name that runs from right to left, what follows runs as the game's sentences do again.</summary>
    private const char LeftToRight = '\u200E';

    public static string Of(string? nickName) =>
        string.IsNullOrWhiteSpace(nickName) ? GameManager.Language.Get("UNREGISTERED_USER") : nickName.Any(IsRightToLeft) ? nickName + LeftToRight : nickName;

    private static bool IsRightToLeft(char letter) => letter is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');
}
