/*
 * Reads a guild's entry rules; without data it isn't free to join and asks for level 0.
 */
namespace TarvelLogic;

/// <summary>Who may come in.</summary>
public sealed class GuildSettings(GuildSettingsModel? model) : DataObject<GuildSettingsModel>(model, true)
{
    /// <summary>Without settings nobody gets in by himself.</summary>
    public bool Exist => Data != null;

    public bool IsFreeToJoin => Data?.IsFreeToJoin == true;

    public int MinLevel => Data?.MinLevel ?? 0;

    public override bool Equals(object? obj) => obj is GuildSettings other && other.IsFreeToJoin == IsFreeToJoin && other.MinLevel == MinLevel;

    /// <summary>
    /// Uses the same two values as Equals, so equal settings hash alike: free with level 5 gives
    /// 637 + 7 + 5 = 649.
    /// </summary>
    public override int GetHashCode() => 637 + 7 * IsFreeToJoin.GetHashCode() + MinLevel.GetHashCode();
}
