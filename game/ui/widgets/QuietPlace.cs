using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What a page shows on which nothing is to be done: a place that fills it, words in its upper air, and somebody who makes the best of it.
/// </summary>
internal sealed class QuietPlace : Component
{
    private const string Folder = "things/quiet/";
    private const string Owl = "things/npcs/minerva";
    private const float Width = 800;
    private const float Height = 900;

    /// <summary>The narrowest ground, a table. What is drawn beside it isn't to be seen.</summary>
    private const float Ground = 740;

    /// <summary>Above this who is there grows.</summary>
    private const float High = 500;
    private const float Low = 310;
    private const float WordsWidth = 640;
    private const float Fade = 26;
    private const float FadeBelowList = 150;
    private const float SecondsToEnd = 0.6f;

    /// <summary>Of the sheets below which it begins, so that there is no line.</summary>
    private static readonly SKColor Sheet = SKColor.Parse("#2E1F68");

    private readonly string _ground;
    private readonly bool _isOnePiece;
    private readonly Label _words = new("", Look.Body with { Size = 22, Align = TextAlign.Center, Color = SKColors.White, Outline = 3, Place = TextPlace.Top, MaxLines = 3 });
    private readonly SceneObject _stage = new SceneObject("Stage").Size(0, 0).At(Anchor.Bottom);
    private readonly List<(Box Box, Action<Box, double>? Move)> _moving = [];
    private Pace _pace = new(12);
    private bool _isBelowList;
    private double _start;
    private double _ending = double.PositiveInfinity;
    private float _room;
    private float _size = 1;

    /// <param name="isOnePiece">Who is there lies in the place, and both grow together.</param>
    private QuietPlace(string ground, bool isOnePiece = false) => (_ground, _isOnePiece) = (ground, isOnePiece);

    /// <summary>Minerva has fallen asleep over a list on which all is ticked.</summary>
    public static SceneObject Quests() => new QuietPlace("night")
        .Put("things/quests/moon", 24, 190, 0.5f).Put("things/quests/branch", 0, 100, 0.9f).Put(Folder + "list", -172, 112, 0.95f).Put("things/npcs/minerva-blink", 24, 112, 0.43f, Breathe(5))
        .Snore(84, 196).Create("QUESTS_EMPTY", "Nothing To Do");

    /// <summary>Maurice is ready for a party that is not today.</summary>
    public static SceneObject Events()
    {
        var place = new QuietPlace("meadow").Put(Folder + "garland", 0, 316).Put(Folder + "cake", -150, 26);
        // Every now and then he looks whether it is still there.
        place.Put(Folder + "guest", 10, 40, 0.7f, static (box, time) => box.Rotation = time % 20 > 18 ? 4 : 0);
        place.Blink(Folder + "guest");
        return place.Put(Folder + "balloon", 160, 150, 1, static (box, time) => box.Rotation = 4 * Wave(time, 5)).Create("QUESTS_EVENTS_EMPTY", "No Events");
    }

    /// <summary>The sun has put on its nightcap, and an otter has gone to bed before it.</summary>
    public static SceneObject DailyTasks() => new QuietPlace("sunset", isOnePiece: true)
        .Put(Folder + "sun", 0, 198, 1, static (box, time) => box.Position = new Vector2(0, 198 - (10 * (float)Math.Min(1, time / 60)))).Put(Folder + "sea", 0, 0)
        .Put(Folder + "otter", 0, 62, 1, static (box, time) => box.Position = new Vector2(0, 62 + (3 * Wave(time, 4)))).Create("DAILY_TASKS_ALL_DONE", "All Done");

    /// <summary>The microbes have turned their drop into a pool.</summary>
    public static SceneObject Research(string tag, string name) => Lab().Create(tag, name);

    /// <summary>Where nothing is left to research, and below a short list: see <see cref="ColumnFoot"/>.</summary>
    public static SceneObject Pool() => Lab().Create("", "Pool");

    /// <summary>Minerva is awake while there is something to do.</summary>
    public static SceneObject Branch()
    {
        var place = new QuietPlace("night").Put("things/quests/moon", 24, 190, 0.5f).Put("things/quests/branch", 0, 100, 0.9f).Put(Owl, 24, 112, 0.43f, Breathe(5));
        place.Blink(Owl);
        return place.Create("", "Branch");
    }

    /// <summary>The first of us has the whole sea to himself.</summary>
    public static SceneObject Sea() => new QuietPlace("sunset", isOnePiece: true).Put(Folder + "sea", 0, 0).Put(Folder + "bather", 0, 60, 0.8f, Bob(0, 60, 4)).Create("", "Sea");

