namespace TarvelLogic;

/// <summary>Asks for a review once, when the player has come some way.</summary>
public sealed class AppReview
{
    public void Initialize() { }

    public void SetAsSeen()
    {
        if (GameManager.Player is { } player)
            player.IsAppReviewAlreadySeen = true;
    }
}
