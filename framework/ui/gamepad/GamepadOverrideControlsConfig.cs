namespace OrrisKit;

/// <summary>The pictures of the buttons, and the moves that a grid may take over.</summary>
public sealed class GamepadOverrideControlsConfig
{
    private const string ResourceName = "GamepadOverrideSpritesConfig";

    private static GamepadOverrideControlsConfig? _config;

    public HelperSprite[] HelperSprites = [];
    public List<GamepadButtonConfig> GridMovementConfigTemplate = [];

    public static GamepadOverrideControlsConfig Config => _config ??= ResourceLoader.Load<GamepadOverrideControlsConfig>(ResourceName) ?? new GamepadOverrideControlsConfig();

    /// <returns>The id of a picture.</returns>
    public string? GetButtonSprite(GamePadButton button)
    {
        foreach (var sprite in HelperSprites)
        {
            if (sprite.buttonType == button)
                return sprite.Sprite;
        }

        Log.Error($"Sprite of {button} has not been found. Check config");
        return null;
    }

    public sealed record HelperSprite(GamePadButton buttonType, string Sprite);
}
