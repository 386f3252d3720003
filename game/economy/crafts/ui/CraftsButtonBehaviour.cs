/*
 * Opens the recipe screen, or tells which level is needed while the player's is too low. Create
 * lays two labels over the same place, and OnEnable fills in the one that fits. A tap does not
 * rely on the labels but compares the levels anew.
 */
namespace Tarvello;

/// <summary>The way to the recipe book. Until the player has come far enough it says what is missing.</summary>
public sealed class CraftsButtonBehaviour : Component
{
    internal readonly SceneObject _isMinLevelMet = Look.Translated("BUTTON_CRAFTS", Look.ButtonText, "Open");
    internal readonly Label _minLevelText = new("", Look.ButtonText);

    private static int RequiredLevel => GameManager.Backend.NetworkConfiguration.CraftsUnlockLevel;

    /// <summary>
    /// Reaching the level is enough: with 5 required, a player at level 5 gets in.
    /// </summary>
    private static bool IsOpen => GameManager.Player.GetCurrentLevel() >= RequiredLevel;

    public static SceneObject Create()
    {
        var button = new CraftsButtonBehaviour();
        return new SceneObject("Crafts Button", new Panel(Look.Purple.Normal), new Button(button.OnClickCraftsPanel) { Look = Look.Purple }, button)
        {
            Look.Icon("crafts", 34).At(Anchor.Left, 12, 2),
            button._isMinLevelMet.Fill(48, 2, 10, 6),
            new SceneObject("Level", button._minLevelText).Fill(48, 0, 6, 4),
        };
    }

    public void OnClickCraftsPanel()
    {
        if (IsOpen)
            Screens.Open(PopAbleType.Crafts);
        else
            AlertManager.Show("REQUAIRED_LEVEL", RequiredLevel);
    }

    protected override void OnEnable()
    {
        _isMinLevelMet.SetActive(IsOpen);
        // Emptied once the way is open, as this label shares its place with the other one.
        _minLevelText.Text = IsOpen ? "" : GameManager.Language.Get("CRAFTS_FROM_LEVEL", RequiredLevel);
    }
}
