namespace Tarvello;

/// <summary>The current eon and the next one, with all that it takes to get there.</summary>
public sealed class AgePanelBehaviour : PopableObject
{
    private const float TIME_BETWEEN_WATCH_ADS_CHECK = 0.5f;

    /// <summary>How much of the coming world can be made out before anything is done for it.</summary>
    private const float ThickestMist = 0.82f;

    internal ButtonLoader _buttonInvent = null!;
    internal ButtonLoader _buttonAccelerate = null!;
    internal ButtonLoader _buttonVipOnly = null!;
    internal ButtonLoader _buttonWideoAd = null!;
    internal UIProgressBar _progressBar = null!;
    internal Label _timeLeftLabel = null!;
    internal Label _currentAgeName = null!;
    internal Label _currentAgeDescription = null!;
    internal Label _nextAgeName = null!;
    internal Label _requirement = null!;
    internal Picture _currentAgeImage = null!;
    internal EonView _currentAgeView = null!;
    internal EonView _nextAgeView = null!;
    internal RewardChips _reward = null!;
    internal SceneObject _rewardGo = null!;

    /// <summary>All that there is to say of the next eon.</summary>
    internal SceneObject _nextAgeGo = null!;

    /// <summary>Shown when the last eon is reached.</summary>
    internal SceneObject _noNextAgeGo = null!;

    private Age? _currentAge;
    private Age? _nextAge;
    private long _lastAccelerationCost;
    private int _lastSeconds;
    private float _currentDeltaTime;

    /// <summary>Announced, and comes with a later version.</summary>
    private bool IsComingSoon => _nextAge != null && _nextAge.Type == GameManager.Config.CurrentLastAgeType;

    private bool IsRunningNow => _nextAge is { IsInProgress: true, IsCompleted: false };

    public override void Setup(object? parameter)
    {
        _currentAge = GameManager.Ages.GetCurrent();
        _nextAge = GameManager.Ages.GetNextAge();
        _lastAccelerationCost = long.MaxValue;
        _lastSeconds = int.MaxValue;
        SetupCurrentAge();
        _nextAgeName.Text = _nextAge == null ? "" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : _nextAge.Name;
        _nextAgeView.Show(_nextAge?.Type);
        _nextAgeView.SceneObject.SetActive(_nextAge != null);
        _nextAgeGo.SetActive(_nextAge != null);
        _noNextAgeGo.SetActive(_nextAge == null);
        SetupInventButton();
        SetupAccelerateButton();
        SetupVipButton();
        SetupAdButton(isForced: true);
        SetupTimeLeft();
        SetupProgress();
        SetupReward();
        SetupInventButtonText();
        SetupRequirements();
    }

    public void Refresh() => Setup(null);

    public void OnClickInvent()
    {
        if (_nextAge?.Start() == true)
            Refresh();
    }

    public void OnClickAccelerate()
    {
        if (_nextAge?.CanBeAccelerated() != true)
        {
            if (IsRunningNow)
                GameManager.Pocket.Premium.IsEnoughWithAlert(_nextAge!.CurrentAccelerationCost());
            return;
        }

        _nextAge.Accelerate();
        GameMaster.PopupManager.Hide();
    }

    public void OnClickVipOnlyButton()
    {
        if (!IsRunningNow)
            return;
        _nextAge!.AccelerateByVipButton();
        if (!IsDestroyed)
            Refresh();
    }

    public void OnClickWatchAdButton()
    {
        if (!IsRunningNow)
            return;
        var age = _nextAge!;
        if (VideoTicket.TrySpend())
        {
            age.AdWasViewed(true);
            SetupVipButton();
            SetupAdButton(isForced: true);
        }
        else if (VideoTicket.IsVideoReady)
        {
            GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(result =>
            {
                age.AdWasViewed(result);
                if (!IsDestroyed)
                    Refresh();
            }, "age_time_skip");
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnCurrencyChanged, OnCurrencyChanged);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
    }

    protected override void OnUpdate()
    {
        SetupInventButton();
        SetupAccelerateButton();
        SetupVipButton();
        SetupAdButton(isForced: false);
        SetupTimeLeft();
        SetupProgress();
    }

