using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// What stands before the places where a world's land begins anew, in windows wider than the world: a group of trees on land, a few near
/// plants in the sea. No two places are alike.
/// </summary>
internal static class WorldSeams
{
    private const float Land = 573;
    private const float BelowTheWindow = 1300;

    /// <summary>From the seam, height, and whether it is turned around; for the left seam and the right one.</summary>
    private static readonly (float X, float Height, bool IsMirrored)[][] Trees =
        [[(-86, 330, false), (6, 410, true), (92, 300, false)], [(-60, 390, true), (44, 320, false), (122, 350, true)]];

    private static readonly (float X, float Height, bool IsMirrored)[][] Weeds = [[(-70, 760, false), (66, 500, true)], [(20, 640, true)]];

    public static SceneObject Create(string world, IReadOnlyList<WorldThing> things)
    {
        var seams = new SceneObject("Seams");
        var plants = things.Where(static thing => thing is { IsStanding: true, On: null, Motion: Motion.Sway or Motion.Still, HasLikes: true }).ToArray();
        var onLand = plants.Where(static thing => thing.Y is > 530 and < 600).ToArray();
        var tree = onLand.MaxBy(static thing => thing.Height);
        var green = onLand.Where(static thing => thing.Family == 4).MinBy(static thing => thing.Height);
        var weed = plants.Where(static thing => thing is { Y: > 800, Motion: Motion.Sway } && thing.Height > 1.8f * thing.Width).MaxBy(static thing => thing.Height);
        for (var side = 0; side < 2; side++)
        {
            var x = (side == 0 ? -1 : 1) * WorldPlace.Period / 2;
            if (tree != null)
            {
                foreach (var (aside, height, isMirrored) in Trees[side])
                    seams.Add(Stand(new Picture(NameOf(tree)) { CatchesPointer = false }, tree, x + aside, Land, height, isMirrored));
            }

            if (green != null)
            {
                for (var i = 0; i < 5; i++)
                    seams.Add(Stand(new Picture(NameOf(green)) { CatchesPointer = false }, green,
                        x - 120 + (i * 58) + (side * 17), Land + 4 + (i % 2 * 4), green.Height * (1.1f + (0.2f * (i % 3))), i % 2 == side));
            }

            if (weed == null)
                continue;
            foreach (var (aside, height, isMirrored) in Weeds[side])
                seams.Add(Stand(new NearPlant(NameOf(weed)) { CatchesPointer = false }, weed, x + aside, BelowTheWindow, height, isMirrored));
        }

        return seams;

        string NameOf(WorldThing thing) => $"worlds/{world}/{thing.Picture}";
    }

    public static SceneObject ScaledBy(this SceneObject thing, float scale)
    {
        thing.Box.Scale = new Vector2(scale);
        return thing;
    }

    private static SceneObject Stand(Graphic picture, WorldThing thing, float x, float y, float height, bool isMirrored)
    {
        // Larger than that it would look like a picture of itself.
        height = Math.Min(height, thing.Height * 2.2f);
        var made = new SceneObject("Plant", picture).Size(thing.Width * height / thing.Height, height).At(Anchor.Center, x, -y).PivotAt(0.5f, 0);
        made.Box.Position = new Vector2(x, -y);
        made.Box.Scale = new Vector2(isMirrored ? -1 : 1, 1);
        return made;
    }

    /// <summary>So near that it is dark and out of focus.</summary>
    private sealed class NearPlant(string picture) : Graphic
    {
        private const float Blur = 4.5f;
        private const float Light = 0.65f;

        /// <summary>Two hundredths of its height to each side, at its top: a turn around the foot looks the same.</summary>
        private const float Sway = 1.15f;
        private const double SecondsOfSway = 9;

        private Pace _pace = new(10);

        protected override void OnUpdate()
        {
            if (Time.TargetFrameRate > 30 && _pace.IsDue())
                Box.Rotation = MathF.Round(10 * Sway * MathF.Sin((float)(((Time.Now / SecondsOfSway) + (Box.Position.X * 0.0007)) % 1 * Math.Tau))) / 10;
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (PictureStore.Current.Get(picture, bounds.Height * painter.Scale) is not { } image)
                return;
            painter.Cached((nameof(NearPlant), image.UniqueId), SKRect.Inflate(bounds, 3 * Blur, 3 * Blur), (canvas, size) =>
            {
                using var dark = SKColorFilter.CreateColorMatrix([Light, 0, 0, 0, 0, 0, Light, 0, 0, 0, 0, 0, Light, 0, 0, 0, 0, 0, 0.92f, 0]);
                using var blur = SKImageFilter.CreateBlur(Blur, Blur);
                using var paint = new SKPaint { ColorFilter = dark, ImageFilter = blur };
                canvas.DrawImage(image, SKRect.Inflate(SKRect.Create(size), -3 * Blur, -3 * Blur), Sampling.Smooth, paint);
            });
        }
    }
}
