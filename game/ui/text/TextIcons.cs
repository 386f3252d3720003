namespace Tarvello;

/// <summary>The small pictures that stand inside texts: the sheet "text_icons" in the order of its indices, and the chat's emojis.</summary>
internal static class TextIcons
{
    public const string Sheet = "text_icons";

    private static readonly string[] Pictures =
    [
        "jules", "watts", "gems", "video", "experience", "clock", "check empty", "check", "guild coin", "speed ticket", "bless", "experience potion", "video ticket",
        "token red", "flower", "token violet", "essence", "token red", "rock", "essence", "ore", "token green", "essence", "feather", "leaf coin", "root", "herb", "flower",
        "event easter", "egg", "event pirates", "token red", "event cards", "token violet", "event runner", "token blue", "prestige coin", "mushroom", "grapes", "feather",
        "gem bag", "powder", "apple green", "token green", "event solstice", "apple", "wood", "rock", "gold", "gold bar", "silver bar", "hat", "guild coin", "event halloween", "cookie", "clay",
    ];

    /// <summary>Emojis that players may put into a chat message, by their index.</summary>
    public static readonly string[] Emojis =
    [
        "1f603", "1f602", "1f60d", "1f914", "1f62e", "1f622", "1f634", "1f44d", "1f44b", "1f389", "2764-fe0f", "1f525", "1f382", "1f995",
        "1f9a0", "1f98a", "1f319", "1f31f", "1f92f", "1f973", "1f9a4", "1f419", "1f9a3",
    ];

    /// <summary>Lets every text of the game find these pictures.</summary>
    public static void Install() => TextResources.Picture = static (wanted, size) => PictureOf(wanted) is { } id ? PictureStore.Current.Get(id, size) : null;

    private static string? PictureOf(InlinePicture wanted)
    {
        if (wanted.Sheet == InlinePicture.WrittenSheet || !int.TryParse(wanted.Name, out var index))
            return wanted.Name;
        var sheet = wanted.Sheet == Sheet ? Pictures : Emojis;
        return index >= 0 && index < sheet.Length ? sheet[index] : null;
    }
}
