using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>
/// Shows a painted world and keeps it alive: puts there what the player has brought, moves it, lets a purchase arrive and answers a
/// tap. The sheets and the list of things lie in content/art/worlds.
/// </summary>
internal sealed class WorldView : Component
{
    private const double SecondsBetweenMoves = 1 / 30.0;
    private const double SecondsBetweenCalmMoves = 1 / 15.0;

    private const float SecondsToArrive = 0.9f;

    /// <summary>Whoever was researched is at most so large until he has landed; then he grows.</summary>
    private const float LargestNewcomer = 170;
    private const double SecondsBetweenArrivals = 0.08;

    /// <summary>So soon after each other purchases have seeds; between them the new ones only grow.</summary>
    private const double SecondsBetweenSeeds = 0.25;
    private const int MostSeeds = 4;
    private const float SecondsOfCheer = 0.4f;

    /// <summary>After a purchase, when the new one has grown.</summary>
    private const float SecondsToGuest = 1.6f;
    private const float AirBesideGuest = 80;

    /// <summary>Where life begins.</summary>
    public static readonly Vector2 Spark = new(0, 836);

    /// <summary>So far the world glides up when a drawer opens, so that shore and sea stay in sight.</summary>
    private const float Lift = 186;
    private const float SecondsToLift = 0.25f;

    /// <summary>Between the spark and a drawer, when the player has to see it; and between it and the top bar.</summary>
    private const float AirBelowSpark = 90;
    private const float AirAboveSpark = 230;

    private const float ClearDistance = 40;
    private const float ReachOfTouch = 120;
    private const double SecondsOfTouch = 1.75;
    private const double SecondsOfGreeting = 1.2;
    private const float SecondsOfHop = 0.35f;

    private readonly string _world;
    private readonly WorldLife _life;
    private readonly bool _isAlive;
    private readonly Group[] _groups;
    private WorldPlace _place;
    private Vector2 _window;

    /// <summary>There is more land to be seen than was painted.</summary>
    private bool _goesOn;
    private float _lifted;
    private float _liftFrom;
    private float _liftTo;
    private double _sparkIsWatchedUntil;
    private readonly Dictionary<Family, Vector2> _expected = [];
    private double _lastSeeds = double.NegativeInfinity;
    private int _seeds;
    private Vector2 _newHome;
    private double _lastGuest = double.NegativeInfinity;
    private SceneObject? _scene;
    private double _lastMove = double.NegativeInfinity;
    private float[] _clear = [];
    private Vector2 _touch;
    private double _touchTime = double.NegativeInfinity;
    private Vector2 _ring;
    private double _ringTime = double.NegativeInfinity;
    private Func<float, float>? _ringRadius;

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

    /// <summary>Somebody of this family may be bought in a moment.</summary>
    /// <param name="from">On the whole picture: where he comes from.</param>
    public void Expect(Family family, Vector2 from)
    {
        if (Time.UnscaledNow - _lastSeeds < SecondsBetweenSeeds)
            return;
        _expected[family] = from;
        _seeds = 0;
    }

    /// <summary>The purchase is made. Where nobody new can be seen, one who is there rejoices: no purchase stays without an answer.</summary>
    /// <param name="isBought">Otherwise it came to nothing.</param>
    public void Welcome(Family family, bool isBought)
    {
        if (!_expected.Remove(family, out var from) || !isBought)
            return;
        _lastSeeds = Time.UnscaledNow;
        if (_seeds == 0)
            Cheer(family, from);
        if (_seeds > 0)
            Invite();
    }

    /// <summary>Somebody moves in where the new one stands.</summary>
    private void Invite()
    {
        if (Time.UnscaledNow - _lastGuest < WorldGuest.SecondsBetweenGuests)
            return;
        var reach = (_window.X / _place.Scale / 2) + 120 + Math.Abs(((_window.X / 2) - _place.Middle) / _place.Scale);
        var living = _groups.Where(static group => group.Members.Count > 0).Select(static group => group.Thing);
        if (WorldGuest.Create(_world, living, _newHome, reach, Time.Now + SecondsToGuest) is not { } guest)
            return;
        _lastGuest = Time.UnscaledNow;
        _scene!.Add(guest);
    }

