using OrrisKit.Networking;

namespace OrrisKit;

/// <summary>One part of an article: a text, a picture or a link.</summary>
public sealed class NewsComponent(NewsComponentModel? model, NewsSystem? newsSystem) : DataObject<NewsComponentModel>(model)
{
    private string? _shortcutLength;

    public NewsComponentType Type => Data?.ComponentType ?? NewsComponentType.Unknown;

    public string Text => Data is { } data && data.HasStringValue() ? data.StringValue ?? "" : "";

    public string Text2 => Data is { } data && data.HasStringValue2() ? data.StringValue2 ?? "" : "";

    public ImageBundle? Image => Data is { } data && data.HasImage() ? data.ImageBundle : null;

    public int TextAlignment => Data?.TextAlignment ?? NewsComponentModel.TopLeft;

    public int ImageAlignment => Data?.ImageAlignment ?? 0;

    public bool IsLong => Text.Length > ShortcutLength;

    /// <summary>What a card shows of a paragraph.</summary>
    public string TextShortcut => Type != NewsComponentType.Paragraph ? "" : IsLong ? Shortcut : Text;

    public string Shortcut => _shortcutLength ??= Cut() + "...";

    private int ShortcutLength => Math.Max(0, newsSystem?.Configuration.ShortcutLength ?? 0);

    /// <summary>Many signs count as two characters; half of one can't be shown.</summary>
    private string Cut()
    {
        var length = Math.Min(ShortcutLength, Text.Length);
        return Text[..(length > 0 && char.IsHighSurrogate(Text[length - 1]) ? length - 1 : length)];
    }
}
