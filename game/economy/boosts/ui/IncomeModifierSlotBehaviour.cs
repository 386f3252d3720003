/*
 * Shows one boost as a line with a sign and a countdown. The bar hands it a boost through Show, or
 * null to hide it. From then on OnUpdate keeps the time current and, when the boost has ended, has
 * the old ones unregistered.
 */
namespace Tarvello;

/// <summary>One running multiplier in the pendant: the weather that brings it, and the time that is left.</summary>
public sealed class IncomeModifierSlotBehaviour : Component
{
    internal readonly Label _timerLabel = new("", PendantLine.Writing);

    private readonly Picture _sign = new() { CatchesPointer = false };
    /// <summary>
    /// Seconds that the label shows, so that its text is made anew once a second and not with each
    /// frame. Show sets -1 to force it, since another boost may have just as many seconds left.
    /// </summary>
    private int _lastSeconds = -1;

    internal IncomeModyfier? Modifier { get; private set; }

    public static SceneObject Create()
    {
        var slot = new IncomeModifierSlotBehaviour();
        return new SceneObject("Boost", slot)
        {
            new SceneObject("Sign", slot._sign).Size(22, 22).At(Anchor.Left, 4),
            new SceneObject("Time Left", slot._timerLabel).Fill(26, 0, 3, 0),
        }.Hidden();
    }

    public void Show(IncomeModyfier? modifier)
    {
        (Modifier, _lastSeconds) = (modifier, -1);
        _sign.Id = modifier != null && GameManager.Items.TryGetTemplateById(modifier.ItemId) is { } item ? item.Graphic + " sign" : "";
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

    protected override void OnUpdate()
    {
        UpdateTimer();
        // While nobody earns, nobody else notices that its time is up.
        if (Modifier?.IsEnded() == true)
            GameManager.DynamicIncomeModyfiers.UnregisterOldModyfiers(true);
    }
}
