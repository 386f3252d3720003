using SkiaSharp;

namespace Tarvello;

/// <summary>A few floors of the shaft, with the faces of those who dig there. A tap tells more about them.</summary>
/// <param name="least">The highest of its floors, counted from the player's own; none is the surface.</param>
/// <param name="most">The deepest one; none has no end.</param>
public sealed class MineSocialSlotBehaviour(MineMiniSocialWindowBehaviour window, int? least, int? most, bool showMyAvatarHere = false) : Component
{
    private const int Places = 2;
    private const float Size = 58;
    private const float MySize = 94;
    private const float SizeBehindMe = 50;

    /// <summary>Who digs close by looks out from behind the player: the higher one above him.</summary>
    private static readonly (float X, float Y)[] BehindMe = [(-20, 52), (20, -52)];

    private readonly AvatarBehaviour[] _avatars = [.. Enumerable.Range(0, Places).Select(static _ => new AvatarBehaviour { _isUsedAsOtherPlayerAvatar = true })];
    private readonly Button _button = new() { PressedScale = 0.94f, IsInteractable = showMyAvatarHere };
    private List<SafeUser> _users = [];

    private static int MyFloor => GameManager.Backend.HellMine.Floor;

    public SceneObject Create(string name)
    {
        _button.Clicked += OnClick;
        var slot = new SceneObject(name, new HitArea(), _button, this).Size(MineSocialBarBeahviour.Width, 110);
        for (var i = 0; i < _avatars.Length; i++)
            slot.Add(_avatars[i].Create($"Face {i + 1}", showMyAvatarHere ? SizeBehindMe : Size, hasLevel: false).At(Anchor.Center).Hidden());
        if (showMyAvatarHere)
            slot.Add(new AvatarBehaviour().Create("Me", MySize, hasLevel: false).At(Anchor.Center));
        return slot;
    }

    public void Setup(List<SafeUser> users)
    {
        _users = [.. users.Where(user => IsWithinTheRangeOfThisSlot(user.Data.MineFloor - MyFloor)).OrderBy(static user => user.Data.MineFloor)];
        _button.IsInteractable = _users.Count > 0 || showMyAvatarHere;
        for (var i = 0; i < _avatars.Length; i++)
        {
            var face = _avatars[i].SceneObject;
            face.SetActive(i < _users.Count);
            if (i >= _users.Count)
                continue;
            if (showMyAvatarHere)
                face.At(Anchor.Center, BehindMe[i].X, BehindMe[i].Y);
            else // Two stand one behind the other.
                face.At(Anchor.Center, _users.Count == 1 ? 0 : (i * 28) - 14, _users.Count == 1 ? 0 : 9 - (i * 18));
            _avatars[i].Setup(_users[i]);
        }
    }

    public bool IsWithinTheRangeOfThisSlot(int floor) => !(floor < least) && !(floor > most);

    private void OnClick() => window.ShowUsers(_users, showMyAvatarHere ? GameManager.Backend.LoggedInUser?.GetAsSafeUser() : null, Box.WorldCenter);
}
