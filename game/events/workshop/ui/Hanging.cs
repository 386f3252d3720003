namespace Tarvello;

/// <summary>Hangs on a cord and sways a little.</summary>
internal sealed class Hanging : Component
{
    private const float Degrees = 4;
    private const double Seconds = 5;

    private Pace _pace = new(12);

    /// <param name="cord">From its upper edge down to the picture's. It goes on behind the light until it meets the thing.</param>
    public static SceneObject Create(string picture, float width, float height, float cord) => new SceneObject("Lamp", new Hanging())
    {
        new SceneObject("Cord", new Panel(SkiaSharp.SKColor.Parse("#FFE0B0").WithAlpha(0xA0)) { CatchesPointer = false }).Size(2, cord + (height * 0.36f)).At(Anchor.Top),
        new SceneObject("Light", new Picture(picture) { CatchesPointer = false }).Size(width, height).At(Anchor.Top, 0, -cord),
    }.Size(width, cord + height).PivotAt(0.5f, 1);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            Box.Rotation = Degrees * MathF.Sin((float)(Time.UnscaledNow / Seconds % 1 * Math.Tau));
    }
}
