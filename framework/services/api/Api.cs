namespace OrrisKit;

/// <summary>The queue of requests to the framework's own API, which this game does not call.</summary>
public sealed class Api;
