namespace TarvelLogic;

/// <summary>A short word to the player. The rules of the game only say it, by the key of its text; the interface shows it.</summary>
public sealed record Alert(string Tag, params object?[] Parameters)
{
    public void Raise() => EventManager.OnAlert.Invoke(this);
}
