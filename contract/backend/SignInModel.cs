namespace Tarvello;

/// <summary>An anonymous sign-in: the id stays with the device, the token proves it for a short while.</summary>
public sealed class SignInModel
{
    public string Id { get; set; } = "";
    public string Token { get; set; } = "";

    /// <summary>Server time in seconds.</summary>
    public double ValidUntil { get; set; }
}
