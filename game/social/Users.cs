namespace TarvelLogic;

/// <summary>Profiles: other players', and changes of one's own.</summary>
public sealed class Users
{
    public void ChangeCurrentAvatar(int avatarId, Action? onFinish, bool forceRefresh) { }

    public void ChangeCurrentFrame(int frameId, Action? onFinish, bool forceRefresh) { }
}
