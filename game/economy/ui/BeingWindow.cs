using System.Globalization;

namespace Tarvello;

/// <summary>
/// A small window to the place where a being lives, painted once for each research. Until one is painted, the being stands in the
/// dark hollow.
/// </summary>
internal sealed class BeingWindow
{
    /// <summary>Width of a painted window for its height of 1.</summary>
    private const float Shape = 132 / 108f;

    private readonly Picture _place = new() { CatchesPointer = false, KeepsAspect = false };
    private readonly Picture _being = new() { CatchesPointer = false };

    public Bounce Bounce { get; } = new();

    /// <summary>As high as wide for a round one: then the sides are cut.</summary>
    public SceneObject Create(string name, float width, float height, Corners corners)
    {
        var full = Math.Max(width, height * Shape);
        return new SceneObject(name, new Panel(Look.IconHollow with { Corners = corners }) { CatchesPointer = false }, new Mask { Corners = corners })
        {
            new SceneObject("Place", _place).Size(full, full / Shape).At(Anchor.Center),
            new SceneObject("Being", _being, Bounce).Size(height * 0.72f, height * 0.72f).At(Anchor.Center),
        }.Size(width, height);
    }

    /// <param name="graphicId">Of the research that brought it; 0 shows nothing.</param>
    /// <param name="owner">When it is gone, a picture that is still on its way is not shown any more.</param>
    /// <param name="rarity">Of a creature. Its nest tells at a glance how rare it is.</param>
    public void Show(int graphicId, Component owner, Rarity? rarity = null) => Find(graphicId, owner, (id, isPlace) =>
        (_place.Id, _being.Id) = isPlace ? (id, "") : (rarity is { } known ? $"beings/home-{Math.Max(1, (int)known)}" : "", id));

    /// <summary>Looks for the painted window, then for the being alone.</summary>
    public static void Find(int graphicId, Component owner, Action<string, bool> show)
    {
        var painted = "beings/" + graphicId.ToString(CultureInfo.InvariantCulture);
        if (graphicId <= 0)
            show("", false);
        else if (PictureStore.Current.Has(painted))
            show(painted, true);
        else
            Resources.LoadResearchSprite(graphicId, picture =>
            {
                if (!owner.IsDestroyed)
                    show(picture ?? "", false);
            }, owner);
    }
}
