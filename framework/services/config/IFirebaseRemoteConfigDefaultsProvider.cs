namespace OrrisKit;

/// <summary>Gives the game's own keys; a key that the framework has too gets the game's default.</summary>
public interface IFirebaseRemoteConfigDefaultsProvider
{
    /// <summary>Key to bool, int, long, float, double or text. The type counts: see <see cref="FirebaseConfig"/>.</summary>
    IReadOnlyDictionary<string, object>? GetDefaults();
}
