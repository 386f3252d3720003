/*
 * Keeps the modifiers of a save by id, and replaces them all on each Set.
 */
using System.Diagnostics.CodeAnalysis;

namespace TarvelLogic;

/// <summary>What items change, by modifier id.</summary>
public sealed class Modifiers
{
    private readonly Dictionary<int, Modifier> _modifiers = [];

    public void Set(GameSave save)
    {
        _modifiers.Clear();
        foreach (var (id, modifier) in save.Modifiers ?? [])
            _modifiers[id] = modifier;
        // Must follow the change, or sums worked out from the former modifiers would stay in use.
        GameManager.Items.ClearCached();
    }

    public bool TryGet(int id, [NotNullWhen(true)] out Modifier? modifier) => _modifiers.TryGetValue(id, out modifier);
}
