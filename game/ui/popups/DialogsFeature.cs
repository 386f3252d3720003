/*
 * Lists three popups by their type and two further parts, each with its Create method as a
 * delegate, so listing them builds none of their screens.
 */
namespace Tarvello;

/// <summary>Questions, explanations and short messages, which every other feature uses.</summary>
internal sealed class DialogsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.ConfirmPopup, ConfirmPopup.Create),
        new(PopAbleType.InformationPopup, InformationPopup.Create),
        new(PopAbleType.SelectionPopup, SelectablePopupBehaviour.Create),
    ];

    public override IEnumerable<TemplateToLoad> Parts => [new(InputBlocker.Create, 19000), new(AlertManager.Create, 20000)];
}
