using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Somebody small who has seen that something new has grown: he comes from afar, likes it there, and after a while travels on.</summary>
internal sealed class WorldGuest : Component
{
    /// <summary>Once in a minute at most somebody comes, and the one before has left by then.</summary>
    public const double SecondsBetweenGuests = 60;

    private const float SecondsToCome = 2.2f;
    private const float SecondsOfStay = 48;
    private const float SecondsToLeave = 2.6f;

    /// <summary>All of them are about as large, whatever size they are painted in.</summary>
    private const float Size = 54;

    /// <summary>Where nobody flies yet, or nobody so small.</summary>
    private static readonly Dictionary<string, (string World, string Picture)> FromElsewhere = new()
    {
        ["silurian"] = ("carboniferous", "dragonfly-gold"),
        ["devonian"] = ("carboniferous", "dragonfly-gold"),
        ["pleistocene"] = ("heaven", "dove"),
        ["holocene"] = ("heaven", "dove"),
    };

    private readonly Vector2 _home;
    private readonly Vector2 _from;
    private readonly Vector2 _to;
    private readonly double _start;
    private Pace _pace = new(24);
    private bool _isResting;

    private WorldGuest(Vector2 home, float reach, double start)
    {
        // From the nearer edge, and on to the other one.
        var side = home.X < 0 ? -1 : 1;
        var rise = home.Y > WorldPlace.SeaLine ? 50 : -130;
        (_home, _start) = (home, start);
        (_from, _to) = (new Vector2(side * reach, home.Y + rise), new Vector2(-side * reach, home.Y + rise));
    }

    /// <param name="living">Who lives in this world now.</param>
    /// <param name="home">In the world, like everything here.</param>
    /// <param name="reach">From the world's middle to where nobody can see him.</param>
    /// <returns>Nobody, where there is nobody who could come.</returns>
    public static SceneObject? Create(string world, IEnumerable<WorldThing> living, Vector2 home, float reach, double start)
    {
        var isWater = home.Y > WorldPlace.SeaLine;
        var guest = living.Where(thing => IsTraveller(thing, isWater)).MinBy(static thing => thing.Width * thing.Height);
        if (guest == null && !isWater && FromElsewhere.TryGetValue(world, out var other))
            (world, guest) = (other.World, Array.Find(PaintedWorlds.ThingsOf(other.World), thing => thing.Picture == other.Picture));
        if (guest == null)
            return null;
        var scale = Size / Math.Max(guest.Width, guest.Height);
        var made = new SceneObject("Guest", new Picture($"worlds/{world}/{guest.Picture}") { CatchesPointer = false }, new WorldGuest(home, reach, start))
            .Size(guest.Width * scale, guest.Height * scale).At(Anchor.Center);
        made.Box.Scale = default;
        return made;
    }

    protected override void OnUpdate()
    {
        var age = (float)(Time.Now - _start);
        if (age < 0 || !_pace.IsDue())
            return;
        if (age > SecondsToCome + SecondsOfStay + SecondsToLeave)
        {
            SceneObject.Destroy();
            return;
        }

        var stay = age - SecondsToCome;
        var isAtHome = stay is > 0 and < SecondsOfStay;
        // Whoever saves power sees him come and go.
        if (isAtHome && _isResting && Time.TargetFrameRate <= 30)
            return;
        _isResting = isAtHome;
        var (x, y) = (14 * MathF.Sin(stay / 5.3f * MathF.Tau), 7 * MathF.Sin(stay / 3.1f * MathF.Tau));
        var place = _home + new Vector2(x, y);
        var way = _to - _home;
        if (stay < 0)
        {
            var at = Curves.EaseOut(age / SecondsToCome);
            (place, way) = (Vector2.Lerp(_from, place, at) + new Vector2(0, 26 * MathF.Sin(at * MathF.Tau)), _home - _from);
        }
        else if (!isAtHome)
        {
            place = Vector2.Lerp(place, _to, Curves.EaseIn((stay - SecondsOfStay) / SecondsToLeave));
        }
        else
        {
            way = new Vector2(MathF.Cos(stay / 5.3f * MathF.Tau), 0);
        }

        Box.Position = new Vector2(MathF.Round(place.X), -MathF.Round(place.Y));
        Box.Scale = new Vector2(way.X < 0 ? -1 : 1, 1);
    }

    private static bool IsTraveller(WorldThing thing, bool isWater)
    {
        if (thing.Path != null || Math.Max(thing.Width, thing.Height) > 2.6f * Size || thing.Y + (thing.Places is [[_, var y, ..], ..] ? y : 0) > WorldPlace.SeaLine != isWater)
            return false;
        return thing.Motion is Motion.Fly or Motion.Swim or Motion.School || (isWater && thing is { Motion: Motion.Hover, Family: 1 });
    }
}
