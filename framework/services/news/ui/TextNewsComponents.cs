/*
 * Puts the text components of a news article on their labels. Both behaviours go through
 * NewsTexts.Show, which sets the label's style from the component's alignment code and then its
 * text; the one with a link also keeps the address for a later click.
 */
using Engine;

namespace OrrisKit;

public sealed class ParagraphNewsComponentBehaviour(Label text) : ComponentBaseBehaviour
{
    internal readonly Label _text = text;

    public override void Setup(NewsComponent component) => _text.Show(component);
}

/// <summary>A text that opens a web page.</summary>
public sealed class UrlTextNewsComponentBehaviour(Label text) : ComponentBaseBehaviour
{
    internal readonly Label _text = text;
    private string _url = "";

    public override void Setup(NewsComponent component)
    {
        _text.Show(component);
        _url = component.Text2;
    }

    public void OnClickGoButton() => PlatformServices.Current.Browser.OpenPage(_url);
}

internal static class NewsTexts
{
    /// <summary>Longer than any article; laying out a text of megabytes would stop the game.</summary>
    private const int LongestText = 20_000;

    private const int Middle = 512 | 4096;
    private const int Bottom = 1024 | 2048;
    private const int Center = 2 | 32;
    private const int Right = 4;

    public static void Show(this Label label, NewsComponent component)
    {
        // The bits are tested in order, so centre wins over right and middle over bottom, and no
        // known bit means left and top. Code 1026 is 1024 + 2: centred, at the bottom.
        var code = component.TextAlignment;
        label.Style = label.Style with
        {
            Align = (code & Center) != 0 ? TextAlign.Center : (code & Right) != 0 ? TextAlign.Right : TextAlign.Left,
            Place = (code & Middle) != 0 ? TextPlace.Middle : (code & Bottom) != 0 ? TextPlace.Bottom : TextPlace.Top,
        };
        label.Text = component.Text.Length <= LongestText ? component.Text : component.Text[..LongestText];
    }
}
