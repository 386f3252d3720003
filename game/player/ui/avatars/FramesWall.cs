/*
 * Lays out up to six frames on a theatre stage, the chosen one large on the podium and the others
 * small on ropes. Create builds the board; after that Show trades the Place of the chosen button
 * with that of the one in the middle, and Move turns each Place into a position and scale, at once
 * or by tween. OnUpdate watches the size of the box and has Arrange put everything in place again
 * when it changes. Places are in design units and are scaled to the room, whose size is kept in
 * _room.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>All frames around the player's own face: the chosen one on the podium, the others on ropes above it. Another one changes places with it.</summary>
internal sealed class FramesWall : Component
{
    private const float Large = 252;
    /// <summary>
    /// About 0.52. The buttons are built at 252 and only scaled, so a swap changes Scale and leaves
    /// their size alone.
    /// </summary>
    private const float SmallScale = 132 / Large;
    private const float SecondsToSwap = 0.5f;
    private const float SecondsToSwing = 0.9f;
    private const float Degrees = 2;

    /// <summary>From the middle and from the upper edge. The first place is the chosen frame's; two ropes carry two frames each.</summary>
    private static readonly Vector2[] Places = [new(0, 528), new(-248, 170), new(248, 170), new(0, 160), new(-248, 402), new(248, 402)];

    private readonly TheatreStage _stage = new();
    /// <summary>
    /// A button's Place starts as its frame's id, so the ids of those taken have to run from 0 to 5
    /// to match the entries of Places.
    /// </summary>
    private readonly List<FrameSelectButton> _selectFrameButtons = [.. AvatarFrame.All.Take(Places.Length).Select(static frame => new FrameSelectButton(frame.Id))];
    private readonly SceneObject _board = new("Board");
    private readonly SceneObject _chosenMark;
    private readonly SceneObject _vipOnly = new SceneObject("VIP Only",
        new Panel(Look.Notice with { Corners = 18 }), new Row { Align = Align.Center, CrossAlign = Align.Stretch, Spacing = 10 })
    {
        new SceneObject("Crown") { Look.Icon("vip", 34).At(Anchor.Center) }.Size(34, 0),
        new SceneObject("Text", new Label("", Look.Heading with { Size = 23 }) { FitsWidth = true }, new TranslatorBehaviour("FRAMES_VIP_ONLY")),
    };

    /// <summary>
    /// Lets the pointer through, so a player without VIP can still click a frame under it and get
    /// the alert.
    /// </summary>
    private readonly SceneObject _dark = new SceneObject("Dark", new Panel(SKColor.Parse("#140A3C").WithAlpha(0x78)) { CatchesPointer = false }).Fill();
    private Vector2 _room;

    public FramesWall() => _chosenMark = new SceneObject("Chosen",
        new Panel(Look.GreenBadge with { Corners = 31, Border = SKColors.White, BorderWidth = 4, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 5,
            ShadowDrop = 2 }) { CatchesPointer = false })
    {
        Look.Icon("check white", 34).At(Anchor.Center),
    };

    private float Share => _room.Y / TheatreStage.DesignHeight;

    /// <summary>
    /// Shrinks the podium frame in a room lower than the design height but never enlarges it: at
    /// 366 high it is 0.5, at 1000 it stays 1.
    /// </summary>
    private float LargeScale => Math.Min(1, Share);

    public SceneObject Create()
    {
        _board.Add(this);
        _board.Add(new SceneObject("Ropes", new Drawing((painter, bounds) => painter.Cached(nameof(DrawRopes), bounds, DrawRopes)) { CatchesPointer = false }).Fill());
        foreach (var frame in _selectFrameButtons)
            _board.Add(frame.Create(Large).Size(Large, Large));
        _board.Add(_dark);
        _board.Add(_chosenMark.Size(62, 62));
        _board.Add(_vipOnly.Size(424, 68));
        return _stage.Create("Frames", static (canvas, size) => TheatreStage.DrawFolds(canvas, size, "#78388E", "#3A2078"), 264, _board.Fill());
    }

    /// <param name="isMoving">The chosen frame and the one on the podium change places before the player's eyes.</param>
    public void Show(bool isMoving)
    {
        var isVip = GameManager.Player.IsVip();
        _stage.IsLit = isVip;
        _vipOnly.SetActive(!isVip);
        _dark.SetActive(!isVip);
        var chosen = GameMaster.FrameManager.GetFrame(GameManager.Settings.CurrentFrameId).Id;
        // Both buttons have to exist, so the chosen id must be one of those on the wall. With
        // frame 0 in the middle and frame 3 at place 3, choosing 3 gives it place 0 and sends
        // frame 0 to place 3. If the chosen one is already in the middle, the trade changes
        // nothing.
        var (inMiddle, wanted) = (_selectFrameButtons.Find(static frame => frame.Place == 0)!, _selectFrameButtons.Find(frame => frame.Id == chosen)!);
        (inMiddle.Place, wanted.Place) = (wanted.Place, inMiddle.Place);
        foreach (var frame in _selectFrameButtons)
        {
            frame.Refresh();
            Move(frame, isMoving);
        }

        // Only what one has is in the light.
        _dark.MakeLastSibling();
        // Each call puts its object above those before, so the mark and the notice end up over the
        // chosen frame, and all three over the dark sheet.
        foreach (var bright in (ReadOnlySpan<SceneObject>)[wanted.SceneObject, _chosenMark, _vipOnly])
            bright.MakeLastSibling();
    }

    protected override void OnUpdate()
    {
        // _room starts at zero, so the first real size leads to Arrange as well, not only later
        // changes.
        if (Box.ActualSize != _room)
            Arrange();
    }

    private void Arrange()
    {
        _room = Box.ActualSize;
        foreach (var frame in _selectFrameButtons)
            Move(frame, isMoving: false);
        _chosenMark.PivotAt(0.5f, 0.5f).Put(98 * LargeScale, (Places[0].Y * Share) + (98 * LargeScale));
        // At design height the notice spans 251 to 319, between the upper pair of frames, which
        // ends at 236, and the lower pair, which begins at 336.
        _vipOnly.PivotAt(0.5f, 0.5f).Put(0, 285 * Share);
    }

    private void Move(FrameSelectButton frame, bool isMoving)
    {
        var made = frame.SceneObject;
        var to = (Place: Places[frame.Place] * new Vector2(_room.X / Screen.DesignSize.X, Share), Scale: frame.Place == 0 ? LargeScale : SmallScale);
        // Box positions grow upward while Places count down from the upper edge, hence the minus
        // sign. They are read before a tween starts, so a frame sets out from wherever it is now.
        var from = (Place: new Vector2(made.Box.Position.X, -made.Box.Position.Y), Scale: made.Box.Scale.X);
        if (!isMoving || !IsRunning)
        {
            made.Box.Rotation = 0;
            Put(1);
            return;
        }

        // Frames that keep their place stop here and neither glide nor swing.
        if (from == to)
            return;
        new TweenFloat(Put, 0, 1) { Creator = this, Time = SecondsToSwap, AnimationCurve = Curves.EaseInOut, UnscaledTime = true }.Play();
        // Three full swings that die away, beginning when the swap ends: at 1/12 of the time the
        // sine is 1 and the angle 2 * 11/12, about 1.8 degrees. The podium frame hangs on no rope
        // and doesn't swing.
        if (frame.Place > 0)
            new TweenFloat(at => made.Box.Rotation = Degrees * (1 - at) * MathF.Sin(at * 3 * MathF.Tau), 0, 1)
            {
                Creator = this, Delay = SecondsToSwap, Time = SecondsToSwing, UnscaledTime = true, OnFinished = () => made.Box.Rotation = 0,
            }.Play();

        void Put(float share)
        {
            var place = Vector2.Lerp(from.Place, to.Place, share);
            made.PivotAt(0.5f, 0.5f).Put(place.X, place.Y).Box.Scale = new Vector2(from.Scale + ((to.Scale - from.Scale) * share));
        }
    }

    private static void DrawRopes(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // These are the lowest frames at each of the three horizontal positions; places 1 and 2
        // lie on the way down to 4 and 5.
        foreach (var end in (ReadOnlySpan<Vector2>)[Places[3], Places[4], Places[5]])
        {
            var (x, foot) = ((size.Width / 2) + (end.X * size.Width / Screen.DesignSize.X), end.Y * size.Height / TheatreStage.DesignHeight);
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(x - 4, 0), new SKPoint(x + 4, 0),
                [SKColor.Parse("#8A4E1E"), SKColor.Parse("#E8B04C"), SKColor.Parse("#8A4E1E")], SKShaderTileMode.Clamp);
            canvas.DrawRect(x - 4, 0, 8, foot, paint);
            // A shader takes precedence over the paint's colour, so it has to go before the
            // strands can be drawn in a plain one.
            paint.Shader = null;
            paint.Color = SKColor.Parse("#6A3A14").WithAlpha(0xB0);
            // One slanted strand every 9 units: a rope 160 long gets 18, from y 4 to y 157.
            for (var y = 4f; y < foot; y += 9)
            {
                using var twist = new SKPathBuilder();
                twist.AddPoly([new(x - 4, y + 3), new(x + 4, y), new(x + 4, y + 2), new(x - 4, y + 5)], true);
                using var strand = twist.Detach();
                canvas.DrawPath(strand, paint);
            }
        }
    }
}
