namespace OrrisKit.MiniGames.Dots;

/// <summary>How far the player has come.</summary>
public sealed class SavedData : GameplaySettings
{
    private const string LevelKey = "orriskit_minigames_dots_level";

    private static int? _currentLevel;

    /// <summary>The number of levels that were won.</summary>
    public static int CurrentLevel
    {
        get => _currentLevel ??= Load(LevelKey, 0);
        set
        {
            _currentLevel = value;
            Save(value, LevelKey);
        }
    }

    /// <summary>Another game begins in the same process.</summary>
    internal static void Forget() => _currentLevel = null;
}
