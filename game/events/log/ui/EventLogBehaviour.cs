/*
 * Builds one leaf with a line of text and, in the large form, a round event picture. The
 * constructor makes the parts, Create joins them into a scene object once, and Setup can then be
 * called again and again to show another line or none. Whether the disc exists decides both the
 * text's margins and how the time is set.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>One line of an event's log, on its leaf.</summary>
public sealed class EventLogBehaviour : Component
{
    private const string Format = "HH:mm:ss UTC";

    /// <summary>Violet can't be read on a leaf.</summary>
    private const string TimeColor = "#C8F5A8";

    internal readonly Picture? _eventImage;
    internal readonly Label _logText;
    /// <summary>
    /// Read only within Setup, so a change shows no sooner than the next call; set it before the
    /// first.
    /// </summary>
    internal bool _showTime;

    private readonly SceneObject? _disc;

    /// <param name="isLarge">The newest line is larger, and shows the event's picture.</param>
    internal EventLogBehaviour(bool isLarge, float type)
    {
        _logText = new Label("", Look.Heading with { Size = type, SmallestSize = 19, Outline = 3, OutlineColor = SKColor.Parse("#0B3F2C"), MaxLines = isLarge ? 2 : 1 });
        if (!isLarge)
            return;
        _eventImage = new Picture { CatchesPointer = false };
        _disc = new SceneObject("Event", new Panel(new PanelStyle
        {
            Fill = SKColor.Parse("#8A5AE8"), FillBottom = SKColor.Parse("#4A2CA0"), Corners = 41, Border = Look.Gold, BorderWidth = 4,
        }) { CatchesPointer = false })
        {
            // The middle of its poster.
            new SceneObject("Round", new Mask { Corners = 37 }) { new SceneObject("Picture", _eventImage).Size(140, 86).At(Anchor.Center) }.Fill(4, 4, 4, 4),
        }.Size(82, 82).At(Anchor.Left, 56, 0);
    }

    internal Leaf Leaf { get; } = new() { CatchesPointer = false };

    internal SceneObject Create(string name = "Line")
    {
        var line = new SceneObject(name, Leaf, this) { new SceneObject("Text", _logText).Fill(_disc == null ? 34 : 154, 4, _disc == null ? 30 : 46, 4) };
        if (_disc != null)
            line.Add(_disc);
        return line;
    }

    public void Setup(IEventLogLine? line)
    {
        // The large leaf has two lines of text and puts a smaller time on the first; the small
        // leaf has one, so time and description share it. No line at all clears the text.
        _logText.Text =
            line == null ? ""
            : _showTime ? $"{(_eventImage == null ? "" : "<size=76%>")}<color={TimeColor}>{TimeOf(line)}</color>{(_eventImage == null ? "  " : "</size>\n")}{line.Describe()}"
            : line.Describe();
        if (_eventImage == null)
            return;
        // A missing line, unknown event or absent icon all end as an empty id, which hides the
        // disc below; the text keeps its wide left margin even then.
        _eventImage.Id = line == null ? "" : GameManager.Backend.NewEvents.GetEventById(line.EventId)?.GetIcon() ?? "";
        _disc!.SetActive(_eventImage.Id.Length > 0);
    }

    /// <summary>
    /// The timestamp counts Unix seconds; the cast drops any fraction, and the offset stays zero,
    /// so the UTC in the format holds.
    /// </summary>
    private static string TimeOf(IEventLogLine line) => DateTimeOffset.FromUnixTimeSeconds((long)line.Timestamp).ToString(Format, CultureInfo.InvariantCulture);
}
