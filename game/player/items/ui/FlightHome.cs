using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What the player got flies to where he will find it: to its balance, or to the place from which everything else is opened. It is his
/// from the start; only the balance waits with telling it until it has arrived.
/// </summary>
internal sealed class FlightHome : Component
{
    private const float BetweenPieces = 0.035f;
    private const float LandingSize = 46;
    private const int ClicksOfOneFlight = 5;
    private const float SecondsOfAmount = 0.6f;

    private static readonly PerGame<double[]> Flying = new(static () => new double[Enum.GetValues<CurrencyType>().Length + 1]);
    private static readonly SoundSource[] Clicks =
        [.. Enumerable.Range(0, ClicksOfOneFlight).Select(static step => new SoundSource("click 1") { Volume = 0.5f, Pitch = Melody.Climb(step + 1) })];

    private static FlightHome? _instance;

    /// <summary>What each balance has not told yet.</summary>
    private static double[] InTheAir => Flying.Value;

    /// <summary>Lies above everything that things fly over, even the top bar.</summary>
    public static SceneObject Create() => new SceneObject("Flights Home", new Canvas(), new FlightHome()).Fill();

    /// <summary>So much of a balance has not been told yet.</summary>
    public static double Untold(CurrencyType type) => InTheAir[(int)type];

    /// <summary>The balance waits for what it has not told yet. Answers how much that is.</summary>
    public static double Hold(Item item, double amount)
    {
        if (_instance is not { IsRunning: true } || GameManager.Items.GetCurrencyOfItem(item.Id) is not { } currency)
            return 0;
        var told = TopBarBehaviour.ToldOf(currency.Type);
        if (double.IsNaN(told))
            return 0;
        var held = Math.Clamp(currency.Amount - InTheAir[(int)currency.Type] - told, 0, amount);
        InTheAir[(int)currency.Type] += held;
        return held;
    }

    /// <summary>It doesn't have to fly.</summary>
    public static void Tell(Gain gain) => Tell(gain.Item, gain.Untold);

    public static void Begin(Gain gain, Vector2 from, Way way)
    {
        var item = gain.Item;
        if (_instance is not { IsRunning: true } flights || (!way.IsSeenBefore && TopBarBehaviour.HomeOf(item) == null))
        {
            Tell(gain);
            return;
        }

        var share = gain.Untold / way.Pieces;
        for (var i = 0; i < way.Pieces; i++)
        {
            var number = i;
            // Fanned out, so that each can be seen.
            var side = way.Pieces == 1 ? 0 : (i % 2 == 0 ? 1 : -1) * way.Spread * ((i % 5) + 1) / 5f;
            var start = from + (way.Pieces == 1 ? Vector2.Zero : new Vector2(side * 0.3f, (i * 7 % 5) * way.Spread / 14));
            var flight = new Flight(item.Graphic, start, () => TopBarBehaviour.HomeOf(item), way.Size, side) { CatchesPointer = false };
            flights.SceneObject.Add(new SceneObject("Flight", flight).Fill().Hidden());
            flight.Begin(way, way.Delay + (BetweenPieces * way.Rhythm * i), () =>
            {
                Tell(item, share);
                if (flight.Home is not { } home)
                    return;
                flights.Land(home, number, way);
                if (way.TellsAmount && number == 0)
                    flights.Write(home, item.Amount);
            });
        }

        Screen.ShowEveryPicture(way.Delay + way.Seconds + (BetweenPieces * way.Rhythm * way.Pieces) + 0.4);
    }

    /// <summary>Something that is no item flies to a place of a screen.</summary>
    public static void Begin(string picture, Vector2 from, Box to, Way way, Action land)
    {
        if (_instance is not { IsRunning: true } flights)
        {
            land();
            return;
        }

        var flight = new Flight(picture, from, () => to, way.Size, way.Spread) { CatchesPointer = false };
        flights.SceneObject.Add(new SceneObject("Flight", flight).Fill().Hidden());
        flight.Begin(way, way.Delay, land);
        Screen.ShowEveryPicture(way.Delay + way.Seconds + 0.4);
    }

    protected override void OnCreate() => _instance = this;

    /// <summary>Whoever is cut off in the air has lost nothing.</summary>
    protected override void OnDisable() => Array.Clear(InTheAir);

    private static void Tell(Item item, double amount)
    {
        if (amount <= 0 || GameManager.Items.GetCurrencyOfItem(item.Id)?.Type is not { } type)
            return;
        // Parts of a sum miss the whole by a hair.
        var left = InTheAir[(int)type] - amount;
        InTheAir[(int)type] = left > amount * 1e-6 ? left : 0;
    }

