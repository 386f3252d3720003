using System.Collections;

namespace Tarvello;

/// <summary>Brings the player to his guild, or to those that he could join, by the button that he would press himself.</summary>
internal static class GuildHouse
{
    private const float SecondsBetweenLooks = 0.1f;
    private const int MostLooks = 30;

    public static void Visit()
    {
        var scenes = GameMaster.SceneManager;
        if (scenes.GetByType(GameSceneType.Heaven) is not { IsOpen: true })
            GuildsButtonBehaviour.OpenCorrectGuildPopup();
        else if (scenes.IsVisible(GameSceneType.Heaven))
            RoutineInvoker.Run(PressButton());
        else
            scenes.ShowGameScene(GameSceneType.Heaven, static () => RoutineInvoker.Run(PressButton()));
    }

    private static IEnumerator PressButton()
    {
        for (var i = 0; i < MostLooks && GuildsButtonBehaviour.Instance == null; i++)
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        GuildsButtonBehaviour.Instance?.OnClick();
    }
}
