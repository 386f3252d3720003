/*
 * Names the buttons by numbers that also serve as indices into the button tables, so they must run
 * from zero without gaps.
 */
namespace OrrisKit;

public enum GamePadButton
{
    Unknown = 0,
    LeftStickLeft = 1,
    LeftStickRight = 2,
    LeftStickUp = 3,
    LeftStickDown = 4,
    A = 5,
    B = 6,
    X = 7,
    Y = 8,
    RT = 9,
    LT = 10,
    RB = 11,
    LB = 12,
    DPadUp = 13,
    DPadDown = 14,
    DPadRight = 15,
    DPadLeft = 16,
    LeftStickPress = 17,
    RightStickPress = 18,
    Select = 19,
}
