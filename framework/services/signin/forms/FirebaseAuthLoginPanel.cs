using Engine;

namespace OrrisKit;

/// <summary>Asks how the player wants to sign in: silently, or with the form that it opens.</summary>
public sealed class FirebaseAuthLoginPanel(EmailSignInOrSignUpForm emailForm, Button anonymousBtn) : Component
{
    internal readonly EmailSignInOrSignUpForm _emailForm = emailForm;
    internal readonly Button _anonymousBtn = anonymousBtn;

    private OrriskitAuth? _auth;

    public Action? Block { get; set; }

    public Action? Unblock { get; set; }

    /// <summary>Beside the form's own; the panel itself has nothing to say.</summary>
    public Action<string>? OnAlert { get; set; }

    public OrriskitAuth Auth => _auth ??= GameMaster.Firebase.Auth;

    public MobileFirebaseUser? User => Auth.User;

    public void OnClickEmailLogin() => _emailForm.SceneObject.Activate();

    public void OnClickAnonymous()
    {
        if (Auth.IsLoggedIn)
            return;
        Block?.Invoke();
        _anonymousBtn.IsInteractable = false;
        Auth.LoginAnonymously(_ =>
        {
            _anonymousBtn.IsInteractable = true;
            Unblock?.Invoke();
        });
    }

    protected override void OnEnable() => _emailForm.SceneObject.Deactivate();
}
