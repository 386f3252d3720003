using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Style of a run for the layout, which carries along what only our drawing knows.</summary>
internal sealed class RunStyle : Style
{
    /// <summary>An inline picture takes the place of this letter, which is spaced to the picture's width and never drawn.</summary>
    public const string PictureStandIn = "0";

    public RunStyle(TextStyle style, MarkupLook look, InlinePicture? picture, float factor, float least)
    {
        Look = look;
        Picture = picture;
        FontFamily = style.Font;
        // Smaller parts of a text stay readable as long as the text itself is.
        FontSize = Math.Max(style.Size * factor * look.Scale, Math.Min(least, style.Size * factor));
        FontWeight = look.IsBold ? Math.Min(900, Math.Max(800, style.Weight + 100)) : style.Weight;
        FontItalic = style.IsItalic || look.IsItalic;
        LineHeight = style.LineHeight;
        LetterSpacing = style.LetterSpacing * factor;
        ReplacementCharacter = style.Replacement;
        Rise = look.Rise * style.Size * factor;
        if (picture == null)
            return;
        using var font = new SKFont(TextResources.Find(FontFamily, FontWeight, FontItalic), FontSize);
        LetterSpacing = (FontSize * style.PictureSize) - font.MeasureText(PictureStandIn);
    }

    public MarkupLook Look { get; }

    public InlinePicture? Picture { get; }

    public float Rise { get; }
}
