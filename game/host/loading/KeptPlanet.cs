namespace Tarvello;

/// <summary>The player's planet under glass: whatever happens to his computer, it is kept.</summary>
/// <param name="window">Which asks for what it takes. It lies before the glass's foot, or beside it where there is room.</param>
internal sealed class KeptPlanet(SceneObject window) : Component
{
    private const string Folder = "things/feast/";
    private const float Scale = 1.21f;
    private const float ScaleInWide = 2.2f;

    /// <summary>Of the planet's middle above the foot.</summary>
    private const float Floats = 146;
    private const float ScaleOfPlanet = 0.43f;

    /// <summary>Of the window's middle, below the screen's.</summary>
    private const float Lower = 236;
    private const float FootAboveWindow = 66;
    private const float FootInWide = -373;
    private const float AsideInWide = -420;
    private const float WindowInWide = 500;

    private readonly SceneObject _glass = new SceneObject("Glass")
    {
        Part("foot"), RisingPlanet.Ground(ScaleOfPlanet * ScaleInWide).At(Anchor.Center, 0, Floats), Part("dome"),
    }.Size(0, 0);

    private (float, float, float) _room;

    public SceneObject Create() => new SceneObject("Kept", this) { _glass }.Fill();

    protected override void OnUpdate()
    {
        if (_room == (Box.Width, Box.Height, window.Box.Height))
            return;
        _room = (Box.Width, Box.Height, window.Box.Height);
        var isWide = Box.Width > Box.Height;
        window.At(Anchor.Center, isWide ? WindowInWide : 0, isWide ? 0 : -Lower);
        _glass.At(Anchor.Center, isWide ? AsideInWide : 0, isWide ? FootInWide : (window.Box.Height / 2) - Lower + FootAboveWindow);
        _glass.Box.Scale = new(isWide ? ScaleInWide : Scale);
        // Painted as sharp as it is at its largest.
        _glass.Find("Ground")!.Box.Scale = new(1 / ScaleInWide);
    }

    private static SceneObject Part(string name) => new SceneObject(name, new PaintedThing { Id = Folder + name, CatchesPointer = false }).Size(1, 1).At(Anchor.Center);
}
