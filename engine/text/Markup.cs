/*
 * Turns a string with inline tags into a list of pieces, each holding its text, the look that
 * applied there and sometimes a picture. Parse walks the string once and gathers letters in a
 * buffer, while its local functions share that buffer, the current look, the list of open tags and
 * the verbatim flag. TryTag decides whether what stands between two angle brackets is a tag; on
 * false, only the opening bracket is kept as a letter and reading goes on right behind it. Looks
 * are immutable, so opening or closing a tag swaps the current one, and the buffer has to be
 * flushed before that.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>A picture inside a line, such as &lt;sprite="text_icons" index=4&gt;.</summary>
public sealed record InlinePicture(string Sheet, string Name)
{
    /// <summary>The sheet of tags that name none.</summary>
    public const string DefaultSheet = "emoji";

    /// <summary>The sheet of emojis that somebody wrote as letters. Their names are those of the package.</summary>
    public const string WrittenSheet = "written";
}

/// <summary>What the markup around a piece of text asks for.</summary>
public sealed record MarkupLook
{
    /// <summary>
    /// Parse starts from this one shared instance. It is never altered, since each tag makes a copy
    /// through "with".
    /// </summary>
    public static readonly MarkupLook Plain = new();

    public bool IsBold { get; init; }

    public bool IsItalic { get; init; }

    public bool IsUnderlined { get; init; }

    public bool IsStruck { get; init; }

    /// <summary>
    /// Null means that no tag has asked for a color, which differs from white. An alpha tag on its
    /// own does set one: white with that alpha.
    /// </summary>
    public SKColor? Color { get; init; }

    /// <summary>Size as a multiple of the whole text's size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Upwards shift as a multiple of the whole text's size.</summary>
    public float Rise { get; init; }

    public TextAlign? Align { get; init; }

    public string? Link { get; init; }
}

/// <param name="Text">Of a picture: the letter that it stands for, if somebody wrote one.</param>
public readonly record struct MarkupPiece(string Text, MarkupLook Look, InlinePicture? Picture = null)
{
    /// <summary>What a player who copies the text gets.</summary>
    internal string Plain => Picture != null && Text.Length == 0 ? "\uFFFC" : Text;
}

/// <summary>Reads the markup of the game's texts. What is no known tag stays text.</summary>
public static class Markup
{
    /// <summary>
    /// Consulted only for values that don't begin with "#". A name missing here gives no color, and
    /// its tag then stays in the text as it was written.
    /// </summary>
    private static readonly Dictionary<string, SKColor> Colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = SKColors.Black,
        ["white"] = SKColors.White,
        ["red"] = new(0xFF, 0x5A, 0x5F),
        ["green"] = new(0x4C, 0xD9, 0x7B),
        ["blue"] = new(0x4D, 0xA3, 0xFF),
        ["yellow"] = new(0xFF, 0xE0, 0x66),
        ["orange"] = new(0xFF, 0xA0, 0x40),
        ["purple"] = new(0xB9, 0x7B, 0xFF),
        ["grey"] = new(0xA0, 0xA0, 0xB0),
        ["gray"] = new(0xA0, 0xA0, 0xB0),
        ["lightblue"] = new(0xAD, 0xD8, 0xE6),
    };

    /// <summary>Tags that other tools write and that change nothing here; they are taken out of the text.</summary>
    private static readonly HashSet<string> Ignored = new(StringComparer.OrdinalIgnoreCase)
    {
        "cspace", "font", "indent", "line-height", "line-indent", "margin", "margin-left", "margin-right", "mark", "mspace",
        "nobr", "page", "pos", "space", "style", "width", "sup", "sub", "allcaps", "smallcaps", "uppercase", "lowercase",
    };

    /// <summary>
    /// The size matters only for lengths in points or px, which are divided by it, so it must not
    /// be zero. Tags left open at the end simply apply up to there.
    /// </summary>
    public static IReadOnlyList<MarkupPiece> Parse(string text, float size = 24)
    {
        if (!text.Contains('<'))
            return WrittenPictures.In([new MarkupPiece(text, MarkupLook.Plain)]);

        var pieces = new List<MarkupPiece>();
        // The open tags, oldest first, each with the look that applied just before it. Closing a
        // tag takes its old value from there.
        var open = new List<(string Tag, MarkupLook Before)>();
        var look = MarkupLook.Plain;
        var plain = new StringBuilder();
        var isVerbatim = false;
        for (var at = 0; at < text.Length;)
        {
            // The first closing bracket ends the tag, even inside quotes. Without one, the opening
            // bracket is an ordinary letter.
            var end = text[at] == '<' ? text.IndexOf('>', at) : -1;
            if (end < 0 || !TryTag(text.AsSpan(at + 1, end - at - 1)))
                plain.Append(text[at++]);
            else
                at = end + 1;
        }

        Flush();
        return WrittenPictures.In(pieces);

        void Flush()
        {
            // Two tags in a row leave nothing between them, and no empty piece is made for that.
            if (plain.Length > 0)
                pieces.Add(new MarkupPiece(plain.ToString(), look));
            plain.Clear();
        }

        bool TryTag(ReadOnlySpan<char> tag)
        {
            tag = tag.Trim();
            var isClosing = tag.StartsWith("/");
            if (isClosing)
                tag = tag[1..].Trim();
            var nameLength = 0;
            // Digits end the name, so a heart typed as a bracket and a 3 has an empty name and
            // stays text.
            while (nameLength < tag.Length && (char.IsAsciiLetter(tag[nameLength]) || tag[nameLength] == '-'))
                nameLength++;
            var name = tag[..nameLength].ToString().ToLowerInvariant();
            var rest = tag[nameLength..].Trim();
            // Until noparse is closed, no other tag counts, not even a second noparse. Quote
            // relies on this: the bracket that it wraps is read together with the closing tag
            // behind it, refused here and kept as a letter, and then the closing tag is read by
            // itself.
            if (isVerbatim && !(isClosing && name == "noparse"))
                return false;
            if (isClosing)
                return rest.IsEmpty && Close(name);
            // The short form, such as #F80 alone in the brackets, is entered as "color", so that a
            // closing color tag finds it.
            if (rest.StartsWith("#") && name.Length == 0)
                return ReadColor(rest) is { } shortColor && Open("color", look with { Color = shortColor });

            // Without an equals sign the value is empty, which the cases below that need a value
            // refuse.
            var value = rest.StartsWith("=") ? Value(rest[1..]) : "";
            var hasValue = value.Length > 0;
            // A known name whose condition fails, such as size=big, falls to the default and stays
            // text. Ignored names vanish whatever their value is.
            switch (name)
            {
                case "b" when rest.IsEmpty:
                    return Open(name, look with { IsBold = true });
                case "i" when rest.IsEmpty:
                    return Open(name, look with { IsItalic = true });
                case "u" when rest.IsEmpty:
                    return Open(name, look with { IsUnderlined = true });
                case "s" when rest.IsEmpty:
                    return Open(name, look with { IsStruck = true });
                case "br" when rest.IsEmpty:
                    plain.Append('\n');
                    return true;
                case "noparse" when rest.IsEmpty:
                    return isVerbatim = true;
                case "color" when ReadColor(value) is { } color:
                    return Open(name, look with { Color = color });
                // Four zeros complete the two digits to a full color whose red part is the alpha:
                // #80 becomes #800000, so the alpha is 128.
                case "alpha" when ReadColor(value + "0000") is { } alpha:
                    return Open(name, look with { Color = (look.Color ?? SKColors.White).WithAlpha(alpha.Red) });
                // A signed size builds on the surrounding one: +4 at size 24 inside a scale of 1
                // gives 1 + 4/24, about 1.17. An unsigned one, such as 60%, refers to the whole
                // text even inside another size tag.
                case "size" when ReadLength(value, size, look.Scale) is { } scale:
                    return Open(name, look with { Scale = Math.Clamp(scale, 0.05f, 20) });
                // Zero is passed as the present value, so a sign only gives the direction: -4 at
                // size 24 is a shift of about -0.17, whatever the surrounding rise.
                case "voffset" when ReadLength(value, size, 0) is { } rise:
                    return Open(name, look with { Rise = rise });
                case "align" when Enum.TryParse<TextAlign>(value, true, out var align):
                    return Open(name, look with { Align = align });
                case "link" when hasValue:
                    return Open(name, look with { Link = value });
                case "sprite":
                    return Picture(rest);
                default:
                    return Ignored.Contains(name);
            }
        }

        bool Open(string tag, MarkupLook next)
        {
            // The letters gathered so far belong to the old look, so they must leave the buffer
            // before it changes.
            Flush();
            open.Add((tag, look));
            look = next;
            return true;
        }

        bool Close(string tag)
        {
            if (tag == "noparse")
            {
                isVerbatim = false;
                return true;
            }

            var index = open.FindLastIndex(entry => entry.Tag == tag);
            // A closing tag without its opening one is dropped if the name is known; otherwise it
            // stays text.
            if (index < 0)
                return Ignored.Contains(tag) || tag is "b" or "i" or "u" or "s" or "color" or "size" or "voffset" or "align" or "link" or "sprite" or "alpha";

            // Tags may overlap: closing one gives back only what that one had changed.
            Flush();
            var before = open[index].Before;
            look = Restore(tag, look, before);
            open.RemoveAt(index);
            // Color and alpha change the same property. Take color=red, alpha=#80, then color
            // closed before alpha: the alpha entry still remembers red, and closing it would bring
            // red back. So the entries opened later forget it here.
            for (var i = index; i < open.Count; i++)
                open[i] = (open[i].Tag, Restore(tag, open[i].Before, before));
            return true;
        }

        bool Picture(ReadOnlySpan<char> rest)
        {
            var sheet = InlinePicture.DefaultSheet;
            var name = "";
            if (rest.StartsWith("="))
            {
                rest = rest[1..].TrimStart();
                var first = Value(rest);
                // An unquoted number is a picture in the default sheet, so sprite=4 means number 4
                // there. In quotes, or as anything but a whole number, the value names a sheet.
                if (rest.StartsWith("\"") || !int.TryParse(first, out _))
                    sheet = first;
                else
                    name = first;
            }

            // If both attributes are present, "name" wins, since it is read last.
            foreach (var attribute in (ReadOnlySpan<string>)["index", "name"])
            {
                var at = rest.IndexOf(attribute + "=", StringComparison.OrdinalIgnoreCase);
                if (at >= 0)
                    name = Value(rest[(at + attribute.Length + 1)..]);
            }

            // A sprite tag that gives neither a sheet nor a picture stays text. With a sheet
            // alone, picture "0" is taken.
            if (name.Length == 0 && sheet == InlinePicture.DefaultSheet)
                return false;
            Flush();
            pieces.Add(new MarkupPiece("", look, new InlinePicture(sheet, name.Length == 0 ? "0" : name)));
            return true;
        }
    }

    /// <summary>A text that stays as it is between marked ones, whatever it holds: another player may have written it.</summary>
    public static string Quote(string text) => text.Replace("<", "<noparse><</noparse>");

    /// <summary>
    /// Takes back only the property that the tag governs, so other tags that are still open keep
    /// their effect.
    /// </summary>
    private static MarkupLook Restore(string tag, MarkupLook look, MarkupLook before) => tag switch
    {
        "b" => look with { IsBold = before.IsBold },
        "i" => look with { IsItalic = before.IsItalic },
        "u" => look with { IsUnderlined = before.IsUnderlined },
        "s" => look with { IsStruck = before.IsStruck },
        "color" or "alpha" => look with { Color = before.Color },
        "size" => look with { Scale = before.Scale },
        "voffset" => look with { Rise = before.Rise },
        "align" => look with { Align = before.Align },
        "link" => look with { Link = before.Link },
        _ => look,
    };

    /// <summary>A value as it stands after the equals sign: in quotes, or up to the next blank.</summary>
    private static string Value(ReadOnlySpan<char> text)
    {
        text = text.TrimStart();
        if (text.StartsWith("\"") || text.StartsWith("'"))
        {
            // If the closing quote is missing, everything up to the end of the tag is the value.
            var end = text[1..].IndexOf(text[0]);
            return (end < 0 ? text[1..] : text.Slice(1, end)).ToString();
        }

        var blank = text.IndexOf(' ');
        return (blank < 0 ? text : text[..blank]).ToString();
    }

    private static SKColor? ReadColor(ReadOnlySpan<char> text)
    {
        if (!text.StartsWith("#"))
            return Colors.TryGetValue(text.ToString(), out var named) ? named : null;
        text = text[1..];
        if (text.Length is 3 or 4)
        {
            // Each digit is doubled, so #F80 becomes #FF8800. The result has 6 or 8 digits, so the
            // method calls itself only once.
            Span<char> doubled = stackalloc char[text.Length * 2];
            for (var i = 0; i < text.Length; i++)
                doubled[i * 2] = doubled[(i * 2) + 1] = text[i];
            return ReadColor("#" + doubled.ToString());
        }

        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return null;
        // Six digits get a full alpha at the end: FF8800 becomes FF8800FF. From there both forms
        // are read as red, green, blue, alpha.
        if (text.Length == 6)
            value = (value << 8) | 0xFF;
        return new SKColor((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>"60%", "0.2em", "+4", "-4" or "18" (points) as a multiple of the text's size.</summary>
    private static float? ReadLength(string text, float size, float now)
    {
        // The unit is what one of the number is worth as a multiple of the text's size: at size
        // 24, "18" gives 18/24 = 0.75.
        var (number, unit) = text.EndsWith('%') ? (text[..^1], 0.01f)
            : text.EndsWith("em", StringComparison.OrdinalIgnoreCase) ? (text[..^2], 1f)
            : (text.EndsWith("px", StringComparison.OrdinalIgnoreCase) ? text[..^2] : text, 1 / size);
        // An empty text fails here, so there is a first letter to look at below.
        if (!float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || !float.IsFinite(value))
            return null;
        return (text[0] is '+' or '-') && now != 0 ? now + (value * unit) : value * unit;
    }
}
