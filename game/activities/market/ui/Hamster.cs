using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>
/// The hamster leans out of its stall and keeps the next goods in its cheeks: they are as full as the wait is over. When all is sold it
/// sleeps.
/// </summary>
internal sealed class Hamster : Component
{
    private const string Folder = "things/keepers/hamster-";

    /// <summary>Pictures from flat to full cheeks.</summary>
    private const int Steps = 5;

    private const double SecondsToBlink = 0.13;
    private const double LeastBetween = 3;
    private const double MostBetween = 7;

    private readonly PaintedThing _body = new() { CatchesPointer = false };
    private readonly PaintedThing _lids = new() { CatchesPointer = false };
    private Liveliness _pace = new(15);
    private double _nextBlink;
    private float _full;

    /// <summary>In window units: where goods come from.</summary>
    public Vector2 Cheeks => Box.WorldPosition + new Vector2(0, 126);

    /// <summary>The share of the wait that is over.</summary>
    public float Full
    {
        set
        {
            _full = value;
            _body.Id = Folder + (int)MathF.Round(Math.Clamp(value, 0, 1) * (Steps - 1));
        }
    }

    public bool IsAsleep
    {
        get;
        set
        {
            field = value;
            _lids.SceneObject.SetActive(value);
        }
    }

    /// <summary>Its zero is the counter.</summary>
    public SceneObject Create()
    {
        _lids.Id = Folder + "lids";
        return new SceneObject("Keeper", this)
        {
            new SceneObject("Hamster", _body).Size(2, 2).At(Anchor.Center),
            new SceneObject("Lids", _lids).Size(2, 2).At(Anchor.Center).Hidden(),
        }.Size(2, 2);
    }

    /// <summary>Everything comes out at once.</summary>
    public void GiveAll()
    {
        var from = _full;
        if (IsRunning)
            new TweenFloat(at => Full = at, 1, from) { Creator = this, Time = 0.25f, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    protected override void OnEnable()
    {
        _pace.Begin();
        _nextBlink = Time.UnscaledNow + LeastBetween;
    }

    protected override void OnUpdate()
    {
        if (IsAsleep || !_pace.IsDue(out _))
            return;
        var now = Time.UnscaledNow;
        _lids.SceneObject.ChangeActive(now >= _nextBlink && now < _nextBlink + SecondsToBlink);
        if (now >= _nextBlink + SecondsToBlink)
            _nextBlink = now + LeastBetween + ((MostBetween - LeastBetween) * (now * 0.618 % 1));
    }
}
