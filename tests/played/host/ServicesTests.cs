/*
 * Leads accounts, the games service, news and messages of a played game from request to answer.
 * Each test gets its own instance and so its own game, which has to be played before Auth is used
 * and which Dispose ends. Answer and SignIn turn callbacks into return values by letting the game
 * run until one arrives, while Open acts for the reader of a mail, outside the game. The server's
 * data lies in the game's folder and outlasts a restart, so the steps within a test build on each
 * other.
 */
using OrrisKit;

namespace Tarvello.Tests;

/// <summary>The services that the game has but never starts, against its own server: accounts with an address, the games service, news and messages.</summary>
public sealed class ServicesTests : IDisposable
{
    private const string Address = "ann@mail.example";

    private readonly PlayedGame _game = new();

    private static OrriskitAuth Auth => OrrisKit.GameMaster.Firebase.Auth;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnAddressLeadsBackToTheAccountAndItsMailsDoWhatTheySay()
    {
        _game.Play();
        // The account that Play brings is the measure for the whole test: linking must keep this
        // id, and signing in must lead back to it.
        var silent = Auth.User!.UserId;
        Assert.True(Answer(done => Auth.LinkEmailAndPassword(Address, "secret", done)));
        Assert.Equal((silent, true, false), (Auth.User!.UserId, Auth.User.IsLinked(AuthProvider.Email), Auth.User.IsEmailVerified));
        Assert.True(Answer(Auth.ResendVerificationEmail));
        Assert.Contains("confirmed", Open("verify"));
        // The address was confirmed by a web request, not by the game, so the user is loaded again
        // before the flag is read. Reload reports no result, hence the fixed true.
        Answer(done => Auth.User!.Reload(() => done(true)));
        Assert.True(Auth.User.IsEmailVerified);

        // It outlives the game, and whoever signs out leaves it to those who know the password.
        _game.Restart(60);
        Assert.Equal((silent, true), (Auth.User!.UserId, Auth.User.IsEmailVerified));
        SignOut();
        // Another anonymous account comes in between, so that the old id can only return through
        // the password.
        Assert.True(Answer(Auth.LoginAnonymously));
        Assert.NotEqual(silent, Auth.User!.UserId);
        Assert.Equal((false, "failure"), SignIn("wrong!"));
        Assert.Equal((true, "success"), SignIn("secret"));
        Assert.Equal(silent, Auth.User!.UserId);

        Assert.True(Answer(done => Auth.SendResetPasswordEmail(Address, done)));
        Assert.Contains("<form", Open("reset"));
        Assert.Contains("is changed", Open("reset", "better one"));
        // All three calls use the same mail. Looking at the form does not use up the link, the
        // first new password does, and the second is refused.
        Assert.Contains("has ended", Open("reset", "a third"));
        SignOut();
        Assert.Equal((false, "failure"), SignIn("secret"));
        Assert.Equal((true, "success"), SignIn("better one"));
        Assert.Equal(silent, Auth.User!.UserId);

        // Nobody makes a second account with it.
        SignOut();
        // The address in capitals counts as the same one, so the account is refused. The other
        // address is free, yet making an account with it signs nobody in, as the last check shows.
        Assert.False(Answer(done => Auth.CreateEmailAndPasswordAccount(Address.ToUpperInvariant(), "secret", done)));
        Assert.True(Answer(done => Auth.CreateEmailAndPasswordAccount("ben@mail.example", "secret", done)));
        Assert.False(Auth.IsLoggedIn);
    }

    [Fact]
    public void TheGamesServiceKnowsThePlayerAndLeadsIntoHisAccount()
    {
        _game.Play();
        var silent = Auth.User!.UserId;
        Assert.True(Answer(done => OrriskitPlayGames.Login(done, withInitialization: true)));
        // The link is made while the first account is still signed in. Otherwise the later log-in
        // through the games service would have no way back to that id.
        Assert.True(Answer(OrriskitPlayGames.TryLinkToFirebase));
        SignOut();
        Assert.True(Answer(Auth.LoginAnonymously));
        Assert.NotEqual(silent, Auth.User!.UserId);
        Assert.True(Answer(Auth.LoginByPlayGames));
        Assert.Equal(silent, Auth.User!.UserId);

        Assert.True(Answer(OrriskitPlayGames.ShowAchievements));
        Assert.True(GameMaster.PopupManager.IsAnythingOpened());
        Assert.Equal(OrriskitPlayGames.UserId, GameCenter.Instance.GetGameCenterId());
    }

