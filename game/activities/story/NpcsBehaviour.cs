namespace Tarvello;

/// <summary>Those who speak and ask for favours.</summary>
public sealed class NpcsBehaviour
{
    private readonly NpcSetting[] _listOfNpcs = [New(1, "maurice"), New(2, "us"), New(3, "minerva"), New(4, "otto"), New(5, "edda")];

    public static NpcsBehaviour? Instance { get; } = new();

    public NpcSetting? GetSettingById(int id) => Array.Find(_listOfNpcs, npc => npc.Id == id);

    private static NpcSetting New(int id, string name) => new() { Id = id, NpcSprite = "things/npcs/" + name, Avatar = $"things/npcs/{name}-face" };
}

public sealed class NpcSetting
{
    public int Id { get; set; }

    /// <summary>The whole figure.</summary>
    public string NpcSprite { get; set; } = "";

    /// <summary>The face alone, round.</summary>
    public string Avatar { get; set; } = "";
}
