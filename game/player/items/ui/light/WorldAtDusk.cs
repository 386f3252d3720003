using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The player's world when something shines in it: the country lies in dusk, and whoever lives there has the light on his back. It is
/// painted once, beside the game, and holds its breath as long as the light is there; no page shines through.
/// </summary>
internal sealed class WorldAtDusk : Component
{
    /// <summary>Of the painted country: the dusk is soft, and half as many pixels show it as well.</summary>
    private const float Softness = 0.5f;

    /// <summary>Units that the sheets reach beyond the window, so that nothing moves behind their edges.</summary>
    private const float Beyond = 4;

    /// <summary>By so much what the light sees is larger than what it leaves dark: the rest is a bright edge.</summary>
    private const float EdgeShare = 0.012f;

    /// <summary>Where the stage writes, in the painted world.</summary>
    private const float WordsTop = 684;
    private const float WordsBottom = 920;
    private const float HalfOfWords = 250;
    private const float BehindWords = 0.2f;

    private static readonly SKColor[] Dusk = [SKColor.Parse("#A890E0"), SKColor.Parse("#6450B0"), SKColor.Parse("#3C2C88"), SKColor.Parse("#281C68")];
    private static readonly SKColor[] Lit = [SKColor.Parse("#FFF4E0"), SKColor.Parse("#FFDCA8"), SKColor.Parse("#8A78B8"), SKColor.Parse("#2E2270")];
    private static readonly PanelStyle Plain = new() { Fill = Dusk[1], FillBottom = Dusk[3] };
    private static readonly SKColor Edge = SKColor.Parse("#FFE6A8");

    private static int _painted;

    private readonly Sheet _country = new();
    private readonly Sheet _life = new() { CatchesPointer = false };
    private int _wanted;

    /// <summary>Sky, land and sea.</summary>
    public SceneObject CreateCountry(string name) => new SceneObject(name, new Panel(Plain), _country, this).Fill(-Beyond, -Beyond, -Beyond, -Beyond);

    /// <summary>All that lives there, to be laid over the light.</summary>
    public SceneObject CreateLife(string name) => new SceneObject(name, _life).Fill(-Beyond, -Beyond, -Beyond, -Beyond);

    /// <summary>It is plainly violet until the painted one is there.</summary>
    /// <param name="light">In units from the window's upper left corner.</param>
    /// <param name="isBeachFree">Whoever stands in the middle steps aside for what stands there now.</param>
    public async void Fall(Vector2 light, bool isBeachFree)
    {
        var wanted = ++_wanted;
        if (WorldView.Current is not { } world)
            return;
        if (!world.IsThere)
        {
            RoutineInvoker.RunNextFrame(() =>
            {
                if (wanted == _wanted && !IsDestroyed)
                    Fall(light, isBeachFree);
            });
            return;
        }

        var place = WorldPlace.In(Screen.Size, Screen.FreeWidth);
        var pieces = world.LookAround().Where(piece => !isBeachFree || !IsInTheWay(piece.Thing, piece.Pose)).Select(LeaveTheWords);
        var scene = new Scene($"worlds/{world.Name}/", [.. pieces], place, Screen.Size + new Vector2(2 * Beyond), Screen.PixelScale, new SKPoint(light.X, light.Y));
        var store = PictureStore.Current;
        (SKImage Country, SKImage Life) painted;
        if (store.IsImmediate)
        {
            painted = scene.Paint(store);
        }
        else
        {
            await Task.WhenAll(scene.Pictures.Select(picture => store.PreloadAsync([picture.Id], picture.Size)));
            painted = await Task.Run(() => scene.Paint(store));
        }

        if (wanted != _wanted || IsDestroyed)
        {
            painted.Country.Dispose();
            painted.Life.Dispose();
            return;
        }

        _country.Show(painted.Country, ++_painted);
        _life.Show(painted.Life, ++_painted);
    }

    private static bool IsInTheWay(WorldThing thing, Pose pose) =>
        thing is { Depth: >= 3, Height: < 150 } && Math.Abs(pose.Place.X) < 240 && pose.Place.Y + (thing.IsStanding ? 0 : thing.Height / 2) is > 540 and < 640;

    /// <summary>Whoever swims behind the name and the amount of what shines there is only guessed.</summary>
    private static (string Picture, WorldThing Thing, Pose Pose) LeaveTheWords((string Picture, WorldThing Thing, Pose Pose) piece)
    {
        var (thing, pose) = (piece.Thing, piece.Pose);
        var isBehind = !thing.IsStanding && Math.Abs(pose.Place.X) < HalfOfWords + (thing.Width / 2) && pose.Place.Y + (thing.Height / 2) > WordsTop && pose.Place.Y - (thing.Height / 2) < WordsBottom;
        return isBehind ? piece with { Pose = pose with { Opacity = pose.Opacity * BehindWords } } : piece;
    }

    /// <summary>It is day again.</summary>
    public void Lift()
    {
        _wanted++;
        _country.Show(null, 0);
        _life.Show(null, 0);
    }

    private sealed class Sheet : Graphic
    {
        private SKImage? _image;
        private int _number;

