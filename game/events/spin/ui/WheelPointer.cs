namespace Tarvello;

/// <summary>The pin above the wheel. Each peg that passes bends it, and it springs back.</summary>
internal sealed class WheelPointer : Component
{
    /// <summary>Degrees of the wheel past the pointer at which a peg lets go of it.</summary>
    public const double Reach = 3;

    private const double Touch = 4;
    private const float MostBent = 16;
    private const double SecondsToSpring = 0.12;

    private double _lastPeg;
    private double _released = double.NegativeInfinity;

    /// <summary>Its upper end lies in the middle of the object.</summary>
    public SceneObject Create() => new SceneObject("Pointer", new PaintedThing { Id = "things/wheel/pointer", CatchesPointer = false }, this).Size(70, 70);

    /// <param name="turn">Of the wheel, in degrees.</param>
    public void Follow(double turn)
    {
        // Since the last peg stood exactly below.
        var past = (((turn + (WheelMotion.Field / 2)) % WheelMotion.Field) + WheelMotion.Field) % WheelMotion.Field;
        var peg = Math.Floor((turn + (WheelMotion.Field / 2) - Reach) / WheelMotion.Field);
        if (peg != _lastPeg)
            _released = Time.UnscaledNow;
        _lastPeg = peg;
        var pushed = past < Reach ? past + Touch : past - WheelMotion.Field + Touch;
        var free = (Time.UnscaledNow - _released) / SecondsToSpring;
        Box.Rotation = pushed > 0 ? MostBent * (float)(pushed / (Touch + Reach)) : free < 1 ? MostBent * (float)(1 - free) : 0;
    }
}
