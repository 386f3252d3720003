/*
 * Switches between two views in the same place, the counters and the host's line. The spin's start
 * event brings the host and its finish event the counters; Show sets both views together, so one
 * is active exactly when the other is not.
 */
namespace Tarvello;

/// <summary>Gems and tokens below the head of a wheel. While it turns, the host speaks in their place.</summary>
public sealed class SpinEventShopTopBar : EventPopupComponent
{
    internal readonly ItemQuantityBehaviour _item1 = new();
    internal readonly ItemQuantityBehaviour _item2 = new();
    internal readonly SceneObject _holder;

    private readonly EventCloudHolderComponent _cloud = new();
    private readonly SceneObject _says;

    private SpinEventShopTopBar()
    {
        _holder = new SceneObject("Owned", new Row { Spacing = 12, FitsContent = true }) { _item1.Create("Gems"), _item2.Create("Tokens") }.Size(0, 46).At(Anchor.Top, 0, -12);
        _says = _cloud.CreateLine().At(Anchor.Top, 0, -10).Hidden();
        _additionalComponents = [_cloud];
    }

    public static SceneObject Create()
    {
        var bar = new SpinEventShopTopBar();
        return new SceneObject("Counters", bar) { bar._holder, bar._says }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        _item1.SetupItem(GameManager.Items.GetPremiumCurrencyTemplateItem().Id);
        // If the event, its configuration or the token is missing, the id becomes 0 instead of
        // failing here.
        _item2.SetupItem(Event?.Config?.SpinConfig?.Token?.TemplateId ?? 0);
        ShowCounters();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnSpinEventAnimationStarted, ShowHost);
        Listen(EventManager.OnSpinEventAnimationFinished, ShowCounters);
        // Whatever was visible when the bar was disabled, it comes back with the counters.
        ShowCounters();
    }

    private void ShowHost() => Show(false);

    private void ShowCounters() => Show(true);

    private void Show(bool areCounters)
    {
        _holder.SetActive(areCounters);
        _says.SetActive(!areCounters);
    }
}
