namespace TarvelLogic;

/// <summary>The games service that the player may be signed in to.</summary>
public interface ISocial
{
    string? GetGameCenterId();

    bool IsLoggedIn();
}
