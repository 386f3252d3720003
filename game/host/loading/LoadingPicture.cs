using SkiaSharp;

namespace Tarvello;

/// <summary>The loading screen lies over the world that the player comes back to, so that the world only has to light up.</summary>
internal static class LoadingPicture
{
    private static readonly PanelStyle Dusk = new() { Fill = Look.Night.WithAlpha(0x50), FillBottom = Look.Night.WithAlpha(0xE0) };

    private static readonly TextStyle Name = Look.Title with { Size = 96, Color = SKColor.Parse("#FFF3C9"), Outline = 6, Shadow = 5, Wraps = false };

    public static readonly BarStyle Progress = Look.GoldBar with { Track = Look.GoldBar.Track with { Fill = SKColors.White.WithAlpha(0x28), Corners = 12 }, Fill = Look.GoldBar.Fill with { Corners = 12 } };

    [Sample("loading")]
    public static SceneObject CreateSample() =>
        Create(WorldTemplate.CreateScenery(AgeType.Jura), new Bar(Progress) { Fraction = 0.6f }, new SceneObject("Loading"));

    public static SceneObject Create(SceneObject world, Bar bar, SceneObject panel)
    {
        panel.Add(world);
        panel.Add(new SceneObject("Dusk", new Panel(Dusk)).Fill());
        panel.Add(Look.Text("Tarvello", Name, "Name").Size(700, 130).At(Anchor.Top, 0, -190));
        panel.Add(TipsBehaviour.Create("Tip", Look.Body with { Size = 22, Align = TextAlign.Center, Shadow = 2 }, PlayHints.Tags).Size(600, 64).At(Anchor.Bottom, 0, 176));
        panel.Add(new SceneObject("Progress", bar).Size(460, 24).At(Anchor.Bottom, 0, 130));
        return panel.Fill();
    }
}
