/*
 * Shows a face, its frame and a level badge, for the local player or for someone else. Create
 * builds the parts, and the Setup overloads all end in the private one, where a null config stands
 * for the local player, whose values come from the settings and the player's own state. OnEnable
 * listens to the game's events and runs Setup, unless _isUsedAsOtherPlayerAvatar was set before.
 * The private Setup reads the box's width, so Create must have sized the object first.
 */
using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A player's face in his frame, with his level. By itself it shows the player of this game and follows his changes.</summary>
public sealed class AvatarBehaviour : Component
{
    internal readonly Label _levelValueLabel = new("", Look.BadgeText) { FitsWidth = true };

    /// <summary>Shows another player and follows no news.</summary>
    internal bool _isUsedAsOtherPlayerAvatar;

    private readonly FaceGround _ground = new();
    private readonly StandingPicture _avatar = new() { CatchesPointer = false };
    private readonly SceneObject _face;
    private readonly Drawing _frameImage;
    private AvatarFrame _frame = AvatarFrame.All[0];
    /// <summary>
    /// Share of the frame that is visible, counted from the bottom. At 1 it is drawn without a
    /// clip.
    /// </summary>
    private float _unfolded = 1;

    public AvatarBehaviour()
    {
        _face = new SceneObject("Face", _avatar);
        _frameImage = new Drawing(DrawFrame) { CatchesPointer = false };
    }

    /// <param name="onClick">None lets taps pass.</param>
    public SceneObject Create(string name, float size, Action? onClick = null, bool hasLevel = true)
    {
        _ground.CatchesPointer = onClick != null;
        var made = new SceneObject(name, _ground, this)
        {
            new SceneObject("Window", new Mask { Corners = size * 0.46f }) { _face }.Fill(size * 0.04f, size * 0.04f, size * 0.04f, size * 0.04f),
            new SceneObject("Frame", _frameImage).Fill(),
        }.Size(size, size);
        if (onClick != null)
            made.Add(new Button(onClick));
        if (hasLevel)
        {
            // The badge is about a quarter as high as the face, but stays legible on small ones: a
            // size of 80 gives 24 instead of 19.2, 160 gives 38.4, and 200 stops at 46.
            var height = Math.Clamp(size * 0.24f, 24, 46);
            _levelValueLabel.Style = Look.BadgeText with { Size = height * 0.66f };
            made.Add(new SceneObject("Level", new Panel(Look.GreenBadge with { Corners = height / 2, Border = SKColor.Parse("#22165A"),
                BorderWidth = size > 160 ? 4 : 0 }) { CatchesPointer = false },
                new Row { FitsContent = true, Padding = new Padding(height * 0.4f, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Number", _levelValueLabel),
            }.Size(0, height).At(Anchor.Bottom, 0, -height * 0.3f));
        }

        return made;
    }

    /// <summary>The player of this game.</summary>
    public void Setup() => Setup(config: null);

    /// <summary>
    /// The chosen frame counts only while the VIP time lies after the server's clock; otherwise the
    /// plain frame 0 is shown. A user that is null or has no data yields a null config, and so the
    /// local player's face.
    /// </summary>
    public void Setup(SafeUser? user) => Setup(user?.Data is { } data
        ? new AvatarSetupConfig(data.Avatar, data.VipValidity > Timer.ServerTimestamp() ? data.Frame : 0, PlayersMath.GetCurrentLevel(data.Experience), data.ExtraExperience)
        : null);

    /// <summary>
    /// The level is passed as 0, and a face built with a level badge would show that number.
    /// </summary>
    public void Setup(int avatarId, int frameId) => Setup(new AvatarSetupConfig(avatarId, frameId, 0, 0));

    protected override void OnEnable()
    {
        if (_isUsedAsOtherPlayerAvatar)
            return;
        Listen(EventManager.OnBigBangDone, Setup);
        Listen(EventManager.OnReload, Setup);
        Listen(EventManager.OnUserRefreshed, Setup);
        Listen(EventManager.OnAvatarChanged, Setup);
        Listen(EventManager.OnFrameChanged, Setup);
        Setup();
    }

    /// <summary>Lets the frame grow around the face from below.</summary>
    internal void Unfold()
    {
        if (IsRunning)
            new TweenFloat(share =>
            {
                // The picture depends on _unfolded only through DrawFrame, so each step must ask
                // for a redraw.
                _unfolded = share;
                _frameImage.Redraw();
            }, 0, 1) { Creator = this, Time = 0.5f, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => _unfolded = 1 }.Play();
    }

    private void DrawFrame(Painter painter, SKRect ring)
    {
        // The clip reaches a third of the ring's width beyond it at each side, so the ornaments
        // aren't cut at the sides. A ring of 90 gives an area of 150, of which a share of 0.5
        // leaves the lower 75.
        var whole = SKRect.Inflate(ring, ring.Width / 3, ring.Height / 3);
        using var grown = _unfolded < 1 ? painter.Clip(whole with { Top = whole.Bottom - (whole.Height * _unfolded) }) : default(Clipping?);
        _frame.Draw(painter, ring);
    }

    private void Setup(AvatarSetupConfig? config)
    {
        // Before a player is loaded there is nothing to show; the events from OnEnable call this
        // again later.
        if (GameManager.PlayerOrNone is not { } player)
            return;
        var avatarId = config?.AvatarId ?? GameManager.Settings.CurrentAvatarId;
        _avatar.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(avatarId) ?? "profile";
        // A head by itself needs air around it; small faces need every pixel.
        var size = Box.Width;
        var air = size * (size < 90 ? 0.08f : 0.12f);
        // The answer of the ground decides the layout: true sets the face in the middle with air
        // all around, false lets it stand on the lower edge with no gap below.
        if (_ground.Show(avatarId))
            _face.Fill(air, air, air, air);
        else
            _face.Fill(size * 0.05f, size * 0.1f, size * 0.05f, 0);
        _frame = GameMaster.FrameManager.GetFrame(config?.FrameId ?? GameManager.Settings.CurrentFrameId);
        _frameImage.Redraw();
        var level = config?.CurrentLevel ?? player.GetCurrentLevel();
        _levelValueLabel.Text = level.ToString(CultureInfo.InvariantCulture) + WriteExtra(level, config);
    }

    /// <summary>Whoever is at the end of the table goes on beside it: "41+3".</summary>
    private static string WriteExtra(int level, AvatarSetupConfig? config)
    {
        // Below the configured level nothing is added. From there on the local player's extra
        // level comes from the logged-in user and another player's from his config; a missing user
        // or an extra level of 0 also gives an empty text.
        if (level < GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.MIN_LEVEL_FOR_EXTRA_EXP))
            return "";
        var extra = config == null ? GameManager.Backend.LoggedInUser?.GetExtraLevelInformation() : new ExtraLevelInformation(config.ExtraExperience);
        return extra?.Level > 0 ? string.Create(CultureInfo.InvariantCulture, $"+{extra.Level}") : "";
    }

    private sealed record AvatarSetupConfig(int AvatarId, int FrameId, int CurrentLevel, double ExtraExperience);
}
