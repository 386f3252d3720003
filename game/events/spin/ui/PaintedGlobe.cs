/*
 * Draws the globe's layers from painted pictures, scaling each by the wanted radius over
 * WheelBehaviour.PlanetRadius. Ball and ring go through DrawTurned, which keeps turned copies,
 * while the gloss goes through Put and takes no angle. DrawLife is separate from Draw, so a caller
 * can lay the ring beneath the ball and scale it alone.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The world as a ball, turned by some degrees, below a gloss that stands still.</summary>
internal static class PaintedGlobe
{
    private const string Globe = "things/wheel/globe";
    private const string Gloss = "things/wheel/gloss";
    private const string Ring = "things/wheel/ring";
    private const string SmallRing = "things/wheel/ring-small";

    /// <summary>What is needed to draw it, and how large.</summary>
    public static IEnumerable<(string Id, float Size)> Pictures(float radius, bool isNear = false) =>
        new[] { Globe, Gloss, isNear ? SmallRing : Ring }.Select(id => (id, PaintedThing.PlaceOf(id).Width * radius / WheelBehaviour.PlanetRadius));

    public static void Draw(Painter painter, float x, float y, float radius, float degrees)
    {
        DrawBall(painter, x, y, radius, degrees);
        DrawGloss(painter, x, y, radius);
    }

    public static void DrawBall(Painter painter, float x, float y, float radius, float degrees) => DrawTurned(painter, Globe, x, y, radius, degrees);

    public static void DrawGloss(Painter painter, float x, float y, float radius) => Put(painter, Gloss, x, y, radius / WheelBehaviour.PlanetRadius);

    /// <summary>All who live on it.</summary>
    /// <param name="isNear">Then they are smaller beside it.</param>
    public static void DrawLife(Painter painter, float x, float y, float radius, float degrees, bool isNear = false) => DrawTurned(painter, isNear ? SmallRing : Ring, x, y, radius, degrees);

    private static void Put(Painter painter, string id, float x, float y, float scale)
    {
        var place = PaintedThing.PlaceOf(id);
        painter.Picture(PictureStore.Current.Get(id, place.Width * scale * painter.Scale), SKRect.Create(x + (place.Left * scale), y + (place.Top * scale), place.Width * scale, place.Height * scale));
    }

    private static void DrawTurned(Painter painter, string id, float x, float y, float radius, float degrees)
    {
        // Half the side of a square around (x, y), taken from the left edge only; the picture
        // therefore has to be painted evenly around its origin.
        var reach = -PaintedThing.PlaceOf(id).Left * radius / WheelBehaviour.PlanetRadius;
        var place = SKRect.Create(x - reach, y - reach, 2 * reach, 2 * reach);
        // Angles are kept in steps of a tenth of a degree: 12.31 and 12.34 share the copy for
        // 12.3.
        var key = (id, MathF.Round(degrees, 1));
        if (painter.Again(key, place) || PictureStore.Current.Get(id, 2 * reach * painter.Scale, out var isFitting) is not { } picture)
            return;
        // A picture that does not fit the size yet is kept under its own id as well. Under the
        // plain key it would be found again by the test above, and the fitting one would never
        // replace it.
        painter.Cached(isFitting ? key : (key, picture.UniqueId), place, (canvas, size) =>
        {
            // The canvas here begins at the copy's own corner, so the turn is about the middle of
            // size and not about x and y.
            canvas.RotateDegrees(degrees, size.Width / 2, size.Height / 2);
            canvas.DrawImage(picture, SKRect.Create(size), Sampling.Small);
        });
    }
}
