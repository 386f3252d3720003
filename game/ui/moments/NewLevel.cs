/*
 * Celebrates a new level with the player's avatar in a ring that closes, the level's number, and
 * words about the places it opens. The constructor lays out the words through Say; Sunrise then
 * calls Create, and Move on every frame with the moment's age. Move and DrawRing share the ring's
 * progress, which is redrawn only when it changes. LevelPlace.Opened picks the places whose level
 * lies between an old and a new one, in the form that the constructor takes.
 */
using Fellcwright;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The player has reached a level: his own face is the sun, and below the water stands what is open to him from now on.</summary>
internal sealed class NewLevel : RisingThing
{
    private const float Radius = 128;
    private const float Rim = 151;
    private const float Size = 2 * Rim;
    private const int MostPlaces = 3;

    private static readonly TextStyle Number = Look.Title with { Size = 62, Outline = 7, Shadow = 3, SmallestSize = 30 };
    private static readonly TextStyle Headline = Look.Floating with { Size = 62, Outline = 9, Shadow = 4 };
    private static readonly TextStyle Line = Look.Body with { Size = 25, Color = SKColors.White, Align = TextAlign.Center, Outline = 6, MaxLines = 1 };
    private static readonly PanelStyle Plate = new() { Fill = SKColor.Parse("#4FD88A"), FillBottom = SKColor.Parse("#1FA85E"), Corners = 30, Border = SKColor.Parse("#C8FFD8"), BorderWidth = 4 };
    private static readonly SoundSource LevelUp = new("level up");

    private readonly Drawing _ring;
    private readonly SceneObject _number;
    private float _closed;

    /// <param name="places">What it opens.</param>
    public NewLevel(int level, IReadOnlyList<LevelPlace> places)
    {
        _ring = new Drawing(DrawRing) { CatchesPointer = false };
        _number = new SceneObject("Number", new Panel(Plate) { CatchesPointer = false }) { Look.Text(level.ToString(null, null), Number).Fill(10, 0, 10, 6) };
        // Heights count from the world's upper edge to the middle of each text. The face ends at
        // 356 + 151 = 507, and this headline reaches from 546 to 626, so they stay apart.
        Say(Look.Text(GameManager.Language.Get("NEW_LEVEL", level), Headline, "Level"), 600, 80, 586);
        if (places.Count == 0)
            return;
        Say(Look.Text(GameManager.Language.Get("NEW_LEVEL_OPENS"), Line, "Opens"), 600, 40, 706);
        // Only the first three places are shown, so the order of the list decides which ones drop
        // out.
        var shown = Math.Min(places.Count, MostPlaces);
        // Each place is 214 wide, so three stand edge to edge over 642. Two have room for a gap of
        // 34.
        var between = shown == MostPlaces ? 214 : 248;
        for (var i = 0; i < shown; i++)
        {
            // The row is centred around 0: three places stand at -214, 0 and 214, two at -124 and
            // 124, a single one at 0. The 2f matters, as whole-number division would push a pair
            // to the right.
            Say(new SceneObject(places[i].Tag)
            {
                places[i].Picture().At(Anchor.Top),
                Look.Text(GameManager.Language.Get(places[i].Tag), Line, "Name").FillBottom(40),
            }, 214, 206, 848, (i - ((shown - 1) / 2f)) * between);
        }
    }

    public override float Y => 356;

    public override float Height => Size;

    public override int Weight => 2;

    /// <summary>
    /// Sunrise asks for this at the moment of leaving. If no active avatar is found it is null, and
    /// the face vanishes without a flight, though Arrive is still called.
    /// </summary>
    public override Box? Home => RootCanvasBehaviour.Instance?.SceneObject.GetInChildren<TopBarAvatar>(includeInactive: false).FirstOrDefault()?.Box;

    public override float SizeAtHome => 76 / Size;

    public override SceneObject Create() => new SceneObject("Face")
    {
        new SceneObject("Ring", _ring).Fill(),
        new SceneObject("Picture",
            new Picture(GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(GameManager.Settings.CurrentAvatarId) ?? "profile") { CatchesPointer = false })
            .Size(188, 188).At(Anchor.Center, 0, 4),
        _number.Size(152, 84).At(Anchor.Center, 0, -132),
    }.Size(Size, Size);

