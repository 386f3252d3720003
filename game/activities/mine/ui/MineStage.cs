/*
 * Plays the blows on the field and sends what was found flying to its counter. Hit and Bring take
 * their effects from fixed pools that Create has put into the scene, so nothing is built during
 * play. Bring tells a counter what to expect when a find sets off and what has arrived when it
 * lands. Others holds the counters for items besides the mine's element, and they are given out as
 * such items turn up.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>All that moves above the field: blows, and what they bring to light on its way to where it is counted.</summary>
internal sealed class MineStage : Component
{
    /// <summary>
    /// Size of the ring of blows; there are twice as many finds, since one cell can yield several.
    /// </summary>
    private const int MostAtOnce = 6;
    private const float BetweenFinds = 0.1f;

    private readonly Blow[] _blows = [.. Enumerable.Range(0, MostAtOnce).Select(static _ => new Blow { CatchesPointer = false })];
    private readonly Find[] _finds = [.. Enumerable.Range(0, MostAtOnce * 2).Select(static _ => new Find { CatchesPointer = false })];
    private readonly TextAnimation _gain;
    private readonly SceneObject _gainObject;
    private int _nextBlow;

    public MineStage() => _gainObject = Look.FloatingText("Gain", Look.Floating, out _gain);

    /// <summary>Of the mine's own element.</summary>
    public FindCounter Element { get; } = new(isAlwaysThere: true);

    /// <summary>Of whatever else comes up.</summary>
    public FindCounter[] Others { get; } = [new(isAlwaysThere: false), new(isAlwaysThere: false)];

    public SceneObject Create()
    {
        _gain._vectorToMoveUp = new Vector2(0, 46);
        var stage = new SceneObject("Stage", this);
        foreach (var blow in _blows)
            stage.Add(Blow.Create(blow));
        foreach (var find in _finds)
            stage.Add(new SceneObject("Find", find).Fill());
        // Bring writes a point from Box.FromWorld into the position, so it counts from the lower
        // left corner and means the middle of the text.
        stage.Add(_gainObject.Size(200, 60).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f));
        return stage.Fill();
    }

    /// <summary>In the frame of the tap.</summary>
    public void Hit(FieldSlotBehaviour cell, string brokenGround)
    {
        // Goes round the ring: 1, 2, 3, 4, 5, 0, then 1 again. The seventh hit takes back the
        // first blow, whether or not it has ended.
        var blow = _blows[_nextBlow = (_nextBlow + 1) % MostAtOnce];
        // The latest stands before the others.
        blow.SceneObject.MakeLastSibling();
        // On stone the blow lands 8 higher. The last argument is true when no blow is left, so the
        // cell's count has to be up to date before this call.
        blow.Fall(Box.FromWorld(FieldView.MiddleOf(cell)) + new Vector2(0, cell.IsStone ? 8 : 0), cell.Look, brokenGround, cell.BlowsLeft == 0);
        AudioManagerBehaviour.PlayGroundSound();
    }

    public void Bring(FieldSlotBehaviour cell, IReadOnlyList<Item> found)
    {
        var from = Box.FromWorld(FieldView.MiddleOf(cell));
        for (var i = 0; i < found.Count; i++)
        {
            var item = found[i];
            var counter = CounterOf(item.Id);
            // Leaving before Expect means that no counter waits for a find that never flies. Fly
            // has to make IsOver false at once, delay included, or the next round would pick the
            // same find.
            if (Array.Find(_finds, static find => find.IsOver) is not { } find)
                return;
            // Paired with Arrive below, which has to get the same amount, or the counter would not
            // come out even.
            counter.Expect(item.Amount);
            find.Fly(item.Graphic, from, Box.FromWorld(counter.Target), SkiaSharp.SKColor.Parse(cell.Look.ShineColor), i * BetweenFinds, () =>
            {
                counter.Arrive(item.Amount);
                AudioManagerBehaviour.PlayRewardClip();
            });
        }

        // One text for the whole cell, 96 above its middle: finds of 3 and 2 give +5, whatever the
        // items are.
        _gainObject.Box.Position = from + new Vector2(0, 96);
        _gain.Set("+" + StringFormat.FormatCurrency(found.Sum(static item => item.Amount)), false, TextIcon.Unknown);
    }

    /// <summary>
    /// The mine's element has its own counter. Another item goes to the counter that already shows
    /// it, and only a new one takes a counter through Take.
    /// </summary>
    private FindCounter CounterOf(int item) =>
        item == Element.Item ? Element : Array.Find(Others, other => !other.IsFree && other.Item == item) ?? Take(item);

    /// <summary>When both are taken, the older one changes over.</summary>
    private FindCounter Take(int item)
    {
        // The first free one, else the one at index 0, which then shows the new item.
        var counter = Array.Find(Others, static other => other.IsFree) ?? Others[0];
        counter.Show(item);
        return counter;
    }
}
