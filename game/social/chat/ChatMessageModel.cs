using System.Globalization;
using Newtonsoft.Json;
using Tarvello.Contract;

namespace Tarvello;

/// <summary>One line of a chat, as the live database holds it. What its sender wrote is only text, whatever it contains.</summary>
public sealed class ChatMessageModel
{
    private const string TagBegin = "<color=#006CBC>";
    private const string TagEnd = "</color> ";

    private string? _parsed;

    public enum SenderType
    {
        Unknown = 0,
        Officer = 1,
        Leader = 2,
    }

    public string UserId { get; set; } = "";

    public int Avatar { get; set; }

    public int Frame { get; set; }

    /// <summary>His guild's tag may stand before the name.</summary>
    public string Nick { get; set; } = "";

    /// <summary>Server time in milliseconds.</summary>
    public double Ts { get; set; }

    public string Msg { get; set; } = "";

    public SenderType Tp { get; set; }

    /// <summary>The player has said it, and the server doesn't have it yet.</summary>
    [JsonIgnore]
    public bool IsOnItsWay { get; set; }

    /// <summary>The words with their emojis, as marked-up text.</summary>
    [JsonIgnore]
    public string Message => _parsed ??= GameMaster.ScriptableObjectConfigsManager.Emojis.ParseEmojis(Markup.Quote(Msg));

    [JsonIgnore]
    public string FormattedDate => OrrisKit.Timer.DateFromTimestamp(GetTimestampInSeconds(), DateTimeKind.Local) is var date
        ? $"{StringFormat.Day(date)} {date.ToString("T", Translations.Culture)}" : "";

    public double GetTimestampInSeconds() => Ts / 1000;

    /// <summary>The sender's own name, without the tag.</summary>
    [JsonIgnore]
    public string Name => ShownName.Of(Nick[NameBegin..]);

    private int NameBegin => Nick.StartsWith(TagBegin, StringComparison.Ordinal) && Nick.IndexOf(TagEnd, StringComparison.Ordinal) is > 0 and var end ? end + TagEnd.Length : 0;

    /// <summary>Tag and name as marked-up text, the tag in a colour that can be read there.</summary>
    public string GetNick(string tagColor)
    {
        var tag = NameBegin == 0 ? "" : $"<color={tagColor}>{Markup.Quote(Nick[TagBegin.Length..(NameBegin - TagEnd.Length)])}</color> ";
        return tag + Markup.Quote(Name);
    }

    public Dictionary<string, object> ToDict() => new()
    {
        [nameof(UserId)] = UserId, [nameof(Avatar)] = Avatar, [nameof(Frame)] = Frame, [nameof(Nick)] = Nick, [nameof(Msg)] = Msg, [nameof(Ts)] = LiveTime.Now, [nameof(Tp)] = (int)Tp,
    };

    /// <summary>The sender's profile; none when it can't be had.</summary>
    public void GetUser(Action<SafeUser?>? action) => GameManager.Backend.Users.GetProfile(UserId, action, withAlerts: true);
}
