/*
 * Setup hides the slots it knows, then fetches one by index for each element that is not null and
 * activates it, so a shorter list leaves the rest hidden. Each slot asks isSelected again at every
 * refresh and passes its element to onStateChanged when clicked.
 */
using Engine;

namespace OrrisKit.SelectorBehaviour;

public delegate bool IsEnabled(ElementToSelect element);

/// <summary>A list of elements to choose from. Several can be selected; who shows the list decides which.</summary>
public class SelectorBehaviour : Component
{
    internal Template _template = null!;
    internal SceneObject _parent = null!;

    private readonly Dictionary<int, SelectionElementBehaviour> _spawnedSlots = [];

    public void Setup(IReadOnlyList<ElementToSelect?>? elements, Action<ElementToSelect>? onStateChanged, IsEnabled? isSelected)
    {
        foreach (var slot in _spawnedSlots.Values)
            slot.SceneObject.Deactivate();
        if (elements == null || onStateChanged == null)
        {
            Log.Info("Didn't received any elements to select or callback is null or undefined");
            return;
        }

        for (var i = 0; i < elements.Count; i++)
        {
            // A null element leaves its index without a line: of a, null and b, the last gets slot
            // 2.
            if (elements[i] is not { } element || GetSlot(i) is not { } slot)
                continue;
            slot.SceneObject.Activate();
            slot.Setup(element.ToDisplay, () => isSelected?.Invoke(element) == true, () => onStateChanged(element), element.Icon, element.DontTranslate);
        }
    }

    /// <summary>
    /// The live dictionary and not a copy, with hidden slots included.
    /// </summary>
    public IReadOnlyDictionary<int, SelectionElementBehaviour> GetSpawnedSlots() => _spawnedSlots;

    public SelectionElementBehaviour? GetSlot(int index) => ResourceLoader.Instantiate(_template, _parent, index, _spawnedSlots);
}
