/*
 * Checks what the player's privacy choices, the links to web pages and the crash log let out of
 * the game. The tests start the game and then its services. Those about choices clear the Sink,
 * which records what each outside receiver is told, make the choice and compare the new entries,
 * order included. Those about links put a recorder into WebLinks.Opener, and those about crashes
 * write into a temporary folder and read the files back.
 */
using Engine;

namespace OrrisKit.Tests;

public sealed class PrivacyTests
{
    [Theory]
    [InlineData(15, true, false)]
    [InlineData(16, true, true)]
    [InlineData(16, false, false)]
    public void EachAnswerReachesEveryReceiverInOrder(int age, bool isGiven, bool isPersonalized)
    {
        ServicesGame.Start();
        ServicesGame.StartServices();
        var privacy = GameMaster.Privacy!;
        privacy.IsDataSharingConsentAccepted = isGiven;
        // Starting the services and giving the consent may have left entries, and only those
        // caused by the age are compared.
        ServicesGame.Sink.Clear();

        privacy.SelectedAge = age;

        Assert.Equal(isPersonalized, privacy.IsPersonalizedAdsEnabled);
        // At 15 the consent does not count: ads hear restricted=True and the four other entries
        // say no. At 16 the player's own answer decides.
        Assert.Equal(
            [
                $"ads: age restricted (restricted={age < 16})",
                $"social: tracking (enabled={isPersonalized})",
                $"attribution: consent (given={isPersonalized})",
                $"ads: consent (given={isPersonalized})",
                $"hosted: user property (allow_personalized_ads={(isPersonalized ? "true" : "false")})",
            ],
            ServicesGame.Told());
    }

    [Fact]
    public void WhoForbidsSellingIsForgottenEverywhereBeforeTheGameEnds()
    {
        var game = ServicesGame.Start();
        ServicesGame.StartServices();
        ServicesGame.Sink.Clear();

        GameMaster.Privacy!.SetDontSellMyData(false);
        // Allowing the sale tells nobody anything; only the demand on the next line does.
        Assert.Empty(ServicesGame.Told());
        GameMaster.Privacy.SetDontSellMyData(true);

        // The sequence is part of the check: for example, hosted is reset before it gets the
        // property that turns personalized ads off.
        Assert.Equal(
            [
                "social: data processing (options=LDU, country=1, state=1000)",
                "attribution: forget me",
                "attribution: consent (given=False)",
                "attribution: stop sharing",
                "ads: consent (given=False)",
                "ads: do not sell (demanded=True)",
                "hosted: reset",
                "hosted: user property (allow_personalized_ads=false)",
            ],
            ServicesGame.Told());
        // Set by the last callback that ServicesGame hands to its PrivacyConfig, so this shows
        // that the game itself hears of the demand too.
        Assert.True(game.IsDoNotSellDemanded);
    }

