using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One family on the world panel: what it earns, and buying and enhancing it.</summary>
public sealed partial class IncomeObjectSlotBehaviour : Component
{
    private const double SameCost = 0.005;
    private const float ShortestCountdown = 10;
    private const float SecondsToRead = 3;

    internal readonly ButtonLoader _buttonBuy;
    internal readonly Label _nameLabel = new("", Name);
    internal readonly Label _descriptionLabel = new("", Description);
    internal readonly CountingLabel _incomeJules;
    internal readonly CountingLabel _ownedAmount;

    /// <summary>How long a cycle takes, and how much of a long one is left.</summary>
    internal readonly Label _timeToGetLabel = new("", Detail with { Align = TextAlign.Right, SmallestSize = 12 });

    internal readonly TextAnimation _textAnimation;
    internal readonly TextAnimation _wattsAnimation;
    internal readonly TextAnimation _objectCreatedAnimation;
    internal readonly TextAnimation _boughtAnimation;
    internal readonly UIProgressBar _progressBar = new();
    internal readonly BeingWindow _preview = new();
    internal readonly FamilyIconBehaviour _familyIcon = new();

    /// <summary>What there is to see once the player owns one; until then the card tells who they are.</summary>
    internal readonly SceneObject _earnings;

    /// <summary>For families that grow by themselves.</summary>
    internal readonly SceneObject _automaticCreationObjects;
    internal readonly UIProgressBar _progressBarToNextObject = new();
    internal readonly Label _textTillNextCreation = new("", Detail with { SmallestSize = Detail.Size, Color = SKColors.White, Align = TextAlign.Center, Outline = 1.5f });

    internal readonly SceneObject _enhanceObjects;

    /// <summary>Gives way to the button when there is something to enhance.</summary>
    internal readonly SceneObject _enhanceProgress;
    internal readonly UIProgressBar _progressBarToNextEnhance = new();
    internal readonly Label _progressEnhanceText = new("", Detail with { Color = SKColors.White, Align = TextAlign.Center, Outline = 1.5f, SmallestSize = 12 });
    internal readonly Label _enhanceLevel = new("", Detail with { Color = SKColors.White, Align = TextAlign.Center });
    internal readonly ButtonLoader _enhanceButton;

    /// <summary>What enhancing has gained, for as long as it takes to read it.</summary>
    internal readonly Label _saving = new("", Saving);
    internal readonly CanvasGroup _savingGroup = new() { Alpha = 0, BlocksRaycasts = false };

    private IncomeObject? _incomeObject;
    private double _lastCost;
    private int _bought;
    private int _savingPercent;
    private Wording _lastWording;
    private bool? _lastEnough;
    private string _cycleTime = "";
    private int _lastSeconds = -1;
    private int _lastSecondsTillNextCreation = -1;
    private double _describedUntil;

    private bool IsOwned => _incomeObject is { Amount: > 0 };

    public void SetIncomeObject(IncomeObject? incomeObject)
    {
        var isAnother = _incomeObject != incomeObject;
        _incomeObject = incomeObject;
        if (incomeObject != null)
        {
            SceneObject.Name = incomeObject.FamilyType.ToString();
            incomeObject.RemoveListeners();
            incomeObject.AddListener(AnimateText);
            incomeObject.AddListenerOnIncomeObjectCreated(AnimateCreationText);
            incomeObject.AddListenerOnEnhanceChanged(UpdateEnhanceProgress);
            incomeObject.AddListenerOnEnhanceChanged(ShowSaving);
            incomeObject.AddListenerOnWattsAdded(AnimateWattsTest);
            incomeObject.AddListenerOnWattsAdded(static watts => EventManager.OnWattsAnimationLaunched.Invoke(watts));
        }

        if (isAnother)
            (_describedUntil, _lastEnough, _lastSeconds, _lastSecondsTillNextCreation) = (0, null, -1, -1);
        Setup(isAnother);
    }

    public void Setup() => Setup(isAnother: false);

    public void StatisticSetup() => StatisticSetup(isAnother: false);

    public void OnClickBuyButton()
    {
        if (_incomeObject is not { } family)
            return;
        var before = family.Amount;
        SendToWorld(() => family.Buy());
        _bought = family.Amount - before;
        if (_bought == 0)
            return;
        Setup();
        UpdateEnhanceProgress();
        _preview.Bounce.Play(0.1f);
        _boughtAnimation.Set("+" + StringFormat.FormatCurrency(_bought), false, TextIcon.Unknown);
    }