    /// <summary>A turtle brings the calendar. It never arrives before the connection does; see <see cref="End"/>.</summary>
    public static SceneObject Calendar()
    {
        const double secondsOfStep = 2;
        const float letterBox = 250;
        var place = new QuietPlace("beach", isOnePiece: true).Put(Folder + "turtle-0", -150, 110);
        var turtle = place._stage.Children[^1];
        place._moving.Add((turtle.Box, (box, time) =>
        {
            var steps = (int)(time / secondsOfStep);
            var left = MathF.Pow(0.93f, steps + (float)Math.Min(1, time % secondsOfStep / 0.6));
            var arrived = (float)Math.Clamp((time - place._ending) / SecondsToEnd, 0, 1);
            box.Position = new Vector2((130 - (280 * left)) * (1 - arrived) + (letterBox * arrived), 110);
            turtle.Get<PaintedThing>()!.Id = Folder + (steps % 2 == 0 ? "turtle-0" : "turtle-1");
        }));
        return place.Create("EVENTS_NONE", "No Events");
    }

    /// <summary>The table is laid, but for the last cookie, with which an ant walks off. It lies on the page's own sheet.</summary>
    public static SceneObject Food()
    {
        const float end = 250;
        return new QuietPlace("").Put(Folder + "table", 0, 24).Put(Folder + "thief", -end, 92, 1, static (box, time) =>
        {
            var way = (float)(time * 24 % (4 * end));
            (box.Position, box.Scale) = (new Vector2(way < 2 * end ? way - end : (3 * end) - way, 92 + (1.5f * MathF.Abs(MathF.Sin((float)(time * 8))))), new Vector2(way < 2 * end ? 1 : -1, 1));
        }).Create("GLUTTONY_NO_FOOD", "No Food");
    }

    /// <summary>A letter that was sent long ago is on its way.</summary>
    public static SceneObject Letters()
    {
        const double secondsOfStep = 2.4;
        const float from = -150;
        const float end = 170;
        const float step = 5;
        return new QuietPlace("road").Put("things/mailbox/snail", from, 34, 0.9f, static (box, time) =>
        {
            var (steps, push) = (Math.Floor(time / secondsOfStep), (float)Math.Min(1, time % secondsOfStep / 0.7));
            box.Position = new Vector2(Math.Min(end, from + (step * ((float)steps + push))), 34);
            box.Scale = new Vector2(0.9f * (1 + (0.025f * MathF.Sin(push * MathF.PI))), 0.9f);
        }).Create("", "Late Letter");
    }

    /// <summary>The pot is being washed. Somebody dries the ladle.</summary>
    public static SceneObject AfterParty()
    {
        const string penguin = "things/party/dryer";
        var place = new QuietPlace("meadow").Put(penguin, 0, 26, 1, static (box, time) => box.Rotation = time % 7 < 1.8 ? 1.6f * MathF.Sin((float)(time % 7 / 0.6 * Math.Tau)) : 0);
        place.Blink(penguin);
        return place.Create("", "After the Party");
    }

    /// <summary>Nobody digs, so nobody wakes the mole.</summary>
    public static SceneObject Mine() => new QuietPlace("").Put("things/mine/mole-asleep", 0, 26, 1.2f, Breathe(5)).Snore(76, 156).Create("", "Mole");

    /// <summary>A free island, with tea for whoever comes.</summary>
    public static SceneObject FreeIsland() => new QuietPlace("").Put("things/friends/free", 0, 160, 1.35f, static (box, time) => box.Position = new Vector2(0, 160 + (5 * Wave(time, 7)))).Create("", "Free Island");

    /// <summary>All the leaves are for her garden.</summary>
    public static SceneObject AntQueen()
    {
        const string queen = "things/leafcutters/queen";
        var place = new QuietPlace("").Put("things/leafcutters/chamber", 0, 26).Put(queen, 10, 50);
        place.Blink(queen);
        return place.Create("", "Queen");
    }

    /// <summary>What was waited for is there. Whoever brings it hurries, and then the page fills.</summary>
    public void End(Action then)
    {
        if (!double.IsInfinity(_ending))
            return;
        _ending = Time.UnscaledNow - _start;
        RoutineInvoker.RunAfterSeconds(SecondsToEnd, () =>
        {
            if (IsRunning)
                then();
        });
    }

    protected override void OnEnable()
    {
        (_start, _ending) = (Time.UnscaledNow, double.PositiveInfinity);
        Fit();
    }

    protected override void OnUpdate()
    {
        if (Box.Height != _room)
            Fit();
        if (!_pace.IsDue())
            return;
        foreach (var (box, move) in _moving)
            move?.Invoke(box, Time.UnscaledNow - _start);
    }

    private static QuietPlace Lab() => new QuietPlace("lab", isOnePiece: true)
        .Put(Folder + "bather-left", -96, 50, 1, Bob(-96, 50, 3.1)).Put(Folder + "bather-right", 120, 50, 1, Bob(120, 50, 4.3)).Put(Folder + "bather", 6, 42, 1, Bob(6, 42, 3.7));

