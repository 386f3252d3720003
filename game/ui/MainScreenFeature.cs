namespace Tarvello;

/// <summary>What always surrounds the world.</summary>
internal sealed class MainScreenFeature : Feature
{
    public override IEnumerable<TemplateToLoad> Parts =>
    [
        new(StopperSwitcher.Create, 60),
        new(QuickAccessMenuBehaviour.Create, 50),
        new(MarksColumn.Create, 52),
        new(TopBarBehaviour.Create, GameMaster.BaseSortingOrder),
        new(BottomMenuBehaviour.Create, GameMaster.BaseSortingOrder + 10),
    ];

    public override IEnumerable<SceneObject> SettingLines() =>
    [
        new CloudsSetting().Line("Clouds", "cloud", "SETTINGS_CLOUDS"),
        new QuickAccessMenuSetup().Line(),
        new StopperSwitcherSettingBehaviour().Line("Show Stopwatch", "clock", "SETTINGS_STOPWATCH"),
    ];
}
