using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Leads all that goes into a recipe to its vessel. It is lit up to the first thing that is missing.</summary>
internal sealed class CraftPipe : Graphic
{
    private const float SecondsOfFlow = 0.4f;

    private float _lit;
    private float _flow = -1;
    private CraftVessel.Liquid _liquid;

    /// <param name="lit">The share of its length.</param>
    public void Show(float lit, CraftVessel.Liquid liquid)
    {
        Set(ref _lit, lit);
        Set(ref _liquid, liquid);
    }

    /// <summary>Light runs through it into the vessel.</summary>
    public void Flow(Action onArrived) => new TweenFloat(at => Set(ref _flow, at), 0, 1)
    {
        Creator = this, Time = SecondsOfFlow, UnscaledTime = true, OnFinished = () =>
        {
            Set(ref _flow, -1);
            onArrived();
        },
    }.Play();

    protected override void OnDisable()
    {
        base.OnDisable();
        _flow = -1;
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Fill(bounds, SKColor.Parse("#1B1049"));
        var (light, dark) = CraftVessel.ColorsOf(_liquid);
        var inside = SKRect.Inflate(bounds, 0, -bounds.Height * 0.22f);
        if (_lit > 0)
        {
            var lit = inside with { Right = inside.Left + (inside.Width * _lit) };
            painter.Fill(lit, dark);
            painter.Fill(lit with { Bottom = lit.Top + (lit.Height * 0.45f) }, light);
        }

        if (_flow < 0)
            return;
        var head = bounds.Left + (bounds.Width * _flow);
        painter.Spark(new SKRect(head - 60, bounds.MidY - 22, head + 60, bounds.MidY + 22), SKColor.Parse("#FFF0B0"));
    }
}
