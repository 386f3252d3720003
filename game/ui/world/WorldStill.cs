using SkiaSharp;

namespace Tarvello;

/// <summary>A world as a still picture in any shape: under glass, in a page of a book. It is painted once for each look.</summary>
internal sealed class WorldStill : Graphic
{
    /// <summary>Where the land stands, from the upper edge of every world.</summary>
    public const float ShoreHeight = 575;

    private string _world = "";
    private WorldLife _life = WorldLife.Full;
    private int _livingThings;

    /// <summary>Where the middle of the shore lies, from the rectangle's upper left corner, in shares of its size.</summary>
    public required SKPoint Shore { get; set => Set(ref field, value); }

    /// <summary>Units of the rectangle for one of the world.</summary>
    public required float Scale { get; init; }

    /// <summary>Only what stands and grows, for screens that put their own creatures there.</summary>
    public bool IsEmpty { get; init; }

    /// <summary>Whoever is wider stays away, so that nobody stands behind what is written there.</summary>
    public float WidestAnimal { get; init; } = float.PositiveInfinity;

    /// <summary>Those who live in others' bellies are a joke for who looks long.</summary>
    public bool HasGuests { get; init; } = true;

    /// <summary>Nobody else, and nothing around him.</summary>
    public EonHero? Alone { get; init; }

    /// <summary>The outline in a rectangle of that size; none fills it.</summary>
    public Func<SKSize, SKPath>? Outline { get; init; }

    /// <param name="eon">None shows nothing.</param>
    public void Show(AgeType? eon, WorldLife life)
    {
        _life = life;
        Set(ref _world, eon is { } shown ? PaintedWorlds.NameOf(shown) : "");
        // Enough to notice that somebody has moved in.
        Set(ref _livingThings, _world.Length == 0 ? 0 : PaintedWorlds.ThingsOf(_world).Sum(life.CountOf));
    }

    /// <summary>The same as a picture of its own, made now.</summary>
    /// <param name="middle">What lies in its middle: from the middle of the world and from its upper edge.</param>
    public static SKImage Photograph(AgeType eon, WorldLife life, SKSizeI size, SKPoint middle, float scale, EonHero? without = null)
    {
        var (world, store) = (PaintedWorlds.NameOf(eon), PictureStore.Current);
        using var surface = Surfaces.Create(size.Width, size.Height);
        var canvas = surface.Canvas;
        canvas.Translate((size.Width / 2f) - (middle.X * scale), (size.Height / 2f) - (middle.Y * scale));
        canvas.Scale(scale);
        using (var back = store.Make($"worlds/{world}/back", WorldPlace.Width * scale))
            DrawPicture(canvas, back, SKRect.Create(-WorldPlace.Width / 2, 0, WorldPlace.Width, WorldPlace.Height));
        foreach (var thing in PaintedWorlds.ThingsOf(world).Where(thing => life.CountOf(thing) > 0 && without?.Includes(thing) != true).OrderBy(static thing => thing.Depth))
        {
            using var picture = store.Make($"worlds/{world}/{thing.Picture}", Math.Max(thing.Width, thing.Height) * scale);
            for (var i = 0; i < life.CountOf(thing); i++)
                DrawMember(canvas, picture, thing, i);
        }

        return surface.Snapshot();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_world.Length == 0)
            return;
        var key = (nameof(WorldStill), _world, _livingThings, Shore, Scale, IsEmpty, WidestAnimal, HasGuests, Alone);
        if (painter.Again(key, bounds))
            return;
        var (pixels, isFitting) = (Scale * painter.Scale, true);
        var things = PaintedWorlds.ThingsOf(_world).Where(IsShown).OrderBy(static thing => thing.Depth).ToArray();
        var pictures = things.Select(static thing => thing.Picture).Concat(Alone == null ? ["back"] : []).Distinct()
            .ToDictionary(static name => name, name =>
            {
                var picture = PictureStore.Current.Get($"worlds/{_world}/{name}", pixels * SizeOf(name, things), out var isRight);
                isFitting &= isRight;
                return picture;
            });
        // What is still on its way asks for another picture when it is there.
        if (pictures.Values.Any(static picture => picture == null))
            return;
        var isNew = painter.Cached(isFitting ? key : (key, pictures.Values.Sum(static picture => picture!.UniqueId)), bounds, (canvas, size) =>
        {
            using var outline = Outline?.Invoke(size);
            if (outline != null)
                canvas.ClipPath(outline, SKClipOperation.Intersect, true);
            canvas.Translate(size.Width * Shore.X, (size.Height * Shore.Y) - (ShoreHeight * Scale));
            canvas.Scale(Scale);
            if (Alone == null)
                DrawPicture(canvas, pictures["back"]!, SKRect.Create(-WorldPlace.Width / 2, 0, WorldPlace.Width, WorldPlace.Height));
            foreach (var thing in things)
            {
                for (var i = 0; i < _life.CountOf(thing); i++)
                    DrawMember(canvas, pictures[thing.Picture]!, thing, i);
            }
        });
        if (isNew && isFitting && Alone == null)
            PictureStore.Current.Release($"worlds/{_world}/back", pixels * WorldPlace.Width);
    }

    private bool IsShown(WorldThing thing) => _life.CountOf(thing) > 0
        && (IsPlace(thing) || (!IsEmpty && thing.Width <= WidestAnimal))
        && (HasGuests || thing.Picture is not ("guests" or "belly-friends" or "burp"))
        && Alone?.Includes(thing) != false;

    private static bool IsPlace(WorldThing thing) =>
        thing.Motion is Motion.Still or Motion.Sway && thing.On == null && thing.Family is 0 or > (int)Family.Animals && !thing.Picture.EndsWith("mirror", StringComparison.Ordinal);

    private static float SizeOf(string picture, WorldThing[] things) =>
        Array.Find(things, thing => thing.Picture == picture) is { } thing ? Math.Max(thing.Width, thing.Height) : WorldPlace.Width;

    private static void DrawMember(SKCanvas canvas, SKImage picture, WorldThing thing, int member)
    {
        var pose = WorldMotion.At(thing, member, 3, Screen.DesignSize.X);
        if (pose.Opacity <= 0)
            return;
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(pose.Place.X, pose.Place.Y);
        canvas.Scale(pose.Scale.X, pose.Scale.Y);
        DrawPicture(canvas, picture, SKRect.Create(-thing.Width / 2, thing.IsStanding ? -thing.Height : -thing.Height / 2, thing.Width, thing.Height));
    }

    private static void DrawPicture(SKCanvas canvas, SKImage picture, SKRect place) =>
        canvas.DrawImage(picture, place, Sampling.Smooth);
}
