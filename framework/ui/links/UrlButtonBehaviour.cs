using Engine;

namespace OrrisKit;

/// <summary>Opens a web page. A button calls <see cref="OnClick"/>.</summary>
public sealed class UrlButtonBehaviour : Component
{
    internal string _url = "";

    public void OnClick() => PlatformServices.Current.Browser.OpenPage(_url);
}
