namespace OrrisKit;

/// <summary>The single entry point to rewarded videos and the banner.</summary>
public sealed class MaxSdkAdsManager
{
    public void Initialize(Action? onInitialized) => Engine.MainThread.Post(() => onInitialized?.Invoke());
}
