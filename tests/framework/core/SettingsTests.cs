/*
 * Tests how settings reach the key-value store and come back. GameplaySettings turns values into
 * JSON, PlayerData holds the raw strings under the same keys, and InnerSettings offers typed
 * properties on top of them. Several tests write through one layer and read through another, or
 * create a second InnerSettings to see what was really stored and not just remembered. One test
 * also opens the database file directly to make a write fail.
 */
using Microsoft.Data.Sqlite;

namespace OrrisKit.Tests;

public class SettingsTests : IDisposable
{
    private readonly TestGame _game = new();

    private static InnerSettings Settings => GameMaster.Settings!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ValuesLieAsCompactJsonUnderTheirKeys()
    {
        GameplaySettings.Save(3, "int");
        GameplaySettings.Save(0.25, "double");
        GameplaySettings.Save(true, "bool");
        GameplaySettings.Save("en", "text");
        // Saving null is refused with a debug line, and the earlier "en" stays.
        GameplaySettings.Save<string>(null, "text");
        GameplaySettings.Save(new List<int> { 1, 2 }, "list");
        Assert.Equal(["3", "0.25", "true", "\"en\"", "[1,2]"], new[] { "int", "double", "bool", "text", "list" }.Select(GameplaySettings.LoadRawJson));
        Assert.Equal("en", GameplaySettings.Load("text", "de"));
        Assert.Single(_game.Log, line => line == "DEBUG: Data have not been saved under text");

        // An empty or missing entry gives the caller's default, but unreadable text such as "abc"
        // gives 0, the default of the type, and not the 7 passed in.
        PlayerData.SaveData("int", "");
        Assert.Equal(7, GameplaySettings.Load("int", 7));
        Assert.Equal(8, GameplaySettings.Load("missing", 8));
        PlayerData.SaveData("int", "abc");
        Assert.Equal(0, GameplaySettings.Load("int", 7));

        GameplaySettings.DeleteKey("int");
        Assert.False(GameplaySettings.HasKey("int"));
    }

    [Fact]
    public void WhatIsSavedTogetherIsNeverSavedByHalfAndWhoCanSeeItIsTold()
    {
        // This is the old value that a half-finished save would overwrite.
        PlayerData.SaveData("first", "old");
        // Without pooling the file is closed when the connection is disposed at the end of the
        // test, before the game is.
        using var disk = new SqliteConnection($"Data Source={Path.Combine(Engine.DataFolder.Path, "preferences.db")};Pooling=False");
        disk.Open();
        // The trigger lets "first" through and aborts on "second", so the failure strikes in the
        // middle of the group and the write before it has to be undone.
        Run("create trigger full before insert on preferences when new.key = 'second' begin select raise(abort, 'no room'); end");
        // A failure during loading raises no alert. Afterwards two failures raise a single one.
        _game.Master.IsLoading = true;
        Save();
        Assert.Empty(_game.Master.Alerts);
        _game.Master.IsLoading = false;
        Save();
        Save();
        Assert.Equal(["CANT_SAVE"], _game.Master.Alerts);
        Assert.False(PlayerData.IsKept);
        Run("drop trigger full");
        Assert.Equal(("old", false), (PlayerData.LoadData("first"), PlayerData.HasKey("second")));

        static void Save() => PlayerData.SaveTogether(static () =>
        {
            PlayerData.SaveData("first", "new");
            PlayerData.SaveData("second", "new");
        });

        void Run(string sql)
        {
            using var command = disk.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
    }

    [Fact]
    public void LanguageChoiceIsKeptAndAnnounced()
    {
        var changes = 0;
        // The delegate is kept in a variable so that the very same one can be removed from the
        // static event again.
        Action count = () => changes++;
        EventManager.OnTranslationChanged += count;
        Settings.TwoLetterIsoCode = "hi";
        Settings.ChosenLanguage = SystemLanguage.Unknown;
        Assert.Equal("hi", Settings.TwoLetterIsoCode);
        Settings.ChosenLanguage = SystemLanguage.German;
        Assert.Equal("hi", Settings.TwoLetterIsoCode);
        EventManager.OnTranslationChanged -= count;

        // Three assignments were made, but only two changes are announced.
        Assert.Equal(2, changes);
        // The choice is stored as the number of the enum member, so renumbering SystemLanguage
        // would change the meaning of saved choices.
        Assert.Equal("15", PlayerData.LoadData("gs_chosen_language"));
        Assert.Equal(SystemLanguage.German, new InnerSettings().ChosenLanguage);
    }

    [Fact]
    public void ThePasswordIsNeverStored()
    {
        Settings.AuthEmail = "ann@example.com";
        Settings.AuthPass = "secret";
        // The password lives in this instance only: a second one reads the email back but finds no
        // password.
        Assert.Equal("secret", Settings.AuthPass);
        Assert.Equal("ann@example.com", new InnerSettings().AuthEmail);
        Assert.Null(new InnerSettings().AuthPass);
        Assert.False(PlayerData.HasKey("gs_auth_pass"));
        Assert.DoesNotContain("secret", _game.TakeLog());
    }

    [Fact]
    public void LanguagesAreKnownByTheirDeviceCodes()
    {
        Assert.Equal(SystemLanguage.Hebrew, LanguageHelper.FromIsoCode("he"));
        Assert.Equal(SystemLanguage.Vietnamese, LanguageHelper.FromIsoCode("vi"));
        Assert.Equal(SystemLanguage.English, LanguageHelper.FromIsoCode("en"));
        // The enum has no member for "hi", which is why such a language has to be told by its
        // two-letter code.
        Assert.Equal(SystemLanguage.Unknown, LanguageHelper.FromIsoCode("hi"));
        // Unknown (42) and a number outside the enum (99) both fall back to "en".
        Assert.Equal(["af", "pt", "en", "en"], new[] { 0, 28, 42, 99 }.Select(n => LanguageHelper.Get2LetterISOCodeFromSystemLanguage((SystemLanguage)n)));
        Assert.Equal((39, 42), ((int)SystemLanguage.Vietnamese, (int)SystemLanguage.Unknown));
    }
}
