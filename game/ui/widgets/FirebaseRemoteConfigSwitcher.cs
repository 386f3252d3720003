using System.Collections;

namespace Tarvello;

/// <summary>
/// Shows those of its objects that a remote value names, so that a screen can be tried in two ways without code. It decides
/// once, when the game begins to play; whoever builds a screen with variants adds it there.
/// </summary>
public sealed class FirebaseRemoteConfigSwitcher : Component
{
    public enum FirebaseValueType
    {
        Undefined = 0,
        Boolean = 1,
        Number = 2,
        String = 3,
    }

    /// <summary>Only the value of its type counts.</summary>
    public readonly record struct Configuration(SceneObject? ToEnable, FirebaseValueType Type, long NumberValue = 0, string StringValue = "", bool BooleanValue = false);

    /// <summary>One that has a default, otherwise it reads as nothing.</summary>
    internal string _firebaseRemoteConfigTag = "";
    internal IReadOnlyList<Configuration> _configurations = [];

    protected override void OnStart() => StartRoutine(SetUp());

    private static void SetupConfiguration(string key, Configuration configuration)
    {
        var config = GameMaster.Firebase.Config;
        var isShown = false;
        switch (configuration.Type)
        {
            case FirebaseValueType.String:
                isShown = config.GetStringValue(key) == configuration.StringValue;
                break;
            case FirebaseValueType.Number:
                isShown = config.GetLongValue(key) == configuration.NumberValue;
                break;
            case FirebaseValueType.Boolean:
                isShown = config.GetBoolValue(key) == configuration.BooleanValue;
                break;
            default:
                Log.Error("Undefined type of firebase configuration");
                break;
        }

        configuration.ToEnable.ChangeActive(isShown);
    }

    private IEnumerator SetUp()
    {
        while (!GameManager.IsPlaying)
            yield return Wait.Seconds(0.1);
        foreach (var configuration in _configurations)
            SetupConfiguration(_firebaseRemoteConfigTag, configuration);
    }
}
