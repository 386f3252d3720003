/*
 * Tells apart the kinds of progress a daily task can count, each under a fixed number with 1
 * unused.
 */
namespace TarvelLogic;

/// <summary>What daily tasks count.</summary>
public enum TaskType
{
    Unknown = 0,
    Research = 2,
    CreateIncomeObject = 3,
    Quest = 4,
    TapTap = 5,
    Donate = 6,
    SendGift = 7,
    CraftItem = 8,
    CollectExperience = 9,
    ProcessAeon = 10,
    DonateGuildParty = 11,
    MineFloors = 12,
    MineDrops = 13,
    BlessFriend = 14,
    StaminaUse = 15,
}
