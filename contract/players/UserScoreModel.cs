namespace TarvelLogic;

/// <summary>A player's place in a ranking.</summary>
public sealed class UserScoreModel
{
    public string UserId { get; set; } = "";
    public string NickName { get; set; } = "";
    public int Avatar { get; set; }

    /// <summary>Shown only while the player is VIP.</summary>
    public int Frame { get; set; }

    public double Experience { get; set; }

    /// <summary>From 1.</summary>
    public int Rank { get; set; }

    public double Score { get; set; }
    public double VipValidity { get; set; }
    public double ExtraExperience { get; set; }
}
