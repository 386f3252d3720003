namespace Tarvello;

/// <summary>One research: what it brings, what it costs, and while it runs the ways to have it sooner.</summary>
public sealed class ResearchSlotBehaviour : Component, IListCell
{
    private const string TAG_MOD_FORMAT = "+{0} {1}";
    private const float TIME_BETWEEN_WATCH_ADS_CHECK = 2;

    internal ButtonLoader _buttonInvent = null!;
    internal ButtonLoader _buttonSkipForTicket = null!;
    internal ButtonLoader _buttonAccelerate = null!;
    internal ButtonLoader _buttonWideoAd = null!;
    internal ButtonLoader _buttonVipOnly = null!;
    internal SceneObject _buttonCancel = null!;
    internal UIProgressBar _progressBar = null!;
    internal Label _timeLeftLabel = null!;
    internal Label _nameLabel = null!;
    internal Label _descriptionLabel = null!;
    internal Label _unlocksLabel = null!;
    internal Label _familyModLabel = null!;
    internal Picture _preview = null!;
    internal FamilyIconBehaviour _familyIcon = null!;
    internal SceneObject _unlocksGo = null!;
    internal SceneObject _familyModGo = null!;
    internal Panel _card = null!;

    private Research? _research;
    private long _lastAccelerationCost;
    private int _lastSeconds;
    private float _currentDeltaTime;

    private bool IsRunningNow => _research is { IsInProgress: true, IsCompleted: false };

    public void ScrollCellIndex(int index, object data) => SetResearch(data as Research);

    public void SetResearch(Research? research)
    {
        _research = research;
        _lastAccelerationCost = long.MaxValue;
        _lastSeconds = int.MaxValue;
        SceneObject.Name = research?.Name ?? "Research";
        Setup();
    }

    public void Setup()
    {
        SetupButtonTexts();
        SetupInventButton();
        SetupTicketButton();
        SetupAccelerateButton();
        _nameLabel.Text = _research?.Name ?? "";
        _descriptionLabel.Text = _research?.Description ?? "";
        SetupTimeLeft();
        SetupVipButton();
        SetupAdButton(isForced: true);
        SetupProgress();
        SetupPreview();
        _familyIcon.Setup((Family)Math.Max(0, _research?.IncomeObjectTargetId ?? 0));
        SetupUnlocks();
        SetupModifier();
    }

    public void OnClickInvent()
    {
        if (_research?.Start() == true)
            Setup();
    }

    public void OnClickInstantResearch()
    {
        if (_research?.IsAbleToBeSkippedWithTicket() == true)
            _research.InstantByTicket();
    }

    public void OnClickAccelerate()
    {
        if (_research?.CanBeAccelerated() != true)
        {
            // Says what is missing.
            if (IsRunningNow)
                GameManager.Pocket.Premium.IsEnoughWithAlert(_research!.CurrentAccelerationCost());
            return;
        }

        _research.Accelerate();
        EventManager.OnDeactivateResearchSlot.Invoke();
    }

    public void OnClickVipOnlyButton()
    {
        if (_research == null || !GameManager.Player.IsVip())
            return;
        _research.AccelerateByVipButton();
        EventManager.OnDeactivateResearchSlot.Invoke();
    }

    public void OnClickWatchAdButton()
    {
        if (!IsRunningNow)
            return;
        var research = _research!;
        if (VideoTicket.TrySpend())
        {
            research.AdWasViewed(true);
            SetupVipButton();
            SetupAdButton(isForced: true);
        }
        else if (VideoTicket.IsVideoReady)
        {
            GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(result =>
            {
                research.AdWasViewed(result);
                if (!IsDestroyed)
                    Setup();
            }, "research");
        }
    }

