/*
 * Shows all gains in one picture and then sends home those that are passing. Appear sorts them,
 * gives each a place and builds a Piece for it; Move lets the pieces fly out of the middle by age,
 * sets off the burst once and answers by itself after a while. Answer, by tap or by time, starts
 * the flights home and clears the stage. From then on _left holds the moment of leaving, and Move
 * only waits for the end.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Many things at once are one picture: the most valuable heap in the middle, all others around it. What waits stays behind.</summary>
/// <param name="title">Whose gains they are.</param>
internal sealed class AllTogether(RewardStage stage, IReadOnlyList<Gain> gains, string title, string words) : RewardAct(stage)
{
    private const float FirstFlies = 0.15f;
    private const float BetweenTwo = 0.045f;
    private const float SecondsOfFlight = 0.38f;
    private const float HeroLands = 0.75f;
    private const float Counts = 0.8f;
    private const float SecondsOfCount = 0.4f;
    private const float GoHomeAfter = 2.1f;
    private const float SecondsToRead = 0.5f;
    private const float End = 0.6f;

    private const float HeroY = 470;
    private const float HalfThing = 69;

    /// <summary>From the light's middle and the window's upper edge, the nearest to the hero first.</summary>
    private static readonly Vector2[] Tall =
    [
        new(0, 196), new(-228, 208), new(228, 208), new(-276, 384), new(276, 384), new(-276, 566), new(276, 566), new(0, 768), new(-234, 742), new(234, 742), new(-122, 912), new(122, 912),
    ];

    /// <summary>
    /// Read by index without the hero: gain i gets place i - 1. The order decides which gains lie
    /// nearest, and Appear counts on the length for what it hides.
    /// </summary>
    private static readonly Vector2[] Wide =
    [
        new(-391, 383), new(391, 383), new(-391, 660), new(391, 660), new(-616, 516), new(616, 516), new(-660, 285), new(660, 285), new(-660, 770), new(660, 770), new(-866, 520), new(866, 520),
    ];

    /// <summary>In the last row one stands alone in the middle, a little lower than two.</summary>
    private static readonly Vector2 Last = new(0, 934);

    /// <summary>
    /// The smallest y in Tall. Under moves what lies there by the full amount and what lies at
    /// TitleY not at all.
    /// </summary>
    private const float HighestY = 196;
    private const float TitleY = 1078;

    private static readonly SoundSource Run = new("run");
    private static readonly SoundSource Reward = new("reward");

    private readonly List<Piece> _pieces = [];
    private Label? _title;
    private Vector2 _middle;
    /// <summary>
    /// Endless means not yet leaving, so each comparison with Age fails until Answer sets it.
    /// </summary>
    private double _left = double.PositiveInfinity;
    private bool _hasLanded;

    protected override double EarliestTap => Counts;

    /// <summary>Gems, or else the largest amount of what is seldom.</summary>
    internal static int RankOf(Item item) => GameManager.Items.GetCurrencyOfItem(item.Id)?.Type switch
    {
        CurrencyType.Premium => 0,
        CurrencyType.Watts or CurrencyType.Basic => 3,
        _ when item.Type is ItemType.Trophy or ItemType.Avatar => 1,
        _ => item.Target is TargetPlace.Unknown or TargetPlace.BigBang or TargetPlace.Mine ? 2 : 4,
    };

    public override void PlaceAgain()
    {
        // After leaving, the stage is cleared and the gains are on their way; they must not be
        // laid out again.
        if (Age < _left)
            base.PlaceAgain();
    }

    protected override void Appear()
    {
        // Pieces left from an earlier layout would be moved and sent home a second time.
        _pieces.Clear();
        if (!_hasLanded)
            Run.Play();
        Stage.IsCrowded = true;
        Stage.MoveGlow(Stage.At(0, HeroY), 1.3f);
        Stage.Glow.Shine(RewardGlow.Hue.Gold);
        _middle = Stage.At(0, Under(HeroY));
        // Only the places really used must fit beside the middle: with seven gains the widest is
        // 616, so 616 + 69 = 685 must be less than _middle.X.
        var isWide = Screen.Size.X > 1400 && Wide.Take(gains.Count - 1).All(at => Math.Abs(at.X) + HalfThing < _middle.X);
        var places = isWide ? Wide : Tall;
        // What is closed comes last whatever its worth; then the lower rank wins, then the larger
        // amount. The first becomes the hero.
        var sorted = gains.OrderBy(static gain => gain.Kind == GainKind.Closed).ThenBy(static gain => RankOf(gain.Item)).ThenByDescending(static gain => gain.Item.Amount).ToArray();
        for (var i = 0; i < Math.Min(sorted.Length, places.Length + 1); i++)
        {
            var isHero = i == 0;
            // Twelve gains are a hero and eleven others, so in Tall the eleventh would stand alone
            // on the left of the last row; it gets the middle instead.
            var at = isHero ? default : places == Tall && i == Tall.Length - 1 && sorted.Length == Tall.Length ? Last : places[i - 1];
            var place = isHero ? _middle : Stage.At(at.X, Under(at.Y));
            // Those who find no place leave the last one to their number.
            var hidden = i == places.Length && sorted.Length > places.Length + 1 ? sorted.Length - places.Length : 0;
            _pieces.Add(new Piece(sorted[i], place, isHero, hidden, places.Length - i));
        }

        // The outermost lie below, and the hero before all.
        for (var i = _pieces.Count - 1; i >= 0; i--)
            Stage.Props.Add(_pieces[i].Thing);
        var label = new SceneObject("Title", _title = new Label(title, Look.Title with { Size = 78, Outline = 10, Shadow = 5, SmallestSize = 30 }));
        var line = new SceneObject("Line", new Label(words, Stage.Words.Style));
        Stage.Props.Add(label);
        Stage.Props.Add(line);
        Stage.PutBelow(label, 690, 100, TitleY);
        Stage.PutBelow(line, 660, 44, 1142);
    }

    /// <summary>Where the bar hangs lower, those below it move closer together.</summary>
    private static float Under(float y) => y + (RootCanvasBehaviour.Lowered * Math.Clamp((TitleY - y) / (TitleY - HighestY), 0, 1));

    protected override void Move(float age)
    {
        if (Age >= _left)
        {
            IsOver = Age >= _left + End;
            return;
        }

        foreach (var piece in _pieces)
            piece.Move(_middle, age);
        SpringUp(_title!, age, 0.2f);
        // Stays true when the picture is laid out anew, so neither the burst nor the opening sound
        // comes again after landing.
        if (!_hasLanded && age >= HeroLands + 0.2f)
        {
            _hasLanded = true;
            Stage.Burst.Play(60, 1.15f, hasFlash: false);
            Reward.Play();
        }

        // More pieces give more time to read: three leave after 2.1 + 3 * 0.5 = 3.6 seconds.
        if (age >= GoHomeAfter + (SecondsToRead * _pieces.Count))
            Answer();
    }

    protected override void Answer()
    {
        // A tap and the time limit both lead here; only the first may send the gains home.
        if (Age >= _left)
            return;
        _left = Age;
        // The index counts only the passing ones, so those left out make no gap in the delays.
        foreach (var (index, piece) in _pieces.Where(static piece => piece.Gain.Kind == GainKind.Passing).Index())
            FlightHome.Begin(piece.Gain, Stage.OnPicture(piece.Place), new FlightHome.Way(piece.Size, Delay: 0.03f * index, Tone: index));
        // Those behind the +N have no piece to fly from and are only told. The one that carries
        // the number flies like the others.
        foreach (var unseen in gains.Where(gain => gain.Kind == GainKind.Passing && !_pieces.Exists(piece => piece.Gain == gain)))
            FlightHome.Tell(unseen);
        Stage.Clear();
    }

    /// <summary>
    /// One gain in the picture, or the number of those without a place. Its constructor builds the
    /// scene objects, and Move then sets everything from the age alone. Either _great or _amount is
    /// set, or neither when it shows only a number.
    /// </summary>
    private sealed class Piece
    {
        private readonly float _from;
        private readonly Label? _amount;
        private readonly GoldenText? _great;
        private int _told = -1;

        public Piece(Gain gain, Vector2 place, bool isHero, int hidden, int order)
        {
            (Gain, Place, Size) = (gain, place, isHero ? 440 : 2 * HalfThing);
            // The order is highest for the places nearest to the hero, so the outermost start
            // first: order 0 at 0.15 seconds, order 11 at 0.15 + 0.036 * 11 = 0.546.
            _from = isHero ? HeroLands : FirstFlies + (BetweenTwo * order * 0.8f);
            Thing = new SceneObject(gain.Item.GetName());
            RewardStage.Put(Thing, 10, 10, place);
            if (hidden > 0)
            {
                Thing.Add(new SceneObject("More", new Label($"+{hidden}", Look.Floating with { Size = 64, Outline = 8 })).Size(160, 90).At(Anchor.Center));
                return;
            }

            Thing.Add(new SceneObject("Heap", new RewardHeap(gain.Item.Graphic, gain.Item.Amount) { CatchesPointer = false }).Size(Size, Size).At(Anchor.Center));
            if (gain.Kind == GainKind.Closed)
                Thing.Add(new SceneObject("Waits", new Drawing(DrawDots) { CatchesPointer = false }).Size(Size * 1.26f, Size * 1.26f).At(Anchor.Center));
            if (gain.Kind == GainKind.First)
                Thing.Add(Look.Badge(GameManager.Language.Get("REWARD_NEW"), Look.RedBadge, "New", 20).At(Anchor.Center, 0, Size * 0.38f));
            if (isHero)
                Thing.Add(new SceneObject("Amount", _great = new GoldenText { Size = 78, CatchesPointer = false }).Size(420, 110).At(Anchor.Center, 0, -Size * 0.42f));
            else
            {
                _amount = new Label("", Look.Floating with { Size = 34, Outline = 6, Shadow = 3, Color = SKColors.White });
                Thing.Add(new SceneObject("Amount", _amount).Size(200, 44).At(Anchor.Center, 0, -Size * 0.62f));
            }
        }

        public Gain Gain { get; }

        public Vector2 Place { get; }

        public float Size { get; }

        public SceneObject Thing { get; }

        public void Move(Vector2 middle, float age)
        {
            var share = Between(age, _from, SecondsOfFlight);
            // Slows towards the end: at half the time, three quarters of the way are done.
            var way = 1 - ((1 - share) * (1 - share));
            // All but the hero hop by up to 10 when the burst goes off.
            var jump = _great == null ? 10 * MathF.Sin(MathF.PI * Between(age, HeroLands + 0.2f, 0.2f)) : 0;
            var place = Vector2.Lerp(middle, Place, way);
            // Place counts downwards and the box upwards, so y changes its sign.
            Thing.Box.Position = new Vector2(place.X, -place.Y + jump);
            Thing.Box.Scale = new Vector2(LateBirth(share));
            Thing.SetActive(share > 0);
            Tell(Between(age, Counts, SecondsOfCount));
        }

        private void Tell(float share)
        {
            // Counts up in twelve steps and touches the text only when the step changes. With a
            // share of 0.4 it is step 4, and 50 shows as 17. The first step already shows 1, never
            // 0.
            var step = (int)(share * 12);
            if (step == _told)
                return;
            _told = step;
            var isBalance = GameManager.Items.GetCurrencyOfItem(Gain.Item.Id)?.Type is CurrencyType.Basic or CurrencyType.Watts;
            var text = (isBalance ? "" : "x") + StringFormat.FormatCurrency(Math.Max(1, Math.Round(Gain.Item.Amount * step / 12)));
            _great?.Text = text;
            _amount?.Text = text;
        }

        private static void DrawDots(Painter painter, SKRect bounds)
        {
            const int dots = 30;
            for (var i = 0; i < dots; i++)
            {
                // One dot every 12 degrees; the ring is 4 smaller than the bounds, so dots of
                // radius 2.6 stay inside.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / dots);
                painter.Circle(bounds.MidX + (cos * ((bounds.Width / 2) - 4)), bounds.MidY + (sin * ((bounds.Height / 2) - 4)), 2.6f, SKColor.Parse("#FFF6D0").WithAlpha(0xE0));
            }
        }
    }
}