    /// <summary>Whoever of this family is bought meanwhile leaves its window for the world.</summary>
    internal void SendToWorld(Action buy)
    {
        if (_incomeObject is not { } family || WorldView.Current is not { } world)
        {
            buy();
            return;
        }

        // It hears of the new ones while they are bought, and has to know where they come from.
        world.Expect(family.FamilyType, _preview.Bounce.Box.WorldCenter);
        var before = family.Amount;
        buy();
        world.Welcome(family.FamilyType, family.Amount > before);
    }

    public void OnClickEnhance()
    {
        if (_incomeObject?.IsEnhanceActive() != true)
            return;
        _incomeObject.Enhance();
        StatisticSetup();
        _preview.Bounce.Play(0.3f);
    }

    /// <summary>A tap on the picture tells who they are. What they earn comes back with another one, or when that was read.</summary>
    public void OnClickPreview()
    {
        _describedUntil = _describedUntil > 0 ? 0 : Time.UnscaledNow + SecondsToRead + Reading.SecondsFor(_descriptionLabel.Text, Description);
        ShowEarningsOrDescription();
    }

    public void SetupJulesPerSecond() => _incomeJules.CountTo(_incomeObject?.SteadyIncomePerSecond() ?? 0);

    public void SetupBuyButton()
    {
        if (_incomeObject == null)
        {
            _buttonBuy.IsEnabled = false;
            return;
        }

        var cost = _incomeObject.BuyCost();
        var count = _incomeObject.GetAmountOfIncomeObjectsToBuy();
        // A discount may bring the price within reach while the full one, by which the most is reckoned, is not.
        var isEnough = count > 0 && GameManager.Pocket.Jules.IsEnough(cost);
        var wording = Wording.Now;
        if (wording == _lastWording && isEnough == _lastEnough && Math.Abs(cost - _lastCost) <= SameCost)
            return;
        (_lastWording, _lastEnough, _lastCost) = (wording, isEnough, cost);
        _buttonBuy.IsEnabled = isEnough;
        _buttonBuy.UpdateText(GameManager.Language.Get("WORLD_SLOT_CREATE_BUTTON") + (count > 1 ? $" x{StringFormat.FormatCurrency(count)}" : ""), true);
        _buttonBuy.UpdatePrice(Look.PriceText(cost));
        _buttonBuy.UpdateIcon(TextIcon.Jule);
        if (!IsOwned)
            Describe();
    }

    public void UpdateEnhanceProgress()
    {
        if (!_enhanceObjects.IsActiveSelf)
            return;
        if (_incomeObject?.IsEnhanceActive() != true)
        {
            ShowEnhancing("", "", 0, false);
        }
        else if (_incomeObject.IsMaxEnhanceLevelReached())
        {
            ShowEnhancing("", GameManager.Language.Get("MAX_ENHANCE_LEVEL_REACHED"), 1, false);
        }
        else
        {
            // The badge above says how many there are.
            var (owned, needed) = (_incomeObject.Amount, _incomeObject.GetAmountToEnhance());
            ShowEnhancing(
                GameManager.Language.Get("ENHANCE_LEVEL", _incomeObject.GetCurrentEnhanceStep() + 1),
                owned < needed
                    ? GameManager.Language.Get("ENHANCE_PROGRESS", owned, needed)
                    : GameManager.Language.Get("ENHANCE_AVAILABLE"),
                owned / (float)needed, _incomeObject.IsAbleToBeEnhanced());
        }
    }

