using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>
/// The typefaces of the game. Latin and Cyrillic come with it, in two weights; for every other script the machine's own fonts step in.
/// </summary>
public sealed class FontStore
{
    public const int Bold = 800;
    public const int Black = 900;

    private static readonly Lock Opening = new();
    private static FontStore? _current;

    private readonly Lock _gate = new();
    private readonly Dictionary<int, SKTypeface?> _substitutes = [];
    private readonly HashSet<string> _reportedScripts = [];
    private readonly SKTypeface _bold;
    private readonly SKTypeface _black;

    /// <exception cref="InvalidDataException">A typeface is damaged.</exception>
    public FontStore(string? folder = null)
    {
        var package = Path.Combine(folder ?? ContentFolder.Path, "node_modules/@expo-google-fonts/nunito");
        _bold = Open(Path.Combine(package, "800ExtraBold/Nunito_800ExtraBold.ttf"));
        _black = Open(Path.Combine(package, "900Black/Nunito_900Black.ttf"));
    }

    public static FontStore Current
    {
        get
        {
            // A thread of its own may be reading them ahead.
            lock (Opening)
                return _current ??= new FontStore();
        }
        set => _current = value;
    }

    public SKTypeface Get(int weight = Bold) => weight > Bold ? _black : _bold;

    /// <summary>A typeface that can draw the character: the game's own if possible, else one of the machine; nothing if there is none.</summary>
    public SKTypeface? ForCharacter(int character, int weight = Bold)
    {
        var own = Get(weight);
        if (Draws(own, character))
            return own;
        lock (_gate)
        {
            if (_substitutes.TryGetValue(character, out var known))
                return known;
            var found = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);
            _substitutes[character] = found;
            if (found is null && ScriptOf(character) is { } script && _reportedScripts.Add(script))
                EngineLog.Warning($"No font of this machine can draw {script} (U+{character:X4}): install one that can, for example Noto Sans");
            return found;
        }
    }

    /// <summary>Lets every laid-out text take its typefaces from here.</summary>
    public void ServeTexts()
    {
        TextResources.Typeface = (family, weight, _) => family.Length == 0 ? Get(weight) : null;
        FontFallback.CharacterMatcher = new Matcher(this);
    }

    private static bool Draws(SKTypeface typeface, int character)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(character);
    }

    private static SKTypeface Open(string file)
    {
        if (File.Exists(file))
        {
            // From memory: Windows lets nobody replace or delete a file that is in use.
            using var data = SKData.CreateCopy(File.ReadAllBytes(file));
            return SKTypeface.FromData(data) is { } typeface && HasLetters(typeface) ? typeface : throw new InvalidDataException($"The game's font {file} is damaged. Unpack the game anew.");
        }

        EngineLog.Error($"The game's font {file} is missing: install Node.js and build again. Until then a font of this machine stands in");
        return SKTypeface.FromFamilyName(null, SKFontStyle.Bold) ?? SKTypeface.Default;
    }

    /// <summary>The letters come last in the file. When a copy of it broke off, it opens all the same, and every text is empty.</summary>
    private static bool HasLetters(SKTypeface typeface)
    {
        using var font = new SKFont(typeface);
        using var letter = font.GetGlyphPath(font.GetGlyph('T'));
        return letter is { IsEmpty: false };
    }

    private static string? ScriptOf(int character) => character switch
    {
        >= 0x0590 and <= 0x05FF => "Hebrew",
        >= 0x0600 and <= 0x077F => "Arabic",
        >= 0x0900 and <= 0x097F => "Hindi",
        >= 0x0E00 and <= 0x0E7F => "Thai",
        >= 0x3040 and <= 0x30FF => "Japanese",
        >= 0x3400 and <= 0x9FFF => "Chinese",
        >= 0xAC00 and <= 0xD7AF => "Korean",
        >= 0x1F000 and <= 0x1FAFF => "emoji",
        _ => null,
    };

    private sealed class Matcher(FontStore fonts) : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) =>
            fonts.ForCharacter(character, weight);
    }
}
