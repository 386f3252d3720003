namespace Tarvello;

/// <summary>What the player keeps from run to run, and the end of one.</summary>
internal static class RunSamples
{
    [Sample("species new")]
    public static SceneObject SpeciesNew() => SampleGame.Show(PopAbleType.Species, prepare: SampleRuns.New);

    [Sample("species")]
    public static SceneObject Species() => SampleGame.Show(PopAbleType.Species, static () =>
    {
        SampleRuns.Typical();
        Find(static specie => specie.BelongAge <= AgeType.Kreda || specie.Rarity == Rarity.Common);
    });

    [Sample("species all")]
    public static SceneObject SpeciesAll() => SampleGame.Show(PopAbleType.Species, static () =>
    {
        SampleRuns.Full();
        Find(static _ => true);
    });

    private static void Find(Func<Specie, bool> isFound)
    {
        foreach (var specie in GameManager.Species.GetSave().Where(isFound))
            GameManager.Player.UnlockSpecie(specie.Id);
    }
}
