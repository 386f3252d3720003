namespace TarvelLogic;

/// <summary>A recipe as the craft screens show it, whether it is in the player's book or belongs to an event.</summary>
public interface ICraft
{
    int Id { get; }

    /// <summary>Only a guild's leader makes it.</summary>
    bool IsLeaderCraft { get; }

    /// <summary>What comes out belongs to the guild.</summary>
    bool IsToGuildInventory { get; }

    /// <summary>1 just after a craft, then falling to 0.</summary>
    float CooldownProgress();

    int SecondsOfCooldownLeft();

    /// <summary>For which it rests after a craft.</summary>
    int SecondsOfCooldown => 0;

    bool HaveCooldown();

    bool IsAbleToBeCrafted();

    /// <summary>Gems for not waiting any longer.</summary>
    int GetResetCooldownPrice();

    /// <summary>How much of what goes in is there, from 0 to 1.</summary>
    float Progress();

    /// <summary>What goes in for the amount that is chosen, gems included.</summary>
    Reward GetRequiredItems();

    /// <summary>What comes out for the amount that is chosen.</summary>
    Reward GetReward();

    /// <summary>0 when there is none.</summary>
    int GetMainRewardItemId();

    /// <summary>The player may not want to lose them.</summary>
    bool IsUsingTrophies();

    int GetLimit();

    bool IsLimitReached();

    int GetCraftCount();

    int GetEventId();

    /// <summary>False when there are too few gems.</summary>
    bool ResetCooldown();

    /// <param name="onFinish">Called exactly once, whatever comes of it.</param>
    void MakeCraft(Action? onFinish);
}
