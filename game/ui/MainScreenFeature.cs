/*
 * Declares what the main screen brings: interface parts, a menu place, running templates and
 * settings lines. Screens gathers the parts of all features, and calls their templates only when
 * it makes them.
 */
namespace Tarvello;

/// <summary>What always surrounds the world.</summary>
internal sealed class MainScreenFeature : Feature
{
    /// <summary>
    /// The number is the depth by which Screens sorts; a part that has a Canvas also gets it as its
    /// order.
    /// </summary>
    public override IEnumerable<TemplateToLoad> Parts =>
    [
        new(QuickAccessMenuBehaviour.Create, 50),
        new(MarksColumn.Create, 52),
        new(BackButtonBehaviour.Create, 54),
        new(TopBarBehaviour.Create, GameMaster.BaseSortingOrder),
        new(BottomMenuBehaviour.Create, GameMaster.BaseSortingOrder + 10),
        new(WorldSeeds.Create, 5300),
        new(TransitionPanel.Create, GameMaster.BaseSortingOrder + 1000),
    ];

    public override IEnumerable<MenuPlace> Places =>
        [new(40, "Heaven", "MENU_HEAVEN", "heaven", BottomMenuBehaviour.OnClickShowHeaven) { Badge = static () => new HeavenBadgeBehaviour() }];

    public override IEnumerable<Template> Running => [StopperBehaviour.Create, StopperRecord.Create];

    public override IEnumerable<SceneObject> SettingLines() =>
    [
        new CloudsSetting().Line("Clouds", "cloud", "SETTINGS_CLOUDS"),
        new QuickAccessMenuSetup().Line(),
        new StopperSwitcherSettingBehaviour().Line("Show Stopwatch", "clock", "SETTINGS_STOPWATCH"),
    ];
}
