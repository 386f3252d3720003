using System.Collections;

namespace Engine;

/// <summary>Builds a fresh tree of scene objects each time it is called; to copy a template is to call it again.</summary>
public delegate SceneObject Template();

/// <summary>
/// A component that hears of its object's end inside <see cref="SceneObject.Destroy"/>, while everything below still lives: the
/// last chance to move something elsewhere.
/// </summary>
public interface IBeforeDestroy
{
    void OnBeforeDestroy();
}

/// <summary>
/// A node of the game's tree: a name, a rectangle, components that give it behaviour, and ordered children.
/// A tree is built at rest and comes to life when it is attached under the running tree (<see cref="Scenes"/>).
/// </summary>
public class SceneObject : IEnumerable<SceneObject>
{
    private static int _lastId;

    /// <summary>Above 0 while destroyed objects get their last calls: until those are over they find their own parts.</summary>
    private static int _partings;

    private readonly List<Component> _components = [];
    private readonly List<SceneObject> _children = [];
    private bool _isResting;

    public SceneObject(string name = "", params ReadOnlySpan<Component> components)
    {
        Id = Interlocked.Increment(ref _lastId);
        Name = name;
        Box = new Box(this);
        foreach (var component in components)
            Add(component);
    }

    public int Id { get; }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public Box Box { get; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own switch, whatever its parents say.</summary>
    public bool IsActiveSelf { get; private set; } = true;

    /// <summary>Switched on itself, with all its parents, in the running tree.</summary>
    public bool IsActive { get; private set; }

    /// <summary>True from the moment <see cref="Destroy"/> is called; the object leaves the tree at the end of that frame.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>Set on the top object of the running tree only: what lies below it is alive.</summary>
    internal bool IsRoot { get; init; }

    public Component Add(Component component)
    {
        if (component.SceneObjectOrNone != null)
            throw new InvalidOperationException($"{component.GetType().Name} already belongs to '{component.SceneObject.Path}'.");
        component.SceneObjectOrNone = this;
        _components.Add(component);
        if (IsActive)
            component.WakeUp();
        return component;
    }

    public T AddComponent<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Makes the object the last child. An attached, active child comes to life inside this call.</summary>
    public void Add(SceneObject child) => child.SetParent(this);

    public void Add(IEnumerable<SceneObject> children)
    {
        foreach (var child in children)
            Add(child);
    }

    public void SetParent(SceneObject? parent, bool keepsWorldPosition = false)
    {
        if (parent == Parent || IsDestroyed)
            return;
        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"'{Path}' can't be put below itself.");
        }

        var place = keepsWorldPosition ? Box.WorldPosition : default;
        Parent?._children.Remove(this);
        Parent?.Box.ChildrenChanged();
        Parent = parent;
        parent?._children.Add(this);
        parent?.Box.ChildrenChanged();
        Box.ParentChanged();
        if (keepsWorldPosition)
            Box.WorldPosition = place;
        RefreshActivity();
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || SiblingIndex == value)
                return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.Box.ChildrenChanged();
        }
    }

    /// <summary>Number of objects above this one.</summary>
    internal int Depth => Parent == null ? 0 : Parent.Depth + 1;

    public void MakeFirstSibling() => SiblingIndex = 0;

    public void MakeLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Switches the object on or off; creation, enabling and disabling run inside the call.</summary>
    public void SetActive(bool active)
    {
        if (active == IsActiveSelf || IsDestroyed)
            return;
        IsActiveSelf = active;
        Parent?.Box.ChildrenChanged();
        RefreshActivity();
    }

    /// <summary>The object ends: it answers so at once, and its last calls run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        var warned = new List<Component>();
        FindWarned(warned);
        foreach (var component in warned)
            component.Guard(static c => ((IBeforeDestroy)c).OnBeforeDestroy());
        MarkDestroyed();
        Runtime.RemoveAtEndOfFrame(this);
    }

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
            child.Destroy();
    }

    /// <summary>The first component of a class or interface on this very object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && (!component.IsDestroyed || _partings > 0))
                return found;
        }

        return null;
    }

    public IEnumerable<T> GetAll<T>() where T : class => _components.OfType<T>();

    public T? GetInParents<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Components on this object and below it, top down.</summary>
    public IEnumerable<T> GetInChildren<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !IsActive)
            yield break;
        foreach (var found in _components.OfType<T>())
            yield return found;
        foreach (var child in _children)
        {
            foreach (var found in child.GetInChildren<T>(includeInactive))
                yield return found;
        }
    }

    /// <summary>The first object below this one whose path ends in <paramref name="path"/>, such as "Archeans/Buy".</summary>
    public SceneObject? Find(string path)
    {
        foreach (var child in _children)
        {
            if (child.IsNamed(path))
                return child;
            if (child.Find(path) is { } found)
                return found;
        }

        return null;
    }

    public bool IsNamed(string path)
    {
        var slash = path.LastIndexOf('/');
        if (slash < 0)
            return Name == path;
        if (!Name.AsSpan().SequenceEqual(path.AsSpan(slash + 1)))
            return false;
        for (var above = Parent; above != null; above = above.Parent)
        {
            if (above.IsNamed(path[..slash]))
                return true;
        }

        return false;
    }

    public string Path => Parent == null || Parent.IsRoot ? Name : Parent.Path + "/" + Name;

    public IEnumerator<SceneObject> GetEnumerator() => _children.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => Path;

    internal void Remove(Component component)
    {
        component.FallAsleep();
        component.End();
        _components.Remove(component);
    }

    internal void Awaken()
    {
        IsActive = true;
        foreach (var component in _components.ToArray())
        {
            if (IsActive)
                component.WakeUp();
        }

        foreach (var child in _children.ToArray())
        {
            if (!IsActive)
                return;
            if (child.Parent == this)
                child.RefreshActivity();
        }
    }

    /// <summary>Takes the object out of the tree and runs its last calls.</summary>
    internal void Leave()
    {
        _partings++;
        if (IsActive)
            Rest();
        EndComponents();
        _partings--;
        Parent?._children.Remove(this);
        Parent?.Box.ChildrenChanged();
        Parent = null;
    }

    private void RefreshActivity()
    {
        var isActive = IsRoot || (IsActiveSelf && Parent is { IsActive: true } && !IsDestroyed);
        if (isActive == IsActive || _isResting)
            return;
        Screen.MarkDirty();
        if (isActive)
            Awaken();
        else
            Rest();
    }

    private void Rest()
    {
        IsActive = false;
        _isResting = true;
        foreach (var component in _components.ToArray())
        {
            component.FallAsleep();
            component.StopRoutines();
        }

        foreach (var child in _children.ToArray())
        {
            if (child.IsActive)
                child.Rest();
        }

        // One of the calls may have switched the object on again: then it comes back as a whole, now that all of it is off.
        _isResting = false;
        RefreshActivity();
    }

    private void FindWarned(List<Component> found)
    {
        foreach (var component in _components)
        {
            if (component is IBeforeDestroy)
                found.Add(component);
        }

        foreach (var child in _children)
            child.FindWarned(found);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        // Its last calls come at the end of the frame; news in between find nobody any more.
        foreach (var component in _components)
            component.StopListening();
        foreach (var child in _children)
            child.MarkDestroyed();
    }

    private void EndComponents()
    {
        // Also for what was added after the call that destroyed this object.
        IsDestroyed = true;
        foreach (var component in _components.ToArray())
            component.End();
        foreach (var child in _children.ToArray())
            child.EndComponents();
    }
}
