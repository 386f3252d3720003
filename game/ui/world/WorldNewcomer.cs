using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>
/// Who was just researched, on the way to his place in the world: in one hop, with a tail of light. Where a drawer covers that place,
/// he dives behind its edge.
/// </summary>
internal sealed class WorldNewcomer : Component
{
    public const float SecondsOfHop = 0.6f;

    /// <summary>The world takes over a little later, for it moves less often.</summary>
    private const float SecondsToHandOver = 0.07f;
    private const float SecondsOfAll = SecondsOfHop + 0.5f;

    /// <summary>Of the arc over both its ends, and over the drawer's edge.</summary>
    private const float Air = 120;
    private const float BelowTopBar = 190;
    private const float Lean = 14;
    private const int Lights = 38;
    private const int Sparks = 11;

    private static readonly SKColor Light = SKColor.Parse("#FFF3B0");
    private static readonly SKColor Gold = SKColor.Parse("#FFC23C");

    private readonly WorldSeeds.Kind? _landing;
    private readonly Vector2 _from;
    private readonly float _sizeThere;
    private readonly Func<(Vector2 Middle, Vector2 Size)> _home;
    private readonly double _start;
    private readonly SceneObject _creature;
    private readonly Drawing _tail;
    private Vector2 _place;
    private Vector2 _size;
    private Vector2 _to;
    private float _edge;

    private WorldNewcomer(string picture, WorldSeeds.Kind? landing, Vector2 from, float size, double start, Func<(Vector2 Middle, Vector2 Size)> home)
    {
        (_landing, _from, _sizeThere, _start, _home) = (landing, from, size, start, home);
        _creature = new SceneObject("Creature", new Picture(picture) { CatchesPointer = false, KeepsAspect = false }).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f).Hidden();
        _tail = new Drawing(Draw) { CatchesPointer = false };
    }

    /// <param name="landing">How he comes down in the world; none where he only waits for it.</param>
    /// <param name="from">On the whole picture, like his home.</param>
    /// <param name="size">He is so large there, at his longest side.</param>
    /// <param name="home">Where he will be, and how large: it may move. A negative width is mirrored.</param>
    public static void Send(string picture, WorldSeeds.Kind? landing, Vector2 from, float size, double start, Func<(Vector2 Middle, Vector2 Size)> home)
    {
        if (WorldSeeds.Current is not { } sky)
            return;
        // It is on its way while the ring closes.
        _ = PictureStore.Current.Get(picture, size * Screen.PixelScale);
        var newcomer = new WorldNewcomer(picture, landing, from, size, start, home);
        sky.SceneObject.Add(new SceneObject("Newcomer", new Mask(), newcomer)
        {
            new SceneObject("Tail", newcomer._tail).Fill(), newcomer._creature,
        }.Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn));
    }

    protected override void OnUpdate()
    {
        var age = (float)(Time.Now - _start);
        if (age < 0)
            return;
        if (age > SecondsOfAll)
        {
            SceneObject.Destroy();
            return;
        }

        if (age < SecondsOfHop || _size.Y == 0)
            (_place, _size) = _home();
        var at = Math.Min(1, age / SecondsOfHop);
        _edge = _landing != null && GameMaster.PopupManager.GetCurrentPopup<MinimizablePopup>() is { IsFolded: false } drawer && !RootCanvasBehaviour.IsColumn ? Screen.Size.Y - drawer.TopOnScreen : 0;
        // No deeper than he needs to be out of sight, or nobody could follow him.
        _to = _edge > 0 ? _place with { Y = Math.Max(_place.Y, _edge - _size.Y) } : _place;
        // He sets out before the drawer, and comes down behind it.
        Box.OffsetMin = new Vector2(-Look.BeyondTheColumn, _edge > 0 && at > 0.5f ? _edge : -Look.BeyondTheColumn);
        _creature.SetActive(age < SecondsOfHop + SecondsToHandOver);
        var longest = Math.Max(Math.Abs(_size.X), _size.Y);
        var (pop, swell) = (Curves.Spring(Math.Min(1, at / 0.2f)), 1 + (0.14f * MathF.Sin(at * MathF.PI)));
        var box = _creature.Box;
        box.Size = new Vector2(Math.Abs(_size.X), _size.Y);
        box.Scale = new Vector2(MathF.Sign(_size.X), 1) * (float.Lerp(_sizeThere / longest, 1, at * at) * (0.5f + (0.5f * pop)) * swell);
        box.Rotation = at < 1 ? Lean * MathF.Cos(at * MathF.PI) * Math.Clamp((_to.X - _from.X) / 100, -1, 1) : 0;
        box.Position = Box.FromWorld(PlaceAt(at));
        _tail.Redraw();
    }

    /// <summary>In an arc that can be seen whole.</summary>
    private Vector2 PlaceAt(float at)
    {
        var middle = (_from.Y + _to.Y) / 2;
        var top = Math.Min(Math.Max(Math.Max(_from.Y, _to.Y), _edge) + Air, Math.Max(Screen.Size.Y - BelowTopBar, _from.Y + 40));
        return Vector2.Lerp(_from, _to, at) + new Vector2(0, 4 * Math.Max(30, top - middle) * at * (1 - at));
    }

    private void Draw(Painter painter, SKRect bounds)
    {
        var age = (float)(Time.Now - _start);
        if (age < 0)
            return;
        DrawSparks(painter, At(bounds, _from), age / 0.45f, 0.46f * _sizeThere);
        var at = age / SecondsOfHop;
        // When he has landed, his tail catches up with him.
        for (var i = Lights; i > 0; i--)
        {
            var behind = at - (i * 0.0105f);
            if (behind is < 0 or >= 1)
                continue;
            var (place, near) = (At(bounds, PlaceAt(behind)), 1 - (i / (Lights + 1f)));
            painter.Circle(place.X, place.Y, 4 + (15 * near), Gold.WithAlpha((byte)(30 * near)));
            painter.Circle(place.X, place.Y, 2 + (9 * near), Light.WithAlpha((byte)(104 * near)));
            if (i % 9 == 0)
                Sparkle.Glint(painter, place.X + (9 * MathF.Sin(i * 2.4f)), place.Y + 8 + (26 * (1 - near)), 11 * near, SKColors.White);
        }

        if (at < 1)
            return;
        if (_landing is { } kind)
            WorldSeeds.DrawLanding(painter, At(bounds, _to), kind, age - SecondsOfHop);
        else
            DrawSparks(painter, At(bounds, _to), (age - SecondsOfHop) / 0.45f, 14);
    }

    private static void DrawSparks(Painter painter, SKPoint middle, float at, float radius)
    {
        if (at >= 1)
            return;
        for (var i = 0; i < Sparks; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sparks);
            var far = radius + ((36 + (14 * (i % 3))) * Curves.EaseOut(at));
            Sparkle.Glint(painter, middle.X + (far * cos), middle.Y + (far * sin), (i % 2 == 0 ? 15 : 10) * (1 - at), i % 2 == 0 ? Light : Gold);
        }
    }

    private SKPoint At(SKRect bounds, Vector2 worldPoint)
    {
        var place = Box.FromWorld(worldPoint);
        return new SKPoint(bounds.Left + place.X, bounds.Bottom - place.Y);
    }
}
