namespace Tarvello;

internal static class AdSamples
{
    [Sample("intermission", After = 2)]
    public static SceneObject Break()
    {
        var world = World();
        world.Add(IntermissionCard.Create(new Intermission(4, static _ => { })));
        return world;
    }

    [Sample("hint strip")]
    public static SceneObject Strip()
    {
        var ads = new LocalAds(new DataSink());
        ads.ShowBanner("");
        return new SceneObject("Screen")
        {
            SampleGame.Create(null, _ => RootCanvasBehaviour.Instance?.SetTopMargin(-ads.GetAdaptiveBannerHeight())),
            HintStrip.Create(ads),
        }.Fill();
    }

    private static SceneObject World()
    {
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        return WorldTemplate.CreateScenery(AgeType.Jura);
    }
}
