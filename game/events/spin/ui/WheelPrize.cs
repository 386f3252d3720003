/*
 * Paints a prize's picture with its amount tag and keeps the result in the painter's cache. The
 * caller has already turned and moved the canvas, so zero is the prize's middle and the wheel's
 * middle lies straight below it. While the wheel is blurred, the trailing copies become part of
 * the same kept picture.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Draws a prize as it lies on a wheel, upright towards the rim, with its amount on a tag.</summary>
internal static class WheelPrize
{
    private const float Room = 132;
    private const int Ghosts = 4;
    private const float DegreesBetweenGhosts = 2.7f;

    private static readonly PanelStyle Tag = new() { Fill = SKColor.Parse("#2FBF71"), FillBottom = SKColor.Parse("#229C5A"), Corners = 15 };
    private static readonly TextStyle TagText = Look.BadgeText with { Size = 21, Wraps = false };

    /// <param name="radius">How far its middle lies from the wheel's.</param>
    /// <param name="isBlurred">It drags fainter copies of itself behind.</param>
    public static void Draw(Painter painter, Item item, float radius, float size, bool isBlurred)
    {
        // Length of the arc back to the last ghost: at radius 226 and 4 * 2.7 degrees it is about
        // 43 units, added on the left.
        var behind = isBlurred ? radius * DegreesBetweenGhosts * Ghosts * MathF.PI / 180 : 0;
        var place = SKRect.Create(-(Room / 2) - behind, -Room / 2, Room + behind, Room + (behind / 6));
        var (graphic, amount) = (item.Graphic, ItemIcon.AmountOf(item));
        var key = (nameof(WheelPrize), graphic, amount, isBlurred, size);
        if (painter.Again(key, place) || PictureStore.Current.Get(graphic, size * painter.Scale, out var isFitting) is not { } picture)
            return;
        // A picture that doesn't fit yet is kept under its own id as well, so that Again above
        // doesn't take it for the fitting one.
        painter.Cached(isFitting ? key : (key, picture.UniqueId), place, (canvas, _) =>
        {
            canvas.Translate(-place.Left, -place.Top);
            using var own = new Painter(canvas, painter.Cache, painter.Scale);
            for (var i = isBlurred ? Ghosts : 0; i > 0; i--)
            {
                canvas.Save();
                // Turns about the wheel's middle, against its direction; the farthest and faintest
                // copy comes first, so nearer ones cover it.
                canvas.RotateDegrees(-DegreesBetweenGhosts * i, 0, radius);
                own.Opacity = 0.34f - (0.07f * i);
                DrawThing(own, picture, size);
                canvas.Restore();
            }

            own.Opacity = 1;
            DrawThing(own, picture, size);
            if (amount.Length > 0)
                DrawTag(own, amount, size);
        });
    }

    private static void DrawThing(Painter painter, SKImage picture, float size) =>
        painter.Picture(picture, SKRect.Create(-size / 2, (-size / 2) - 8, size, size));

    private static void DrawTag(Painter painter, string amount, float size)
    {
        var text = TextLayout.Get(amount, TagText);
        var (width, height) = (text.Width + 22, 31);
        // At size 94 it ends at 47 - 14 + 31 = 64, inside the 66 that Room leaves below the
        // middle.
        var tag = SKRect.Create(-width / 2, (size / 2) - 14, width, height);
        painter.Panel(tag, Tag);
        painter.Text(text, tag.MidX - (text.Width / 2), tag.MidY - (text.Height / 2));
    }
}