    private static float Wave(double time, double seconds) => MathF.Sin((float)(time / seconds % 1 * Math.Tau));

    private static Action<Box, double> Breathe(double seconds) => (box, time) => box.Scale = new Vector2(box.Scale.X, box.Scale.X * (1 + (0.015f * Wave(time, seconds))));

    private static Action<Box, double> Bob(float x, float y, double seconds) => (box, time) => box.Position = new Vector2(x, y + (3 * Wave(time, seconds)));

    /// <param name="y">Above the page's foot.</param>
    private QuietPlace Put(string thing, float x, float y, float size = 1, Action<Box, double>? move = null)
    {
        var made = new SceneObject(thing[(thing.LastIndexOf('/') + 1)..], new PaintedThing { Id = thing, CatchesPointer = false }).Size(1, 1).At(Anchor.Center, x, y);
        made.Box.Scale = new Vector2(size);
        _stage.Add(made);
        if (move != null)
            _moving.Add((made.Box, move));
        return this;
    }

    /// <summary>Who was put there last.</summary>
    private void Blink(string who)
    {
        var thing = _stage.Children[^1].Get<PaintedThing>()!;
        _moving.Add((_stage.Box, (_, time) => thing.Id = time % 4.7 < 0.17 ? who + "-blink" : who));
    }

    /// <summary>Every three seconds a letter rises from who sleeps there.</summary>
    private QuietPlace Snore(float x, float y)
    {
        const double seconds = 3;
        var letter = new Label("z", Look.Heading with { Size = 30, Align = TextAlign.Center, Outline = 3 });
        var made = new SceneObject("Snoring", letter, new CanvasGroup()).Size(60, 44).At(Anchor.Center, x, y);
        _stage.Add(made);
        _moving.Add((made.Box, (box, time) =>
        {
            var age = (float)(time % seconds / seconds);
            box.Position = new Vector2(x + (26 * age) + (5 * MathF.Sin(age * 9)), y + (70 * age));
            box.Scale = new Vector2(0.6f + (0.6f * age));
            made.Get<CanvasGroup>()!.Alpha = MathF.Sin(age * MathF.PI);
        }));
        return this;
    }

    /// <param name="tag">Empty where the page has its own words.</param>
    private SceneObject Create(string tag, string name)
    {
        _isBelowList = tag.Length == 0;
        var words = new SceneObject("Words", _words);
        if (!_isBelowList)
            words.Add(new TranslatorBehaviour(tag));
        return new SceneObject(name, this, new Mask())
        {
            new SceneObject("Place", new Drawing(Draw) { CatchesPointer = false }).Fill(),
            _stage,
            words,
        }.Fill();
    }

    private void Fit()
    {
        _room = Box.Height;
        // It always reaches from edge to edge.
        var least = Math.Max(Box.Width / (_isOnePiece ? Ground : Width), _room / Height);
        _size = Math.Max(least, _isOnePiece ? Math.Min(0.9f + ((_room - High) / 1600), 1.15f) : 1);
        _stage.Box.Scale = new Vector2(_isOnePiece ? _size : Math.Clamp(1 + ((_room - High) / 1000), 1, 1.5f));
        _words.Style = _words.Style with { Size = _room > High ? 25 : 22 };
        // On a wider page, too, they stand between what stands at its sides.
        var beside = Math.Max(70, (Box.Width - WordsWidth) / 2);
        _words.SceneObject.FillTop(Math.Min(110, _room), _room > High ? 80 : _room < Low ? 14 : 34, beside, beside);
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        if (_ground.Length == 0)
            return;
        object id = _isBelowList ? (_ground, nameof(FadeBelowList)) : Folder + _ground;
        if (painter.Again(id, bounds) || PictureStore.Current.Get(Folder + _ground, Height * _size * painter.Scale, out var isFitting) is not { } picture)
            return;
        painter.Cached(isFitting ? id : (id, picture.UniqueId), bounds, (canvas, size) =>
        {
            if (!_isBelowList)
                canvas.Clear(Sheet);
            canvas.DrawImage(picture, SKRect.Create((size.Width - (Width * _size)) / 2, size.Height - (Height * _size), Width * _size, Height * _size), Sampling.Small);
            // The sheet behind a list grows darker and darker downwards.
            using var fade = _isBelowList
                ? new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, FadeBelowList), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp), BlendMode = SKBlendMode.DstIn }
                : new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, Fade), [Sheet, Sheet.WithAlpha(0)], SKShaderTileMode.Clamp) };
            if (_isBelowList)
            {
                canvas.DrawRect(SKRect.Create(size), fade);
                return;
            }

            canvas.DrawRect(SKRect.Create(size.Width, Fade), fade);
        });
    }
}
