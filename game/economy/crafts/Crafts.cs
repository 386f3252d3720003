namespace TarvelLogic;

/// <summary>The recipe book.</summary>
public sealed class Crafts
{
    public void Initialize(GameSave save)
    {
        if (save.Crafts == null)
            Log.Info("Skipping crafts initialization, there are no crafts");
    }
}
