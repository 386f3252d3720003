/*
 * Shows the intermission card by itself, with a callback that does nothing.
 */
namespace Tarvello;

internal static class AdSamples
{
    [Sample("intermission", After = 2)]
    public static SceneObject Break() => SampleGame.Create(null, static _ => Scenes.Keep(IntermissionCard.Create(new Intermission(4, static _ => { }))));
}
