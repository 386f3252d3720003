using System.Numerics;

namespace Tarvello;

/// <summary>Puts the things of running events on the land, at both sides of the hero.</summary>
public sealed class EventCollectableElementController : Component
{
    /// <summary>At each side of the hero: more would look as if somebody had lost his bag.</summary>
    private const int MostAtOneSide = 2;

    private const float LeastDistance = 50;

    /// <summary>In a wide window there is more land.</summary>
    private const float FurtherOut = 1.15f;

    /// <summary>In a narrow one an owl swings above its right end, and the party's pot floats above the left one.</summary>
    private const float FurtherIn = 0.8f;

    /// <summary>Seconds between two tries.</summary>
    internal double _interval = 15;

    /// <summary>The place at each point in use, and the event whose thing stands there.</summary>
    private readonly Dictionary<int, (int Event, SceneObject Place)> _used = [];

    /// <summary>The event that the player has looked at last. Whoever needs something for it looks for that here.</summary>
    internal static readonly PerGame<int> Wanted = new();

    /// <summary>Their things are still being loaded.</summary>
    private readonly HashSet<int> _awaited = [];
    private readonly CanvasGroup _all = new();
    private Pace _pace = new(2);
    private WorldView? _world;
    private double _lastAttempt = double.NegativeInfinity;
    private int _wanted;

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
        if (!GameManager.Backend.IsLoggedIn || !Arrival.KnowsTheFirstSteps)
            return;
        // What is left of an event that is over brings nothing any more, and stands in the way of the next.
        foreach (var (_, (id, place)) in _used)
        {
            if (Events.GetEventById(id) is not { IsActive: true })
                place.DestroyChildren();
        }

        foreach (var run in Events.NewEventsCalendar.ActiveEvents().OrderBy(static run => OwnedFor(run.Id)))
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
        _awaited.Clear();
        Listen(GameMaster.Events.OnGameSceneChanged, _ => ShowOnlyInWorld());
        Listen(EventManager.OnBigBangStarted, () => _all.Enable(false));
        Listen(EventManager.OnBigBangDone, ShowOnlyInWorld);
        ShowOnlyInWorld();
    }

    protected override void OnUpdate()
    {
        // They are the last but one to come when the game begins.
        if (_wanted != Wanted.Value)
        {
            _wanted = Wanted.Value;
            MakeRoomForWanted();
            Attempt();
        }

        if (Arrival.Age > 0.9f && Math.Abs(Time.UnscaledNow - _lastAttempt) > _interval)
            Attempt();
        if (WorldView.Current is not { } world)
            return;
        if (_world != world || _pace.IsDue())
        {
            var taken = _used.Where(place => place.Value.Place.Children.Count == 0 && !_awaited.Contains(place.Key)).Select(static place => place.Key).ToArray();
            foreach (var index in taken)
            {
                _used[index].Place.Destroy();
                _used.Remove(index);
            }

            if (taken.Length > 0 || _world != world)
                MakeRoom();
            _world = world;
        }

        // The world glides, and its window may change.
        foreach (var (index, (_, place)) in _used)
        {
            var point = Box.FromWorld(world.PlaceOf(PlaceOf(index)));
            if (place.Box.Position != point)
                (place.Box.Position, place.Box.Scale) = (point, new Vector2(world.Scale));
        }
    }

    private static Vector2 PlaceOf(int index)
    {
        var spot = WorldView.Current?.Spots[index] ?? default;
        return spot with { X = spot.X * (RootCanvasBehaviour.IsColumn ? FurtherOut : FurtherIn) };
    }

    private void MakeRoom() => WorldView.Current?.KeepClear(_used.Keys.Select(static index => PlaceOf(index).X));

    private void ShowOnlyInWorld() => _all.Enable(GameMaster.SceneManager.GetCurrentGameScene() == null);

    /// <summary>What the player has for an event. What he lacks comes first, for there isn't room for the things of all events.</summary>
    private static double OwnedFor(int id) => id == Wanted.Value ? -1 : Events.GetEventById(id)?.WorldCollectableItem?.GetOwnedAmount() ?? 0;

    /// <summary>The event's page covers the world: nobody sees another thing go.</summary>
    private void MakeRoomForWanted()
    {
        if (Events.GetEventById(_wanted) is not { IsActive: true, IsWorldItemDue: true } || _used.Values.Any(used => used.Event == _wanted) || FindFreePoint() != null || _used.Count == 0)
            return;
        var (index, (_, place)) = _used.MaxBy(static used => OwnedFor(used.Value.Event));
        place.Destroy();
        _used.Remove(index);
    }

    private void Spawn(int id, int graphicId)
    {
        if (FindFreePoint() is not { } point)
            return;
        var place = new SceneObject("Place").Size(0, 0).At(Anchor.BottomLeft);
        _used[point] = (id, place);
        SceneObject.Add(place);
        _awaited.Add(point);
        MakeRoom();
        var number = _used.Count - 1;
        Resources.LoadEventCollectElement(graphicId, template =>
        {
            _awaited.Remove(point);
            if (IsDestroyed || place.IsDestroyed)
                return;
            if (template?.Invoke() is not { } made)
            {
                Log.Error("element was meant to be spawned but loaded game object is null");
                return;
            }

            place.Add(made);
            made.Get<EventCollectableElementBehaviour>()!.Setup(id, number);
        }, this);
    }

    private int? FindFreePoint()
    {
        if (WorldView.Current is not { } world)
            return null;
        var free = Enumerable.Range(0, world.Spots.Length).Where(index =>
        {
            var x = world.Spots[index].X;
            return _used.Keys.All(other => Math.Abs(world.Spots[other].X - x) > LeastDistance)
                && _used.Keys.Count(other => world.Spots[other].X > 0 == x > 0) < MostAtOneSide;
        }).ToArray();
        if (free.Length == 0)
            return null;
        // Whatever lies between two others' places takes the room of both. Then not at somebody's feet, if there is another place.
        var calmest = free.GroupBy(index => (free.Count(other => Math.Abs(world.Spots[other].X - world.Spots[index].X) <= LeastDistance), world.CountAt(PlaceOf(index).X)))
            .MinBy(static places => places.Key)!.ToArray();
        return calmest[Luck.Dice.Next(calmest.Length)];
    }
}
