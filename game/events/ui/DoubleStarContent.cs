/*
 * Shows an event that raises experience as a star above a lake, with the bonus written over the
 * scene. Setup turns the event's modifier into the texts and into the lake's Brightness, which
 * decides how strongly the star's mirror image shows. StarLake marks itself for redrawing when its
 * pace is due, and Draw paints sky and star, then their reflection in shifted strips, the
 * shoreline and the glints. Every movement is computed from the unscaled clock, so no position is
 * kept between drawings.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>A star, its reflection, and what they bring together.</summary>
public sealed class DoubleStarContent : EventPopupComponent
{
    private static readonly SKColor Gold = SKColor.Parse("#FFE08A");

    private readonly Label _percent = new("", Look.Title with { Size = 88, Color = Gold, Outline = 7, Shadow = 4, SmallestSize = 30 });
    private readonly Label _brings = new("", Look.Heading with { Size = 25, Align = TextAlign.Center, Outline = 3, SmallestSize = 18 });
    private readonly Label _says = new("", Look.Body with { Size = 21, Align = TextAlign.Center, Outline = 2 });
    private readonly StarLake _lake = new() { CatchesPointer = false };

    public static SceneObject Create()
    {
        var content = new DoubleStarContent();
        return new SceneObject("Double Star", content)
        {
            new SceneObject("Lake", content._lake).Fill(),
            new SceneObject("Experience", content._percent).FillBottom(104, 148),
            new SceneObject("Meaning", content._brings).FillBottom(40, 102, 24, 24),
            new SceneObject("Says", content._says).FillBottom(36, 64, 24, 24),
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        var share = Event?.ExperienceEvent?.Modifier ?? 0;
        // Until it begins there is only one.
        var isActive = Event?.IsActive == true;
        // Zero leaves the mirrored star out of the drawing. In a running event a share of 0.1 is
        // lifted to 0.25, so the star stays visible, and a share of 2 is cut to 1, so the alphas
        // that Draw derives from it fit in a byte.
        _lake.Brightness = isActive ? (float)Math.Clamp(share, 0.25, 1) : 0;
        _percent.Color = isActive ? Gold : Look.Body.Color;
        _percent.Text = "+" + StringFormatter.FormatToPercents(share);
        // At the highest level the ranking text wins over any share. Otherwise 1 has a text
        // without a number, and 0.5 is passed to the other text as 50.
        _brings.Text = GameManager.Player.IsMaxLevelReached() ? GameManager.Language.Get("EXPERIENCE_FOR_RANKINGS")
            : share == 1 ? GameManager.Language.Get("EVENT_DOUBLE_STAR_TWICE") : GameManager.Language.Get("EVENT_DOUBLE_STAR_MORE", Math.Round(share * 100));
        _says.Text = GameManager.Language.Get(Event?.Data.CloudTag ?? "");
    }
}

/// <summary>The sky, and below it the same upside down, in strips that the waves move.</summary>
internal sealed class StarLake : Graphic
{
    private const float Top = 106;
    private const float Shore = Top + 490;
    private const float Star = 250;
    private const float StarY = Top + 224;
    private const float Float = 10;
    private const double SecondsOfFloat = 5;

    /// <summary>The farthest that a wave moves a strip of the lake.</summary>
    private const float Farthest = 14;
    private const float Speed = 12;

    private static readonly SKColor Dusk = SKColor.Parse("#2A1A6E");
    private static readonly SKColor Deep = SKColor.Parse("#190F48");
    private static readonly SKColor Shine = SKColor.Parse("#FFD86A");
    private static readonly PictureStyle FromSideToSide = new() { KeepsAspect = false };
    private static readonly PanelStyle Ground = new() { Fill = Dusk, FillBottom = Deep };
    private static readonly PanelStyle Veil = new() { Fill = Dusk.WithAlpha(0x30), FillBottom = Deep };

    private Pace _pace = new(8);

    /// <summary>Of the star in the water: it is as bright as what it adds.</summary>
    public float Brightness { get; set; } = 1;

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var (left, top, width) = (bounds.Left, bounds.Top, bounds.Width);
        painter.Panel(bounds, Ground);
        var height = Shore - Top;
        // The remainder is taken in double before the cast, so a long running time doesn't make
        // the swing coarse. After 1.25 of the 5 seconds the sine is 1 and the star stands 10
        // higher.
        var floats = Float * MathF.Sin((float)(Time.UnscaledNow / SecondsOfFloat % 1 * Math.Tau));
        painter.Picture(Get("star-sky", width), SKRect.Create(left, top + Top, width, height), FromSideToSide);
        painter.Picture(Get("star", Star), SKRect.Create(bounds.MidX - (Star / 2), top + StarY - (Star / 2) - floats, Star, Star));

        // The picture reaches 14 past both sides, so a shifted strip bares no edge: the lake's
        // largest shift is (3 + 4) * 1.7 = 11.9.
        var below = SKRect.Create(left - Farthest, top + Shore, width + (2 * Farthest), height * (1 + (Farthest / 360)));
        // Mirrors the star at the shore: its centre is 330 - 106 = 224 below the top of the sky,
        // so the image lies 490 - 224 = 266 below the shore. The float is added here and
        // subtracted above, so both move apart and together.
        var star = SKRect.Create(bounds.MidX - (Star / 2), below.Top + height - (StarY - Top) - (Star / 2) + floats, Star, Star);
        var (lake, hero) = (Get("star-lake", width), Get("star-below", Star));
        var shine = new PictureStyle { Tint = SKColors.White.WithAlpha((byte)(Brightness * 235)) };
        var wander = (float)(Time.UnscaledNow * Speed % 1000);
        Strips(lake, below, 1, 3);
        // The farther down, the more of the lake is night. The star shines through it.
        painter.Panel(SKRect.Create(bounds.Left, below.Top, bounds.Width, height), Veil);
        if (Brightness > 0)
        {
            painter.Spark(SKRect.Inflate(star, 70, 70), Shine.WithAlpha((byte)(0x50 * Brightness)));
            Strips(hero, star, 1.6f, 2);
        }

        painter.Fill(new SKRect(bounds.Left, below.Top - 1.5f, bounds.Right, below.Top + 1.5f), SKColor.Parse("#FFE9D0").WithAlpha(0xE0));
        Glints(painter, bounds.MidX, below.Top);

        // Two waves of different length move them, farther the nearer they are to who looks.
        void Strips(SKImage? picture, SKRect place, float reach, float strip)
        {
            var end = Math.Min(place.Bottom, below.Top + height);
            // Each pass draws the whole picture, clipped to one strip. The last strip is cut at
            // the end, which for the lake is 490 below the shore although its picture is a little
            // taller.
            for (var y = MathF.Floor(place.Top); y < end; y += strip)
            {
                // The waves run in opposite directions, about 57 and 146 units long. The depth
                // factor grows from 0.3 at the shore to 1.7 at the lower end.
                var shift = ((MathF.Sin((y + wander) * 0.11f) * 3) + (MathF.Sin((y - (wander * 0.6f)) * 0.043f) * 4)) * (0.3f + ((y - below.Top) / height * 1.4f)) * reach;
                using (painter.Clip(new SKRect(bounds.Left, y, bounds.Right, Math.Min(y + strip, end))))
                    painter.Picture(picture, SKRect.Create(place.Left + shift, place.Top, place.Width, place.Height), picture == hero ? shine : FromSideToSide);
            }
        }

        SKImage? Get(string name, float size) => PictureStore.Current.Get("things/events/" + name, size * painter.Scale);
    }

    private static void Glints(Painter painter, float middle, float shore)
    {
        for (var i = 0; i < 34; i++)
        {
            // A glint lives between 2.5 and 4.5 seconds, depending on its index; the added offset
            // keeps them from starting together.
            var life = (Time.UnscaledNow / (2.5 + (i * 0.618 % 1 * 2))) + (i * 0.37);
            // The round changes just when the age returns to 0. The alpha is 0 there, so the jump
            // to a new place isn't seen.
            var (age, round) = ((float)(life % 1), (int)(life % 991));
            var y = shore + 8 + (((i * 0.618f) + (round * 0.271f)) % 1 * 340);
            // The spread widens with depth, from 152 at 8 below the shore to nearly 662 at 348.
            var x = middle + (((((i * 0.414f) + (round * 0.733f)) % 1) - 0.5f) * (140 + ((y - shore) * 1.5f)));
            var length = 10 + (i * 7 % 26);
            painter.Fill(SKRect.Create(x, y, length, 3), SKColor.Parse("#FFE9B8").WithAlpha((byte)(200 * MathF.Sin(age * MathF.PI))), 1.5f);
        }
    }
}
