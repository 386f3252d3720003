namespace Tarvello;

/// <summary>One who waits for the player on the string at the right of the world. He hangs by the middle of his upper edge.</summary>
internal abstract class HangingThing : Component
{
    /// <summary>Units of string that he takes, with the air below him.</summary>
    public abstract float Length { get; }

    /// <summary>He has something to say. The others close up when he goes.</summary>
    public bool IsThere { get; protected set; }
}
