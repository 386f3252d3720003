/*
 * Shows a beaver gnawing at a trunk in an endless round, worked out anew on each update from the
 * unscaled clock. Create lays three figures over the same spot and adds the trunk and the
 * shavings; OnUpdate then keeps one of the figures active and throws shavings as a bite begins.
 * The number of the running bite is what it carries from one update to the next.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Gnaws four times, and then looks at what it has done.</summary>
internal sealed class BeaverAtWork : Component
{
    private const string Folder = "things/workshop/";
    private const int Bites = 4;
    private const double SecondsOfBite = 0.34;
    private const double SecondsOfLook = 2;

    private readonly Picture _awake = new(Folder + "beaver") { CatchesPointer = false };
    private readonly Picture _gnawing = new(Folder + "beaver-gnawing") { CatchesPointer = false };
    private readonly Picture _blinking = new(Folder + "beaver-blink") { CatchesPointer = false };
    private readonly Particles _shavings = new(new ParticleLook
    {
        Picture = Folder + "shaving-1", Life = (0.4f, 0.7f), Speed = (120, 260), Direction = (50, 130), Size = (18, 30), EndScale = 0.8f, Gravity = 520, FadesFrom = 0.7f, Colors = [SKColors.White],
    }) { IsEmitting = false, CatchesPointer = false };

    private int _bite = -1;

    /// <summary>Its zero is the ground below the beaver's middle.</summary>
    public SceneObject Create() => new SceneObject("Beaver", this)
    {
        Figure("Awake", _awake, 264, 242), Figure("Gnawing", _gnawing, 270, 210).Hidden(), Figure("Blinking", _blinking, 264, 242).Hidden(),
        new SceneObject("Trunk", new Picture(Folder + "trunk") { CatchesPointer = false }).Size(88, 155).At(Anchor.Bottom, 186, 0),
        new SceneObject("Shavings", _shavings).Size(30, 12).At(Anchor.Bottom, 172, 78),
    }.Size(264, 242);

    protected override void OnUpdate()
    {
        // A round lasts 4 * 0.34 + 2 = 3.36 seconds, and the bites take the first 1.36 of them.
        var at = Time.UnscaledNow % ((Bites * SecondsOfBite) + SecondsOfLook);
        var bite = (int)(at / SecondsOfBite);
        var isBiting = bite < Bites && at % SecondsOfBite < SecondsOfBite * 0.6;
        // Within the look this holds from 1.4 to 1.52 and from 2.8 to 2.92 seconds, so it blinks
        // twice a round.
        var isBlinking = !isBiting && at % 1.4 < 0.12 && bite >= Bites;
        _gnawing.SceneObject.SetActive(isBiting);
        _blinking.SceneObject.SetActive(isBlinking);
        _awake.SceneObject.SetActive(!isBiting && !isBlinking);
        // A bite spans several updates, but its number differs from the kept one just at the first
        // of them.
        if (isBiting && bite != _bite)
            _shavings.Emit(4);
        _bite = isBiting ? bite : -1;
    }

    /// <summary>The tail's end stays where it is.</summary>
    private static SceneObject Figure(string name, Picture picture, float width, float height) => new SceneObject(name, picture).Size(width, height).At(Anchor.BottomLeft);
}
