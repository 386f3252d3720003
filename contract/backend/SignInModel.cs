namespace Tarvello;

/// <summary>Who is signed in on a device, and what proves it for a while.</summary>
public sealed class SignInModel
{
    public string Id { get; set; } = "";
    public string Token { get; set; } = "";

    /// <summary>Server time in seconds.</summary>
    public double ValidUntil { get; set; }

    /// <summary>The ways into this account beside the device; none for a silent one.</summary>
    public List<SignInWayModel> Ways { get; set; } = [];
}

/// <param name="Name">An e-mail address, or whom another service knows.</param>
/// <param name="IsVerified">Somebody has opened the letter that was sent there.</param>
public sealed record SignInWayModel(string Provider, string Name, bool IsVerified);
