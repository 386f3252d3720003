namespace Tarvello;

/// <summary>
/// For what moves gently: fewer pictures a second are enough. All that keep a pace move in the same frames, so that between them
/// nothing has to be drawn.
/// </summary>
internal struct Pace(int picturesPerSecond)
{
    private long _last;

    /// <summary>True once for each picture.</summary>
    public bool IsDue()
    {
        var now = (long)(Time.UnscaledNow * picturesPerSecond);
        if (now == _last)
            return false;
        _last = now;
        return true;
    }
}
