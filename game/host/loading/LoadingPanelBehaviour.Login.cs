using System.Collections;

namespace Tarvello;

/// <summary>The steps of every load that need the server: the log-in, which is tried until it works, and what the server knows better.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private const double SecondsBeforeNextLogin = 0.5;
    private const double LongestWaitForShop = 30;

    private IEnumerator TryLogInToBackend()
    {
        if (GameMaster.Backend.IsLoggedIn)
        {
            Log.Info("Already logged in to backend");
            yield break;
        }

        // Who has just waited for a silent server hears of it now, not after one more long wait.
        var isServerSilent = PlatformServices.Current.IsServerSilent;
        while (true)
        {
            var result = LogInResult.NoAnswer;
            if (!isServerSilent)
            {
                var login = GameMaster.Backend.LogInAsync();
                yield return login;
                result = login.IsCompletedSuccessfully ? login.Result : LogInResult.Refused;
            }

            if (result == LogInResult.LoggedIn)
                yield break;
            if (result == LogInResult.Deleted)
                yield return Wait.Until(static () => false);
            isServerSilent = false;
            var isAnswered = false;
            GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, AskToTryAgain(result, () => isAnswered = true), StartScene.AboveLoading);
            yield return Wait.Until(() => isAnswered);
            yield return Wait.Seconds(SecondsBeforeNextLogin);
        }
    }

    private static ConfirmPopup.SetupConfig AskToTryAgain(LogInResult result, Action onAnswered)
    {
        if (PlatformServices.Current.Server is OwnServer { IsOutdated: true })
            return new ConfirmPopup.SetupConfig(static _ => OrriskitApplication.Quit(), "OLDER_GAME") { HideNoButton = true, HeaderText = "OLDER_GAME_HEADER", YesButtonText = "QUIT_LEAVE" };
        var (header, text, about) = result switch
        {
            LogInResult.Refused => ("NOT_LOGGED_IN", "CANT_LOGIN_TO_OUR_NETWORK_ALERT", null),
            _ when GameHost.NamedServer is { } server => ("NO_CONNECTION", "CANT_CONNECT_TO_NAMED_SERVER", server.AbsoluteUri),
            // No line leads to the server inside the game, so none can be broken.
            _ when PlatformServices.Current.Server.GetAddressAsync() is not { IsCompletedSuccessfully: true, Result: not null } =>
                ("NOT_LOGGED_IN", "CANT_START_OWN_SERVER", DataFolder.Path),
            _ => ("NO_CONNECTION", "CANT_CONNECT_TO_THE_SERVER_RETRY", null),
        };
        return new ConfirmPopup.SetupConfig(_ => onAnswered(), text, about) { HideNoButton = true, HeaderText = header, YesButtonText = "TRY_AGAIN" };
    }

    private static IEnumerator UpdatePlayerFromCloudIfAvailable()
    {
        if (GameMaster.Backend.LoggedInUser is not { } user)
        {
            Log.Info("Can't get player save from cloud, backend is not logged in");
            yield break;
        }

        if (user.GetSave() is { } player)
        {
            GameMaster.Settings.IsGDPRAccepted = true;
            GameManager.TryOverridePlayer(player, false);
            Log.Info("Received player from cloud save: " + user.NickName);
        }

        // A server that knows less of him would show others a beginner until his next big bang, and one who is a beginner as nobody at all.
        if (GameManager.PlayerOrNone is { } played && (played.NumberOfClicks > 0 || played.Experience > 0)
            && (user.GetSave() is not { } held || GameManager.IsAhead(played, held)))
            GameMaster.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(null);

        // Only now is it certain which player gets what they bring.
        GameMaster.Backend.OpenCalls.SendAgain();
    }

    /// <summary>Reports only while the game runs, so never during a load.</summary>
    private static IEnumerator ReportAchievements()
    {
        GameCenter.Instance.ReportAllAchievemnts();
        yield break;
    }

    private static IEnumerator UpdateConfigFromCloud()
    {
        var backend = GameMaster.Backend;
        if (!backend.IsLoggedIn)
        {
            Log.Info("Can't get config from cloud, backend is not logged in");
            yield break;
        }

        // The game's own server reads the very file that the game has begun with.
        if (GameHost.NamedServer != null)
            backend.GetConfiguration(Backend.ConfigType.Config, Take<Config>("config", GameManager.UpdateConfig));
        backend.GetConfiguration(Backend.ConfigType.NetworkConfig, Take<NetworkConfig>("network config", config => backend.NetworkConfiguration = config));
        backend.GetConfiguration(Backend.ConfigType.HellMine, Take<HellMineConfigModel>("hell mine config", config => backend.HellMineConfig = config));
        backend.GetConfiguration<SoulOfTheGodConfigModel>(Backend.ConfigType.SoulOfTheGod, config =>
        {
            if (config != null)
                backend.SoulOfTheGodConfig = config;
        });
    }

    private static IEnumerator UpdateRemoteShopFromCloud()
    {
        if (!GameMaster.Backend.IsLoggedIn)
        {
            Log.Info("Can't get remote shop from cloud, backend is not logged in");
            yield break;
        }

        var isAnswered = false;
        var take = Take<ShopRemoteData>("remote shop", GameManager.UpdateRemoteShop);
        GameMaster.Backend.GetConfiguration<ShopRemoteData>(Backend.ConfigType.RemoteShop, data =>
        {
            isAnswered = true;
            take(data);
        });
        var start = Timer.Timestamp();
        while (!isAnswered)
        {
            if (Math.Abs(Timer.Timestamp() - start) > LongestWaitForShop)
            {
                Log.Warning("Waiting too much for ShopRemoteData, skipping");
                yield break;
            }

            yield return null;
        }
    }

    private static IEnumerator UpdateDailyCalendar()
    {
        var calendar = GameMaster.Settings.FreshCalendar;
        yield return null;
        GameManager.DailyLoginCalendar.Initialize(calendar);
        yield return null;
    }

    /// <summary>Brings the save up to what authors have written since.</summary>
    private static IEnumerator UpdateModels()
    {
        if (!GameManager.IsNeedToBeUpdated(GameContent.Fingerprint))
        {
            Log.Info("Skipping Updating config models are actual");
            yield break;
        }

        yield return null;
        if (GameManager.GetCleanConfig() is { } clean)
            GameManager.UpdateModels(clean);
        else
            Log.Error("Update config is null");
    }

    private static Action<T?> Take<T>(string name, Action<T> use) where T : class => document =>
    {
        if (document == null)
            Log.Info($"Received {name} is null, can't update");
        else
            use(document);
    };
}
