namespace Tarvello;

/// <summary>What a tap on the world sounds like.</summary>
public static class TapSoundPlayer
{
    /// <summary>Each fifth of the way to the first living being sounds one note higher.</summary>
    private static readonly SoundSource[] Notes = [.. Enumerable.Range(0, 5).Select(static step => new SoundSource("water 1") { Pitch = Melody.Climb(step) })];
    private static readonly SoundSource Bell = new("clink") { Volume = 0.8f };

    public static void OnClickWater() => AudioManagerBehaviour.PlayWaterSplash();

    /// <param name="share">Of what the player is to tap together, this tap included.</param>
    public static void OnClickSpark(float share)
    {
        Notes[Math.Clamp((int)MathF.Ceiling(share * Notes.Length) - 1, 0, Notes.Length - 1)].Play();
        if (share >= 1)
            Bell.Play();
    }

    public static void OnClickGround() => AudioManagerBehaviour.PlayGroundSound();
}
