/*
 * Draws twenty cells that sink from given places into fixed beds, breathe there, and leap upwards
 * when they are woken. Show sets the starting places and turns the clock back, OnUpdate advances
 * it, raises Landed and asks for new pictures, and Draw works out each cell from the age alone.
 * Wake has to follow Show, which clears the moment of waking.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The cells sink to the ground and fall asleep. They breathe, each in its own time.</summary>
internal sealed class SleepingCells : Graphic
{
    public const float SecondsToWake = 0.5f;

    private const float SecondsToSink = 0.9f;
    private const float Jump = 1500;
    private const float Size = 1.2f;

    /// <summary>From the rectangle's upper left corner, those behind first.</summary>
    private static readonly (float X, float Y, int Colour, float Lean)[] Beds =
    [
        (191, 53, 1, 8), (278, 42, 3, 8), (362, 43, 4, -4), (439, 40, 5, 6), (525, 43, 2, 0),
        (117, 105, 3, -20), (206, 104, 4, 9), (281, 93, 5, -4), (361, 88, 2, 0), (436, 90, 1, -10), (516, 98, 4, 4), (600, 104, 3, 0),
        (76, 156, 5, 8), (157, 155, 2, 0), (243, 154, 4, -8), (321, 145, 1, 14), (395, 144, 3, 8), (476, 155, 5, -4), (561, 150, 2, 0), (640, 166, 1, 8),
    ];

    private readonly Vector2[] _from = new Vector2[Beds.Length];
    private readonly CellPicture[] _asleep = [.. Beds.Select(static bed => CellPicture.Of(Cells.PictureOf(bed.Colour, CellFace.Asleep)))];
    private readonly CellPicture[] _awake = [.. Beds.Select(static bed => CellPicture.Of(Cells.PictureOf(bed.Colour)))];
    private Pace _breath = new(20);
    private float _age;
    private float? _awoke;

    public SleepingCells() => CatchesPointer = false;

    /// <summary>They lie down.</summary>
    public event Action? Landed;

    public void Show(IReadOnlyList<(Vector2 Place, int Colour)> from)
    {
        (_age, _awoke) = (0, null);
        // Any number of places will do: with 10, cells 0 and 1 both start from the first, and with
        // 40 every second place is used. With none, the cells start in their beds.
        for (var i = 0; i < _from.Length; i++)
            _from[i] = from.Count == 0 ? new Vector2(Beds[i].X, Beds[i].Y) : Box.ToDrawing(from[i * from.Count / _from.Length].Place);
        MarkDirty();
    }

    /// <summary>
    /// Each cell waits 0.1 seconds and 0.008 more for each one before it, so the last leaves after
    /// 0.252. Then it rises by 3000 times the square of the seconds.
    /// </summary>
    public void Wake() => _awoke = _age;

    protected override void OnUpdate()
    {
        var before = _age;
        _age += Time.UnscaledDelta;
        // Comparing the ages before and after raises Landed once for each Show, however long the
        // frame was.
        if (before < SecondsToSink && _age >= SecondsToSink)
            Landed?.Invoke();
        // Testing the earlier age gives the frame of landing its picture too. After that, sleepers
        // are redrawn only at the pace of their breath.
        if (before < SecondsToSink || _awoke != null || _breath.IsDue())
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var way = Math.Min(1, _age / SecondsToSink);
        // Squared, they start slowly: after half the time they have gone a quarter of the way.
        way *= way;
        for (var i = 0; i < Beds.Length; i++)
        {
            var (x, y, _, lean) = Beds[i];
            var place = Vector2.Lerp(_from[i], new Vector2(x, y), way);
            var breath = Size + (way < 1 ? 0 : 0.03f * MathF.Sin((_age * (1.5f + (i % 5 * 0.16f))) + i));
            // They crouch, and are off.
            var jump = Math.Max(0, _age - (_awoke ?? _age) - 0.1f - (0.008f * i));
            (way < 1 || _awoke != null ? _awake : _asleep)[i].Draw(painter, place.X, place.Y - (Jump * jump * 2), breath, lean * Math.Clamp((way * 4) - 3, 0, 1));
        }
    }
}
