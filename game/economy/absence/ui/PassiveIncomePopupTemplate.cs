/*
 * Lays the welcome-back popup out as a dialog. Create makes the behaviour, prepares the labels and
 * buttons through which its Setup later writes, and places them in the tree; the three buttons
 * call the behaviour's own claim methods, so nothing about paying is decided here.
 */
namespace Tarvello;

internal static class PassiveIncomePopupTemplate
{
    public static SceneObject Create()
    {
        var popup = new PassiveIncomePopupBehaviour { IsBottomMenuVisible = false, IsNotAbleToCloseWithBackButton = true };
        popup._buttonVideo = new ButtonLoader("", ButtonColor.Gold, popup.OnClickClaimForVideo2x);
        popup._buttonVipOnly = new ButtonLoader("", ButtonColor.Gold, popup.OnClickVipOnlyButton2x);
        var amount = new Label("", Look.Floating with { Size = 60, Wraps = true, MaxLines = 1, SmallestSize = 30 });
        // The currency icon is part of the counted text itself, so it moves with the number's
        // width while it counts.
        popup._passiveIncomeInformation = new CountingLabel(amount, static value => $"{StringFormat.FormatCurrency(value)}{IconStringGetter.GetIcon(TextIcon.Jule)}") { Seconds = 1.2f };
        popup._time = new Label("", Look.Amount with { Align = TextAlign.Center });
        return Look.Dialog("Welcome Back", popup, null, 620,
            Look.Icon("sleeping", 120).At(Anchor.Top, 0, 0),
            Look.Translated("PASSIVE_INCOME_HEADER", Look.Title, "Header").FillTop(46, 130),
            Look.Translated("PASSIVE_INCOME_TEXT", Look.Body with { Size = 21, Align = TextAlign.Center }, "Explanation").FillTop(54, 182),
            new SceneObject("Time Away", popup._time).FillTop(34, 240),
            new SceneObject("Earned", amount, popup._passiveIncomeInformation).FillTop(80, 286),
            new SceneObject("Choices", new Column { Spacing = 14, Align = Align.End })
            {
                // At most one of the first two buttons is active, so 78 + 14 + 70 = 162 fits into
                // 170.
                new SceneObject("Claim Four Times", popup._buttonVideo).Size(0, 78),
                new SceneObject("Claim as VIP", popup._buttonVipOnly).Size(0, 78),
                new SceneObject("Claim", new ButtonLoader("BUTTON_CLAIM", ButtonColor.Green, popup.OnClickClaim)).Size(0, 70),
            }.FillBottom(170, 0, 70, 70));
    }
}
