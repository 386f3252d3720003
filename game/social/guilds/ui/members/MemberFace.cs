/*
 * Builds an avatar with two lights, a crown and a shield on it, and switches these signs to suit
 * one user in one guild. The constructor makes the signs hidden; Setup may then be called again
 * for another user. Presence is worked out in Setup alone, so lights and IsAsleep stay as they
 * were until its next call.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A member's face with all that says what he is in the guild, and when he was last here.</summary>
internal sealed class MemberFace
{
    private const double SecondsOfGreen = 60;
    private const double SecondsOfYellow = 900;

    private readonly AvatarBehaviour _avatarBehaviour = new() { _isUsedAsOtherPlayerAvatar = true };
    private readonly float _size;
    private SafeUser? _user;

    /// <param name="opensProfile">A tap shows the player's profile.</param>
    public MemberFace(float size, bool opensProfile = true)
    {
        // Must come before the lights, as Light reads _size.
        _size = size;
        _loggedInGreenLight = Light(Look.Good);
        _activeWhileAgoYellowLight = Light(SKColor.Parse("#FFCB3A"));
        _crownGo = Look.Icon("crown", size * 0.5f, "Crown").At(Anchor.Top, 0, size * 0.24f).Hidden();
        _officerGo = Look.Icon("shield", size * 0.34f, "Shield").At(size > 100 ? Anchor.BottomLeft : Anchor.TopLeft, -size * 0.04f, size > 100 ? 0 : size * 0.08f).Hidden();
        Object = _avatarBehaviour.Create("Face", size, opensProfile ? OpenProfile : null, hasLevel: false);
        foreach (var sign in (ReadOnlySpan<SceneObject>)[_activeWhileAgoYellowLight, _loggedInGreenLight, _crownGo, _officerGo])
            Object.Add(sign);
    }

    internal readonly SceneObject _loggedInGreenLight;
    internal readonly SceneObject _activeWhileAgoYellowLight;
    internal readonly SceneObject _crownGo;
    internal readonly SceneObject _officerGo;

    public SceneObject Object { get; }

    /// <summary>Hasn't been seen for a quarter of an hour.</summary>
    public bool IsAsleep { get; private set; }

    public void Setup(SafeUser? user, Guild? guild)
    {
        _user = user;
        _avatarBehaviour.Setup(user);
        // No user, or no known last visit, counts as 0; away is then the whole timestamp, and the
        // face is asleep without lights.
        var away = Timer.ServerTimestamp() - (user?.LastActive ?? 0);
        IsAsleep = away >= SecondsOfYellow;
        _loggedInGreenLight.SetActive(away < SecondsOfGreen);
        // Both lights are on below 60 seconds; the green one has the same place and was added
        // later. After 300 seconds yellow is left alone, and at exactly 900 it goes out too.
        _activeWhileAgoYellowLight.SetActive(!IsAsleep);
        // A missing user or guild gives neither crown nor shield.
        _crownGo.SetActive(user != null && guild?.IsUserAnLeader(user.UserId) == true);
        _officerGo.SetActive(user != null && guild?.GuildOfficerIds?.Contains(user.UserId) == true);
    }

    private void OpenProfile()
    {
        if (_user != null)
            Screens.Open(PopAbleType.Statistics, _user);
    }

    private SceneObject Light(SKColor color)
    {
        // Never below 24: a face of 100 would give 20 and gets 24, one of 200 gets 40.
        var size = Math.Max(24, _size * 0.2f);
        return new SceneObject("Light", new Panel(new PanelStyle { Fill = color, Corners = size / 2, Border = Look.Ink, BorderWidth = 3 }) { CatchesPointer = false })
            .Size(size, size).At(Anchor.BottomRight, 0, 0).Hidden();
    }
}
