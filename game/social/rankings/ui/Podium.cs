using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Blocks cut out of the ground, on which the three best stand. They come up one after another, and then the crown falls.</summary>
internal sealed class Podium
{
    /// <summary>Of the sheet that begins below the blocks, when there is a line on it.</summary>
    private const float LineHeight = 50;

    private const float EdgeHeight = 20;
    private const float SecondsToRise = 0.35f;
    private const float SecondsToTurn = 0.3f;
    private const float CrownAbove = 420;
    private const float Bob = 6;

    /// <summary>Middle, height above the sheet, and the picture with its own size.</summary>
    private static readonly (float X, float Top, string Picture, float Width, float Height)[] Blocks =
        [(0, 276, "block-1", 256, 337), (-232, 206, "block-2", 228, 267), (232, 168, "block-3", 228, 237)];

    private static readonly SoundSource[] Rises = [new("ground 3"), new("ground 2"), new("ground 1")];
    private static readonly SoundSource CrownFalls = new("reward");
    private static readonly SoundSource Turns = new("page");

    private readonly Stand[] _stands;
    private readonly SceneObject _crown;
    private readonly float _crownHeight;
    private readonly Label _headline = new("", Look.Title with { Size = 38, SmallestSize = 22, Outline = 5 });
    private readonly Label _reason = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, MaxLines = 3, Outline = 4, Shadow = 2 });
    private readonly SceneObject _again;
    private readonly SceneObject _state;

    /// <param name="land">What they stand in front of.</param>
    /// <param name="height">Without the sheet.</param>
    /// <param name="tops">What stands on the blocks, its foot at the lower edge.</param>
    /// <param name="crown">Its size, and how high it floats above the first block.</param>
    /// <param name="line">Says something at the upper edge of the sheet.</param>
    /// <param name="again">Asks for the ranking once more.</param>
    /// <param name="higher">How much the blocks rise above the usual: then they have room for a second line of a long name.</param>
    public Podium(PaintedLand land, float height, SceneObject[] tops, (float Size, float Above) crown, SceneObject? line, Action again, float higher = 0)
    {
        var sheetHeight = line == null ? EdgeHeight : LineHeight;
        _stands = [.. tops.Select((top, index) => new Stand(top, index, sheetHeight, higher))];
        _crownHeight = sheetHeight + Blocks[0].Top + higher + crown.Above;
        _crown = new SceneObject("Crown", new Picture("crown") { CatchesPointer = false }, new Floating()).Size(crown.Size, crown.Size).At(Anchor.Bottom, 0, _crownHeight);
        _again = new SceneObject("Again", new ButtonLoader("RANKING_AGAIN", ButtonColor.Blue, again)).Size(260, 68).At(Anchor.Bottom, 0, sheetHeight + 54).Hidden();
        _state = new SceneObject("State") { new SceneObject("Headline", _headline).Size(640, 56).At(Anchor.Bottom, 0, sheetHeight + 330), new SceneObject("Reason", _reason).Size(560, 96).At(Anchor.Bottom, 0, sheetHeight + 226), _again }.Fill().Hidden();
        Height = height + sheetHeight;
        var scene = Scene = land.Place(height * 0.46f);
        scene.Fill(0, 0, 0, sheetHeight - 30);
        Object = new SceneObject("Podium", new Mask()) { scene };
        foreach (var stand in (ReadOnlySpan<Stand>)[_stands[1], _stands[2], _stands[0]])
            Object.Add(stand.Object);
        Object.Add(_crown);
        Object.Add(_state);
        var sheet = GuildPieces.EdgeOfSheet().FillBottom(sheetHeight);
        if (line != null)
            sheet.Add(line.Fill(40, 10, 40, 6));
        Object.Add(sheet);
        Head = new RankingHead(Object, Height);
    }

    public RankingHead Head { get; }

    public SceneObject Object { get; }

    /// <summary>What lies behind the blocks.</summary>
    public SceneObject Scene { get; }

    private float Height { get; }

    /// <summary>Writes on one of the blocks.</summary>
    public void Write(int place, string name, string facts, string score, string scoreType, bool isOwn) => _stands[place].Write(name, facts, score, scoreType, isOwn);

    /// <summary>With nobody on them it says why.</summary>
    /// <param name="count">How many blocks stand there.</param>
    public void Show(int count, string headline = "", string reason = "", bool mayTryAgain = false)
    {
        foreach (var (index, stand) in _stands.Index())
            stand.Object.SetActive(index < count);
        _crown.SetActive(count > 0);
        _state.SetActive(count == 0);
        (_headline.Text, _reason.Text) = (headline, reason);
        _again.SetActive(mayTryAgain);
    }

    /// <summary>Third, second, first, and the crown.</summary>
    public void Arrive(Component owner)
    {
        if (!owner.IsRunning)
            return;
        var delay = 0f;
        for (var i = _stands.Length - 1; i >= 0; i--)
        {
            if (!_stands[i].Object.IsActiveSelf)
                continue;
            var (box, sound) = (_stands[i].Object.Box, Rises[i]);
            Move(owner, box, -Height, 0, delay, SecondsToRise, sound);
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

    private static void Move(Component owner, Box box, float from, float to, float delay, float seconds, SoundSource sound)
    {
        box.Position = box.Position with { Y = from };
        new TweenFloat(height => box.Position = box.Position with { Y = height }, from, to)
        {
            Creator = owner, Time = seconds, Delay = delay, UnscaledTime = true, AnimationCurve = Curves.EaseOut, OnFinished = () => sound.Play(),
        }.Play();
    }

    /// <summary>A block, and what is written on it.</summary>
    private sealed class Stand
    {
        /// <summary>Of its room: a little longer ones are written smaller.</summary>
        private const float LongestName = 1.25f;

        /// <summary>So that a name ends before its block does.</summary>
        private const float BesideName = 9;

        private static readonly TextStyle Facts = Look.Small with { Size = 19, Outline = 3.5f, Align = TextAlign.Center, Color = SKColors.White, SmallestSize = 12 };

        private readonly float _width;
        private readonly bool _isHigh;
        private readonly TextStyle _nameStyle;
        private readonly Label _name;
        private readonly Label _facts;
        private readonly Label _score;
        private readonly Label _scoreType;

        public Stand(SceneObject top, int index, float ground, float higher)
        {
            var (x, usual, picture, width, full) = Blocks[index];
            var height = usual + higher;
            var isFirst = index == 0;
            (_width, _isHigh) = (width - 8 - (2 * BesideName), higher > 0);
            _nameStyle = GuildPieces.Name with { Size = isFirst ? 30 : 25, Outline = 4, Align = TextAlign.Center, SmallestSize = 15 };
            _name = new Label("", _nameStyle);
            _facts = new Label("", Facts with { MaxLines = 2 });
            _score = new Label("", Look.Heading with { Size = isFirst ? 33 : 28, Outline = 4, Align = TextAlign.Center, Color = SKColor.Parse("#FFE08A"), SmallestSize = 15 });
            _scoreType = new Label("", Facts);
            var writing = new SceneObject("Writing", new Column { CrossAlign = Align.Stretch })
            {
                new SceneObject("Name") { new SceneObject("Text", _name).Fill(BesideName, 0, BesideName, 0) }, new SceneObject("Facts", _facts), new SceneObject("Score", _score).Size(0, isFirst ? 42 : 36), new SceneObject("Score Type", _scoreType).Size(0, 25),
            }.Size(width - 8, height - 34).At(Anchor.Bottom, x, ground);
            Object = new SceneObject("Place " + (index + 1))
            {
                new SceneObject("Block", new Picture("things/rankings/" + picture) { CatchesPointer = false }).Size(width, full).At(Anchor.Bottom, x, ground + height - full),
                top.At(Anchor.Bottom, x, ground + height - 6), writing,
            }.Fill().Hidden();
        }

        public SceneObject Object { get; }

        public void Write(string name, string facts, string score, string scoreType, bool isOwn)
        {
            (_name.Text, _facts.Text, _score.Text, _scoreType.Text) = (name, facts, score, scoreType);
            var isLong = _isHigh && TextLayout.Get(name, _nameStyle).Width > LongestName * _width;
            _name.Style = isLong ? _nameStyle with { Size = 20, MaxLines = 2 } : _nameStyle;
            _name.SceneObject.Parent!.Size(0, isLong ? 58 : _nameStyle.Size + 9);
            _facts.SceneObject.Size(0, facts.Contains('\n') ? 54 : 27);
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
