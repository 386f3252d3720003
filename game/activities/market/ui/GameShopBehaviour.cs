/*
 * Runs one stall of the market: it shows the goods of one shop type, counts down to the next stock
 * and offers to restock for gems. CreateStall builds the scene, and Setup fills it, again on each
 * OnGameShopRefreshed. Setup sets lamps, button and time at once, then leaves the goods to
 * SetShopSlotsRoutine, which reuses the views kept in _spawnedSlots. OnUpdate keeps the time going
 * while the shop popup is open. The main stall has a Hamster as keeper; in a small one _keeper
 * stays null, and several methods go by that to choose their layout or skip a step.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A stall: its goods on their shelves, the time until new ones come, and what it costs not to wait for them.</summary>
public sealed class GameShopBehaviour : Component, IShopPanel
{
    /// <summary>From the lower edge of the last shelf to the stall's own.</summary>
    private const float BelowGoods = 18;

    private const float RoomForRestock = 200;
    private const int InRow = 3;

    /// <summary>Where the keeper leans out.</summary>
    private const float Counter = 292;

    private static readonly PanelStyle Sign = Look.Window with { Corners = 16, Border = Look.Gold, BorderWidth = 3, ShadowBlur = 10, ShadowDrop = 4 };

    internal readonly Label _timer = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, Color = SKColor.Parse("#FFE9B8"), MaxLines = 3 });
    internal readonly SceneObject _timerGo;
    internal readonly SceneObject _gameShopSlotsParent;
    internal readonly Template _slotTemplate;
    internal readonly ButtonLoader _buttonRefresh;
    internal readonly GameShopType _shopType;

    private readonly string _timerTag;
    /// <summary>
    /// Views by their place on the shelves. They are kept over restocks and given new slots, so a
    /// place is built once.
    /// </summary>
    private readonly Dictionary<int, GameShopSlotBehaviour> _spawnedSlots = [];
    private SceneObject? _restock;
    private SceneObject? _lamps;
    private Hamster? _keeper;
    private GameShop? _shop;
    private Routine? _shopsSetupRoutine;
    /// <summary>
    /// The seconds last written, so that the text is made anew once a second and not each frame.
    /// Setup puts back -1 to force a writing.
    /// </summary>
    private int _lastSecondsLeft = -1;

    /// <summary>The restock whose goods are shown.</summary>
    private double _shownRestock;

    private GameShopBehaviour(GameShopType type, string timerTag, Template slot)
    {
        (_shopType, _timerTag, _slotTemplate) = (type, timerTag, slot);
        _buttonRefresh = new ButtonLoader("", ButtonColor.Ocean, OnClickRefreshStock) { IsPriceBelow = true };
        _timerGo = new SceneObject("New Goods", new Panel(Sign) { CatchesPointer = false }) { new SceneObject("Time", _timer).Fill(10, 4, 10, 4) };
        _gameShopSlotsParent = new SceneObject("Goods");
    }

    /// <summary>A painted stall, 720 wide.</summary>
    /// <param name="picture">Of the set "market"; it has room for so many goods as the shop shows.</param>
    /// <param name="rows">One is a small stall, whose keeper is at the other one.</param>
    internal static SceneObject CreateStall(GameShopType type, string picture, string timerTag, int rows)
    {
        var stall = new GameShopBehaviour(type, timerTag, GameShopSlotBehaviour.CreateOnShelf);
        var isMain = rows > 1;
        var made = new SceneObject($"{type}", stall)
        {
            new SceneObject("Stall", new Picture("things/market/" + picture) { KeepsAspect = false, CatchesPointer = false }).Fill(),
            (stall._lamps = new SceneObject("Light", new Picture(isMain ? "things/market/goods-light" : "things/market/small-light") { KeepsAspect = false, CatchesPointer = false }).Fill()),
        }.Size(0, isMain ? 752 : 414);
        if (isMain)
            made.Add((stall._keeper = new Hamster()).Create().At(Anchor.Top, 0, -Counter));
        // High enough for all rows: two of them, at 216 each, make 432.
        made.Add(stall._gameShopSlotsParent.FillBottom(rows * GameShopSlotBehaviour.OnShelf.Y, BelowGoods));
        made.Add(isMain ? stall._timerGo.Size(186, 78).At(Anchor.TopLeft, 14, -172) : stall._timerGo.Size(380, 52).At(Anchor.Top, 0, -116));
        made.Add((stall._restock = new SceneObject("Restock", stall._buttonRefresh)).Size(186, isMain ? 80 : 62).At(Anchor.TopRight, -14, isMain ? -170 : -111));
        return made;
    }

    public void Setup()
    {
        _shop = GameManager.Shops.GetShopOfType(_shopType);
        // Without a shop of this type the whole stall vanishes, and nothing below is touched.
        SceneObject.SetActive(_shop != null);
        if (_shop == null)
            return;
        _shopsSetupRoutine?.Stop();
        ShowWhetherOpen();
        SetupRefrehsButton();
        _lastSecondsLeft = -1;
        // Comes before the goods, because it gives the keeper the new share of the wait: GiveAll,
        // called by the routine, lets the cheeks shrink from full down to that share.
        ShowTime();
        _shopsSetupRoutine = StartRoutine(SetShopSlotsRoutine(_shop));
    }

    public void SetupRefrehsButton()
    {
        if (_shop is not { IsAbleToBeRefreshedByGems: true })
        {
            _restock?.Deactivate();
            return;
        }

        // Makes room on the small stall, where both stand in one line. On 720 units the button
        // begins 160 right of the middle; the centred sign, 380 wide, would reach 190, and moved
        // by 100 it ends at 90.
        if (_keeper == null)
            _timerGo.At(Anchor.Top, -(RoomForRestock / 2), -116);
        _buttonRefresh.UpdateIcon(TextIcon.Premium);
        _buttonRefresh.UpdateText(GameManager.Language.Get("GAME_SHOP_REFRESH_STOCK"), true);
        _buttonRefresh.UpdatePrice(_shop.GetGemsRefreshPrice().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>One good a frame, so that the shop opens at once.</summary>
    public IEnumerator SetShopSlotsRoutine(GameShop shop)
    {
        // Goods fly in when a later stock follows one already shown. At the first opening
        // _shownRestock is 0, and a Setup with the same stock finds equal times, so in both cases
        // they simply stand there.
        var isNew = _shownRestock > 0 && shop.CreationTimestamp > _shownRestock;
        _shownRestock = shop.CreationTimestamp;
        // All are put out first, so that places beyond the end of a shorter list stay empty.
        foreach (var slot in _spawnedSlots.Values)
            slot.SceneObject.Deactivate();
        if (isNew)
        {
            AudioManagerBehaviour.PlaySlideIn();
            _keeper?.GiveAll();
        }

        foreach (var (index, slot) in shop.ActiveSlots.Index())
        {
            var view = GetShopSlot(index);
            view.SceneObject.Activate();
            // Activated and set up before Arrive, which does nothing for a view that isn't running
            // or has no good.
            view.Setup(slot);
            if (isNew && _keeper != null)
                view.Arrive(index, _keeper.Cheeks);
            yield return null;
        }
    }

    public void OnClickRefreshStock()
    {
        // The goods aren't changed here: Setup does that when OnGameShopRefreshed is heard.
        if (_shop is { IsWithTimer: true })
            _shop.Refresh(forGems: true);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGameShopRefreshed, Setup);
        Listen(EventManager.OnGameShopSlotBought, ShowWhetherOpen);
    }

    protected override void OnUpdate()
    {
        if (GameMaster.PopupManager.IsOpened(PopAbleType.Shop))
            ShowTime();
    }

    /// <summary>When all is sold the lamps are out, and the keeper sleeps.</summary>
    private void ShowWhetherOpen()
    {
        // No shop and an empty list both count as closed.
        var isOpen = _shop?.ActiveSlots.Exists(static slot => !slot.IsSoldout()) == true;
        _lamps?.SetActive(isOpen);
        _keeper?.IsAsleep = !isOpen;
    }

    private GameShopSlotBehaviour GetShopSlot(int index)
    {
        // Builds the view at the first call for a place and hands out the same one after that. The
        // template has to carry a GameShopSlotBehaviour, since the callers use it unchecked.
        if (_spawnedSlots.TryGetValue(index, out var slot))
            return slot;
        var made = _slotTemplate();
        made.Name = $"Good {index + 1}";
        _gameShopSlotsParent.Add(made);
        if (_lamps != null)
            PutOnShelf(made, index);
        return _spawnedSlots[index] = made.Get<GameShopSlotBehaviour>()!;
    }

    /// <summary>Over the hollow for its price: the stall is as wide as its page.</summary>
    internal static SceneObject PutOnShelf(SceneObject good, int index)
    {
        var size = GameShopSlotBehaviour.OnShelf;
        good.Size(size.X, size.Y).At(Anchor.Top, 0, -(index / InRow) * size.Y);
        // The column goes into the anchor as a share of the width, the row into the offset. Index
        // 4 is row 1, column 1: 216 down and anchored at 0.5, the middle; index 3 lies one cell's
        // share to the left. Set after At, which is given an anchor of its own.
        good.Box.AnchorMin = good.Box.AnchorMax = new Vector2(0.5f + (((index % InRow) - 1) * size.X / Screen.DesignSize.X), 1);
        return good;
    }

    private void ShowTime()
    {
        var isWithTimer = _shop?.IsWithTimer == true;
        _timerGo.ChangeActive(isWithTimer);
        // Without a timer the shop may be null, so the first test must stand before the reading of
        // the seconds. The second one ends the call while the same second lasts.
        if (!isWithTimer || _shop!.SecondsLeftToRefresh() is var seconds && seconds == _lastSecondsLeft)
            return;
        _lastSecondsLeft = seconds;
        // Beside the keeper the time has a line of its own.
        _timer.Text = GameManager.Language.Get(_timerTag, (_keeper == null ? "" : "\n") + IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds));
        // What is left of the wait, taken from 1: with no seconds left the cheeks are full.
        _keeper?.Full = 1 - (float)(seconds / _shop.RefreshTime);
    }
}
