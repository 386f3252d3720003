namespace TarvelLogic;

/// <summary>What runs for a while and may be had sooner. What knows no videos or VIPs leaves out their members and their buttons.</summary>
public interface ITakesTime
{
    /// <summary>Begun and not done yet.</summary>
    bool IsRunning { get; }

    /// <summary>A video is offered only for what still takes long enough.</summary>
    bool IsWorthVideo => true;

    /// <summary>Before it begins: all the time that it will take.</summary>
    double SecondsLeft();

    float GetProgress();

    /// <summary>Gems for the time that is left.</summary>
    long CurrentAccelerationCost();

    /// <summary>Finishes it for gems. False when there are too few.</summary>
    bool Accelerate();

    void AccelerateByVipButton()
    {
    }

    /// <param name="result">Whether the player has watched to the end.</param>
    void AdWasViewed(bool result)
    {
    }
}
