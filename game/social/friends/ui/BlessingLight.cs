using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>From the light above one golden ray falls on everybody who has blessed the player.</summary>
internal sealed class BlessingLight(VirtualList friends) : Component
{
    private const float HalfWidth = 62;

    private readonly List<Vector2> _blessers = [];
    private readonly List<Vector2> _found = [];
    private Drawing? _drawing;

    public SceneObject Create() => new SceneObject("Blessings", _drawing = new Drawing(Draw) { CatchesPointer = false }, this).Fill();

    /// <summary>The islands move with the list.</summary>
    protected override void OnLateUpdate()
    {
        _found.Clear();
        foreach (var cell in friends.Cells.Values)
        {
            if (cell.Get<FriendsListSlotBehaviour>() is { IsBlesser: true } friend)
                _found.Add(Box.FromWorld(friend.Face.WorldCenter));
        }

        if (_found.SequenceEqual(_blessers))
            return;
        _blessers.Clear();
        _blessers.AddRange(_found);
        _drawing!.Redraw();
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        var source = new SKPoint(bounds.MidX, bounds.Top - 20);
        foreach (var place in _blessers)
        {
            var to = new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y);
            // Three in each other: towards its edges a ray grows faint.
            using var light = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(source, to, [SKColor.Parse("#FFE08A").WithAlpha(0x58), SKColor.Parse("#FFE08A").WithAlpha(0x20)], SKShaderTileMode.Clamp) };
            foreach (var width in (ReadOnlySpan<float>)[1.15f, 0.9f, 0.65f])
            {
                using var outline = new SKPathBuilder();
                outline.AddPoly([new SKPoint(source.X - (14 * width), source.Y), new SKPoint(source.X + (14 * width), source.Y),
                    new SKPoint(to.X + (HalfWidth * width), to.Y), new SKPoint(to.X - (HalfWidth * width), to.Y)], true);
                using var beam = outline.Detach();
                painter.Canvas.DrawPath(beam, light);
            }

            using var halo = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(to, 112, [SKColor.Parse("#FFD86B").WithAlpha(0xB0), SKColor.Parse("#FFD86B").WithAlpha(0)], SKShaderTileMode.Clamp) };
            painter.Canvas.DrawCircle(to, 112, halo);
        }
    }
}
