using Engine;

namespace OrrisKit;

/// <summary>Adds an e-mail address to the silent account, so that the player finds it again on another device.</summary>
public sealed class LinkAccountWithEmail : EmailForm
{
    internal TextField _confirmEmail = new() { Kind = TextKind.Email };
    internal string _emailDoNotMatchTag = "";

    public void LinkAccount()
    {
        var (email, password) = (_email.Text, _password.Text);
        if (FindFault() is { } fault)
        {
            Alert(fault);
            return;
        }

        _block?.Invoke();
        Auth.LinkEmailAndPassword(email, password, isLinked =>
        {
            _unblock?.Invoke();
            if (!isLinked)
                return;
            Keep(email, password);
            Auth.ResendVerificationEmail(_ => GameMaster.ShowAlert(_verifyYourEmailAddresTag));
            EventManager.OnEmailLinked.Invoke();
        });
    }

    protected override void Alert(string tag) => GameMaster.ShowAlertUntranslated(Translate(tag));

    private string? FindFault()
    {
        if (!GameMaster.Device.IsValidEmail(_email.Text))
            return _notValidEmail;
        if (_email.Text != _confirmEmail.Text)
            return _emailDoNotMatchTag;
        if (_password.Text == "")
            return _passwordEmpty;
        if (_password.Text != _confirmedPassword.Text)
            return _passwordsDoNotMatchTag;
        return IsLinkedWithEmail ? _alreadyLinkedWithEmail : null;
    }
}
