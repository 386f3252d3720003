using Fellwright;
using Orriskit;

namespace OrrisKit;

/// <summary>Signs in with an e-mail address, makes such an account, or adds the address to the present one.</summary>
public sealed class EmailSignInOrSignUpForm : EmailForm
{
    /// <summary>The check shares its queue with others, which may drop it.</summary>
    private const double LongestCheck = 60;

    /// <summary>Between signing in and making an account.</summary>
    internal SwitchBehaviour? _createAccount;
    internal string _wrongPasswordOrAccountDoNotExists = "";

    /// <summary>After a success it is up to this one to let the player tap again.</summary>
    internal Action? _onLoginSucced;
    internal Action? _onLoginFailed;

    /// <summary>Shows the translated texts; without it there are none.</summary>
    public Action<string>? OnAlert { get; set; }

    public void SwitchCreateAccountOption() => _createAccount?.SetValue(!_createAccount.Value, animate: false);

    public void OnClickLogin()
    {
        if (_password.Text == "")
            Alert(_passwordEmpty);
        else
            Login();
    }

    /// <summary>A wrong password, an address without an account and a failed check all look the same.</summary>
    public void Login()
    {
        var (email, password) = (_email.Text, _password.Text);
        _block?.Invoke();
        var check = Patience.Once<bool>(exists =>
        {
            if (exists)
                Auth.LoginByEmail(email, password, user => End(user != null, email, password));
            else
                End(false, email, password);
        }, false, LongestCheck, "The check of the account");
        // Who has just made his account is signed out, but the check is for somebody who shows a token.
        Auth.RequireToken(() => new CheckProviderRequest(AuthProviders.GetProviderId(AuthProvider.Email), email)
            .Send((body, _) => check(body?.GetData<CheckAuthProviderModel>() is { Exist: true })));
    }

    public void OnClickSignUp()
    {
        if (!AreEntriesGood())
            return;
        var (email, password) = (_email.Text, _password.Text);
        Auth.CreateEmailAndPasswordAccount(email, password, isCreated =>
        {
            if (!isCreated)
            {
                Alert(_cantCreateAccountTag);
                return;
            }

            Alert(_verifyYourEmailAddresTag);
            _createAccount?.SetValue(false, animate: false);
            Keep(email, password);
        });
    }

    public void LinkAccount()
    {
        if (!AreEntriesGood())
            return;
        if (IsLinkedWithEmail)
        {
            Alert(_alreadyLinkedWithEmail);
            return;
        }

        _block?.Invoke();
        Auth.LinkEmailAndPassword(_email.Text, _password.Text, _ => _unblock?.Invoke());
    }

    /// <summary>Calls back once, with false when nobody is signed in.</summary>
    public void LoginOrLink(Action<bool> onFinish)
    {
        var (email, password) = (_email.Text, _password.Text);
        if (!Auth.IsLoggedIn)
        {
            onFinish(false);
            return;
        }

        Auth.LinkEmailAndPassword(email, password, isLinked =>
        {
            _unblock?.Invoke();
            onFinish(isLinked);
            if (isLinked)
                Keep(email, password);
        });
    }

    protected override void OnCreate() => _createAccount?.SetValue(false, animate: false);

    protected override void Alert(string tag) => OnAlert?.Invoke(Translate(tag));

    private bool AreEntriesGood()
    {
        if (!GameMaster.Device.IsValidEmail(_email.Text))
            Alert(_notValidEmail);
        else if (_password.Text != _confirmedPassword.Text)
            Alert(_passwordsDoNotMatchTag);
        else if (_password.Text == "")
            Alert(_passwordEmpty);
        else
            return true;
        return false;
    }

    private void End(bool isSignedIn, string email, string password)
    {
        if (isSignedIn)
        {
            _onLoginSucced?.Invoke();
            Keep(email, password);
            return;
        }

        _unblock?.Invoke();
        _onLoginFailed?.Invoke();
        Alert(_wrongPasswordOrAccountDoNotExists);
    }
}
