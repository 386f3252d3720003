/*
 * Switches between two views of one panel, the theatre of faces and the wall of frames, and counts
 * the faces won. Every change goes through Show(tab, isMoving): from the two tab buttons, from
 * Enable when the panel appears, and from Refresh when an avatar, a frame or the inventory
 * changes. _avatarPanelTab remembers the view between these calls. The frames button first passes
 * through RequireLogin, while the faces need no login.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The faces and the frames that a player can have.</summary>
public sealed class AvatarsPanelBehaviour : CharacterPopupContent
{
    private const float TabsHeight = 72;

    internal readonly Bar _unlockProgress = new(Look.GoldBar with { Track = Look.GoldBar.Track with { Corners = 15, Border = SKColor.Parse("#3A2878"), BorderWidth = 2 },
        Fill = Look.GoldBar.Fill with { Corners = 12 }, Inset = 3 });
    internal readonly Label _progressLabel = new("", Look.Heading with { Size = 20, Outline = 4 });
    internal readonly ButtonLoader _avatarsBtn;
    internal readonly ButtonLoader _framesBtn;

    private readonly Theatre _theatre = new();
    private readonly FramesWall _wall = new();
    private readonly SceneObject _avatars;
    private readonly SceneObject _frames;
    /// <summary>
    /// Starts as Avatars, the enum's zero, so the panel first opens with the faces.
    /// </summary>
    private AvatarPanelTab _avatarPanelTab;

    public AvatarsPanelBehaviour()
    {
        _avatarsBtn = new ButtonLoader("AVATARS_FACES", ButtonColor.Tab, OnClickBackToAvatars);
        _framesBtn = new ButtonLoader("AVATARS_FRAMES", ButtonColor.Tab, OnClickShowFramesPanel);
        _avatars = new SceneObject("Faces")
        {
            _theatre.Create().Fill(),
            new SceneObject("Won", _progressLabel).Size(190, 32).At(Anchor.BottomLeft, 44, 70),
            new SceneObject("Progress", _unlockProgress).Size(176, 30).At(Anchor.BottomLeft, 42, 39),
            new SceneObject("Shop", new ButtonLoader("AVATARS_SHOP", ButtonColor.Green, OnClickShowShop)).Size(176, 68).At(Anchor.BottomRight, -38, 33),
        };
        _frames = _wall.Create();
    }

    private enum AvatarPanelTab
    {
        Avatars = 0,
        Frames = 1,
    }

    public static SceneObject Create()
    {
        var panel = new AvatarsPanelBehaviour();
        return new SceneObject("Avatars", panel)
        {
            new SceneObject("Choice", new Row { Spacing = 12, CrossAlign = Align.Stretch })
            {
                new SceneObject("Show Faces", panel._avatarsBtn, new LayoutElement { Flexible = 1 }),
                new SceneObject("Show Frames", panel._framesBtn, new LayoutElement { Flexible = 1 }),
            }.FillTop(54, 8, 16, 16),
            panel._avatars.Fill(0, TabsHeight, 0, 0),
            panel._frames.Fill(0, TabsHeight, 0, 0),
        };
    }

    public override void Enable(bool enable)
    {
        base.Enable(enable);
        // Fills the remembered tab anew each time the panel is enabled, so it shows current data.
        if (enable)
            Show(_avatarPanelTab, isMoving: false);
    }

    /// <summary>Frames belong to the profile that the server keeps.</summary>
    public void OnClickShowFramesPanel() => BottomMenuBehaviour.RequireLogin(() => Show(AvatarPanelTab.Frames, isMoving: false));

    public void OnClickBackToAvatars() => Show(AvatarPanelTab.Avatars, isMoving: false);

    public void OnClickShowShop() => Screens.Open(PopAbleType.Shop, TargetPlace.GameShopAvatars);

    protected override void OnEnable()
    {
        Listen(EventManager.OnAvatarChanged, Refresh);
        Listen(EventManager.OnFrameChanged, Refresh);
        Listen(EventManager.InventoryStateChanged, Refresh);
    }

    /// <summary>
    /// Stays on the open tab. This is the only caller that passes isMoving as true, and only the
    /// wall of frames makes use of it.
    /// </summary>
    private void Refresh() => Show(_avatarPanelTab, isMoving: true);

    private void Show(AvatarPanelTab tab, bool isMoving)
    {
        _avatarPanelTab = tab;
        var areFrames = tab == AvatarPanelTab.Frames;
        // The button of the open view is disabled, so just the other one can be pressed.
        _avatarsBtn.IsEnabled = areFrames;
        _framesBtn.IsEnabled = !areFrames;
        _avatars.SetActive(!areFrames);
        _frames.SetActive(areFrames);
        // The frames need neither the count nor the theatre, so the method ends here; the faces'
        // label and bar are brought up to date when their tab is shown again.
        if (areFrames)
        {
            _wall.Show(isMoving);
            return;
        }

        var avatars = GameManager.Items.GetAvatars();
        var won = avatars.Count(static avatar => avatar.IsAvatarUnlocked());
        _progressLabel.Text = GameManager.Language.Get("CURRENT_AVATRS_PROGRESS", won, avatars.Count);
        // An empty list gives 0 instead of a division by zero. The cast keeps the fraction, since
        // whole numbers would give 0 until all are won: 3 of 12 fills 0.25 of the bar.
        _unlockProgress.Fraction = avatars.Count == 0 ? 0 : (float)won / avatars.Count;
        _theatre.Show(avatars);
    }
}
