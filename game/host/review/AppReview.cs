namespace TarvelLogic;

/// <summary>Offers the player to rate the game, once, when he has come some way and has played for a while. Without a page for it nobody is asked.</summary>
public sealed class AppReview
{
    private const double MIN_TIME_BEFORE_APP_REVIEW = 120;

    private static readonly DateTimeOffset Earliest = new(2018, 8, 2, 10, 0, 0, TimeSpan.Zero);

    private readonly Listening _listening = new();
    private Requirements? _minRequirements;
    private double? _startTimestamp;

    /// <summary>The waiting begins anew with every load.</summary>
    public void Initialize()
    {
        if (Time.UtcNow < Earliest)
            return;
        _listening.End();
        if (GameManager.PlayerOrNone is not { } player)
        {
            Log.Warning("Player in initialization of the app review is still null");
            return;
        }

        if (player.IsAppReviewAlreadySeen || Deployment.Current.StorePage.Length == 0)
            return;
        _minRequirements = new Requirements { Level = 3, MinimumAge = AgeType.Proterozoik };
        ResetCurrentSessionsState();
        _listening.Add(EventManager.Loop, Check);
    }

    public bool IsMeetingTimeRequirement() => Timer.Timestamp() >= _startTimestamp + MIN_TIME_BEFORE_APP_REVIEW;

    public void ResetCurrentSessionsState() => _startTimestamp = Timer.Timestamp();

    public void SetAsSeen()
    {
        _listening.End();
        if (GameManager.PlayerOrNone is { } player)
            player.IsAppReviewAlreadySeen = true;
    }

    private void Check()
    {
        if (!GameManager.IsPlaying || !IsMeetingTimeRequirement() || GameManager.Player.IsAppReviewAlreadySeen || _minRequirements?.IsUnlocked() != true)
            return;
        _listening.End();
        EventManager.OnDisplayAppReview.Invoke();
    }
}
