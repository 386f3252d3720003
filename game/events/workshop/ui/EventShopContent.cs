/*
 * Builds an event's shop: a stall with its keeper above and shelves of offers scrolling below.
 * Setup shows the event's token and gives each offer a slot, reusing those from earlier calls and
 * adding slots and shelves as they run out. It runs again through Refresh when the screen is
 * enabled and when event progress is refreshed, so it has to bear being repeated.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Otto's stall on the sea bed. Its shelves scroll below his counter.</summary>
public sealed class EventShopContent : EventPopupComponent
{
    private const int Columns = 3;
    private const float Awning = 96;
    private const float Shelves = 380;

    /// <summary>
    /// In the order of the offers: slot i shows offer i. Its count also decides when a new shelf
    /// begins.
    /// </summary>
    internal readonly List<EventShopSlot> _slots = [];
    internal readonly SceneObject _shopSlotsGridParent = new("Offers", new Column { FitsContent = true, Padding = new Padding(0, 0, 0, 60) });

    private readonly ItemQuantityBehaviour _shells = new();

    public static SceneObject Create()
    {
        var content = new EventShopContent();
        var cloud = new EventCloudHolderComponent();
        content._additionalComponents = [cloud];
        // Bed and front come after the list, so the offers scroll behind them. The front goes from
        // 96 to 396 and covers the first 16 of the shelves. Neither catches the pointer, so the
        // list below them can still be touched.
        return new SceneObject("Market", content)
        {
            new SceneObject("Water", new Cover("things/reef/water", 720 / 1280f)).Fill(),
            new SceneObject("Wall", new Picture("things/reef/wall") { CatchesPointer = false, KeepsAspect = false }).Fill(0, Shelves - 10, 0, 0),
            Look.List("Shelves", content._shopSlotsGridParent).Fill(0, Shelves, 0, 0),
            new SceneObject("Bed", new Picture("things/reef/bed") { CatchesPointer = false }).FillBottom(210),
            new SceneObject("Front", new Picture("things/reef/front") { CatchesPointer = false }).FillTop(300, Awning),
            Hanging.Create("things/reef/lamp", 168, 196, 4).At(Anchor.TopRight, -18, -196),
            new StallKeeper().Create(222, 185).At(Anchor.TopLeft, 36, -208),
            EventHostBubble.Create(cloud, isBelow: false).At(Anchor.TopLeft, 272, -228),
            content._shells.Create().At(Anchor.TopLeft, 320, -298),
        }.Fill();
    }

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        // The token is set before the offers are looked at, so it is right even when there are
        // none to show.
        _shells.SetupItem(Event?.Config?.ShopConfig?.TokenId ?? 0);
        // Null ends here with a warning and leaves the slots as they were; an empty list passes
        // and just does nothing.
        if (Event?.Shop?.ShopOffers is not { } offers)
        {
            Log.Warning("recived list of offers is null");
            return;
        }

        for (var i = 0; i < offers.Count; i++)
        {
            // Slots are added one at a time, so this is met exactly when slot i doesn't exist yet.
            if (i == _slots.Count)
                AddSlot();
            _slots[i].Setup(offers[i]);
        }
    }

    public void Refresh() => Setup(EventId);

    public void OnClickExit() => OnExitAction?.Invoke();

    protected override void OnEnable()
    {
        // Registered before the check, so a screen enabled ahead of its first Setup still listens.
        Listen(EventManager.OnEventsProgressesRefreshed, Refresh);
        // Before its first opening it belongs to no event.
        if (EventId > 0)
            Refresh();
    }

    private void AddSlot()
    {
        // Asked before the slot is added: at 0, 3 and 6 slots a new shelf is begun, so the seventh
        // slot opens the third shelf.
        if (_slots.Count % Columns == 0)
        {
            _shopSlotsGridParent.Add(new SceneObject("Shelf", new Picture("things/reef/shelf") { CatchesPointer = false, KeepsAspect = false }, new Row { Align = Align.Center })
                .Size(0, EventShopSlot.ShelfHeight));
        }

        var slot = new EventShopSlot();
        _slots.Add(slot);
        // The last child is the shelf being filled. This holds as long as nothing but shelves is
        // added to the parent.
        _shopSlotsGridParent.Children[^1].Add(slot.Create());
    }
}
