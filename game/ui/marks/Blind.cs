using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// Lets something hang from the top bar over the world. An open screen draws it up behind the bar, as one does with a blind, and
/// afterwards it comes down again. Whatever it stands on needs a mask that begins behind the bar.
/// </summary>
/// <param name="hung">At the upper edge of the mask, and as high as all that hangs on it.</param>
internal sealed class Blind(SceneObject hung) : Component
{
    private const float SecondsUp = 0.2f;
    private const float SecondsDown = 0.3f;

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };
    private float _share;
    private bool _hasArrived;
    private bool _isBigBang;

    /// <summary>Of the very first time, which is a part of the show.</summary>
    public float SecondsToArrive { get; init; } = 0.5f;

    public AnimationCurve Arrives { get; init; } = Curves.EaseOut;

    /// <summary>Somebody can see it.</summary>
    public bool IsSeen => _share > 0;

    protected override void OnCreate() => hung.Add(_group);

    protected override void OnEnable()
    {
        Listen(EventManager.OnBigBangStarted, () => _isBigBang = true);
        Listen(EventManager.OnBigBangDone, () => _isBigBang = false);
    }

    protected override void OnUpdate()
    {
        var isDown = !_isBigBang && Arrival.IsWorldFree;
        var goal = isDown ? 1 : 0;
        if (_share == goal)
            return;
        var step = Time.UnscaledDelta / (!isDown ? SecondsUp : _hasArrived ? SecondsDown : SecondsToArrive);
        _share = Math.Clamp(_share + (isDown ? step : -step), 0, 1);
        hung.Box.Position = hung.Box.Position with { Y = MathF.Round((1 - (_hasArrived ? Curves.EaseOut : Arrives)(_share)) * hung.Box.Height) };
        _hasArrived |= _share == 1;
        (_group.Alpha, _group.BlocksRaycasts) = (_share > 0 ? 1 : 0, isDown);
    }
}
