using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>The three stars of a goal, each on its own thread. They swing a little, one after the other.</summary>
/// <param name="places">Of each star: its middle from the left, the length of its thread and its size.</param>
internal sealed class HangingStars(params (float X, float Thread, float Size)[] places) : Component
{
    private const float Swing = 3;
    private const float SwingSeconds = 4;
    private const float SecondsToComeDown = 0.6f;

    private readonly Picture[] _stars = [.. places.Select(static _ => new Picture { CatchesPointer = false })];
    private readonly Panel[] _threads = [.. places.Select(static _ => new Panel(Look.Lilac) { CatchesPointer = false })];
    private readonly SceneObject[] _hanging = new SceneObject[places.Length];
    private Pace _pace = new(12);
    private int _lit;
    private float _phase;

    public SceneObject Create()
    {
        var made = new SceneObject("Stars", this);
        foreach (var (index, (x, thread, size)) in places.Index())
        {
            made.Add(_hanging[index] = new SceneObject("Star " + (index + 1))
            {
                new SceneObject("Thread", _threads[index]).Size(2.5f, thread + 8).At(Anchor.Top),
                new SceneObject("Star", _stars[index]).Size(size, size).At(Anchor.Top, 0, -thread),
            }.Size(size, thread + size).At(Anchor.TopLeft, x - (size / 2), 0).PivotAt(0.5f, 1));
        }

        return made;
    }

    /// <param name="lit">So many, from the left.</param>
    /// <param name="row">Rows don't swing in step.</param>
    public void Show(int lit, int row)
    {
        (_lit, _phase) = (lit, row * 0.7f);
        for (var i = 0; i < places.Length; i++)
        {
            _stars[i].Id = i < lit ? "things/quests/star" : "things/quests/star-dark";
            _threads[i].Style = new PanelStyle { Fill = i < lit ? SkiaSharp.SKColor.Parse("#D9B072") : SkiaSharp.SKColor.Parse("#6D57C0") };
        }
    }

    /// <summary>The star that has just been earned comes down on its thread.</summary>
    public void LetDown()
    {
        if (_lit == 0)
            return;
        var star = _hanging[_lit - 1];
        var height = places[_lit - 1].Thread + places[_lit - 1].Size;
        new TweenFloat(at => star.Box.Position = star.Box.Position with { Y = height * (1 - at) }, 0, 1)
        {
            Creator = this, Time = SecondsToComeDown, AnimationCurve = Curves.Spring, UnscaledTime = true, OnFinished = () => star.Box.Position = star.Box.Position with { Y = 0 },
        }.Play();
    }

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        for (var i = 0; i < _hanging.Length; i++)
            _hanging[i].Box.Rotation = Swing * MathF.Sin((float)(Time.UnscaledNow / SwingSeconds * Math.Tau) - _phase - (i * 0.8f));
    }
}
