namespace TarvelLogic;

/// <summary>Decides when which gift comes.</summary>
public sealed class GiftsManager
{
    public void Initialize(GameSave save) { }

    public void Update() { }

    public void UpdateModels(List<Gift>? models) { }
}
