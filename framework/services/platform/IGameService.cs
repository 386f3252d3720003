namespace OrrisKit;

/// <summary>The platform's own sign-in for players, with its achievements.</summary>
public interface IGameService
{
    /// <summary>False where the platform has no such service.</summary>
    bool IsAvailable => true;

    bool IsAuthenticated { get; }

    /// <summary>None while nobody is signed in.</summary>
    string? PlayerId { get; }

    void Activate();

    /// <summary>Success, and the service's words about a failure.</summary>
    Task<(bool IsSignedIn, string Error)> AuthenticateAsync();

    Task<bool> ReportAchievementAsync(string achievementId, double percent);

    /// <summary>A new proof for the sign-in service, good for one use; empty when there is none to be had. It is a secret.</summary>
    Task<string> GetServerAccessCodeAsync() => Task.FromResult("");

    void SetDebugLog(bool isEnabled)
    {
    }

    void ShowAchievements()
    {
    }

    void ShowLeaderboard(string id)
    {
    }
}

/// <summary>Where a platform has none.</summary>
internal sealed class NoGameService : IGameService
{
    public bool IsAvailable => false;

    public bool IsAuthenticated => false;

    public string? PlayerId => null;

    public void Activate()
    {
    }

    public Task<(bool IsSignedIn, string Error)> AuthenticateAsync() => Task.FromResult((false, ""));

    public Task<bool> ReportAchievementAsync(string achievementId, double percent) => Task.FromResult(false);
}
