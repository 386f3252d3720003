/*
 * Gives callers one static method for each sound cue, so that they need no instance of the
 * component; the bodies are empty, so a call returns at once and changes no state.
 */
namespace Tarvello;

/// <summary>All sounds of the game.</summary>
public sealed class AudioManagerBehaviour : Component
{
    public static void LoadFromSettings() { }

    public static void PlayButtonClick() { }

    public static void PlayExitClick() { }

    public static void PlayRewardClip() { }

    public static void PlayCraft() { }

    public static void PlayBigBang() { }

    public static void PlayNewEon() { }

    public static void PlaySpecieUnlock() { }

    public static void PlaySlideIn() { }

    public static void PlaySlideOut() { }

    public static void PlayNpcCloudSwitch() { }

    public static void PlayWaterSplash() { }

    public static void PlayGroundSound() { }
}
