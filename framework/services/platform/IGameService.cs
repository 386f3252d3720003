namespace OrrisKit;

/// <summary>The platform's own sign-in for players, with its achievements.</summary>
public interface IGameService
{
    bool IsAuthenticated { get; }

    /// <summary>None while nobody is signed in.</summary>
    string? PlayerId { get; }

    void Activate();

    /// <summary>Success, and the service's words about a failure.</summary>
    Task<(bool IsSignedIn, string Error)> AuthenticateAsync();

    Task<bool> ReportAchievementAsync(string achievementId, double percent);
}

/// <summary>A desktop has none: achievements and rankings are the game's own screens.</summary>
internal sealed class NoGameService : IGameService
{
    public bool IsAuthenticated => false;

    public string? PlayerId => null;

    public void Activate()
    {
    }

    public Task<(bool IsSignedIn, string Error)> AuthenticateAsync() => Task.FromResult((false, ""));

    public Task<bool> ReportAchievementAsync(string achievementId, double percent) => Task.FromResult(false);
}
