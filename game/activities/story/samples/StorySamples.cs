namespace Tarvello;

/// <summary>Each of those who speak, over the world and over a screen.</summary>
internal static class StorySamples
{
    [Sample("story maurice", After = 2.5)]
    public static SceneObject Maurice() => Say(1, "Evolution is a wonderful thing. I was there. And then, one afternoon, I wasn't.");

    [Sample("story us", After = 2.5)]
    public static SceneObject Us() => Say(2, "Ten of us. We have begun to disagree.");

    [Sample("story minerva", After = 2.5)]
    public static SceneObject Minerva() => Say(3, "Could you do a few things, and tell me? They are under QUESTS.");

    [Sample("story otto", After = 2.5)]
    public static SceneObject Otto() => Say(4, "Gems buy time. It pains me, but FINISH NOW costs nothing yet.");

    [Sample("story edda", After = 2.5)]
    public static SceneObject Edda() => Say(5, "We were still here when the pyramids went up. Nobody sent a card.");

    /// <summary>The widest letters in eighty characters.</summary>
    [Sample("story full", After = 2.5)]
    public static SceneObject Full() => Say(1, "Mammoths swam, mammoths warmed, mammoths wandered home among many women and men.");

    [Sample("story over a screen", After = 2.5)]
    public static SceneObject OverScreen() => SampleGame.Create(SampleRuns.Typical, static screens =>
    {
        foreach (var toLoad in Screens.Popups.Where(static toLoad => toLoad.Type == PopAbleType.IncomeObjects))
            Screens.Make(toLoad, screens);
        GameMaster.PopupManager.Show(PopAbleType.IncomeObjects);
        GameManager.StoryLine.GetById(3)!.Display();
    });

    [Sample("story light", After = 3)]
    public static SceneObject Light() => SampleGame.Show(prepare: static () =>
    {
        GameManager.Player.IsTutorialFinished = false;
        (GameManager.Player.DisplayedStories, GameManager.Player.NumberOfClicks) = ([1, 2], 5);
        GameManager.Pocket.Jules.Initialize(5);
    });

    private static SceneObject Say(int npc, string line) => SampleGame.Create(SampleRuns.Typical, _ =>
        EventManager.OnDialogReceived.Invoke(new SingleDialog { NpcId = npc, DialogTags = [line], Untranslated = true }));
}
