using System.Collections;

namespace TarvelLogic;

public sealed partial class Event
{
    public const double EVENT_COLLECTABLE_INTERVAL = 3;

    private const double SecondsBetweenLooks = 0.5f;

    private static double _lastReport;

    private Item? _worldCollectableItem;

    /// <summary>What one thing in the world brings.</summary>
    public Item? WorldCollectableItem =>
        _worldCollectableItem ??= Config?.WorldCollectableConfig?.CollectableItem is { } item ? Item.Create(item.Amount, item.TemplateId) : null;

    /// <summary>The thing itself tells the player what he has found. The server hears of it a little later, of one every three seconds.</summary>
    public void CollectWorldItem()
    {
        if (Config?.IsWorldCollectable == true)
            RoutineInvoker.Run(Report(Id));
    }

    private static IEnumerator Report(int eventId)
    {
        // A clock that was set back must not hold the finds for hours.
        while (Math.Abs(Timer.ServerTimestamp() - _lastReport) < EVENT_COLLECTABLE_INTERVAL)
            yield return Wait.Seconds(SecondsBetweenLooks);
        _lastReport = Timer.ServerTimestamp();
        new ReportEventItemCollectionRequest(eventId).Send();
    }
}
