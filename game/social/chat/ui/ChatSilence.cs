/*
 * Builds the scene that fills an empty or closed chat: a portrait by the fire, a moon and a bubble
 * with a name and words. The constructor lays everything out once, with or without a button, and
 * Say then changes only the speaker and the text. The panel holds one for silence and one for a
 * closed channel, and decides which is visible.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Where nobody has spoken yet, or where the player can't listen, somebody sits at the fire and says what can be done.</summary>
internal sealed class ChatSilence
{
    private static readonly PanelStyle Portrait = new()
    {
        Fill = SKColor.Parse("#FFD28A"), FillBottom = SKColor.Parse("#C9703F"), Corners = ChatLineShape.LargeFace / 2,
        Border = Look.Gold, BorderWidth = 7, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 8, ShadowDrop = 4,
    };

    private readonly StandingPicture _face = new() { CatchesPointer = false };
    private readonly Label _name = new("", Look.Heading with { Size = 22, Color = SKColor.Parse("#A0420E") });
    private readonly Label _words = new("", Look.Body with { Size = 25, Weight = 900, Color = SKColor.Parse("#2A1448"), Place = TextPlace.Top, SmallestSize = 18 });

    public ChatSilence(Action? onClick = null, string buttonTag = "")
    {
        var button = onClick == null ? null : new SceneObject("Way Out", new ButtonLoader(buttonTag, ButtonColor.Green, onClick)).Size(300, 64).At(Anchor.BottomRight, -24, 22);
        // Null when no action was given, so only an owner that passed one may rely on it.
        Button = button;
        var tail = new ChatTail();
        // The way out stands below what is said.
        var foot = button == null ? 25 : 100;
        Object = new SceneObject("Silence")
        {
            new SceneObject("Moonlight", new Drawing(static (painter, bounds) =>
                painter.Cached("Moonlight", bounds, static (canvas, size) => ChatPlace.DrawLight(canvas, size, "#B8A8FF", 0x60))) { CatchesPointer = false })
                .Size(360, 360).At(Anchor.Top, 190, 10),
            Look.Icon("moon", 92, "Moon").At(Anchor.Top, 190, -124),
            new SceneObject("Portrait", new Panel(Portrait) { CatchesPointer = false })
            {
                // The inset of 8 keeps the picture clear of the portrait's border, which is 7
                // wide.
                new SceneObject("Window", new Mask { Corners = 68 }) { new SceneObject("Face", _face).Fill(6, 12, 6, 0) }.Fill(8, 8, 8, 8),
            }.Size(ChatLineShape.LargeFace, ChatLineShape.LargeFace).At(Anchor.BottomLeft, 21, foot),
            new SceneObject("Bubble", new Panel(ChatMessageSlotBehaviour.Newest) { CatchesPointer = false })
            {
                new SceneObject("Tail", tail),
                new SceneObject("Name", _name).FillTop(30, 14, 24, 24),
                new SceneObject("Text", _words).Fill(24, 48, 24, 14),
            }.FillBottom(152, foot + 1, 204, 24),
        }.Fill();
        // Half of the bubble's height of 152. The large tail is 38 high, so it reaches from 57 to
        // 95 below the bubble's top.
        tail.Point(SKColor.Parse("#FEF0D0"), isRight: false, isLarge: true, 76);
        if (button != null)
            Object.Add(button);
    }

    public SceneObject Object { get; }

    public SceneObject? Button { get; }

    /// <param name="npc">Who speaks, by his number among the characters.</param>
    public void Say(int npc, string tag)
    {
        // Without characters, or for a number that isn't among them, picture and name are emptied,
        // so the former speaker doesn't stay beside new words.
        _face.Id = NpcsBehaviour.Instance?.GetSettingById(npc)?.Avatar ?? "";
        _name.Text = NpcsBehaviour.GetNpcName(npc) ?? "";
        _words.Text = GameManager.Language.Get(tag);
    }
}
