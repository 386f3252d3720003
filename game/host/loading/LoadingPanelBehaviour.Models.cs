using System.Collections;

namespace Tarvello;

/// <summary>The steps that fill the models: first with what authors made, then with the player's save.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private static IEnumerator LoadContent(Feature feature)
    {
        feature.Load(GameMaster.ScriptableObjectConfigsManager);
        if (IsFrameSpent())
            yield return null;
    }

    /// <summary>
    /// A save that can't be read or installed is set aside for good. The one before it takes its place, then a new game, each with
    /// the player's own second copy when that has come further; the cloud may know better still.
    /// </summary>
    private static IEnumerator LoadSave()
    {
        GameManager.LoadSave(GameMaster.Settings.GameSave);
        GameMaster.Settings.KeepSaveOfNewerGame(GameManager.Save?.Version);
        yield return null;
        for (var tries = 0; !GameManager.TryInstall(GameManager.Save); tries++)
        {
            if (tries == 2)
                throw new InvalidOperationException("Not even a new game can be installed.");
            Log.Error("The save can't be read. It is kept, and the game goes on from an older one.");
            GameManager.LoadSave(GameMaster.Settings.FallBackToOlderSave());
            if (GameManager.Save is { Player: not null } save && GameManager.Settings.PlayerSave is { } copy && GameManager.IsAhead(copy, save.Player))
                save.Player = copy;
        }
    }
}
