namespace OrrisKit.MiniGames.Dots;

/// <summary>How far the player has come.</summary>
public sealed class SavedData : GameplaySettings
{
    private const string LevelKey = "orriskit_minigames_dots_level";

    private static readonly PerGame<int?> Level = new();

    /// <summary>The number of levels that were won.</summary>
    public static int CurrentLevel
    {
        get => Level.Value ??= Load(LevelKey, 0);
        set
        {
            Level.Value = value;
            Save(value, LevelKey);
        }
    }
}
