namespace Tarvello;

/// <summary>What happens on a click: listeners in the order in which they were added. It can be handed on as a whole.</summary>
public sealed class ClickEvent
{
    private Action? _listeners;

    public void AddListener(Action listener) => _listeners += listener;

    public void RemoveAllListeners() => _listeners = null;

    public void Invoke() => _listeners?.Invoke();
}
