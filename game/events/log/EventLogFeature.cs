namespace Tarvello;

/// <summary>What others do in the events, as it is told here.</summary>
internal sealed class EventLogFeature : Feature
{
    public EventLogFeature() => OpenCalls.OnAnswer("/users/newEvents/buyShopOffer", EventShopOffer.TakePurchase);

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.EventLogPopup, EventLogPopupBehaviour.Create)];

    public override IEnumerable<TemplateToLoad> Parts => [new(LogAlertDisplayer.Create, 7900)];

    public override IEnumerable<SceneObject> SettingLines() => [new EventLogNotificationSettingBehaviour().Line()];
}
