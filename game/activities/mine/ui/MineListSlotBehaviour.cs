/*
 * Fills one cell of a list of miners: face, name, level, floor, last activity and an online light
 * over a drawn gallery. Create builds the objects, and ScrollCellIndex puts a player's data into
 * them, setting each text anew so that nothing of an earlier player stays behind. It also stores
 * the user for OnClick and whether it is the player's own cell for the gallery drawing.
 * DrawGallery depends only on its arguments and can be used without a cell.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A gallery with somebody who digs in it. Only the player's own is lit.</summary>
public sealed class MineListSlotBehaviour : Component, IListCell
{
    public const float Height = 146;

    private const double SecondsOnline = 900;
    private const double SecondsNear = 1800;

    private static readonly SKColor Here = SKColor.Parse("#4BE08A");
    private static readonly SKColor Near = SKColor.Parse("#FFD23F");
    private static readonly PanelStyle Sign = new()
    {
        Fill = SKColor.Parse("#EDB57C"), FillBottom = SKColor.Parse("#BC7C4C"), Corners = 12, Highlight = new SKColor(255, 255, 255, 0x2C), HighlightInset = 3, LowerEdge = SKColor.Parse("#704228"), LowerEdgeHeight = 4,
    };

    private readonly Drawing _gallery;
    private readonly AvatarBehaviour _avatar = new() { _isUsedAsOtherPlayerAvatar = true };
    private readonly Label _name = new("", Look.Heading with { Outline = 3 });
    private readonly Label _level = new("", Look.Body with { Size = 19, Color = SKColor.Parse("#FFE2B8"), MaxLines = 1, Outline = 2.5f });
    private readonly Label _lastActive = new("", Look.Body with { Size = 18, Color = SKColor.Parse("#F0DCEC"), MaxLines = 1, Outline = 2.5f });
    private readonly Label _floor = new("", Look.Heading with { Size = 21, Align = TextAlign.Center, Color = SKColor.Parse("#43201A") });
    private readonly Panel _light = new(Here, 15);
    /// <summary>
    /// Null while the cell has no player; a click then opens nothing.
    /// </summary>
    private SafeUser? _user;
    private bool _isMe;

    /// <summary>
    /// Whether the cell is lit is part of the cache key, so the lit and the unlit gallery are kept
    /// as two pictures. Without it one of them could be served for both.
    /// </summary>
    private MineListSlotBehaviour() => _gallery = new Drawing((painter, bounds) => painter.Cached((nameof(MineListSlotBehaviour), _isMe), bounds, (canvas, size) => DrawGallery(canvas, size, _isMe)));

    public sealed record Config(SafeUser User);

    public static SceneObject Create()
    {
        var cell = new MineListSlotBehaviour();
        return new SceneObject("Gallery", cell._gallery, new Button(cell.OnClick) { PressedScale = 0.98f }, cell)
        {
            cell._avatar.Create("Face", 98, hasLevel: false).At(Anchor.Left, 16, -2),
            new SceneObject("Online", new Panel(new PanelStyle { Fill = SKColor.Parse("#2A0F30"), Corners = 17 }) { CatchesPointer = false }) { new SceneObject("Light", cell._light).Fill(4, 4, 4, 4) }.Size(34, 34).At(Anchor.Left, 84, -34),
            new SceneObject("Name", cell._name).FillTop(34, 16, 132, 164),
            new SceneObject("Level", cell._level).FillTop(28, 50, 132, 164),
            new SceneObject("Last Active", cell._lastActive).FillTop(28, 79, 132, 150),
            new SceneObject("Floor", new Panel(Sign) { CatchesPointer = false }) { new SceneObject("Text", cell._floor).Fill(6, 2, 6, 6) }.Size(136, 48).At(Anchor.Right, -14, 8),
        };
    }

    public void ScrollCellIndex(int index, object data)
    {
        // Data of another type counts as no player, which leaves the texts blank and the light
        // hidden.
        _user = (data as Config)?.User;
        var user = _user?.Data;
        _isMe = user != null && user.UserId == GameManager.Backend.LoggedInUser?.UserId;
        var lastActive = _user?.LastActive ?? 0;
        // Must come after _isMe is set, since the drawing picks the lit or unlit picture by it.
        _gallery.Redraw();
        _avatar.Setup(_user);
        // The player's own name comes from the settings and not from the list entry, which may
        // hold another one.
        _name.Text = user == null ? "" : ShownName.Of(_isMe ? GameManager.Settings.CurrentNickname : user.NickName);
        _level.Text = user == null ? "" : GameManager.Language.Get("MINE_LEVEL", PlayersMath.GetCurrentLevel(user.Experience));
        _lastActive.Text = user == null ? "" : GameManager.Language.Get("LAST_ACTIVE", StringFormat.TimeTillNowShort(lastActive));
        _floor.Text = user == null ? "" : GameManager.Language.Get("MINE_FLOOR", Math.Max(1, user.MineFloor));
        // Last seen 600 seconds ago gives the Here colour and 1200 seconds the Near colour; from
        // 1800 on there is no light at all.
        var away = Timer.ServerTimestamp() - lastActive;
        // The parent is the dark disc around the light, so hiding it takes both away.
        _light.SceneObject.Parent!.SetActive(user != null && away < SecondsNear);
        _light.Style = _light.Style with { Fill = away < SecondsOnline ? Here : Near };
    }

    internal static void DrawGallery(SKCanvas canvas, SKSize size, bool isLit, bool hasSign = true)
    {
        using var outline = new SKPathBuilder();
        // The floor lies 16 above the bottom edge; the bar drawn there later takes up the upper 8
        // of these.
        var (right, bottom) = (size.Width, size.Height - 16);
        outline.MoveTo(4, bottom);
        outline.LineTo(4, 40);
        outline.QuadTo(new SKPoint(6, 12), new SKPoint(46, 10));
        outline.CubicTo(new SKPoint(right * 0.3f, 2), new SKPoint(right * 0.6f, 0), new SKPoint(right, 9));
        outline.LineTo(right, bottom);
        outline.Close();
        using var cave = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), [SKColor.Parse("#2A102E"), SKColor.Parse("#4C2040")], SKShaderTileMode.Clamp) };
        canvas.DrawPath(cave, paint);
        if (isLit)
        {
            // The glow is painted through the cave's own outline, so it ends at the walls. It lies
            // over the dark gradient and fades to nothing at its rim.
            paint.Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width * 0.36f, size.Height * 0.6f), size.Width * 0.62f,
                [SKColor.Parse("#F2A45C"), SKColor.Parse("#C2603E").WithAlpha(0xC8), SKColor.Parse("#7A3044").WithAlpha(0)], [0, 0.42f, 1], SKShaderTileMode.Clamp);
            canvas.DrawPath(cave, paint);
        }

        // The bar and the ropes have plain colours, which show only once the gradient is gone.
        paint.Shader = null;
        paint.Color = isLit ? SKColor.Parse("#FFC98A") : SKColor.Parse("#C47B5E");
        canvas.DrawRoundRect(0, bottom, right, 8, 4, 4, paint);
        if (!hasSign)
            return;
        // Two ropes for the floor sign, which Create makes 136 wide and sets 14 from the right. It
        // spans right - 150 to right - 14, so each rope starts 18 from one of its ends. They reach
        // down to 52, behind the sign, whose top is at 41 in a cell 146 high.
        paint.Color = SKColor.Parse("#E0A878").WithAlpha(0xD0);
        foreach (var x in new[] { right - 132, right - 32 })
            canvas.DrawRect(x, 12, 2.5f, 40, paint);
    }

    private void OnClick()
    {
        if (_user != null)
            Screens.Open(PopAbleType.Statistics, _user);
    }
}