    private void Cheer(Family family, Vector2 from)
    {
        var middle = ((_window.X / 2) - _place.Middle) / _place.Scale;
        var here = _groups.Where(group => group.Thing.Family == (int)family).SelectMany(static group => group.Members.Select(member => (group.Thing, Member: member)))
            .Where(one => one.Member.IsPlaced && one.Member.Object.IsActive && Math.Abs(one.Member.Pose.Place.X - middle) < (Screen.FreeWidth / 2 / _place.Scale) - 40).ToArray();
        if (here.Length == 0)
            return;
        var (thing, chosen) = here[Luck.Dice.Next(here.Length)];
        chosen.Cheered = Time.Now + WorldSeeds.FlightTime;
        Send(thing, chosen.Pose, from);
    }

    /// <summary>What was just researched hops to its place, and whatever else came with it follows.</summary>
    /// <param name="family">Whose being it is: he goes first.</param>
    /// <param name="from">On the whole picture: there he waits for <paramref name="seconds"/>, so large.</param>
    public void Bring(int research, Family family, Vector2 from, float size, float seconds)
    {
        Populate();
        var now = Time.Now;
        var found = _groups.Where(group => group.Thing.Research == research)
            .SelectMany(group => group.Members.Select((member, i) => (group.Thing, Member: member, Pose: WorldMotion.At(group.Thing, i, now, _window.X / _place.Scale))))
            .Where(one => one.Member.Arrival >= now).ToArray();
        var (thing, hero, _) = found.Where(one => IsInSight(one.Pose)).OrderBy(one => one.Thing.RankIn(family)).FirstOrDefault();
        if (hero == null)
        {
            SendToBeCreated(research, family, from, size, now + seconds);
            return;
        }

        var landing = now + seconds + WorldNewcomer.SecondsOfHop;
        var followers = 0;
        foreach (var (_, member, _) in found)
            member.Arrival = member == hero ? landing : landing + (SecondsBetweenArrivals * ++followers);
        hero.Flown = Math.Min(1, LargestNewcomer / (Math.Max(thing.Width, thing.Height) * _place.Scale));
        hero.Cheered = landing;
        WorldNewcomer.Send($"worlds/{_world}/{thing.Picture}", thing.IsStanding ? WorldSeeds.Kind.Seed : WorldSeeds.Kind.Drop, from, size, now + seconds, () =>
        {
            var drawn = new Vector2(thing.Width, thing.Height) * hero.Pose.Scale * hero.Flown;
            return (PlaceOf(hero.Pose.Place - new Vector2(0, thing.IsStanding ? drawn.Y / 2 : 0)), drawn * _place.Scale);
        });
    }

    /// <summary>Nobody of his kind can be seen here yet: he waits where the player can create him.</summary>
    private void SendToBeCreated(int research, Family family, Vector2 from, float size, double start)
    {
        if (PaintedWorlds.FindBeing(research, family, _world) is not var (world, thing) || BottomMenuBehaviour.WorldButton is not { } button)
            return;
        var small = new Vector2(thing.Width, thing.Height) * (button.Width / Math.Max(thing.Width, thing.Height));
        WorldNewcomer.Send($"worlds/{world}/{thing.Picture}", null, from, size, start, () => (button.WorldCenter, small));
    }

    private bool IsInSight(Pose pose) => pose.Opacity > 0 && Math.Abs(pose.Place.X) < (Screen.FreeWidth / 2 / _place.Scale) - 40;

