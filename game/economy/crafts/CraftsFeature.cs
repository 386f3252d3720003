namespace Tarvello;

internal sealed class CraftsFeature : Feature
{
    public override void Take(GameSave content) => GameManager.Crafts.Initialize(content);
}
