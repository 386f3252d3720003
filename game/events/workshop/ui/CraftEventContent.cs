/*
 * Builds the workshop screen: a fixed scene with the beaver and its bench above, and a scrolling
 * list of recipes below. CraftsContent fills and refreshes the list through Shown and List; what
 * is added here is the scenery, the count of the event's token and the note for an event without
 * recipes. Create must come before Setup, which fills what Create has put into the tree.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The first workshop with a window: the beaver at its bench, and below it the boards with its recipes.</summary>
public sealed class CraftEventContent : CraftsContent
{
    private const float Bench = 408;

    internal readonly VirtualList _scrollRect = new() { Cell = BenchCraftSlotBehaviour.Create, CellHeight = BenchCraftSlotBehaviour.Height, Padding = new Padding(0, 16, 0, 24) };
    internal readonly SceneObject _unableToDownloadCraftsNoftification = Look.Empty("crafts", "EVENT_CRAFTS_NONE", "No Recipes").Fill(0, Bench, 0, 0).Hidden();

    private readonly ItemQuantityBehaviour _logs = new();

    /// <summary>
    /// Null when the event or its crafts are missing; Refill then leaves the list alone.
    /// </summary>
    protected override IReadOnlyList<EventCraft>? Shown => Event?.Crafts?.Crafts;

    private protected override VirtualList List => _scrollRect;

    public static SceneObject Create()
    {
        var content = new CraftEventContent();
        var cloud = new EventCloudHolderComponent();
        content._additionalComponents = [cloud];
        // The scene comes after the list and reaches down to 460, while the list begins at 424, so
        // recipes scroll away behind the bench's board. The cloud is both an additional component
        // of the content and the speaker in the bubble, and has to be the same object.
        return new SceneObject("Workshop", content)
        {
            new SceneObject("Wall", new Cover("things/workshop/wall", 720 / 1280f)).Fill(),
            Look.List("Recipes", content._scrollRect).Fill(0, Bench + 16, 0, 0),
            content._unableToDownloadCraftsNoftification,
            new SceneObject("Scene")
            {
                new SceneObject("Window", new Picture("things/workshop/window") { CatchesPointer = false }).Size(218, 213).At(Anchor.TopRight, -20, -118),
                content._logs.Create().At(Anchor.TopRight, -54, -340),
                Hanging.Create("things/workshop/lantern", 178, 178, 0).At(Anchor.Top, 70, -82),
                new BeaverAtWork().Create().At(Anchor.TopLeft, 22, -Bench + 244),
                new SceneObject("Bench", new Picture("things/workshop/board") { CatchesPointer = false }).FillTop(72, Bench - 20, -6, -6),
                EventHostBubble.Create(cloud, isBelow: true).At(Anchor.TopLeft, 20, -114),
            }.FillTop(Bench + 52),
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        // Null and an empty list both bring up the note. Event is read after the base call, as it
        // is in Refill.
        _unableToDownloadCraftsNoftification.SetActive(Shown is not { Count: > 0 });
        _logs.SetupItem(Event?.Config?.CraftConfig?.TokenId ?? 0);
    }
}
