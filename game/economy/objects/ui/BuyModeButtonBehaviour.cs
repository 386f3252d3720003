namespace Tarvello;

/// <summary>Goes through the ways to buy: one, ten, a hundred, as many as the Jules pay for.</summary>
public sealed class BuyModeButtonBehaviour : Component
{
    private const string MAX_BUY_MODE_LANG = "BUY_MODE_MAX";
    private const string TEN_BUY_MODE_LANG = "BUY_MODE_10";
    private const string HUNDRED_BUY_MODE_LANG = "BUY_MODE_100";
    private const string SINGLE_BUY_MODE_LANG = "BUY_MODE_1";

    internal Label _currentBuyMode = null!;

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
        GameManager.IncomeObjects.BuyingMode = mode == BuyingMode.Max ? BuyingMode.Single : mode + 1;
        EventManager.OnBuyModeChanged.Invoke();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnBuyModeChanged, OnBuyModeChanged);
        OnBuyModeChanged();
    }
}
