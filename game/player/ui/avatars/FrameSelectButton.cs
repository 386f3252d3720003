/*
 * Shows the player's current face in one frame and, on a click, asks the backend to make that
 * frame the current one if the player is a VIP, or shows an alert if not.
 */
namespace Tarvello;

/// <summary>One frame to choose. Frames are for VIPs.</summary>
internal sealed class FrameSelectButton(int id) : Component
{
    private readonly AvatarBehaviour _face = new() { _isUsedAsOtherPlayerAvatar = true };

    public int Id { get; } = id;

    /// <summary>Where it hangs; 0 is the middle.</summary>
    public int Place { get; set; } = id;

    public SceneObject Create(float size)
    {
        var made = _face.Create("Frame " + Id.ToString(null, null), size, OnClick, hasLevel: false);
        // Puts this component on the made object, which is how FramesWall reaches that object
        // through SceneObject.
        made.Add(this);
        return made;
    }

    public void Refresh() => _face.Setup(GameManager.Settings.CurrentAvatarId, Id);

    private void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        if (GameManager.Player.IsVip())
            GameManager.Backend.Users.ChangeCurrentFrame(Id, null, false);
        else
            AlertManager.Show("YOU_NEED_TO_BE_VIP_TO_SELECT_FRAME");
    }
}
