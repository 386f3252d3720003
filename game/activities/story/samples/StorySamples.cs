/*
 * Sets up scenes for looking at dialogs and the guiding light, each in a sample game. Most go
 * through Say, which raises the dialog event itself, so no story is looked up or entered as told.
 */
namespace Tarvello;

/// <summary>Each of those who speak, over the world and over a screen.</summary>
internal static class StorySamples
{
    [Sample("story maurice", After = 2.5)]
    public static SceneObject Maurice() => Say(1, "STORY_RESEARCH_1");

    [Sample("story us", After = 2.5)]
    public static SceneObject Us() => Say(2, "STORY_IDLE_1");

    [Sample("story minerva", After = 2.5)]
    public static SceneObject Minerva() => Say(3, "STORY_QUESTS_2");

    [Sample("story otto", After = 2.5)]
    public static SceneObject Otto() => Say(4, "STORY_GEMS_2");

    [Sample("story edda", After = 2.5)]
    public static SceneObject Edda() => Say(5, "STORY_FRIENDS_2");

    /// <summary>The widest letters in eighty characters.</summary>
    [Sample("story full", After = 2.5)]
    public static SceneObject Full() => Say(1, "Mammoths swam, mammoths warmed, mammoths wandered home among many women and men.", isKey: false);

    [Sample("story over a screen", After = 2.5)]
    public static SceneObject OverScreen() => SampleGame.Create(SampleRuns.Typical, static screens =>
    {
        foreach (var toLoad in Screens.Popups.Where(static toLoad => toLoad.Type == PopAbleType.IncomeObjects))
            Screens.Make(toLoad, screens);
        GameMaster.PopupManager.Show(PopAbleType.IncomeObjects);
        // Display doesn't ask whether the story is due or was told before, so it speaks whatever
        // the sample's state is; a story with id 3 has to exist.
        GameManager.StoryLine.GetById(3)!.Display();
    });

    [Sample("story light", After = 3)]
    public static SceneObject Light() => SampleGame.Show(prepare: static () =>
    {
        // A guiding light looks for its target only when its story is among the displayed ones, so
        // stories 1 and 2 are entered as heard.
        GameManager.Player.IsTutorialFinished = false;
        (GameManager.Player.DisplayedStories, GameManager.Player.NumberOfClicks) = ([1, 2], 5);
        GameManager.Pocket.Jules.Initialize(5);
    });

    private static SceneObject Say(int npc, string line, bool isKey = true) => SampleGame.Create(SampleRuns.Typical, _ =>
        EventManager.OnDialogReceived.Invoke(new SingleDialog { NpcId = npc, DialogTags = [line], Untranslated = !isKey }));
}
