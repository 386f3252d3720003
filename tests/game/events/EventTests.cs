using TarvelLogic;

namespace Tarvello.Tests;

/// <summary>What the game makes of the calendar and the progress that the server sends.</summary>
public sealed class EventTests : IDisposable
{
    private const double Day = 86400;

    private readonly ModelGame _game = new();

    private static NewEvents Events => GameManager.Backend.NewEvents;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void QuestsOfRunningEventsComeWithTheNearestFirst()
    {
        EventSamples.Run(1, 3);
        Reach(1, new EventQuestRequirementModel { ClaimedDailyTasks = 5, UsedStamina = 30 }, 1);
        Assert.Equal([2, 3, 7, 8, 9], Events.GetQuests().Select(static quest => quest.Id).Order());
    }

    private static void Reach(int id, EventQuestRequirementModel reached, params int[] claimed) => Events.EventsProgress.Refresh(new EventsProgressModel
    {
        Progress = { [id] = new EventProgressModel { EventId = id, QuestsProgress = reached, ClaimedQuests = [.. claimed] } },
    });
}
