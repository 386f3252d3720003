/*
 * Builds two samples for viewing: the intermission card, and the hint strip with the interface
 * shifted by the banner's height.
 */
namespace Tarvello;

internal static class AdSamples
{
    [Sample("intermission", After = 2)]
    public static SceneObject Break() => SampleGame.Create(null, static _ => Scenes.Keep(IntermissionCard.Create(new Intermission(4, static _ => { }))));

    [Sample("hint strip")]
    public static SceneObject Strip()
    {
        var ads = new LocalAds(new DataSink());
        ads.ShowBanner("");
        return SampleGame.Create(null, _ =>
        {
            // Inside the callback, because the next line needs the root canvas to exist.
            Scenes.Keep(HintStrip.Create(ads));
            RootCanvasBehaviour.Instance!.SetTopMargin(-ads.GetAdaptiveBannerHeight());
        });
    }
}
