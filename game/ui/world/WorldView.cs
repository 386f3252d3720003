using System.Numerics;

namespace Tarvello;

/// <summary>
/// Shows a painted world and keeps it alive: puts there what the player has brought, moves it, lets a purchase arrive and answers a
/// tap. The sheets and the list of things lie in content/art/worlds.
/// </summary>
internal sealed partial class WorldView : Component
{
    private const double SecondsBetweenMoves = 1 / 30.0;
    private const double SecondsBetweenCalmMoves = 1 / 15.0;
    private const float SecondsOfCheer = 0.4f;
    private const float ClearDistance = 40;

    /// <summary>Where life begins.</summary>
    public static readonly Vector2 Spark = new(0, 836);

    private readonly string _world;
    private readonly WorldLife _life;
    private readonly bool _isAlive;
    private readonly Group[] _groups;
    private WorldPlace _place;
    private Vector2 _window;

    /// <summary>There is more land to be seen than was painted.</summary>
    private bool _goesOn;
    private SceneObject? _scene;
    private double _lastMove = double.NegativeInfinity;
    private float[] _clear = [];

    /// <param name="isAlive">Follows what the player researches and buys; otherwise it only moves.</param>
    public WorldView(string world, WorldLife life, bool isAlive)
    {
        (_world, _life, _isAlive) = (world, life, isAlive);
        _groups = [.. PaintedWorlds.ThingsOf(world).OrderBy(static thing => thing.Depth).Select(static thing => new Group(thing))];
    }

    /// <summary>Units of the screen for one of the world.</summary>
    public float Scale => _place.Scale;

    public WorldSky Sky => WorldSky.Of(_world);

    /// <summary>Places on the land for small things.</summary>
    public Vector2[] Spots => PaintedWorlds.SpotsOf(_world);

    /// <summary>How many animals stand at this place on the land.</summary>
    public int CountAt(float x) => _groups.Where(static group => group.Thing is { IsStanding: true, Y: > 530 and < 620, Family: not (4 or 5) } && group.Thing.Motion is not Motion.Still)
        .Sum(group => group.Members.Count(member => member.IsPlaced && Math.Abs(member.Pose.Place.X - x) < (group.Thing.Width * member.Pose.Scale.Y / 2) + 16));

    /// <summary>No plant stands so near to what lies on the land at these places that one could take them for one thing.</summary>
    public void KeepClear(IEnumerable<float> places)
    {
        _clear = [.. places];
        LookAgain();
    }

    /// <summary>Also at what stands still.</summary>
    private void LookAgain()
    {
        _lastMove = double.NegativeInfinity;
        foreach (var member in _groups.SelectMany(static group => group.Members))
            member.WasTouched = true;
    }

    /// <summary>The world that the player taps.</summary>
    public static WorldView? Current { get => field is { IsDestroyed: false } ? field : null; private set; }

    public string Name => _world;

    /// <summary>Everybody has found his place.</summary>
    public bool IsThere => _lastMove > double.NegativeInfinity;

