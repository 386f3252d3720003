using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Celebrates a new eon: its world rises out of the light, and its reward is revealed.</summary>
public sealed class NewEonPresentationPanelBehaviour : PopableObject
{
    private const float RiseTime = 0.7f;
    private const float DegreesPerSecond = 9;

    internal Picture _eonIcon = null!;
    internal Label _eonName = null!;
    internal Label _eonDescription = null!;
    internal SceneObject _button = null!;
    internal readonly EonView _eonView = new(0.72f);
    internal SceneObject _planet = null!;
    internal SceneObject _rays = null!;
    internal Particles _sparks = null!;
    internal readonly RewardChips _reward = new(108);

    private AgeType _currentAgeType;
    private bool _rewardClaimed = true;
    private Tween? _rise;

    public override void OnSpawned()
    {
        base.OnSpawned();
        // It listens while it is switched off: that is how it learns that it is wanted.
        ListenAlways(EventManager.OnAgeStateChanged, CheckIfIsAboutToShow);
        ListenAlways(EventManager.OnGameStarted, TakeLastShown);
        ListenAlways(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
    }

    public void CheckIfIsAboutToShow()
    {
        if (_currentAgeType == AgeType.Unknown)
            TakeLastShown();
        var current = GameManager.Ages.CurrentAge();
        if (current == _currentAgeType || GameMaster.SceneManager.GetCurrentGameScene() is { DontSwitchAges: true })
            return;
        _currentAgeType = current;
        GameManager.Ages.SaveCurrentAgeAsShown();
        if (!GameManager.Autoresearch.IsAbleToUseAutoResearch() || GameMaster.PopupManager.IsOpened(PopAbleType.Age))
            GameMaster.PopupManager.Show(PopAbleType.NewAgePresentation);
    }

    public override void Setup(object? parameter)
    {
        if (GameManager.Ages.GetCurrent() is not { } age)
        {
            Log.Error("Current Age is null");
            GameMaster.PopupManager.Hide();
            return;
        }

        _eonIcon.Id = Resources.LoadAgeSprite(age.Type) ?? "";
        _eonName.Text = age.Name;
        _eonDescription.Text = age.Description;
        _eonView.Show(age.Type);
        _eonView.Mist = 0;
    }

    public override void Show()
    {
        base.Show();
        _rewardClaimed = false;
        _button.SetActive(false);
        _reward.SetupReward(null, isRevealed: false);
        AudioManagerBehaviour.PlayNewEon();
        _rise?.StopAndDestroy();
        _planet.Box.Scale = Vector2.Zero;
        _rise = new TweenScale(_planet, Vector2.Zero, Vector2.One) { Creator = this, Time = RiseTime, TimeToValueCurve = Curves.Spring, UnscaledTime = true, OnFinished = RevealReward };
        _rise.Play();
        _sparks.Emit(60);
    }

    public override void OnShowAnimationFinished()
    {
        base.OnShowAnimationFinished();
        _button.SetActive(true);
    }

    public void OnClickContinue() => GameMaster.PopupManager.Hide();

    public override void OnHideAnimationFinished()
    {
        base.OnHideAnimationFinished();
        _button.SetActive(false);
        if (_rewardClaimed || GameManager.Ages.GetCurrent()?.Reward.GetItems() is not { Count: > 0 } items)
            return;
        _rewardClaimed = true;
        // The eon has paid it already; now the rest of the game may show it.
        foreach (var item in items.OfType<Item>())
            EventManager.OnItemClaimed.Invoke(item, item.Amount);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        TakeLastShown();
    }

    protected override void OnUpdate() => _rays.Box.Rotation = (float)(Time.UnscaledNow * DegreesPerSecond % 360);

    private void OnGameSceneChanged(SceneManager.GameScene? scene) => CheckIfIsAboutToShow();

    private void TakeLastShown() => _currentAgeType = GameManager.Ages.GetLastShownAgeType();

    private void RevealReward()
    {
        _planet.Box.Scale = Vector2.One;
        _reward.SetupReward(GameManager.Ages.GetCurrent()?.Reward, isRevealed: true);
        _sparks.Emit(40);
    }
}
