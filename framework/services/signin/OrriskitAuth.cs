namespace OrrisKit;

/// <summary>The sign-in service with the signed-in user and the user's current token.</summary>
public sealed class OrriskitAuth
{
    public MobileFirebaseUser? User { get; private set; }

    public string? Token { get; private set; }

    public bool IsLoggedIn => false;
}
