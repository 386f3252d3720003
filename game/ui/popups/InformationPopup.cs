namespace Tarvello;

/// <summary>Explains something in one text, and with a painting where somebody has made one.</summary>
public sealed class InformationPopup : PopableObject
{
    /// <summary>Of the words, within the window.</summary>
    private const float Width = 524;

    private static readonly TextStyle Words = Look.Body with { Size = 23, Align = TextAlign.Center, SmallestSize = 0, Place = TextPlace.Top };

    internal readonly Label _text = new("", Words);

    private readonly WindowHost _host = WindowHost.Information();
    private readonly InformationSlab _slab = new();
    private SceneObject _dialog = null!;
    private SetupConfig? _config;

    /// <summary>What it explains stays as it is.</summary>
    private InformationPopup() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new InformationPopup();
        var screen = Look.Hosted("Information", popup, "INFORMATION_HEADER", popup._host, new SceneObject("Text", popup._text).Fill(20, 0, 20));
        popup._dialog = popup._window!;
        screen.Add(popup._slab.Create(popup));
        return screen;
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as SetupConfig;
        if (_config == null)
            return;
        var text = GameManager.Language.Get(_config.Tag, _config.Parameters ?? []);
        var isPainted = _config.Painting.Length > 0;
        _window = isPainted ? _slab.SceneObject : _dialog;
        _dialog.SetActive(!isPainted);
        _slab.SceneObject.SetActive(isPainted);
        if (isPainted)
        {
            _slab.Show(_config.Painting, _config.Title, text);
            return;
        }

        _text.Text = text;
        _host.Fit(TextLayout.Get(text, Words, Width).Height);
    }

    /// <param name="Tag">A translation key.</param>
    public sealed record SetupConfig(string Tag, object?[]? Parameters = null)
    {
        /// <summary>A picture in the colours of earth.</summary>
        public string Painting { get; init; } = "";

        /// <summary>Stands below the painting.</summary>
        public string Title { get; init; } = "";
    }
}
