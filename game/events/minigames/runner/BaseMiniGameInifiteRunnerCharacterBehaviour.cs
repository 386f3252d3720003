/*
 * Stores the runner's mini game and, unless overridden, sends both setup and start through the
 * subclass's own Reset.
 */
using Tarvello.MiniGames;

/// <summary>Who runs, while the world slides past.</summary>
public abstract class BaseMiniGameInifiteRunnerCharacterBehaviour : Component
{
    private protected IMiniGame? _manager;

    public virtual void Setup(IMiniGame? manager)
    {
        _manager = manager;
        Reset();
    }

    public virtual void StartGame() => Reset();

    public abstract void Reset();
}
