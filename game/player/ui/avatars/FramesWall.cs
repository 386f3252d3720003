using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>All frames around the player's own face. The chosen one hangs large in the middle; another one changes places with it.</summary>
internal sealed class FramesWall : Component
{
    private const float Large = 250;
    private const float Height = 694;
    private const float NoticeHeight = 74;
    private const float SmallScale = 0.6f;
    private const float SecondsToSwap = 0.4f;

    /// <summary>Shares of the width, and distances from the wall's upper edge. The first place is the chosen frame's.</summary>
    private static readonly Vector2[] Places = [new(0.5f, 236), new(0.155f, 142), new(0.845f, 142), new(0.165f, 546), new(0.5f, 590), new(0.835f, 546)];

    private static readonly PanelStyle Wall = new() { Fill = SKColor.Parse("#2A1A68"), FillBottom = SKColor.Parse("#452F98") };

    private readonly List<FrameSelectButton> _selectFrameButtons = [.. AvatarFrame.All.Take(Places.Length).Select(static frame =>
        new FrameSelectButton(frame.Id))];
    private readonly List<CanvasGroup> _lamps = [];
    private readonly SceneObject _chosenMark;
    private readonly SceneObject _vipOnly = new SceneObject("VIP Only",
        new Panel(Look.Notice)) { Look.Translated("FRAMES_VIP_ONLY", Look.Heading with { Size = 23, Align = TextAlign.Center, MaxLines = 2 }).Fill(20, 6,
            20, 6) };

    public FramesWall() => _chosenMark = new SceneObject("Chosen",
        new Panel(Look.GreenBadge with { Corners = 31, Border = SKColors.White, BorderWidth = 4, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 5,
            ShadowDrop = 2 }) { CatchesPointer = false })
    {
        Look.Icon("check white", 34).At(Anchor.Center),
    };

    public SceneObject Create()
    {
        var wall = new SceneObject("Frames", new Panel(Wall), this)
        {
            new SceneObject("Paper", new Drawing(static (painter, bounds) =>
                painter.Cached("Striped wall", bounds, DrawStripes)) { CatchesPointer = false }).Fill(),
        };
        var board = new SceneObject("Board").FillTop(Height);
        wall.Add(board);
        for (var i = 0; i < Places.Length; i++)
        {
            var size = i == 0 ? 1 : SmallScale;
            var light = new CanvasGroup { BlocksRaycasts = false };
            _lamps.Add(light);
            board.Add(At(new SceneObject("Lamp", light, new Drawing((painter, bounds) =>
                painter.Cached(("Wall lamp", size), bounds, DrawLamp)) { CatchesPointer = false })
                .Size(size * 430, size * 520), Places[i] + new Vector2(0, size * 60)));
        }

        foreach (var frame in _selectFrameButtons)
            board.Add(frame.Create(Large).Size(Large, Large));
        board.Add(At(_chosenMark.Size(62, 62), Places[0] + new Vector2(0, (Large / 2) + 26)));
        wall.Add(_vipOnly.FillBottom(54, 10, 60, 60));
        wall.Add(new HeroRoom(board, null, NoticeHeight));
        return wall;
    }

    /// <param name="isMoving">The chosen frame and the one in the middle change places before the player's eyes.</param>
    public void Show(bool isMoving)
    {
        var isVip = GameManager.Player.IsVip();
        foreach (var lamp in _lamps)
            lamp.Alpha = isVip ? 1 : 0.12f;
        _vipOnly.SetActive(!isVip);
        var chosen = AvatarFrame.Get(GameManager.Settings.CurrentFrameId).Id;
        var (inMiddle, wanted) = (_selectFrameButtons.Find(static frame => frame.Place == 0)!, _selectFrameButtons.Find(frame => frame.Id == chosen)!);
        (inMiddle.Place, wanted.Place) = (wanted.Place, inMiddle.Place);
        foreach (var frame in _selectFrameButtons)
        {
            frame.Refresh();
            Move(frame, isMoving);
        }
    }

    private void Move(FrameSelectButton frame, bool isMoving)
    {
        var made = frame.SceneObject;
        var to = (Place: Places[frame.Place], Scale: frame.Place == 0 ? 1 : SmallScale);
        var from = (Place: new Vector2(made.Box.AnchorMin.X, -made.Box.Position.Y), Scale: made.Box.Scale.X);
        if (!isMoving || !IsRunning)
            Put(1);
        else if (from != to)
            new TweenFloat(Put, 0, 1) { Creator = this, Time = SecondsToSwap, AnimationCurve = Curves.EaseInOut, UnscaledTime = true }.Play();

        void Put(float share)
        {
            At(made, Vector2.Lerp(from.Place, to.Place, share));
            made.Box.Scale = new Vector2(from.Scale + ((to.Scale - from.Scale) * share));
        }
    }

    private static SceneObject At(SceneObject made, Vector2 place)
    {
        made.Box.AnchorMin = made.Box.AnchorMax = new Vector2(place.X, 1);
        made.Box.Pivot = new Vector2(0.5f, 0.5f);
        made.Box.Position = new Vector2(0, -place.Y);
        return made;
    }

    private static void DrawStripes(SKCanvas canvas, SKSize size)
    {
        using var stripe = new SKPaint { Color = SKColors.White.WithAlpha(0x08) };
        for (var x = 0f; x < size.Width; x += 60)
            canvas.DrawRect(x, 0, 30, size.Height, stripe);
    }

    private static void DrawLamp(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        using (var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(middle, size.Height * 0.42f), size.Width / 2,
            [SKColor.Parse("#FFD9A0").WithAlpha(0x98), SKColor.Parse("#FFC98A").WithAlpha(0)], SKShaderTileMode.Clamp) })
            canvas.DrawRect(SKRect.Create(size), glow);
        using var outline = new SKPathBuilder();
        outline.AddPoly([new(middle - (size.Width * 0.15f), 10), new(middle + (size.Width * 0.15f), 10), new(middle + (size.Width * 0.36f), size.Height),
            new(middle - (size.Width * 0.36f), size.Height)], true);
        using var cone = outline.Detach();
        using var beam = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4),
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#FFF2D0").WithAlpha(0x90), SKColor.Parse("#FFE0B0").WithAlpha(0)], SKShaderTileMode.Clamp) };
        canvas.DrawPath(cone, beam);
        using var brass = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 12),
            [SKColor.Parse("#FFE9A8"), SKColor.Parse("#C9872A")], SKShaderTileMode.Clamp) };
        canvas.DrawRoundRect(new SKRect(middle - (size.Width * 0.17f), 0, middle + (size.Width * 0.17f), 11), 4, 4, brass);
    }
}
