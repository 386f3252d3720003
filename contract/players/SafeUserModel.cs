namespace TarvelLogic;

/// <summary>What everybody may see of a player. It never holds his save, his devices or his tokens.</summary>
public sealed class SafeUserModel
{
    public string UserId { get; set; } = "";
    public int Avatar { get; set; }

    /// <summary>Shown only while the player is VIP.</summary>
    public int Frame { get; set; }

    public string NickName { get; set; } = "";
    public string Stats { get; set; } = "";
    public string YesterdayStats { get; set; } = "";
    public double LastActive { get; set; }
    public double CreatedAt { get; set; }
    public string GuildId { get; set; } = "";
    public double Experience { get; set; }
    public double DonatedExp { get; set; }
    public double VipValidity { get; set; }
    public int MineFloor { get; set; }
    public List<int>? Enhances { get; set; }
    public double ExtraExperience { get; set; }
}
