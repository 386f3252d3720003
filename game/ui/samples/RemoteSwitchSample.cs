/*
 * Builds a sample in which a remote config switcher owns two icons at the same centred spot and
 * picks between them by a numeric value. Both icons go straight under the screens object, with no
 * change to the models beforehand.
 */
namespace Tarvello;

internal static class RemoteSwitchSample
{
    /// <summary>Two pictures for one place; the remote value decides which is shown.</summary>
    [Sample("remote switch")]
    public static SceneObject Create() => SampleGame.Create(null, static screens =>
    {
        var first = Look.Icon("comet", 160, "First").At(Anchor.Center);
        var second = Look.Icon("planet", 160, "Second").At(Anchor.Center);
        // The same two instances are listed as configurations and added as children, so the
        // switcher acts on the icons that are really in the scene: 1 belongs to the first, 2 to
        // the second.
        screens.Add(new SceneObject("Variants", new FirebaseRemoteConfigSwitcher
        {
            _firebaseRemoteConfigTag = FirebaseRemoteDefaultConfig.TOP_BAR_ICON_TEST,
            _configurations =
            [
                new(first, FirebaseRemoteConfigSwitcher.FirebaseValueType.Number, NumberValue: 1),
                new(second, FirebaseRemoteConfigSwitcher.FirebaseValueType.Number, NumberValue: 2),
            ],
        }) { first, second }.Fill());
    });
}
