namespace TarvelLogic;

/// <summary>What others read where a player's name stands. Who has closed the question for his name has none.</summary>
internal static class ShownName
{
    public static string Of(string? nickName) => string.IsNullOrWhiteSpace(nickName) ? GameManager.Language.Get("UNREGISTERED_USER") : nickName;
}
