namespace OrrisKit;

/// <summary>The signed-in user.</summary>
public sealed class MobileFirebaseUser
{
    public string? UserId => null;
}
