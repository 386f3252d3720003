/*
 * Offers guilds to a player who has none, in a popup with a castle on an island and guests that
 * pop up on it. From its spawning until it is destroyed the panel listens for a big bang, and once
 * that animation is over it tests whether the player should see it. Show raises the island and
 * then the guests, and OnUpdate lets it float and one window go dark at times. Closing it sets the
 * mark on the player that TryShowPromotionPanel looks at, so it isn't offered again.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>After a big bang, when nobody is left, it tells once that there are guilds.</summary>
public sealed class GuildPromotionPanelBehaviour : PopableObject
{
    private const float SecondsToRise = 0.9f;
    private const float IslandPlace = 160;
    /// <summary>
    /// Length of the whole round, of which the window is lit for the first 8 seconds and dark for
    /// the last 3.
    /// </summary>
    private const double SecondsOfReading = 11;
    private const double SecondsOfLight = 8;
    private const float BetweenGuests = 0.08f;

    /// <summary>Picture, place on the grass, size.</summary>
    private static readonly (string Picture, float X, float Size)[] Guests =
    [
        ("things/party/hedgehog", -238, 46), ("things/party/dinosaur", -158, 150), ("things/party/penguin", -64, 58),
        ("octopus", 0, 58), ("avatar rabbit", 64, 58), ("things/party/mammoth", 156, 136), ("fox", 240, 52),
    ];

    private static readonly SoundSource[] Voices = [new("voice 1"), new("voice 2"), new("voice 3"), new("voice 4")];

    /// <summary>From the island's middle, above its lower edge.</summary>
    private static readonly (float X, float Up)[] Windows = [(-58, 351), (64, 369), (108, 317), (3, 337)];

    /// <summary>Somebody reads in bed, and now and then he puts out the light.</summary>
    private readonly SceneObject _late = new SceneObject("Late Window", new Drawing(static (painter, bounds) =>
        painter.Cached("Late window", bounds, static (canvas, size) => DrawWindow(canvas, size.Width / 2, size.Height / 2))) { CatchesPointer = false })
        .Size(80, 80).At(Anchor.Bottom, 108, 233);

    private readonly SceneObject _island;
    private readonly GuildEmblemBehaviour _emblem = new();
    private readonly List<SceneObject> _guests = [];
    private Liveliness _bob = new(12);
    /// <summary>
    /// False while the island rises, so that floating and rising don't both set its position.
    /// </summary>
    private bool _isUp;

    private GuildPromotionPanelBehaviour()
    {
        IsBottomMenuVisible = false;
        _island = new SceneObject("Island")
        {
            new SceneObject("Castle", new Picture("things/guilds/home") { CatchesPointer = false }).Size(619, 599).At(Anchor.Bottom, 0, -31),
            new SceneObject("Windows", new Drawing(static (painter, bounds) => painter.Cached("Windows of the castle", bounds, DrawWindows)) { CatchesPointer = false }).Fill(),
            _late,
            _emblem.Create("Emblem", 104).At(Anchor.Bottom, 0, 344),
            new SceneObject("Lights", new Drawing(static (painter, bounds) => painter.Cached("Lights of the castle", bounds, DrawLights)) { CatchesPointer = false })
                .Size(420, 90).At(Anchor.Bottom, 0, 262),
        }.Size(620, 560).At(Anchor.Center, 0, IslandPlace);
        foreach (var (picture, x, size) in Guests)
        {
            // The pivot is at the feet, so a guest who is scaled up grows out of the grass and not
            // from his middle.
            var guest = new SceneObject(picture, new StandingPicture { Id = picture, CatchesPointer = false }).Size(size, size).At(Anchor.Bottom, x, 184).PivotAt(0.5f, 0);
            _guests.Add(guest);
            _island.Add(guest);
        }
    }

    public static SceneObject Create()
    {
        var popup = new GuildPromotionPanelBehaviour();
        return Look.Popup("Guild Promotion", popup, Look.Shade(0x90),
            new SceneObject("Light") { new Glow(SKColor.Parse("#FFD66E").WithAlpha(0xA8)).Create(430).At(Anchor.Center, 0, 280) }.Fill(),
            new SceneObject("Panel", new Panel(Look.Notice))
            {
                Look.Translated("GUILD_PROMOTION_TITLE", Look.Title, "Title").FillTop(52, 112, 24, 24),
                Look.Translated("GUILD_PROMOTION_TEXT", Look.Body with { Size = 22, Align = TextAlign.Center, MaxLines = 3 }, "Words").FillTop(76, 166, 44, 44),
                new SceneObject("Find a Guild", new ButtonLoader("GUILD_PROMOTION_GO", ButtonColor.Green, popup.OnClickGoToGuildsButton)).Size(360, 80).At(Anchor.Bottom, 0, 26),
                Look.CloseButton(popup).At(Anchor.TopRight, 22, 24),
            }.Size(600, 360).At(Anchor.Center, 0, -230),
            popup._island);
    }

    /// <summary>From now on it waits for a big bang.</summary>
    public void RegisterEvent() => Listening.Add(EventManager.OnBigBangDone, () => BigBangAnimator.WhenOver(TryShowPromotionPanel));

    /// <summary>On his own machine a player would find no guild.</summary>
    public void TryShowPromotionPanel()
    {
        // The backend is tested for null, login and membership in one pattern, and this has to
        // come before its configuration is read for the level. A player below the unlock level
        // isn't marked, so a later big bang can still bring the panel.
        if (GameHost.NamedServer != null && !GameManager.Player.IsGuildPromotionPanelAlreadyShown && GameManager.Backend is { IsLoggedIn: true, Guilds.IsInGuild: false }
            && GameManager.Player.GetCurrentLevel() >= GameManager.Backend.NetworkConfiguration.GuildsUnlockLevelV2)
            GameMaster.PopupManager.Show(PopAbleType.GuildPromotionPanel);
    }

    public void OnClickGoToGuildsButton()
    {
        // The panel closes first, so it doesn't stand over what the visit opens.
        OnClickExitButton();
        GuildHouse.Visit();
    }

    public override void Setup(object? parameter) => _emblem.Setup(502, 514, 531);

    public override void OnSpawned()
    {
        base.OnSpawned();
        // Registered here and not in Show, because the panel has to hear the event while it is
        // closed.
        RegisterEvent();
    }

    public override void Show()
    {
        base.Show();
        AudioManagerBehaviour.PlaySlideIn();
        _isUp = false;
        // Starts 900 below its place, at -740, and ends at 160.
        new TweenFloat(at => _island.At(Anchor.Center, 0, IslandPlace - (900 * (1 - at))), 0, 1)
        {
            Creator = this, Time = SecondsToRise, UnscaledTime = true, AnimationCurve = Curves.Spring, OnFinished = () => _isUp = true,
        }.Play();
        foreach (var (index, guest) in _guests.Index())
        {
            // The tween waits for its delay, and until then the guest would stand there in full
            // size.
            guest.Box.Scale = Vector2.Zero;
            // A springing curve may leave the range from 0 to 1, and a negative scale would turn
            // the guest upside down.
            new TweenFloat(at => guest.Box.Scale = new Vector2(Math.Max(0, at)), 0, 1)
            {
                // Guest 0 starts when the island has arrived, at 0.9 seconds, and guest 6 at 1.38.
                Creator = this, Time = 0.25f, Delay = SecondsToRise + (BetweenGuests * index), UnscaledTime = true, AnimationCurve = Curves.Spring,
                OnFinished = () => Voices[index % Voices.Length].Play(),
            }.Play();
        }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Taken from the clock alone, so no state is needed and the window may be at any point of
        // its round when the panel opens.
        _late.ChangeActive(Time.UnscaledNow % SecondsOfReading < SecondsOfLight);
        // One rise and fall takes 5 seconds, up to 6 either way. The remainder is taken before the
        // cast to float, since a large clock value would lose its fine steps there: 11.25 gives
        // 0.25, the highest point.
        if (_isUp && _bob.IsDue(out var strength))
            _island.At(Anchor.Center, 0, IslandPlace + (6 * strength * MathF.Sin((float)(Time.UnscaledNow / 5 % 1 * Math.Tau))));
    }

    /// <summary>Every way out counts as seen, Escape too.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        // Without a player, or when the game isn't being played, there is nothing to mark, and the
        // panel may come again.
        if (GameManager.PlayerOrNone is not { } player || !GameManager.IsPlaying)
            return;
        player.IsGuildPromotionPanelAlreadyShown = true;
        GameManager.SaveSoon();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Listening.End();
    }

    private Listening Listening { get; } = new();

    /// <summary>Two strings, from the towers to the trees.</summary>
    private static void DrawWindows(SKCanvas canvas, SKSize size)
    {
        // Counted from the island's middle and lower edge: with 620 by 560, the entry (-58, 351)
        // is drawn at 252, 209.
        foreach (var (x, up) in Windows)
            DrawWindow(canvas, (size.Width / 2) + x, size.Height - up);
    }

    private static void DrawWindow(SKCanvas canvas, float x, float y)
    {
        Glow.Paint(canvas, new SKPoint(x, y), 40, SKColor.Parse("#FFD66E").WithAlpha(0xE0));
        using var pane = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF4B8") };
        canvas.DrawRoundRect(x - 4, y - 8, 8, 16, 1.5f, 1.5f, pane);
    }

    private static void DrawLights(SKCanvas canvas, SKSize size)
    {
        string[] colors = ["#8CF0B0", "#78D8FF", "#FFB8E0", "#FFE890", "#9CE0FF", "#FF9CC8"];
        using var wire = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#2A1C63") };
        using var lamp = new SKPaint { IsAntialias = true };
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The curve is drawn as 20 straight pieces, and before the lamps, so that these lie
            // over the wire.
            var last = At(0);
            for (var i = 1; i <= 20; i++)
            {
                var next = At(i / 20f);
                canvas.DrawLine(last, next, wire);
                last = next;
            }

            for (var i = 0; i < colors.Length; i++)
            {
                // The shift of 0.6 keeps lamps off both ends: they sit at 0.1, 0.27 and so on up
                // to 0.93 of the string.
                var place = At((i + 0.6f) / colors.Length);
                (lamp.Color, lamp.MaskFilter) = (SKColor.Parse(colors[i]).WithAlpha(0xA0), soft);
                // Each lamp is a blurred, half-clear disc with a sharp one on top. The paint is
                // shared, so the blur has to be taken off again for the second.
                canvas.DrawCircle(place, 11, lamp);
                (lamp.Color, lamp.MaskFilter) = (SKColor.Parse(colors[i]), null);
                canvas.DrawCircle(place, 6, lamp);
            }

            // Each string starts 64 from the middle at height 8, sags to about 72 at six tenths of
            // its way and ends 204 out at about 50, just inside the 210 that half the width
            // offers.
            SKPoint At(float share) => new((size.Width / 2) + (side * (64 + (140 * share))), 8 + (60 * MathF.Sin(share * 2.5f)) + (6 * share));
        }
    }
}
