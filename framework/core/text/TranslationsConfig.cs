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

    /// <summary>Reads every language of a folder: "en.json" holds the English texts by their keys. Without one, those of the game.</summary>
    /// <exception cref="InvalidDataException">The English ones can't be read. Any other language is only left out then.</exception>
    public static TranslationsConfig Load(string? folder = null) => new()
    {
        Translations =
        [
            .. Directory.GetFiles(folder ?? ContentFolder.File("texts"), "*.json").Select(ReadOrLeaveOut).OfType<LanguageTranslation>()
                .OrderBy(static table => table.Language).ThenBy(static table => table.LanguageName),
        ],
    };

    private static LanguageTranslation? ReadOrLeaveOut(string file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception exception) when (exception is InvalidDataException or CultureNotFoundException && Path.GetFileName(file) != "en.json")
        {
            EngineLog.Error($"A language is left out. {exception.Message}");
            return null;
        }
    }

    private static LanguageTranslation Read(string file)
    {
        var code = Path.GetFileNameWithoutExtension(file);
        var date = File.GetLastWriteTimeUtc(file).ToString("u", CultureInfo.InvariantCulture);
        return new LanguageTranslation
        {
            Language = LanguageHelper.FromIsoCode(code),
            LanguageName = CultureInfo.GetCultureInfo(code) is var culture ? culture.TextInfo.ToTitleCase(culture.NativeName) : code,
            TwoLetterIsoCode = code,
            Translations = [.. ReadTexts(file).Select(text => new LanguageEntryModel
            {
                Key = text.Key,
                Value = text.Value,
                Hash = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.Value))),
                Date = date,
            })],
        };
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
