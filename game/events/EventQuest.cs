/*
 * Works out whether a quest is unlocked, finished and claimed, and asks the server for its reward.
 * EventQuest checks ids against the claimed quests of the event, while EventQuestRequirement
 * compares required with reached amounts, which EventQuestRule.Of pairs up from the model and the
 * progress. Both look the progress up by event id at each read, so they follow a refresh without
 * being made anew. Claims share one flag on NewEvents, so one runs at a time.
 */
using System.Text;

namespace TarvelLogic;

/// <summary>A quest as one event offers it.</summary>
public sealed class EventQuest(int eventId, EventQuestModel? model) : DataObject<EventQuestModel>(model)
{
    /// <summary>
    /// A little under 1, so that a tiny shortfall still passes. With a single counter, 9999 of
    /// 10000 gives 0.9999, which isn't greater than this, so the quest stays open.
    /// </summary>
    private const float Done = 0.9999f;

    private Event? _event;

    public int Id => Data.Id;

    /// <summary>
    /// A disposed event is looked up again, so a quest never hands out one that was replaced.
    /// </summary>
    public Event? Event => _event is { IsDisposed: false } ? _event : _event = GameManager.Backend.NewEvents.GetEventById(eventId);

    public EventQuestRequirement Requirement => field ??= new EventQuestRequirement(eventId, Data.Requirement);

    public BackendReward? Reward => Event?.GetQuestReward(Id);

    public bool IsClaimed => Progress?.ClaimedQuests.Contains(Id) == true;

    /// <summary>
    /// An id of 0 or less means that no other quest is needed. Otherwise that quest must be
    /// claimed; having finished it isn't enough.
    /// </summary>
    public bool IsUnlocked => Data.RequiredEventQuest <= 0 || Progress?.ClaimedQuests.Contains(Data.RequiredEventQuest) == true;

    /// <summary>The places that it sends to are open. Whoever has begun goes on.</summary>
    public bool IsWithinReach => GameManager.Player.GetCurrentLevel() >= Requirement.RequiredLevel || Requirement.GetProgress() > 0;

    private EventProgress? Progress => Events.EventsProgress.GetById(eventId);

    private static NewEvents Events => GameManager.Backend.NewEvents;

    public bool IsAbleToBeClaimed() => IsUnlocked && !IsClaimed && Requirement.GetProgress() > Done;

    /// <summary>The answer brings the reward, and the quest as claimed.</summary>
    public async void Claim()
    {
        if (!IsUnlocked || IsClaimed || Events.IsClaimingQuest)
            return;
        // Held in a local because the property goes through GameManager.Backend each time: the
        // flag must be cleared on the very object on which it was set, even if the backend changed
        // during the wait.
        var events = Events;
        events.IsClaimingQuest = true;
        RequestResponse? reply;
        try
        {
            using (InputBlocker.While())
                reply = await new ClaimEventQuestRequest(Id, eventId).AskAsync();
        }
        finally
        {
            // Also reached when the call throws; a flag left set would block the claims of all
            // quests, not just this one.
            events.IsClaimingQuest = false;
        }

        // The pattern fails on null too, so no reply at all shows the same alert as a refusal.
        if (reply is not { Status: ResponseStatus.Ok })
            AlertManager.Show("ALERT_COULDNT_CLAIM_QUEST");
    }
}

public sealed class EventQuestRequirement(int eventId, EventQuestRequirementModel? model) : DataObject<EventQuestRequirementModel>(model)
{
    public const string REQ_MET_COLOR_FORMAT = "<color=#113031FF>{0}</color>";
    public const string REQ_NOT_MET_COLOR_FORMAT = "<color=#79212BFF>{0}</color>";

    public EventQuestRequirementModel? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(eventId)?.QuestsProgress;

    /// <summary>What is reached of all that is asked for.</summary>
    public double Value => Counters.Sum(static counter => counter.Reached);

    public double ReqValue => Counters.Sum(static counter => counter.Required);

    /// <summary>Before it the mine, the soul or the guilds are closed.</summary>
    public int RequiredLevel
    {
        get
        {
            var config = GameManager.Backend.NetworkConfiguration;
            // The highest level among the things asked for, or 0 if none of them is tied to a
            // level. A quest for stamina from level 10 and guild donations from level 20 needs 20.
            return Math.Max(
                Data is { UsedStamina: > 0 } or { CollectedStaminaPots: > 0 } ? config.HellMineUnlockLevel : 0,
                Math.Max(
                    Data is { EnhanceTries: > 0 } or { CraftedEnhanceStones: > 0 } ? config.SoulOfTheGodRequiredLevel : 0,
                    Data is { DonateGuild: > 0 } or { CollectedPartyPoints: > 0 } or { ClaimedPartyMilestones: > 0 } ? config.GuildsUnlockLevelV2 : 0));
        }
    }

    /// <summary>How many things it asks for.</summary>
    public int NumberOfParts => Counters.Count();

    /// <summary>
    /// Paired up anew at each read, so the values are current; read it once where several results
    /// must agree.
    /// </summary>
    private IEnumerable<(string Tag, double Required, double Reached)> Counters => EventQuestRule.Of(Data, Progress);

    /// <summary>1 is done.</summary>
    public float GetProgress()
    {
        var counters = Counters.ToList();
        // Each counter weighs the same and is cut off at 1, so a surplus in one can't make up for
        // another: 5 of 10 and 300 of 100 give 0.5 and 1, together 0.75. An empty list is kept out
        // because Average throws on it.
        if (counters.Count > 0)
            return counters.Average(static counter => (float)Math.Clamp(counter.Reached / counter.Required, 0, 1));
        Log.Error("NO REQUIREMENT GIVEN IN QUEST REQUIREMENT!!!!!");
        return 0;
    }

    /// <summary>One line for each thing that it asks for.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        // The colour goes by the exact amounts, while the number shown is rounded.
        foreach (var (tag, required, reached) in Counters)
            text.AppendFormat(null, reached >= required ? REQ_MET_COLOR_FORMAT : REQ_NOT_MET_COLOR_FORMAT, GameManager.Language.Get(tag, StringFormat.Grouped(Math.Round(required)))).Append('\n');
        return text.ToString();
    }
}
