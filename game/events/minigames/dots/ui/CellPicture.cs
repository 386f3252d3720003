using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>A painted thing of the puzzle, ready to be drawn around its middle many times a frame.</summary>
internal readonly record struct CellPicture(string Id, SKRect Place)
{
    public static CellPicture Of(string id) => new(id, PaintedThing.PlaceOf(id));

    public void Draw(Painter painter, float x, float y, float size = 1)
    {
        if (Id.Length > 0)
            painter.Picture(PictureStore.Current.Get(Id, Math.Max(Place.Width, Place.Height) * painter.Scale * size),
                SKRect.Create(x + (Place.Left * size), y + (Place.Top * size), Place.Width * size, Place.Height * size));
    }

    /// <summary>The same, leaning to a side by so many degrees.</summary>
    public void Draw(Painter painter, float x, float y, float size, float degrees)
    {
        var canvas = painter.Canvas;
        var restore = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        Draw(painter, 0, 0, size);
        canvas.RestoreToCount(restore);
    }
}

internal static class Places
{
    /// <summary>A point of the whole picture as this rectangle draws it: from its upper left corner, growing downwards.</summary>
    public static Vector2 ToDrawing(this Box box, Vector2 place)
    {
        var own = box.FromWorld(place);
        return own with { Y = box.ActualSize.Y - own.Y };
    }
}
