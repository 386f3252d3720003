namespace Tarvello;

/// <summary>
/// One value that the device remembers. It is read once and kept. Whoever changes a list or a set in place calls <see cref="Save"/>.
/// </summary>
/// <param name="onChanged">Runs after every change.</param>
public sealed class Setting<T>(string key, T byDefault, Action? onChanged = null)
{
    private T? _value;
    private bool _isRead;

    public T Value
    {
        get
        {
            if (_isRead)
                return _value!;
            _isRead = true;
            return _value = GameplaySettings.Load(key, byDefault) ?? byDefault;
        }
        set
        {
            (_value, _isRead) = (value, true);
            Save();
        }
    }

    public void Save()
    {
        GameplaySettings.Save(Value, key);
        onChanged?.Invoke();
    }
}
