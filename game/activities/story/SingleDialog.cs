namespace TarvelLogic;

/// <summary>What a character says.</summary>
public sealed class SingleDialog
{
    public int NpcId { get; set; }
    public List<string> DialogTags { get; set; } = [];

    /// <summary>The tags are the text itself.</summary>
    public bool Untranslated { get; set; }
}
