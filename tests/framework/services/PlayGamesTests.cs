/*
 * Checks that signing in to the game service, linking it to the account and opening its screens
 * each answer the caller as expected, also when the service refuses, throws or stays silent. The
 * constructor builds the game around the fake Service, and Dispose ends it. As the game is made
 * outside the test method, a test calls ServicesGame.Enter before anything else. It then starts
 * something, lets frames pass with Run and compares the answers gathered in heard.
 */
namespace OrrisKit.Tests;

public sealed class PlayGamesTests : IDisposable
{
    private readonly Service _service = new();
    private readonly ApiGame _game;

    public PlayGamesTests() => _game = new ApiGame(games: _service, accounts: new FakeAccounts());

    public void Dispose() => _game.Dispose();

    [Theory]
    // is the player known already, what the service does, and whether he is signed in then
    [InlineData(true, "", true)]
    [InlineData(false, "", true)]
    [InlineData(false, "cancelled", false)]
    [InlineData(true, "no code", false)]
    [InlineData(false, "fails", false)]
    [InlineData(false, "silent", false)]
    [InlineData(false, "none", false)]
    public void SigningInAnswersOnce(bool isKnown, string trouble, bool isSignedIn)
    {
        ServicesGame.Enter();
        (_service.IsAuthenticated, _service.Trouble) = (isKnown, trouble);
        var heard = new List<bool>();
        OrriskitPlayGames.Login(heard.Add, withInitialization: false);
        Assert.Equal([false], heard);

        OrriskitPlayGames.Login(heard.Add, withInitialization: true);
        // These are 130 frames of one second each, so that the "silent" case, whose task never
        // ends, can still get its false once the game stops waiting.
        ServicesGame.Run(130, 1);

        Assert.Equal([false, isSignedIn], heard);
        // With "none" the service must not be asked at all: Questions stays 0 and the added 1
        // makes up the expected 1. A player who is known already costs no question either.
        Assert.Equal(isKnown ? 0 : 1, _service.Questions + (trouble == "none" ? 1 : 0));
        Assert.DoesNotContain(_game.Crashes.Lines.Concat(_game.Crashes.Reports), static line => line.Contains("code-"));
    }

    [Fact]
    public void ACodeIsUsedOnceAndLinksTheAccount()
    {
        ServicesGame.Enter();
        var heard = new List<bool>();
        OrriskitPlayGames.TryLinkToFirebase(heard.Add);
        OrriskitPlayGames.Login(null, withInitialization: true);
        ServicesGame.Run(0.2);
        // The service numbers its codes, so code-1 followed by code-2 shows that a code is not
        // handed out twice.
        Assert.Equal(("code-1", "code-2"), (OrriskitPlayGames.GetCredential()!.Secret, OrriskitPlayGames.GetCredential()!.Secret));

        OrriskitPlayGames.TryLinkToFirebase(heard.Add);
        OrriskitPlayGames.ShowAchievements(heard.Add);
        OrriskitPlayGames.ShowLeaderboard("best", heard.Add);
        ServicesGame.Run(0.2);
        // The false belongs to the link that was tried before the sign-in.
        Assert.Equal([false, true, true, true], heard);
        Assert.Equal(["achievements", "best"], _service.Opened);
        Assert.True(GameMaster.Firebase.Auth.User!.IsLinked(AuthProvider.PlayGames));
        Assert.Contains("gpgs_id", _game.Crashes.Keys.Keys);
    }

    private sealed class Service : IGameService
    {
        private int _codes;

        public string Trouble { get; set; } = "";

        public int Questions { get; private set; }

        public List<string> Opened { get; } = [];

        public bool IsAvailable => Trouble != "none";

        public bool IsAuthenticated { get; set; }

        public string? PlayerId => "player";

        public void Activate()
        {
        }

        public Task<(bool IsSignedIn, string Error)> AuthenticateAsync()
        {
            // Counted before the outcome is chosen, so a call that throws counts too.
            Questions++;
            IsAuthenticated = Trouble == "";
            return Trouble switch
            {
                "fails" => throw new InvalidOperationException("broken"),
                "silent" => new TaskCompletionSource<(bool, string)>().Task,
                _ => Task.FromResult((IsAuthenticated, Trouble)),
            };
        }

        public Task<bool> ReportAchievementAsync(string achievementId, double percent) => Task.FromResult(true);

        public Task<string> GetServerAccessCodeAsync() => Task.FromResult(Trouble == "no code" ? "" : $"code-{++_codes}");

        public void ShowAchievements() => Opened.Add("achievements");

        public void ShowLeaderboard(string id) => Opened.Add(id);
    }
}