    protected override void OnCreate()
    {
        _buttonBuy.OverrideSound = PlayBought;
        _enhanceButton.OverrideSound = AudioManagerBehaviour.PlayEnhance;
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnIncomeModifiersChanged, SetupJulesPerSecond);
        Listen(EventManager.OnIncomeStateChanged, SetupBuyButton);
        EventManager.OnIncomePanelOpened.Invoke();
    }

    protected override void OnDisable() => _incomeObject?.RemoveListeners();

    protected override void OnUpdate()
    {
        Arrange();
        ShowCycle();
        if (_describedUntil > 0 && Time.UnscaledNow >= _describedUntil)
        {
            _describedUntil = 0;
            ShowEarningsOrDescription();
        }

        if (_automaticCreationObjects.IsActiveSelf)
            ShowNextCreation();
        SetupBuyButton();
    }

    /// <param name="isAnother">Another family's number has not grown out of this one's.</param>
    private static void Show(CountingLabel label, double value, bool isAnother)
    {
        if (isAnother)
            label.Write(value);
        else
            label.CountTo(value);
    }

    private void Setup(bool isAnother)
    {
        _nameLabel.Text = _incomeObject?.GetCurrentName() ?? "";
        Describe();
        SetupBuyButton();
        _preview.Show(_incomeObject?.GetCurrentGraphicId() ?? 0, this);
        _familyIcon.Setup(_incomeObject?.FamilyType ?? Family.Unknown);
        StatisticSetup(isAnother);
        var isEnhanceActive = _incomeObject?.IsEnhanceActive() == true;
        _enhanceObjects.SetActive(isEnhanceActive);
        UpdateEnhanceProgress();
        WriteSaving();
        ShowEarningsOrDescription();
    }

    private void Describe() => _descriptionLabel.Text = (IsOwned ? "" : GainOfFirst()) + _incomeObject?.GetCurrentDescription();

    /// <summary>Nobody buys what doesn't say what it brings: as many of them as the button beside it creates.</summary>
    private string GainOfFirst() => _incomeObject == null ? ""
        : $"<color=#FFD36B>+{StringFormat.FormatCurrency(_incomeObject.SteadyIncomePerSecond(Math.Max(1, _incomeObject.GetAmountOfIncomeObjectsToBuy())))} {IconStringGetter.GetIcon(TextIcon.Jule)}/s</color>\n";

    private void StatisticSetup(bool isAnother)
    {
        Show(_incomeJules, _incomeObject?.SteadyIncomePerSecond() ?? 0, isAnother);
        Show(_ownedAmount, _incomeObject?.Amount ?? 0, isAnother);
        _cycleTime = _incomeObject == null ? "" : StringFormat.Duration(_incomeObject.GetTimeForIncome());
        _lastSeconds = int.MinValue;
    }

    private void ShowEarningsOrDescription()
    {
        var isDescribed = _describedUntil > 0 || !IsOwned;
        _earnings.SetActive(!isDescribed);
        _descriptionLabel.SceneObject.SetActive(isDescribed);
        // The text needs the room.
        _automaticCreationObjects.SetActive(!isDescribed && _incomeObject?.IsAutomaticalyCreated == true);
    }

    private void ShowCycle()
    {
        _progressBar.Value = IsOwned ? _incomeObject!.Progress() : 0;
        // The bar alone tells of a short cycle; a number that changes all the time only flickers.
        var seconds = IsOwned && _incomeObject!.GetTimeForIncome() >= ShortestCountdown ? Math.Max(0, _incomeObject.SecondsLeft()) : -1;
        if (seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timeToGetLabel.Text = _cycleTime == "" ? ""
            : IconStringGetter.GetIcon(TextIcon.Clock) + " " + (seconds < 0 ? _cycleTime : GameManager.Language.Get("WORLD_SLOT_CYCLE", StringFormat.Duration(seconds), _cycleTime));
    }

    private void ShowNextCreation()
    {
        _progressBarToNextObject.Value = IsOwned ? _incomeObject!.GetCreationProgress() : 0;
        var seconds = IsOwned ? _incomeObject!.GetSecondsLeftToNextCreation() : -1;
        if (seconds == _lastSecondsTillNextCreation)
            return;
        _lastSecondsTillNextCreation = seconds;
        _textTillNextCreation.Text = seconds < 0 ? "" : GameManager.Language.Get("WORLD_SLOT_NEXT_OBJECT", StringFormat.Duration(seconds));
    }

    private void ShowEnhancing(string level, string text, float progress, bool isPossible)
    {
        _enhanceLevel.Text = level;
        _progressEnhanceText.Text = text;
        _progressBarToNextEnhance.Value = progress;
        _enhanceButton.IsEnabled = isPossible;
        _enhanceButton.SceneObject.SetActive(isPossible);
        _enhanceProgress.SetActive(!isPossible);
    }

    /// <summary>Nothing else on the card tells it at once: the price of the very next one hardly changes.</summary>
    private void ShowSaving()
    {
        _savingPercent = _incomeObject!.GetEnhanceSaving();
        _savingGroup.Alpha = 1;
        WriteSaving();
        this.Fade(_savingGroup, false, 0.4f, delay: SecondsToRead);
        _buyBounce.Play(0.08f);
    }

    private void WriteSaving() => _saving.Text = _savingGroup.Alpha > 0 ? GameManager.Language.Get("ENHANCE_SAVING", IncomeObject.Flock, _savingPercent) : "";

    private void AnimateText(double amount)
    {
        _textAnimation.Set(StringFormat.FormatCurrency(amount), true, TextIcon.Jule);
        _preview.Bounce.Play(0.08f);
    }

    private void AnimateWattsTest(double amount) => _wattsAnimation.Set("+" + StringFormat.FormatCurrency(amount), true, TextIcon.Watt);

    private void AnimateCreationText()
    {
        // The first one makes a card that tells who they are into one that tells what they earn.
        Setup();
        if (!_automaticCreationObjects.IsActiveSelf)
            return;
        _objectCreatedAnimation.Set("+1", false, TextIcon.Unknown);
    }
}
