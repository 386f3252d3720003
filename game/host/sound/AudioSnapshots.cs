/*
 * Names the mixer's states and the choices of soundtrack; both enums leave out the value 2.
 */
namespace Tarvello;

/// <summary>The states of the mixer.</summary>
public enum AudioSnapshots
{
    Loading = 0,
    Default = 1,
    DisabledUIAndGameplay = 3,
    DisabledSoundtrack = 4,
    DisabledAll = 5,
    Hush = 6,
}

public enum Soundtrack
{
    Standard = 0,
    Heaven = 1,
    None = 3,
    Mine = 4,
}
