using SkiaSharp;

namespace Tarvello;

/// <summary>A small fire; its foot lies in the middle of the object.</summary>
internal sealed class Flame : Graphic
{
    private const string Thing = "things/archery/fire";

    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var place = PaintedThing.PlaceOf(Thing);
        // Short, uneven steps, each of which is drawn once and kept.
        var high = MathF.Round(MathF.Sin((float)(Time.UnscaledNow * 7 % Math.Tau)) + MathF.Sin((float)(Time.UnscaledNow * 17 % Math.Tau))) * 0.03f;
        painter.Picture(PictureStore.Current.Get(Thing, place.Height * painter.Scale),
            SKRect.Create(bounds.MidX + place.Left, bounds.MidY - (place.Height * (1 + high)), place.Width, place.Height * (1 + high)), new PictureStyle { KeepsAspect = false });
    }
}
