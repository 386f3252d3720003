/*
 * Its collections start as null, not empty, so one that was absent stays distinct from an empty
 * one; UserModel.NetworkSave may itself be null.
 */
namespace TarvelLogic;

/// <summary>Event progress of an older layout: carried, never read.</summary>
public sealed class NetworkSave
{
    public HashSet<int>? ParticipatedEvents { get; set; }
    public Dictionary<int, Dictionary<int, double>>? EventProgresses { get; set; }
    public Dictionary<int, Dictionary<int, bool>>? EventMilestoneClaims { get; set; }
    public Dictionary<int, int>? EventCollectedElements { get; set; }
    public Dictionary<int, int>? EventPrestigeScore { get; set; }
}
