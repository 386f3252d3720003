using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Somebody lives in every small window, and is too tall for it. He stands in a strip of his own place above the title; when the window
/// has opened he rises, looks over its edge and blinks from time to time.
/// </summary>
internal sealed class WindowHost : Component
{
    /// <summary>From the window's upper edge to the end of the strip, and to what stands below the title.</summary>
    private const float Strip = Look.ViewHeight + Border;
    private const float TitleTop = 162;
    private const float ContentTop = 236;
    private const float Margin = 28;
    private const float Border = 2;

    /// <summary>Room for who is too tall or too wide.</summary>
    private const float Above = 150;
    private const float Beside = 50;

    private const float Highest = 1040;
    private const float RoomAbove = 130;

    private const double SecondsToWait = 0.08;
    private const double SecondsToRise = 0.3;
    private const float Rise = 40;
    private const double SecondsBetweenBlinks = 4.7;
    private const double SecondsOfBlink = 0.17;

    private readonly SceneObject _place = new("Place", new Mask());
    private readonly List<(Box Box, float Y, double Delay)> _rising = [];
    private readonly List<(StandingPicture Picture, string Open, string Shut)> _blinking = [];
    private readonly List<(Box Box, double Delay)> _speaking = [];
    private readonly SceneObject _fade = new SceneObject("Fade").FillTop(Strip, 0, Border, Border);
    private SceneObject? _inside;
    private SceneObject _window = null!;
    private double _start;
    private Pace _pace = new(12);

    /// <summary>Who stands on bright ground must not stand in the dusk below it.</summary>
    private float FadeHeight { get; init; } = Look.ViewFade;

    private double MovesFor => SecondsToWait + SecondsToRise + (_speaking.Count > 0 ? 0.7 : 0) + 0.1;

    /// <summary>The sun behind the sea, and Us on holiday.</summary>
    /// <param name="sun">Asleep or awake.</param>
    public static WindowHost Boosts(out StandingPicture sun)
    {
        var host = new WindowHost().Ground("things/quiet/sunset", 1000, -230).Put(new Glow(SKColor.Parse("#FFB84A").WithAlpha(0xA0)).Create(170), 0, -30);
        sun = host.Stand("1f31e", 168, 0, 48);
        return host.Ground("things/quiet/sea", 1260, -213)
            .Bathe(132, -147, 28, "1f576-fe0f").Bathe(76, 170, 40);
    }

    /// <summary>Maurice knows something.</summary>
    public static WindowHost Information() => new WindowHost().Ground("things/quiet/beach", 620, -127).Resident("maurice", 158, 2, 12);

    /// <summary>Edda waits beside the open door.</summary>
    /// <param name="night">Lies over the light in it.</param>
    public static WindowHost Guests(CanvasGroup night)
    {
        const float width = 157;
        var host = new WindowHost().Ground("things/quiet/meadow", 880, 0);
        host.Stand("things/guilds/door", width, -110, 10);
        host.Put(new SceneObject("Night", night, new Panel(new PanelStyle { Fill = SKColor.Parse("#1C1250"), FillBottom = SKColor.Parse("#2E2270"), Corners = Corners.Top(44) }) { CatchesPointer = false }).Size(width * 0.56f, 183), -110 + (width * 0.06f), 10);
        return host.Resident("edda", 170, 37, 20).Resident("us-1", 74, 157, 32).Friend("things/npcs/us-2", 76, 236, 24);
    }

    /// <summary>All of Us talk at once.</summary>
    public static WindowHost Languages() => new WindowHost().Ground("things/quiet/meadow", 880, 0).Resident("us", 208, -2, 68)
        .Say("2764-fe0f", -134, 154, 0).Say("2753", -172, 106, 2).Say("2757", 122, 142, 1).Say("1f3b5", 166, 90, 3);

    /// <summary>Otto has brought a quill. He has the ink.</summary>
    public static WindowHost Consent()
    {
        var host = new WindowHost { FadeHeight = 26 }.Ground("things/reef/water", 624, -880).Ground("things/reef/bed", 624, 0).Resident("otto", 250, -10, 14);
        host.Stand("things/waiting/feather", 48, -122, 64);
        return host;
    }

