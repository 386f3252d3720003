namespace Tarvello;

/// <summary>One figure in several pictures, of which one is seen. All stand on the same zero.</summary>
internal sealed class Poses
{
    /// <summary>Units of the longest side: pictures that come late would leave a hole in a movement.</summary>
    private const float Size = 320;

    private int _shown;

    public Poses(PaintedSet art, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            Figure.Add(art.Create(name).Hidden());
        Figure.Children[0].Activate();
        _ = PictureStore.Current.PreloadAsync([.. names.ToArray().Select(name => $"things/{art.Folder}/{name}")], Size * Screen.PixelScale);
    }

    public SceneObject Figure { get; } = new SceneObject("Body").Size(0, 0);

    public void Show(int pose)
    {
        if (pose == _shown)
            return;
        Figure.Children[_shown].Deactivate();
        Figure.Children[pose].Activate();
        _shown = pose;
    }
}
