using System.Globalization;

namespace OrrisKit;

public static class LanguageHelper
{
    // By number of the language. The last three have no code of their own here and fall back to English.
    private static readonly string[] Codes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
        "en", "et", "fo", "fi", "fr", "de", "el", "iw", "hu", "is",
        "in", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
        "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
        "en", "en", "en",
    ];

    /// <summary>The language that the device is set to.</summary>
    public static SystemLanguage SystemLanguage => FromIsoCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);

    public static string Get2LetterISOCodeFromSystemLanguage(SystemLanguage? lang = null)
    {
        var number = (int)(lang ?? SystemLanguage);
        return number >= 0 && number < Codes.Length ? Codes[number] : "en";
    }

    /// <param name="code">Two letters, perhaps with a country, as in "pt-BR".</param>
    public static SystemLanguage FromIsoCode(string code)
    {
        // The list keeps the older codes of three languages.
        var listed = code.Split('-')[0] switch { "he" => "iw", "id" => "in", "nb" or "nn" => "no", "hr" or "sr" or "bs" => "sh", "iv" => "en", var letters => letters };
        var number = Array.IndexOf(Codes, listed);
        return number < 0 ? SystemLanguage.Unknown : (SystemLanguage)number;
    }
}
