/*
 * Plays short effects over the board: flying pictures, rockets and rings. Fly, Rocket and Ring
 * turn their places into drawing coordinates at once and store a drawing function with its length
 * as an Act. OnUpdate ages the acts and drops those that are over, and Draw calls the rest with
 * their progress from 0 to 1.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>What flies and flashes over the board for a moment, all of it in one picture.</summary>
internal sealed class BoardShow : Graphic
{
    private readonly List<Act> _acts = [];

    public BoardShow() => CatchesPointer = false;

    /// <summary>A collected thing on its way to where it counts.</summary>
    public void Fly(string picture, Vector2 from, Vector2 to)
    {
        var (thing, start, end) = (CellPicture.Of(picture), Box.ToDrawing(from), Box.ToDrawing(to));
        // Pulls the path 40 below the start and 30 % of the way across, so the thing dips before
        // it heads for its goal.
        var bend = new Vector2((start.X * 0.7f) + (end.X * 0.3f), start.Y + 40);
        Add(0.42f + (0.1f * Luck.Dice.NextSingle()), (painter, way) =>
        {
            // Squaring makes it start slowly and speed up; the nested Lerps then follow a
            // quadratic curve from start over bend to end.
            way *= way;
            var place = Vector2.Lerp(Vector2.Lerp(start, bend, way), Vector2.Lerp(bend, end, way), way);
            thing.Draw(painter, place.X, place.Y, 0.9f - (0.35f * way));
        });
    }

    /// <summary>It shoots away along its line, and a beam stays behind for a moment.</summary>
    public void Rocket(string picture, Vector2 from, Vector2 way)
    {
        var (thing, start) = (CellPicture.Of(picture), Box.ToDrawing(from));
        // Drawing counts y downwards, the caller upwards.
        way.Y = -way.Y;
        Add(0.34f, (painter, at) =>
        {
            // The beam grows both ways from the start, by the full length of way on either side at
            // the end.
            var (back, ahead) = (start - (way * at), start + (way * at));
            painter.Line(back.X, back.Y, ahead.X, ahead.Y, Look.Gold.WithAlpha((byte)(0xB0 * (1 - at))), 46 * (1 - at));
            painter.Line(back.X, back.Y, ahead.X, ahead.Y, SKColors.White.WithAlpha((byte)(0xFF * (1 - at))), 18 * (1 - at));
            thing.Draw(painter, ahead.X, ahead.Y);
        });
    }

    public void Ring(Vector2 around, float radius)
    {
        var middle = Box.ToDrawing(around);
        Add(0.34f, (painter, at) =>
        {
            // Grows fast and then slows: at half the time the ring has 75 % of its radius.
            var reach = radius * (1 - ((1 - at) * (1 - at)));
            painter.Circle(middle.X, middle.Y, reach, SKColor.Parse("#FFE9B0").WithAlpha((byte)(0x70 * (1 - at))));
            painter.Circle(middle.X, middle.Y, reach, SKColors.White.WithAlpha((byte)(0xFF * (1 - at))), 2 + (16 * (1 - at)));
        });
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _acts.Clear();
    }

    protected override void OnUpdate()
    {
        if (_acts.Count == 0)
            return;
        // Runs backwards, so removing an act does not skip the next.
        for (var i = _acts.Count - 1; i >= 0; i--)
        {
            var act = _acts[i];
            act.Age += Time.Delta;
            if (act.Age >= act.Seconds)
                _acts.RemoveAt(i);
        }

        // Also needed when the last act has just gone, or its final picture would stay.
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        foreach (var act in _acts)
            act.Play(painter, act.Age / act.Seconds);
    }

    /// <param name="play">Draws it, given how far it has come.</param>
    private void Add(float seconds, Action<Painter, float> play)
    {
        // While this is not running, acts would not age but pile up, so they are dropped.
        if (IsRunning)
            _acts.Add(new Act(seconds, play));
    }

    private sealed record Act(float Seconds, Action<Painter, float> Play)
    {
        public float Age { get; set; }
    }
}
