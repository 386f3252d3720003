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

    private static readonly SKColor Shade = Look.Night.WithAlpha(0xB0);

    private readonly Bar _bar = new(Look.GoldBar);
    private readonly Label _countdown = new("", Look.Small with { Align = TextAlign.Center });

    public static SceneObject Create(Intermission intermission)
    {
        var card = new IntermissionCard(intermission);
        var hint = PlayHints.Get(intermission.Number);
        // Like every window of the game it stands in the interface's column.
        var middle = Screen.SafeArea.Left + ((Screen.SafeArea.Width - Screen.Size.X) / 2);
        return new SceneObject("Intermission", new Canvas { OverridesSorting = true, Order = Order }, new Panel(Shade), card)
        {
            new SceneObject("Card", new Panel(Look.Window))
            {
                new SceneObject("Scene", new Mask { Corners = 22 })
                {
                    PaintedLand.Village.Place().Fill(0, 0, 0, -30), Look.Icon(hint.Picture, 148, "Picture").At(Anchor.Center, 0, -8),
                }.FillTop(230, 18, 18, 18),
                Look.Text(Text("INTERMISSION_TITLE"), Look.Title, "Title").FillTop(46, 262, 30, 30),
                Look.Text(hint.Text, Look.Body with { Size = 23, Align = TextAlign.Center }, "Hint").FillTop(96, 314, 40, 40),
                new SceneObject("Bar", card._bar).FillTop(22, 424, 40, 40),
                new SceneObject("Countdown", card._countdown).FillTop(30, 452, 40, 40),
                Look.PillButton("Leave", Text("INTERMISSION_LEAVE"), Look.Purple, intermission.Close).Size(300, 62).At(Anchor.Bottom, 0, 26),
            }.Size(580, 590).At(Anchor.Center, middle, 0),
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
