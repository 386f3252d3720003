namespace OrrisKit;

/// <summary>A downloaded configuration kept for the next start, with the hash that tells whether it is still the newest.</summary>
public sealed record StoredJsonConfig
{
    public string Name { get; set; } = "";

    public string Json { get; set; } = "";

    public string Md5 { get; set; } = "";
}
