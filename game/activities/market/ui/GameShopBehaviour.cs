using System.Collections;
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>A stall: its goods on their boards, the time until new ones come, and what it costs not to wait for them.</summary>
public sealed class GameShopBehaviour : Component, IShopPanel
{
    private const float FirstGoods = 180;

    private static readonly PanelStyle Sign = Look.Window with { Corners = 16, Border = Look.Gold, BorderWidth = 3, ShadowBlur = 10, ShadowDrop = 4 };

    internal readonly Label _timer = new("", Look.Heading with { Size = 23, Align = TextAlign.Center, Color = SKColor.Parse("#FFE9B8") });
    internal readonly SceneObject _timerGo;
    internal readonly SceneObject _gameShopSlotsParent;
    internal readonly Template _slotTemplate;
    internal readonly ButtonLoader _buttonRefresh;
    internal readonly GameShopType _shopType;

    private readonly string _timerTag;
    private readonly Dictionary<int, GameShopSlotBehaviour> _spawnedSlots = [];
    private SceneObject? _restock;
    private GameShop? _shop;
    private Routine? _shopsSetupRoutine;
    private int _lastSecondsLeft = -1;
    private string _timeLeft = "";

    /// <summary>The restock whose goods are shown.</summary>
    private double _shownRestock;

    private GameShopBehaviour(GameShopType type, string timerTag, Template slot, Grid grid)
    {
        (_shopType, _timerTag, _slotTemplate) = (type, timerTag, slot);
        _buttonRefresh = new ButtonLoader("", ButtonColor.Ocean, OnClickRefreshStock);
        _timerGo = new SceneObject("New Goods", new Panel(Sign) { CatchesPointer = false }) { new SceneObject("Time", _timer).Fill(14, 0, 14, 0) };
        _gameShopSlotsParent = new SceneObject("Goods", grid);
    }

    /// <summary>A painted stall, 720 wide.</summary>
    /// <param name="picture">Of the set "market"; it has room for so many goods as the shop shows.</param>
    internal static SceneObject CreateStall(GameShopType type, string picture, string timerTag, float height)
    {
        var stall = new GameShopBehaviour(type, timerTag, GameShopSlotBehaviour.CreateOnBoard, new Grid { CellSize = GameShopSlotBehaviour.OnBoard, Columns = 3, Align = Align.Center });
        return new SceneObject($"{type}", stall)
        {
            new SceneObject("Stall", new Picture("things/market/" + picture) { KeepsAspect = false, CatchesPointer = false }).Fill(),
            stall._gameShopSlotsParent.Fill(15, FirstGoods, 15, 0),
            stall._timerGo.Size(380, 58).At(Anchor.Top, 0, -111),
            (stall._restock = new SceneObject("Restock", stall._buttonRefresh)).Size(340, 64).At(Anchor.Bottom, 0, 8),
        }.Size(0, height);
    }

    public void Setup()
    {
        _shop = GameManager.Shops.GetShopOfType(_shopType);
        SceneObject.SetActive(_shop != null);
        if (_shop == null)
            return;
        _shopsSetupRoutine?.Stop();
        SetupRefrehsButton();
        _lastSecondsLeft = -1;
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

        _buttonRefresh.UpdateIcon(TextIcon.Premium);
        _buttonRefresh.UpdateText(GameManager.Language.Get("GAME_SHOP_REFRESH_STOCK"), true);
        _buttonRefresh.UpdatePrice(_shop.GetGemsRefreshPrice().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>One good a frame, so that the shop opens at once.</summary>
    public IEnumerator SetShopSlotsRoutine(GameShop shop)
    {
        var isNew = _shownRestock > 0 && shop.CreationTimestamp > _shownRestock;
        _shownRestock = shop.CreationTimestamp;
        foreach (var slot in _spawnedSlots.Values)
            slot.SceneObject.Deactivate();
        if (isNew)
            AudioManagerBehaviour.PlaySlideIn();
        foreach (var (index, slot) in shop.ActiveSlots.Index())
        {
            var view = GetShopSlot(index);
            view.SceneObject.Activate();
            view.Setup(slot);
            view.ShowRest(_timeLeft);
            if (isNew)
                view.Drop(index);
            yield return null;
        }
    }

    public void OnClickRefreshStock()
    {
        if (_shop is { IsWithTimer: true })
            _shop.Refresh(forGems: true);
    }

    protected override void OnEnable() => Listen(EventManager.OnGameShopRefreshed, Setup);

    protected override void OnUpdate()
    {
        if (GameMaster.PopupManager.IsOpened(PopAbleType.Shop))
            ShowTime();
    }

    private GameShopSlotBehaviour GetShopSlot(int index)
    {
        if (_spawnedSlots.TryGetValue(index, out var slot))
            return slot;
        var made = _slotTemplate();
        made.Name = $"Good {index + 1}";
        _gameShopSlotsParent.Add(made);
        return _spawnedSlots[index] = made.Get<GameShopSlotBehaviour>()!;
    }

    private void ShowTime()
    {
        var isWithTimer = _shop?.IsWithTimer == true;
        _timerGo.ChangeActive(isWithTimer);
        if (!isWithTimer || _shop!.SecondsLeftToRefresh() is var seconds && seconds == _lastSecondsLeft)
            return;
        _lastSecondsLeft = seconds;
        _timeLeft = StringFormatter.TimeWithSymbols(seconds);
        _timer.Text = GameManager.Language.Get(_timerTag, IconStringGetter.GetIcon(TextIcon.Clock), _timeLeft);
        foreach (var slot in _spawnedSlots.Values)
            slot.ShowRest(_timeLeft);
    }
}
