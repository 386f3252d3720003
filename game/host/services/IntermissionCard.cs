using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The short break that stands where a phone would show a rewarded video: a hint to read, a bar that runs, and a way out that
/// gives nothing.
/// </summary>
internal sealed class IntermissionCard(Intermission intermission) : Component
{
    /// <summary>Above every popup: nothing else can be touched meanwhile.</summary>
    private const int Order = 9000;

    private static readonly SKColor Shade = Look.Night.WithAlpha(0xD8);

    private readonly Bar _bar = new(Look.GoldBar);
    private readonly Label _countdown = new("", Look.Small with { Align = TextAlign.Center });

    public static SceneObject Create(Intermission intermission)
    {
        var card = new IntermissionCard(intermission);
        return new SceneObject("Intermission", new Canvas { OverridesSorting = true, Order = Order }, new Panel(Shade), card)
        {
            new SceneObject("Card", new Panel(Look.Window))
            {
                Look.Icon("video ticket", 116).At(Anchor.Top, 0, -34),
                Look.Text(Text("INTERMISSION_TITLE"), Look.Title, "Title").FillTop(46, 162, 30, 30),
                Look.Text(PlayHints.Get(intermission.Number), Look.Body with { Size = 23, Align = TextAlign.Center }, "Hint").FillTop(140, 214, 44, 44),
                new SceneObject("Bar", card._bar).FillTop(18, 372, 44, 44),
                new SceneObject("Countdown", card._countdown).FillTop(30, 398, 44, 44),
                Look.PillButton("Leave", Text("INTERMISSION_LEAVE"), Look.Purple, intermission.Close).Size(300, 62).At(Anchor.Bottom, 0, 30),
            }.Size(580, 550).At(Anchor.Center),
        }.Fill();
    }

    protected override void OnUpdate()
    {
        if (intermission.IsOver)
        {
            SceneObject.Destroy();
            return;
        }

        _bar.Fraction = intermission.Progress;
        _countdown.Text = Text("INTERMISSION_COUNTDOWN", (int)Math.Ceiling(intermission.SecondsLeft));
    }

    private static string Text(string tag, params object?[] parameters) => Translations.Instance?.Get(tag, parameters) ?? "";
}
