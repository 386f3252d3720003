namespace Tarvello;

/// <summary>Each thing that is collected sounds a little higher than the one before, as long as they come one after the other.</summary>
internal static class CoinSound
{
    private const double Pause = 3;
    private const int Steps = 12;

    private static readonly SoundSource Source = new("coin");

    private static double _last;
    private static int _inARow;

    public static void Play()
    {
        _inARow = Time.Now - _last is >= 0 and < Pause ? Math.Min(_inARow + 1, Steps) : 0;
        _last = Time.Now;
        Source.Pitch = MathF.Pow(2, _inARow / 24f);
        Source.Play();
    }
}
