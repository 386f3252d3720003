namespace Engine;

/// <summary>The system's clipboard when a window is there, else one of the game's own.</summary>
public static class Clipboard
{
    private static string _own = "";

    public static Func<string> Read { get; set; } = static () => _own;

    public static Action<string> Write { get; set; } = static text => _own = text;
}
