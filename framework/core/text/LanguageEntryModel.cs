namespace OrrisKit;

/// <summary>One text of a language.</summary>
public sealed class LanguageEntryModel
{
    public string Key { get; set; } = "";

    public string Hash { get; set; } = "";

    /// <summary>May hold {0}, {1}, ... and rich-text tags.</summary>
    public string Value { get; set; } = "";

    public string DevDescription { get; set; } = "";

    public string Date { get; set; } = "";
}
