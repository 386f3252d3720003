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
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        var canvas = new RootCanvasBehaviour();
        var screen = new SceneObject("Screen")
        {
            new SceneObject("Interface", canvas) { MainScreenSample.Create() }.Fill(),
            HintStrip.Create(ads),
        }.Fill();
        canvas.SetTopMargin(-ads.GetAdaptiveBannerHeight());
        return screen;
    }

    private static SceneObject World()
    {
        Scenes.Keep(new SceneObject("Texts", new Translations()));
        return WorldTemplate.CreateScenery(AgeType.Jura);
    }
}
