namespace Tarvello;

/// <summary>Offers that come and go: those of the characters, and the timed ones.</summary>
internal sealed class OffersFeature : Feature
{
    public override void Load(ScriptableObjectConfigsManager authored) => GameManager.SpecialOffersManager.Refresh(authored.InApps);

    public override void Take(GameSave content) => GameManager.SpecialOffers.Initialize(content);
}
