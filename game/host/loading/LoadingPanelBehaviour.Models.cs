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
        Read(GameMaster.Settings.GameSave);
        yield return null;
        for (var tries = 0; !GameManager.TryInstall(GameManager.Save); tries++)
        {
            if (tries == 2)
                throw new InvalidOperationException("Not even a new game can be installed.");
            Log.Error("The save can't be read. It is kept, and the game goes on from an older one.");
            Read(GameMaster.Settings.FallBackToOlderSave());
            if (TryInstallCopyOfPlayer(GameManager.Save))
                yield break;
        }
    }

    private static void Read(string? text)
    {
        GameManager.LoadSave(text);
        if (GameManager.Save is not { } save)
            return;
        GameMaster.Settings.KeepSaveOfNewerGame(save.Version);
        // From now on it is a save of this game: the copy stays what it is, and the newer game will fill in its content again.
        save.Version = Math.Min(save.Version, GameContent.Version);
    }

    private static bool TryInstallCopyOfPlayer(GameSave? save)
    {
        if (save is not { Player: { } older } || GameManager.Settings.PlayerSave is not { } copy || !GameManager.IsAhead(copy, older))
            return false;
        save.Player = copy;
        if (GameManager.TryInstall(save))
            return true;
        save.Player = older;
        return false;
    }
}
