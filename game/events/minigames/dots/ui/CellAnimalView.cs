/*
 * Shows an animal whose cells swim in from the board, are closed in by a skin and then move as one
 * body. Show sets the start of each cell and resets the age, OnUpdate advances it and raises
 * Closed, and Draw derives all places from the age alone. The cells gather until 1.2 s, arms and
 * skin fade in until 1.5 s, and after that the body beats. Shown without starting places, the
 * animal is complete at once, stands still and does not raise Closed.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The cells of a board swim together and are somebody.</summary>
internal sealed class CellAnimalView : Graphic
{
    private const float SecondsToGather = 1.2f;
    private const float SecondsToClose = 0.3f;
    /// <summary>
    /// Leaves each cell 1.2 - 0.45 = 0.75 s to swim, so even the last to set off is home when the
    /// skin closes.
    /// </summary>
    private const float MostDelay = 0.45f;
    private const float Beat = 2;
    private const float DelayPerLink = 0.1f;

    private static readonly SKColor Edge = SKColor.Parse("#E0F8F4");

    private readonly List<Swimmer> _swimmers = [];
    private CellAnimal? _animal;
    private Pace _pace = new(30);
    private float _age;
    private bool _isDreamt;

    public CellAnimalView() => CatchesPointer = false;

    /// <summary>The skin closes.</summary>
    public event Action? Closed;

    /// <param name="from">Where its cells come from, in the whole picture; none shows it as it is dreamt of: complete, and still.</param>
    public void Show(CellAnimal animal, IReadOnlyList<(Vector2 Place, int Colour)>? from)
    {
        (_animal, _age, _isDreamt) = (animal, 0, from == null);
        _swimmers.Clear();
        foreach (var (index, member) in animal.Members.Index())
        {
            // With fewer places than cells the places are used again from the first. Half the size
            // is taken off because cells are measured from the middle, which Draw adds back. An
            // empty list starts them at home.
            var start = from is { Count: > 0 } ? Box.ToDrawing(from[index % from.Count].Place) - (Box.ActualSize / 2) : member.Place;
            _swimmers.Add(new Swimmer(member, CellPicture.Of(Cells.PictureOf(member.Colour, CellFace.Laughing)), start, MostDelay * index / animal.Members.Count));
        }

        MarkDirty();
    }

    protected override void OnUpdate()
    {
        if (_isDreamt || _animal == null)
            return;
        var before = _age;
        // Unscaled time keeps the animal moving when the game's time is slowed or stopped.
        _age += Time.UnscaledDelta;
        // Comparing the age before and after the step raises this once per Show, however long the
        // frame was.
        if (before < SecondsToGather && _age >= SecondsToGather)
            Closed?.Invoke();
        // Redraws each frame while things gather and close; the slow beat afterwards makes do with
        // the pace.
        if (_age < SecondsToGather + SecondsToClose || _pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_animal == null)
            return;
        var closed = _isDreamt ? 1 : Math.Clamp((_age - SecondsToGather) / SecondsToClose, 0, 1);
        var middle = new Vector2(bounds.MidX, bounds.MidY);
        // Arms go below the cells and the skin above them, so the cells seem to be inside.
        if (closed > 0)
            DrawArms(painter, middle, closed);
        foreach (var swimmer in _swimmers)
        {
            var place = middle + PlaceOf(swimmer);
            swimmer.Picture.Draw(painter, place.X, place.Y, swimmer.Member.Size);
        }

        if (closed > 0)
            DrawSkin(painter, middle, closed);
    }

    private static void DrawSkin(SKCanvas canvas, CellAnimal animal, SKPoint zero)
    {
        var bounds = animal.Outline.Bounds;
        canvas.Translate(zero.X, zero.Y);
        using var fill = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, bounds.Top), new SKPoint(0, bounds.Bottom),
                [SKColor.Parse("#A8E8F0").WithAlpha(0x1C), SKColor.Parse("#9CD4F4").WithAlpha(0x30), SKColor.Parse("#B8D8F8").WithAlpha(0x88)],
                [0, 0.72f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(animal.Outline, fill);
        using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, StrokeJoin = SKStrokeJoin.Round, Color = Edge };
        canvas.DrawPath(animal.Outline, edge);
        using var shine = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 16, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x70) };
        // Clips after the edge is drawn, which would lose its outer half otherwise; the shine has
        // to stay inside.
        canvas.ClipPath(animal.Outline);
        canvas.DrawArc(SKRect.Create(bounds.Left + (bounds.Width * 0.12f), bounds.Top + (bounds.Height * 0.12f), bounds.Width * 0.8f, bounds.Height), 196, 56, false, shine);
    }

    private Vector2 PlaceOf(Swimmer swimmer)
    {
        var home = Swim(swimmer.Member);
        if (_isDreamt)
            return home;
        var way = Math.Clamp((_age - swimmer.Delay) / (SecondsToGather - MostDelay), 0, 1);
        // Eases in and out: a quarter of the time covers about 16 % of the way, half of it 50 %.
        way = way * way * (3 - (2 * way));
        // Nobody swims straight.
        var aside = new Vector2(home.Y - swimmer.Start.Y, swimmer.Start.X - home.X) * 0.16f * MathF.Sin(way * MathF.PI);
        // The sideways part stands at a right angle to the way. It is zero at both ends, so cells
        // start and arrive exactly, and 16 % of the distance halfway.
        return Vector2.Lerp(swimmer.Start, home, way) + aside;
    }

    /// <summary>The body contracts and opens, and the arms follow link by link.</summary>
    private Vector2 Swim(CellAnimal.Member member)
    {
        if (_isDreamt || _age < SecondsToGather)
            return member.Place;
        var link = Math.Max(0, member.Link);
        // Below zero while the skin closes, which Stretch answers with no change. Link 3 follows
        // the body 0.3 s later.
        var since = _age - SecondsToGather - SecondsToClose - (link * DelayPerLink);
        // Grows along the arm: link 0 stays with the body, link 3 swings up to 6.6 to either side.
        var sway = member.Link < 0 ? 0 : 2.2f * link * MathF.Sin(((_age - SecondsToGather) * 1.6f) - (link * 0.6f));
        return (member.Place * Stretch(since)) + new Vector2(sway, 0);
    }

    /// <summary>0.4 s to close by 8 %, and 1.6 s to open again.</summary>
    private static Vector2 Stretch(float since)
    {
        if (since <= 0)
            return Vector2.One;
        // At 0.2 s the phase is 0.1 and the body half closed, which gives a width of 0.96 and a
        // height of 1.015.
        var at = since % Beat / Beat;
        var closed = at < 0.2f ? at / 0.2f : 1 - ((at - 0.2f) / 0.8f);
        closed = closed * closed * (3 - (2 * closed));
        return new Vector2(1 - (0.08f * closed), 1 + (0.03f * closed));
    }

    private void DrawArms(Painter painter, Vector2 middle, float closed)
    {
        var last = default(Vector2);
        foreach (var swimmer in _swimmers)
        {
            // Relies on Members listing the arms before the body: the first body cell ends the
            // work.
            if (swimmer.Member.Link < 0)
                return;
            var place = middle + PlaceOf(swimmer);
            // Link 0 starts a new arm, so no line runs to it from the end of the one before.
            if (swimmer.Member.Link > 0)
            {
                painter.Line(last.X, last.Y, place.X, place.Y, Cells.LightOf(swimmer.Member.Colour).WithAlpha((byte)(0xE0 * closed)), 28);
                painter.Line(last.X, last.Y, place.X, place.Y, SKColors.White.WithAlpha((byte)(0xE0 * closed)), 12);
            }

            last = place;
        }
    }

    private void DrawSkin(Painter painter, Vector2 middle, float closed)
    {
        var animal = _animal!;
        // The edge is 9 wide and reaches 4.5 beyond the outline, which the cached picture would
        // cut off without this room.
        var bounds = SKRect.Inflate(animal.Outline.Bounds, 8, 8);
        // The same time as for a body cell, so skin and cells beat together.
        var scale = _isDreamt ? Vector2.One : Stretch(_age - SecondsToGather - SecondsToClose);
        var (canvas, opacity) = (painter.Canvas, painter.Opacity);
        var restore = canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(scale.X, scale.Y);
        painter.Opacity *= closed;
        // The beat and the fade are applied outside the picture, so one picture per name serves
        // all of them. Two animals of the same name would share it.
        painter.Cached((nameof(CellAnimalView), animal.Name), bounds, (target, _) => DrawSkin(target, animal, new SKPoint(-bounds.Left, -bounds.Top)));
        painter.Opacity = opacity;
        canvas.RestoreToCount(restore);
    }

    /// <summary>
    /// Start is measured from the animal's middle, like Member.Place, so that PlaceOf can blend the
    /// two.
    /// </summary>
    private sealed record Swimmer(CellAnimal.Member Member, CellPicture Picture, Vector2 Start, float Delay);
}