        public void Show(SKImage? image, int number)
        {
            _image?.Dispose();
            (_image, _number) = (image, number);
            MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // Only now it is known that nothing behind it can be seen.
            if (_image is { } image && painter.Cached((nameof(WorldAtDusk), _number), bounds, (canvas, size) => canvas.DrawImage(image, SKRect.Create(size), Sampling.Smooth)))
                MarkDirty();
        }
    }

    private sealed record Scene(string Folder, (string Picture, WorldThing Thing, Pose Pose)[] Life, WorldPlace Place, Vector2 Size, float Scale, SKPoint Light)
    {
        private float Sharpness => Place.Scale * Scale;

        public IEnumerable<(string Id, float Size)> Pictures =>
        [
            (Folder + "back", WorldPlace.Width * Sharpness * Softness), (Folder + "front", WorldPlace.Width * Sharpness * Softness),
            .. Life.Select(piece => (piece.Picture, SizeOf(piece.Thing))).Distinct(),
        ];

        public (SKImage Country, SKImage Life) Paint(PictureStore store)
        {
            using var country = NewSurface();
            DrawSheet(country.Canvas, store, "back");
            foreach (var piece in Life.Where(static piece => IsFar(piece.Thing)))
                DrawPiece(country.Canvas, store, piece);
            Shade(country.Canvas, Dusk, 1150);

            using var life = NewSurface();
            foreach (var piece in Life.Where(static piece => !IsFar(piece.Thing)))
                DrawPiece(life.Canvas, store, piece);
            using var plain = life.Snapshot();
            using var edge = NewSurface();
            using (var bright = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Edge, SKBlendMode.SrcIn) })
                DrawWhole(edge.Canvas, plain, bright);
            using (var inside = new SKPaint { BlendMode = SKBlendMode.DstOut })
            {
                edge.Canvas.Save();
                edge.Canvas.Scale(1 + EdgeShare, 1 + EdgeShare, Light.X, Light.Y);
                DrawWhole(edge.Canvas, plain, inside);
                edge.Canvas.Restore();
            }

            DrawSheet(life.Canvas, store, "front");
            Shade(life.Canvas, Lit, 900);
            Fade(edge.Canvas);
            using (var shine = edge.Snapshot())
                DrawWhole(life.Canvas, shine, null);
            return (country.Snapshot(), life.Snapshot());
        }

        /// <summary>Woods at the horizon are a part of the country.</summary>
        private static bool IsFar(WorldThing thing) => thing.Depth <= 1;

        private float SizeOf(WorldThing thing) => Math.Max(thing.Width, thing.Height) * Sharpness;

        /// <summary>In units from the window's upper left corner.</summary>
        private SKSurface NewSurface()
        {
            var surface = Surfaces.Create((int)MathF.Round(Size.X * Scale), (int)MathF.Round(Size.Y * Scale));
            surface.Canvas.Scale(Scale);
            surface.Canvas.Translate(Beyond, Beyond);
            return surface;
        }

        private void DrawWhole(SKCanvas canvas, SKImage sheet, SKPaint? paint) => canvas.DrawImage(sheet, SKRect.Create(-Beyond, -Beyond, Size.X, Size.Y), Sampling.Smooth, paint);

        private void DrawSheet(SKCanvas canvas, PictureStore store, string name)
        {
            if (store.Get(Folder + name, WorldPlace.Width * Sharpness * Softness) is not { } image)
                return;
            var scale = WorldPlace.Width * Place.Scale / image.Width;
            var matrix = SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(Place.Middle - (WorldPlace.Width * Place.Scale / 2), -Place.Rise));
            using var shader = image.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Clamp, Sampling.Smooth, matrix);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawPaint(paint);
        }

        private void DrawPiece(SKCanvas canvas, PictureStore store, (string Picture, WorldThing Thing, Pose Pose) piece)
        {
            var (id, thing, pose) = piece;
            if (store.Get(id, SizeOf(thing)) is not { } image)
                return;
            using var restore = new SKAutoCanvasRestore(canvas);
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(pose.Opacity, 0, 1))) };
            canvas.Translate(Place.Middle, -Place.Rise);
            canvas.Scale(Place.Scale);
            canvas.Translate(pose.Place.X, pose.Place.Y);
            canvas.RotateDegrees(pose.Turn);
            canvas.Scale(pose.Scale.X, pose.Scale.Y);
            canvas.DrawImage(image, SKRect.Create(-thing.Width / 2, thing.IsStanding ? -thing.Height : -thing.Height / 2, thing.Width, thing.Height), Sampling.Small, paint);
        }

        /// <summary>Multiplies what is there by colours that grow darker away from the light.</summary>
        private void Shade(SKCanvas canvas, SKColor[] colors, float reach)
        {
            using var light = SKShader.CreateRadialGradient(Light, reach, colors, [0.12f, 0.36f, 0.66f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Modulate };
            canvas.DrawPaint(paint);
        }

        private void Fade(SKCanvas canvas)
        {
            using var light = SKShader.CreateRadialGradient(Light, 900, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0x30)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.DstIn };
            canvas.DrawPaint(paint);
        }
    }
}
