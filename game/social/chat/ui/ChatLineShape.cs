/*
 * Works out the places of one chat line's parts before anything is drawn. Of picks a style,
 * measures words, name and date, derives the bubble and the height from them, and then sets every
 * rectangle, mirrored when the line is the player's own. Nothing is kept between calls, so height
 * and places agree only if the same message, flags and width go in.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Where everything of one chat line stands, counted from its upper left corner. The list asks for the height, the line for the rest.
/// The newest line is large, and what is nothing but a few pictures has no bubble.
/// </summary>
internal readonly record struct ChatLineShape
{
    public const float SmallFace = 70;
    public const float LargeFace = 154;

    private const float Edge = 21;
    private const float MenuHeight = 46;

    /// <summary>Room for a name and the time.</summary>
    private const float ShortestBubble = 490;

    /// <summary>
    /// More pictures than this get a bubble like words; newest words with more lines than the
    /// second limit shrink to the usual size.
    /// </summary>
    private const int MostLargePictures = 7;
    private const int MostLargeLines = 4;

    private static readonly TextStyle Words = new() { Size = 21, Weight = 800 };
    private static readonly TextStyle NewestWords = new() { Size = 29, Weight = 900, Color = SKColor.Parse("#2A1448"), LineHeight = 1.12f };
    private static readonly TextStyle Date = new() { Size = 15, Weight = 800, Color = SKColor.Parse("#C9B8FF"), Align = TextAlign.Right, MaxLines = 1, SmallestSize = 11 };
    private static readonly TextStyle Nick = new() { Size = 20, Weight = 900, Color = Look.Gold, MaxLines = 1, SmallestSize = 13 };

    /// <summary>An inline picture is a quarter larger than its type.</summary>
    private static readonly TextStyle Pictures = Words with { Size = 57.6f };

    public bool IsMine { get; private init; }

    public bool IsNewest { get; private init; }

    public bool HasBubble { get; private init; }

    public TextStyle WordsStyle { get; private init; }

    public TextStyle NickStyle { get; private init; }

    public TextStyle DateStyle { get; private init; }

    public string NickText { get; private init; }

    public SKRect Face { get; private init; }

    public SKRect Bubble { get; private init; }

    /// <summary>These four within the bubble.</summary>
    public SKRect NickPlace { get; private init; }

    public SKRect MarkPlace { get; private init; }

    public SKRect DatePlace { get; private init; }

    public SKRect WordsPlace { get; private init; }

    /// <summary>
    /// Counted from the line's corner again, not the bubble's. It is set even without a menu; only
    /// Height depends on hasMenu.
    /// </summary>
    public SKRect Menu { get; private init; }

    public float Height { get; private init; }

    public static ChatLineShape Of(ChatMessageModel message, bool isNewest, bool hasMenu, float width)
    {
        var isMine = message.UserId == GameManager.Settings.UserId;
        var hasBubble = !IsFewPictures(message.Message);
        var (face, gap, margin, padding) = isNewest ? (LargeFace, 29f, 24f, 24f) : (SmallFace, 17f, 72f, 18f);
        // The margin stays free on the far side. At a width of 1000 a usual line has 1000 - 21 -
        // 70 - 17 - 72 = 820, and 784 within the padding.
        var room = width - Edge - face - gap - margin;
        var inner = room - (2 * padding);

        var style = !hasBubble ? Pictures : isNewest ? NewestWords : Words;
        var text = TextLayout.Get(message.Message, style, inner);
        // Long newest words take the smaller type but keep the dark colour, as the bubble stays
        // that of the newest line. They are measured again because the bubble's height is built on
        // the result.
        if (isNewest && hasBubble && text.LineCount > MostLargeLines)
        {
            style = Words with { Color = NewestWords.Color };
            text = TextLayout.Get(message.Message, style, inner);
        }

        // Asks Msg, not Message: in the marked-up text the Latin letters of a leading picture's
        // tag would decide for the left.
        if (IsFromRight(message.Msg))
            style = style with { Align = TextAlign.Right };
        var onPaper = isNewest && hasBubble;
        var nickStyle = Nick with { Size = isNewest ? 22 : 20, Color = onPaper ? SKColor.Parse("#A0420E") : isMine ? SKColor.Parse("#DFFFEC") : Look.Gold };
        // Without a bubble it stands before the evening sky.
        var rim = hasBubble ? 0 : 2.5f;
        nickStyle = nickStyle with { Outline = rim };
        var dateStyle =
            !hasBubble ? Date with { Outline = rim, Color = SKColors.White }
            : onPaper ? Date with { Color = SKColor.Parse("#6E4A5E") }
            : isMine ? Date with { Color = SKColor.Parse("#D4F5E2") }
            : Date;
        var nick = message.GetNick(onPaper ? "#006CBC" : "#8CD8FF");
        // Room for the 24 wide mark and the gaps around it. Where it is 0, MarkPlace is still
        // filled in.
        var mark = message.Tp == ChatMessageModel.SenderType.Unknown || (isNewest && message.Tp == ChatMessageModel.SenderType.Leader) ? 0 : 30f;
        var dateWidth = MathF.Ceiling(TextLayout.Get(message.FormattedDate, dateStyle).Width) + 2;
        var nickWidth = MathF.Ceiling(TextLayout.Get(nick, nickStyle).Width) + 2;

        var (head, top, bottom) = isNewest ? (30f, 16f, 16f) : (26f, 9f, 12f);
        // Changes only where things stand; the words were already wrapped to the width with the
        // former padding.
        if (!hasBubble)
            (padding, top, bottom) = (2, 0, 0);
        var besideNick = mark + dateWidth + 12;
        // The newest bubble takes all the room. Others fit their content: words 300 wide give 302
        // + 36 = 338, raised to 490. Math.Clamp throws when room is below 490, so a usual line
        // needs a width of at least 670.
        var bubbleWidth = isNewest ? room : Math.Clamp(Math.Max(MathF.Ceiling(text.Width) + 2, nickWidth + besideNick) + (2 * padding), ShortestBubble, room);
        // A long name gives way, so that the mark and the date keep their places.
        nickWidth = Math.Min(nickWidth, bubbleWidth - (2 * padding) - besideNick);
        var bubbleHeight = top + head + MathF.Ceiling(text.Height) + bottom;
        var crown = isNewest ? 24 : 0;
        // The face sets the least height: 24 + 154 + 2 = 180 for the newest line, 72 for others.
        var height = Math.Max(crown + face + 2, bubbleHeight);
        // However much he says, he sits at the fire.
        var faceTop = isNewest ? height - face - 2 : 3;
        var left = isMine ? width - Edge - face - gap - bubbleWidth : Edge + face + gap;
        // Centred on the face, but kept within the line. A bubble 100 high stands at 24 + 27 = 51;
        // one 300 high would come to 71 and is moved up to 0.
        var bubbleTop = isNewest ? Math.Max(0, Math.Min(faceTop + ((face - bubbleHeight) / 2), height - bubbleHeight)) : 0;
        // The words' box is as wide as inner even in a narrow bubble. Aligned right, it must end
        // at the padding, so it may begin left of the bubble: 490 - 18 - 784 = -312.
        var wordsLeft = style.Align == TextAlign.Right ? bubbleWidth - padding - inner : padding;
        return new ChatLineShape
        {
            IsMine = isMine,
            IsNewest = isNewest,
            HasBubble = hasBubble,
            WordsStyle = style with { Place = TextPlace.Top },
            NickStyle = nickStyle,
            DateStyle = dateStyle,
            NickText = nick,
            Face = SKRect.Create(isMine ? width - Edge - face : Edge, faceTop, face, face),
            Bubble = SKRect.Create(left, bubbleTop, bubbleWidth, bubbleHeight),
            NickPlace = SKRect.Create(padding, top, nickWidth, head),
            MarkPlace = SKRect.Create(padding + nickWidth + 4, top + 1, 24, 24),
            DatePlace = SKRect.Create(hasBubble ? bubbleWidth - padding - dateWidth : padding + nickWidth + mark + 10, top, dateWidth, head),
            WordsPlace = SKRect.Create(wordsLeft, top + head, inner, MathF.Ceiling(text.Height)),
            Menu = SKRect.Create(isMine ? left + bubbleWidth - 18 - MenuWidth(isMine) : left + 18, height + 10, MenuWidth(isMine), MenuHeight),
            Height = height + (hasMenu ? MenuHeight + 10 : 0),
        };
    }

    /// <summary>Nobody reports himself.</summary>
    private static float MenuWidth(bool isMine) => isMine ? 150 : 310;

    /// <summary>
    /// Blanks between pictures don't count as words, but any other text does. Without a sprite tag
    /// the answer is no, and nothing needs parsing.
    /// </summary>
    private static bool IsFewPictures(string message)
    {
        if (!message.Contains("<sprite", StringComparison.Ordinal))
            return false;
        var pictures = 0;
        foreach (var piece in Markup.Parse(message))
        {
            if (piece.Picture != null)
                pictures++;
            else if (!string.IsNullOrWhiteSpace(piece.Text))
                return false;
        }

        return pictures <= MostLargePictures;
    }

    /// <summary>The first letter that has a direction decides for the line: Hebrew, Arabic and their neighbours begin at the right.</summary>
    private static bool IsFromRight(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            // Asked before IsLetter, since Hebrew and Arabic letters are letters, too. Digits,
            // signs and pictures are passed over: "3 שלום" begins at the right, "Hi שלום" at the
            // left.
            if (rune.Value is (>= 0x0590 and <= 0x08FF) or (>= 0xFB1D and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC) or (>= 0x10800 and <= 0x10FFF) or (>= 0x1E800 and <= 0x1EFFF))
                return true;
            if (System.Text.Rune.IsLetter(rune))
                return false;
        }

        return false;
    }
}
