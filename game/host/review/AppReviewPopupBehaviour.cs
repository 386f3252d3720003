/*
 * Shows the question with its reward and leads both answers to the same end. Create builds the
 * window, Setup takes the reward and marks the question as seen, and OnClickYes or OnClickNo
 * reports the answer and then calls Claim, which pays and closes. The store page is opened only
 * after a yes.
 */
namespace Tarvello;

/// <summary>Asks for a review of the game, once, and thanks for either answer.</summary>
public sealed class AppReviewPopupBehaviour : PopableObject
{
    internal readonly RewardChips _reward = new(84);

    /// <summary>Below the strip.</summary>
    private const float Height = 470;

    private readonly HeroStrip _strip = new(620);
    private Reward? _appReviewReward;

    /// <summary>The gift comes with either answer, so there is no third way out.</summary>
    public AppReviewPopupBehaviour() => IsNotAbleToCloseWithBackButton = true;

    public static SceneObject Create()
    {
        var popup = new AppReviewPopupBehaviour();
        var dialog = Look.PaintedDialog("Review", popup, "APP_REVIEW_HEADER", Height, popup._strip.View.Size(0, Look.ViewHeight),
            Look.Translated("APP_REVIEW_QUESTION", Look.Body with { Size = 23, Align = TextAlign.Center }, "Question").FillTop(110),
            popup._reward.In("Reward").FillTop(90, 130),
            Look.Answers(new SceneObject("No", new ButtonLoader("APP_REVIEW_NO", ButtonColor.Blue, popup.OnClickNo)), new SceneObject("Yes", new ButtonLoader("APP_REVIEW_YES", ButtonColor.Green, popup.OnClickYes))));
        // Has to follow PaintedDialog, since the popup's window is needed here and the strip's
        // view is already part of the dialog.
        popup._strip.MoveInto(popup._window!);
        return dialog;
    }

    public override void Setup(object? parameter)
    {
        // A parameter that is no Reward leaves null, and Claim then just closes.
        _appReviewReward = parameter as Reward;
        _strip.Show();
        // Marked when shown and not when answered, so a game that is left with the popup open
        // doesn't ask again.
        GameManager.AppReview.SetAsSeen();
        SetReward();
    }

    public void OnClickYes()
    {
        GameMaster.Analytics?.SendEvent("App_Review_Yes");
        // Without a page nothing opens, but the reward is still paid.
        if (GetStoreUrl() is { Length: > 0 } address)
            WebLinks.Open(address);
        Claim();
    }

    public void OnClickNo()
    {
        GameMaster.Analytics?.SendEvent("App_Review_No");
        AlertManager.Show("APP_REVIEW_THANK_YOU");
        Claim();
    }

    /// <summary>Empty where the publisher has named no page.</summary>
    public string GetStoreUrl() => Deployment.Current.StorePage;

    public void SetReward() => _reward.SetupReward(_appReviewReward, false);

    private void Claim()
    {
        var reward = _appReviewReward;
        // Cleared before the claim, so that a second press while the popup closes finds null and
        // pays nothing.
        _appReviewReward = null;
        reward?.Claim(false, 1, false);
        OnClickExitButton();
    }
}
