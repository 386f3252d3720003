/*
 * Draws the ground below one board cell and colours it while a chain runs over it. SetupSlot comes
 * first: it looks at the cell's dot and its eight neighbours, works out which outline pieces the
 * tile needs and switches the matching images on. From then on the static notices of
 * BoardBehaviour drive the colour through Paint, which fades from whatever colour is showing. The
 * outline is worked out during SetupSlot, so a change in the board's shape shows after another
 * call. A subclass supplies the two vectors that place the tile.
 */
using System.Numerics;
using OrrisKit.MiniGames.Dots;
using OrrisKit.Tweens;
using SkiaSharp;

namespace OrrisKit;

/// <summary>Which edges and corners of the board a tile has.</summary>
[Flags]
public enum BoardBackgroundSlotComponent
{
    /// <summary>
    /// Has no bits, so the mask test in SetupSlot holds for it on any tile, and an image of this
    /// type is shown everywhere.
    /// </summary>
    None = 0,
    /// <summary>
    /// Comes without Fill, because FindType returns it before it looks at any edge.
    /// </summary>
    Empty = 2,
    TopLeftCorner = 4,
    Top = 8,
    TopRightCorner = 16,
    Right = 32,
    BottomRightCorner = 64,
    Bottom = 128,
    BottomLeftCorner = 256,
    Left = 512,
    /// <summary>
    /// Replaces Top when the left end alone bends; TopBoth does so when both ends bend. A side thus
    /// has one edge flag at a time.
    /// </summary>
    TopLeftToUp = 1024,
    TopRightToUp = 2048,
    BottomRightToBottom = 4096,
    BottomLeftToBottom = 8192,
    Fill = 16384,
    TopBoth = 32768,
    BottomBoth = 65536,
    LeftTop = 131072,
    LeftBottom = 262144,
    LeftBoth = 524288,
    RightTop = 1048576,
    RightBottom = 2097152,
    RightBoth = 4194304,
}

/// <summary>A picture of a tile, and the edges and corners that it stands for.</summary>
public readonly record struct ImageToTurnOnOff(BoardBackgroundSlotComponent Type, SceneObject Image);

/// <summary>The tile below a cell. It knows its place in the board's outline and takes the colour of a chain that runs over it.</summary>
public abstract class BoardBackgroundSlotBehaviour : Component
{
    private const float SecondsOfColor = 0.5f;
    private const float LongestDelay = 0.1f;

    internal readonly List<ImageToTurnOnOff> Images = [];
    internal Graphic? _backgroundToColor;
    internal SKColor[] _colors = [SKColors.White];

    /// <summary>Shows that what falls may leave the board here.</summary>
    internal SceneObject? _fallingDownIndicator;

    private Board? _board;
    private Dot? _dot;
    private int _x;
    private int _y;
    private Tween? _colorTween;

    /// <summary>
    /// Two colours make a chequerboard: (0,0) and (1,1) take the first, (1,0) the second. The array
    /// must not be empty, or the remainder divides by zero.
    /// </summary>
    public SKColor BackgroundColor => _colors[(_x + _y) % _colors.Length];

    public BoardBackgroundSlotComponent Type { get; private set; }

    protected abstract Vector2 SingleYMoveVector { get; }

    protected abstract Vector2 SingleXMoveVector { get; }

    public void SetupSlot(int x, int y, Board board)
    {
        (_x, _y, _board, _dot) = (x, y, board, board.GetDot(x, y));
        Type = FindType();
        // An image whose type joins several flags needs all of them set, not just one.
        foreach (var (type, image) in Images)
            image.SetActive((Type & type) == type);
        // The last column and the top row sit at zero, and the vectors lead back from there: on a
        // board 8 wide, x = 5 lies two X vectors away.
        Box.LocalPosition = (SingleXMoveVector * (board.Width - 1 - x)) + (SingleYMoveVector * (board.Height - 1 - y));
        _fallingDownIndicator?.SetActive(_dot is { IsEmpty: false } && board.Objectives.Any(static objective => objective.IsFalling) && !board.IsAnyDotUnder(x, y));
        _backgroundToColor?.Color = BackgroundColor;
    }

