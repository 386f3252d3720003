namespace Tarvello;

/// <summary>Lets something that hangs swing gently around its upper end.</summary>
internal sealed class Sway(float degrees, double seconds) : Component
{
    private Pace _pace = new(12);

    protected override void OnUpdate()
    {
        if (_pace.IsDue())
            Box.Rotation = degrees * MathF.Sin((float)(Time.UnscaledNow / seconds % 1 * Math.Tau));
    }
}
