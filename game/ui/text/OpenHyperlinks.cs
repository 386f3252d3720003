namespace Tarvello;

/// <summary>A button that leads to a page.</summary>
public sealed class URLButton(string url) : Component
{
    internal string _url = url;

    public void OnClick() => WebLinks.Open(_url);
}

/// <summary>Makes the links of the label on the same object work.</summary>
public sealed class OpenHyperlinks : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Get<Label>()?.LinkAt(pointer.Position) is { } address)
            WebLinks.Open(address);
    }
}
