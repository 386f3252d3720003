namespace Tarvello.MiniGames;

/// <summary>What a host asks of the game of skill in its scene.</summary>
public interface IMiniGame
{
    /// <summary>Forgets the round and begins a new one at once.</summary>
    void RestartGame();

    void StartGame();

    int GetScore();

    /// <summary>One point.</summary>
    void Scored();

    void GameFinished();

    float GameSpeed { get; set; }

    /// <summary>Seconds from one thing to collect to the next, at least.</summary>
    float TimeBetweenPossibleScoreItems { get; }

    /// <summary>Back to where a round has not begun.</summary>
    void Reset();

    /// <param name="limit">The points that end a round.</param>
    void SetLimit(int limit);
}