    private static void Show(ButtonLoader button, bool isShown) => button.SceneObject.SetActive(isShown);

    private void OnCurrencyChanged()
    {
        SetupInventButton();
        SetupInventButtonText();
    }

    private void SetupCurrentAge()
    {
        _currentAgeName.Text = _currentAge?.Name ?? "";
        _currentAgeDescription.Text = _currentAge?.Description ?? "";
        _currentAgeImage.Id = _currentAge == null ? "" : Resources.LoadAgeSprite(_currentAge.Type) ?? "";
        _currentAgeView.Show(_currentAge?.Type);
        _currentAgeView.Mist = 0;
    }

    private void SetupInventButton()
    {
        Show(_buttonInvent, _nextAge is not { IsInProgress: true });
        _buttonInvent.IsEnabled = _nextAge?.InventCanBeStarted() == true;
    }

    private void SetupInventButtonText()
    {
        _buttonInvent.UpdateText(GameManager.Language.Get(IsComingSoon ? "COMMING_SOON" : "BUTTON_AGE_PROCEES"), true);
        var hasPrice = _nextAge != null && !IsComingSoon;
        _buttonInvent.UpdatePrice(hasPrice ? StringFormat.FormatJulesCurrency(_nextAge!.GetInventionCost()) : null);
        _buttonInvent.UpdateIcon(hasPrice ? TextIcon.Jule : TextIcon.Unknown);
    }

    private void SetupAccelerateButton()
    {
        var isInProgress = _nextAge?.IsInProgress == true;
        Show(_buttonAccelerate, isInProgress);
        if (!isInProgress || _nextAge!.CurrentAccelerationCost() is var cost && cost == _lastAccelerationCost)
            return;
        _lastAccelerationCost = cost;
        var hasPrice = GameManager.StoryLine.IsBaseStoryCompleted;
        _buttonAccelerate.UpdateText(GameManager.Language.Get("BUTTON_INSTANT_INVENTION"), true);
        _buttonAccelerate.UpdatePrice(hasPrice ? StringFormat.FormatPremiumCurrency(cost) : null);
        _buttonAccelerate.UpdateIcon(hasPrice ? TextIcon.Premium : TextIcon.Unknown);
    }

    private void SetupVipButton()
    {
        Show(_buttonVipOnly, IsRunningNow && GameManager.Player.IsVip());
        _buttonVipOnly.UpdateText(GameManager.Language.Get("VIP_ONLY_FINISH"), true);
    }

    private void SetupAdButton(bool isForced)
    {
        _currentDeltaTime += Time.Delta;
        if (!IsRunningNow || GameManager.Player.IsVip())
        {
            Show(_buttonWideoAd, false);
            return;
        }

        if (!isForced && _currentDeltaTime < TIME_BETWEEN_WATCH_ADS_CHECK)
            return;
        _currentDeltaTime = 0;
        Show(_buttonWideoAd, true);
        VideoTicket.Offer(_buttonWideoAd, _nextAge!.SecondsLeft());
    }

    private void SetupTimeLeft()
    {
        _timeLeftLabel.SceneObject.SetActive(_nextAge != null);
        if (_nextAge == null)
            return;
        var seconds = (int)Math.Ceiling(_nextAge.SecondsLeft());
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timeLeftLabel.Text = StringFormat.Stoper(seconds, withoutHours: false);
    }

    /// <summary>The mist over the coming world clears as the eon nears.</summary>
    private void SetupProgress()
    {
        var progress = _nextAge?.GetProgress() ?? 0;
        _progressBar.Value = progress;
        _nextAgeView.Mist = IsComingSoon ? 1 : ThickestMist * (1 - progress);
    }

    private void SetupReward()
    {
        var reward = _nextAge != null && !IsComingSoon && _nextAge.Reward.ItemIdsAmount.Count > 0 ? _nextAge.Reward : null;
        _rewardGo.SetActive(reward != null);
        _reward.SetupReward(reward, isRevealed: false);
    }

    private void SetupRequirements() => _requirement.Text =
        _nextAge == null ? "" : IsComingSoon ? GameManager.Language.Get("COMMING_SOON") : Look.Conditions(_nextAge.Requirements);
}
