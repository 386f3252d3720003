namespace Tarvello;

public enum ButtonColor
{
    Blue = 0,
    Gold = 1,
    Green = 2,
    Red = 3,
    Tab = 4,
    Ocean = 5,

    /// <summary>Does nothing now, but a tap tells why.</summary>
    Grey = 6,
}

/// <summary>Case of a button's translated text.</summary>
public enum LetterType
{
    None = 0,
    Uppercase = 1,
    Lowercase = 2,
}
