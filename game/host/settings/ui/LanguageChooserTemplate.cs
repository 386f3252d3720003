/*
 * Builds the language window: a scrolling list of 24 rows, made in advance and handed to the popup
 * as slots. Create ties the rows to the popup and gives it a callback that sets the window's
 * height from the number of languages. Row builds the view around one slot, whose OnClick the
 * button calls.
 */
using Tarvello.LanguageChooser;

namespace Tarvello;

internal static class LanguageChooserTemplate
{
    private const int MostLanguages = 24;

    /// <summary>The others are scrolled to.</summary>
    private const int MostAtOnce = 10;

    private const float RowHeight = 76;
    private const float Gap = 8;

    public static SceneObject Create()
    {
        var popup = new LanguageChoosePopupBehaviour();
        var rows = new SceneObject("Rows", new Column { Spacing = Gap, FitsContent = true });
        for (var i = 0; i < MostLanguages; i++)
            rows.Add(Row(popup, $"Language {i + 1}"));
        var dialog = Look.Dialog("Languages", popup, "LANGUAGE_HEADER", 0, Look.List("List", rows).Fill());
        var window = dialog.Find("Window")!.Box;
        // The 116 is the height without rows, and each row adds 76 + 8 = 84: three languages give
        // 368, and ten or more stay at 956.
        popup._fit = languages => window.Size = window.Size with { Y = 116 + (Math.Min(languages, MostAtOnce) * (RowHeight + Gap)) };
        return dialog;
    }

    private static SceneObject Row(LanguageChoosePopupBehaviour popup, string name)
    {
        var slot = new LanguageSlotBehaviour
        {
            _text = new Label("", Look.Heading), _image = new Picture("language"),
            _selectedFrame = new SceneObject("Chosen", new Panel(Look.CardChosen) { CatchesPointer = false }) { Look.Icon("check", 36).At(Anchor.Right, -20) }.Fill(),
        };
        popup._languageSlots.Add(slot);
        return new SceneObject(name, new Panel(Look.Card), new Button(slot.OnClick), slot)
        {
            slot._selectedFrame,
            Look.Framed(slot._image, 56).At(Anchor.Left, 10),
            new SceneObject("Name", slot._text).Fill(82, 4, 70, 4),
        }.Size(0, RowHeight);
    }
}
