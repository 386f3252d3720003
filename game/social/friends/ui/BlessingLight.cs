using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The light of all lanterns that blessings have tied to islands. It lies below all islands, so that it washes out nobody's words.</summary>
internal sealed class BlessingLight(VirtualList friends) : Component
{
    private const float Reach = 255;
    private const double SecondsToRest = 0.3;

    private static readonly SKColor Flame = SKColor.Parse("#FFC460").WithAlpha(0xC8);

    /// <summary>Counts the places in which lights have come to rest. There they are drawn only once.</summary>
    private static readonly PerGame<int> Rests = new();

    private readonly List<Vector2> _lanterns = [];
    private readonly List<Vector2> _found = [];
    private Drawing? _drawing;
    private double _movedAt;

    private int _rest;
    private bool _isResting;

    public SceneObject Create() => new SceneObject("Blessings", _drawing = new Drawing(Draw) { CatchesPointer = false }, this).Fill();

    /// <summary>The islands move with the list.</summary>
    protected override void OnLateUpdate()
    {
        _found.Clear();
        foreach (var cell in friends.Cells.Values)
        {
            if (cell.Get<FriendsListSlotBehaviour>() is { IsBlesser: true } friend)
                _found.Add(Box.FromWorld(friend.LanternAtRest));
        }

        if (!_found.SequenceEqual(_lanterns))
        {
            _lanterns.Clear();
            _lanterns.AddRange(_found);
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
        if (_isResting)
            painter.Cached((nameof(BlessingLight), _rest), bounds, (canvas, size) => Draw(canvas, SKRect.Create(size)));
        else
            Draw(painter.Canvas, bounds);
    }

    private void Draw(SKCanvas canvas, SKRect bounds)
    {
        foreach (var place in _lanterns)
            Glow.Paint(canvas, new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y), Reach, Flame);
    }
}
