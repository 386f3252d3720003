using SkiaSharp;

namespace Tarvello;

/// <summary>The strip above the interface where phones show their banner. Here it gives a hint now and then.</summary>
internal sealed class HintStrip(LocalAds ads) : Component
{
    /// <summary>Fits into the room that the interface leaves for it.</summary>
    private const float Height = 92;

    /// <summary>Below every popup, like the interface itself.</summary>
    private const int Order = 50;

    private static readonly PanelStyle Ground = Look.Plaque with { Fill = SKColor.Parse("#2A1A65").WithAlpha(0xF0), Corners = 22 };

    private readonly Label _hint = new("", Look.Body with { Size = 19, SmallestSize = 13 });
    private readonly Picture _picture = new() { CatchesPointer = false };

    public static SceneObject Create(LocalAds ads)
    {
        var strip = new HintStrip(ads);
        return new SceneObject("Hint Strip", new Canvas { OverridesSorting = true, Order = Order }, strip)
        {
            new SceneObject("Ground", new Panel(Ground))
            {
                new SceneObject("Picture", strip._picture).Size(60, 60).At(Anchor.Left, 18),
                new SceneObject("Hint", strip._hint).Fill(94, 8, 22, 8),
            },
        };
    }

    protected override void OnCreate()
    {
        Listen(ads.StripChanged, Refresh);
        Listen(Screen.SizeChanged, Fit);
        Fit();
    }

    protected override void OnEnable() => Refresh();

    /// <summary>In a wide window the strip stays in the column of the interface.</summary>
    private void Fit()
    {
        SceneObject.Fill(left: Screen.SafeArea.Left, right: Screen.Size.X - Screen.SafeArea.Left - Screen.SafeArea.Width);
        var side = RootCanvasBehaviour.IsColumn ? 0 : 12;
        SceneObject.Find("Ground")!.FillTop(Height, 16, side, side);
    }

    private void Refresh()
    {
        SceneObject.Find("Ground")!.SetActive(ads.IsStripVisible);
        if (ads.IsStripVisible)
            (_hint.Text, _picture.Id) = PlayHints.Get(ads.StripNumber);
    }
}
