namespace Tarvello;

/// <summary>The game's models without start-up, server and screens, as samples, tests and benchmarks need them.</summary>
internal static class GameModels
{
    /// <param name="save">None is a new game.</param>
    public static void Install(ScriptableObjectConfigsManager authored, GameSave? save = null)
    {
        foreach (var feature in Features.All)
            feature.Load(authored);
        GameManager.ReInitialize(save ?? GameMaster.Serializer.Deserialize<GameSave>(GameContent.DefaultGameData));
    }
}
