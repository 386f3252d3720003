using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A cell of a list with lamps in it.</summary>
internal interface ILitCell
{
    /// <summary>Their places on the whole picture, without any swaying.</summary>
    IEnumerable<(Vector2 Place, float Reach, SKColor Color)> Lamps { get; }
}

/// <summary>The light of all lamps in a list. It lies below all cells, so that it washes out nobody's words or buttons.</summary>
internal sealed class ListLight(VirtualList list) : Component
{
    private const double SecondsToRest = 0.3;

    /// <summary>Counts the places in which lights have come to rest. There they are drawn only once.</summary>
    private static readonly PerGame<int> Rests = new();

    private readonly List<(Vector2 Place, float Reach, SKColor Color)> _lamps = [];
    private readonly List<(Vector2 Place, float Reach, SKColor Color)> _found = [];
    private Drawing? _drawing;
    private double _movedAt;

    private int _rest;
    private bool _isResting;

    /// <summary>Fills the same place as the list.</summary>
    public SceneObject Create() => new SceneObject("Light", _drawing = new Drawing(Draw) { CatchesPointer = false }, this).Fill();

    /// <summary>The lamps move with the list.</summary>
    protected override void OnLateUpdate()
    {
        _found.Clear();
        foreach (var cell in list.Cells.Values)
        {
            if (cell.Get<ILitCell>() is { } lit)
                _found.AddRange(lit.Lamps.Select(lamp => lamp with { Place = Box.FromWorld(lamp.Place) }));
        }

        if (!_found.SequenceEqual(_lamps))
        {
            _lamps.Clear();
            _lamps.AddRange(_found);
            (_movedAt, _isResting) = (Time.UnscaledNow, false);
            _drawing!.Redraw();
        }
        else if (!_isResting && Time.UnscaledNow - _movedAt > SecondsToRest)
        {
            (_isResting, _rest) = (true, ++Rests.Value);
            _drawing!.Redraw();
        }
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        if (_lamps.Count == 0)
            return;
        if (_isResting)
            painter.Cached((nameof(ListLight), _rest), bounds, (canvas, size) => Draw(canvas, SKRect.Create(size), 1));
        else
            Draw(painter.Canvas, bounds, painter.Opacity);
    }

    private void Draw(SKCanvas canvas, SKRect bounds, float opacity)
    {
        foreach (var (place, reach, color) in _lamps)
            Glow.Paint(canvas, new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y), reach, color.WithAlpha((byte)(color.Alpha * opacity)));
    }
}
