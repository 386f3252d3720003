/*
 * Registers the big bang's popup, its badge and its animator as factories, so that listing them
 * builds none of them.
 */
namespace Tarvello;

internal sealed class BigBangFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.BigBang, BigBangPanel.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.BigBang, static () => new BigBangBadgeBehaviour())];

    public override IEnumerable<TemplateToLoad> Parts => [new(BigBangAnimator.Create, 7000)];
}
