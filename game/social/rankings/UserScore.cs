namespace TarvelLogic;

/// <summary>A player's place in a ranking. Lists that the game makes itself are sorted by this order and numbered afterwards.</summary>
public sealed class UserScore(UserScoreModel? model) : DataObject<UserScoreModel>(model), IComparable<UserScore>
{
    public string UserId => Data.UserId;

    /// <summary>As it is shown.</summary>
    public string NickName => ShownName.Of(Data.NickName);

    public int Avatar => Data.Avatar;

    public double Experience => Data.Experience;

    /// <summary>From 1; 0 before the list is numbered.</summary>
    public int Rank { get => Data.Rank; set => Data.Rank = value; }

    public double Score => Data.Score;

    public double VipValidity => Data.VipValidity;

    public double ExtraExperience => Data.ExtraExperience;

    public int GetCurrentLevel() => PlayersMath.GetCurrentLevel(Experience);

    public bool IsVip() => VipValidity > Timer.ServerTimestamp();

    /// <summary>0 is no frame.</summary>
    public int GetFrame() => IsVip() ? Data.Frame : 0;

    public int CompareTo(UserScore? other)
    {
        if (other == null)
            return -1;
        var order = other.Rank.CompareTo(Rank);
        if (order == 0)
            order = other.Score.CompareTo(Score);
        if (order == 0)
            order = other.Experience.CompareTo(Experience);
        return order != 0 ? order : string.CompareOrdinal(other.UserId, UserId);
    }
}
