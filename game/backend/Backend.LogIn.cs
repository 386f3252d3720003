namespace TarvelLogic;

/// <summary>How a log-in ended.</summary>
public enum LogInResult
{
    LoggedIn,

    /// <summary>The server can't be reached.</summary>
    NoAnswer,

    /// <summary>The server answers, and lets this player not in.</summary>
    Refused,

    /// <summary>The account is no more. The player is reading it, and then this run of the game ends.</summary>
    Deleted,
}

/// <summary>The way into the server: the device gets a user id once and logs in with it from then on.</summary>
public sealed partial class Backend
{
    /// <summary>So often at most the game asks whether a refusal means that the server has forgotten the player.</summary>
    private const double SecondsBetweenLogIns = 60;

    private Task<LogInResult>? _loggingIn;
    private double _lastLogIn;

    /// <summary>The newest user record. After a log-in it begins anew, since the server may have lost its data.</summary>
    private long _userNumber;

    public async void LogIn(Action<bool>? result)
    {
        var isLoggedIn = await LogInAsync() == LogInResult.LoggedIn;
        result?.Invoke(isLoggedIn);
    }

    /// <summary>Gets an id for this device and logs in with it.</summary>
    public async void ConnectDevice(Action<bool>? result)
    {
        var isLoggedIn = await ConnectAsync() == LogInResult.LoggedIn && await LogInAsync() == LogInResult.LoggedIn;
        result?.Invoke(isLoggedIn);
    }

    /// <summary>Who asks while a log-in is under way waits for that one.</summary>
    public Task<LogInResult> LogInAsync() => IsLoggedIn && _loggingIn == null ? Task.FromResult(LogInResult.LoggedIn) : JoinLogIn();

    /// <summary>For a player whom the server suddenly refuses.</summary>
    /// <returns>Whether it is worth to ask the server again.</returns>
    internal async Task<bool> LogInAnewAsync() =>
        (_loggingIn != null || Math.Abs(Timer.Timestamp() - _lastLogIn) >= SecondsBetweenLogIns) && await JoinLogIn() == LogInResult.LoggedIn;

    internal bool IsNews(UserModel model)
    {
        if (model.Number < _userNumber)
            return false;
        _userNumber = model.Number;
        return true;
    }

    private async Task<LogInResult> JoinLogIn()
    {
        if (_loggingIn != null)
            return await _loggingIn;
        try
        {
            _lastLogIn = Timer.Timestamp();
            return await (_loggingIn = RunLogIn());
        }
        finally
        {
            _loggingIn = null;
        }
    }

    private async Task<LogInResult> RunLogIn()
    {
        if (!IsDeviceConnected && await ConnectAsync() is var connection and not LogInResult.LoggedIn)
            return connection;
        var answer = await AskForUser();
        if (answer is { IsAccountDeleted: true })
            return LogInResult.Deleted;
        if (answer is { Status: ResponseStatus.Unauthorized })
        {
            // The id belongs to another server, or to an account that is no more. The save on this device stays what it is.
            if (await ConnectAsync() is var renewal and not LogInResult.LoggedIn)
                return renewal;
            answer = await AskForUser();
        }

        if (answer == null)
            return LogInResult.NoAnswer;
        if (answer.Status != ResponseStatus.Ok || _loggedUser is not { } user)
            return LogInResult.Refused;
        if (!user.IsInGuild())
        {
            if (GameManager.Settings.IsAutoGuildInviteEnabled && !user.IsUserBanned())
                GuildAutoInvite.GetMiniGuildsForAutoInvite();
            return LogInResult.LoggedIn;
        }

        var guild = await new GetGuildRequest(user.GuildId) { IsPartOfLogIn = true }.AskAsync();
        if (guild == null)
        {
            _loggedUser = null;
            return LogInResult.NoAnswer;
        }

        // A guild that is no more keeps nobody out of the game.
        if (guild.Status == ResponseStatus.Ok && guild.GetData<GuildModel>() is { } model)
            Guilds.MyGuild = new Guild(model);
        return LogInResult.LoggedIn;
    }

    private Task<RequestResponse?> AskForUser()
    {
        _userNumber = 0;
        NewEvents.ForgetNumber();
        return new LoginRequest().AskAsync();
    }

    private static async Task<LogInResult> ConnectAsync()
    {
        var answer = await new ConnectDeviceRequest().AskAsync();
        if (answer == null)
            return LogInResult.NoAnswer;
        if (answer.Status != ResponseStatus.Ok || string.IsNullOrEmpty(answer.RawData))
            return LogInResult.Refused;
        GameManager.Settings.UserId = answer.RawData;
        return LogInResult.LoggedIn;
    }
}