    [Fact]
    public void NewsAndInventoriesArriveOnceAndAreServedFromTheStoredCopyThen()
    {
        _game.Play();
        for (var i = 0; i < 2; i++)
        {
            // A new NewsSystem in each round cannot take its list from the object before it.
            using var news = new NewsSystem(null!);
            var isDone = false;
            news.CheckDependencies(() => isDone = true);
            _game.Until(() => isDone, "The news don't come.");
            Assert.NotEmpty(news.GetNewsList());
        }

        // Two rounds leave one stored configuration, so the second added no other.
        Assert.Single(OrrisKit.GameMaster.Settings!.JsonConfigs);
        var several = JsonConfigs.DownloadConfigsAsync([NewsSystem.JSON_CONFIG_NAME, ConsumableInventoriesConfigurations.ConfigName, "../items"]);
        _game.Until(() => several.IsCompleted, "The configurations don't come.");
        // The results follow the order of the names: the news are already stored, the inventories
        // are fetched now, and the last name is not known.
        Assert.Equal([GetConfigRequestStatus.Fresh, GetConfigRequestStatus.Downloaded, GetConfigRequestStatus.Unknown], several.Result!.Select(static one => one.Status));
    }

    [Fact]
    public void AMessageReachesThePlayerOnceWhereverHeIs()
    {
        _game.Play();
        var heard = new List<string>();
        var desktop = new Desktop();
        // A named function gives the same handler for adding and removing. Left on the event, it
        // would go on listening after this test.
        void Hear(PushMessage message) => heard.Add(message.RawData);
        FirebaseMessaging.RemoteNotificationsReceived += Hear;
        try
        {
            var token = OrrisKit.PlayerData.LoadData("push_token");
            var own = PlatformServices.Current;
            // Only the notifications are replaced, so that notes end up in the Desktop below.
            // Everything else is taken from the running services.
            PlatformServices.Current = new PlatformServices
            {
                Server = own.Server, Application = own.Application, Connect = own.Connect, Push = own.Push, Notifications = new LocalNotifications(desktop),
            };

            // He may be away from the open game, so it stands there until he does something.
            Send("in the game");
            _game.Wait(61);
            _game.Until(() => IsRead("in the game"), "The message isn't shown.");
            _game.Wait(60);
            // The alert has stood for another minute without being touched. Showing it is not
            // enough for the message to count as read.
            Assert.Empty(heard);
            Touch();
            _game.Until(() => heard.Count == 1, "The message isn't taken as read.");

            Runtime.SetPaused(true);
            Send("on the desktop");
            Send("right after it");
            _game.Wait(61);
            // Two notes raise the count from 1 to 3 without a touch: in a paused game, a message
            // counts as soon as its note is shown.
            _game.Until(() => heard.Count == 3, "The minimised game shows no notes.");
            Runtime.SetPaused(false);
            // Shown is keyed by id, so both texts are there only if the two notes have different
            // ids. With the same id the second would replace the first.
            Assert.Equal(["on the desktop", "right after it"], desktop.Shown.Values);

            _game.Close();
            // No game has to run for this, because Send puts the message straight into the
            // server's folder.
            Send("while he was out");
            _game.Restart(120);
            _game.Until(() => IsRead("while he was out"), "The message doesn't wait for him.");
            // It was not read yet.
            _game.Restart();
            _game.Until(() => IsRead("while he was out"), "The message doesn't come again.");
            Touch();
            _game.Until(() => heard.Count == 4, "The last message isn't taken as read.");
            _game.Restart(120);
            _game.Wait(5);
            // The touch before this restart has settled the message, so it must not come a third
            // time.
            Assert.False(AlertManager.IsShowing);
            Assert.Equal(["in the game", "on the desktop", "right after it", "while he was out"], heard);
            Assert.Equal(64, token!.Length);
            Assert.Equal(token, OrrisKit.PlayerData.LoadData("push_token"));
        }
        finally
        {
            FirebaseMessaging.RemoteNotificationsReceived -= Hear;
        }

        void Send(string text) => Server.PushMessages.Send(Path.Combine(_game.Folder, "server"), GameManager.Settings.UserId!, text);
        void Touch() => Input.ReportPointer(new System.Numerics.Vector2(5, 5));
        // Single also demands that the alert has exactly one label, and throws otherwise.
        static bool IsRead(string text) => AlertManager.IsShowing && Scenes.Root.Find("Alert")!.GetInChildren<Label>().Single().Text == text;
    }

