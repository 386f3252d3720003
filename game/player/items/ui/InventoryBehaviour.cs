/*
 * Builds the inventory page: two tabs and a crafting button above a cabinet of shelves, which show
 * either the player's own inventory or the items that the backend returns. Create assembles the
 * scene; from then on the contents change through Setup, which Enable, the tab handlers and the
 * two event listeners call. Setup picks its source by _isShowingServerItems, marks as new what is
 * missing from _seen, and then passes the same items to MarkAsSeen, which stores their ids in the
 * settings.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>All that the player owns, on shelves: in his backpack, and in the vault that the server keeps.</summary>
public sealed class InventoryBehaviour : CharacterPopupContent
{
    private const int Columns = 4;
    private const float TabsHeight = 72;
    private const float Frame = 18;

    private static readonly PanelStyle Wood = new() { Fill = SKColor.Parse("#8E72E6"), FillBottom = SKColor.Parse("#5B43B4") };

    internal readonly ButtonLoader _serverItemButton;
    internal readonly ButtonLoader _clientItemButton;

    private readonly VirtualList _shelves = new() { Cell = InventoryPlace.Create, CellHeight = InventoryPlace.Height, Columns = Columns };
    /// <summary>
    /// With shelves 145 high the offset comes to -307: two whole shelves and 17 more, so the plaque
    /// hangs in front of the third.
    /// </summary>
    private readonly SceneObject _nothing = new SceneObject("Nothing", new Panel(Look.Plaque) { CatchesPointer = false }).Size(480, 92).At(Anchor.Top, 0, -17 - (2 * InventoryPlace.Height));
    private readonly Label _nothingText = new("", Look.Body with { Align = TextAlign.Center });
    /// <summary>
    /// A copy taken in Enable. MarkAsSeen adds to the settings and not to this set, so an item
    /// stays new through tab changes and refreshes until the page is enabled again.
    /// </summary>
    private HashSet<int> _seen = [];
    private bool _isShowingServerItems;

    private InventoryBehaviour()
    {
        _clientItemButton = new ButtonLoader("INVENTORY_BACKPACK", ButtonColor.Tab, OnClickGoToItems);
        _serverItemButton = new ButtonLoader("INVENTORY_VAULT", ButtonColor.Tab, OnClickGoToServerItems);
        _nothing.Add(new SceneObject("Text", _nothingText).Fill(20, 8, 20, 8));
    }

    public static SceneObject Create()
    {
        var inventory = new InventoryBehaviour();
        return new SceneObject("Inventory", inventory)
        {
            new SceneObject("Choice", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Backpack", inventory._clientItemButton, new LayoutElement { Flexible = 1 }),
                new SceneObject("Vault", inventory._serverItemButton, new LayoutElement { Flexible = 1 }),
                CraftsButtonBehaviour.Create().Size(196, 0),
            }.FillTop(54, 8, 16, 16),
            new SceneObject("Cabinet", new Panel(Wood))
            {
                Look.List("Shelves", inventory._shelves).Fill(Frame, 0, Frame, 0),
                inventory._nothing,
            }.Fill(0, TabsHeight, 0, 0),
        };
    }

    public override void Enable(bool enable)
    {
        base.Enable(enable);
        if (!enable)
            return;
        _isShowingServerItems = false;
        // What is new stays so for as long as the player looks.
        _seen = [.. GameMaster.Settings.SeenItems];
        Setup(isNew: true);
    }

    public void OnClickGoToItems() => Show(areServerItems: false);

    public void OnClickGoToServerItems() => BottomMenuBehaviour.RequireLogin(() =>
    {
        // The page may have been destroyed before the callback runs, and Show would then work on
        // objects that are gone.
        if (!IsDestroyed)
            Show(areServerItems: true);
    });

    protected override void OnEnable()
    {
        Listen(EventManager.InventoryStateChanged, () => Setup(isNew: false));
        Listen(EventManager.OnUserRefreshed, () => Setup(isNew: false));
    }

    private void Show(bool areServerItems)
    {
        _isShowingServerItems = areServerItems;
        Setup(isNew: true);
    }

    /// <param name="isNew">Begins at the uppermost shelf; otherwise the player stays where he is.</param>
    private void Setup(bool isNew)
    {
        // The tab that is already shown is the disabled one, so a tap can only lead to the other.
        _clientItemButton.IsEnabled = _isShowingServerItems;
        _serverItemButton.IsEnabled = !_isShowingServerItems;
        var items = (_isShowingServerItems ? GameManager.Backend.GetServerItemsToDisplayInInventory() : GameManager.Player.GetInventory().GetItems()).Order().ToArray();
        // Fills the visible height with shelves even when there are few items. At a height of 700,
        // ceil(700 / 145) gives 5 shelves; 9 items need (9 + 3) / 4 = 3, so 5 are built and 11
        // places stay free. With 21 items 6 are needed, and the list scrolls.
        var shelves = Math.Max((int)MathF.Ceiling(_shelves.Box.Height / InventoryPlace.Height), (items.Length + Columns - 1) / Columns);
        var places = Enumerable.Range(0, shelves * Columns)
            .Select(index => (object)(index < items.Length ? new InventoryPlace.Entry(items[index], !_seen.Contains(items[index].Id)) : default));
        if (isNew)
            _shelves.RefillFromStart(places);
        else
            _shelves.Replace(places);
        _nothing.SetActive(items.Length == 0);
        _nothingText.Text = GameManager.Language.Get(_isShowingServerItems ? "INVENTORY_VAULT_EMPTY" : "INVENTORY_BACKPACK_EMPTY");
        MarkAsSeen(items);
    }

    private static void MarkAsSeen(Item[] items)
    {
        var seen = GameMaster.Settings.SeenItems;
        // Also true for an empty array. Without this return, each refresh would write the settings
        // and raise the event again though nothing is new.
        if (Array.TrueForAll(items, item => seen.Contains(item.Id)))
            return;
        GameMaster.Settings.SeenItems = [.. seen, .. items.Select(static item => item.Id)];
        // Raised after the assignment, so that listeners already read the new list.
        EventManager.OnItemListRefresh.Invoke();
    }
}