    /// <summary>Minerva has fallen asleep beside the stopwatch.</summary>
    public static WindowHost Reminders()
    {
        var host = new WindowHost().Ground("things/quiet/night", 880, -200).Ground("things/quests/moon", 212, 6).Friend("things/quests/branch", 664, 0, -78);
        host.Stand("things/npcs/minerva-blink", 124, -2, 58);
        var hand = Piece("things/waiting/watch-hand", 8, out _);
        host.Friend("things/waiting/watch", 62, 145, 46).Put(hand, 145, 70);
        hand.PivotAt(0.5f, 0.316f).Box.Rotation = -32;
        return host;
    }

    /// <summary>The mole knows a shorter way to everywhere.</summary>
    public static WindowHost Shortcuts() => new WindowHost { FadeHeight = 30 }.Ground("things/quiet/meadow", 880, 0).Resident("things/mine/mole", 226, 0, 10);

    /// <summary>The hamster looks after the guild's things. So far all of them are still there.</summary>
    public static WindowHost Bag()
    {
        const float width = 172;
        var host = new WindowHost { FadeHeight = 30 }.Ground("things/quiet/meadow", 880, 0).Friend("things/items/gift-green", 84, 136, 22).Friend("things/items/gift-violet", 96, -142, 16);
        host.Stand("things/keepers/hamster-0", width, 0, 8);
        const string lids = "things/keepers/hamster-lids";
        host._blinking.Add((host.Stand(lids, width * 0.576f, 0, 8 + (width * 0.672f)), "", lids));
        return host.Friend("things/items/gift-blue", 70, 86, 8);
    }

    /// <summary>The table is laid for the glutton, and an ant has been there before him.</summary>
    /// <param name="food">Lies on the plate.</param>
    public static WindowHost Meal(out StandingPicture food)
    {
        var host = new WindowHost { FadeHeight = 20 }.Ground("things/quiet/meadow", 880, 0).Ground("things/quiet/table", 580, -12);
        food = host.Stand("", 124, 0, 66);
        return host.Friend("things/quiet/thief", 62, 206, 62);
    }

    /// <summary>One of Us has brought a broom for what will be left of the soul.</summary>
    public static WindowHost Sweeping()
    {
        var host = new WindowHost().Ground("things/quiet/night", 880, -200).Friend("things/places/cloud", 420, 0, -70);
        host.Stand("1f9f9", 132, 88, 44);
        return host.Resident("us-1", 150, -22, 30);
    }

    /// <summary>Otto shuts his eyes before what is none of his business. It is hard for him.</summary>
    public static WindowHost Private()
    {
        var host = new WindowHost { FadeHeight = 26 }.Ground("things/reef/water", 624, -880).Ground("things/reef/bed", 624, 0);
        host._blinking.Add((host.Stand("things/npcs/otto-blink", 250, -10, 14), "things/npcs/otto-blink", "things/npcs/otto"));
        return host.Friend("1f512", 72, -166, 22);
    }

    /// <summary>Puts the strip into a dialog, above its title.</summary>
    public void MoveInto(SceneObject window)
    {
        // He is taller than the window.
        _window = window.At(Anchor.Center, 0, -20);
        window.Find("Header")!.FillTop(72, TitleTop);
        window.Find("Content")!.Fill(Margin, ContentTop, Margin, Margin);
        window.Add(_place.FillTop(Strip + Above, -Above, -Beside, -Beside));
        window.Add(_fade);
        // Before the window's ground, behind its words.
        _fade.MakeFirstSibling();
        _place.MakeFirstSibling();
        window.Add(this);
        Fit(0);
    }

    /// <summary>The window is as high as what it says; a long list scrolls.</summary>
    public void Fit(float content)
    {
        var height = Math.Min(ContentTop + content + Margin, Math.Min(Highest, Screen.Size.Y - RoomAbove));
        _window.Box.Size = _window.Box.Size with { Y = height };
        _fade.DestroyChildren();
        _fade.Add(Look.FadeOf(Strip / height, FadeHeight));
    }

    protected override void OnEnable()
    {
        _start = Time.UnscaledNow;
        Move(0);
    }

    protected override void OnUpdate()
    {
        var age = Time.UnscaledNow - _start;
        if (age < MovesFor)
            Move(age);
        if (!_pace.IsDue())
            return;
        foreach (var (picture, open, shut) in _blinking)
            picture.Id = age % SecondsBetweenBlinks > SecondsBetweenBlinks - SecondsOfBlink ? shut : open;
    }

    private void Move(double age)
    {
        foreach (var (box, y, delay) in _rising)
            box.Position = box.Position with { Y = y - (Rise * (1 - Curves.Spring(Share(age - delay, SecondsToRise)))) };
        foreach (var (box, delay) in _speaking)
            box.Scale = new Vector2(Share(age - delay, 0.01) * Curves.Spring(Share(age - delay, 0.24)));

        static float Share(double since, double seconds) => (float)Math.Clamp(since / seconds, 0, 1);
    }

