namespace TarvelLogic;

/// <summary>What a character says.</summary>
public sealed class SingleDialog
{
    public int NpcId { get; set; }
    public List<string> DialogTags { get; set; } = [];

    /// <summary>The tags are the text itself.</summary>
    public bool Untranslated { get; set; }

    /// <summary>What the last line asks for. When that is done, nobody goes on asking.</summary>
    public Requirements? Until { get; init; }
}
