using System.Numerics;
using OrrisKit.Tweens;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>Who comes to live there: by a seed, through the air or out of the ground.</summary>
internal sealed partial class WorldView
{
    private const float SecondsToArrive = 0.9f;

    /// <summary>Whoever was researched is at most so large until he has landed; then he grows.</summary>
    private const float LargestNewcomer = 170;
    private const double SecondsBetweenArrivals = 0.08;

    /// <summary>So soon after each other purchases have seeds; between them the new ones only grow.</summary>
    private const double SecondsBetweenSeeds = 0.25;
    private const int MostSeeds = 4;

    /// <summary>After a purchase, when the new one has grown.</summary>
    private const float SecondsToGuest = 1.6f;
    private const float AirBesideGuest = 80;

    private readonly Dictionary<Family, Vector2> _expected = [];
    private double _lastSeeds = double.NegativeInfinity;
    private int _seeds;
    private Vector2 _newHome;
    private double _lastGuest = double.NegativeInfinity;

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
}
