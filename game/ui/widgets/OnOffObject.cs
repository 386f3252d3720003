namespace Tarvello;

/// <summary>For a button that changes places: what is there goes, what is away comes.</summary>
public sealed class OnOffObject(params SceneObject[] objects) : Component
{
    internal readonly SceneObject[] _object = objects;

    public void OnOffObjectMethod()
    {
        foreach (var one in _object)
            one.SetActive(!one.IsActiveSelf);
    }
}
