namespace Tarvello;

public sealed class NpcsBehaviour
{
    public static NpcsBehaviour? Instance { get; } = new();

    public NpcSetting? GetSettingById(int id) => id is >= 1 and <= 5 ? new NpcSetting { Id = id, NpcSprite = new[] { "dodo", "first cell", "owl", "octopus", "mammoth" }[id - 1], Avatar = new[] { "dodo", "first cell", "owl", "octopus", "mammoth" }[id - 1] } : null;
}

public sealed class NpcSetting
{
    public int Id { get; set; }
    public string NpcSprite { get; set; } = "";
    public string Avatar { get; set; } = "";
}
