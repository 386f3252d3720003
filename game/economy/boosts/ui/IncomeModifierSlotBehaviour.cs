using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One running multiplier with the time that it has left.</summary>
public sealed class IncomeModifierSlotBehaviour : Component
{
    internal readonly Label _timerLabel = new("", Look.Tiny with { Size = 16, Color = SKColor.Parse("#FFE9B0") });
    internal readonly Picture _icon = new() { CatchesPointer = false };
    internal readonly CanvasGroup _canvasGroup = new() { Alpha = 0 };

    private IncomeModyfier? _incomeModifier;
    private int _lastSeconds = -1;
    private bool _isDeactivated;

    public static SceneObject Create()
    {
        var slot = new IncomeModifierSlotBehaviour();
        return new SceneObject("Boost", new Panel(Look.Plaque) { CatchesPointer = false }, slot._canvasGroup, slot)
        {
            new SceneObject("Icon", slot._icon).Size(44, 44).At(Anchor.Top, 0, -6),
            new SceneObject("Time Left", slot._timerLabel).FillBottom(22, 3, 4, 4),
        }.Size(82, 76).Hidden();
    }

    /// <summary>Also brings back a slot that had begun to fade away.</summary>
    public void Show(IncomeModyfier modifier)
    {
        if (!SceneObject.IsActiveSelf)
            _canvasGroup.Alpha = 0;
        Setup(modifier);
        SetupIcon();
        SceneObject.SetActive(true);
        _isDeactivated = false;
        AnimateIn();
    }

    public void Setup(IncomeModyfier? modifier)
    {
        _incomeModifier = modifier;
        _lastSeconds = -1;
    }

    public void SetupIcon() =>
        _icon.Id = _incomeModifier == null ? "" : GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(_incomeModifier.ItemId) ?? "";

    public void AnimateIn() => this.Fade(_canvasGroup, true);

    public void Deactivate()
    {
        _isDeactivated = true;
        this.Fade(_canvasGroup, false, then: SceneObject.Deactivate);
    }

    public void UpdateTimer()
    {
        if (_isDeactivated)
            return;
        if (_incomeModifier == null)
        {
            _timerLabel.Text = "";
            return;
        }

        var seconds = _incomeModifier.SecondsLeft();
        if (seconds <= 0)
            Deactivate();
        else if (seconds != _lastSeconds)
            _timerLabel.Text = StringFormat.Duration(_lastSeconds = seconds);
    }

    protected override void OnUpdate() => UpdateTimer();
}
