/*
 * Builds the round-the-clock help button of an event's head and opens the explanation. The event
 * is read at the click, not in Create, so one button serves whichever event Setup named last;
 * without an event the popup gets empty texts.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Explains the event.</summary>
public sealed class EventInformationCloudComponent : EventPopupComponent
{
    public SceneObject Create()
    {
        // Draws the letter i from a dot, a stem, a short bar to its left and a foot, so it needs
        // no font.
        var letter = new Drawing(static (painter, bounds) =>
        {
            painter.Circle(bounds.MidX, bounds.Top + 4, 4.2f, SKColors.White);
            painter.Fill(SKRect.Create(bounds.MidX - 3.5f, bounds.Top + 11, 7, 17), SKColors.White, 1.5f);
            painter.Fill(SKRect.Create(bounds.MidX - 7, bounds.Top + 11, 8, 5), SKColors.White, 1.5f);
            painter.Fill(SKRect.Create(bounds.MidX - 8, bounds.Top + 24, 16, 5), SKColors.White, 1.5f);
        }) { CatchesPointer = false };
        return new SceneObject("Information", new Panel(Look.Purple.Normal), new Button(OnClick) { Look = Look.Purple }, this)
        {
            new SceneObject("Letter", letter).Size(18, 30).At(Anchor.Center, 0, 2),
        }.Size(54, 54);
    }

    public void OnClick() => GameMaster.PopupManager.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig(Event?.Data.InformationTag ?? "")
    {
        Painting = Event?.Data.InformationSprite ?? "", Title = Event?.Name ?? "",
    });
}
