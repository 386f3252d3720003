using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One face in the theatre. Who is not won yet sits there in the dark.</summary>
internal sealed class TheatreSeat : Component
{
    public const float Size = 114;

    private const float ChosenScale = 1.32f;
    private const float SecondsToGrow = 0.4f;

    private static readonly SKColor InTheDark = SKColor.Parse("#A994EE");

    private readonly StandingPicture _face = new() { CatchesPointer = false };
    private readonly SceneObject _figure;
    private Tween? _tween;
    private bool _isChosen;

    public TheatreSeat() => _figure = new SceneObject("Face", _face);

    public Item? Avatar { get; private set; }

    public bool IsUnlocked => Avatar?.IsAvatarUnlocked() == true;

    public SceneObject Create() => new SceneObject("Seat", new HitArea(), new Button(OnClick) { PressedScale = 1 }, this)
    {
        _figure.Size(Size, Size).At(Anchor.Bottom),
    }.Size(Size, Size);

    public void Show(Item avatar)
    {
        var isOther = avatar.Id != Avatar?.Id;
        Avatar = avatar;
        SceneObject.Name = avatar.GetName();
        _face.Id = avatar.Graphic;
        _face.IsGrey = !IsUnlocked;
        _face.Color = IsUnlocked ? SKColors.White : InTheDark;
        var isChosen = avatar.IsCurrentAvatar();
        if (isChosen == _isChosen && !isOther)
            return;
        _isChosen = isChosen;
        Grow(isChosen ? ChosenScale : 1, isAtOnce: isOther);
    }

    /// <summary>Bows a little, and up again.</summary>
    public void Nod()
    {
        _tween?.StopAndDestroy();
        var scale = _isChosen ? ChosenScale : 1;
        _tween = new TweenFloat(share => _figure.Box.Scale = new Vector2(scale, scale * (1 - (0.07f * MathF.Abs(MathF.Sin(share * MathF.Tau))))), 0,
            1) { Creator = this, Time = 0.7f };
        _tween.Play();
    }

    private void Grow(float scale, bool isAtOnce)
    {
        _tween?.StopAndDestroy();
        if (isAtOnce || !IsRunning)
        {
            _figure.Box.Scale = new Vector2(scale);
            return;
        }

        _tween = new TweenFloat(to => _figure.Box.Scale = new Vector2(to), _figure.Box.Scale.Y, scale) { Creator = this, Time = SecondsToGrow,
            AnimationCurve = Curves.EaseInOut, UnscaledTime = true };
        _tween.Play();
    }

    private void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        Avatar.ShowPopup(true);
    }
}
