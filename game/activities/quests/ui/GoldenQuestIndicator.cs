/*
 * Draws a golden quest as a round button with the face of whoever asks for it, and opens the
 * quest's popup when pressed. Create builds the object with both marks hidden, and Setup then puts
 * a quest in and picks the ring and the mark. It listens to no events, so Setup must be called
 * again when the quest's state changes.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>One head: a green tick when the wish is fulfilled, a red mark while it is new.</summary>
public sealed class GoldenQuestIndicator : Component
{
    public const float Size = 68;

    /// <summary>
    /// Corners of half the size, 34 of 68, make the panel a circle.
    /// </summary>
    private static readonly PanelStyle Ring = new() { Fill = SKColor.Parse("#6A48C8"), FillBottom = SKColor.Parse("#3A2488"), Corners = Size / 2, Border = SKColor.Parse("#A8772E"), BorderWidth = 4 };
    private static readonly PanelStyle BrightRing = Ring with { Border = Look.Gold, Glow = Look.Gold.WithAlpha(0x80), GlowSize = 10 };
    private static readonly PanelStyle Mark = new() { Corners = 14, Border = SKColors.White, BorderWidth = 2.5f };

    internal readonly Picture _npcAvatar = new() { CatchesPointer = false };
    internal readonly SceneObject _notSeenIndicator = new SceneObject("New", new Panel(Mark with { Fill = SKColor.Parse("#E83A50") }) { CatchesPointer = false })
    {
        Look.Text("!", Look.BadgeText with { Size = 20, SmallestSize = 0 }).Fill(),
    }.Size(28, 28).At(Anchor.TopRight, 7, 5).Hidden();

    internal readonly SceneObject _ableToClaimIndicator = new SceneObject("Done", new Panel(Mark with { Fill = SKColor.Parse("#1FA35A") }) { CatchesPointer = false })
    {
        Look.Icon("check white", 18).At(Anchor.Center),
    }.Size(28, 28).At(Anchor.TopRight, 7, 5).Hidden();

    private readonly Panel _ring = new(Ring);
    private Quest? _quest;

    /// <summary>
    /// The face is inset by 4, which leaves 60 of 68, and its mask has corners of 34 - 4 = 30, so
    /// it is a circle inside the ring.
    /// </summary>
    public SceneObject Create(string name) => new SceneObject(name, _ring, new Button(OnClick), this)
    {
        new SceneObject("Face", new Mask { Corners = (Size / 2) - 4 }) { new SceneObject("Picture", _npcAvatar).Fill(2, 2, 2, 2) }.Fill(4, 4, 4, 4),
        _notSeenIndicator,
        _ableToClaimIndicator,
    }.Size(Size, Size);

    public void Setup(Quest quest)
    {
        _quest = quest;
        var isReady = quest.IsAbleToBeClaimed;
        _ableToClaimIndicator.SetActive(isReady);
        // Both marks sit in the same corner, so a quest that is ready shows only the tick, even if
        // it hasn't been seen.
        _notSeenIndicator.SetActive(!isReady && !quest.IsSeen);
        _ring.Style = isReady ? BrightRing : Ring;
        _npcAvatar.Id = quest.Npc?.Avatar ?? "";
    }

    public void OnClick()
    {
        // Before Setup there is no quest, and a press does nothing.
        if (_quest != null)
            GameMaster.PopupManager.Show(PopAbleType.Quest, _quest);
    }
}
