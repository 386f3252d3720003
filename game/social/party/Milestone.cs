namespace TarvelLogic;

/// <summary>A score that earns something once it is reached.</summary>
public abstract class Milestone(MilestoneModel? model) : DataObject<MilestoneModel>(model)
{
    public int Id => Data.Id;

    public double RequiredScore => Data.RequiredScore;

    public BackendReward Reward => new(Data.Reward);

    public abstract bool IsClaimed { get; }

    /// <param name="onFinish">Called at once; what the server says comes with <see cref="EventManager.GuildPartyMilestoneClaimsStateChanged"/>.</param>
    public abstract void ClaimReward(Action? onFinish);

    public abstract bool GetIsAbleToBeClaimed();

    /// <summary>Otherwise a tap on what is reached says what is missing.</summary>
    public virtual bool HasHelped => true;

    /// <summary>1 is reached; it goes on above.</summary>
    public abstract float GetProgress();

    public abstract double GetCurrentScore();
}

/// <summary>Each member who has helped claims it for himself.</summary>
public sealed class GuildPartyMilestone(MilestoneModel? model) : Milestone(model)
{
    public override bool IsClaimed => Party.IsMilestoneClaimed(Id);

    public override bool HasHelped => Party.IsAnyIngredientInsertedByUser;

    private static GuildParty Party => GameManager.Backend.GuildParty;

    public override void ClaimReward(Action? onFinish)
    {
        // What a claim counts for is booked with its answer, see GuildParty.TakeClaim.
        if (HasHelped)
            Party.ClaimMilestone(Id, null);
        else
            AlertManager.Show(Party.IsActive ? "ALERT_GUILD_PARTY_MILESTONE_1_POINT_REQ" : "GUILD_PARTY_OVER_WITHOUT_YOU");
        onFinish?.Invoke();
    }

    public override bool GetIsAbleToBeClaimed() => !IsClaimed && GetCurrentScore() >= RequiredScore;

    public override float GetProgress() => RequiredScore < 0.01 ? 0 : (float)(GetCurrentScore() / RequiredScore);

    public override double GetCurrentScore() => Party.GuildPartyScore;
}
