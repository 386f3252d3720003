using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>What events of any kind have: their calendar, their quests, things that lie about in the world, and gifts to a guild's party.</summary>
internal sealed class EventBasics(Events events, GuildParties parties, ItemCatalogue items, SharedContent content) : IFeature
{
    /// <summary>Somebody may play on two devices, and clocks differ.</summary>
    private const int SpareFinds = 3;

    /// <summary>The game gives one every six hours.</summary>
    private const int ExperiencePotionsPerDay = 4;

    private readonly Lazy<Dictionary<int, EventQuestModel>> _quests = new(() => content.List<EventQuestModel>("event_quests").ToDictionary(static quest => quest.Id));

    public IEnumerable<SchemaStep> Schema => Events.Schema;

    public void Map(Api api)
    {
        api.Fill(Carry.EventsCalendar, (call, envelope) => envelope.EventsCalendar = EventCalendar.At(events.All, call.Now));
        api.Fill(Carry.EventsProgress, (call, envelope) => envelope.EventProgress = events.ProgressOf(call));
        api.OnVisit(SendCalendar);
        api.Get("users/newEvents/claimEventQuest", events.Action(EventModelType.Unknown, ClaimQuest, Events.SecondsForWhatWasReached));
        api.Get("users/newEvents/collectWorldItem", events.Action(EventModelType.Unknown, Collect, Events.SecondsForWhatWasReached));
        api.Get("users/eventsProgress/claimGuildPartyMilestone", AddToParty);
        api.Get("users/eventsProgress/expPotCollected", CountPotion);
    }

    /// <summary>A game may be open for weeks without logging in anew.</summary>
    private static void SendCalendar(Call call)
    {
        var today = (long)Math.Floor(call.Now / OnceADay.Day);
        if (call.Connection.Value<long?>("select day from event_calendars where user = $1", call.Player.Id) == today)
            return;
        call.Connection.Run("replace into event_calendars values ($1, $2)", call.Player.Id, today);
        call.Carry(Carry.EventsCalendar | Carry.EventsProgress);
    }

    private Reply ClaimQuest(EventVisit visit)
    {
        var id = visit.Call.Fields.Whole("questId");
        var offered = visit.Config is { IsQuestCollectable: true, EventQuestsBackendConfig: { } all } ? all.Quests.Find(quest => quest.Quest == id) : null;
        if (offered == null || _quests.Value.GetValueOrDefault(id) is not { Requirement: { } required } quest)
            throw Refusal.NotFound("The event has no such quest.");
        var claimed = visit.Progress.ClaimedQuests ??= [];
        if (claimed.Contains(id))
            throw Refuse("The quest is claimed already.");
        if (quest.RequiredEventQuest > 0 && !claimed.Contains(quest.RequiredEventQuest))
            throw Refuse("Another quest comes first.");
        if (visit.Progress.QuestsProgress is not { } reached || !EventQuestRule.IsMet(required, reached))
            throw Refuse("The quest is not done.");
        claimed.Add(id);
        return new Reply(Reward: visit.Grant(offered.Reward?.Items ?? []));
    }

    /// <summary>As many as can have lain about since the run began. Those of a device without a connection come late and all at once.</summary>
    private Reply Collect(EventVisit visit)
    {
        if (visit.Config is not { IsWorldCollectable: true, WorldCollectableConfig: { CollectableItem: { } item } config })
            throw Refusal.NotFound("Nothing lies about for this event.");
        var found = visit.Notes.GetValueOrDefault("found in all");
        var seconds = Math.Min(visit.Call.Now, visit.Run.EndTs) - visit.Run.StartTs;
        if (found > seconds / Math.Max(1, config.WorldCollectableSpawnTimeDuration) + SpareFinds)
            throw Refuse("So many can't lie about.");
        visit.Notes["found in all"] = found + 1;
        var reward = visit.Grant(item);
        // The player has seen it when he found it. Only what the game itself keeps has to come along.
        return new Reply(Reward: items.Find(item.TemplateId) is { IsServerItem: true } ? null : reward);
    }

    /// <summary>The claim of the milestone itself is another call, which may come later.</summary>
    private Reply AddToParty(Call call)
    {
        var milestone = parties.Reached(call, call.Fields.Whole("milestoneId")).Id;
        var isGiven = false;
        // Only the first event that adds something to parties does.
        var added = events.Additions(call, $"party {milestone}", config =>
        {
            if (isGiven || config is not { IsGuildPartyMilestoneRewardsActive: true, EventGuildPartyMilestonesConfig.Rewards: var rewards })
                return null;
            isGiven = true;
            return rewards.ElementAtOrDefault(milestone - 1)?.Items;
        }).Select(static item => KeyValuePair.Create(item.TemplateId, item.Amount)).ToList();
        return added.Count == 0 ? new Reply() : new Reply(Carry: Carry.User, Reward: items.Grant(call.Player, added, call.Now));
    }

    /// <summary>The potion itself is in the player's save. Who tells of more than there are has found no more.</summary>
    private static Reply CountPotion(Call call)
    {
        var today = OnceADay.BeginOf(call.Now);
        if (EventCounters.Between(call, today, today + OnceADay.Day).CollectedExpPots < ExperiencePotionsPerDay)
            call.Count(EventCounter.CollectedExpPots);
        return new Reply();
    }

    private static Refusal Refuse(string reason) => Refusal.Conflict(reason).With(Carry.EventsProgress);
}
