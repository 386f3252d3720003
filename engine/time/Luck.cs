namespace Engine;

/// <summary>The one source of chance. A script plays with a seed, so that the same script meets the same luck.</summary>
public static class Luck
{
    public static Random Dice { get; private set; } = Random.Shared;

    public static void Seed(int seed) => Dice = new Random(seed);
}
