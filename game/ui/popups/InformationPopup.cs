namespace Tarvello;

/// <summary>Explains something in one text.</summary>
public sealed class InformationPopup : PopableObject
{
    internal readonly Label _text = new("", Look.Body with { Size = 23, Align = TextAlign.Center });

    private SetupConfig? _config;

    public static SceneObject Create()
    {
        var popup = new InformationPopup();
        return Look.Dialog("Information", popup, "INFORMATION_HEADER", 290, new SceneObject("Text", popup._text).Fill());
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        if (_config != null)
            _text.Text = GameManager.Language.Get(_config.Tag, _config.Parameters ?? []);
    }

    /// <param name="Tag">A translation key.</param>
    public sealed record SetupConfig(string Tag, object?[]? Parameters = null);
}