    protected override void OnEnable()
    {
        Listen(BoardBehaviour.OnDotSelected, dot =>
        {
            if (IsHere(dot))
                Paint(dot.LineColor, 0);
        });
        Listen(BoardBehaviour.OnDotDeselected, dot =>
        {
            if (IsHere(dot))
                Paint(BackgroundColor, 0);
        });
        Listen(BoardBehaviour.OnSelectionFinishedEvent, () =>
        {
            // Skips tiles that already rest in their own colour. The random delay of up to 0.1 s
            // keeps a long chain from fading in one block.
            if (_colorTween != null || _backgroundToColor?.Color != BackgroundColor)
                Paint(BackgroundColor, Luck.Dice.NextSingle() * LongestDelay);
        });
    }

    private bool IsHere(DotBehaviour behaviour) => behaviour.Dot is { } dot && dot.X == _x && dot.Y == _y;

    private void Paint(SKColor color, float delay)
    {
        // The old tween must end without its OnFinished, which would set the colour it was heading
        // for and clear _colorTween.
        _colorTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (_backgroundToColor is not { } ground)
            return;
        _colorTween = new TweenColor(ground, ground.Color, color)
        {
            Creator = this, Time = SecondsOfColor, Delay = delay, OnFinished = () => (_colorTween, ground.Color) = (null, color),
        };
        _colorTween.Play();
    }

    /// <summary>
    /// A missing dot counts like an empty one, so places beyond the rim and holes inside the board
    /// get the same outline. Up means a larger y.
    /// </summary>
    private bool IsOpen(int right, int up) => _board!.GetDot(_x + right, _y + up) is null or { IsEmpty: true };

    private BoardBackgroundSlotComponent FindType()
    {
        if (_dot is null or { IsEmpty: true })
            return BoardBackgroundSlotComponent.Empty;
        var (left, right, top, bottom) = (IsOpen(-1, 0), IsOpen(1, 0), IsOpen(0, 1), IsOpen(0, -1));
        // A lone cell has open places all around and gets Fill, four corners and four straight
        // edges.
        var type = BoardBackgroundSlotComponent.Fill;
        if (top && left)
            type |= BoardBackgroundSlotComponent.TopLeftCorner;
        if (top && right)
            type |= BoardBackgroundSlotComponent.TopRightCorner;
        if (bottom && left)
            type |= BoardBackgroundSlotComponent.BottomLeftCorner;
        if (bottom && right)
            type |= BoardBackgroundSlotComponent.BottomRightCorner;

        // An edge ends where the board goes on around a corner: there it bends outwards.
        var (upLeft, upRight, downLeft, downRight) = (!IsOpen(-1, 1), !IsOpen(1, 1), !IsOpen(-1, -1), !IsOpen(1, -1));
        // With left and upper left filled but the place above open, the left end bends: that gives
        // TopLeftToUp, or TopBoth if the right end does too. If left is open as well, the tile has
        // a corner there and the edge stays straight.
        if (top)
            type |= Edge(upLeft && !left, upRight && !right, BoardBackgroundSlotComponent.Top,
                BoardBackgroundSlotComponent.TopLeftToUp, BoardBackgroundSlotComponent.TopRightToUp, BoardBackgroundSlotComponent.TopBoth);
        if (bottom)
            type |= Edge(downLeft && !left, downRight && !right, BoardBackgroundSlotComponent.Bottom,
                BoardBackgroundSlotComponent.BottomLeftToBottom, BoardBackgroundSlotComponent.BottomRightToBottom, BoardBackgroundSlotComponent.BottomBoth);
        if (right)
            type |= Edge(upRight && !top, downRight && !bottom, BoardBackgroundSlotComponent.Right,
                BoardBackgroundSlotComponent.RightTop, BoardBackgroundSlotComponent.RightBottom, BoardBackgroundSlotComponent.RightBoth);
        if (left)
            type |= Edge(upLeft && !top, downLeft && !bottom, BoardBackgroundSlotComponent.Left,
                BoardBackgroundSlotComponent.LeftTop, BoardBackgroundSlotComponent.LeftBottom, BoardBackgroundSlotComponent.LeftBoth);
        return type;
    }

    private static BoardBackgroundSlotComponent Edge(
        bool bendsFirst, bool bendsSecond, BoardBackgroundSlotComponent straight,
        BoardBackgroundSlotComponent first, BoardBackgroundSlotComponent second, BoardBackgroundSlotComponent both) =>
        (bendsFirst, bendsSecond) switch
        {
            (true, true) => both,
            (true, false) => first,
            (false, true) => second,
            _ => straight,
        };
}
