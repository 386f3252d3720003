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

    [Sample("big bang new")]
    public static SceneObject BigBangNew() => SampleGame.Show(PopAbleType.BigBang, prepare: SampleRuns.New);

    [Sample("big bang")]
    public static SceneObject BigBang() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Typical();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 3, 0);
    });

    [Sample("big bang vip")]
    public static SceneObject BigBangFull() => SampleGame.Show(PopAbleType.BigBang, static () =>
    {
        SampleRuns.Full();
        SampleRuns.LogIn();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.ExpBoostPotionItemId, 12_345, 0);
        GameManager.Player.LastExpBoosterCollectTs = Timer.ServerTimestamp() - 5000;
    });

    [Sample("big bang moment", After = 1.2)]
    public static SceneObject BigBangMoment() => SampleGame.Create(SampleRuns.Researching, static _ =>
    {
        EventManager.OnBigBangStarted.Invoke();
        BigBangAnimator.Instance!.Animate();
    });

    [Sample("skills new")]
    public static SceneObject SkillsNew() => SampleGame.Show(PopAbleType.Character, SampleRuns.New, static () => CharacterPopupBehaviour.Tab.Skills);

    [Sample("skills")]
    public static SceneObject Skills() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.IdOfitemThatResetsSkillTree, 1, 0);
        foreach (var level in Enumerable.Range(2, 4))
            GameManager.Skills.GetSkillsForLevel(level)![level * 2 % 3].Choose();
    }, static () => CharacterPopupBehaviour.Tab.Skills);

    private static void Find(Func<Specie, bool> isFound)
    {
        foreach (var specie in GameManager.Species.GetSave().Where(isFound))
            GameManager.Player.UnlockSpecie(specie.Id);
    }
}