    /// <summary>A part of the place, which ends at the window's edge.</summary>
    /// <param name="y">Of its lower edge, above the strip's.</param>
    private WindowHost Ground(string picture, float width, float y)
    {
        if (_inside == null)
            _place.Add(_inside = new SceneObject("Inside", new Mask { Corners = Corners.Top(28) }).Fill(Beside + Border, Above + Border, Beside + Border));
        _inside.Add(Piece(picture, width, out _).At(Anchor.Bottom, 0, y));
        return this;
    }

    private WindowHost Put(SceneObject thing, float x, float y, double delay = double.NaN)
    {
        _inside = null;
        _place.Add(thing.At(Anchor.Bottom, x, y));
        if (!double.IsNaN(delay))
            _rising.Add((thing.Box, y, delay));
        return this;
    }

    private WindowHost Friend(string picture, float width, float x, float y) => Put(Piece(picture, width, out _), x, y);

    private StandingPicture Stand(string picture, float width, float x, float y)
    {
        Put(Piece(picture, width, out var shown), x, y, SecondsToWait);
        return shown;
    }

    /// <param name="name">One of those who speak, or a painted thing that can shut its eyes.</param>
    private WindowHost Resident(string name, float width, float x, float y)
    {
        var id = name.Contains('/') ? name : "things/npcs/" + name;
        _blinking.Add((Stand(id, width, x, y), id, id + "-blink"));
        return this;
    }

    /// <summary>One of Us, up to his chin in the water.</summary>
    private WindowHost Bathe(float width, float x, float y, string? glasses = null)
    {
        var one = Piece("things/npcs/us-1", width, out var shown);
        var bather = new SceneObject("Bather", new Mask()) { one.At(Anchor.Bottom, 0, -0.1f * width) }.Size(width, one.Box.Size.Y - (0.1f * width));
        _blinking.Add((shown, "things/npcs/us-1", "things/npcs/us-1-blink"));
        if (glasses != null)
            bather.Add(Look.Icon(glasses, width * 0.66f, "Glasses").At(Anchor.Center, -0.01f * width, -0.02f * width));
        Put(new SceneObject("Ripple", new Drawing(static (painter, bounds) => painter.Cached("Ripple", bounds, DrawRipple)) { CatchesPointer = false }).Size(width, width * 0.14f), x, y - (width * 0.07f));
        return Put(bather, x, y);
    }

    private WindowHost Say(string picture, float x, float y, int order)
    {
        const float size = 46;
        var cloud = new SceneObject("Word", new Drawing((painter, bounds) => painter.Cached(("Word", x < 0), bounds, (canvas, place) => DrawCloud(canvas, place, x < 0))) { CatchesPointer = false })
        {
            Look.Icon(picture, 25).At(Anchor.Center, 0, 3),
        }.Size(size, size);
        Put(cloud, x, y);
        // It comes out of somebody's mouth.
        cloud.PivotAt(x < 0 ? 1 : 0, 0);
        _speaking.Add((cloud.Box, 0.3 + (0.13 * order)));
        return this;
    }

    private static SceneObject Piece(string picture, float width, out StandingPicture shown)
    {
        var painted = PaintedThing.PlaceOf(picture);
        shown = new StandingPicture { Id = picture, CatchesPointer = false };
        return new SceneObject(picture[(picture.LastIndexOf('/') + 1)..], shown).Size(width, painted.IsEmpty ? width : width * painted.Height / painted.Width);
    }

    private static void DrawRipple(SKCanvas canvas, SKSize size)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = SKColor.Parse("#FFD0C0").WithAlpha(0xB0) };
        canvas.DrawOval(size.Width / 2, size.Height / 2, (size.Width / 2) - 2, (size.Height / 2) - 2, line);
    }

    private static void DrawCloud(SKCanvas canvas, SKSize size, bool isLeft)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        using var tail = new SKPathBuilder();
        var (x, side) = isLeft ? (size.Width, -1) : (0, 1);
        tail.AddPoly([new(x, size.Height), new(x + (side * 18), size.Height - 14), new(x + (side * 5), size.Height - 22)], true);
        using var outline = tail.Detach();
        canvas.DrawPath(outline, paint);
        canvas.DrawRoundRect(2, 0, size.Width - 4, size.Height - 7, 19, 19, paint);
    }
}
