/*
 * Registers the species popup and the unlock panel, and moves the species between a GameSave and
 * the shared GameManager.Species.
 */
namespace Tarvello;

internal sealed class SpeciesFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Species, SpeciesPanelBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(SpeciesUnlockPanel.Create, 7990)];

    public override void Take(GameSave content) => GameManager.Species.Initialize(content);

    /// <summary>
    /// Before the first Take this writes an empty list.
    /// </summary>
    public override void Keep(GameSave save) => save.Species = GameManager.Species.GetSave();
}
