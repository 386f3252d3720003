using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>From the light above one golden ray falls on everybody who has blessed the player.</summary>
internal sealed class BlessingLight(VirtualList friends) : Component
{
    private const float HalfWidth = 62;
    private const float Halo = 112;
    private const double SecondsToRest = 0.3;

    private static readonly SKColor Gold = SKColor.Parse("#FFE08A");

    /// <summary>Counts the places in which rays have come to rest. There they are drawn only once.</summary>
    private static readonly PerGame<int> Rests = new();

    private readonly List<Vector2> _blessers = [];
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
                _found.Add(Box.FromWorld(friend.FaceAtRest));
        }

        if (!_found.SequenceEqual(_blessers))
        {
            _blessers.Clear();
            _blessers.AddRange(_found);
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
        var source = new SKPoint(bounds.MidX, bounds.Top - 20);
        foreach (var place in _blessers)
        {
            var to = new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y);
            // Three in each other: towards its edges a ray grows faint.
            using var light = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(source, to, [Gold.WithAlpha(0x58), Gold.WithAlpha(0x20)], SKShaderTileMode.Clamp) };
            foreach (var width in (ReadOnlySpan<float>)[1.15f, 0.9f, 0.65f])
            {
                using var outline = new SKPathBuilder();
                outline.AddPoly([new SKPoint(source.X - (14 * width), source.Y), new SKPoint(source.X + (14 * width), source.Y),
                    new SKPoint(to.X + (HalfWidth * width), to.Y), new SKPoint(to.X - (HalfWidth * width), to.Y)], true);
                using var beam = outline.Detach();
                canvas.DrawPath(beam, light);
            }

            using var halo = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(to, Halo, [Gold.WithAlpha(0xB0), Gold.WithAlpha(0)], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(to, Halo, halo);
        }
    }
}