    /// <summary>He is elsewhere for a while.</summary>
    public EonHero? Away
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LookAgain();
        }
    }

    /// <summary>Whether there is water at a place of the screen.</summary>
    public bool IsWater(Vector2 worldPoint) => ToScene(worldPoint).Y > WorldPlace.SeaLine;

    /// <summary>Where a point of the painted world, X from its middle and Y from its top, lies on the screen.</summary>
    public Vector2 PlaceOf(Vector2 point) => Vector2.Transform(new Vector2((point.X * _place.Scale) + _place.Middle, _window.Y + _place.Rise - (point.Y * _place.Scale)), Box.ToWorld);

    /// <summary>Who is there and how he stands at this moment, from the farthest to the nearest.</summary>
    public IEnumerable<(string Picture, WorldThing Thing, Pose Pose)> LookAround() =>
        from visible in _groups
        from member in visible.Members
        where member.IsPlaced && member.Object.IsActiveSelf
        select ($"worlds/{_world}/{visible.Thing.Picture}", visible.Thing, member.Pose);

    protected override void OnEnable()
    {
        if (!_isAlive)
            return;
        Current = this;
        Listen(EventManager.OnResearchesStateChanged, Populate);
        Listen(EventManager.OnIncomeStateChanged, Populate);
        // A run that ends in the first eon begins in the same world.
        Listen(EventManager.OnBigBangDone, Populate);
    }

    protected override void OnUpdate()
    {
        if (Box.ActualSize != _window)
            Rebuild();
        if (_isAlive)
            Glide();
        var now = Time.Now;
        var isCalm = Time.TargetFrameRate <= 30;
        var pause = isCalm ? SecondsBetweenCalmMoves : SecondsBetweenMoves;
        if (now - _lastMove < pause - 0.002 && now >= _lastMove)
            return;
        _lastMove = now;
        var window = _window.X / _place.Scale;
        // The world's middle isn't the window's where the interface stands beside it. Who crosses the window leaves it at both edges.
        var middle = ((_window.X / 2) - _place.Middle) / _place.Scale;
        foreach (var group in _groups)
            Move(group, now, window, middle, isCalm);
    }

    private void Rebuild()
    {
        _window = Box.ActualSize;
        // A screen shows the world where it stands; the world itself leaves the interface's column to the interface.
        _place = WorldPlace.In(_window, _isAlive ? Screen.FreeWidth : _window.X);
        _goesOn = WorldPlace.GoesOn(_window);
        SceneObject.DestroyChildren();
        foreach (var group in _groups)
            group.Clear();
        // At both sides of an interface in the middle one sees below a world that has glided up.
        var ground = _isAlive && !RootCanvasBehaviour.IsColumn && Screen.SafeArea.Width < Screen.Size.X ? Lift : 0;
        SceneObject.Add(new SceneObject("Back", new WorldSheet($"worlds/{_world}/back", _place) { CatchesPointer = false }).Fill(0, 0, 0, -ground));
        if (_isAlive)
            SceneObject.Add(CloudsBehaviour.Create());
        var scene = new SceneObject("Things");
        foreach (var group in _groups)
        {
            scene.Add(group.Holder = new SceneObject(group.Thing.Picture));
            // It turns a few times a second, and is drawn again with everything that passes.
            if (group.Thing.Motion == Motion.Turn)
                group.Holder.Add(new Layer());
        }

        scene.Size(0, 0).At(Anchor.TopLeft, _place.Middle, _place.Rise);
        scene.Box.Scale = new Vector2(_place.Scale);
        SceneObject.Add(_scene = scene);
        if (_goesOn)
            SceneObject.Add(WorldSeams.Create(_world, [.. _groups.Select(static group => group.Thing)]).Size(0, 0).At(Anchor.TopLeft, _place.Middle, _place.Rise).ScaledBy(_place.Scale));
        // Whoever flies there passes behind its words.
        if (_isAlive)
            SceneObject.Add(HintCloud.Create(_world));
        SceneObject.Add(new SceneObject("Front", new WorldSheet($"worlds/{_world}/front", _place) { CatchesPointer = false }).Fill(0, 0, 0, -ground));
        Populate(areNew: false);
    }

    private void Populate() => Populate(areNew: true);

    /// <summary>Who comes arrives one after another; who is no longer there goes.</summary>
    private void Populate(bool areNew)
    {
        if (_window == default)
            return;
        var arrivals = 0;
        foreach (var group in _groups)
        {
            var count = _life.CountOf(group.Thing);
            while (group.Members.Count > count)
                group.RemoveLast();
            while (group.Members.Count < count)
            {
                var arrival = areNew ? Time.Now + (SecondsBetweenArrivals * arrivals++) : double.NegativeInfinity;
                if (areNew && _seeds < MostSeeds && _expected.TryGetValue((Family)group.Thing.Family, out var from))
                    arrival = Time.Now + Send(group.Thing, WorldMotion.At(group.Thing, group.Members.Count, Time.Now, _window.X / _place.Scale), from);
                group.Add($"worlds/{_world}/{group.Thing.Picture}", _goesOn && group.Thing.HasLikes, arrival);
            }
        }

        _lastMove = double.NegativeInfinity;
    }

    private void Move(Group group, double now, float window, float middle, bool isCalm)
    {
        var thing = group.Thing;
        var isAway = Away?.Includes(thing) == true;
        for (var i = 0; i < group.Members.Count; i++)
        {
            var member = group.Members[i];
            var age = now - member.Arrival;
            var isTouched = now - _touchTime < SecondsOfTouch;
            var isStill = thing.Motion == Motion.Still || (isCalm && thing.Motion is Motion.Sway or Motion.Breathe or Motion.Hover);
            if (member.IsPlaced && isStill && thing.On == null && age > SecondsToArrive && !isTouched && !member.WasTouched && now - member.Cheered > SecondsOfCheer)
                continue;
            var pose = WorldMotion.At(thing, i, isCalm && isStill ? 0 : now, window);
            if (thing.Path != null)
                pose = pose with { Place = pose.Place + new Vector2(middle, 0) };
            if (thing.On != null)
                pose = Ride(thing, pose);
            if (isTouched)
                pose = AnswerTouch(thing, pose, (float)(now - _touchTime));
            if (now - _ringTime < SecondsOfGreeting)
                pose = AnswerRing(thing, pose, (float)(now - _ringTime));
            member.WasTouched = isTouched;
            if (age < SecondsToArrive)
                pose = Arrive(thing, pose, (float)age, member.Flown);
            if (now - member.Cheered is >= 0 and < SecondsOfCheer and var cheer)
                pose = pose with { Scale = pose.Scale * (1 + (0.08f * MathF.Sin((float)cheer / SecondsOfCheer * MathF.PI))) };
            member.Show(pose, Screen.PixelScale * _place.Scale * 2);
            // In a portrait window most of the world lies beside it.
            member.ShowLikes(middle, window / 2);
            member.Object.SetActive(pose.Opacity > 0 && !isAway && !IsInTheWay(thing, pose) && Math.Abs(pose.Place.X - middle) - Math.Max(thing.Width, thing.Height) < window / 2);
        }
    }

    private bool IsInTheWay(WorldThing thing, Pose pose) =>
        _clear.Length > 0 && thing is { IsStanding: true, Family: 4 or 5, Y: > 560 and < 620 } && Array.Exists(_clear, place => Math.Abs(place - pose.Place.X) < ClearDistance);

    /// <summary>Keeps its distance to the foot of what carries it.</summary>
    private Pose Ride(WorldThing rider, Pose pose)
    {
        if (Array.Find(_groups, group => group.Thing.Picture == rider.On) is not { Members: [{ } carrier, ..] } group)
            return pose with { Opacity = 0 };
        var foot = new Vector2(group.Thing.X, group.Thing.Y);
        return pose with { Place = carrier.Pose.Place + ((pose.Place - foot) * new Vector2(1, carrier.Pose.Scale.Y)) };
    }

    /// <summary>From the middle of the world's upper edge, y downwards.</summary>
    private Vector2 ToScene(Vector2 worldPoint)
    {
        var point = Box.FromWorld(worldPoint);
        return new Vector2(point.X - _place.Middle, _window.Y + _place.Rise - point.Y) / _place.Scale;
    }
}
