using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Heaven: all that the player has built looks up to one light. In a wide window the places stand on three levels around it, in a tall one
/// in two columns below it.
/// </summary>
internal sealed class HeavenView(Func<HeavenPlace[]> makePlaces) : Component
{
    private const float LeastWide = 1300;

    /// <summary>The window for which the wide places are made. In larger ones they stand further apart, but not for ever.</summary>
    private const float DesignedWidth = 2276;
    private const float FurthestApart = 1.3f;
    private const float Smallest = 0.72f;

    /// <summary>Where the light stands, and where the painted sky has the middle of its rays and its horizon.</summary>
    private const float SoulInWide = 335;
    private const float SoulInTall = 235;
    private const float RaysMiddle = 352;
    private const float Horizon = 832;
    private const float HorizonInTall = 825;

    private const float SecondsToGlide = 0.25f;
    private const float ScaleBesideScreen = 0.82f;

    /// <summary>From the soul to the outer edge of the last cloud.</summary>
    private const float Reach = 1050;

    private static readonly PerGame<double> Opened = new(static () => double.NegativeInfinity);
    private static readonly SoundSource Opens = new("heaven opens");

    private readonly SceneObject _sky = new("Sky");

    /// <summary>Everything but the sky, seen from the soul.</summary>
    private readonly SceneObject _stage = new SceneObject("Stage").Size(0, 0);

    private Vector2 _window;
    private float _aside;

    /// <summary>Seconds since it was entered.</summary>
    public static float Age => (float)(Time.UnscaledNow - Opened.Value);

    private bool IsWide => _window.X >= LeastWide;

    protected override void OnStart()
    {
        Opened.Value = Time.UnscaledNow;
        Opens.Play();
        SceneObject.Add(new SceneObject("Mist", new Panel(SKColor.Parse("#DCC4F6")) { CatchesPointer = false }).Fill());
        SceneObject.Add(_sky.Fill());
        SceneObject.Add(_stage);
        Fit();
    }

    protected override void OnUpdate()
    {
        if (Box.ActualSize != _window)
            Fit();
        Glide();
    }

    private void Fit()
    {
        _window = Box.ActualSize;
        var soul = IsWide ? SoulInWide : SoulInTall;
        // The rays of the painted sky come from the soul, whatever the window's shape.
        var scale = IsWide
            ? Math.Max((_window.Y - soul) / (WorldPlace.Height - RaysMiddle), _window.X / WorldPlace.Width)
            : (HorizonInTall - soul) / (Horizon - RaysMiddle) * _window.Y / WorldPlace.Height;
        _sky.DestroyChildren();
        // So wide that it can glide aside.
        _sky.Add(new SceneObject("Back",
            new WorldSheet("worlds/heaven/back", new WorldPlace(_window.X / 2, scale, (RaysMiddle * scale) - soul)) { CatchesPointer = false })
            .Fill(0, 0, (Screen.FreeWidth - _window.X) / 2, 0));

        _stage.DestroyChildren();
        var places = makePlaces();
        var apart = Math.Clamp(_window.X / DesignedWidth, 0, FurthestApart);
        // Whatever is higher than a phone has more air between the places.
        var down = IsWide ? 1 : _window.Y / WorldPlace.Height;
        var made = Array.ConvertAll(places, place =>
        {
            var spot = IsWide ? place.Wide : place.Tall;
            var foot = new Vector2(spot.X * (IsWide ? apart : 1), (spot.Y * down) - soul);
            return (Place: place, Foot: foot, Size: spot.Size * (IsWide ? Math.Clamp(apart, Smallest, 1) : 1));
        });
        foreach (var (place, foot, size) in made.Skip(1))
            _stage.Add(new SceneObject("Way", new WayOfLight(place, foot - new Vector2(0, 60 * size), made[0].Foot + new Vector2(0, 40)) { CatchesPointer = false }).Size(0, 0));
        foreach (var (place, foot, size) in made)
            _stage.Add(place.Create(foot, size));
        for (var i = 0; i < 3; i++)
            _stage.Add(Dove.Create(i, IsWide ? 1.5f : 0.8f));
        MoveAside(_aside);
    }

