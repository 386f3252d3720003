using Engine;

namespace OrrisKit;

/// <summary>
/// What the forms with an e-mail address and a password have in common. Their texts are translation keys. This game signs in
/// silently; one with such accounts puts a form on a screen of its own.
/// </summary>
public abstract class EmailForm : Component
{
    internal TextField _email = new() { Kind = TextKind.Email };
    internal TextField _password = new() { Kind = TextKind.Password };
    internal TextField _confirmedPassword = new() { Kind = TextKind.Password };

    internal string _passwordsDoNotMatchTag = "";
    internal string _passwordEmpty = "";
    internal string _cantCreateAccountTag = "";
    internal string _notValidEmail = "";
    internal string _verifyYourEmailAddresTag = "";
    internal string _alreadyLinkedWithEmail = "";
    internal string _resetEmailSent = "";
    internal string _cantSentResetEmail = "";

    /// <summary>Run around everything that takes a while: nothing else is to be tapped meanwhile.</summary>
    internal Action? _block;
    internal Action? _unblock;

    protected static OrriskitAuth Auth => GameMaster.Firebase.Auth;

    protected static bool IsLinkedWithEmail => Auth.User?.IsLinked(AuthProvider.Email) == true;

    public void ResetEmail()
    {
        if (!GameMaster.Device.IsValidEmail(_email.Text))
        {
            Alert(_notValidEmail);
            return;
        }

        _block?.Invoke();
        Auth.SendResetPasswordEmail(_email.Text, isSent =>
        {
            _unblock?.Invoke();
            Alert(isSent ? _resetEmailSent : _cantSentResetEmail);
        });
    }

    protected abstract void Alert(string tag);

    protected void Keep(string email, string password)
    {
        if (GameMaster.Settings is { } settings)
            (settings.AuthEmail, settings.AuthPass) = (email, password);
        _password.Text = _confirmedPassword.Text = "";
    }

    protected static string Translate(string tag) => Translations.Instance?.Get(tag) ?? tag;
}
