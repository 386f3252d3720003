namespace OrrisKit.LoadingSystem;

/// <summary>How long one loading step took.</summary>
public sealed record LoadingPerformanceModel(string Name, long Miliseconds);
