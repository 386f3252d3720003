using SkiaSharp;

namespace Engine;

/// <summary>Where text finds its typefaces and inline pictures. The stores of fonts and pictures plug in here.</summary>
public static class TextResources
{
    private static readonly Dictionary<(string, int, bool), SKTypeface> Known = [];

    private static Func<string, int, bool, SKTypeface?> _typeface = static (_, _, _) => null;

    /// <summary>Family (empty for the game's own), weight and slant to a typeface; nothing falls back to the system's.</summary>
    public static Func<string, int, bool, SKTypeface?> Typeface
    {
        get => _typeface;
        set
        {
            _typeface = value;
            Known.Clear();
            TextLayout.ForgetAll();
        }
    }

    public static Func<InlinePicture, SKImage?> Picture { get; set; } = static _ => null;

    internal static SKTypeface Find(string family, int weight, bool isItalic)
    {
        lock (Known)
        {
            if (Known.TryGetValue((family, weight, isItalic), out var known))
                return known;
            return Known[(family, weight, isItalic)] = Typeface(family, weight, isItalic)
                ?? SKTypeface.FromFamilyName(family.Length == 0 ? null : family, (SKFontStyleWeight)weight, SKFontStyleWidth.Normal,
                    isItalic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright)
                ?? SKTypeface.CreateDefault();
        }
    }
}
