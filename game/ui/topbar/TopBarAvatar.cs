/*
 * Shows the player's face, frame and level, and rewrites them when one of several game events
 * arrives. One Create gives the bare portrait, the other builds on it and adds the button, the
 * level and the badges of the character screen. A static held level, shared by the avatars of a
 * game, can stand in for the real one until TellLevel lets it go.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The player's own face with his level, as the top bar shows it.</summary>
internal sealed class TopBarAvatar : Component
{
    private static readonly PanelStyle Portrait = new() { Fill = SKColor.Parse("#4A292A"), Corners = 38 };

    /// <summary>
    /// Zero means that nothing is held, so Refresh shows the player's own level.
    /// </summary>
    private static readonly PerGame<int> Held = new(static () => 0);

    private readonly Picture _face = new() { CatchesPointer = false };
    private readonly Drawing _frame;
    private readonly SceneObject _level = Look.Badge("1", Look.GreenBadge, "Level");

    /// <summary>
    /// The frame can be drawn before there is a player, and then uses frame 0 instead of reading
    /// the settings.
    /// </summary>
    public TopBarAvatar() => _frame = new Drawing(static (painter, ring) =>
        GameMaster.FrameManager.GetFrame(GameManager.PlayerOrNone == null ? 0 : GameManager.Settings.CurrentFrameId).Draw(painter, ring)) { CatchesPointer = false };

    /// <summary>The portrait alone.</summary>
    public SceneObject Create() => new SceneObject("Avatar", new Panel(Portrait), this)
    {
        new SceneObject("Face", _face).Size(56, 56).At(Anchor.Center),
        new SceneObject("Frame", _frame).Fill(),
    }.Size(76, 76);

    public SceneObject Create(Action onClick)
    {
        var portrait = Create();
        portrait.Add(new Button(onClick));
        portrait.Add(_level.At(Anchor.BottomRight, -18, -6).PivotAt(0, 0));
        foreach (var badge in MenuButton.BadgesOf(PopAbleType.Character))
            portrait.Add(badge.Create().At(Anchor.TopRight, 6, 6));
        return portrait;
    }

    /// <summary>A new level is on its way here: until then the number before it stands there.</summary>
    public static void HoldLevel(int level)
    {
        // Set before the event goes out, because Refresh reads it while handling that event.
        Held.Value = level;
        EventManager.OnAvatarChanged.Invoke();
    }

    public static void TellLevel() => HoldLevel(0);

    protected override void OnEnable()
    {
        Listen(EventManager.OnAvatarChanged, Refresh);
        Listen(EventManager.OnFrameChanged, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        // Without a player the portrait stays as it is; OnGameStarted brings the next try.
        if (GameManager.PlayerOrNone is not { } player)
            return;
        _face.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(GameManager.Settings.CurrentAvatarId) ?? "profile";
        _frame.Redraw();
        // With 7 held and a current level of 8 the badge says 7, and 8 after TellLevel. The badge
        // exists even for the bare portrait, so its text can be written in both cases.
        _level.Find("Text")!.Get<Label>()!.Text = (Held.Value > 0 ? Held.Value : player.GetCurrentLevel()).ToString(null, null);
    }
}
