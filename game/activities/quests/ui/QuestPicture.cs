namespace Tarvello;

/// <summary>What a quest is about. The painted windows to the places of beings fill their frame; everything else stands in it.</summary>
internal sealed class QuestPicture
{
    private const string Windows = "beings/";

    /// <summary>Width of a painted window for its height of 1.</summary>
    private const float Shape = 132 / 108f;

    private readonly Picture _place = new() { CatchesPointer = false, KeepsAspect = false };
    private readonly Picture _thing = new() { CatchesPointer = false };

    public SceneObject Create(float size) => new SceneObject("Picture", new Panel(Look.IconHollow) { CatchesPointer = false }, new Mask { Corners = 18 })
    {
        new SceneObject("Place", _place).Size(size * Shape, size).At(Anchor.Center),
        new SceneObject("Thing", _thing).Size(size * 0.86f, size * 0.86f).At(Anchor.Center),
    }.Size(size, size);

    public void Show(string id) => (_place.Id, _thing.Id) = id.StartsWith(Windows, StringComparison.Ordinal) ? (id, "") : ("", id);
}
