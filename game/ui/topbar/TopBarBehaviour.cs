using System.Collections;
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The strip at the upper edge: the player's balances and income, and the ways to his profile, the settings and the shop.</summary>
public sealed class TopBarBehaviour : Component, ISpawnCallbackReceiver
{
    private const float TIME_FOR_FADE = 0.2f;
    private const string ENERGY_PER_SECOND_FORMAT = "{0} <voffset=0.2em><size=60%><sprite=\"text_icons\" index=0></voffset></size>/s";

    /// <summary>A smaller change can't be seen.</summary>
    private const double SmallestChange = 0.005;

    internal CountingLabel _julesCurrencyLabel = null!;
    internal CountingLabel _wattsCurrencyLabel = null!;
    internal CountingLabel _omegaCurrencyLabel = null!;
    internal Label _energyPerSecondLabel = null!;
    internal CanvasGroup _canvasGroup = null!;
    internal Canvas _playerStatsCanvas = null!;

    /// <summary>Where icons fly to the balances, just above the bar.</summary>
    internal Canvas _powderAnimationCanvas = null!;

    internal ExtraLevelBoostBehaviour _extraLevelBoostBehaviour = null!;

    /// <summary>With the avatar and settings buttons, and without them.</summary>
    internal AnchoringSetup[] _anchoringSetups = [];

    internal SceneObject[] _sceneObjectsToRemoveWhenHiddenAvatarAndSettings = [];
    internal Box _toChangeAnchoring = null!;
    internal SceneObject _shopButton = null!;

    private double _lastJules;
    private double _lastWatts;
    private double _lastPremium;
    private Tween? _fadeTween;
    private bool _isVisible = true;
    private int _baseCanvasDepth;

    public void OnSpawned()
    {
        _baseCanvasDepth = _playerStatsCanvas.Order;
        SceneObject.Activate();
        _powderAnimationCanvas.SetDepth(_baseCanvasDepth + 1);
    }

    public void ShowShop() => GameMaster.SceneManager.ShowShop();

    public void ShowSettings() => Screens.Open(PopAbleType.Settings);

    public void ShowCharacterPopup() => Screens.Open(PopAbleType.Character);

    public void RefreshInternal()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        _julesCurrencyLabel.Write(_lastJules = GameManager.Pocket.Jules.Amount);
        _wattsCurrencyLabel.Write(_lastWatts = GameManager.Pocket.Watts.Amount);
        _omegaCurrencyLabel.Write(_lastPremium = GameManager.Pocket.Premium.Amount);
        UpdateEnergyPerSecond();
    }

    public void UpdateEnergyPerSecond() =>
        ShowEnergyPerSecond(GameManager.PlayerOrNone == null ? 0 : GameManager.Pocket.GetIncomePerSecondForCurrencyType(CurrencyType.Basic, false));

    public void UpdateShopButton() => _shopButton.ChangeActive(GameManager.PlayerOrNone is { NumberOfDoneBigBangs: > 0 });

    public void RefreshExtraLevel() => _extraLevelBoostBehaviour.Refresh();

    public void RefreshDepthAndAvatarSettings()
    {
        var current = GameMaster.PopupManager.GetCurrentPopup<PopableObject>();
        var depth = current is { IsTopBarVisible: true } ? GameMaster.PopupManager.TargetDepth + GameMaster.SortingOrderGap : _baseCanvasDepth;
        _playerStatsCanvas.SetDepth(depth);
        _powderAnimationCanvas.SetDepth(depth + 1);
        SetupAvatarAndSettings(current);
    }

    public void SetupAvatarAndSettings(PopableObject? current)
    {
        var isHidden = current is { IsTopBarVisible: true, HideTopBarAvatarAndSettings: true } || !GameManager.StoryLine.IsBaseStoryCompleted;
        var setup = _anchoringSetups[isHidden ? 1 : 0];
        _toChangeAnchoring.OffsetMin = setup.AnchorMin;
        _toChangeAnchoring.OffsetMax = setup.AnchorMax;
        foreach (var button in _sceneObjectsToRemoveWhenHiddenAvatarAndSettings)
            button.ChangeActive(!isHidden);
    }

    public void OnGameSceneChanged(SceneManager.GameScene? scene)
    {
        if (scene is not { IsTopMenuVisible: false })
            FadeIn();
        else
            FadeOut();
    }

    public void FadeIn() => Fade(true);

    public void FadeOut() => Fade(false);

    protected override void OnCreate()
    {
        _julesCurrencyLabel.Write(0);
        _wattsCurrencyLabel.Write(0);
        _omegaCurrencyLabel.Write(0);
        ShowEnergyPerSecond(0);
    }

    protected override void OnEnable()
    {
        Listen(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
        Listen(EventManager.OnBigBangStarted, FadeOut);
        Listen(EventManager.OnBigBangDone, FadeIn);
        Listen(EventManager.OnBigBangDone, UpdateEnergyPerSecond);
        Listen(EventManager.OnBigBangDone, UpdateShopButton);
        Listen(EventManager.OnNotationTypeChanged, RefreshInternal);
        Listen(EventManager.OnIncomeStateChanged, UpdateEnergyPerSecond);
        Listen(EventManager.OnIncomeModifiersChanged, UpdateEnergyPerSecond);
        Listen(EventManager.OnGameStarted, UpdateEnergyPerSecond);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, RefreshDepthAndAvatarSettings);
        Listen(EventManager.OnMainStoryCompleted, RefreshDepthAndAvatarSettings);
        Listen(EventManager.OnUserRefreshed, RefreshExtraLevel);
        Listen(EventManager.OnSkillsStateChanged, RefreshExtraLevel);
        UpdateShopButton();
    }

    protected override void OnStart() => StartRoutine(RefreshOnceTheGamePlays());

    protected override void OnUpdate()
    {
        if (GameManager.PlayerOrNone == null)
            return;
        Follow(GameManager.Pocket.Jules, ref _lastJules, _julesCurrencyLabel);
        Follow(GameManager.Pocket.Watts, ref _lastWatts, _wattsCurrencyLabel);
        Follow(GameManager.Pocket.Premium, ref _lastPremium, _omegaCurrencyLabel);
    }

    private static void Follow(Currency currency, ref double last, CountingLabel label)
    {
        var amount = currency.Amount;
        if (Math.Abs(amount - last) < SmallestChange)
            return;
        last = amount;
        label.CountTo(amount);
    }

    private void ShowEnergyPerSecond(double income) =>
        _energyPerSecondLabel.Text = string.Format(CultureInfo.InvariantCulture, ENERGY_PER_SECOND_FORMAT, StringFormat.FormatCurrency(income));

    private IEnumerator RefreshOnceTheGamePlays()
    {
        while (!GameManager.IsPlaying)
            yield return Wait.Seconds(0.1);
        RefreshExtraLevel();
        UpdateShopButton();
        RefreshDepthAndAvatarSettings();
    }

    private void Fade(bool isVisible)
    {
        if (_isVisible == isVisible)
            return;
        _isVisible = isVisible;
        _fadeTween?.StopAndDestroy();
        _fadeTween = _canvasGroup.TweenAlpha(this, _canvasGroup.Alpha, isVisible ? 1 : 0, TIME_FOR_FADE, () => _canvasGroup.Enable(isVisible));
        _canvasGroup.IsInteractable = _canvasGroup.BlocksRaycasts = isVisible;
    }

    /// <summary>Distances of the lower left and the upper right corner from the bar's.</summary>
    internal readonly record struct AnchoringSetup(Vector2 AnchorMin, Vector2 AnchorMax);
}
