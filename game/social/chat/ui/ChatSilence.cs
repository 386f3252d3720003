using SkiaSharp;

namespace Tarvello;

/// <summary>Where nobody has spoken yet, or where the player can't listen, somebody sits at the fire and says what can be done.</summary>
internal sealed class ChatSilence
{
    private static readonly PanelStyle Portrait = new()
    {
        Fill = SKColor.Parse("#FFD28A"), FillBottom = SKColor.Parse("#C9703F"), Corners = ChatLineShape.LargeFace / 2, Border = Look.Gold, BorderWidth = 7, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 8, ShadowDrop = 4,
    };

    private static readonly PanelStyle Paper = new() { Fill = SKColor.Parse("#FFF9E8"), FillBottom = SKColor.Parse("#FDE6B8"), Corners = 28, Shadow = new SKColor(10, 4, 40, 0x50), ShadowBlur = 6, ShadowDrop = 3 };

    private readonly StandingPicture _face = new() { CatchesPointer = false };
    private readonly Label _name = new("", Look.Heading with { Size = 22, Color = SKColor.Parse("#A0420E") });
    private readonly Label _words = new("", Look.Body with { Size = 25, Weight = 900, Color = SKColor.Parse("#2A1448"), Place = TextPlace.Top, SmallestSize = 18 });

    public ChatSilence(Action? onClick = null, string buttonTag = "")
    {
        var button = onClick == null ? null : new SceneObject("Way Out", new ButtonLoader(buttonTag, ButtonColor.Green, onClick)).Size(300, 64).At(Anchor.BottomRight, -24, 24);
        Button = button;
        Object = new SceneObject("Silence")
        {
            new SceneObject("Portrait", new Panel(Portrait) { CatchesPointer = false })
            {
                new SceneObject("Window", new Mask { Corners = 68 }) { new SceneObject("Face", _face).Fill(6, 12, 6, 0) }.Fill(8, 8, 8, 8),
            }.Size(ChatLineShape.LargeFace, ChatLineShape.LargeFace).At(Anchor.BottomLeft, 21, 108),
            new SceneObject("Bubble", new Panel(Paper) { CatchesPointer = false })
            {
                new SceneObject("Name", _name).FillTop(30, 14, 24, 24),
                new SceneObject("Text", _words).Fill(24, 46, 24, 14),
            }.FillBottom(176, 100, 204, 24),
        }.Fill();
        if (button != null)
            Object.Add(button);
    }

    public SceneObject Object { get; }

    public SceneObject? Button { get; }

    /// <param name="npc">Who speaks, by his number among the characters.</param>
    public void Say(int npc, string tag)
    {
        _face.Id = NpcsBehaviour.Instance?.GetSettingById(npc)?.Avatar ?? "";
        _name.Text = NpcsBehaviour.GetNpcName(npc) ?? "";
        _words.Text = GameManager.Language.Get(tag);
    }
}
