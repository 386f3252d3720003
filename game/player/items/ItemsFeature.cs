namespace Tarvello;

/// <summary>What the player can own, what it changes, and from what it is drawn.</summary>
internal sealed class ItemsFeature : Feature
{
    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.Items.Refresh(authored.Items);

    public override void Take(GameSave content)
    {
        GameManager.Loots.Initialize(content);
        GameManager.Modifiers.Set(content);
    }
}
