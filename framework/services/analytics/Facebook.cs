namespace OrrisKit;

/// <summary>The social SDK, started once by the start-up.</summary>
public sealed class Facebook
{
    public bool IsInitialized { get; private set; }

    public void Initialize(Action? onFinish)
    {
        IsInitialized = true;
        Engine.MainThread.Post(() => onFinish?.Invoke());
    }
}
