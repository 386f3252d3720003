using System.Reflection;

namespace Engine;

/// <summary>The components that want one kind of call each frame, in the order in which they were switched on.</summary>
internal sealed class FrameCalls(string method, Action<Component> call)
{
    private readonly Dictionary<Type, bool> _wanted = [];
    private readonly List<Component?> _components = [];
    private readonly Dictionary<Component, int> _places = [];
    private bool _hasGaps;

    /// <summary>Only classes that override the call are listed, so that an idle tree costs nothing.</summary>
    public void Add(Component component)
    {
        if (!IsWantedBy(component))
            return;
        _places[component] = _components.Count;
        _components.Add(component);
    }

    public void Remove(Component component)
    {
        if (!_places.Remove(component, out var index))
            return;
        _components[index] = null;
        _hasGaps = true;
    }

    /// <summary>Calls everyone who was there at the beginning; who joins meanwhile has his turn in the next frame.</summary>
    public void Run()
    {
        var count = _components.Count;
        for (var i = 0; i < count; i++)
        {
            if (_components[i] is { IsDestroyed: false } component)
                component.Guard(call);
        }

        if (_hasGaps)
            CloseGaps();
    }

    private void CloseGaps()
    {
        _hasGaps = false;
        _components.RemoveAll(static component => component == null);
        for (var i = 0; i < _components.Count; i++)
            _places[_components[i]!] = i;
    }

    public bool IsWantedBy(Component component)
    {
        var type = component.GetType();
        if (!_wanted.TryGetValue(type, out var isWanted))
        {
            var call = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes);
            _wanted[type] = isWanted = call?.DeclaringType != typeof(Component);
        }

        return isWanted;
    }
}