    /// <summary>Who is there and how he stands at this moment, from the farthest to the nearest.</summary>
    public IEnumerable<(string Picture, WorldThing Thing, Pose Pose)> LookAround() =>
        from visible in _groups
        from member in visible.Members
        where member.IsPlaced && member.Object.IsActiveSelf
        select ($"worlds/{_world}/{visible.Thing.Picture}", visible.Thing, member.Pose);

    /// <summary>Everything near makes way, hops or shakes.</summary>
    public void Touch(Vector2 worldPoint)
    {
        _touch = ToScene(worldPoint);
        _touchTime = Time.Now;
    }

    /// <summary>A ring of light runs out over the world: whoever it passes hops once.</summary>
    /// <param name="middle">In the painted world, X from its middle.</param>
    /// <param name="radius">After so many seconds.</param>
    public void Greet(Vector2 middle, Func<float, float> radius) => (_ring, _ringTime, _ringRadius) = (middle, Time.Now, radius);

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

    /// <summary>While somebody tells the player to tap it; ask for it again and again.</summary>
    public void KeepSparkInSight() => _sparkIsWatchedUntil = Time.UnscaledNow + 0.5;

    /// <summary>Makes room for a panel: what is in the sky goes up behind the top bar.</summary>
    public bool IsLifted => _liftTo > 0;

