/*
 * Taps the buttons of the e-mail forms and compares what they report with a list of expected
 * words. Block, unblock, alerts and results all write into _heard, and Keep gives each alert a
 * short word as its text, so the list shows both what happened and in which order. FakeAccounts
 * plays the sign-in service and the FakeServer inside ApiGame the check for existing accounts. The
 * tests run the game long enough for a silent service to be given up, so a form that never gives
 * the taps back fails.
 */
using Engine;

namespace OrrisKit.Tests;

/// <summary>Every form answers each tap, gives the taps back, and tells nobody who has an account.</summary>
public sealed class EmailFormTests : IDisposable
{
    /// <summary>
    /// Has to equal the method and path that FakeServer puts together; otherwise the request would
    /// count as one of its own routes and be answered with status 404.
    /// </summary>
    private const string Check = "POST /api/orriskit/users/checkIfUserWithCredentialProviderExist";

    private readonly FakeAccounts _accounts = new();
    private readonly ApiGame _game;
    private readonly List<string> _heard = [];

    public EmailFormTests()
    {
        _game = new ApiGame("""{"orriskit_request_timeout": 1}""", accounts: _accounts);
        // Looks the address up in the same dictionary that the sign-in service uses, at the time
        // of the call, so the two always agree.
        _game.Server.On(Check, call => FakeAnswer.Api(new { Exist = _accounts.Passwords.ContainsKey(call.Values["uid"]!) }));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A wrong password, an unknown address, an outage and a failed check all have to end in the
    /// same words, so the answer does not give away whether the account exists. An empty password
    /// is turned down before the taps are blocked.
    /// </summary>
    [Theory]
    [InlineData("ann@mail.example", "secret", "", "block success")]
    [InlineData("ann@mail.example", "wrong", "", "block unblock failure wrong")]
    [InlineData("ben@mail.example", "secret", "", "block unblock failure wrong")]
    [InlineData("ann@mail.example", "", "", "empty")]
    [InlineData("ann@mail.example", "secret", "fails", "block unblock failure wrong")]
    [InlineData("ann@mail.example", "secret", "silent", "block unblock failure wrong")]
    [InlineData("ann@mail.example", "secret", "no check", "block unblock failure wrong")]
    [InlineData("ann@mail.example", "secret", "dropped check", "block unblock failure wrong")]
    public void SigningIn(string email, string password, string trouble, string heard)
    {
        _accounts.Trouble = trouble;
        // Holds for both "no check" and "dropped check"; FakeAccounts knows neither word and goes
        // on working.
        if (trouble.Contains("check"))
            _game.Server.On(Check, new FakeAnswer("", 500));
        if (trouble == "dropped check")
            new DeleteUserRequest().Send((Action<ApiResponseModel?>?)null);
        var form = Form(email, password, password);

        form.OnClickLogin();
        // The check travels over real HTTP, outside the game's time, so the test waits for it to
        // arrive before it lets game time pass. An empty password sends nothing to wait for.
        ApiGame.Until(() => _game.Server.Asked.Count > 0 || heard == "empty");
        BusyMachine.Until(() => _heard.Count >= heard.Split(' ').Length, () => string.Join(' ', _heard), static () => ServicesGame.Run(1, 0.5));
        // Runs on after the expected words, so that a second answer would still be heard and fail
        // the comparison.
        ServicesGame.Run(1);
        Assert.Equal(heard.Split(' '), _heard);
        // Success empties the password field and keeps the password in the settings; after a
        // failure the typed text stays and nothing is kept.
        Assert.Equal(heard.EndsWith("success") ? ("", "secret") : (password, null), (form._password.Text, GameMaster.Settings!.AuthPass));
        Assert.DoesNotContain(_game.Crashes.Lines.Concat(_game.Crashes.Reports), static line => line.Contains("secret") || line.Contains("@mail"));
    }

    [Theory]
    [InlineData("new@mail.example", "pass", "pass", "", "verify")]
    [InlineData("new@mail.example", "pass", "other", "", "differ")]
    [InlineData("new@mail.example", "", "", "", "empty")]
    [InlineData("nowhere", "pass", "pass", "", "address")]
    [InlineData("ann@mail.example", "pass", "pass", "", "cant")]
    [InlineData("new@mail.example", "pass", "pass", "fails", "cant")]
    [InlineData("new@mail.example", "pass", "pass", "silent", "cant")]
    [InlineData("new@mail.example", "pass", "pass", "signed in", "cant")]
    public void MakingAnAccountLeavesNobodySignedIn(string email, string password, string repeated, string trouble, string heard)
    {
        // The game starts with a user signed in, which is the very case that "signed in" tests.
        if (trouble != "signed in")
            GameMaster.Firebase.Auth.SignOut();
        _accounts.Trouble = trouble;
        Form(email, password, repeated).OnClickSignUp();
        ServicesGame.Run(25, 1);

        Assert.Equal([heard], _heard);
        // FakeAccounts signs a new user in at once, so the form has to sign out again after asking
        // for the verification mail.
        Assert.Equal(trouble == "signed in", GameMaster.Firebase.Auth.IsLoggedIn);
        Assert.Equal(heard == "verify" ? ["verify " + email] : [], _accounts.Mails);
    }

    [Theory]
    [InlineData("", "block unblock", true)]
    [InlineData("fails", "block unblock", false)]
    [InlineData("silent", "block unblock", false)]
    [InlineData("signed out", "block unblock", false)]
    public void LinkingAndResettingAlwaysGiveTheTapsBack(string trouble, string heard, bool isLinked)
    {
        _accounts.Trouble = trouble;
        if (trouble == "signed out")
            GameMaster.Firebase.Auth.SignOut();
        var form = Form("new@mail.example", "pass", "pass");
        form.LinkAccount();
        ServicesGame.Run(35, 1);
        Assert.Equal(heard.Split(' '), _heard);

        _heard.Clear();
        // The same form is used again, and its callback has to come exactly once, with False for
        // each kind of trouble.
        form.LoginOrLink(answer => _heard.Add(answer.ToString()));
        ServicesGame.Run(35, 1);
        Assert.Single(_heard, isLinked.ToString());

        _heard.Clear();
        Form("any@mail.example", "", "").ResetEmail();
        // The second form fails on its address without blocking, so only one block and one unblock
        // are expected for the two.
        Form("nowhere", "", "").ResetEmail();
        ServicesGame.Run(15, 1);
        // Sorted because the two resets overlap; "sent" and "not sent" both fall between "block"
        // and "unblock". A reset works without a user, and it reports "sent" though no account has
        // this address.
        Assert.Equal(["address", "block", trouble is "" or "signed out" ? "sent" : "not sent", "unblock"], _heard.Order());
    }

    /// <summary>
    /// The faults are looked for in a fixed order: the addresses, an empty password, then the
    /// repeated password. In the first case the passwords differ as well, but only the addresses
    /// are named.
    /// </summary>
    [Theory]
    [InlineData("a@b.c", "a@b.d", "x", "y", "mails differ")]
    [InlineData("a@b.c", "a@b.c", "", "", "empty")]
    [InlineData("a@b.c", "a@b.c", "x", "y", "differ")]
    [InlineData("a@b.c", "a@b.c", "x", "x", "block unblock linked verify")]
    public void TheLinkPanelNamesTheFirstFault(string email, string repeatedEmail, string password, string repeated, string heard)
    {
        var form = new LinkAccountWithEmail { _emailDoNotMatchTag = "mails differ" };
        Keep(form, email, password, repeated);
        form._confirmEmail.Text = repeatedEmail;
        // This form gets no OnAlert of its own, so its alerts are heard through the game.
        _game.Game.Alerted += _heard.Add;
        void Count() => _heard.Add("linked");
        EventManager.OnEmailLinked += Count;
        form.LinkAccount();
        ServicesGame.Run(1);
        // The event is static and outlives the test, so the handler has to be removed.
        EventManager.OnEmailLinked -= Count;
        // Compared as one text because "mails differ" contains a space and would be split into two
        // words.
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    [Fact]
    public void ThePanelOpensTheFormOrSignsInSilently()
    {
        GameMaster.Firebase.Auth.SignOut();
        var (form, button) = (Form("", "", ""), new Button());
        var panel = new FirebaseAuthLoginPanel(form, button) { Block = () => _heard.Add("block"), Unblock = () => _heard.Add("unblock") };
        Scenes.Keep(new SceneObject("Panel", panel) { new SceneObject("Button", button) });
        Assert.False(form.SceneObject.IsActive);
        panel.OnClickEmailLogin();
        Assert.True(form.SceneObject.IsActive);
        panel.OnClickAnonymous();
        Assert.False(button.IsInteractable);
        ServicesGame.Run(0.2);
        // The user is signed in by now, so this tap must do nothing: the words are heard once, and
        // the button stays usable.
        panel.OnClickAnonymous();
        Assert.Equal((true, "block unblock"), (button.IsInteractable, string.Join(' ', _heard)));
    }

    private EmailSignInOrSignUpForm Form(string email, string password, string repeated)
    {
        // Only these callbacks belong to this kind of form; Keep sets what it shares with the link
        // form.
        var form = new EmailSignInOrSignUpForm
        {
            OnAlert = _heard.Add, _wrongPasswordOrAccountDoNotExists = "wrong",
            _onLoginSucced = () => _heard.Add("success"), _onLoginFailed = () => _heard.Add("failure"),
        };
        Keep(form, email, password, repeated);
        return form;
    }

    private void Keep(EmailForm form, string email, string password, string repeated)
    {
        ServicesGame.Enter();
        (form._block, form._unblock) = (() => _heard.Add("block"), () => _heard.Add("unblock"));
        (form._passwordEmpty, form._passwordsDoNotMatchTag, form._notValidEmail, form._cantCreateAccountTag) = ("empty", "differ", "address", "cant");
        (form._verifyYourEmailAddresTag, form._alreadyLinkedWithEmail) = ("verify", "already");
        (form._resetEmailSent, form._cantSentResetEmail) = ("sent", "not sent");
        (form._email.Text, form._password.Text, form._confirmedPassword.Text) = (email, password, repeated);
        // The fields become scene objects below the form.
        Scenes.Keep(new SceneObject("Form", form)
        {
            new SceneObject("E-mail", form._email), new SceneObject("Password", form._password), new SceneObject("Repeated", form._confirmedPassword),
        });
    }
}
