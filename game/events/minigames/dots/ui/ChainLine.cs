/*
 * Shows a list of points as joined segments, painted twice: a wide pale pass, then a narrow light
 * one on top. Show converts the places to drawing coordinates, adds the pointer's position while
 * the chain is open, and asks for a redraw when the points differ from those kept from the last
 * time. Hide empties both lists.
 */
using System.Numerics;
using SkiaSharp;
using Tarvello.MiniGames;

namespace OrrisKit.MiniGames.Dots;

/// <summary>The line through a chain: a band of its colour with a bright core. An open one reaches on to the pointer.</summary>
public sealed class ChainLine : Graphic
{
    private const float Width = 30;
    private const float Core = 14;

    private static readonly SKColor Light = new(0xFF, 0xF4, 0xFA);

    private readonly List<Vector2> _points = [];
    /// <summary>
    /// The points of the last redraw request. Hide clears them too, so that showing the same chain
    /// again counts as a change.
    /// </summary>
    private readonly List<Vector2> _last = [];

    public ChainLine() => CatchesPointer = false;

    public void Hide()
    {
        if (_points.Count == 0)
            return;
        _points.Clear();
        _last.Clear();
        MarkDirty();
    }

    /// <param name="places">Points of the whole picture.</param>
    public void Show(List<Vector2> places, SKColor color, bool isClosed)
    {
        _points.Clear();
        foreach (var place in places)
            _points.Add(Box.ToDrawing(place));
        if (!isClosed)
            _points.Add(Box.ToDrawing(Input.PointerPosition));
        Color = color;
        if (_points.SequenceEqual(_last))
            return;
        _last.Clear();
        _last.AddRange(_points);
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        Draw(painter, Pale(Color), Width);
        Draw(painter, Light, Core);
    }

    private static SKColor Pale(SKColor color) => new(Half(color.Red), Half(color.Green), Half(color.Blue));

    /// <summary>
    /// Moves a channel halfway to white: 0 becomes 127, 100 becomes 177 and 255 stays.
    /// </summary>
    private static byte Half(byte channel) => (byte)((channel + 255) / 2);

    private void Draw(Painter painter, SKColor color, float width)
    {
        for (var i = 1; i < _points.Count; i++)
            painter.Line(_points[i - 1].X, _points[i - 1].Y, _points[i].X, _points[i].Y, color, width);
    }
}
