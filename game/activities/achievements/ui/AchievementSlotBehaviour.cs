/*
 * Fills the labels, stars, reward and claim button for one achievement, while its owner places
 * them in the scene. The constructor takes the styles and decides how the reward is shown; Setup
 * then stores the achievement and updates each part from it. Nothing here watches for changes, so
 * Setup has to be called again when the state changes, also after a claim.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>One achievement with its stars. A row and the large place show the same, each in its own size.</summary>
public sealed class AchievementSlotBehaviour : Component
{
    private const int AllStars = 3;

    private static readonly SKColor Met = SKColor.Parse("#8FF0B1");
    private static readonly SKColor Unmet = SKColor.Parse("#E2D8FF");

    internal readonly Label _title;
    internal readonly Label _requirement;
    internal readonly Label _progress;
    internal readonly ButtonLoader _claimButton;
    internal readonly Label _whyNot = new("", Look.Heading with { Size = 18, Align = TextAlign.Center, Color = Look.Lilac, SmallestSize = 13 });
    internal readonly RewardLine? _rewardBehaviour;

    /// <summary>In place of the line, where there is room for stands.</summary>
    internal readonly GoodsRow? _goods;
    internal readonly HangingStars _stars;

    private Achievement? _achievement;

    internal AchievementSlotBehaviour(TextStyle title, TextStyle requirement, TextStyle progress, RewardLine? reward, HangingStars stars)
    {
        _title = new Label("", title);
        _requirement = new Label("", requirement);
        _progress = new Label("", progress);
        (_rewardBehaviour, _stars, _goods) = (reward, stars, reward == null ? new GoodsRow(86) : null);
        _claimButton = new ButtonLoader("", ButtonColor.Green, OnClickClaimButton) { OverrideSound = AudioManagerBehaviour.PlayRewardClip };
    }

    /// <summary>
    /// Null is allowed: title, condition and progress go blank, no star is lit and the button is
    /// hidden.
    /// </summary>
    public void Setup(Achievement? achievement)
    {
        _achievement = achievement;
        SetupTitle();
        SetupRequirement();
        SetupButton();
        SetupStars();
        SetupRewards();
        SetupProgress();
    }

    public void OnClickClaimButton()
    {
        // Asked again at the click, since the state may have changed since Setup. Claim checks
        // too, but this also avoids opening the scope below for nothing.
        if (_achievement?.IsAbleToBeClaimed != true)
            return;
        // The scope has to be open while Claim hands out the reward, and it closes even if that
        // throws.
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

    private void SetupRequirement() => _requirement.Text = _achievement == null ? "" : Look.Conditions(_achievement.QuestRequirement, Met, _achievement.IsDone ? Met : Unmet);

    private void SetupButton()
    {
        var isReady = _achievement?.IsAbleToBeClaimed == true;
        _claimButton.IsEnabled = isReady;
        _claimButton.SceneObject.SetActive(isReady);
        _claimButton.UpdateText(GameManager.Language.Get("BUTTON_CLAIM_REWARD"), true);
        // What is claimed for good gets its own text, since it would be wrong to say that its
        // conditions aren't met.
        _whyNot.Text = isReady ? "" : GameManager.Language.Get(_achievement?.IsMaxReached == true ? "ACHIEVEMENT_MAXED" : "BUTTON_QUEST_NOT_MEETING_REQUAIREMENTS");
    }

    /// <summary>A goal outside a chain has one star, with all that three would hold.</summary>
    private void SetupStars()
    {
        // LitStars gives 0 for a claimed goal outside a chain, as it can't be claimed any more;
        // IsMaxReached makes that 3, and the smaller of 3 and 1 lights its single star. For step 2
        // of a chain, ready to claim, it stays at 2 of 3.
        var lit = _achievement?.IsMaxReached == true ? AllStars : LitStars(_achievement);
        var count = _achievement?.IsChained == true ? AllStars : 1;
        _stars.Show(count, Math.Min(lit, count), _achievement?.Reached().Share ?? 0);
    }

    private void SetupRewards()
    {
        _rewardBehaviour?.SetupReward(_achievement?.Reward);
        _goods?.SetupReward(_achievement?.Reward);
    }

    private void SetupProgress()
    {
        // Reached raises the amount to the goal once the achievement is done, so the text reads as
        // full even if the player's number has dropped since.
        var reached = _achievement?.Reached() ?? default;
        _progress.Text = _achievement == null
            ? ""
            : GameManager.Language.Get("ACHIEVEMENT_PROGRESS", CharacterPopupBehaviour.NumberText(reached.Now), CharacterPopupBehaviour.NumberText(reached.Goal));
    }
}
