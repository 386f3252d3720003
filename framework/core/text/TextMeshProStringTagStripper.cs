namespace OrrisKit;

/// <summary>Takes the tags out of a rich text.</summary>
public static class TextMeshProStringTagStripper
{
    // Removed in this order: one tag's removal may join the pieces of another.
    private static readonly (string Tag, bool HasValue)[] Tags =
    [
        ("color", true), ("b", false), ("i", false),
        .. new[]
        {
            "align", "size", "cspace", "font", "indent", "line-height", "line-indent", "link", "margin", "margin-left", "margin-right", "mark",
            "mspace", "noparse", "nobr", "page", "pos", "space", "sprite index", "sprite name", "sprite", "style", "voffset", "width",
        }.Select(static tag => (tag, true)),
        ("u", false), ("s", false), ("sup", false), ("sub", false), ("allcaps", false), ("smallcaps", false), ("uppercase", false),
    ];

    public static string RemoveRichText(string input)
    {
        // Most texts hold no tags, and there are many to look for.
        if (!input.Contains('<'))
            return input;
        foreach (var (tag, hasValue) in Tags)
            input = hasValue ? RemoveRichTextDynamicTag(input, tag) : RemoveRichTextTag(input, tag);
        return input;
    }

    public static string RemoveJustSizeTags(string input) => RemoveRichTextDynamicTag(input, "size");

    public static string RemoveJustColor(string input) => RemoveRichTextDynamicTag(input, "color");

    /// <summary>Removes a tag that carries a value. An opening that is never closed by ">" stays as text.</summary>
    public static string RemoveRichTextDynamicTag(string input, string tag)
    {
        var opening = "<" + tag + "=";
        for (var start = input.IndexOf(opening, StringComparison.Ordinal); start >= 0; start = input.IndexOf(opening, start, StringComparison.Ordinal))
        {
            var end = input.IndexOf('>', start);
            if (end < 0)
                break;
            input = input.Remove(start, end - start + 1);
        }

        return RemoveRichTextTag(input, tag, false);
    }

    /// <param name="isStart">False leaves the opening tags in place.</param>
    public static string RemoveRichTextTag(string input, string tag, bool isStart = true)
    {
        if (isStart)
            input = input.Replace("<" + tag + ">", "", StringComparison.Ordinal);
        return input.Replace("</" + tag + ">", "", StringComparison.Ordinal);
    }
}
