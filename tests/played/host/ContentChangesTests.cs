/*
 * Starts the game on a copy of the content, which the tests may damage or extend, and checks that
 * a save with 300 experience survives and that changes arrive. The constructor makes the copy,
 * plays once and closes, so each test begins with a saved player. Change rewrites one file of the
 * copy, and the next start has to read it. GameContent.Files is shared by the whole process, so
 * Dispose puts the real content back.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>What authors change or break between two starts, for somebody who has played long.</summary>
public sealed class ContentChangesTests : IDisposable
{
    private const string Key = "new_player_game_save";

    private readonly SharedContent _before = GameContent.Files;
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvello-content-").FullName;
    private readonly PlayedGame _game = new();

    public ContentChangesTests()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(_before.Folder, "data"), "*.json", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder, Path.GetRelativePath(_before.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        // Must come before the first Play, or the game would start with the real content.
        GameContent.Files = new SharedContent(_folder);
        _game.Play();
        GameManager.Player.Experience = 300;
        _game.Close();
    }

    public void Dispose()
    {
        // The game is closed first, while the content it was started with is still there.
        _game.Dispose();
        GameContent.Files = _before;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Each was once taken for a fault of the save.</summary>
    [Theory]
    [InlineData("researches")]
    [InlineData("special_offers")]
    [InlineData("species")]
    public void AFileThatCantBeReadIsNamedAndCostsNobodyHisSave(string name)
    {
        var saved = Preferences.Current.Get(Key);
        // Half of the text is no complete JSON any more, so the file exists but can't be read.
        Change(name, static text => text[..(text.Length / 2)]);
        _game.Start();
        _game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "Nobody hears of the broken file.");
        Assert.Contains(name + ".json", Scenes.Root.Find("Question/Text")!.Get<Label>()!.Text);
        _game.Close();
        // The start with the broken file must not have touched the save, not even written it anew
        // in another form.
        Assert.Equal(saved, Preferences.Current.Get(Key));

        Change(name, _ => File.ReadAllText(_before.FileOf(name)));
        _game.Play();
        Assert.Equal(300, GameManager.Player.Experience);
    }

    [Fact]
    public void ASaveThatWasSetAsideWronglyComesBack()
    {
        var saved = Preferences.Current.Get(Key)!;
        Preferences.Current.Set(Key + "_unreadable_1", saved);
        // The second copy lacks its last nine characters, so the game has to pass over it and take
        // the whole one.
        Preferences.Current.Set(Key + "_unreadable_2", saved[..^9]);
        foreach (var key in new[] { Key, Key + "_previous", "gs_player_save" })
            Preferences.Current.Delete(key);
        // The server's data go as well, so the 300 can only come from the copies that were set
        // aside.
        Directory.Delete(Path.Combine(_game.Folder, "server"), recursive: true);
        _game.Play();
        Assert.Equal(300, GameManager.Player.Experience);
    }

    /// <summary>No version has to be raised for it, neither of the whole nor of the numbers.</summary>
    [Fact]
    public void AChangeReachesWhoPlaysAlready()
    {
        Change("species", static text =>
        {
            var species = JArray.Parse(text);
            var added = (JObject)species[0].DeepClone();
            // The clone needs an id of its own, or it could not be told from the species it was
            // copied from.
            added["Id"] = 9999;
            species.Add(added);
            return species.ToString();
        });
        Change("config", static text =>
        {
            var numbers = JObject.Parse(text);
            numbers["MaxSecondsOffPassiveIncome"] = 4321;
            return numbers.ToString();
        });
        _game.Play();
        Assert.NotNull(GameManager.Species.GetById(9999));
        Assert.Equal(4321, GameManager.Config.MaxSecondsOffPassiveIncome);
    }

    private void Change(string name, Func<string, string> change)
    {
        var file = GameContent.Files.FileOf(name);
        File.WriteAllText(file, change(File.ReadAllText(file)));
        // Each start reads them anew.
        GameContent.Files = new SharedContent(_folder);
    }
}
