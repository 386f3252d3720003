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

    private readonly StandingPicture _avatar = new() { CatchesPointer = false };
    private readonly Drawing _frameImage;
    private AvatarSetupConfig? _avatarSetupConfig;
    private AvatarFrame _frame = AvatarFrame.All[0];
    private float _unfolded = 1;

    public AvatarBehaviour() => _frameImage = new Drawing(DrawFrame) { CatchesPointer = false };

    /// <param name="onClick">None lets taps pass.</param>
    public SceneObject Create(string name, float size, Action? onClick = null, bool hasLevel = true)
    {
        var made = new SceneObject(name, new Drawing(static (painter, bounds) =>
            painter.Cached("Behind a face", bounds, DrawGround)) { CatchesPointer = onClick != null }, this)
        {
            new SceneObject("Window", new Mask { Corners = size * 0.46f })
            {
                new SceneObject("Face", _avatar).Fill(size * 0.03f, size * 0.1f, size * 0.03f, 0),
            }.Fill(size * 0.04f, size * 0.04f, size * 0.04f, size * 0.04f),
            new SceneObject("Frame", _frameImage).Fill(),
        }.Size(size, size);
        if (onClick != null)
            made.Add(new Button(onClick));
        if (hasLevel)
        {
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

    public void Setup(SafeUser? user) => Setup(user?.Data is { } data
        ? new AvatarSetupConfig(data.Avatar, data.VipValidity > Timer.ServerTimestamp() ? data.Frame : 0, PlayersMath.GetCurrentLevel(data.Experience))
        : null);

    public void Setup(int avatarId, int frameId) => Setup(new AvatarSetupConfig(avatarId, frameId, 0));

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
                _unfolded = share;
                _frameImage.Redraw();
            }, 0, 1) { Creator = this, Time = 0.5f, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => _unfolded = 1 }.Play();
    }

    private void DrawFrame(Painter painter, SKRect ring)
    {
        var whole = SKRect.Inflate(ring, ring.Width / 3, ring.Height / 3);
        using var grown = _unfolded < 1 ? painter.Clip(whole with { Top = whole.Bottom - (whole.Height * _unfolded) }) : default(Clipping?);
        _frame.Draw(painter, ring);
    }

    private void Setup(AvatarSetupConfig? config)
    {
        if (GameManager.PlayerOrNone is not { } player)
            return;
        _avatarSetupConfig = config;
        _avatar.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(config?.AvatarId ?? GameManager.Settings.CurrentAvatarId) ?? "profile";
        _frame = AvatarFrame.Get(config?.FrameId ?? GameManager.Settings.CurrentFrameId);
        _frameImage.Redraw();
        _levelValueLabel.Text = (config?.CurrentLevel ?? player.GetCurrentLevel()).ToString(CultureInfo.InvariantCulture);
    }

    private static void DrawGround(SKCanvas canvas, SKSize size)
    {
        using var ground = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height * 0.4f), size.Width * 0.6f,
                [SKColor.Parse("#9A5FC0"), SKColor.Parse("#4B2A7E")], SKShaderTileMode.Clamp) };
        canvas.DrawCircle(size.Width / 2, size.Height / 2, (size.Width / 2) - 2, ground);
    }

    private sealed record AvatarSetupConfig(int AvatarId, int FrameId, int CurrentLevel);
}
