namespace Tarvello;

/// <summary>Serves the avatar frames by id.</summary>
public sealed class FramesManager : Component
{
    /// <summary>Whoever has one that this game doesn't know wears the plain one.</summary>
    internal AvatarFrame GetFrame(int id) => id >= 0 && id < AvatarFrame.All.Count ? AvatarFrame.All[id] : AvatarFrame.All[0];
}
