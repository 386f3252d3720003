/*
 * Runs the whole start of the services with a working, missing, late or broken platform, and
 * checks what the game has at the end. StartServices does part of the checking: it fails when a
 * step does not answer or answers more than once. The tests choose the platform, run the start and
 * then look at the account, the token and the configuration. Where a FakeServer has to answer,
 * frames follow real time; where something only stays silent, they go by the game's clock.
 */
namespace OrrisKit.Tests;

/// <summary>The first steps of the game wait for the services, so each has to answer once and in time, whatever happens.</summary>
public sealed class StartUpTests
{
    [Fact]
    public void WithTheServerThePlayerIsSignedInAndItsValuesHold()
    {
        using var server = new FakeServer { RemoteConfig = """{"ccpa_min_age": 13}""" };
        ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });

        ServicesGame.StartServices();

        Assert.True(GameMaster.Firebase.IsSafeToUse);
        Assert.True(GameMaster.Firebase.Auth.IsLoggedIn);
        Assert.Equal("user-1", GameMaster.Firebase.Auth.User!.UserId);
        Assert.Equal("token of user-1", GameMaster.Firebase.Auth.Token);
        Assert.Equal(13, GameMaster.Firebase.Config.GetNumber("ccpa_min_age"));
        // Repeated requests are allowed, and sorting makes the order in which they arrived
        // irrelevant.
        Assert.Equal(["GET /api/remoteConfig", "POST /api/signIn"], server.Calls.Distinct().Order());
    }

    [Fact]
    public void WithoutTheServerTheLastAccountAndValuesStay()
    {
        // The block ends the server before the second start, so what is found later can only come
        // from the data kept.
        using (var server = new FakeServer { RemoteConfig = """{"ccpa_min_age": 13}""" })
        {
            ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });
            ServicesGame.StartServices();
        }

        var crashes = new CrashNotes();
        ServicesGame.Start(new PlatformServices { Server = new DeadServer(), CrashReporter = crashes }, keepsData: true);
        ServicesGame.StartServices();

        Assert.True(GameMaster.Firebase.Auth.IsLoggedIn);
        Assert.Equal("user-1", GameMaster.Firebase.Auth.User!.UserId);
        // The account is remembered but the token is not; that needs the server.
        Assert.Null(GameMaster.Firebase.Auth.Token);
        Assert.Equal(13, GameMaster.Firebase.Config.GetNumber("ccpa_min_age"));
        Assert.Empty(crashes.Reports);
    }

    [Theory]
    [InlineData("user-1")]
    [InlineData(null)]
    public void TheTokenComesAsSoonAsTheServerIsBack(string? known)
    {
        var server = new MovingServer();
        PlayerData.DeleteAll();
        ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });
        // Has to stand between the two starts: ServicesGame.Start empties the player's data, and
        // StartServices looks for the account.
        if (known != null)
            PlayerData.SaveData("anonymous_account", known);
        ServicesGame.StartServices();
        Assert.Equal(known != null, GameMaster.Firebase.Auth.IsLoggedIn);
        Assert.Null(GameMaster.Firebase.Auth.Token);

        using var revived = new FakeServer();
        server.Target = revived;
        // First 40 seconds pass on the game's clock, so that waits between attempts run out. Then
        // frames follow real time, to give the server time to answer.
        ServicesGame.Run(40, 1);
        ServicesGame.RunUntil(() => GameMaster.Firebase.Auth.Token != null, frame: 0);

        Assert.Equal("token of user-1", GameMaster.Firebase.Auth.Token);
        Assert.True(GameMaster.Firebase.Auth.IsLoggedIn);
    }

    [Fact]
    public void WhoeverNeedsTheTokenNowGetsItAsSoonAsThereIsAServer()
    {
        var server = new MovingServer();
        ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });
        ServicesGame.StartServices();
        ServicesGame.Run(6);
        var answers = 0;
        using var revived = new FakeServer();
        server.Target = revived;

        GameMaster.Firebase.Auth.RequireToken(() => answers++);
        // Waits for the callback and not for the token, so the token must be there by the time the
        // callback comes.
        ServicesGame.RunUntil(() => answers > 0, frame: 0);

        Assert.Equal("token of user-1", GameMaster.Firebase.Auth.Token);
    }

    [Fact]
    public void ASocialSDKThatNeedsLongerIsTakenUpWhenItComes()
    {
        var start = new TaskCompletionSource();
        ServicesGame.Start(new PlatformServices { Social = new Broken.Social(start.Task), CrashReporter = new CrashNotes() });
        ServicesGame.StartServices(frame: 0.25);
        // The step has answered although the SDK is not ready, so the start did not wait for it to
        // the end.
        Assert.False(GameMaster.Facebook!.IsInitialized);

        start.SetResult();
        // The end of the task is only noticed in later frames, so some have to pass.
        ServicesGame.Run(1);

        Assert.True(GameMaster.Facebook.IsInitialized);
    }

    [Theory]
    [InlineData("the check fails", false)]
    [InlineData("the check is silent", false)]
    [InlineData("the services are missing", false)]
    [InlineData("accounts fail", true)]
    [InlineData("accounts are silent", true)]
    [InlineData("configuration fails", true)]
    [InlineData("configuration is silent", true)]
    [InlineData("the social SDK fails", true)]
    [InlineData("the social SDK is silent", true)]
    [InlineData("ads fail", true)]
    [InlineData("ads are silent", true)]
    [InlineData("the server never starts", true)]
    public void AServiceThatFailsOrStaysSilentDoesNotStopTheStart(string failure, bool isUsable)
    {
        // Made on the game's thread, as in the game: what the services begin by themselves comes back to it, and not to the runner of this test.
        Engine.Runtime.Start();
        ServicesGame.Start(Broken.Platform(failure));

        var taken = ServicesGame.StartServices(frame: 0.25);

        // The seconds are those of the game's clock, which moves 0.25 a frame, so a wait of 20
        // seconds takes 80 frames and little real time.
        Assert.All(taken, step => Assert.True(step.Value <= 21, $"{step.Key} took {step.Value} s"));
        Assert.Equal(isUsable, GameMaster.Firebase.IsSafeToUse);
        // 16 is the default, which holds when no server sends a value. When the check of the
        // services does not succeed, the configuration gives 0 instead.
        Assert.Equal(isUsable ? 16 : 0, GameMaster.Firebase.Config.GetNumber("ccpa_min_age"));
    }

    /// <summary>
    /// Passes each question on to the current Target, so a test can bring the server to life while
    /// the game is running.
    /// </summary>
    private sealed class MovingServer : ICloudServer
    {
        public ICloudServer Target { get; set; } = new DeadServer();

        public Task<Uri?> GetAddressAsync() => Target.GetAddressAsync();
    }
}
