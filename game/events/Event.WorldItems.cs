using System.Collections;

namespace TarvelLogic;

public sealed partial class Event
{
    public const double EVENT_COLLECTABLE_INTERVAL = 3;

    private const double SecondsBetweenLooks = 0.5f;

    private const string FindsKey = "event_finds";

    private static double _lastReport;

    private Item? _worldCollectableItem;

    /// <summary>The next thing comes after a rest, however often the game is started meanwhile.</summary>
    public bool IsWorldItemDue =>
        Config is { IsWorldCollectable: true, WorldCollectableConfig: { } config }
        && (!Finds.TryGetValue(Id, out var found) || RestRule.SecondsLeft(found, config.WorldCollectableSpawnTimeDuration, Timer.ServerTimestamp()) == 0);

    /// <summary>Server time at which the last thing of each event was found.</summary>
    private static Dictionary<int, double> Finds => GameManager.PlayerData.Load(FindsKey, new Dictionary<int, double>());

    /// <summary>What one thing in the world brings.</summary>
    public Item? WorldCollectableItem =>
        _worldCollectableItem ??= Config?.WorldCollectableConfig?.CollectableItem is { } item ? Item.Create(item.Amount, item.TemplateId) : null;

    /// <summary>
    /// The thing itself tells the player what he has found, so the report is written down at once. The server hears of it a little later, of
    /// one every three seconds.
    /// </summary>
    public void CollectWorldItem()
    {
        if (Config?.IsWorldCollectable != true)
            return;
        var report = new ReportEventItemCollectionRequest(Id);
        Preferences.Current.Together(() =>
        {
            var finds = Finds;
            finds[Id] = Timer.ServerTimestamp();
            GameManager.PlayerData.Save(finds, FindsKey);
            report.WriteDown();
        });
        RoutineInvoker.Run(Send(report));
    }

    private static IEnumerator Send(ReportEventItemCollectionRequest report)
    {
        // A clock that was set back must not hold the finds for hours.
        while (Math.Abs(Timer.ServerTimestamp() - _lastReport) < EVENT_COLLECTABLE_INTERVAL)
            yield return Wait.Seconds(SecondsBetweenLooks);
        _lastReport = Timer.ServerTimestamp();
        report.Send();
    }
}
