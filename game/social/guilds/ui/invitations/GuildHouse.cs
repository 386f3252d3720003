using System.Collections;

namespace Tarvello;

/// <summary>Brings the player to the place where his guild stands, and opens it, or the list of those that he could join.</summary>
internal static class GuildHouse
{
    private const float SecondsBetweenLooks = 0.1f;
    private const int MostLooks = 5;

    public static void Visit()
    {
        var scenes = GameMaster.SceneManager;
        if (scenes.GetByType(GameSceneType.Heaven) is not { IsOpen: true })
            GuildsButtonBehaviour.OpenCorrectGuildPopup();
        else if (scenes.IsVisible(GameSceneType.Heaven))
            RoutineInvoker.Run(OpenThere());
        else
            scenes.ShowGameScene(GameSceneType.Heaven, static () => RoutineInvoker.Run(OpenThere()));
    }

    private static IEnumerator OpenThere()
    {
        for (var i = 0; i < MostLooks && GuildsButtonBehaviour.Instance == null; i++)
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        GuildsButtonBehaviour.OpenCorrectGuildPopup();
    }
}