    private void Glide()
    {
        var goal = 0f;
        if (Screen.FreeWidth >= Screen.Size.X && GameMaster.PopupManager.GetCurrentPopup<MinimizablePopup>() is { IsFolded: false } drawer)
        {
            goal = drawer.CoversSea ? Lift : 0;
            var spark = (Spark.Y * _place.Scale) - _place.Rise;
            if (Time.UnscaledNow < _sparkIsWatchedUntil && spark + AirBelowSpark - drawer.TopOnScreen is var hidden && hidden > goal)
                goal = Math.Min(hidden, spark - AirAboveSpark);
        }

        if (goal != _liftTo)
            (_liftFrom, _liftTo, _lifted) = (_liftFrom + ((_liftTo - _liftFrom) * Curves.EaseInOut(_lifted)), goal, 0);
        if (_lifted >= 1)
            return;
        _lifted = Math.Min(1, _lifted + ((float)Time.Delta / SecondsToLift));
        SceneObject.GetInParents<WorldCamera>()!.Position = new Vector2(0, -(_liftFrom + ((_liftTo - _liftFrom) * Curves.EaseInOut(_lifted))));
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
        SceneObject.Add(new SceneObject("Back", new WorldSheet($"worlds/{_world}/back", _place) { CatchesPointer = false }).Fill());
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
        SceneObject.Add(new SceneObject("Front", new WorldSheet($"worlds/{_world}/front", _place) { CatchesPointer = false }).Fill());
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

    /// <summary>Lets a seed fly there, or as near as the open screen allows. Answers the seconds until the new one can grow.</summary>
    private double Send(WorldThing thing, Pose pose, Vector2 from)
    {
        if (WorldSeeds.Current is not { } seeds)
            return 0;
        var place = pose.Place;
        var height = thing.Height * pose.Scale.Y;
        var crown = place - new Vector2(0, thing.IsStanding ? height * 0.72f : 0);
        var isWater = place.Y > WorldPlace.SeaLine;
        var kind = thing.Family switch
        {
            (int)Family.Plants or (int)Family.Fungus => WorldSeeds.Kind.Seed,
            (int)Family.Animals => isWater ? WorldSeeds.Kind.Drop : WorldSeeds.Kind.Egg,
            _ => WorldSeeds.Kind.Spark,
        };
        var to = PlaceOf(place);
        var above = PlaceOf(crown) - to;
        var lowest = GameMaster.PopupManager.GetCurrentPopup<MinimizablePopup>() is { IsFolded: false } drawer && !RootCanvasBehaviour.IsColumn ? Screen.Size.Y - drawer.TopOnScreen + 30 : 30;
        to = new Vector2(Math.Clamp(to.X, 24, Screen.FreeWidth - 24), Math.Max(to.Y, lowest));
        if (_seeds == 0)
            _newHome = ToScene(to with { X = Math.Clamp(to.X, AirBesideGuest, Screen.FreeWidth - AirBesideGuest) }) - new Vector2(0, (thing.IsStanding ? height : height / 2) + 16);
        seeds.Fly(from, to, kind, _seeds, above, Math.Max(24, 0.4f * _place.Scale * thing.Width * pose.Scale.Y));
        return 0.06 + WorldSeeds.FlightTime + (_seeds++ * WorldSeeds.SecondsApart) + (kind == WorldSeeds.Kind.Egg ? WorldSeeds.SecondsOfHops : 0);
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

    private Pose AnswerRing(WorldThing thing, Pose pose, float since)
    {
        if (thing.Motion is Motion.Still or Motion.Sway or Motion.Turn)
            return pose;
        var distance = (pose.Place - _ring).Length();
        // The moment at which it came by lies between two of its radii.
        var passed = since - SecondsOfHop;
        while (passed < since && _ringRadius!(passed) < distance)
            passed += SecondsOfHop / 12;
        return passed >= since ? pose : pose with { Place = pose.Place - new Vector2(0, 18 * MathF.Sin(MathF.PI * Math.Clamp((since - passed) / SecondsOfHop, 0, 1))) };
    }

    private Pose AnswerTouch(WorldThing thing, Pose pose, float since)
    {
        var away = pose.Place - _touch;
        if (thing.IsStanding)
            away.Y -= thing.Height * pose.Scale.Y / 2;
        var distance = away.Length();
        if (distance >= ReachOfTouch || distance < 1)
            return pose;
        var near = 1 - (distance / ReachOfTouch);
        switch (thing.Motion)
        {
            case Motion.Swim or Motion.School or Motion.Fly or Motion.Hover:
                // Aside within a quarter of a second, and slowly back.
                var way = since < 0.25f ? Curves.EaseOut(since / 0.25f) : 1 - Curves.EaseInOut((since - 0.25f) / 1.5f);
                return pose with { Place = pose.Place + (away / distance * 60 * near * way) };
            case Motion.Sway or Motion.Still when thing.Family is 4 or 5:
                return pose with { Turn = pose.Turn + (5 * near * MathF.Sin(since * 22) * MathF.Exp(-since * 4)) };
            case Motion.Walk or Motion.Breathe when since < 0.35f:
                return pose with { Place = pose.Place - new Vector2(0, 16 * near * MathF.Sin(MathF.PI * since / 0.35f)) };
            default:
                return pose;
        }
    }

    /// <summary>Whoever stands grows out of the ground, a little too high, and leans to and fro; the others swell from a point.</summary>
    /// <param name="flown">Who came through the air is so large already.</param>
    private static Pose Arrive(WorldThing thing, Pose pose, float age, float flown)
    {
        if (age <= 0)
            return pose with { Opacity = 0 };
        var size = flown + ((1 - flown) * Curves.Spring(Math.Min(1, age / 0.45f)));
        return pose with
        {
            Scale = pose.Scale * (thing.IsStanding && flown == 0 ? new Vector2(0.4f + (0.6f * size), size) : new Vector2(size)),
            Turn = pose.Turn + (thing.IsStanding ? 9 * MathF.Exp(-5 * age) * MathF.Sin(age * 16) : 0),
            Opacity = pose.Opacity * (flown > 0 ? 1 : Math.Min(1, age * 12)),
        };
    }

    /// <summary>From the middle of the world's upper edge, y downwards.</summary>
    private Vector2 ToScene(Vector2 worldPoint)
    {
        var point = Box.FromWorld(worldPoint);
        return new Vector2(point.X - _place.Middle, _window.Y + _place.Rise - point.Y) / _place.Scale;
    }

    /// <summary>An entry of the world's list with those of its members that are there.</summary>
    private sealed class Group(WorldThing thing)
    {
        public WorldThing Thing => thing;

        public SceneObject? Holder { get; set; }

        public List<Member> Members { get; } = [];

        /// <param name="hasLikes">Others like this one live where the land goes on.</param>
        public void Add(string picture, bool hasLikes, double arrival)
        {
            var member = new Member(picture, thing, arrival, hasLikes);
            Holder!.Add(member.Object);
            foreach (var like in member.Likes)
                Holder.Add(like);
            Members.Add(member);
        }

        public void RemoveLast()
        {
            Members[^1].Object.Destroy();
            foreach (var like in Members[^1].Likes)
                like.Destroy();
            Members.RemoveAt(Members.Count - 1);
        }

        public void Clear() => Members.Clear();
    }

    private sealed class Member
    {
        private readonly WorldThing _thing;
        private readonly Picture _picture;

        public Member(string picture, WorldThing thing, double arrival, bool hasLikes)
        {
            (_thing, Arrival) = (thing, arrival);
            _picture = new Picture(picture) { CatchesPointer = false, KeepsAspect = false };
            Object = Place("One", _picture);
            if (hasLikes)
                Likes = [Place("Like", new Picture(picture) { CatchesPointer = false, KeepsAspect = false }), Place("Like", new Picture(picture) { CatchesPointer = false, KeepsAspect = false })];
        }

        /// <summary>Where the land goes on to the left and to the right.</summary>
        public SceneObject[] Likes { get; } = [];

        public SceneObject Object { get; }

        public double Arrival { get; set; }

        /// <summary>So large, of his whole size, he has come through the air; 0 when he grows where he is.</summary>
        public float Flown { get; set; }

        public Pose Pose { get; private set; }

        /// <summary>When somebody like it was bought for whom there was no more room.</summary>
        public double Cheered { get; set; } = double.NegativeInfinity;

        public bool IsPlaced { get; private set; }

        public bool WasTouched { get; set; }

        /// <summary>In steps that nobody sees, so that slow motion leaves most pictures of the world as they are.</summary>
        /// <param name="steps">For one unit: two to a pixel.</param>
        public void Show(Pose pose, float steps)
        {
            pose = pose with
            {
                Place = new Vector2(Round(pose.Place.X, steps), Round(pose.Place.Y, steps)),
                Scale = new Vector2(Round(pose.Scale.X, steps * _thing.Width), Round(pose.Scale.Y, steps * _thing.Height)),
                Turn = _thing.Motion == Motion.Turn ? pose.Turn : Round(pose.Turn, 3),
            };
            if (IsPlaced && pose == Pose)
                return;
            (Pose, IsPlaced) = (pose, true);
            var box = Object.Box;
            box.Position = new Vector2(pose.Place.X, -pose.Place.Y);
            box.Scale = pose.Scale;
            box.Rotation = -pose.Turn;
            _picture.Color = _picture.Color.WithAlpha((byte)(255 * Math.Clamp(pose.Opacity, 0, 1)));
        }

        public void ShowLikes(float middle, float reach)
        {
            for (var i = 0; i < Likes.Length; i++)
            {
                var x = Pose.Place.X + ((i == 0 ? -1 : 1) * WorldPlace.Period);
                var isSeen = Pose.Opacity > 0 && Math.Abs(x) > WorldPlace.Period / 2 && Math.Abs(x - middle) - Math.Max(_thing.Width, _thing.Height) < reach;
                Likes[i].SetActive(isSeen);
                if (!isSeen)
                    continue;
                var box = Likes[i].Box;
                (box.Position, box.Scale, box.Rotation) = (new Vector2(x, -Pose.Place.Y), Pose.Scale, -Pose.Turn);
            }
        }

        private SceneObject Place(string name, Picture picture) =>
            new SceneObject(name, picture).Size(_thing.Width, _thing.Height).At(Anchor.Center).PivotAt(0.5f, _thing.IsStanding ? 0 : 0.5f);

        private static float Round(float value, float steps) => MathF.Round(value * steps) / steps;
    }
}
