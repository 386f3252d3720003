/*
 * Steps GameManager.IncomeObjects.BuyingMode on with each click and shows the current mode on the
 * button. The click doesn't write the text itself: it raises EventManager.OnBuyModeChanged, and
 * the handler that OnEnable registered reads the mode back and translates it.
 */
namespace Tarvello;

/// <summary>Goes through the ways to buy: one, ten, a hundred, as many as the Jules pay for.</summary>
public sealed class BuyModeButtonBehaviour : Component
{
    private const string MAX_BUY_MODE_LANG = "BUY_MODE_MAX";
    private const string TEN_BUY_MODE_LANG = "BUY_MODE_10";
    private const string HUNDRED_BUY_MODE_LANG = "BUY_MODE_100";
    private const string SINGLE_BUY_MODE_LANG = "BUY_MODE_1";

    internal readonly Label _currentBuyMode = new("", Look.ButtonText);

    public static SceneObject Create()
    {
        var mode = new BuyModeButtonBehaviour();
        return new SceneObject("Buy Mode", new Panel(Look.Purple.Normal), new Button(mode.OnClickChangeBuyMode) { Look = Look.Purple }, mode)
        {
            new SceneObject("Text", mode._currentBuyMode).Fill(10, 2, 10, 6),
        };
    }

    public void OnBuyModeChanged()
    {
        var tag = GameManager.IncomeObjects.BuyingMode switch
        {
            BuyingMode.Single => SINGLE_BUY_MODE_LANG,
            BuyingMode.Ten => TEN_BUY_MODE_LANG,
            BuyingMode.Hundred => HUNDRED_BUY_MODE_LANG,
            BuyingMode.Max => MAX_BUY_MODE_LANG,
            _ => null,
        };
        _currentBuyMode.Text = tag == null ? "" : GameManager.Language.Get(tag);
    }

    public void OnClickChangeBuyMode()
    {
        AudioManagerBehaviour.PlayButtonClick();
        var mode = GameManager.IncomeObjects.BuyingMode;
        // Relies on BuyingMode running without gaps from Single up to Max. Max goes back to
        // Single; a value placed after Max would not be reached by clicking.
        GameManager.IncomeObjects.BuyingMode = mode == BuyingMode.Max ? BuyingMode.Single : mode + 1;
        // Raised after the mode is set, because OnBuyModeChanged reads it from GameManager.
        EventManager.OnBuyModeChanged.Invoke();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnBuyModeChanged, OnBuyModeChanged);
        // The event tells only of changes, so the mode that holds now is written once on enabling.
        OnBuyModeChanged();
    }
}
