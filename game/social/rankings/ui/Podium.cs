using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Blocks cut out of the ground, on which the three best stand before the light. They come up one after another, and then the crown falls.
/// </summary>
internal sealed class Podium
{
    /// <summary>Of the turf, in which the blocks stand.</summary>
    private const float Ground = 30;

    private const float Blades = 18;
    private const float SecondsToRise = 0.35f;
    private const float SecondsToTurn = 0.3f;
    private const float SecondsOfSun = 0.6f;
    private const float SunRises = 60;
    private const float CrownAbove = 420;
    private const float Bob = 6;

    /// <summary>Above the turf, where nobody stands on it and the sun sleeps there.</summary>
    private const float FreeBlock = 152;

    /// <summary>Middle, height above the turf, and the picture with its own size.</summary>
    private static readonly (float X, float Top, string Picture, float Width, float Height)[] Blocks =
        [(0, 249, "block-1", 256, 337), (-232, 181, "block-2", 228, 267), (232, 143, "block-3", 228, 237)];

    private static readonly SoundSource[] Rises = [new("ground 3"), new("ground 2"), new("ground 1")];
    private static readonly SoundSource CrownFalls = new("reward");
    private static readonly SoundSource Turns = new("page");

    private readonly Stand[] _stands;
    private readonly SceneObject _crown;
    private readonly float _crownHeight;
    private readonly SceneObject? _lamp;
    private readonly float _lampHeight;
    private readonly Label _headline = new("", Look.Title with { Size = 38, SmallestSize = 22, Outline = 5 });
    private readonly Label _reason = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, MaxLines = 2, Outline = 4, Shadow = 2, SmallestSize = 18 });
    private readonly SceneObject _again;
    private readonly SceneObject _state;
    private readonly SceneObject _glass = WaitingGlass.Create(88).At(Anchor.Bottom, 0, Ground + Blocks[0].Top + 24).Hidden();
    private bool _isWaiting;

    /// <param name="land">What they stand in front of.</param>
    /// <param name="height">With the turf.</param>
    /// <param name="tops">What stands on the blocks, its foot at the lower edge.</param>
    /// <param name="crown">Its size, and how high it floats above the first block.</param>
    /// <param name="lamp">A sun or a moon behind the first, and how high its middle stands above the turf; none where fires burn.</param>
    /// <param name="clock">Says when it is counted again.</param>
    /// <param name="again">Asks for the ranking once more.</param>
    /// <param name="higher">How much the blocks rise above the usual: then they have room for a second line of a long name.</param>
    /// <param name="fires">What shines below those on the blocks. It lies behind all blocks, so that no light falls on words.</param>
    public Podium(PaintedLand land, float height, SceneObject[] tops, (float Size, float Above) crown, (SceneObject Sun, float Height)? lamp, Label clock, Action again, float higher = 0, SceneObject[]? fires = null)
    {
        _stands = [.. tops.Select((top, index) => new Stand(top, index, higher, fires?[index]))];
        _crownHeight = Ground + Blocks[0].Top + higher + crown.Above;
        _crown = new SceneObject("Crown", new Picture("crown") { CatchesPointer = false }, new Floating()).Size(crown.Size, crown.Size).At(Anchor.Bottom, 0, _crownHeight);
        _again = new SceneObject("Again", new ButtonLoader("RANKING_AGAIN", ButtonColor.Blue, again)).Size(220, 64).At(Anchor.Bottom, 0, Ground + 34).Hidden();
        _state = new SceneObject("State")
        {
            new Glow(SKColor.Parse("#FFE28C").WithAlpha(0xA0)).Create(300, LampLife.Breathes).At(Anchor.Bottom, 0, Ground + FreeBlock - 190),
            new SceneObject("Block", new Picture("things/rankings/block-1") { CatchesPointer = false }).Size(Blocks[0].Width, Blocks[0].Height).At(Anchor.Bottom, 0, Ground + FreeBlock - Blocks[0].Height),
            new SceneObject("Sleeping Sun", new PaintedThing { Id = "things/quiet/sun", CatchesPointer = false }).Size(1, 1).At(Anchor.Bottom, 0, Ground + FreeBlock + 108),
            new SceneObject("Headline", _headline).Size(640, 56).At(Anchor.Bottom, 0, Ground + FreeBlock + 288), new SceneObject("Reason", _reason).Size(560, 60).At(Anchor.Bottom, 0, Ground + FreeBlock + 240), _again,
        }.Fill().Hidden();
        Height = height;
        if (lamp is { } light)
            (_lamp, _lampHeight) = (light.Sun.At(Anchor.Bottom, 0, light.Height), light.Height);
        var scene = Scene = land.Place(_lamp);
        scene.Fill(0, 0, 0, Ground - 14);
        Object = new SceneObject("Podium", new Mask()) { scene };
        foreach (var stand in _stands)
            Object.Add(stand.Light);
        foreach (var stand in (ReadOnlySpan<Stand>)[_stands[1], _stands[2], _stands[0]])
            Object.Add(stand.Object);
        Object.Add(_crown);
        Object.Add(_state);
        Object.Add(_glass);
        Object.Add(new SceneObject("Turf", new Drawing(static (painter, bounds) => painter.Cached(nameof(Podium), bounds, DrawTurf)) { CatchesPointer = false }).FillBottom(Ground + Blades));
        Object.Add(RankingPieces.Clock(clock).At(Anchor.Bottom, 0, -2));
        Head = new RankingHead(Object, Height);
    }

    public RankingHead Head { get; }

    public SceneObject Object { get; }

    /// <summary>What lies behind the blocks.</summary>
    public SceneObject Scene { get; }

    private float Height { get; }

    /// <summary>Writes on one of the blocks.</summary>
    public void Write(int place, string name, string facts, string score, string sign, bool isOwn) => _stands[place].Write(name, facts, score, sign, isOwn);

    /// <summary>With nobody on them it says why.</summary>
    /// <param name="count">How many blocks stand there.</param>
    public void Show(int count, string headline = "", string reason = "", bool mayTryAgain = false)
    {
        foreach (var (index, stand) in _stands.Index())
        {
            stand.Object.SetActive(index < count);
            stand.IsTaken = true;
            stand.Light.SetActive(index < count);
        }

        _glass.SetActive(false);
        _crown.SetActive(count > 0);
        _lamp?.SetActive(count > 0);
        _state.SetActive(count == 0);
        (_headline.Text, _reason.Text) = (headline, reason);
        _again.SetActive(mayTryAgain);
    }

    /// <summary>The blocks are there at once; who stands on them, the server has still to say.</summary>
    public void Wait()
    {
        foreach (var stand in _stands)
        {
            stand.Object.SetActive(true);
            stand.IsTaken = false;
            stand.Object.Box.Position = stand.Light.Box.Position = Vector2.Zero;
        }

        _crown.SetActive(false);
        _state.SetActive(false);
        _lamp?.SetActive(true);
        _glass.SetActive(true);
        _isWaiting = true;
    }

    /// <summary>Third, second, first, and the crown. On blocks that stand already they only take their places.</summary>
    public void Arrive(Component owner)
    {
        if (!owner.IsRunning)
            return;
        var delay = 0f;
        if (_lamp != null && !_isWaiting)
            Move(owner, _lamp.Box, _lampHeight - SunRises, _lampHeight, 0, SecondsOfSun, null);
        var (wasWaiting, _) = (_isWaiting, _isWaiting = false);
        for (var i = _stands.Length - 1; i >= 0; i--)
        {
            if (!_stands[i].Object.IsActiveSelf)
                continue;
            if (wasWaiting)
                _stands[i].Take(owner, delay, Rises[i]);
            else
            {
                Move(owner, _stands[i].Object.Box, -Height, 0, delay, SecondsToRise, Rises[i]);
                Move(owner, _stands[i].Light.Box, -Height, 0, delay, SecondsToRise, null);
            }

            delay += SecondsToRise;
        }

        if (_crown.IsActiveSelf)
            Move(owner, _crown.Box, _crownHeight + CrownAbove, _crownHeight, delay, SecondsToRise, CrownFalls);
    }

    /// <summary>Another season comes from the side.</summary>
    /// <param name="from">1 is the right.</param>
    public void SlideIn(Component owner, int from)
    {
        Turns.Play();
        new TweenFloat(x => Object.Box.Position = Object.Box.Position with { X = x }, from * Screen.DesignSize.X, 0) { Creator = owner, Time = SecondsToTurn, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    private static void Move(Component owner, Box box, float from, float to, float delay, float seconds, SoundSource? sound)
    {
        box.Position = box.Position with { Y = from };
        new TweenFloat(height => box.Position = box.Position with { Y = height }, from, to)
        {
            Creator = owner, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => sound?.Play(),
        }.Play();
    }

    private static void DrawTurf(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Stratum.First };
        canvas.DrawRect(0, Blades + 12, size.Width, size.Height, paint);
        var chance = new Random(4);
        for (var x = -4f; x < size.Width + 4; x += 2.6f)
        {
            var (lean, high) = ((chance.NextSingle() - 0.5f) * 9, 6 + (chance.NextSingle() * (Blades - 7)));
            using var outline = new SKPathBuilder();
            outline.AddPoly([new SKPoint(x - 1.5f, Blades + 3), new SKPoint(x + lean, Blades - high), new SKPoint(x + 1.7f, Blades + 3)], true);
            using var blade = outline.Detach();
            paint.Color = SKColor.Parse(chance.Next(4) switch { 0 => "#D8EC6A", 1 => "#A8DC58", 2 => "#3FA24A", _ => "#63C04E" });
            canvas.DrawPath(blade, paint);
        }

        paint.Shader = Shades.Down(Blades, size.Height - 2, "#7ED857", "#4BB04A", "#2C7F4C");
        canvas.DrawRect(0, Blades, size.Width, Ground - 9, paint);
        for (var x = 0f; x < size.Width + 12; x += 13)
            canvas.DrawOval(x, size.Height - 9, 8.5f, 4.5f + (chance.NextSingle() * 3.5f), paint);
        paint.Shader = null;
        paint.Color = SKColors.White.WithAlpha(0x38);
        canvas.DrawRect(0, Blades, size.Width, 2, paint);
    }

    /// <summary>A block, and what is written on it.</summary>
    private sealed class Stand
    {
        /// <summary>Of its room: a little longer ones are written smaller.</summary>
        private const float LongestName = 1.25f;

        /// <summary>So that a name or a score ends before its block does.</summary>
        private const float BesideName = 9;

        private static readonly TextStyle Facts = Look.Small with { Size = 19, Outline = 3.5f, Align = TextAlign.Center, Color = SKColors.White, SmallestSize = 18 };

        private readonly float _width;
        private readonly bool _isHigh;
        private readonly TextStyle _nameStyle;
        private readonly Label _name;
        private readonly Label _facts;
        private readonly Label _score;
        private readonly SceneObject _top;
        private readonly SceneObject _writing;

        public Stand(SceneObject top, int index, float higher, SceneObject? fire)
        {
            var (x, usual, picture, width, full) = Blocks[index];
            var height = usual + higher;
            var isFirst = index == 0;
            (_width, _isHigh) = (width - 8 - (2 * BesideName), higher > 0);
            _nameStyle = GuildPieces.Name with { Size = isFirst ? 30 : 25, Outline = 4, Align = TextAlign.Center, SmallestSize = 18 };
            _name = new Label("", _nameStyle);
            _facts = new Label("", Facts with { MaxLines = 3 });
            _score = new Label("", Look.Heading with { Size = isFirst ? 30 : 25, Outline = 4, Align = TextAlign.Center, Color = SKColor.Parse("#FFE08A"), SmallestSize = 18, PictureSize = 1.25f });
            _top = top;
            _writing = new SceneObject("Writing", new Column { CrossAlign = Align.Stretch })
            {
                new SceneObject("Name") { new SceneObject("Text", _name).Fill(BesideName, 0, BesideName, 0) }, new SceneObject("Facts", _facts),
                new SceneObject("Score") { new SceneObject("Text", _score).Fill(BesideName, 0, BesideName, 0) }.Size(0, isFirst ? 42 : 36),
            }.Size(width - 8, height - 34).At(Anchor.Bottom, x, Ground);
            if (fire != null)
                Light.Add(fire.At(Anchor.Bottom, x, Ground + height - 6));
            Object = new SceneObject("Place " + (index + 1))
            {
                new SceneObject("Block", new Picture("things/rankings/" + picture) { CatchesPointer = false }).Size(width, full).At(Anchor.Bottom, x, Ground + height - full),
                top.At(Anchor.Bottom, x, Ground + height - 6), _writing,
            }.Fill().Hidden();
        }

        public SceneObject Object { get; }

        public SceneObject Light { get; } = new SceneObject("Light").Fill().Hidden();

        public bool IsTaken
        {
            set
            {
                Light.SetActive(value);
                _top.SetActive(value);
                _writing.SetActive(value);
            }
        }

        /// <summary>Whoever has won the place lands on it.</summary>
        public void Take(Component owner, float delay, SoundSource sound)
        {
            _top.Box.Scale = Vector2.Zero;
            new TweenFloat(size => _top.Box.Scale = new Vector2(size), 0, 1)
            {
                Creator = owner, Time = SecondsToRise, Delay = delay, UnscaledTime = true, AnimationCurve = Curves.Spring, OnFinished = () => sound.Play(),
            }.Play();
        }

        /// <param name="sign">Of what is counted.</param>
        public void Write(string name, string facts, string score, string sign, bool isOwn)
        {
            (_name.Text, _facts.Text, _score.Text) = (name, facts, score + " " + sign);
            var isLong = _isHigh && TextLayout.Get(name, _nameStyle).Width > LongestName * _width;
            _name.Style = isLong ? _nameStyle with { Size = 20, MaxLines = 2 } : _nameStyle;
            _name.SceneObject.Parent!.Size(0, isLong ? 58 : _nameStyle.Size + 9);
            _facts.SceneObject.Size(0, 27 * (1 + facts.Count('\n')));
            _name.Color = isOwn ? Look.Gold : SKColors.White;
        }
    }

    /// <summary>The crown is too light to lie still.</summary>
    private sealed class Floating : Component
    {
        private Pace _pace = new(20);

        protected override void OnUpdate()
        {
            if (_pace.IsDue())
                Box.Rotation = Bob / 2 * MathF.Sin((float)(Time.UnscaledNow / 2 % 1 * Math.Tau));
        }
    }
}
