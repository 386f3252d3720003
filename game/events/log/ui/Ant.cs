/*
 * Shows an ant as one picture whose frames are swapped on each update; whoever creates it places
 * it and switches its walk through IsWalking.
 */
namespace Tarvello;

/// <summary>An ant on its way to the right.</summary>
internal sealed class Ant(double start) : Component
{
    public const float Shape = 126 / 89f;

    private const string Folder = "things/leafcutters/ant-";
    private const double SecondsOfStep = 0.11;

    private static readonly string[] Steps = [Folder + 0, Folder + 1, Folder + 0, Folder + 3];

    private readonly Picture _picture = new(Steps[0]) { CatchesPointer = false };

    /// <summary>Its legs move.</summary>
    public bool IsWalking { get; set; }

    public static SceneObject Create(float width, double start = 0, bool isWalking = false)
    {
        var ant = new Ant(start) { IsWalking = isWalking };
        return new SceneObject("Ant", ant._picture, ant).Size(width, width / Shape);
    }

    /// <summary>
    /// Four frames take 0.44 seconds; a start of 0.13 puts an ant about one frame ahead, so a group
    /// does not step in unison.
    /// </summary>
    protected override void OnUpdate() => _picture.Id = IsWalking ? Steps[(int)((Time.UnscaledNow + start) / SecondsOfStep) % Steps.Length] : Steps[0];
}
