/*
 * Builds one ranking row and refills it whenever the list hands it an entry. Create puts the
 * labels and the face together, ScrollCellIndex keeps the entry as _config, and Setup writes the
 * labels from it. A click on the face goes through ShowPlayer, which asks the backend for the
 * profile and opens the statistics once it has come.
 */
namespace Tarvello;

/// <summary>A player's place in a ranking.</summary>
public class LeaderboardSlotBehaviour : Component, IListCell
{
    private const string SCORE_FORMAT = "### ### ### ### ###";

    internal readonly Label _nameLabel = new();
    internal readonly Label _levelLabel = new();
    internal readonly Label _scoreLabel = new();
    internal readonly Label _scoreTypeLabel = new();
    internal readonly Label _rankLabel = new();
    internal readonly AvatarBehaviour _avatarBehaviour = new() { _isUsedAsOtherPlayerAvatar = true };

    private SceneObject? _row;

    protected Config? _config { get; private set; }

    protected bool IsOwn => _config is { } config && config.UserScore.UserId == GameManager.Backend.LoggedInUser?.UserId;

    public static SceneObject Create()
    {
        var slot = new LeaderboardSlotBehaviour();
        slot._row = RankingPieces.Row(slot._rankLabel, slot.CreateFace(60), slot._nameLabel, slot._levelLabel, slot._scoreLabel, slot._scoreTypeLabel);
        return HeadPlace.Around(slot._row, slot);
    }

    protected SceneObject CreateFace(float size) => _avatarBehaviour.Create("Face", size, ShowPlayer, hasLevel: false);

    public void ScrollCellIndex(int index, object data)
    {
        // Data of another type becomes null here, so Setup has to write a place without an entry
        // too: level 0, score "0" and no rank.
        _config = data as Config;
        Setup();
    }

    /// <summary>Fills the place, in a row or wherever else it stands.</summary>
    protected virtual void Setup()
    {
        var entry = _config?.UserScore;
        SceneObject.Name = entry?.NickName ?? "Place";
        _nameLabel.Text = entry?.NickName ?? "";
        _levelLabel.Text = GameManager.Language.Get("LEADERBOARDS_LEVEL", entry?.GetCurrentLevel() ?? 0);
        SetupScoreType();
        _scoreLabel.Text = entry == null ? "0" : WriteScore(entry.Score);
        _rankLabel.Text = entry == null ? "" : $"{entry.Rank}.";
        if (entry != null)
        {
            _avatarBehaviour.Setup(entry.Avatar, entry.GetFrame());
        }

        // Only Create sets _row. An instance that was built another way has no row to mark.
        if (_row != null)
            RankingPieces.MarkOwn(_rankLabel, _scoreLabel, IsOwn);
    }

    internal static string WriteScore(double score) => RankingPieces.Write(score, SCORE_FORMAT);

    internal static void ShowPlayer(UserScore? entry)
    {
        if (entry == null)
            return;
        AudioManagerBehaviour.PlayButtonClick();
        // The static callback holds nothing of the cell, so the answer shows the player who was
        // clicked even if the row has got another entry meanwhile.
        GameManager.Backend.Users.GetProfile(entry.UserId, static profile =>
        {
            if (profile != null)
                Screens.Open(PopAbleType.Statistics, profile);
        }, true);
    }

    protected void ShowPlayer() => ShowPlayer(_config?.UserScore);

    private void SetupScoreType()
    {
        // A sign for the type wins over the tag. The tag is a language key and is looked up only
        // where the type has no sign.
        if (_config == null)
            _scoreTypeLabel.Text = "";
        else if (RankingPieces.SignOf(_config.Type) is { } sign)
            _scoreTypeLabel.Text = sign;
        else if (string.IsNullOrEmpty(_config.ScoreTag))
            Log.Error("Config score tag is not defined");
        else
            _scoreTypeLabel.Text = GameManager.Language.Get(_config.ScoreTag);
    }

    /// <param name="Best">The highest score of the list.</param>
    public sealed record Config(UserScore UserScore, string? ScoreTag, LeaderboardType Type, double Best = 0);
}
