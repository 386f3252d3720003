namespace OrrisKit;

/// <summary>How the application names itself to servers.</summary>
/// <param name="BuildId">Another one for each build.</param>
public sealed record ApplicationIdentity(string Version, string BuildId, string BundleId);
