using SkiaSharp;

namespace Tarvello;

/// <summary>One running multiplier in the pendant: a dot of its ring's colour, and the time that is left.</summary>
public sealed class IncomeModifierSlotBehaviour : Component
{
    internal readonly Label _timerLabel = new("", PendantLine.Writing);

    private readonly Panel _dot = new(new PanelStyle { Corners = 5 }) { CatchesPointer = false };
    private int _lastSeconds = -1;

    internal IncomeModyfier? Modifier { get; private set; }

    public static SceneObject Create()
    {
        var slot = new IncomeModifierSlotBehaviour();
        return new SceneObject("Boost", slot)
        {
            new SceneObject("Dot", slot._dot).Size(10, 10).At(Anchor.Left, 8),
            new SceneObject("Time Left", slot._timerLabel).Fill(19, 0, 4, 0),
        }.Hidden();
    }

    public void Show(IncomeModyfier? modifier, SKColor color)
    {
        (Modifier, _lastSeconds) = (modifier, -1);
        _dot.Style = _dot.Style with { Fill = color };
        SceneObject.SetActive(modifier != null);
        UpdateTimer();
    }

    public void UpdateTimer()
    {
        if (Modifier?.SecondsLeft() is not { } seconds || seconds == _lastSeconds)
            return;
        _lastSeconds = seconds;
        _timerLabel.Text = StringFormat.TimeLeft(seconds);
    }

    protected override void OnUpdate() => UpdateTimer();
}
