using Engine;

namespace OrrisKit.PoolingSystem;

/// <summary>
/// Shows a list of elements as slots under one parent. Slots are numbered for each template in the order in which they were
/// first needed; a later setup takes the same ones again and switches off those that it does not need.
/// </summary>
public sealed class PooledList<T, T1> where T : Component
{
    private readonly Dictionary<Template, Dictionary<int, T>> _dict = new(TemplateComparer.Instance);
    private SceneObject? _contentTransform;

    /// <summary>Chooses the template of an element's slot.</summary>
    public delegate Template? GetTemplate(T1 element);

    /// <summary>The slots shown now, in the order of their elements.</summary>
    public List<T> BehavioursObjectsList { get; } = [];

    /// <summary>The elements shown now.</summary>
    public List<T1> LogicObjectsList { get; set; } = [];

    /// <param name="sort">Shows the elements in their own order, the last one first among the slots' siblings.</param>
    public void SetupSlots(GetTemplate templateFunc, SceneObject? contentTransform, IEnumerable<T1>? contentList, Action<T, T1>? setupAction = null, bool sort = false)
    {
        if (contentTransform == null)
        {
            Log.Error("contentTransform not given");
            return;
        }

        BehavioursObjectsList.Clear();
        _contentTransform = contentTransform;
        if (contentList == null)
        {
            Log.Error("content list is null");
            Clear();
            return;
        }

        var elements = contentList.ToList();
        if (sort)
            elements.Sort();
        var usedSlots = new Dictionary<Template, int>(TemplateComparer.Instance);
        foreach (var element in elements)
        {
            if (templateFunc(element) is not { } template)
            {
                Log.Error($"There is no template for the element '{element}', so the list ends before it.");
                return;
            }

            var index = usedSlots.GetValueOrDefault(template);
            if (GetSlot(index, template) is not { } slot)
                return;
            slot.SceneObject.Activate();
            usedSlots[template] = index + 1;
            BehavioursObjectsList.Add(slot);
            setupAction?.Invoke(slot, element);
            if (sort)
                slot.SceneObject.MakeFirstSibling();
        }

        DisableSlotsStartingFrom(usedSlots);
        LogicObjectsList = elements;
    }

    public void SetupSlots(Template? template, SceneObject? contentTransform, IEnumerable<T1>? contentList, Action<T, T1>? setupAction = null, bool sort = false) =>
        SetupSlots(_ => template, contentTransform, contentList, setupAction, sort);

    public T? GetSlot(int i, Template template)
    {
        if (!_dict.TryGetValue(template, out var slots))
            slots = _dict[template] = [];
        return ResourceLoader.Instantiate(template, _contentTransform!, i, slots);
    }

    /// <param name="usedSlots">How many slots of each template stay on.</param>
    public void DisableSlotsStartingFrom(IReadOnlyDictionary<Template, int> usedSlots)
    {
        foreach (var (template, slots) in _dict)
        {
            for (var i = usedSlots.GetValueOrDefault(template); i < slots.Count; i++)
                slots[i].SceneObject.Deactivate();
        }
    }

    public void Clear()
    {
        DisableSlotsStartingFrom(new Dictionary<Template, int>());
        BehavioursObjectsList.Clear();
    }
}
