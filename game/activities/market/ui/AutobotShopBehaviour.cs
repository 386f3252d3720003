/*
 * Shows the AutoBot shop as three places on a street with a countdown to the next goods. Create
 * builds the scene, SetupShop looks the shop up and Setup fills the places from its active slots.
 * ShowTime runs each frame, and OnGameShopRefreshed starts again at SetupShop.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The bots stand on the street before the stall; they have a time of their own.</summary>
public sealed class AutobotShopBehaviour : Component, IShopPanel
{
    private const float Height = 344;

    /// <summary>Where they stand.</summary>
    private const float Foot = 230;

    internal readonly GameShopType _shopType = GameShopType.AutoBot;
    internal readonly Label _timer = new("", Look.Heading with { Size = 22, Align = TextAlign.Center, Color = SKColor.Parse("#E9E2FF"), Outline = 3 });
    internal readonly SceneObject _timerGo;
    /// <summary>
    /// Three places, so a fourth good on sale would not be shown.
    /// </summary>
    internal readonly AutobotShopSlotBehaviour[] _slots = [new(1), new(3), new(7)];

    private GameShop? _shop;
    private int _lastSecondsLeft = -1;

    private AutobotShopBehaviour() => _timerGo = new SceneObject("New Bots", _timer);

    internal static SceneObject Create()
    {
        var shop = new AutobotShopBehaviour();
        var street = new SceneObject("Bots", new Picture("things/market/street") { KeepsAspect = false, CatchesPointer = false }, shop) { shop._timerGo.FillTop(34, 10, 20, 20) }.Size(0, Height);
        foreach (var (index, slot) in shop._slots.Index())
            street.Add(GameShopBehaviour.PutOnShelf(slot.Create(Foot), index).Size(230, Height));
        return street;
    }

    void IShopPanel.Setup() => SetupShop();

    public void SetupShop()
    {
        _shop = GameManager.Shops.GetShopOfType(_shopType);
        // Without such a shop the whole street disappears.
        SceneObject.SetActive(_shop != null);
        if (_shop != null)
            Setup();
    }

    public void Setup()
    {
        var onSale = _shop?.ActiveSlots ?? [];
        foreach (var (index, view) in _slots.Index())
        {
            // Places beyond the goods are hidden: with two on sale, the third goes.
            view.SceneObject.SetActive(index < onSale.Count);
            if (index < onSale.Count)
                view.Setup(onSale[index], _shop!);
        }

        // Forgetting the second makes ShowTime write again at once, and with it the cost labels of
        // the newly set slots.
        _lastSecondsLeft = -1;
        ShowTime();
    }

    protected override void OnEnable() => Listen(EventManager.OnGameShopRefreshed, SetupShop);

    protected override void OnUpdate() => ShowTime();

    private void ShowTime()
    {
        var isWithTimer = _shop?.IsWithTimer == true;
        _timerGo.ChangeActive(isWithTimer);
        // The seconds are read once per frame; if they equal those on the label, neither the text
        // nor the cost labels are rebuilt.
        if (!isWithTimer || _shop!.SecondsLeftToRefresh() is var seconds && seconds == _lastSecondsLeft)
            return;
        _lastSecondsLeft = seconds;
        _timer.Text = GameManager.Language.Get("GAME_SHOP_RELOAD_BOTS", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds, rounded: true));
        foreach (var slot in _slots)
            slot.SetupCostLabel();
    }
}