    public override void Move(float age)
    {
        // Rounded to sixtieths, so that the ring is repainted once per step at most and the exact
        // comparison below holds. At age 0.46 half of the 0.52 seconds are over, which gives
        // 30/60. It is full at 0.72, just when Sunrise plays the sound and sends out its ring of
        // light.
        var closed = MathF.Round(Between(age, 0.2f, 0.52f) * 60) / 60;
        if (closed != _closed)
        {
            _closed = closed;
            _ring.Redraw();
        }

        // The number springs up between 0.66 and 0.88 seconds, while the ring closes. A scale
        // below zero would mirror it, hence the lower limit.
        _number.Box.Scale = new(Math.Max(0, Curves.Spring(Between(age, 0.66f, 0.22f))));
    }

    public override void Sound() => LevelUp.Play();

    public override void Arrive() => TopBarAvatar.TellLevel();

    /// <summary>It closes while the face rises.</summary>
    private void DrawRing(Painter painter, SKRect bounds)
    {
        // The ground is cached under the class name, so DrawGround may paint only what does not
        // depend on the progress of the ring.
        painter.Cached(nameof(NewLevel), bounds, DrawGround);
        if (_closed <= 0)
            return;
        using var gold = SKShader.CreateLinearGradient(new SKPoint(0, bounds.Top), new SKPoint(0, bounds.Bottom),
            [SKColor.Parse("#FFF6C0"), SKColor.Parse("#FFC04A"), SKColor.Parse("#F08A2A")], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 16, Shader = gold };
        // The arc starts at the top (-90 degrees) and runs clockwise; at 0.5 it has reached the
        // bottom. When full it becomes an oval, which has no open ends. Inset by 12 and 16 wide,
        // the stroke covers radius 131 to 147, on the dark rim between Radius and Rim.
        using var outline = new SKPathBuilder();
        if (_closed < 1)
            outline.AddArc(SKRect.Inflate(bounds, -12, -12), -90, 360 * _closed);
        else
            outline.AddOval(SKRect.Inflate(bounds, -12, -12));
        using var ring = outline.Detach();
        painter.Canvas.DrawPath(ring, paint);
    }

    private static void DrawGround(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#1E0F4E") };
        canvas.DrawCircle(middle, Rim, paint);
        using var light = SKShader.CreateRadialGradient(middle, Radius, [SKColor.Parse("#FFB060"), SKColor.Parse("#FF8A5A"), SKColor.Parse("#C23A88")], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        paint.Shader = light;
        canvas.DrawCircle(middle, Radius, paint);
    }
}

/// <summary>What levels open, as places that the player can go to.</summary>
/// <param name="Tag">Of its name.</param>
internal sealed record LevelPlace(int Level, string Tag, Template Picture)
{
    /// <param name="before">The last level that the player had.</param>
    public static List<LevelPlace> Opened(int before, int now)
    {
        var config = GameManager.Backend.NetworkConfiguration;
        // Built anew on each call, because the levels come from configuration. Pictures are
        // templates, so nothing is created for a place that is not shown.
        LevelPlace[] all =
        [
            new(config.CraftsUnlockLevel, "CRAFTS_HEADER", Of("crafts")), new(config.GuildsUnlockLevelV2, "HEAVEN_GUILD", Of("things/places/guild")),
            new(config.GuildsUnlockLevelV2, "HEAVEN_PARTY", Of("things/places/party")),
            new(config.HellMineUnlockLevel, "HEAVEN_MINE", Of("things/places/mine")),
            new(config.SoulOfTheGodRequiredLevel, "HEAVEN_SOUL", static () => new SoulStoneBehaviour().Create(150)),
            new(Gluttony.Config.MinimumLevel, "HEAVEN_GLUTTON", static () => new GluttonyCharacterBehaviour().Create(160)),
        ];
        // The old level is excluded and the new one included: from 4 to 6 brings the places of 5
        // and 6, even when levels were skipped. The order of the array is kept.
        return [.. all.Where(place => place.Level > before && place.Level <= now)];

        static Template Of(string picture) => () => new SceneObject("Picture", new StandingPicture { Id = picture, CatchesPointer = false }).Size(190, 160);
    }
}
