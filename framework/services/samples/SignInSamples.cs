/*
 * Builds three sample screens for signing in and linking by e-mail, with buttons and text fields
 * wired straight to the form components. Each sample makes its form or panel before the screen,
 * because the controls take its methods as handlers and show the text fields it holds. Screen then
 * attaches that same object to the root, beside the sample services, and stacks the controls in a
 * centred column. Where there is a cover for waiting, Busy hands the form the two delegates that
 * show and hide it.
 */
using Engine;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>The forms for accounts with an e-mail address. Each says how it lets the player tap again after a success.</summary>
internal static class SignInSamples
{
    private static readonly TextStyle Line = Body with { MaxLines = 0, SmallestSize = 0 };

    [Sample("sign-in choice")]
    public static SceneObject Choice()
    {
        // The panel's constructor needs this button and the button's handler needs the panel, so
        // the button is made without a handler and gets it afterwards.
        var anonymous = PillButton("Silent", "PLAY WITHOUT AN ACCOUNT", GreenPill);
        var panel = new FirebaseAuthLoginPanel(new EmailSignInOrSignUpForm(), anonymous.Get<Button>()!);
        anonymous.Get<Button>()!.Clicked += panel.OnClickAnonymous;
        var mail = PillButton("Mail", "SIGN IN BY E-MAIL", VioletPill, panel.OnClickEmailLogin);
        var screen = Screen("WELCOME", panel, anonymous.Size(420, 72), mail.Size(420, 72));
        // Screen attaches only the panel, so the e-mail form gets an object of its own here.
        screen.Add(new SceneObject("Form", panel._emailForm));
        return screen;
    }

    [Sample("sign-in by e-mail")]
    public static SceneObject SignIn()
    {
        var form = new EmailSignInOrSignUpForm();
        var busy = Busy(form);
        // A success only lifts the cover: the form stays on the screen and its buttons can be
        // tapped again.
        form._onLoginSucced = busy.Deactivate;
        form._email.Text = "ann@mail.example";
        form._password.Text = "secret";
        return Screen("SIGN IN", form,
            Field("E-mail", form._email), Field("Password", form._password), Field("Repeat the password", form._confirmedPassword),
            PillButton("Sign In", "SIGN IN", GreenPill, form.OnClickLogin).Size(420, 72),
            PillButton("Sign Up", "MAKE AN ACCOUNT", VioletPill, form.OnClickSignUp).Size(420, 72),
            PillButton("Forgotten", "I FORGOT MY PASSWORD", VioletPill, form.ResetEmail, 17).Size(420, 60), busy);
    }

    [Sample("link by e-mail")]
    public static SceneObject Link()
    {
        var form = new LinkAccountWithEmail();
        return Screen("KEEP YOUR PROGRESS", form,
            Field("E-mail", form._email), Field("Repeat the e-mail", form._confirmEmail),
            Field("Password", form._password), Field("Repeat the password", form._confirmedPassword),
            PillButton("Link", "LINK THE ACCOUNT", GreenPill, form.LinkAccount).Size(420, 72), Busy(form));
    }

    /// <summary>Lies over the whole form while it waits.</summary>
    private static SceneObject Busy(EmailForm form)
    {
        // The cover is added to the same column as the fields, so it must ignore the layout or it
        // would take a row of its own.
        var busy = new SceneObject("Busy", new Panel(Night), new LayoutElement { IgnoresLayout = true }) { Text("One moment...", Title).Fill() };
        busy.Fill().Hidden();
        (form._block, form._unblock) = (busy.Activate, busy.Deactivate);
        return busy;
    }

    private static SceneObject Screen(string title, Component form, params SceneObject[] parts)
    {
        var lines = new Column { Padding = new Padding(40, 34), Spacing = 20, CrossAlign = Align.Center, FitsContent = true };
        var column = new SceneObject("Form", new Panel(Window), lines).Size(600, 100).At(Anchor.Center);
        foreach (var part in parts)
            column.Add(part);
        return new SceneObject("Sign-in", new Panel(Night), new SampleServices(), form) { Text(title, Title).FillTop(60, 60), column }.Fill();
    }

    /// <summary>
    /// Restyles the form's own text field instead of making a copy, so what is typed is what the
    /// form reads.
    /// </summary>
    private static SceneObject Field(string hint, TextField field)
    {
        field.Placeholder = hint;
        field.Style = Line;
        return new SceneObject(hint, new Panel(Hollow)) { new SceneObject("Text", field).Fill(20, 6, 20, 6) }.Size(520, 62);
    }
}
