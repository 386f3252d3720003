using System.Numerics;

namespace Tarvello;

/// <summary>Puts the things of running events into the world, on the ground before the water.</summary>
public sealed class EventCollectableElementController : Component
{
    private const int MostDraws = 40;

    /// <summary>X from the middle of the painted world, Y from its top.</summary>
    internal Vector2[] _spawnPoints = [new(-292, 604), new(-196, 612), new(-96, 604), new(96, 612), new(196, 604), new(292, 612)];

    /// <summary>Seconds between two tries.</summary>
    internal double _interval = 15;

    /// <summary>The place at each point in use, and the event whose thing stands there.</summary>
    private readonly Dictionary<int, (int Event, SceneObject Place)> _used = [];
    private readonly CanvasGroup _all = new();
    private double _lastAttempt;

    private static NewEvents Events => GameManager.Backend.NewEvents;

    public static SceneObject Create()
    {
        var controller = new EventCollectableElementController();
        return new SceneObject("Event Things", new Canvas(), controller._all, controller).Fill();
    }

    /// <summary>One thing of each running event stands there, and when it was found, the next one comes after its rest.</summary>
    public void Attempt()
    {
        _lastAttempt = Time.UnscaledNow;
        if (!GameManager.Backend.IsLoggedIn)
            return;
        foreach (var (point, (_, place)) in _used.Where(static used => used.Value.Place.Children.Count == 0).ToArray())
        {
            place.Destroy();
            _used.Remove(point);
        }

        foreach (var run in Events.NewEventsCalendar.ActiveEvents())
        {
            if (Events.GetEventById(run.Id) is { IsActive: true, IsWorldItemDue: true } active && !_used.Values.Any(used => used.Event == run.Id))
                Spawn(run.Id, active.CollectingItemTemplateId);
        }
    }

    protected override void OnEnable()
    {
        foreach (var (_, old) in _used.Values)
            old.Destroy();
        _used.Clear();
        Listen(GameMaster.Events.OnGameSceneChanged, _ => ShowOnlyInWorld());
        Listen(EventManager.OnBigBangStarted, () => _all.Enable(false));
        Listen(EventManager.OnBigBangDone, ShowOnlyInWorld);
        ShowOnlyInWorld();
        Attempt();
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow - _lastAttempt > _interval)
            Attempt();
        if (_used.Count == 0 || WorldView.Current is not { } world)
            return;
        // The world glides, and its window may change.
        foreach (var (index, (_, place)) in _used)
        {
            var point = Box.FromWorld(world.PlaceOf(_spawnPoints[index]));
            if (place.Box.Position != point)
                place.Box.Position = point;
        }
    }

    private void ShowOnlyInWorld() => _all.Enable(GameMaster.SceneManager.GetCurrentGameScene() == null);

    private void Spawn(int id, int graphicId)
    {
        if (FindFreePoint() is not { } point)
        {
            Log.Info("Didn't found the parent for event collected item");
            return;
        }

        var place = new SceneObject("Place").Size(0, 0).At(Anchor.BottomLeft);
        _used[point] = (id, place);
        SceneObject.Add(place);
        Resources.LoadEventCollectElement(graphicId, template =>
        {
            if (IsDestroyed || place.IsDestroyed)
                return;
            if (template?.Invoke() is not { } made)
            {
                Log.Error("element was meant to be spawned but loaded game object is null");
                return;
            }

            place.Add(made);
            made.Get<EventCollectableElementBehaviour>()!.Setup(id);
        }, this);
    }

    private int? FindFreePoint()
    {
        for (var i = 0; i < MostDraws; i++)
        {
            var point = Luck.Dice.Next(_spawnPoints.Length);
            if (!_used.ContainsKey(point))
                return point;
        }

        return null;
    }
}
