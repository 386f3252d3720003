/*
 * Registers the trophy cabinet as a character tab and gives it its badge, both under
 * PopAbleType.Trophies.
 */
namespace Tarvello;

internal sealed class TrophiesFeature : Feature
{
    public override IEnumerable<CharacterTab> CharacterTabs =>
        [new(CharacterPopupBehaviour.Tab.Trophies, "TAB_TROPHIES", "trophies", PopAbleType.Trophies, TrophiesPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.Trophies, static () => new TrophiesBadgeBehaviour())];
}