    [Theory]
    [InlineData("https://tarvello.example/privacy", true)]
    [InlineData("http://127.0.0.1:5001/pages/privacy", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void OnlyWebPagesAreOpened(string address, bool isOpened)
    {
        var opened = new List<string>();
        WebLinks.Opener = page =>
        {
            opened.Add(page);
            return true;
        };
        ServicesGame.Start();
        // The address comes in as a default of the remote configuration, the way a game would
        // supply it.
        ServicesGame.StartServices(new Link(address));

        GameMaster.Privacy!.OpenPrivacyPolicyURLRemote();

        Assert.Equal(isOpened ? [address] : [], opened);
    }

    [Fact]
    public void CrashReportsNameNobodyAndStaySmall()
    {
        var folder = Directory.CreateTempSubdirectory("tarvello-crashes");
        var file = Path.Combine(folder.FullName, "crashes.log");
        ServicesGame.Start(new PlatformServices { CrashReporter = new LocalCrashLog(file, maxBytes: 40_000) });
        ServicesGame.StartServices();
        GameMaster.Firebase.Crashlytics.SetUserId("0123456789abcdef");

        Log.Info("Support answers ann@mail.example, not ben%40mail.example");
        // There are 100 different texts, each logged ten times. Together they have to pass the
        // limit of 40,000 bytes, since a second file ending in .old is expected below.
        for (var i = 0; i < 1000; i++)
            Log.Error($"Failure {i % 100} with carl@mail.example");

        var written = File.ReadAllText(file);
        Assert.Contains("Failure 99 with (e-mail)", written);
        // Both files are searched, because an address could have been moved to the older one. The
        // form with %40 has to be caught as well as the one with @.
        Assert.DoesNotContain("mail.example", written + File.ReadAllText(file + ".old"));
        Assert.DoesNotContain("0123456789abcdef", written);
        Assert.Equal(2, folder.GetFiles().Length);
        Assert.All(folder.GetFiles(), static log => Assert.InRange(log.Length, 1, 40_000));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void EachFailureIsWrittenWholeWithTheWayToItAlsoAfterManyOthers()
    {
        var folder = Directory.CreateTempSubdirectory("tarvello-crashes");
        var file = Path.Combine(folder.FullName, "crashes.log");
        // The limit is far above what is logged here, so the one file holds everything that the
        // checks look for.
        ServicesGame.Start(new PlatformServices { CrashReporter = new LocalCrashLog(file, maxBytes: 10_000_000) });
        ServicesGame.StartServices();
        for (var i = 0; i < 500; i++)
            Log.Error("Trifle " + i);

        Log.Error("The save is lost" + new string('.', 5_000) + "at the end of the stack");
        Log.Error("The save is lost" + new string('.', 5_000) + "at the end of the stack");

        var written = File.ReadAllText(file);
        // Split gives one piece more than there are matches, so 2 means that the failure logged
        // twice was written once.
        Assert.Equal(2, written.Split("The save is lost").Length);
        Assert.Contains("at the end of the stack", written);
        // This name is in none of the logged texts, so it has to come from the stack trace.
        Assert.Contains(nameof(EachFailureIsWrittenWholeWithTheWayToItAlsoAfterManyOthers), written);
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APageOfTheGameSOwnServerOpensAsSoonAsThatIsThere(bool isLate)
    {
        var opened = new List<string>();
        WebLinks.Opener = page =>
        {
            opened.Add(page);
            return true;
        };
        var server = new LateServer();
        ServicesGame.Start(new PlatformServices { Server = server, CrashReporter = new CrashNotes() });
        // Frames of 0.25 seconds go by the game's clock, so waiting for the absent server costs
        // little real time.
        ServicesGame.StartServices(new Link("pages/privacy"), frame: 0.25);

        if (!isLate)
            server.Come(new Uri("http://127.0.0.1:5001/"));
        GameMaster.Privacy!.OpenPrivacyPolicyURLRemote();
        // In the late case the page has been asked for already and waits for this address. In the
        // other case the server comes a second time, and the page must still open only once.
        server.Come(new Uri("http://127.0.0.1:5001/"));
        ServicesGame.Run(1);

        Assert.Equal(["http://127.0.0.1:5001/pages/privacy"], opened);
    }

    [Fact]
    public void OutsidersLearnNothingThatOpensTheAccount()
    {
        ServicesGame.Start();
        ServicesGame.StartServices();

        // Makes sure that some device_id is sent, for without one the next check would prove
        // little.
        Assert.Contains(ServicesGame.Told("hosted"), static told => told.Contains("device_id="));
        Assert.DoesNotContain(ServicesGame.Told(), static told => told.Contains(GameMaster.Device.GetDeviceUniqueIdentifier()));
    }

    private sealed class Link(string address) : IFirebaseRemoteConfigDefaultsProvider
    {
        public IReadOnlyDictionary<string, object>? GetDefaults() => new Dictionary<string, object> { [FirebaseConfig.TAG_PRIVACY_POLICY_LINK] = address };
    }
}
