using System.Diagnostics.CodeAnalysis;

namespace OrrisKit.Networking;

/// <summary>Holds a record that is replaced as a whole; nothing to block, nothing to dispose.</summary>
public class DataContainer<T> where T : class
{
    /// <summary>Missing until the first <see cref="Refresh"/>.</summary>
    [AllowNull]
    public T Data { get; private set; } = null!;

    public void Refresh(T newData)
    {
        Data = newData;
        OnDataRefreshed();
    }

    public override string ToString()
    {
        if (Data == null)
            return "null data";
        return GameMaster.Serializer?.Serialize(Data, false)
            ?? throw new InvalidOperationException($"{typeof(T).Name} can't be written: there is no serializer yet.");
    }

    protected virtual void OnDataRefreshed()
    {
    }
}
