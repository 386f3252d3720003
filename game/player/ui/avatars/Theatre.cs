using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>All faces of the game in the rows of a theatre, the player's own in the spotlight.</summary>
internal sealed class Theatre : Component
{
    private const float RowHeight = 108;
    private const float BoardHeight = 22;

    /// <summary>Above the first row there is room for a face in the light.</summary>
    private const float Top = 58;

    private const float SecondsToSwing = 0.4f;

    private static readonly PanelStyle Hall = new() { Fill = SKColor.Parse("#22155C"), FillBottom = SKColor.Parse("#4A339C") };
    private static readonly PanelStyle Board = new() { Fill = SKColor.Parse("#7C62D8"), FillBottom = SKColor.Parse("#32217A") };

    private readonly List<TheatreSeat> _seats = [];
    private readonly SceneObject _rows = new("Rows");
    private readonly SceneObject _spotlight;
    private readonly SceneObject _stage;
    private double _nextNod;

    public Theatre()
    {
        _spotlight = new SceneObject("Spotlight", new Drawing(static (painter, bounds) =>
            painter.Cached("Theatre's spotlight", bounds, DrawLight)) { CatchesPointer = false }).Size(330, 330);
        _stage = new SceneObject("Stage") { _spotlight, _rows.Fill() };
    }

    public SceneObject Create() => new SceneObject("Theatre", new Panel(Hall), this) { Look.List("Seats", _stage).Fill() };

    public void Show(List<Item> avatars)
    {
        if (_seats.Count != avatars.Count)
            Build(avatars.Count);
        for (var i = 0; i < avatars.Count; i++)
            _seats[i].Show(avatars[i]);
        Light(_seats.FindIndex(static seat => seat.Avatar!.IsCurrentAvatar()));
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow < _nextNod || _seats.Count == 0)
            return;
        if (_nextNod > 0 && _seats[Random.Shared.Next(_seats.Count)] is { IsUnlocked: true } seat)
            seat.Nod();
        _nextNod = Time.UnscaledNow + 0.6 + (2 * Random.Shared.NextDouble());
    }

    /// <summary>Rows of six and of five take turns. Each sits behind its own board, so the front ones are drawn last.</summary>
    private void Build(int count)
    {
        _rows.DestroyChildren();
        _seats.Clear();
        var row = 0;
        for (var first = 0; first < count; row++)
        {
            var seats = row % 2 == 0 ? 6 : 5;
            var line = new SceneObject("Row").FillTop(RowHeight, Top + (row * RowHeight));
            for (var i = 0; i < Math.Min(seats, count - first); i++)
            {
                var seat = new TheatreSeat();
                var made = seat.Create();
                made.Box.AnchorMin = made.Box.AnchorMax = new Vector2((i + 0.5f + (row % 2 == 0 ? 0 : 0.5f)) / 6, 0);
                made.Box.Pivot = new Vector2(0.5f, 0);
                made.Box.Position = new Vector2(0, BoardHeight - 4);
                _seats.Add(seat);
                line.Add(made);
            }

            line.Add(new SceneObject("Board", new Panel(Board) { CatchesPointer = false }) { new SceneObject("Edge",
                new Panel(SKColor.Parse("#B79BFF")) { CatchesPointer = false }).FillTop(3) }.FillBottom(BoardHeight));
            _rows.Add(line);
            first += seats;
        }

        _stage.Box.Size = _stage.Box.Size with { Y = Top + (row * RowHeight) + 8 };
    }

    private void Light(int seat)
    {
        _spotlight.SetActive(seat >= 0);
        if (seat < 0)
            return;
        var place = _seats[seat].SceneObject;
        var line = place.Parent!;
        var box = _spotlight.Box;
        var (from, to) = (new Vector2(box.AnchorMin.X, box.Position.Y), new Vector2(place.Box.AnchorMin.X, line.Box.OffsetMin.Y + 74));
        var isFirst = box.AnchorMin.Y < 1;
        if (isFirst || !IsRunning)
            Move(to);
        else if (from != to)
            new TweenFloat(share => Move(Vector2.Lerp(from, to, share)), 0, 1) { Creator = this, Time = SecondsToSwing, AnimationCurve = Curves.EaseInOut,
                UnscaledTime = true }.Play();

        void Move(Vector2 at)
        {
            box.AnchorMin = box.AnchorMax = new Vector2(at.X, 1);
            box.Pivot = new Vector2(0.5f, 0.5f);
            box.Position = new Vector2(0, at.Y);
        }
    }

    private static void DrawLight(SKCanvas canvas, SKSize size) => SpecieSlotBehaviour.DrawGlow(canvas, size, SKColor.Parse("#FFE2A0").WithAlpha(0xE0));
}
