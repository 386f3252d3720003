/*
 * Builds three sample screens for accounts with an e-mail address: the choice of how to play,
 * signing in or up, and linking an address. Each public method makes a form component, ties fields
 * and click handlers to the parts of a Window, and passes them to Screen. Screen joins them into
 * one scene and gives WholeWindow a callback, through which Say fills in the forms' messages. Busy
 * makes the cover that a form shows through _block and hides through _unblock.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The forms for accounts with an e-mail address, as this game would show them. Each says how it lets the player tap again after a success.</summary>
internal static class SignInSamples
{
    /// <summary>
    /// The window is 600 wide with 36 of padding on either side, which leaves 600 - 72 = 528 for a
    /// row.
    /// </summary>
    private const float Wide = 528;

    private static readonly TextStyle Greeting = Look.Title with { Size = 92, Color = SKColor.Parse("#FFF3D0"), Outline = 8, OutlineColor = Look.Ink, Shadow = 5, Wraps = false };

    [Sample("sign-in choice")]
    public static SceneObject Choice()
    {
        // Made with an empty click, because the panel's constructor needs the button before the
        // panel's own handler exists. That handler is added below.
        var anonymous = Button("Silent", "PLAY WITHOUT AN ACCOUNT", Look.Green, static () => { });
        var panel = new FirebaseAuthLoginPanel(new EmailSignInOrSignUpForm(), anonymous.Get<Button>()!);
        anonymous.Get<Button>()!.Clicked += panel.OnClickAnonymous;
        var window = Window("", anonymous, Button("Mail", "SIGN IN BY E-MAIL", Look.Purple, panel.OnClickEmailLogin));
        // No field of this form is shown here, yet it has to be in the scene: Screen searches
        // there for the forms that need messages.
        var form = new SceneObject("Form", panel._emailForm);
        var planet = new RisingPlanet(window, 0, 38) { ScaleInWide = 1.9f, Lower = 328, LowerInWide = 38, Greeting = Look.Text("Welcome", Greeting, "Greeting").Size(680, 130) };
        return Screen(panel, planet.Create(), window, form);
    }

    [Sample("sign-in by e-mail")]
    public static SceneObject SignIn()
    {
        var form = new EmailSignInOrSignUpForm();
        var busy = Busy(form);
        // The same action that Busy has bound to _unblock, so a success uncovers the form too.
        form._onLoginSucced = busy.Deactivate;
        form._email.Text = "ann@mail.example";
        form._password.Text = "secret";
        var window = Window("Sign in",
            Field("E-mail", form._email), Field("Password", form._password), Field("Repeat the password", form._confirmedPassword),
            Button("Sign In", "SIGN IN", Look.Green, form.OnClickLogin), Button("Sign Up", "MAKE AN ACCOUNT", Look.Purple, form.OnClickSignUp),
            // What can be tapped is no dark plate.
            new SceneObject("Forgotten", new HitArea(), new Button(form.ResetEmail))
            {
                Look.Text("<u>I forgot my password</u>", Look.Body with { Size = 19, Align = TextAlign.Center }).Fill(),
            }.Size(Wide, 48), busy);
        return Screen(form, new RisingPlanet(window, 150, -40) { Lower = 223 }.Create(), window);
    }

    [Sample("link by e-mail")]
    public static SceneObject Link()
    {
        var form = new LinkAccountWithEmail();
        var window = Window("Keep your progress",
            Field("E-mail", form._email), Field("Repeat the e-mail", form._confirmEmail), Field("Password", form._password), Field("Repeat the password", form._confirmedPassword),
            Button("Link", "LINK THE ACCOUNT", Look.Green, form.LinkAccount), Busy(form));
        return Screen(form, new KeptPlanet(window).Create(), window);
    }

    private static SceneObject Screen(Component form, params ReadOnlySpan<SceneObject> parts)
    {
        var screen = new SceneObject("Sign-in", new HitArea(), form) { LoadingPicture.Sky() };
        foreach (var part in parts)
            screen.Add(part);
        // Say writes to Translations.Instance, so it is handed on as a callback and not run while
        // the scene is put together.
        return WholeWindow.Show(screen, () =>
        {
            // The form sits on the root object itself in SignIn and Link, but in a child in
            // Choice, so the search has to cover both.
            foreach (var one in screen.GetInChildren<EmailForm>())
                Say(one);
        });
    }

    /// <summary>A game with such accounts has these among its texts.</summary>
    private static void Say(EmailForm form)
    {
        form._notValidEmail = Text("This is no e-mail address.");
        form._passwordEmpty = Text("Type your password.");
        form._passwordsDoNotMatchTag = Text("The two passwords differ.");
        form._cantCreateAccountTag = Text("This account can't be made. Sign out first, or take another address.");
        form._verifyYourEmailAddresTag = Text("Open the link in the mail that we have sent you.");
        form._alreadyLinkedWithEmail = Text("Your account has an e-mail address already.");
        form._resetEmailSent = Text("If somebody plays with this address, a mail is on its way.");
        form._cantSentResetEmail = Text("The mail can't be sent. Try again in a moment.");
        if (form is LinkAccountWithEmail link)
            link._emailDoNotMatchTag = Text("The two addresses differ.");
        if (form is not EmailSignInOrSignUpForm signIn)
            return;
        signIn._wrongPasswordOrAccountDoNotExists = Text("There is no account with this address and password.");
        signIn.OnAlert = AlertManager.ShowUntranslated;

        static string Text(string english)
        {
            // The sentence is its own tag: "Type your password." is stored under "Type your
            // password.", so looking up the tag gives the same words back. Only the first set of
            // translations receives it.
            Translations.Instance!.GetAllTranslations()![0].TranslationsByTag[english] = new LanguageEntryModel { Key = english, Value = english };
            return english;
        }
    }

    private static SceneObject Window(string title, params ReadOnlySpan<SceneObject> parts)
    {
        // Without a title the top padding is 36 like the other sides; with one it shrinks to 20,
        // and the rows move closer together.
        var window = new SceneObject("Window", new Panel(Look.Window), new Column
        {
            Padding = new Padding(36, title.Length == 0 ? 36 : 20, 36, 36), Spacing = title.Length == 0 ? 20 : 17, CrossAlign = Align.Center, FitsContent = true,
        }).Size(600, 100);
        if (title.Length > 0)
            window.Add(Look.Text(title, Look.Title with { Size = 38 }, "Title").Size(Wide, 56));
        foreach (var part in parts)
            window.Add(part);
        return window;
    }

    private static SceneObject Button(string name, string text, ControlLook look, Action onClick) => Look.PillButton(name, text, look, onClick).Size(Wide, 72);

    private static SceneObject Field(string hint, TextField field)
    {
        field.Placeholder = hint;
        return Look.Field(hint, field).Size(Wide, 60);
    }

    /// <summary>Lies over the whole form while it waits.</summary>
    private static SceneObject Busy(EmailForm form)
    {
        // IgnoresLayout keeps the cover from becoming one more row of the window's column; Fill
        // stretches it over the window instead. Callers pass it as the last part, so that it is
        // added after the rows it has to cover.
        var busy = new SceneObject("Busy", new Panel(Look.Window), new LayoutElement { IgnoresLayout = true }) { Look.Text("One moment...", Look.Title).Fill() };
        busy.Fill().Hidden();
        (form._block, form._unblock) = (busy.Activate, busy.Deactivate);
        return busy;
    }
}
