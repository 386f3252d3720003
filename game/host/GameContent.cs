using System.Collections;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tarvello;

/// <summary>What authors wrote for the game, from the files in content/data.</summary>
public static class GameContent
{
    /// <summary>The members of the save that authors write, with their files.</summary>
    internal static readonly (PropertyInfo Member, string File)[] PartsOfNewGame =
    [
        .. from member in typeof(GameSave).GetProperties()
           let authored = member.GetCustomAttribute<AuthoredAttribute>()
           where authored != null
           select (member, authored.File),
    ];

    private static SharedContent _files = new(SharedContent.FindFolder());

    private static (string Save, string Fingerprint)? _newGame;

    /// <summary>Another folder than the game's own is for tests.</summary>
    internal static SharedContent Files
    {
        get => _files;
        set => (_files, _newGame) = (value, null);
    }

    /// <summary>The save of a new game as JSON. The file default_game_data holds what the player begins with.</summary>
    public static string DefaultGameData => NewGame.Save;

    /// <summary>Of all that authors wrote into the save. A save with another one was filled from other files.</summary>
    public static string Fingerprint => NewGame.Fingerprint;

    /// <summary>Of the built-in content; a save with a higher one was written by a newer game.</summary>
    public static int Version => (int?)Parse("default_game_data")?[nameof(GameSave.Version)] ?? 1;

    private static (string Save, string Fingerprint) NewGame => _newGame ??= BuildNewGame();

    /// <summary>The file as it stands; none when nobody has written it.</summary>
    public static string? Text(string name) => Files.Text(name);

    public static T Record<T>(string name) where T : new() => Files.Record<T>(name);

    public static List<T> List<T>(string name) => Files.List<T>(name);

    public static List<EventConfig> Events() => EventConfig.ReadAll(Files);

    private static (string Save, string Fingerprint) BuildNewGame()
    {
        var save = Parse("default_game_data") as JObject ?? [];
        save.TryAdd(nameof(GameSave.Version), 1);
        save.TryAdd(nameof(GameSave.Player), new JObject());
        var player = (JObject)save[nameof(GameSave.Player)]!;
        // A new game has no older layout to convert.
        player[nameof(Player.IterationDataWasTransfered)] = true;
        player[nameof(Player.IncomeObjectsWereTransfered)] = true;
        player.TryAdd(nameof(Player.IterationData), new JObject());
        foreach (var (member, file) in PartsOfNewGame)
        {
            // Lists become maps where the save has a map.
            if (Parse(file) is { } part)
                save[member.Name] = part is JArray list && typeof(IDictionary).IsAssignableFrom(member.PropertyType) ? ById(list) : part;
        }

        save[nameof(GameSave.Config)] = Parse("config") ?? new JObject();
        var fingerprint = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(save.ToString(Formatting.None))))[..16];
        save[nameof(GameSave.Content)] = fingerprint;
        return (save.ToString(Formatting.None), fingerprint);
    }

    private static JObject ById(JArray list) => new(list.Select(static entry => new JProperty((string)entry["Id"]!, entry)));

    private static JToken? Parse(string name) => Text(name) is { } text ? JToken.Parse(text) : null;
}
