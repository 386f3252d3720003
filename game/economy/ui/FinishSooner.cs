namespace Tarvello;

/// <summary>
/// The ways to have something sooner: gems, a video or its ticket, nothing at all for a VIP; with the clock and the bar that
/// show why. A screen places the pieces that it wants, puts this component on an object that is never hidden, and calls
/// <see cref="Show"/>.
/// </summary>
internal sealed class FinishSooner : Component
{
    private const float TIME_BETWEEN_WATCH_ADS_CHECK = 0.5f;

    internal readonly ButtonLoader _buttonAccelerate;
    internal readonly ButtonLoader _buttonWideoAd;
    internal readonly ButtonLoader _buttonVipOnly;
    internal readonly Label _timeLeftLabel;
    internal readonly UIProgressBar _progressBar = new();

    private readonly string _placement;

    private ITakesTime? _what;
    private long? _lastAccelerationCost;
    private int _lastSeconds;
    private float _currentDeltaTime;

    /// <param name="placement">What the videos are watched for.</param>
    public FinishSooner(string placement, TextStyle clock, BarStyle bar)
    {
        _placement = placement;
        _buttonAccelerate = new ButtonLoader("BUTTON_INSTANT_INVENTION", ButtonColor.Ocean, OnClickAccelerate) { IsPriceBelow = true };
        _buttonWideoAd = new ButtonLoader("", ButtonColor.Gold, OnClickWatchAdButton) { IsPriceBelow = true };
        _buttonVipOnly = new ButtonLoader("VIP_ONLY_FINISH", ButtonColor.Gold, OnClickVipOnlyButton);
        _timeLeftLabel = new Label("", clock);
        ForGems = new SceneObject("Finish", _buttonAccelerate).Hidden();
        ForVideo = new SceneObject("Watch Video", _buttonWideoAd).Hidden();
        ForVip = new SceneObject("Finish as VIP", _buttonVipOnly).Hidden();
        TimeLeft = new SceneObject("Time Left", _timeLeftLabel).Hidden();
        Progress = new SceneObject("Progress", new Bar(bar), _progressBar).Hidden();
    }

    public SceneObject ForGems { get; }

    public SceneObject ForVideo { get; }

    public SceneObject ForVip { get; }

    /// <summary>Before it begins, the clock says how long it will take.</summary>
    public SceneObject TimeLeft { get; }

    /// <summary>Seen only while it runs.</summary>
    public SceneObject Progress { get; }

    /// <summary>The player had it at once, for gems or as a VIP.</summary>
    public Action? Finished { get; init; }

    private bool IsRunningNow => _what is { IsRunning: true };

    /// <summary>When its time is up it ends by itself, if not in this very frame.</summary>
    private bool IsWorthwhile => IsRunningNow && _what!.SecondsLeft() > 0;

    public void Show(ITakesTime? what)
    {
        _what = what;
        _lastAccelerationCost = long.MaxValue;
        _lastSeconds = int.MaxValue;
        Refresh(isForced: true);
    }

    public void OnClickAccelerate()
    {
        if (!IsWorthwhile)
            return;
        if (_what!.Accelerate())
            Finished?.Invoke();
        else
            GameManager.Pocket.Premium.IsEnoughWithAlert(_what.CurrentAccelerationCost());
    }

    public void OnClickVipOnlyButton()
    {
        if (!IsRunningNow || !GameManager.Player.IsVip())
            return;
        _what!.AccelerateByVipButton();
        Finished?.Invoke();
    }

    public void OnClickWatchAdButton()
    {
        if (!IsWorthwhile)
            return;
        // By the end of the video this may show something else.
        var what = _what!;
        VideoTicket.Use(_placement, result =>
        {
            what.AdWasViewed(result);
            if (!IsDestroyed)
                Refresh(isForced: true);
        });
    }

    protected override void OnUpdate() => Refresh(isForced: false);

    private void Refresh(bool isForced)
    {
        SetupAccelerateButton();
        // The first story teaches to finish for nothing; videos and the VIP's button would only distract from it.
        var isMoreOffered = IsRunningNow && GameManager.StoryLine.IsBaseStoryCompleted;
        var isVip = GameManager.Player.IsVip();
        ForVip.SetActive(isMoreOffered && isVip);
        SetupAdButton(isMoreOffered && !isVip, isForced);
        SetupTimeLeft();
        Progress.SetActive(IsRunningNow);
        _progressBar.Value = _what?.GetProgress() ?? 0;
    }

    private void SetupAccelerateButton()
    {
        ForGems.SetActive(IsRunningNow);
        if (!IsRunningNow)
            return;
        // The story may end while it runs: from then on it has a price.
        long? cost = GameManager.StoryLine.IsBaseStoryCompleted ? _what!.CurrentAccelerationCost() : null;
        if (cost == _lastAccelerationCost)
            return;
        _lastAccelerationCost = cost;
        _buttonAccelerate.UpdatePrice(cost is { } gems ? StringFormat.FormatPremiumCurrency(gems) : GameManager.Language.Get("STORE_PRICE_FREE"));
        _buttonAccelerate.UpdateIcon(cost != null ? TextIcon.Premium : TextIcon.Unknown);
    }

    private void SetupAdButton(bool isOffered, bool isForced)
    {
        _currentDeltaTime += Time.Delta;
        if (isOffered && !isForced && _currentDeltaTime < TIME_BETWEEN_WATCH_ADS_CHECK)
            return;
        _currentDeltaTime = 0;
        ForVideo.SetActive(isOffered && _what!.IsWorthVideo);
        if (!ForVideo.IsActiveSelf)
            return;
        var skipped = GameManager.Config.ResearchWatchAdSecondsValue;
        _buttonWideoAd.UpdateIcon(VideoTicket.Icon);
        _buttonWideoAd.IsEnabled = VideoTicket.IsUsable;
        _buttonWideoAd.UpdateText(
            !VideoTicket.IsUsable ? GameManager.Language.Get("BUTTON_NO_AD_AVAILABLE")
            : _what!.SecondsLeft() > skipped ? GameManager.Language.Get("BUTTON_WATCH_ADS", StringFormatter.TimeWithSymbols(skipped))
            : GameManager.Language.Get("BUTTON_INSTANT_INVENTION"), true);
    }

    private void SetupTimeLeft()
    {
        TimeLeft.SetActive(_what != null);
        var seconds = (int)Math.Ceiling(_what?.SecondsLeft() ?? 0);
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timeLeftLabel.Text = StringFormat.Duration(seconds);
    }
}
