using Engine;

namespace OrrisKit;

/// <summary>Switches scene objects on and off, and finds components below them; none is fine everywhere.</summary>
public static class SceneObjectExtensions
{
    public static void Activate(this SceneObject? go) => go?.SetActive(true);

    public static void Deactivate(this SceneObject? go) => go?.SetActive(false);

    public static void ChangeActive(this SceneObject? go, bool value) => go?.SetActive(value);

    /// <summary>Adds the components of everything below the object, not of the object itself.</summary>
    public static void GetAllComponentsUnder<T>(this SceneObject? go, List<T> toFill) where T : class
    {
        foreach (var child in go?.Children ?? [])
            toFill.AddRange(child.GetInChildren<T>());
    }
}
