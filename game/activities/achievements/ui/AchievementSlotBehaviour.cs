using SkiaSharp;

namespace Tarvello;

/// <summary>One achievement with its stars. A row and the large place show the same, each in its own size.</summary>
public sealed class AchievementSlotBehaviour : Component
{
    private const int AllStars = 3;

    private static readonly SKColor Met = SKColor.Parse("#8FF0B1");
    private static readonly SKColor Unmet = SKColor.Parse("#FFC9A6");

    internal readonly Label _title;
    internal readonly Label _requirement;
    internal readonly Label _progress;
    internal readonly ButtonLoader _claimButton;
    internal readonly UIProgressBar _progressBar = new();
    internal readonly RewardLine _rewardBehaviour;
    internal readonly HangingStars _stars;

    private Achievement? _achievement;
    private int _row;

    internal AchievementSlotBehaviour(TextStyle title, TextStyle requirement, TextStyle progress, RewardLine reward, HangingStars stars)
    {
        _title = new Label("", title);
        _requirement = new Label("", requirement);
        _progress = new Label("", progress);
        (_rewardBehaviour, _stars) = (reward, stars);
        _claimButton = new ButtonLoader("", ButtonColor.Green, OnClickClaimButton) { OverrideSound = AudioManagerBehaviour.PlayRewardClip };
    }

    public void ScrollCellIndex(int index, object? data)
    {
        _row = index;
        Setup(data as Achievement);
    }

    public void Setup(Achievement? achievement)
    {
        _achievement = achievement;
        SetupTitle();
        SetupRequirement();
        SetupButton();
        SetupStars();
        SetupRewards();
        SetupProgressBar();
    }

    public void OnClickClaimButton()
    {
        if (_achievement?.IsAbleToBeClaimed != true)
            return;
        using (ShownGains.On(SceneObject))
            _achievement.Claim();
    }

    /// <summary>Those earned, and the one that can be claimed now. Outside a chain all three light up together.</summary>
    internal static int LitStars(Achievement? achievement)
    {
        if (achievement == null)
            return 0;
        if (achievement.IsChained)
            return achievement.IsMaxReached ? AllStars : achievement.StarsNumber - (achievement.IsAbleToBeClaimed ? 0 : 1);
        return achievement.IsAbleToBeClaimed ? AllStars : 0;
    }

    private void SetupTitle() => _title.Text = _achievement?.GetTranslatedName() ?? "";

    private void SetupRequirement() => _requirement.Text = _achievement == null ? "" : Look.Conditions(_achievement.QuestRequirement, Met, Unmet);

    private void SetupButton()
    {
        var isReady = _achievement?.IsAbleToBeClaimed == true;
        _claimButton.IsEnabled = isReady;
        _claimButton.UpdateText(GameManager.Language.Get(
            _achievement?.IsMaxReached == true ? "ACHIEVEMENT_MAXED" : isReady ? "BUTTON_CLAIM_REWARD" : "BUTTON_QUEST_NOT_MEETING_REQUAIREMENTS"), true);
    }

    private void SetupStars() => _stars.Show(LitStars(_achievement), _row);

    private void SetupRewards() => _rewardBehaviour.SetupReward(_achievement?.Reward);

    private void SetupProgressBar()
    {
        var reached = _achievement?.QuestRequirement.Reached() ?? default;
        _progressBar.Value = reached.Share;
        _progress.Text = _achievement == null
            ? ""
            : GameManager.Language.Get("ACHIEVEMENT_PROGRESS", CharacterPopupBehaviour.NumberText(reached.Now), CharacterPopupBehaviour.NumberText(reached.Goal));
    }
}
