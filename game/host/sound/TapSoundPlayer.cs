namespace Tarvello;

/// <summary>What a tap on the world sounds like.</summary>
public static class TapSoundPlayer
{
    public static void OnClickWater() => AudioManagerBehaviour.PlayWaterSplash();

    public static void OnClickGround() => AudioManagerBehaviour.PlayGroundSound();
}
