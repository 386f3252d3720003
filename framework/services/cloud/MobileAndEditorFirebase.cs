namespace OrrisKit;

/// <summary>The hub of the cloud services; each is used only while <see cref="IsSafeToUse"/> holds.</summary>
public sealed class MobileAndEditorFirebase
{
    public bool IsSafeToUse { get; private set; }

    public FirebaseCrashlytics Crashlytics { get; } = new();

    public FirebaseConfig Config { get; } = new();

    public OrriskitAuth Auth { get; } = new();
}