    private void SignOut()
    {
        Auth.SignOut();
        _game.Wait(0.1);
        Assert.False(Auth.IsLoggedIn);
    }

    /// <summary>
    /// Returns whether the current user is linked to an address, and which callback came. After a
    /// wrong password the anonymous user is still there, which gives (false, "failure"). The
    /// repeated password stays empty, because logging in succeeds without it.
    /// </summary>
    private (bool, string) SignIn(string password)
    {
        var heard = "";
        var form = new EmailSignInOrSignUpForm { _onLoginSucced = () => heard = "success", _onLoginFailed = () => heard = "failure" };
        Scenes.Keep(new SceneObject("Form", form) { new SceneObject("E-mail", form._email), new SceneObject("Password", form._password), new SceneObject("Repeated", form._confirmedPassword) });
        (form._email.Text, form._password.Text) = (Address, password);
        form.OnClickLogin();
        _game.Until(() => heard.Length > 0, "The form doesn't answer.");
        form.SceneObject.Destroy();
        return (Auth.User!.IsLinked(AuthProvider.Email), heard);
    }

    /// <summary>
    /// Null means that no answer has come yet, so false counts as a real answer and ends the wait.
    /// </summary>
    private bool Answer(Action<Action<bool>> ask)
    {
        bool? answer = null;
        ask(result => answer = result);
        _game.Until(() => answer != null, "There is no answer.");
        return answer!.Value;
    }

    /// <summary>Opens the link in the newest mail of this kind, or sends its form.</summary>
    private string Open(string purpose, string? password = null)
    {
        // The newest mail is the last one by file name, so the names must sort in the order of
        // sending.
        var mail = File.ReadAllLines(Directory.GetFiles(Path.Combine(_game.Folder, "server", "mails"), $"*{purpose}*").Order().Last());
        Assert.Equal("To: " + Address, mail[0]);
        var link = mail.Single(static line => line.StartsWith("http", StringComparison.Ordinal));
        using var http = new HttpClient();
        // The request runs on the thread pool, so that blocking on Result cannot hold up a
        // continuation that needs this thread. Without a password the link is only fetched, with
        // one it is posted as a form.
        return Task.Run(async () =>
        {
            using var form = password == null ? null : new FormUrlEncodedContent([KeyValuePair.Create("password", password)]);
            using var page = form == null ? await http.GetAsync(link) : await http.PostAsync(link, form);
            return await page.Content.ReadAsStringAsync();
        }).Result;
    }
    /// <summary>
    /// Keeps notes in memory instead of showing them. It reports that it has no schedule, so the
    /// two schedule methods have nothing to do.
    /// </summary>
    private sealed class Desktop : IDesktopNotifier
    {
        public Dictionary<int, string> Shown { get; } = [];

        public bool HasSchedule => false;

        public Task<bool> Show(int id, string title, string text)
        {
            Shown[id] = text;
            return Task.FromResult(true);
        }

        public void Remove(int id) => Shown.Remove(id);

        public void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications)
        {
        }

        public void ClearSchedule()
        {
        }
    }
}