    public void OnClickCancel()
    {
        if (_research is not { } research)
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (!isSure || !research.IsInProgress)
                return;
            research.CancelResearch();
            if (!IsDestroyed)
                Setup();
        }, "ARE_YOU_SURE_CANCEL_RESEARCH"));
    }

    protected override void OnUpdate()
    {
        SetupInventButton();
        SetupTicketButton();
        SetupAccelerateButton();
        SetupVipButton();
        SetupAdButton(isForced: false);
        SetupTimeLeft();
        SetupProgress();
        if (_research?.IsCompleted == true)
            EventManager.OnDeactivateResearchSlot.Invoke();
    }

    private static void Show(ButtonLoader button, bool isShown) => button.SceneObject.SetActive(isShown);

    private void SetupButtonTexts()
    {
        _buttonInvent.UpdateText(GameManager.Language.Get("BUTTON_INVENT"), true);
        _buttonInvent.UpdateIcon(_research == null ? TextIcon.Unknown : TextIcon.Jule);
        _buttonInvent.UpdatePrice(_research == null ? null : StringFormat.FormatJulesCurrency(_research.InventionCost));
        _buttonAccelerate.UpdateText(GameManager.Language.Get("BUTTON_INSTANT_INVENTION"), true);
        _buttonVipOnly.UpdateText(GameManager.Language.Get("VIP_ONLY_FINISH"), true);
    }

    private void SetupInventButton()
    {
        Show(_buttonInvent, _research == null || !(_research.IsInProgress || _research.IsAbleToBeSkippedWithTicket()));
        _buttonInvent.IsEnabled = _research?.InventCanBeStarted() == true;
    }

    private void SetupTicketButton()
    {
        var isPossible = _research is { IsInProgress: false } && _research.IsAbleToBeSkippedWithTicket();
        Show(_buttonSkipForTicket, isPossible);
        if (!isPossible)
            return;
        _buttonSkipForTicket.UpdateText(GameManager.Language.Get("BTN_INSTANT_RESEARCH"), true);
        _buttonSkipForTicket.UpdateIcon(TextIcon.SpeedTicket);
        _buttonSkipForTicket.UpdatePrice("1");
        _buttonSkipForTicket.UpdateIcon2(TextIcon.Jule);
        _buttonSkipForTicket.UpdatePrice2(StringFormat.FormatJulesCurrency(_research!.InventionCost));
        _buttonSkipForTicket.IsEnabled = _research.InventCanBeStarted();
    }

    private void SetupAccelerateButton()
    {
        var isInProgress = _research?.IsInProgress == true;
        Show(_buttonAccelerate, isInProgress);
        if (!isInProgress || _research!.CurrentAccelerationCost() is var cost && cost == _lastAccelerationCost)
            return;
        _lastAccelerationCost = cost;
        // The first story teaches how to finish sooner, and lets the player do it for nothing.
        var hasPrice = GameManager.StoryLine.IsBaseStoryCompleted;
        _buttonAccelerate.UpdatePrice(hasPrice ? StringFormat.FormatPremiumCurrency(cost) : null);
        _buttonAccelerate.UpdateIcon(hasPrice ? TextIcon.Premium : TextIcon.Unknown);
    }

    private void SetupVipButton() => Show(_buttonVipOnly, IsRunningNow && GameManager.StoryLine.IsBaseStoryCompleted && GameManager.Player.IsVip());

    private void SetupAdButton(bool isForced)
    {
        if (!IsRunningNow || !GameManager.StoryLine.IsBaseStoryCompleted || GameManager.Player.IsVip())
        {
            Show(_buttonWideoAd, false);
            return;
        }

        _currentDeltaTime += Time.Delta;
        if (!isForced && _currentDeltaTime < TIME_BETWEEN_WATCH_ADS_CHECK)
            return;
        _currentDeltaTime = 0;
        var isWorthIt = _lastSeconds >= GameManager.Config.MinimumSecondsForAd;
        Show(_buttonWideoAd, isWorthIt);
        if (isWorthIt)
            VideoTicket.Offer(_buttonWideoAd, _research!.SecondsLeft());
    }

    private void SetupTimeLeft()
    {
        _timeLeftLabel.SceneObject.SetActive(_research != null);
        if (_research == null)
            return;
        var seconds = (int)Math.Ceiling(_research.SecondsLeft());
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timeLeftLabel.Text = StringFormat.Stoper(seconds, withoutHours: false);
    }

    private void SetupProgress()
    {
        var isInProgress = _research?.IsInProgress == true;
        _buttonCancel.SetActive(isInProgress);
        _progressBar.SceneObject.SetActive(isInProgress);
        _progressBar.Value = _research?.GetProgress() ?? 0;
        _card.Style = isInProgress ? Look.CardChosen : Look.Card;
    }

    private void SetupPreview()
    {
        _preview.Id = "";
        if (_research is not { SpecieIdToUnlock: <= 0, GraphicId: > 0 and var graphicId })
            return;
        Resources.LoadResearchSprite(graphicId, picture =>
        {
            if (!IsDestroyed && _research?.GraphicId == graphicId)
                _preview.Id = picture ?? "";
        }, this);
    }

    private void SetupUnlocks()
    {
        var unlocked = _research?.GetUnlockedResearchInfo();
        _unlocksGo.SetActive(!string.IsNullOrEmpty(unlocked));
        if (!string.IsNullOrEmpty(unlocked))
            _unlocksLabel.Text = GameManager.Language.Get("RESEARCH_UNLOCKS", unlocked.TrimEnd().Replace("\n", ", ", StringComparison.Ordinal));
    }

    private void SetupModifier()
    {
        var isShown = _research is { IncomeObjectTargetId: > 0, IncomeObjectMultiplier: > 0 };
        _familyModGo.SetActive(isShown);
        if (!isShown)
            return;
        var multiplier = _research!.IncomeObjectMultiplier;
        _familyModLabel.Text = string.Format(null, TAG_MOD_FORMAT,
            StringFormatter.FormatToPercents(multiplier > 1 ? multiplier - 1 : multiplier), IconStringGetter.GetIcon(TextIcon.Jule));
    }
}
