/*
 * Tests how texts are found by key, filled with values, switched between languages and read from
 * JSON files. The constructor builds four small tables, with English as the one that the others
 * fall back on. Translator behaviours share a scene object with a label and rewrite it when the
 * language changes. The last two tests use TranslationsConfig.Load instead: one on the game's own
 * texts, one on a temporary folder with broken files.
 */
using Engine;

namespace OrrisKit.Tests;

public class TranslationsTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Translations _texts;

    public TranslationsTests()
    {
        // The language is fixed first, so that the results do not depend on what the settings
        // start with.
        GameMaster.Settings!.ChosenLanguage = SystemLanguage.English;
        // Hindi and Malay both count as Unknown and differ only in their two-letter code. TWICE
        // stands twice on purpose: the later entry wins.
        _texts = _game.Add(new Translations
        {
            _config = new TranslationsConfig
            {
                Translations =
                [
                    Table(SystemLanguage.English, "en", ("HELLO", "Hello"), ("ONLY_ENGLISH", "Only here"), ("TWO", "{0} of {1}"), ("TWICE", "old"), ("TWICE", "new")),
                    Table(SystemLanguage.German, "de", ("HELLO", "Hallo")),
                    Table(SystemLanguage.Unknown, "hi", ("HELLO", "Namaste")),
                    Table(SystemLanguage.Unknown, "ms", ("HELLO", "Helo")),
                ],
            },
        });
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("HELLO", "Hello")]
    [InlineData("TWICE", "new")]
    [InlineData("MISSING", "###")]
    [InlineData("", "###")]
    [InlineData(null, "###")]
    public void TextsByKey(string? key, string text) => Assert.Equal(text, _texts.Get(key));

    [Fact]
    public void ParametersAreFilledIn()
    {
        Assert.Equal("3 of 5", _texts.Get("TWO", 3, 5));
        // The text needs two values and gets one. The format error is caught and logged, and the
        // label would show "### EX".
        Assert.Equal("### EX", _texts.Get("TWO", 3));
        Assert.Contains("Exception: TWO got exception: ", _game.TakeLog());
        Assert.True(_texts.HasKey("TWO"));
        Assert.False(_texts.HasKey("MISSING"));
    }

    [Fact]
    public void LabelsFollowTheLanguage()
    {
        var label = new Label();
        var other = new Label();
        var resting = new Label();
        _game.Add(new TranslatorBehaviour("HELLO"), label);
        _game.Add(new TranslatorBehaviour("ONLY_ENGLISH"), other);
        _game.Add(new TranslatorBehaviour("HELLO"), resting);
        // An inactive object misses the language changes and keeps "Hello" until it is activated
        // again, when it catches up with the current language.
        resting.SceneObject.SetActive(false);
        foreach (var (iso, text) in new[] { ("de", "Hallo"), ("hi", "Namaste"), ("ms", "Helo") })
        {
            _texts.SetChosenLanguage(_texts.GetTranslation(iso)!);
            // ONLY_ENGLISH is missing from the other tables, so its label stays English
            // throughout.
            Assert.Equal((text, "Only here", "Hello"), (label.Text, other.Text, resting.Text));
        }

        // The name is found by the code "ms", since this table's LanguageName is just "Unknown".
        Assert.Equal("Malay", _texts.Translation!.GetDisplayName());
        resting.SceneObject.SetActive(true);
        Assert.Equal("Helo", resting.Text);
        label.Get<TranslatorBehaviour>()!.SetTextTag("TWICE");
        Assert.Equal("new", label.Text);
    }

    [Fact]
    public void ALanguageWithoutTextsBecomesEnglish()
    {
        // There is no Finnish table. English steps in, and the setting itself is changed to match.
        GameMaster.Settings!.ChosenLanguage = SystemLanguage.Finnish;
        Assert.Equal("Hello", _texts.Get("HELLO"));
        Assert.Equal(SystemLanguage.English, GameMaster.Settings.ChosenLanguage);

        // With the English table gone too there is nothing to fall back on, so the answer is null
        // and a log line.
        _texts._config!.Translations.Clear();
        GameMaster.Settings.ChosenLanguage = SystemLanguage.Finnish;
        Assert.Null(_texts.GetChosenLanguage());
        Assert.Contains("English should be inserted into translations config", _game.TakeLog());
    }

    [Fact]
    public void TheGamesOwnTextsAreRead()
    {
        var english = Assert.Single(TranslationsConfig.Load().Translations, table => table.TwoLetterIsoCode == "en");
        Assert.Equal((SystemLanguage.English, "English"), (english.Language, english.GetDisplayName()));
        Assert.Equal("Finished", english.Get("EVENT_FINISHED"));
    }

    [Fact]
    public void ASecondLanguageThatCantBeReadGivesWayToEnglish()
    {
        var folder = Directory.CreateTempSubdirectory("tarvello-texts-").FullName;
        File.WriteAllText(Path.Combine(folder, "en.json"), """{ "HELLO": "Hello" }""");
        // The missing comma makes the German file unreadable. Load still lists the language, and
        // Fill leaves it without entries instead of throwing.
        File.WriteAllText(Path.Combine(folder, "de.json"), """{ "HELLO": "Hallo" "BYE": "Tschüss" }""");
        var german = TranslationsConfig.Load(folder).Translations.Single(static table => table.TwoLetterIsoCode == "de");
        german.Fill();
        Assert.Null(german.Find("HELLO"));

        // English is the fallback for the rest, so here a broken file does stop Load, with an
        // error that names the file.
        File.WriteAllText(Path.Combine(folder, "en.json"), "{ ");
        Assert.Contains("en.json", Assert.Throws<InvalidDataException>(() => TranslationsConfig.Load(folder)).Message);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Builds a table in memory. Entries keep the order given, which decides between duplicate
    /// keys, and LanguageName is the enum's own name.
    /// </summary>
    private static LanguageTranslation Table(SystemLanguage language, string iso, params (string Key, string Value)[] texts) => new()
    {
        Language = language,
        TwoLetterIsoCode = iso,
        LanguageName = language.ToString(),
        Translations = [.. texts.Select(text => new LanguageEntryModel { Key = text.Key, Value = text.Value })],
    };
}
