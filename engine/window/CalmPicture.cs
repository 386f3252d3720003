using SkiaSharp;

namespace Engine;

/// <summary>
/// Saves power while the player only watches, or does something else: as long as just small things move, such as breathing
/// creatures and running numbers, fewer frames a second are enough. A touch or a large movement brings all of them back at
/// once, and so does whoever asks <see cref="Screen.ShowEveryPicture"/>.
/// </summary>
internal sealed class CalmPicture
{
    /// <summary>Smooth enough to watch.</summary>
    private const int Watched = 30;

    /// <summary>Beside other work, or when the player wants to save power.</summary>
    private const int Unwatched = 15;

    private const double CalmAfterTouch = 4;
    private const double CalmAfterMovement = 1;
    private const double SmallShare = 0.75;
    // Frames never come to the millisecond; a picture that is almost due must not wait for the next one.
    private const double Early = 0.006;

    private double _awakeUntil = CalmAfterTouch;
    private double _lastPicture = double.NegativeInfinity;

    public bool HasFocus { get; set; } = true;

    public int PicturesASecond => HasFocus && Time.TargetFrameRate > Watched ? Watched : Unwatched;

    public void Wake(double now) => _awakeUntil = Math.Max(_awakeUntil, now + CalmAfterTouch);

    public bool IsCalm(double now) => now >= _awakeUntil && now >= Screen.EveryPictureUntil;

    public bool IsDue(double now) => !IsCalm(now) || now - _lastPicture >= (1.0 / PicturesASecond) - Early;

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
