using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tarvello.Contract;

namespace Tarvello;

/// <summary>
/// The texts of the saves on the device: the newest one, the one before it, and any that could not be read. Those are never
/// written over, since they may be all that is left of somebody's game.
/// </summary>
internal sealed class SavedGames
{
    private const string Key = "new_player_game_save";
    private const string PreviousKey = Key + Preferences.Reserve;
    private const string UnreadableKey = "new_player_game_save_unreadable_";
    private const string AsideKey = "new_player_game_save_before_";
    private const string LegacyKey = "player_game_save";

    private string? _text;

    /// <summary>The newest save. A device without one gets that of a new game.</summary>
    public string? Read()
    {
        if (string.IsNullOrEmpty(_text))
            _text = GameplaySettings.LoadRawJson(Key);
        if (string.IsNullOrEmpty(_text) && GameplaySettings.HasKey(LegacyKey))
            Keep(GameplaySettings.Load<string?>(LegacyKey, null));
        if (string.IsNullOrEmpty(_text))
            Keep(GameContent.DefaultGameData);
        if (!string.IsNullOrEmpty(_text))
            GameplaySettings.DeleteKey(LegacyKey);
        return _text;
    }

    /// <summary>Each text is stored whole or not at all, and the old one has its second place before the new one takes the first.</summary>
    public void Write(string? text)
    {
        if (!string.IsNullOrEmpty(text) && !string.IsNullOrEmpty(_text))
            GameplaySettings.SaveRawJson(_text, PreviousKey);
        Keep(text);
    }

    /// <summary>What to go on from when the newest save can't be read: the one before it, then a new game.</summary>
    public IEnumerable<string> Older()
    {
        if (GameplaySettings.LoadRawJson(PreviousKey) is { Length: > 0 } previous && previous != _text)
            yield return previous;
        yield return GameContent.DefaultGameData;
    }

    /// <summary>Sets the newest save aside, because it can't be read and this one can.</summary>
    public void FallBackTo(string older)
    {
        var number = 1;
        while (GameplaySettings.HasKey(UnreadableKey + number))
            number++;
        GameplaySettings.SaveRawJson(_text, UnreadableKey + number);
        Keep(older);
    }

    /// <summary>Saves that were set aside and hold a player who has come further than this one: perhaps it was not their fault.</summary>
    public IEnumerable<string> FindFurther(SaveProgress held)
    {
        for (var number = 1; GameplaySettings.HasKey(UnreadableKey + number); number++)
        {
            if (GameplaySettings.LoadRawJson(UnreadableKey + number) is { } text && ProgressIn(text) is { } progress && SaveOrder.IsAhead(progress, held))
                yield return text;
        }
    }

    /// <summary>One that was set aside can be read after all. The save whose place it takes is kept too.</summary>
    public void BringBack(string text)
    {
        SetAside("return");
        Keep(text);
    }

    /// <summary>Keeps a copy of the newest save before something takes its place that may know less: one for each reason.</summary>
    public void SetAside(string reason)
    {
        if (!string.IsNullOrEmpty(_text))
            GameplaySettings.SaveRawJson(_text, AsideKey + reason);
    }

    /// <summary>Whether the newest save lies on the disk with this text in it.</summary>
    public bool Holds(string text) => GameplaySettings.LoadRawJson(Key)?.Contains(text, StringComparison.Ordinal) == true;

    private static SaveProgress? ProgressIn(string text)
    {
        try
        {
            return JObject.Parse(text)[nameof(GameSave.Player)]?.ToObject<SaveProgress>();
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void Keep(string? text)
    {
        _text = text;
        GameplaySettings.SaveRawJson(text, Key);
    }
}
