using SkiaSharp;

namespace Engine;

/// <summary>
/// Saves power while the player only watches, or does something else: as long as just small things move, such as breathing
/// creatures and running numbers, fewer pictures a second are enough. The game itself goes on at its full rate. A touch or
/// a large movement brings all pictures back at once, and so does whoever asks <see cref="Screen.ShowEveryPicture"/>.
/// </summary>
internal sealed class CalmPicture
{
    public const double PicturesASecond = 15;
    public const double CalmAfterTouch = 4;
    private const double CalmAfterMovement = 1;
    private const double SmallShare = 0.25;

    private double _awakeUntil = CalmAfterTouch;
    private double _lastPicture = double.NegativeInfinity;

    public void Wake(double now) => _awakeUntil = Math.Max(_awakeUntil, now + CalmAfterTouch);

    public bool IsDue(double now) => now < _awakeUntil || now < Screen.EveryPictureUntil || now - _lastPicture >= (1 / PicturesASecond) - 0.001;

    public void Drawn(double now, IReadOnlyList<SKRectI> places)
    {
        _lastPicture = now;
        var area = 0L;
        foreach (var place in places)
            area += (long)place.Width * place.Height;
        if (area > SmallShare * Screen.PixelWidth * Screen.PixelHeight)
            _awakeUntil = Math.Max(_awakeUntil, now + CalmAfterMovement);
    }
}
