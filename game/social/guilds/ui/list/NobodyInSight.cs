/*
 * The picture for an empty list: a night sea, an island with the player's avatar and a telescope,
 * a fixed headline and a changing reason. Create puts the scene together, and the owner calls
 * Explain whenever it knows why the list is empty. The avatar is looked up on enabling, and the
 * telescope is turned in OnUpdate as long as it runs. Sky and water are drawn through the
 * painter's cache, so their methods depend on the size alone.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Stands where a list of other players is empty: the player's own face on a small island keeps looking for them. One line says how
/// they can come, or why none was found.
/// </summary>
internal sealed class NobodyInSight(string headlineTag) : Component
{
    private const double SecondsToTurn = 6;

    private readonly StandingPicture _self = new() { CatchesPointer = false };
    private readonly SceneObject _telescope = Look.Icon("telescope", 128, "Telescope");
    /// <summary>
    /// Empty until Explain is called; Create gives it no text.
    /// </summary>
    private readonly Label _reason = new("", Look.Heading with { Size = 23, Align = TextAlign.Center, MaxLines = 3, Shadow = 2 });
    /// <summary>
    /// Asked before each turn of the telescope, so that the rotation is not set on every update.
    /// </summary>
    private Pace _pace = new(12);

    /// <summary>
    /// The order of the children is the order of depth: the water comes after the island and so
    /// covers its lower part, the texts come last.
    /// </summary>
    public SceneObject Create() => new SceneObject("Nobody", this)
    {
        new SceneObject("Night", new Drawing(static (painter, bounds) => painter.Cached(nameof(NobodyInSight), bounds, DrawSea)) { CatchesPointer = false }).Fill(),
        Look.Icon("moon", 96, "Moon").At(Anchor.Center, 210, 230),
        new SceneObject("Island")
        {
            new SceneObject("Earth", new Picture("things/guilds/outlook") { CatchesPointer = false }).Size(468, 301).At(Anchor.Bottom, -11, 10),
            new SceneObject("Self", _self).Size(112, 112).At(Anchor.Bottom, 8, 78),
            _telescope.At(Anchor.Bottom, 116, 74),
        }.Size(440, 330).At(Anchor.Center, -72, 12),
        new SceneObject("Water", new Drawing(static (painter, bounds) => painter.Cached("Water of the island", bounds, DrawWater)) { CatchesPointer = false })
            .Size(460, 72).At(Anchor.Center, -72, -126),
        Look.Translated(headlineTag, Look.Title with { Size = 40 }, "Headline").Size(640, 56).At(Anchor.Center, 0, -204),
        new SceneObject("Reason", _reason).Size(560, 100).At(Anchor.Center, 0, -286),
    }.Fill();

    public void Explain(string tag) => _reason.Text = GameManager.Language.Get(tag);

    /// <summary>
    /// Looked up at each enabling, so a changed avatar shows the next time. If there is no graphic
    /// for it, a penguin stands there.
    /// </summary>
    protected override void OnEnable() => _self.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(GameManager.Settings.CurrentAvatarId) ?? "penguin";

    protected override void OnUpdate()
    {
        // A full sine wave in six seconds, 4 degrees to either side: level at 0, +4 after 1.5
        // seconds, level at 3, -4 after 4.5. The remainder is taken before the cast to float, so
        // that a long running time costs no precision.
        if (_pace.IsDue())
            _telescope.Box.Rotation = 4 * MathF.Sin((float)(Time.UnscaledNow / SecondsToTurn % 1 * Math.Tau));
    }

    /// <summary>The island's lower half lies in it.</summary>
    private static void DrawWater(SKCanvas canvas, SKSize size)
    {
        // The same wave twice: open for the white line, closed for the filled water. Stroking the
        // closed one would draw a line around the sides and the bottom as well.
        using var edge = Wave(isClosed: false);
        using var body = Wave(isClosed: true);
        using var paint = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, "#B02F6CC0", "#FF2A5AB0") };
        canvas.DrawPath(body, paint);
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0xD8) };
        canvas.DrawPath(edge, line);

        SKPath Wave(bool isClosed)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(4, 10);
            // The crest swings 4 around a height of 10, thus between 6 and 14, which leaves room
            // for the stroke of 5. At a width of 460 the last point is at 450, and the closed
            // shape runs from there to the lower corner.
            for (var x = 10f; x <= size.Width - 4; x += 10)
                outline.LineTo(x, 10 + (4 * MathF.Sin(x / 34)));
            if (isClosed)
            {
                outline.LineTo(size.Width, size.Height);
                outline.LineTo(0, size.Height);
                outline.Close();
            }

            return outline.Detach();
        }
    }

    private static void DrawSea(SKCanvas canvas, SKSize size)
    {
        GuildLand.Night.DrawSky(canvas, size);
        var shore = size.Height * 0.56f;
        // The same place as the moon in Create, 210 to the right and 230 above the middle. There
        // up is positive, here it is negative; whoever moves the moon has to change both, and the
        // reflection below too.
        using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint((size.Width / 2) + 210, (size.Height / 2) - 230), 130,
            [SKColor.Parse("#FFE0A0").WithAlpha(0x70), SKColor.Parse("#FFE0A0").WithAlpha(0)], SKShaderTileMode.Clamp) };
        canvas.DrawAir(size, glow);
        using var sea = new SKPaint { Shader = Shades.Down(shore, size.Height, "#2F6CC0", "#24469C", "#1C2A70") };
        canvas.DrawRect(0, shore, size.Width, size.Height, sea);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0xC0) };
        canvas.DrawRect(0, shore - 2, size.Width, 3, light);
        // A fixed seed, so that the glints lie in the same places whenever the sea is drawn anew
        // at the same size.
        var chance = new Random(2);
        for (var i = 0; i < 22; i++)
        {
            light.Color = SKColor.Parse("#8CC0F8").WithAlpha((byte)chance.Next(30, 70));
            canvas.DrawRoundRect(chance.NextSingle() * size.Width, shore + 24 + (chance.NextSingle() * (size.Height - shore)), 50 + (chance.NextSingle() * 110), 6, 3, 3, light);
        }

        light.Color = SKColor.Parse("#FFE0A0").WithAlpha(0x90);
        // The moon's reflection, three ovals getting narrower towards the viewer: half as wide as
        // 58, 42 and 26, at 38, 60 and 82 below the shore.
        for (var i = 0; i < 3; i++)
            canvas.DrawOval((size.Width / 2) + 210, shore + 38 + (22 * i), 58 - (16 * i), 6, light);
    }
}
