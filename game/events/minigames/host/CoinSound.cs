namespace Tarvello;

/// <summary>Each thing that is collected sounds a step higher than the one before, as long as they come one after the other.</summary>
internal static class CoinSound
{
    private const double Pause = 3;
    private const int Steps = 4;

    private static readonly SoundSource Source = new("coin");

    private static readonly PerGame<double> Last = new();
    private static readonly PerGame<int> InARow = new();

    public static void Play()
    {
        InARow.Value = Time.Now - Last.Value is >= 0 and < Pause ? Math.Min(InARow.Value + 1, Steps) : 0;
        Last.Value = Time.Now;
        Source.Pitch = Melody.Climb(InARow.Value);
        Source.Play();
    }
}
