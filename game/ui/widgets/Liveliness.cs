namespace Tarvello;

/// <summary>
/// For what moves only to please whoever looks. Even a small motion is dear on a page that somebody leaves open, so it comes to rest
/// while nobody touches anything.
/// </summary>
internal struct Liveliness(int picturesPerSecond)
{
    private const double SecondsAfterTouch = 5;

    /// <summary>From rest to full motion, and back.</summary>
    private const float SecondsToChange = 2;

    private Pace _pace = new(picturesPerSecond);
    private double _restsAt = double.NaN;
    private float _strength;
    private bool _isAtRest;

    /// <summary>Something has just come into view: it moves at once.</summary>
    public void Begin() => (_restsAt, _strength, _isAtRest) = (Time.UnscaledNow + SecondsAfterTouch, 1, false);

    /// <summary>True once for each picture, until it rests.</summary>
    /// <param name="strength">Of the motion: from 1 down to 0, where it stands still.</param>
    public bool IsDue(out float strength)
    {
        if (double.IsNaN(_restsAt) || Input.WasPointerPressed)
            _restsAt = Time.UnscaledNow + SecondsAfterTouch;
        strength = _strength;
        var isWanted = Time.UnscaledNow < _restsAt - SecondsToChange;
        if ((_isAtRest && !isWanted) || !_pace.IsDue())
            return false;
        var step = 1 / (picturesPerSecond * SecondsToChange);
        strength = _strength = Math.Clamp(_strength + (isWanted ? step : -step), 0, 1);
        _isAtRest = _strength == 0;
        return true;
    }
}
