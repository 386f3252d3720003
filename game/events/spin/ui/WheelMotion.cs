namespace Tarvello;

/// <summary>
/// How a wheel turns: pushed until it runs, and then slower and slower until it rests. All angles are degrees, clockwise; a wheel has eight
/// fields with a peg between each two.
/// </summary>
internal sealed class WheelMotion
{
    public const int Fields = 8;
    public const double Field = 360d / Fields;

    /// <summary>Turns a second.</summary>
    public const double TopSpeed = 2;

    private const double SecondsOfPush = 0.5;
    private const double SecondsOfSlowing = 3.2;

    /// <summary>The larger, the longer it creeps over the last fields.</summary>
    private const double Creeping = 2.7;

    private static readonly Ending[] Endings =
    [
        new(-6, 0, -6, 0),
        // It hangs before the peg of its field, as if that were all, and tips over.
        new(-23.6, 0.36, -8, 0.75),
        // It runs up to the next peg, which throws it back.
        new(21.6, 0.08, 9, 0.7),
    ];

    private double _start = double.NaN;
    private double _slowing = double.NaN;
    private double _from;
    private double _way;
    private Ending _ending = Endings[0];

    public static int NumberOfEndings => Endings.Length;

    /// <summary>Where it stands between two pushes.</summary>
    public double Rest { get; private set; }

    public bool IsMoving => !double.IsNaN(_start);

    public bool IsSlowing => !double.IsNaN(_slowing);

    public void Push(double now) => (_start, _slowing) = (now, double.NaN);

    /// <summary>It is never quite still.</summary>
    public void Drift(double degrees) => Rest = (Rest + degrees) % 360;

    /// <param name="ending">From 1.</param>
    /// <returns>The angle at which the field lies that will stop below the pointer, on the disc.</returns>
    public double SlowDown(double now, int ending)
    {
        _ending = Endings[Math.Clamp(ending, 1, Endings.Length) - 1];
        _from = At(now);
        _slowing = now;
        var natural = TopSpeed * 360 * SecondsOfSlowing / Creeping;
        var field = Math.Round((_from + natural - _ending.Landing) / Field);
        _way = (field * Field) + _ending.Landing - _from;
        return -field * Field;
    }

    public double At(double now)
    {
        if (!IsMoving)
            return Rest;
        if (!IsSlowing)
        {
            var pushed = now - _start;
            return Rest + (360 * TopSpeed * (pushed < SecondsOfPush ? pushed * pushed / (2 * SecondsOfPush) : pushed - (SecondsOfPush / 2)));
        }

        var since = now - _slowing;
        if (since < SecondsOfSlowing)
            return _from + (_way * (1 - Math.Pow(1 - (since / SecondsOfSlowing), Creeping)));
        var share = _ending.Settling > 0 ? Math.Clamp((since - SecondsOfSlowing - _ending.Hanging) / _ending.Settling, 0, 1) : 1;
        return _from + _way + ((_ending.End - _ending.Landing) * share * share * (3 - (2 * share)));
    }

    /// <summary>True once, when it has come to rest.</summary>
    public bool HasStopped(double now)
    {
        if (!IsSlowing || now - _slowing < SecondsOfSlowing + _ending.Hanging + _ending.Settling)
            return false;
        Stop(now);
        return true;
    }

    public void Stop(double now) => (Rest, _start, _slowing) = (At(now), double.NaN, double.NaN);

    /// <param name="Landing">Where the field's middle comes to, seen from the pointer.</param>
    /// <param name="Hanging">Seconds there.</param>
    /// <param name="End">Where it rests after it has settled.</param>
    private sealed record Ending(double Landing, double Hanging, double End, double Settling);
}
