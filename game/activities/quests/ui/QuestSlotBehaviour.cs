/*
 * Keeps the labels, the button, the bar and the picture of one quest and fills them, while the
 * holder puts these parts into its own layout. SetQuest writes everything; Refresh writes only
 * progress, conditions and button, and also runs when the state of the researches changes. The
 * other parts therefore stay as they are until the next SetQuest. A null quest is allowed and
 * leaves the texts of the quest empty.
 */
using SkiaSharp;

namespace Tarvello.Quests;

/// <summary>One quest with all that there is to say of it. Where its parts stand is up to the row, the scroll or the screen that holds them.</summary>
/// <param name="look">The night needs light letters, paper dark ones.</param>
public sealed class QuestSlotBehaviour : Component
{
    internal readonly ButtonLoader _buttonClaim;
    internal readonly Label _nameLabel;
    internal readonly Label _descriptionLabel;
    internal readonly Label _requairementsLabel;
    internal readonly Label _progressLabel;
    internal readonly UIProgressBar _progressBar = new();
    internal readonly QuestPicture _preview = new();

    private readonly QuestSlotLook _look;
    /// <summary>
    /// Called by each SetQuest, with null if there is no quest, so the holder has to cope with
    /// that.
    /// </summary>
    private readonly Action<Reward?> _showReward;
    private Quest? _quest;

    internal QuestSlotBehaviour(QuestSlotLook look, Action<Reward?> showReward)
    {
        (_look, _showReward) = (look, showReward);
        _buttonClaim = new ButtonLoader("", ButtonColor.Green, OnClickClaimReward) { OverrideSound = AudioManagerBehaviour.PlayPage };
        _nameLabel = new Label("", look.Name);
        _descriptionLabel = new Label("", look.Description);
        _requairementsLabel = new Label("", look.Requirement);
        _progressLabel = new Label("", look.Progress);
    }

    public void SetQuest(Quest? quest)
    {
        _quest = quest;
        SetupName();
        SetupDescription();
        SetupPreview();
        SetupReward();
        Refresh();
    }

    public void Refresh()
    {
        SetupProgress();
        SetupRequairements();
        SetupClaimButton();
    }

    public void OnClickClaimReward()
    {
        // Asked again at the tap, because the quest may have changed since the button was last
        // refreshed.
        if (_quest?.IsAbleToBeClaimed != true)
            return;
        // The scope has to be open while Claim runs, as it ties what is gained to this object; it
        // ends right after the claim.
        using (ShownGains.On(SceneObject))
            _quest.Claim();
    }

    /// <summary>
    /// Only the changing parts are refreshed here. The holder must call SetQuest to show another
    /// quest.
    /// </summary>
    protected override void OnEnable() => Listen(EventManager.OnResearchesStateChanged, Refresh);

    private void SetupName() => _nameLabel.Text = _quest?.GetTranslatedName() ?? "";

    private void SetupDescription() => _descriptionLabel.Text = _quest?.GetTranslatedDescription() ?? "";

    private void SetupPreview() => _preview.Show(_quest?.Graphic ?? "");

    private void SetupReward() => _showReward(_quest?.Reward);

    private void SetupProgress()
    {
        // Without a quest this is the default value, whose share and goal are 0: the bar is empty
        // and the text below is left out.
        var reached = _quest?.QuestRequirement.Reached() ?? default;
        _progressBar.Value = reached.Share;
        _progressLabel.Text = reached.Goal > 0
            ? GameManager.Language.Get("QUEST_PROGRESS", CharacterPopupBehaviour.NumberText(reached.Now), CharacterPopupBehaviour.NumberText(reached.Goal))
            : "";
    }

    private void SetupRequairements() => _requairementsLabel.Text = _quest == null ? "" : Look.Conditions(_quest.QuestRequirement, _look.Met, _look.Unmet);

    private void SetupClaimButton()
    {
        // Depends on the requirement alone. Whether the quest can still be claimed is decided in
        // OnClickClaimReward.
        var isReady = _quest?.QuestRequirement.IsUnlocked() == true;
        _buttonClaim.IsEnabled = isReady;
        _buttonClaim.UpdateText(GameManager.Language.Get(isReady ? "BUTTON_CLAIM_REWARD" : "BUTTON_QUEST_NOT_MEETING_REQUAIREMENTS"), true);
    }
}

/// <param name="Met">Colour of a condition that holds.</param>
internal sealed record QuestSlotLook(TextStyle Name, TextStyle Description, TextStyle Requirement, TextStyle Progress, SKColor Met, SKColor Unmet);
