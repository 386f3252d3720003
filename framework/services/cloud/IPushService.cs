namespace OrrisKit;

/// <summary>Brings messages that were sent to this device from outside.</summary>
public interface IPushService
{
    /// <summary>May come on any thread.</summary>
    event Action<string>? TokenReceived;

    /// <summary>May come on any thread.</summary>
    event Action<PushMessage>? MessageReceived;

    bool IsTokenRegistrationOnInitEnabled { get; set; }

    Task RequestPermissionAsync();

    /// <summary>The address of this device for senders; empty when it has none.</summary>
    Task<string> GetTokenAsync();
}

public sealed record PushMessage(string RawData);

/// <summary>Nobody can send anything to this device.</summary>
internal sealed class NoPush : IPushService
{
    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public event Action<PushMessage>? MessageReceived
    {
        add { }
        remove { }
    }

    public bool IsTokenRegistrationOnInitEnabled { get; set; }

    public Task RequestPermissionAsync() => Task.CompletedTask;

    public Task<string> GetTokenAsync() => Task.FromResult("");
}
