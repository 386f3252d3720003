namespace Tarvello;

/// <summary>The platform's games service: signs the player in there and tells it of his achievements.</summary>
public sealed class GameCenter : ISocial
{
    private static GameCenter? _instance;

    public static GameCenter Instance => _instance ??= new GameCenter();

    public bool IsLoggedIn { get; private set; }

    private static IGameService Service => PlatformServices.Current.GameService;

    public void Initialize(Action? onFinish = null)
    {
        SetupPlayGames();
        Login(onFinish);
    }

    /// <summary>There is one service on every platform of this game.</summary>
    public void SetupCorrectPlatform() => SetupPlayGames();

    public void SetupPlayGames()
    {
        Service.SetDebugLog(false);
        Service.Activate();
    }

    /// <summary>Calls back once, on a later frame, also when nobody is signed in.</summary>
    public async void Login(Action? onFinish = null)
    {
        try
        {
            (IsLoggedIn, var error) = await Service.AuthenticateAsync();
            if (error.Length > 0)
                Log.Info(error);
            if (IsLoggedIn)
                ReportAllAchievemnts();
        }
        catch (Exception exception)
        {
            Log.Warning($"The games service failed: {exception.Message}");
        }

        if (onFinish != null)
            MainThread.Post(onFinish);
    }

    /// <summary>Reports every claimed achievement again; the service keeps each once.</summary>
    public void ReportAllAchievemnts()
    {
        if (!GameManager.IsPlaying)
            return;
        foreach (var achievement in GameManager.Achievements.GetAll())
        {
            achievement.Report(isReported =>
            {
                if (isReported)
                    Log.Info($"Achievement: {achievement.GetTranslatedName()} report succesful");
            });
        }
    }

    public string? GetGameCenterId()
    {
        if (GameMaster.Device.IsEditor())
            return GameMaster.Device.GetDeviceUniqueIdentifier();
        return IsLoggedIn && Service.IsAuthenticated ? Service.PlayerId : null;
    }

    bool ISocial.IsLoggedIn() => IsLoggedIn;
}
