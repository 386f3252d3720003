namespace Tarvello;

/// <summary>Timed multipliers, and the bar that shows them.</summary>
internal sealed class BoostsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Boosts, BoostsPopupBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(IncomeModifiersBarBehaviour.Create, 50)];

    public override IEnumerable<SceneObject> SettingLines() => [new AutoCollectIncomeModifierSetting().Line("Use Boosts", "jules", "SETTINGS_BOOSTS")];

    public override void Install(GameSave save) => GameManager.DynamicIncomeModyfiers.Initialize(save);

    /// <summary>All time up to here is paid: what has ended must not count again when the clock is set back.</summary>
    public override void Tick(double now) => GameManager.DynamicIncomeModyfiers.ForgetEnded();

    public override void Keep(GameSave save) => save.CurrModifiers = save.Player.RunningBoosts = GameManager.DynamicIncomeModyfiers.GetSave();
}
