/*
 * Keeps the loot tables of a save for lookup by id.
 */
namespace TarvelLogic;

/// <summary>The loot tables by id.</summary>
public sealed class Loots
{
    private readonly Dictionary<int, Loot> _loots = [];

    public void Initialize(GameSave save)
    {
        _loots.Clear();
        // A save without loots leaves none; of two with the same id, the later stays.
        foreach (var loot in save.Loots ?? [])
            _loots[loot.Id] = loot;
    }

    public Loot? GetLoot(int id)
    {
        if (_loots.TryGetValue(id, out var loot))
            return loot;
        Log.Error("Loot is null");
        return null;
    }
}
