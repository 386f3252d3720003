using SkiaSharp;

namespace Tarvello;

/// <summary>The strip above the interface where phones show their banner. Here it gives hints, one after another.</summary>
internal sealed class HintStrip(LocalAds ads) : Component
{
    private const float Height = 104;

    /// <summary>Below every popup, like the interface itself.</summary>
    private const int Order = 50;

    private static readonly PanelStyle Ground = Look.Plaque with { Fill = SKColor.Parse("#2A1A65").WithAlpha(0xF0), Corners = 22 };

    private readonly Label _hint = new("", Look.Body with { Size = 19, SmallestSize = 13 });

    public static SceneObject Create(LocalAds ads)
    {
        var strip = new HintStrip(ads);
        return new SceneObject("Hint Strip", new Canvas { OverridesSorting = true, Order = Order }, strip)
        {
            new SceneObject("Ground", new Panel(Ground))
            {
                Look.Icon("light bulb", 58).At(Anchor.Left, 20),
                new SceneObject("Hint", strip._hint).Fill(96, 10, 24, 10),
            }.FillTop(Height, 8, 12, 12),
        };
    }

    protected override void OnCreate()
    {
        ads.StripChanged += Refresh;
        Screen.SizeChanged += Fit;
        Fit();
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy()
    {
        ads.StripChanged -= Refresh;
        Screen.SizeChanged -= Fit;
    }

    /// <summary>In a wide window the strip stays in the column of the interface.</summary>
    private void Fit() => SceneObject.Fill(left: Screen.SafeArea.Left, right: Screen.Size.X - Screen.SafeArea.Left - Screen.SafeArea.Width);

    private void Refresh()
    {
        SceneObject.Find("Ground")!.SetActive(ads.IsStripVisible);
        if (ads.IsStripVisible)
            _hint.Text = PlayHints.Get(ads.StripNumber);
    }
}
