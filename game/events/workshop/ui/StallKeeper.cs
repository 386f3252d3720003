/*
 * Animates a standing picture by the unscaled clock: at each due beat it sets the scale for a
 * breath and picks the open-eyed or the blinking image.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>Sits behind his counter, breathes, and blinks now and then.</summary>
internal sealed class StallKeeper : Component
{
    private const string Awake = "things/npcs/otto";
    private const string Blinking = "things/npcs/otto-blink";
    private const float Breath = 0.01f;
    private const double SecondsOfBreath = 3;
    private const double SecondsOfBlink = 0.14;
    private const double SecondsBetweenBlinks = 4.3;

    private readonly StandingPicture _picture = new() { Id = Awake, CatchesPointer = false };
    private Pace _pace = new(12);

    public SceneObject Create(float width, float height) => new SceneObject("Otto", this, _picture).Size(width, height).PivotAt(0.5f, 0);

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        // A breath at 0.75 s is a quarter through, so the sine is 1 and the scale 0.995 by 1.01:
        // he narrows as he rises.
        var breath = Breath * MathF.Sin((float)(Time.UnscaledNow / SecondsOfBreath % 1 * Math.Tau));
        Box.Scale = new Vector2(1 - (breath / 2), 1 + breath);
        _picture.Id = Time.UnscaledNow % SecondsBetweenBlinks < SecondsOfBlink ? Blinking : Awake;
    }
}
