/*
 * Asks for a coupon code and sends it to the backend, from the button or by submitting the field.
 * The popup does not look at the answer to its request: it closes when an item is claimed while it
 * is enabled, and otherwise stays open for another try. The second class is the settings line that
 * opens it.
 */
namespace Tarvello;

/// <summary>Takes the code of a coupon.</summary>
public sealed class RedeemCouponPopup : PopableObject
{
    internal readonly TextField _inputField = new();

    public static SceneObject Create()
    {
        var popup = new RedeemCouponPopup();
        popup._inputField.Submitted += _ => popup.OnClickRedeem();
        var view = new SceneObject("View", new Mask { Corners = Corners.Top(28) })
        {
            PaintedLand.Village.Place().Fill(0, 0, 0, -30), Look.Icon("gift", 150).At(Anchor.Bottom, 0, 14),
        }.Size(0, 220);
        return Look.PaintedDialog("Coupon Code", popup, "COUPON_HEADER", 380, view,
            Look.Translated("COUPON_QUESTION", Look.Body with { Size = 21, Align = TextAlign.Center }).FillTop(60),
            Look.Field("Code", popup._inputField).FillTop(64, 76, 40, 40),
            Look.Answer(new SceneObject("Redeem", new ButtonLoader("COUPON_REDEEM", ButtonColor.Green, popup.OnClickRedeem))));
    }

    public override void Setup(object? parameter)
    {
        // The popup object can be shown again, so the last code is cleared before the field takes
        // the focus.
        _inputField.Text = "";
        _inputField.Focus();
    }

    /// <summary>
    /// Spaces around a pasted code are cut off; an empty field is sent as an empty code.
    /// </summary>
    public void OnClickRedeem() => GameManager.Backend.Users.RedeemCoupon(_inputField.Text.Trim());

    protected override void OnEnable()
    {
        base.OnEnable();
        // The code was worth something.
        Listen(EventManager.OnItemClaimed, (_, _) => OnClickExitButton());
    }
}

/// <summary>Leads to the coupon's window.</summary>
public sealed class RedeemCouponSettingPopup : Component
{
    public void OnClickButton() => GameMaster.PopupManager.Show(PopAbleType.RedeemCouponPopup);

    internal SceneObject Line() =>
        SettingsRows.Line("Coupon", "gift", "SETTINGS_COUPON", SettingsRows.Button("Enter", "SETTINGS_ENTER_CODE", OnClickButton), this);
}
