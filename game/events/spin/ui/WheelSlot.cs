namespace Tarvello;

/// <summary>A prize on the wheel.</summary>
public sealed class WheelSlot
{
    public Item? Item { get; set; }

    /// <summary>The prize's number, by which the server names it.</summary>
    public int Index { get; init; }

    /// <summary>Degrees from the top, clockwise.</summary>
    public float AngularPosition { get; init; }
}
