using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>The emojis that the chat offers. Who types one that is locked gets it all the same.</summary>
public sealed class ChatEmojisConfig
{
    /// <summary>Those that begin like another one stand before it.</summary>
    public List<Emoji> Emojis { get; set; } = [];

    /// <summary>Emojis are pictures in any text. Here they would lose the skin tone behind them.</summary>
    private Emoji[] Typed => field ??= [.. Emojis.Where(static emoji => !WrittenPictures.Has(emoji.Shortcut))];

    /// <summary>Puts pictures in the place of what was typed for them, such as ":)".</summary>
    public string ParseEmojis(string str)
    {
        foreach (var emoji in Typed)
        {
            if (string.IsNullOrEmpty(str))
                return str;
            if (emoji.Shortcut.Length == 0)
                Log.Error($"Emoji with id {emoji.Id} have no shortcut defined!");
            else
                str = str.Replace(emoji.Shortcut, emoji.String, StringComparison.Ordinal);
        }

        return str;
    }

    public sealed class Emoji
    {
        public int Id { get; set; }

        /// <summary>The picture, as marked-up text.</summary>
        public string String { get; set; } = "";

        /// <summary>What a player types.</summary>
        public string Shortcut { get; set; } = "";

        public bool IsLocked { get; set; }

        public double Price { get; set; }

        [JsonIgnore]
        public bool IsUnlocked => !IsLocked || GameManager.Settings.Emojis.Contains(Id);

        public void Unlock()
        {
            if (!IsUnlocked)
                GameManager.Settings.AddEmoji(Id);
        }
    }
}