    /// <summary>In a wide window it makes way for the column in which a screen opens.</summary>
    private void Glide()
    {
        var step = (float)Time.Delta / SecondsToGlide;
        var aside = Math.Clamp(_aside + (RootCanvasBehaviour.IsColumn && GameMaster.PopupManager.GetCurrentPopup<PopableObject>() != null ? step : -step), 0, 1);
        if (aside != _aside || Age < 1.2f)
            MoveAside(aside);
    }

    private void MoveAside(float share)
    {
        _aside = share;
        var at = Curves.EaseInOut(share);
        var way = MathF.Round((_window.X - Screen.FreeWidth) / 2 * at);
        // We have just come up: the sky is still sinking into its place.
        var sinking = 120 * (1 - Curves.EaseOut(Math.Clamp(Age, 0, 1)));
        _sky.Box.Position = new Vector2(-way, MathF.Round(sinking));
        _stage.At(Anchor.Top, -way, -(IsWide ? SoulInWide : SoulInTall));
        var beside = Math.Min(ScaleBesideScreen, Screen.FreeWidth / 2 / (Reach * Math.Clamp(_window.X / DesignedWidth, Smallest, FurthestApart)));
        _stage.Box.Scale = new Vector2(1 - ((1 - beside) * at));
    }

    /// <summary>
    /// Sparks that rise from a place to the soul. Where something can be fetched there are more of them, and golden: one sees from afar where
    /// to go.
    /// </summary>
    private sealed class WayOfLight(HeavenPlace place, Vector2 from, Vector2 to) : Graphic
    {
        private const int Sparks = 17;
        private const int SparksOfNews = 51;
        private const int PicturesPerSecond = 12;

        private static readonly SKColor Gold = SKColor.Parse("#FFD98A");

        private Liveliness _flow = new(PicturesPerSecond);

        /// <summary>Seconds for which they have flowed.</summary>
        private double _time = 100;

        protected override void OnUpdate()
        {
            if (place.IsLocked || GameMaster.PopupManager.IsAnythingOpened() || !_flow.IsDue(out var strength))
                return;
            _time += strength / PicturesPerSecond;
            MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (place.IsLocked || Age < 1)
                return;
            var hasNews = place.HasNews;
            var turn = new Vector2(from.X * 0.42f, from.Y);
            for (var i = 0; i < (hasNews ? SparksOfNews : Sparks); i++)
            {
                var way = (float)(((_time / (15 + (9 * (i * 0.414 % 1)))) + (i * 0.618)) % 1);
                var at = Vector2.Lerp(Vector2.Lerp(from, turn, way), Vector2.Lerp(turn, to, way), way);
                var spread = 26 * (1 - (0.6f * way));
                var (x, y) = (bounds.MidX + at.X + (spread * MathF.Sin(i * 2.4f)), bounds.MidY + at.Y + (spread * MathF.Cos(i * 1.7f)));
                var light = MathF.Sin(way * MathF.PI) * (0.7f + (0.3f * MathF.Sin((way * 60) + i)));
                Sparkle.Glint(painter, x, y, (3 + (6 * way) + (4 * (i * 0.236f % 1))) * light, hasNews && i % 4 != 0 ? Gold : SKColors.White);
            }
        }
    }

    /// <summary>A white bird that has its home up here.</summary>
    private sealed class Dove(int number, float reach) : Component
    {
        private static readonly Vector2[] Homes = [new(-210, -60), new(-160, 20), new(230, -30)];

        private const int PicturesPerSecond = 12;

        private Liveliness _flight = new(PicturesPerSecond);

        /// <summary>Seconds for which it has flown.</summary>
        private double _time;

        public static SceneObject Create(int number, float reach) =>
            new SceneObject("Dove", new Picture("worlds/heaven/dove") { CatchesPointer = false }, new Dove(number, reach)).Size(48 * reach, 38 * reach).At(Anchor.Center);

        protected override void OnUpdate()
        {
            if (GameMaster.PopupManager.IsAnythingOpened() || !_flight.IsDue(out var strength))
                return;
            _time += strength / PicturesPerSecond;
            var angle = (float)(((_time / (24 + (5 * number))) + (number * 0.37)) % 1 * Math.Tau);
            var place = (Homes[number] * reach) + new Vector2(64 * reach * MathF.Sin(angle), 18 * reach * MathF.Sin(2 * angle));
            Box.Position = new Vector2(MathF.Round(place.X), -MathF.Round(place.Y));
            Box.Scale = new Vector2(MathF.Cos(angle) < 0 ? -1 : 1, 1);
        }
    }
}
