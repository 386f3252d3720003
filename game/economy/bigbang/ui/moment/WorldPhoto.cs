using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A world as it stands at one moment, as large as the window. It is taken beside the game, which would stand still for it otherwise.</summary>
internal sealed class WorldPhoto : IDisposable
{
    private const int MostPixels = 2_100_000;

    /// <summary>Where the sea begins, a little above its edge: there lies the point.</summary>
    private const float PointHeight = 610;

    private WorldPhoto(PixelSheet whole, PixelSheet ground, IReadOnlyList<Holding> holding, SKSize window, SKPoint point) =>
        (Whole, Ground, Those, Window, Point) = (whole, ground, holding, window, point);

    public PixelSheet Whole { get; }

    /// <summary>The same without those who hold on.</summary>
    public PixelSheet Ground { get; }

    /// <summary>Who holds on when the ground goes; the eon's hero is the first.</summary>
    public IReadOnlyList<Holding> Those { get; }

    /// <summary>Its size in units.</summary>
    public SKSize Window { get; }

    /// <summary>Into it everything falls, and out of it comes the light.</summary>
    public SKPoint Point { get; }

    /// <summary>Pixels for one unit.</summary>
    public float Scale => Whole.Width / Window.Width;

    /// <summary>The middle of the water line, wherever the window is high enough for it.</summary>
    public static SKPoint PointIn(Vector2 window) => new(window.X / 2, WorldPlace.In(window, window.X).Down(PointHeight));

    /// <param name="time">By the world's own clock.</param>
    /// <param name="free">The part of the window in whose middle it stands; none is the whole window.</param>
    public static Task<WorldPhoto> TakeAsync(AgeType eon, WorldLife life, double time, float? free = null) =>
        TakeAsync(eon, life, time, WorldPlace.In(Screen.Size, free ?? Screen.Size.X), EonCast.Of(eon)?.Holding ?? []);

    /// <summary>Seen from another place, and in one piece.</summary>
    public static Task<WorldPhoto> TakeAsync(AgeType eon, WorldLife life, double time, WorldPlace place) => TakeAsync(eon, life, time, place, []);

    private static Task<WorldPhoto> TakeAsync(AgeType eon, WorldLife life, double time, WorldPlace place, List<string> names)
    {
        var world = PaintedWorlds.NameOf(eon);
        // Only the game's own thread may ask the player's life.
        var things = PaintedWorlds.ThingsOf(world).Select(thing => new Living(thing, life.CountOf(thing)))
            .Where(static living => living.Count > 0).OrderBy(static living => living.Thing.Depth).ToArray();
        var (window, pixelScale, pictures) = (Screen.Size, Screen.PixelScale, PictureStore.Current);
        var work = OutsideWork.Begin();
        return Task.Run(() =>
        {
            using (work)
                return Take($"worlds/{world}/", things, names, window, place, pixelScale, time, pictures);
        });
    }

    public void Dispose()
    {
        if (Ground != Whole)
            Ground.Dispose();
        Whole.Dispose();
        foreach (var one in Those)
            one.Picture.Dispose();
    }

    private static WorldPhoto Take(string folder, Living[] things, List<string> names, Vector2 window, WorldPlace place, float pixelScale, double time, PictureStore store)
    {
        var scale = Math.Min(pixelScale, MathF.Sqrt(MostPixels / (window.X * window.Y)));
        var sharpness = scale * place.Scale;
        var pictures = things.Select(static living => (living.Thing.Picture, Size: Math.Max(living.Thing.Width, living.Thing.Height)))
            .Append(("back", WorldPlace.Width)).Append(("front", WorldPlace.Width)).DistinctBy(static wanted => wanted.Item1)
            .AsParallel().WithDegreeOfParallelism(4).ToDictionary(static wanted => wanted.Item1, wanted => store.Make(folder + wanted.Item1, wanted.Item2 * sharpness));
        try
        {
            var scene = new Scene(things, pictures, place, window, time);
            var holding = names.SelectMany(name => things.Where(living => living.Thing.Picture == name).Take(1))
                .Select(living => scene.PlaceOf(living.Thing, 0) is var at && at.MidX > 0 && at.MidX < window.X && at.MidY > 0 && at.MidY < window.Y ? living : null).OfType<Living>().ToArray();
            var whole = Paint([]);
            var ground = holding.Length == 0 ? whole : Paint(holding);
            return new WorldPhoto(whole, ground, [.. holding.Select(living => scene.Cut(living.Thing, scale))], new SKSize(window.X, window.Y), PointIn(window));

            PixelSheet Paint(Living[] left)
            {
                var sheet = new PixelSheet((int)MathF.Round(window.X * scale), (int)MathF.Round(window.Y * scale));
                sheet.Paint(canvas =>
                {
                    canvas.Scale(sheet.Width / window.X, sheet.Height / window.Y);
                    scene.Paint(canvas, left);
                });
                return sheet;
            }
        }
        finally
        {
            foreach (var picture in pictures.Values)
                picture.Dispose();
        }
    }

