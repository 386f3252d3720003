namespace Tarvello;

internal static class AdSamples
{
    [Sample("intermission", After = 2)]
    public static SceneObject Break() => new SceneObject("Break") { World(), IntermissionCard.Create(new Intermission(4, static _ => { })) }.Fill();

    [Sample("hint strip")]
    public static SceneObject Strip()
    {
        var ads = new LocalAds(new DataSink());
        ads.ShowBanner("");
        return SampleGame.Create(null, _ =>
        {
            Scenes.Keep(HintStrip.Create(ads));
            RootCanvasBehaviour.Instance!.SetTopMargin(-ads.GetAdaptiveBannerHeight());
        });
    }

    private static SceneObject World()
    {
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        return WorldTemplate.CreateScenery(AgeType.Jura);
    }
}
