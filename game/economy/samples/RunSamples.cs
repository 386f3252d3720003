/*
 * Shows the species and the skills popups, from a new game to a full collection. Each sample
 * prepares a run from SampleRuns, then unlocks species through Find or chooses skills; the skills
 * samples also name the tab to open.
 */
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

    [Sample("skills new")]
    public static SceneObject SkillsNew() => SampleGame.Show(PopAbleType.Character, SampleRuns.New, static () => CharacterPopupBehaviour.Tab.Skills);

    [Sample("skills")]
    public static SceneObject Skills() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.IdOfitemThatResetsSkillTree, 1, 0);
        // Covers levels 2 to 5, which the run's level 6 includes. The index level * 2 % 3 gives 1,
        // 0, 2 and 1, so the choices vary in place, and level 4 needs at least three skills.
        foreach (var level in Enumerable.Range(2, 4))
            GameManager.Skills.GetSkillsForLevel(level)![level * 2 % 3].Choose();
    }, static () => CharacterPopupBehaviour.Tab.Skills);

    private static void Find(Func<Specie, bool> isFound)
    {
        foreach (var specie in GameManager.Species.GetSave().Where(isFound))
            GameManager.Player.UnlockSpecie(specie.Id);
    }
}
