/*
 * Builds one sample screen: a chat over a long list of messages, and below it a bag whose things
 * can be dragged onto two slots. Chat gives the list Message as the maker of its cells, and
 * MessageCell writes a list item into the label of its cell. Bag and Slot are tied together only
 * by strings: a thing's cargo has to equal the word that a slot accepts.
 */
using Engine;
using SkiaSharp;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>What long lists, chats and things that are carried around are made of.</summary>
internal static class ListSamples
{
    /// <summary>
    /// Shared by the height measurement in Chat and the labels in Message; if the two used
    /// different styles, the cells would not fit their text.
    /// </summary>
    private static readonly TextStyle Line = new() { Size = 20, HasMarkup = false };

    [Sample("framework lists")]
    public static SceneObject Create() => new SceneObject("Lists", new Panel(Night), new SampleServices())
    {
        Text("LISTS", Title).FillTop(48, top: 18),
        Chat().FillTop(620, top: 90, left: 16, right: 16),
        new SceneObject("Bag", new Panel(Card))
        {
            Bag().FillLeft(200, left: 16, top: 16, bottom: 16),
            Slot("weapon").Size(150, 150).At(Anchor.Center, 30, 0),
            Slot("food").Size(150, 150).At(Anchor.Right, -30, 0),
        }.FillTop(400, top: 730, left: 16, right: 16),
    }.Fill();

    /// <summary>Messages of unequal height; what is written below joins them.</summary>
    private static SceneObject Chat()
    {
        var list = new VirtualList { Cell = Message, HeightOf = static text => TextLayout.Get((string)text, Line, 628).Height + 24, Spacing = new(0, 8), FollowsEnd = true };
        // The number of words runs from 1 to 25: message 1 gets 8, message 2 gets 15 and message
        // 25 gets 1, so lengths vary between neighbours.
        list.RefillFromEnd(Enumerable.Range(1, 5000).Select(static number => $"Message {number}: " + string.Join(' ', Enumerable.Repeat("hello", 1 + (number * 7 % 25)))));
        var field = new TextField
        {
            HasLines = true, EnterSubmits = true, CharacterLimit = 512,
            Placeholder = "Enter sends, Ctrl+Enter begins a new line", Style = Line, Text = "First line\nand a second one",
        };
        field.Submitted += text =>
        {
            list.Append(text);
            field.Text = "";
        };
        return new SceneObject("Chat", new Panel(Card))
        {
            new SceneObject("Messages", new ScrollView { Content = new SceneObject("Content") }, list, new Mask(), new HitArea()).Fill(16, 16, 16, 130),
            new SceneObject("Writing", new Panel(Hollow)) { new SceneObject("Field", field).Fill(14, 10, 14, 10) }.FillBottom(98, 16, 16, 16),
        };
    }

    private static SceneObject Message()
    {
        // The cell component and the child object hold this same label, so what the component
        // writes is what the cell shows.
        var text = new Label("", Line);
        return new SceneObject("Message", new Panel(Hollow), new MessageCell(text)) { new SceneObject("Text", text).Fill(14, 6, 14, 6) };
    }

    private static SceneObject Bag()
    {
        var things = new SceneObject("Things", new Column { Spacing = 10, Padding = new Padding(50, 10), FitsContent = true });
        foreach (var thing in new[] { "weapon", "food", "weapon", "food", "weapon", "food" })
            things.Add(new SceneObject(thing, new Panel(Chosen), new Draggable { Cargo = thing }) { Text(thing, Caption with { Color = SKColors.White }).Fill() }.Size(100, 100));
        return new SceneObject("List", new Panel(Hollow), new ScrollView { Content = things }, new Mask());
    }

    private static SceneObject Slot(string accepted)
    {
        // Made before the drop place because its callbacks change them: a drop rewrites the label,
        // and hovering switches the panel's style.
        var (panel, text) = (new Panel(Hollow), new Label(accepted + " goes here", Caption with { MaxLines = 2 }));
        var place = new DropPlace(thing => text.Text = thing + " is here") { Accepts = accepted.Equals, Hovered = isOver => panel.Style = isOver ? Chosen : Hollow };
        return new SceneObject("Slot", panel, place) { new SceneObject("Text", text).Fill() };
    }

    private sealed class MessageCell(Label text) : Component, IListCell
    {
        /// <summary>
        /// The cast needs list items to be strings, as RefillFromEnd and Append supply them.
        /// </summary>
        public void ScrollCellIndex(int index, object data) => text.Text = (string)data;
    }
}
