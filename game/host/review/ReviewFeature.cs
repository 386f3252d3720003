namespace Tarvello;

/// <summary>Offers, once, to rate the game.</summary>
internal sealed class ReviewFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.AppReview, AppReviewPopupBehaviour.Create)];

    public override void Install(GameSave save) => GameManager.AppReview.Initialize();
}
