namespace Tarvello;

internal sealed class SpeciesFeature : Feature
{
    public override void Take(GameSave content) => GameManager.Species.Initialize(content);

    public override void Keep(GameSave save) => save.Species = GameManager.Species.GetSave();
}
