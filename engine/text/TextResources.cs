using SkiaSharp;

namespace Engine;

/// <summary>Where text finds its typefaces and inline pictures: the game's stores, unless a test puts something else here.</summary>
public static class TextResources
{
    private static readonly Dictionary<(string, int, bool), SKTypeface> Known = [];
    private static bool _hasFallbacks;

    private static Func<string, int, bool, SKTypeface?> _typeface = FromStore;

    /// <summary>Family (empty for the game's own), weight and slant to a typeface.</summary>
    public static Func<string, int, bool, SKTypeface?> Typeface
    {
        get => _typeface;
        set
        {
            _typeface = value;
            lock (Known)
                Known.Clear();
            TextLayout.ForgetAll();
        }
    }

    /// <summary>The picture of a tag, for a square of so many pixels.</summary>
    public static Func<InlinePicture, float, SKImage?> Picture { get; set; } = static (tag, size) =>
    {
        var pictures = PictureStore.Current;
        var id = tag.Sheet + "/" + tag.Name;
        return pictures.Get(!pictures.Has(id) && pictures.Has(tag.Name) ? tag.Name : id, size);
    };

    internal static SKTypeface Find(string family, int weight, bool isItalic)
    {
        lock (Known)
        {
            if (Known.TryGetValue((family, weight, isItalic), out var known))
                return known;
            return Known[(family, weight, isItalic)] = Typeface(family, weight, isItalic)
                ?? SKTypeface.FromFamilyName(family.Length == 0 ? null : family, (SKFontStyleWeight)weight, SKFontStyleWidth.Normal,
                    isItalic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright)
                ?? SKTypeface.Default;
        }
    }

    private static SKTypeface? FromStore(string family, int weight, bool isItalic)
    {
        if (family.Length > 0)
            return null;
        if (!_hasFallbacks)
        {
            _hasFallbacks = true;
            FontStore.Current.ServeTexts();
        }

        return FontStore.Current.Get(weight);
    }
}
