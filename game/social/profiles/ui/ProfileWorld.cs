using SkiaSharp;

namespace Tarvello;

/// <summary>The world before which a player stands: one's own as it is now, and for everybody else one of the fifteen that never changes.</summary>
internal sealed class ProfileWorld
{
    /// <summary>From the page's upper edge, behind the top bar.</summary>
    private const float Shore = 483;
    private const float WaterEdge = 543;
    private const float SurfaceHeight = 90;
    private const float Height = 1188;
    private const float WidestAnimal = 200;

    /// <summary>White must be read in every sea.</summary>
    private static readonly SKColor Shallow = SKColor.Parse("#122A94");
    private static readonly SKColor Deep = SKColor.Parse("#151A66");

    private readonly WorldStill _world = new() { Shore = new SKPoint(0.5f, Shore / Height), Scale = 1, WidestAnimal = WidestAnimal, CatchesPointer = false };
    private readonly SceneObject _dark = new("Depth")
    {
        new SceneObject("Surface", new Panel(new PanelStyle { Fill = Shallow.WithAlpha(0), FillBottom = Shallow.WithAlpha(0xB4) }) { CatchesPointer = false }).FillTop(SurfaceHeight, WaterEdge),
        new SceneObject("Deep", new Panel(new PanelStyle { Fill = Shallow.WithAlpha(0xB4), FillBottom = Deep.WithAlpha(0xD4) }) { CatchesPointer = false }).Fill(0, WaterEdge + SurfaceHeight),
    };
    private SceneObject? _all;

    public SceneObject Create(CanvasGroup arriving)
    {
        // In a high window the sea goes on below the painted one.
        var end = new SceneObject("End", new Panel(new PanelStyle { Fill = Deep.WithAlpha(0), FillBottom = Deep }) { CatchesPointer = false }).FillBottom(200);
        _all = new SceneObject("Land and Sea") { new SceneObject("View", arriving) { new SceneObject("World", _world).Fill(), end }.FillTop(Height), _dark.Fill() }.Fill();
        return new SceneObject("World", new Panel(Deep)) { _all };
    }

    /// <summary>Where the page is lower, so is the sky above the water.</summary>
    public void Raise(float by) => _all!.Fill(0, -by);

    /// <param name="userId">None is the player himself.</param>
    public void Show(string? userId)
    {
        _world.Show(userId == null ? GameManager.Ages.CurrentAge() : Of(userId), WorldLife.Full);
        _dark.SetActive(userId != null);
    }

    internal static AgeType Of(string userId) => (AgeType)(1 + (userId.Aggregate(17u, static (sum, letter) => (sum * 31) + letter) % 15));
}
