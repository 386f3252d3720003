using Newtonsoft.Json;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>A player as the server keeps him. Features add what is theirs; large or shared things get tables of their own.</summary>
internal sealed class Player
{
    /// <summary>What the player sees. Its save and statistics lie in a table of their own and are added when it leaves.</summary>
    public UserModel User { get; init; } = new();

    /// <summary>Total experience, from the newest save or score.</summary>
    public double Experience { get; set; }

    /// <summary>The experience that was reported last, or that of the first save. What is gained counts from here: a save may come before its report.</summary>
    public double? Score { get; set; }

    /// <summary>What he had before a save brought the newest. It may have come with a big bang that is still to be reported, or from elsewhere.</summary>
    public double ExperienceBefore { get; set; }

    /// <summary>When it was reported.</summary>
    public double ScoreTs { get; set; }

    /// <summary>End of the mine that he was in last. The floor that he reached there counts until then.</summary>
    public double MineFinishTs { get; set; }

    public double PotionVideoTs { get; set; }

    /// <summary>See <see cref="Contract.OnceADay.BehindSince"/>, for the daily login.</summary>
    public double ClockBehindSince { get; set; }

    /// <summary>When he last became VIP, and until when he had been before.</summary>
    public double VipSince { get; set; }

    public double VipBefore { get; set; }

    public DailyShare VipGift { get; set; } = new();

    /// <summary>Number of the newest letter that he ever got.</summary>
    public int LastLetter { get; set; }

    [JsonIgnore] public string Id => User.UserId;

    [JsonIgnore] public bool IsBanned => User is { IsBanned: true, IsUnbanned: false };

    /// <summary>Rises with each change of the record.</summary>
    [JsonIgnore] public long Number { get; set; }

    public bool IsVip(double now) => User.VipValidity > now;
}