    /// <summary>Somebody with those who ride on him, cut out of the world.</summary>
    /// <param name="Place">In the window, in units.</param>
    public sealed record Holding(SKImage Picture, SKRect Place);

    private sealed record Living(WorldThing Thing, int Count);

    /// <summary>The world's things at their places at one moment.</summary>
    private sealed class Scene(Living[] things, Dictionary<string, SKImage> pictures, WorldPlace place, Vector2 window, double time)
    {
        /// <param name="left">One of each of them is left out, with his riders.</param>
        public void Paint(SKCanvas canvas, Living[] left)
        {
            var size = new SKSize(window.X, window.Y);
            WorldSheet.Paint(canvas, size, pictures["back"], place);
            foreach (var (thing, count) in things)
            {
                if (thing.On != null && left.Any(living => living.Thing.Picture == thing.On))
                    continue;
                for (var i = left.Any(living => living.Thing == thing) ? 1 : 0; i < count; i++)
                    Paint(canvas, thing, i);
            }

            WorldSheet.Paint(canvas, size, pictures["front"], place);
        }

        public SKRect PlaceOf(WorldThing thing, int member)
        {
            var pose = PoseOf(thing, member);
            var (width, height) = (thing.Width * Math.Abs(pose.Scale.X) * place.Scale, thing.Height * pose.Scale.Y * place.Scale);
            var (x, y) = (place.Middle + (pose.Place.X * place.Scale), place.Down(pose.Place.Y));
            return SKRect.Create(x - (width / 2), thing.IsStanding ? y - height : y - (height / 2), width, height);
        }

        public Holding Cut(WorldThing thing, float scale)
        {
            var riders = things.Where(living => living.Thing.On == thing.Picture).ToArray();
            var reach = riders.Aggregate(PlaceOf(thing, 0), (all, rider) => SKRect.Union(all, PlaceOf(rider.Thing, 0)));
            reach.Inflate(2, 2);
            using var surface = Surfaces.Create((int)MathF.Ceiling(reach.Width * scale), (int)MathF.Ceiling(reach.Height * scale));
            surface.Canvas.Scale(scale);
            surface.Canvas.Translate(-reach.Left, -reach.Top);
            Paint(surface.Canvas, thing, 0);
            foreach (var (rider, count) in riders)
            {
                for (var i = 0; i < count; i++)
                    Paint(surface.Canvas, rider, i);
            }

            return new Holding(surface.Snapshot(), reach);
        }

        private Pose PoseOf(WorldThing thing, int member)
        {
            var pose = WorldMotion.At(thing, member, time, window.X / place.Scale);
            if (thing.Path != null)
                pose = pose with { Place = pose.Place + new Vector2(((window.X / 2) - place.Middle) / place.Scale, 0) };
            if (thing.On == null || Array.Find(things, living => living.Thing.Picture == thing.On) is not { } carrier)
                return pose;
            return pose with { Place = pose.Place + WorldMotion.At(carrier.Thing, 0, time, window.X).Place - new Vector2(carrier.Thing.X, carrier.Thing.Y) };
        }

        private void Paint(SKCanvas canvas, WorldThing thing, int member)
        {
            var pose = PoseOf(thing, member);
            if (pose.Opacity <= 0)
                return;
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(place.Middle + (pose.Place.X * place.Scale), place.Down(pose.Place.Y));
            canvas.RotateDegrees(pose.Turn);
            canvas.Scale(pose.Scale.X * place.Scale, pose.Scale.Y * place.Scale);
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * Math.Min(1, pose.Opacity))) };
            canvas.DrawImage(pictures[thing.Picture], SKRect.Create(-thing.Width / 2, thing.IsStanding ? -thing.Height : -thing.Height / 2, thing.Width, thing.Height), Sampling.Smooth, paint);
        }
    }
}
