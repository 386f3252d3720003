using Tarvello.Contract;

namespace Tarvello;

/// <summary>
/// The games service of a desktop is the game itself. It knows the player by his device, so that he signs in without a word; his
/// achievements and rankings are the game's own screens.
/// </summary>
internal sealed class OwnGameService : IGameService
{
    private const string ReportsKey = "game_service_achievements";

    private static readonly TimeSpan LongestCall = TimeSpan.FromSeconds(8);

    private HashSet<string>? _reports;

    public bool IsAuthenticated { get; private set; }

    public string? PlayerId => IsAuthenticated ? Fingerprint.OfPlayer(Fingerprint.Of(PlatformServices.Current.Server.DeviceId)) : null;

    /// <summary>What was reported here, once each.</summary>
    public IReadOnlyCollection<string> Reports => _reports ??= GameplaySettings.Load(ReportsKey, new HashSet<string>());

    public void Activate()
    {
    }

    public Task<(bool IsSignedIn, string Error)> AuthenticateAsync()
    {
        IsAuthenticated = true;
        return Task.FromResult((true, ""));
    }

    public Task<bool> ReportAchievementAsync(string achievementId, double percent)
    {
        if (!IsAuthenticated || achievementId.Length == 0)
            return Task.FromResult(false);
        if (percent >= 100 && !Reports.Contains(achievementId))
        {
            _reports!.Add(achievementId);
            GameplaySettings.Save(_reports, ReportsKey);
        }

        return Task.FromResult(true);
    }

    public async Task<string> GetServerAccessCodeAsync() => (await CloudHttp.SendAsync(PlatformServices.Current.Server, HttpMethod.Post, "gameService/code", LongestCall)).Data;

    public void ShowAchievements() => Screens.Open(PopAbleType.Character, CharacterPopupBehaviour.Tab.Achievements);

    /// <param name="id">The name of one of the game's rankings; any other opens the first.</param>
    public void ShowLeaderboard(string id) => Screens.Open(PopAbleType.Leaderboard, Enum.TryParse<LeaderboardType>(id, out var type) ? type : LeaderboardType.Experience);
}