    private void Land(Box home, int number, Way way)
    {
        home.SceneObject.Get<Bounce>()?.Play(0.33f);
        if (number < ClicksOfOneFlight)
            Clicks[Math.Min(ClicksOfOneFlight - 1, number + way.Tone)].Play();
        if (number > 0)
            return;
        var burst = new RewardBurst { CatchesPointer = false };
        var place = new SceneObject("Landing", burst).Size(150, 150).At(Anchor.Center);
        SceneObject.Add(place);
        place.Box.WorldPosition = home.WorldCenter;
        burst.Play(9, 0.15f, hasFlash: false);
        RoutineInvoker.RunAfterSeconds(1.2, place.Destroy);
    }

    private void Write(Box home, double amount)
    {
        var text = new SceneObject("Gained",
            new Label("+" + StringFormat.FormatCurrency(amount), Look.Floating with { Size = 26, Outline = 5, Shadow = 2 }), new Beside(home)).Size(160, 36).At(Anchor.Center);
        SceneObject.Add(text);
        RoutineInvoker.RunAfterSeconds(SecondsOfAmount, text.Destroy);
    }

    /// <summary>Keeps to the side on which the window's middle lies: its edge would cut what is written there.</summary>
    private sealed class Beside(Box home) : Component
    {
        protected override void OnEnable() => OnLateUpdate();

        protected override void OnLateUpdate()
        {
            var at = home.WorldCenter;
            Box.WorldPosition = at + new Vector2(Math.Min(34, Screen.Size.X - 80 - at.X), at.Y < Screen.Size.Y / 2 ? 52 : -52);
        }
    }

    /// <param name="Size">At which it leaves its place.</param>
    /// <param name="Spread">How far apart several pieces fly.</param>
    /// <param name="Rhythm">Between the pieces; 1 is the usual.</param>
    /// <param name="IsSeenBefore">It stands in its place until it leaves.</param>
    /// <param name="Tone">Steps by which its landing sounds higher.</param>
    internal sealed record Way(float Size, float Seconds = 0.42f, float Delay = 0, int Pieces = 1, float Spread = 110, float Rhythm = 1,
        bool TellsAmount = false, bool IsSeenBefore = false, int Tone = 0);

    /// <summary>One piece in its curve, with a tail of light.</summary>
    private sealed class Flight(string picture, Vector2 from, Func<Box?> findHome, float size, float side) : Graphic
    {
        private const int Dots = 16;
        private const float DotEvery = 0.016f;
        private static readonly SKColor Trail = SKColor.Parse("#FFE9A8");

        private float _share;
        private Vector2 _to;

        /// <summary>Asked for when it leaves: menus come and go meanwhile.</summary>
        public Box? Home { get; private set; }

        public void Begin(Way way, float delay, Action land)
        {
            _to = from;
            SceneObject.SetActive(way.IsSeenBefore);
            _ = PictureStore.Current.PreloadAsync([picture], 128);
            var owner = SceneObject.Parent!.Get<FlightHome>()!;
            new TweenFloat(share =>
            {
                if (share <= 0)
                    return;
                if (_share == 0)
                    _to = (Home = findHome())?.WorldCenter ?? from;
                SceneObject.SetActive(true);

                _share = Math.Clamp(share, 0, 1);
                MarkDirty();
            }, 0, 1)
            {
                Creator = owner, Time = way.Seconds, Delay = delay, UnscaledTime = true,
                OnFinished = () =>
                {
                    SceneObject.Destroy();
                    land();
                },
            }.Play();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            var opacity = painter.Opacity;
            for (var i = Dots; i > 0; i--)
            {
                var at = _share - (i * DotEvery);
                if (at <= 0)
                    continue;
                painter.Opacity = opacity * 0.5f * (1 - (i / (float)Dots));
                var radius = MathF.Round(Math.Min(SizeAt(at) * 0.3f, 34) / 4) * 4;
                var dot = PlaceAt(at, bounds);
                painter.Spark(SKRect.Create(dot.X - radius, dot.Y - radius, radius * 2, radius * 2), Trail);
            }

            painter.Opacity = opacity;
            var edge = SizeAt(_share);
            if (PictureStore.Current.Get(picture, edge > 160 ? 400 : 128) is not { } image)
                return;
            var place = PlaceAt(_share, bounds);
            painter.Picture(image, SKRect.Create(place.X - (edge / 2), place.Y - (edge / 2), edge, edge));
        }

        private float SizeAt(float share) => size + ((LandingSize - size) * share * share);

        /// <summary>Slow at first, in a bow to the side.</summary>
        private SKPoint PlaceAt(float share, SKRect bounds)
        {
            var at = share * share * (2 - share);
            var bow = Vector2.Lerp(from, _to, 0.45f) + new Vector2(side == 0 ? (_to.X < from.X ? 90 : -90) : side, 50);
            var place = Box.FromWorld(Vector2.Lerp(Vector2.Lerp(from, bow, at), Vector2.Lerp(bow, _to, at), at));
            return new SKPoint(place.X, bounds.Height - place.Y);
        }
    }
}
