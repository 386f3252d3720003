using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Tarvello;

/// <summary>The steps that fill the models: first with what authors made, then with the player's save.</summary>
public sealed partial class LoadingPanelBehaviour
{
    /// <summary>It is on its way since before the window opened.</summary>
    private IEnumerator ReadContent()
    {
        if (GameMaster.Instance._configsOnTheirWay is not { } reading)
            yield break;
        yield return Task.WhenAny(reading);
        if (reading.Exception?.InnerException is { } fault)
            yield return EndOver(fault is TargetInvocationException { InnerException: { } inner } ? inner : fault);
    }

    private IEnumerator LoadContent(Feature feature)
    {
        Exception? fault = null;
        try
        {
            feature.Load(GameMaster.ScriptableObjectConfigsManager);
        }
        catch (Exception exception)
        {
            fault = exception;
        }

        if (fault != null)
            yield return EndOver(fault);
        if (IsFrameSpent())
            yield return null;
    }

    /// <summary>
    /// Without what authors wrote no save can be installed, however good it is. So none is touched: the player reads which file it is,
    /// and goes on once that is mended.
    /// </summary>
    private IEnumerator EndOver(Exception fault)
    {
        Log.Exception($"The game's own files can't be used: {fault}");
        GameMaster.DontSaveOnAppExit = true;
        Screens.Make(Array.Find(Screens.Popups, static popup => popup.Type == PopAbleType.ConfirmPopup)!, _uuiRoot);
        var message = new ConfirmPopup.SetupConfig(static _ => OrriskitApplication.Quit(), "CONTENT_UNREADABLE", fault.Message)
        {
            HideNoButton = true, HeaderText = "CONTENT_UNREADABLE_HEADER", YesButtonText = "QUIT_LEAVE",
        };
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, message, StartScene.AboveLoading);
        yield return Wait.Until(static () => false);
    }

    /// <summary>
    /// A save that can't be read or installed is set aside. The one before it takes its place, then a new game, each with the player's
    /// own second copy when that has come further; the cloud may know better still. When not even a new game can be installed, it was
    /// not the save's fault.
    /// </summary>
    private IEnumerator LoadSave()
    {
        var saves = GameMaster.Settings.SavedGames;
        var newest = Read(saves.Read());
        yield return null;
        if (GameManager.TryInstall(newest))
        {
            BringBackWhatWasSetAside(saves, newest!);
            yield break;
        }

        foreach (var older in saves.Older())
        {
            var save = Read(older);
            if (!TryInstallCopyOfPlayer(save) && !GameManager.TryInstall(save))
                continue;
            Log.Error("The save can't be read. It is kept, and the game goes on from an older one.");
            saves.FallBackTo(older);
            yield break;
        }

        yield return EndOver(new InvalidDataException(GameContent.Files.Folder));
    }

    /// <summary>Who will find less than he remembers, or is asked his age again, first reads why.</summary>
    private static IEnumerator TellOfRepair()
    {
        if (Preferences.Current.Repair is not { } repair)
            yield break;
        var (text, about) = repair.CopyOf is { } time
            ? ("FILE_WAS_DAMAGED", time.ToString(time.Date == DateTime.Today ? "t" : "g", Translations.Culture))
            : ("FILE_WAS_LOST", repair.Aside);
        var message = new ConfirmPopup.SetupConfig(static _ => Preferences.Current.Repair = null, text, about)
        {
            HideNoButton = true, HeaderText = "CONTENT_UNREADABLE_HEADER", YesButtonText = "BUTTON_CONTINUE",
        };
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, message, StartScene.AboveLoading);
        yield return Wait.Until(static () => Preferences.Current.Repair == null);
    }

    /// <summary>A game that could not read its own files once took that for the save's fault.</summary>
    private static void BringBackWhatWasSetAside(SavedGames saves, GameSave held)
    {
        foreach (var lost in saves.FindFurther(held.Player.Progress))
        {
            if (GameManager.TryInstall(Read(lost)))
            {
                Log.Warning("A save that could not be read before can be read again. The game goes on from it.");
                saves.BringBack(lost);
                return;
            }

            GameManager.TryInstall(held);
        }
    }

    private static GameSave? Read(string? text)
    {
        GameManager.LoadSave(text);
        if (GameManager.Save is not { } save)
            return null;
        GameMaster.Settings.KeepSaveOfNewerGame(save.Version);
        // From now on it is a save of this game: the copy stays what it is, and the newer game will fill in its content again.
        save.Version = Math.Min(save.Version, GameContent.Version);
        // Those in the save may be another server's.
        save.Config = GameContent.Record<Config>("config");
        return save;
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
