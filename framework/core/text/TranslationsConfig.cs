using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>The languages of the game, in the order in which the player sees them.</summary>
public sealed class TranslationsConfig
{
    public List<LanguageTranslation> Translations { get; set; } = [];

    /// <summary>
    /// Finds every language of a folder: "en.json" holds the English texts by their keys. Without one, those of the game. English is read at
    /// once, since all others lean on it; they are read when somebody wants them.
    /// </summary>
    public static TranslationsConfig Load(string? folder = null)
    {
        var config = new TranslationsConfig
        {
            Translations = [.. Directory.GetFiles(folder ?? ContentFolder.File("texts"), "*.json").Select(Find).OrderBy(static table => table.Language).ThenBy(static table => table.LanguageName)],
        };
        config.Translations.Find(static table => table.Language == SystemLanguage.English)?.Fill();
        return config;
    }

    private static LanguageTranslation Find(string file)
    {
        var code = Path.GetFileNameWithoutExtension(file);
        var language = LanguageHelper.FromIsoCode(code);
        return new LanguageTranslation(() => language == SystemLanguage.English ? Read(file) : ReadOrNothing(file))
        {
            Language = language,
            LanguageName = CultureInfo.GetCultureInfo(code) is var culture ? culture.TextInfo.ToTitleCase(culture.NativeName) : code,
            TwoLetterIsoCode = code,
        };
    }

    /// <summary>Who can't have his language gets English, and not the end of the game.</summary>
    private static List<LanguageEntryModel> ReadOrNothing(string file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception.Message);
            return [];
        }
    }

    private static List<LanguageEntryModel> Read(string file)
    {
        var date = File.GetLastWriteTimeUtc(file).ToString("u", CultureInfo.InvariantCulture);
        return
        [
            .. ReadTexts(file).Select(text => new LanguageEntryModel
            {
                Key = text.Key,
                Value = text.Value,
                Hash = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.Value))),
                Date = date,
            }),
        ];
    }

    private static Dictionary<string, string> ReadTexts(string file)
    {
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file} must be one object of texts by their keys: {exception.Message}", exception);
        }
    }
}
