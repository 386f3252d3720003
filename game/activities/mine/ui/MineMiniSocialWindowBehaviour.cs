/*
 * Opens a window that lists players by floor, with an arrow pointing at the face that was tapped.
 * CreateShade and Create give two separate layers, which Fade brings in and out together.
 * ShowUsers takes a picture of the screen for the shade, then lets Show start the fade and the
 * growth, and last fills the list. Further calls while it is open move the arrow and refill the
 * list. Hide fades it out, and disabling ends it without a fade.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A cut through some floors of the mine, with everybody who digs there. It grows out of the face that was tapped.</summary>
public sealed class MineMiniSocialWindowBehaviour : Component
{
    private const float Seconds = 0.3f;
    /// <summary>
    /// The arrow starts 22 to the left of this edge, at 106, so the strip before that stays free
    /// for the faces.
    /// </summary>
    private const float LeftEdge = 128;

    private static readonly PanelStyle Earth = new()
    {
        Fill = SKColor.Parse("#A5624E"), FillBottom = SKColor.Parse("#4C2452"), Corners = 30, Border = Look.Gold, BorderWidth = 3, Shadow = new SKColor(0, 0, 0, 0x80), ShadowBlur = 20, ShadowDrop = 6,
    };

    internal readonly VirtualList _scroll = new() { Cell = MineListSlotBehaviour.Create, CellHeight = MineListSlotBehaviour.Height };
    /// <summary>
    /// Starts unseen and untouchable, as does the shade; Fade has to treat both alike, or one would
    /// stay behind without the other.
    /// </summary>
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0, BlocksRaycasts = false, IsInteractable = false };

    private readonly StillBehind _behind = new();
    private readonly CanvasGroup _shade = new() { Alpha = 0, BlocksRaycasts = false, IsInteractable = false };
    private readonly SceneObject _window;
    /// <summary>
    /// It is 24 wide but starts only 22 before the window, so it overlaps the gold border by 2 and
    /// no seam shows.
    /// </summary>
    private readonly SceneObject _arrow = new SceneObject("Arrow", new Drawing(DrawArrow) { CatchesPointer = false }).Size(24, 52).At(Anchor.TopLeft, -22, 0);
    private readonly SceneObject _nobody = new SceneObject("Nobody")
    {
        Look.Translated("MINE_NOBODY", Look.Body with { Size = 21, Align = TextAlign.Center, Color = SKColor.Parse("#F4D8CC") }).FillBottom(90, 290, 26, 18),
        new SceneObject("Gallery", new Drawing(static (painter, bounds) => painter.Cached("Mole's gallery", bounds, static (canvas, size) => MineListSlotBehaviour.DrawGallery(canvas, size, isLit: true, hasSign: false))) { CatchesPointer = false })
        {
            QuietPlace.Mine().Fill(),
        }.FillBottom(240, 26),
    }.Hidden();

    public MineMiniSocialWindowBehaviour() => _window = new SceneObject("Window", new Panel(Earth), new HitArea())
    {
        Look.Translated("MINE_FRIENDS_HEADER", Look.Title, "Title").FillTop(60, 17, 90, 90),
        Look.CloseButton(Hide).At(Anchor.TopRight, -18, -20),
        new SceneObject("Shaft", new Panel(new PanelStyle { Fill = SKColor.Parse("#1C0A22"), Corners = 14 }) { CatchesPointer = false })
        {
            new SceneObject("Ladder", new Drawing(static (painter, bounds) => painter.Cached("Ladder of the shaft", bounds, MineSocialBarBeahviour.DrawLadder)) { CatchesPointer = false }).Fill(12, 14, 12, 10),
        }.FillRight(72, 18, 98, 14),
        Look.List("People", _scroll).Fill(14, 98, 92, 14),
        _nobody.Fill(14, 98, 92, 0),
        _arrow,
    };

    /// <summary>The faces lie between the shade and the window, so that the next group can be tapped at once.</summary>
    public SceneObject CreateShade() => new SceneObject("Shade", _shade)
    {
        _behind.Create(),
        new SceneObject("Beside", new HitArea(), new Button(Hide) { PressedScale = 1 }).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
    }.Fill();

    public SceneObject Create() => new SceneObject("Who Digs Where", _canvasGroup, this) { _window.Fill(LeftEdge, 150, 16, 142) }.Fill();

    /// <param name="users">Sorted by floor.</param>
    /// <param name="player">Stands before the first who is deeper.</param>
    /// <param name="from">The middle of the tapped face.</param>
    public void ShowUsers(List<SafeUser>? users, SafeUser? player, Vector2 from)
    {
        // Only when nothing of the window is visible. A picture taken while it is open or still
        // fading would have the window itself in it.
        if (_canvasGroup.Alpha == 0)
            _behind.Take();
        Show(from);
        // The window is open by now; with null it keeps the rows and the empty notice of the last
        // call.
        if (users == null)
            return;
        // A copy, since the player is inserted below and the caller goes on using its own list.
        var shown = new List<SafeUser>(users);
        if (player != null)
        {
            // With floors 3, 5 and 7 and the player on 5 this finds index 2, so he stands after
            // those on his own floor. With nobody deeper it is -1 and he goes to the end. This
            // holds only while the list is sorted by floor.
            var place = shown.FindIndex(user => user.Data.MineFloor > player.Data.MineFloor);
            shown.Insert(place < 0 ? shown.Count : place, player);
        }

        // Counts the others and not the player, so the notice also shows when his is the only row.
        _nobody.SetActive(users.Count == 0);
        _scroll.RefillFromStart(shown.ConvertAll(static user => new MineListSlotBehaviour.Config(user)));
    }

    /// <summary>
    /// The alpha lies somewhere between 0 and 1 during a fade and gives no clear answer.
    /// </summary>
    internal bool IsShown => _canvasGroup.BlocksRaycasts;

    public void Hide() => Fade(false, Seconds);

    /// <summary>
    /// With no duration, so that no half-faded window is left for the next time, and ShowUsers then
    /// finds alpha 0 and takes a new picture.
    /// </summary>
    protected override void OnDisable() => Fade(false, 0);

    private static void DrawArrow(Painter painter, SKRect bounds)
    {
        // A triangle with its tip in the middle of the left side. At a height of 52 the tip lies
        // 26 down, the number that Show subtracts.
        using var outline = new SKPathBuilder();
        outline.MoveTo(bounds.Right, bounds.Top);
        outline.LineTo(bounds.Left, bounds.MidY);
        outline.LineTo(bounds.Right, bounds.Bottom);
        outline.Close();
        using var arrow = outline.Detach();
        painter.Path(arrow, Look.Gold);
    }

    private void Fade(bool isShown, float seconds)
    {
        this.Fade(_canvasGroup, isShown, seconds);
        this.Fade(_shade, isShown, seconds);
    }

    private void Show(Vector2 from)
    {
        Fade(true, Seconds);
        AudioManagerBehaviour.PlaySlideIn();
        // FromWorld counts from the lower edge, so this turns it into the distance from the top.
        var top = _window.Box.ActualSize.Y - _window.Box.FromWorld(from).Y;
        // Moves the arrow up by half its height so that its tip meets the face, but keeps it 34
        // from either end (86 is 52 + 34). In a window 700 high, a face at 300 gives 274 and one
        // at 20 gives 34. Clamp needs a window at least 120 high, so the size has to be known by
        // now.
        _arrow.Box.Position = new Vector2(-22, -Math.Clamp(top - 26, 34, _window.Box.ActualSize.Y - 86));
        new TweenFloat(scale => _window.Box.Scale = new Vector2(scale), 0.8f, 1) { Creator = this, Time = Seconds, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }
}
