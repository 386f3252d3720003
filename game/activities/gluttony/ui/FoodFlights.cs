/*
 * Animates food along an arc into the glutton's mouth, with crumbs bursting where it lands. Throw
 * records picture, count, start point and time; OnUpdate and Draw then work out positions from the
 * time elapsed, so no piece keeps state of its own. OnUpdate also steers the character: it leads
 * his eyes through Watched and calls OnItemInserted once, when the last piece lands. A new Throw
 * replaces the one under way.
 */
using System.Numerics;
using Fellcwright;
using SkiaSharp;

namespace Tarvello;

/// <summary>Food on its way into the glutton's mouth, piece after piece, and the crumbs that are left of it.</summary>
internal sealed class FoodFlights(GluttonyCharacterBehaviour glutton) : Graphic
{
    /// <summary>However many are fed, nobody wants to watch more.</summary>
    public const int Most = 5;

    private const double Flight = 0.5;
    private const double Between = 0.12;
    private const double Crumbs = 0.5;
    private const float Size = 92;

    private static readonly SKColor[] CrumbColors = [SKColor.Parse("#FF7FA8"), SKColor.Parse("#FFE08A"), SKColor.Parse("#8AD8FF"), SKColor.Parse("#FFB070"), SKColors.White];

    private string _picture = "";
    private int _count;
    private double _start;
    private Vector2 _from;
    private bool _isFed = true;

    /// <param name="from">On the whole picture.</param>
    public void Throw(string picture, int count, Vector2 from)
    {
        (_picture, _count, _from, _start, _isFed) = (picture, Math.Max(1, count), from, Time.UnscaledNow, false);
        MarkDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (_count, _isFed, CatchesPointer) = (0, true, false);
    }

    protected override void OnUpdate()
    {
        if (_count == 0)
            return;
        MarkDirty();
        var since = Time.UnscaledNow - _start;
        var last = ((_count - 1) * Between) + Flight;
        if (!_isFed)
        {
            // Picks the first piece still in the air for his eyes to follow. At 0.55 s piece 0 has
            // landed (at 0.5), (0.55 - 0.5) / 0.12 rounds up to 1, and piece 1 is at (0.55 - 0.12)
            // / 0.5 = 0.86 of its way.
            var next = (int)Math.Ceiling((since - Flight) / Between);
            var way = (since - (Math.Clamp(next, 0, _count - 1) * Between)) / Flight;
            glutton.Watched = At((float)Math.Clamp(way, 0, 1));
        }

        if (!_isFed && since >= last)
        {
            _isFed = true;
            glutton.Watched = null;
            glutton.OnItemInserted();
        }

        // Waits for the last piece's crumbs: three pieces land by 0.74 s and are over after 1.24
        // s. MarkDirty was already called in this update, so the emptied picture is drawn once
        // more.
        if (since > last + Crumbs)
            _count = 0;
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var since = Time.UnscaledNow - _start;
        for (var i = 0; i < _count; i++)
        {
            var way = (float)((since - (i * Between)) / Flight);
            if (way is > 0 and < 1)
                DrawPiece(painter, bounds, way);
            else if (way >= 1 && way < 1 + (Crumbs / Flight))
                DrawCrumbs(painter, bounds, i, (float)((way - 1) * Flight / Crumbs));
        }
    }

    /// <summary>Up in a high arc, and down into his mouth.</summary>
    private Vector2 At(float way)
    {
        // A quadratic curve whose control point lies 260 above the mouth and 300 towards the side
        // the food comes from. Food thrown from mouth height therefore peaks 130 above it,
        // halfway.
        var mouth = glutton.Mouth;
        var side = _from.X < mouth.X ? -1 : 1;
        var top = new Vector2(mouth.X + (side * 300), mouth.Y + 260);
        return Vector2.Lerp(Vector2.Lerp(_from, top, way), Vector2.Lerp(top, mouth, way), way);
    }

    private SKPoint Here(SKRect bounds, Vector2 world)
    {
        // World points count upwards and the canvas downwards, hence the flip.
        var point = Box.FromWorld(world);
        return new SKPoint(point.X, bounds.Height - point.Y);
    }

    private void DrawPiece(Painter painter, SKRect bounds, float way)
    {
        // The trail is drawn from its far end, so the larger, stronger dots nearer the food lie on
        // top.
        for (var i = 5; i > 0; i--)
        {
            var tail = Here(bounds, At(Math.Max(0, way - (0.045f * i))));
            painter.Circle(tail.X, tail.Y, 15 - (2 * i), SKColors.White.WithAlpha((byte)(70 - (11 * i))));
        }

        var (at, size) = (Here(bounds, At(way)), Size * (1 + (0.35f * MathF.Sin(way * MathF.PI))));
        painter.Picture(PictureStore.Current.Get(_picture, 2 * Size), SKRect.Create(at.X - (size / 2), at.Y - (size / 2), size, size));
    }

    private void DrawCrumbs(Painter painter, SKRect bounds, int piece, float age)
    {
        var mouth = Here(bounds, glutton.Mouth);
        for (var i = 0; i < 9; i++)
        {
            // Angle and reach follow from the crumb and piece numbers instead of a random source,
            // so a crumb keeps its course from frame to frame.
            var (sin, cos) = MathF.SinCos((float)(((i * 0.618) + (piece * 0.37)) % 1 * Math.Tau));
            var reach = 40 + (70 * (i * 0.414f % 1));
            painter.Circle(mouth.X + (cos * reach * age * 1.4f), mouth.Y - 20 + (sin * reach * age) + (90 * age * age), (3 + (5 * (i * 0.732f % 1))) * (1 - (0.6f * age)),
                CrumbColors[(i + piece) % CrumbColors.Length].WithAlpha((byte)(255 * (1 - age))));
        }
    }
}
