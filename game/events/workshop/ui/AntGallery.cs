/*
 * Draws the passage between a recipe's ingredients and its product, with a light for progress and
 * ants on the way. Show sets the state that Draw reads, and Run starts the carrying and keeps a
 * callback, whose presence marks a run in progress. OnUpdate asks for new frames while something
 * moves and calls back once the time is up. Draw lays the cached earth first, then the light, the
 * ants and the running ingredients.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A gallery through the earth, from the first ingredient to what comes out. What one has lights it up to the first thing that is missing.
/// Where it is free, ants carry the ingredients over, or wait for them.
/// </summary>
internal sealed class AntGallery : Graphic
{
    private const float Width = 46;
    private const float Light = 18;
    private const float BetweenAnts = 72;
    private const float Speed = 30;
    private const float AntWidth = 46;
    private const double SecondsOfRun = 0.5;
    private const double SecondsBetween = 0.08;

    private static readonly SKColor[] Missing = [SKColor.Parse("#A27BF0"), SKColor.Parse("#7A55D8")];
    private static readonly SKColor[] Ready = [SKColor.Parse("#FFE08A"), SKColor.Parse("#F7A52F")];
    private static readonly string[] Steps = ["things/leafcutters/ant-0", "things/leafcutters/ant-1", "things/leafcutters/ant-0", "things/leafcutters/ant-3"];

    private List<Item> _items = [];
    /// <summary>
    /// How far the last ingredient lies from the left end; the ants walk only beyond it.
    /// </summary>
    private float _free;
    /// <summary>
    /// Length of the light from the left end, infinite when nothing is missing.
    /// </summary>
    private float _lit;
    private bool _isReady;
    private double _run = double.NegativeInfinity;
    private Action? _onArrived;
    private Pace _pace = new(10);

    /// <summary>
    /// Three ingredients take 0.5 + 0.24 = 0.74 seconds. The last of them is over at 0.66, so all
    /// have arrived before the callback.
    /// </summary>
    private bool IsRunningOver => Time.UnscaledNow - _run < SecondsOfRun + (SecondsBetween * _items.Count);

    /// <param name="step">From one ingredient to the next; the first lies at the gallery's beginning.</param>
    /// <param name="reached">How many there is enough of, from the first on.</param>
    public void Show(List<Item> items, float step, int reached, bool isReady)
    {
        _items = items;
        Set(ref _free, Math.Max(0, items.Count - 1) * step);
        // With a step of 100 and two of three reached, the light is 200 long and ends at the
        // third, the first one missing.
        Set(ref _lit, reached == items.Count ? float.PositiveInfinity : reached * step);
        Set(ref _isReady, isReady);
        // Another list may come with the same three values, so the redraw is asked for in any
        // case.
        MarkDirty();
    }

    /// <summary>All ingredients run over, one after the other.</summary>
    public void Run(Action onArrived) => (_run, _onArrived) = (Time.UnscaledNow, onArrived);

    /// <summary>
    /// A run that is cut off is forgotten, and its callback is not called.
    /// </summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        (_run, _onArrived) = (double.NegativeInfinity, null);
    }

    protected override void OnUpdate()
    {
        if (_onArrived != null && !IsRunningOver)
        {
            var arrived = _onArrived;
            // Cleared before the call, so that a callback which starts another run doesn't lose
            // the new one.
            _onArrived = null;
            arrived();
            MarkDirty();
        }

        // A run needs each frame, walking ants only those of the pace, and waiting ants stand
        // still and need none.
        if (_onArrived != null || (_isReady && _pace.IsDue()))
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // The 8 above and below leave room for the waves, at most 3.8, and half of the edge's
        // stroke. Being equal, they keep the middle where it was.
        painter.Cached(nameof(AntGallery), SKRect.Inflate(bounds, 0, 8), DrawEarth);
        if (_lit > 0 && _items.Count > 0)
        {
            var colors = float.IsInfinity(_lit) ? Ready : Missing;
            // The smaller of the two turns an infinite light into one of full width.
            var lit = SKRect.Create(bounds.Left, bounds.MidY - (Light / 2), Math.Min(_lit, bounds.Width), Light);
            painter.Fill(lit, colors[1], Light / 2);
            painter.Fill(lit with { Bottom = lit.Top + (Light * 0.45f) }, colors[0], Light / 4);
        }

        DrawAnts(painter, bounds);
        if (_onArrived != null)
            DrawRun(painter, bounds);
    }

    private void DrawAnts(Painter painter, SKRect bounds)
    {
        // Between the last ingredient's chamber and the one that they lead to.
        var (from, to) = (bounds.Left + _free + 50, bounds.Right - 62);
        // A way of 200 gives 220 / 72, so 3 ants. If the chambers leave no room, none is seen: the
        // loop doesn't run, or the one walking ant has no opacity.
        var count = (int)((to - from + 20) / BetweenAnts);
        // Grows from 0 to 72 and starts again. At that moment each ant stands where the next one
        // stood, so the row seems to walk on without end.
        var shift = _isReady ? (float)(Time.UnscaledNow * Speed % BetweenAnts) : 26;
        var opacity = painter.Opacity;
        for (var i = 0; i < count + (_isReady ? 1 : 0); i++)
        {
            // Walking ants begin half a gap, 36, before the way, and one more is drawn than fits,
            // so that the row is filled at both ends. Over 16 at each end they fade: 8 from the
            // end is half.
            var x = from + shift + (i * BetweenAnts) - (_isReady ? BetweenAnts / 2 : 0);
            // They come out of one chamber and go into the other.
            painter.Opacity = opacity * (_isReady ? Math.Clamp(Math.Min(x - from, to - x) / 16, 0, 1) : 0.42f);
            if (painter.Opacity <= 0)
                continue;
            // Eight steps a second, each ant one step ahead of the one before it.
            var ant = Steps[_isReady ? ((int)(Time.UnscaledNow * 8) + i) % Steps.Length : 0];
            painter.Picture(PictureStore.Current.Get(ant, AntWidth * painter.Scale), SKRect.Create(x - (AntWidth / 2), bounds.MidY - 14, AntWidth, AntWidth / Ant.Shape));
            if (_isReady && _items.Count > 0)
                painter.Picture(PictureStore.Current.Get(_items[i % _items.Count].Graphic, 26 * painter.Scale), SKRect.Create(x - 13, bounds.MidY - 34, 26, 26));
        }

        // DrawRun paints with the same painter next and must not inherit the last ant's opacity.
        painter.Opacity = opacity;
    }

    private void DrawRun(Painter painter, SKRect bounds)
    {
        const float size = 58;
        for (var i = 0; i < _items.Count; i++)
        {
            // The last ingredient, nearest to the goal, sets off first. Of three, the first waits
            // 0.16 seconds, so after 0.4 it has done 0.48 of its time.
            var way = (float)Math.Clamp((Time.UnscaledNow - _run - ((_items.Count - 1 - i) * SecondsBetween)) / SecondsOfRun, 0, 1);
            // The clamp gives exactly 0 before the start and exactly 1 after the arrival, and in
            // both cases nothing is drawn.
            if (way is 0 or 1)
                continue;
            // Spreads the starts evenly over the ingredients' places; a single one would divide by
            // zero.
            var from = bounds.Left + (_items.Count == 1 ? 0 : _free * i / (_items.Count - 1));
            var x = from + ((bounds.Right - from) * Curves.EaseInOut(way));
            painter.Picture(PictureStore.Current.Get(_items[i].Graphic, size * painter.Scale),
                SKRect.Create(x - (size / 2), bounds.MidY - (size / 2) - (8 * MathF.Abs(MathF.Sin(way * 12))), size, size));
        }
    }

    /// <summary>No two ants have dug at the same height.</summary>
    private static void DrawEarth(SKCanvas canvas, SKSize size)
    {
        var half = Width / 2;
        var middle = size.Height / 2;
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, middle - half);
        for (var x = 0f; x <= size.Width; x += 6)
            outline.LineTo(x, middle - half + Wave(x, 0));
        // Comes back along the lower side, so that both sides make one closed outline. The other
        // shift keeps them from running parallel.
        for (var x = size.Width; x >= 0; x -= 6)
            outline.LineTo(x, middle + half + Wave(x, 2));
        outline.Close();
        using var gallery = outline.Detach();
        using var dark = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, middle - half), new SKPoint(0, middle + half),
                [SKColor.Parse("#120A28"), SKColor.Parse("#241448")], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(gallery, dark);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.5f, Color = SKColor.Parse("#C89A8A").WithAlpha(0x90) };
        canvas.DrawPath(gallery, edge);

        static float Wave(float x, float shift) => (2.4f * MathF.Sin((x * 0.021f) + shift)) + (1.4f * MathF.Sin((x * 0.057f) + shift));
    }
}
