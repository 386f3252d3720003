namespace Tarvello;

/// <summary>One of those who speak to the player.</summary>
public sealed class NpcSetting
{
    public int Id { get; set; }

    /// <summary>The picture of the whole figure.</summary>
    public string NpcSprite { get; set; } = "";

    /// <summary>The picture of the face, for small round places.</summary>
    public string Avatar { get; set; } = "";

    public string NameTag { get; set; } = "";

    /// <summary>Other pictures for single lines, by the line's key.</summary>
    public Dictionary<string, string> Poses { get; set; } = [];
}

/// <summary>The table of all who speak. Stories, golden quests and offers name them by id.</summary>
public sealed class NpcsBehaviour : Component, ISpawnCallbackReceiver
{
    internal List<NpcSetting> _listOfNpcs = GameMaster.ScriptableObjectConfigsManager?.Npcs ?? [];

    private readonly Dictionary<int, NpcSetting> _idToSetting = [];

    public static NpcsBehaviour? Instance { get => field is { IsDestroyed: false } ? field : null; private set; }

    public static SceneObject Create() => new("Characters", new NpcsBehaviour());

    public static string? GetNpcSprite(int id) => Table()?.GetNpcSpriteInternal(id);

    public static string? GetNpcName(int id) => Table()?.GetNpcNameInternal(id);

    public void OnSpawned() => SetInstance();

    public void SetInstance()
    {
        if (Instance == null)
        {
            Instance = this;
            return;
        }

        Log.Error("Tried to instantiate second npcs behaviour.");
        SceneObject.Destroy();
    }

    public NpcSetting? GetSettingById(int id)
    {
        if (_idToSetting.TryGetValue(id, out var known))
            return known;
        if (_listOfNpcs.Find(npc => npc.Id == id) is { } setting)
            return _idToSetting[id] = setting;
        return null;
    }

    public string? GetNpcSpriteInternal(int id) => GetSettingById(id)?.NpcSprite;

    public string? GetNpcNameInternal(int id) => GetSettingById(id) is { } npc ? GameManager.Language.Get(npc.NameTag) : null;

    private static NpcsBehaviour? Table()
    {
        if (Instance == null)
            Log.Error("Instance of npc behaviour is null");
        return Instance;
    }
}
