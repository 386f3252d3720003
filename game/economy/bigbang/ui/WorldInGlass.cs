/*
 * Shows the player's world as a photo inside a glass ball, with cracks that tell how near the next
 * level is and a ring of stars and Watts turning around it. Show starts the photo, TakePhotoAsync
 * takes it over when it comes, and until then Draw paints mist; Ripen sets the number of cracks,
 * from which glow, ring and shards follow. The parts that stand still go through the painter's
 * cache, while OnUpdate asks for a new frame whenever _pace is due. Photo and picture are held
 * until Clear, which leaves the photo alone once Give has handed it on.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The run in one picture: the player's own world under glass, and around it the ring of the Watts that it has brought. The glass cracks
/// the further, the nearer the next level is: one sees how ripe it is without reading.
/// </summary>
internal sealed class WorldInGlass : Graphic
{
    /// <summary>Size of the world in the ball, against the one that the player stands in.</summary>
    public const float WorldScale = 0.53f;

    /// <summary>With the ring, when the ball has its full size.</summary>
    public const float Width = 680;

    /// <summary>Where the cracks run together, from the ball's middle.</summary>
    public static readonly SKPoint Burst = new(34, 10);

    /// <summary>
    /// The parts of the ball are painted for this radius and scaled down in Draw. A box 300 high
    /// gives 300 / 2 - 8 = 142, a size of 0.83.
    /// </summary>
    private const float LargestRadius = 172;
    private const float SmallestRadius = 90;

    /// <summary>
    /// Ends needs an entry for each crack: EndOf takes its index from 0 to MostCracks - 1.
    /// </summary>
    private const int MostCracks = 9;
    private const int Shards = 13;
    private const int Stars = 10;
    private const int Watts = 14;
    private const float RingWidth = 306;
    private const float RingDepth = 72;
    private const float RingTurn = -18;
    private const float SecondsPerRound = 14;
    private const double SecondsOfFlash = 0.3;
    private const double SecondsOfShard = 0.9;

    private static readonly SKColor Ember = SKColor.Parse("#FF8A3A");
    private static readonly SKColor Gold = SKColor.Parse("#FFC060");
    private static readonly SoundSource Tick = new("string") { Volume = 0.2f };

    /// <summary>Where each crack meets the rim, in turns; the first ones lie far from each other.</summary>
    private static readonly float[] Ends = [0.93f, 0.36f, 0.64f, 0.14f, 0.8f, 0.25f, 0.5f, 0.045f, 0.71f];

    private Pace _pace = new(12);
    private WorldPhoto? _photo;
    private Task<WorldPhoto>? _photoOnItsWay;
    private SKImage? _picture;
    private (AgeType Eon, int Living) _shown;
    private int _cracks;
    private bool _isCharged;
    private bool _isGiven;
    private double _flash = double.NegativeInfinity;
    private double _nextFlash;
    private int _flashing;

    public WorldInGlass() => CatchesPointer = false;

    /// <summary>As large as the place that the page leaves to it.</summary>
    private float Radius => Math.Clamp((Box.ActualSize.Y / 2) - 8, SmallestRadius, LargestRadius);

    /// <param name="share">Of the way to the next level that this big bang would bring the player.</param>
    public void Ripen(float share, bool isCharged)
    {
        Set(ref _isCharged, isCharged);
        // From half the way on the cracks begin, at most 4 before the level is reached: 0.5 gives
        // 1, 0.75 gives 3, 0.99 gives 1 + (int)3.92 = 4. A full share gives all 9, charged or not.
        Set(ref _cracks, share >= 1 ? MostCracks : share < 0.5f || !isCharged ? 0 : 1 + (int)((share - 0.5f) * 8));
    }

    public void Show(AgeType eon)
    {
        var life = WorldLife.OfPlayer;
        var living = PaintedWorlds.ThingsOf(PaintedWorlds.NameOf(eon)).Sum(life.CountOf);
        // The same eon with the same number of things keeps its photo. Clear empties the task, so
        // the next Show after it takes a new one even if nothing has changed.
        if (_shown == (eon, living) && _photoOnItsWay != null)
            return;
        _shown = (eon, living);
        _ = TakePhotoAsync(WorldPhoto.TakeAsync(eon, life, Time.Now));
    }

    /// <summary>A closed screen keeps no world.</summary>
    public void Clear()
    {
        // The picture was made for this ball and goes in any case, the photo only while it hasn't
        // been given away. A photo still on its way is dealt with in TakePhotoAsync, which sees
        // that its task is no longer the current one.
        _picture?.Dispose();
        if (!_isGiven)
            _photo?.Dispose();
        (_photo, _picture, _photoOnItsWay) = (null, null, null);
    }

    /// <summary>The world breaks out of its glass: from now on it belongs to whoever asked for it.</summary>
    public (BallOfGlass Ball, Task<WorldPhoto> World)? Give()
    {
        // Nothing is given before Show has asked for a photo. The task may still be running:
        // whoever gets it has to await it and owns the photo that comes.
        if (_photoOnItsWay is not { } world || !IsRunning)
            return null;
        _isGiven = true;
        var middle = Box.WorldCenter;
        return (new BallOfGlass(new SKPoint(middle.X, Screen.Size.Y - middle.Y), Radius), world);
    }

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        // With _nextFlash at 0 the first pass only sets a time, 4 to 7 s ahead. Later passes pick
        // one of the cracks that are there.
        if (_cracks > 0 && Time.UnscaledNow > _nextFlash)
        {
            // The first look is a quiet one.
            if (_nextFlash > 0)
                (_flash, _flashing) = (Time.UnscaledNow, Luck.Dice.Next(_cracks));
            _nextFlash = Time.UnscaledNow + 4 + (3 * Luck.Dice.NextDouble());
            if (_flash == Time.UnscaledNow)
                Tick.Play();
        }

        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var radius = Radius;
        var (middle, size) = (new SKPoint(bounds.MidX, bounds.MidY), radius / LargestRadius);
        var breath = 0.875f + (0.125f * MathF.Sin((float)(Time.UnscaledNow / 3 % 1) * MathF.Tau));
        var isRipe = _cracks == MostCracks;
        // From back to front: glow, far half of the ring, world, glass, cracks, shards, near half
        // of the ring. Another order would put the ring wholly before or behind the ball.
        Part("Glow", 2.05f * LargestRadius, canvas => DrawGlow(canvas, _cracks));
        DrawRing(painter, middle, size, isBefore: false);
        if (_photo is { } photo)
            Part(("World", photo), LargestRadius, canvas => DrawWorld(canvas, photo));
        Part(("Glass", isRipe, _photo == null), LargestRadius + 6, canvas => DrawGlass(canvas, isRipe, isEmpty: _photo == null));
        if (_cracks > 0)
        {
            var opacity = painter.Opacity;
            painter.Opacity = opacity * breath;
            Part(("Cracks", _cracks), LargestRadius + 6, canvas => DrawCracks(canvas, 0, _cracks));
            painter.Opacity = opacity * (float)Math.Clamp(1 - ((Time.UnscaledNow - _flash) / SecondsOfFlash), 0, 1);
            if (painter.Opacity > 0)
                Part(("Flash", _flashing), LargestRadius + 6, canvas => DrawCracks(canvas, _flashing, _flashing + 1));
            // Must come before the shards: DrawLooseShard reads the opacity, and the ring is drawn
            // with it later.
            painter.Opacity = opacity;
            if (isRipe)
                Part("Shards", LargestRadius * 1.25f, DrawShards);
            DrawLooseShard(painter, middle, size);
        }

        DrawRing(painter, middle, size, isBefore: true);

        // Painted once, around the ball's middle and for its full size.
        void Part(object key, float reach, Action<SKCanvas> draw) => painter.Cached((nameof(WorldInGlass), key, _cracks),
            SKRect.Create(middle.X - (reach * size), middle.Y - (reach * size), 2 * reach * size, 2 * reach * size), (canvas, _) =>
        {
            canvas.Scale(size);
            canvas.Translate(reach, reach);
            draw(canvas);
        });
    }

    private async Task TakePhotoAsync(Task<WorldPhoto> onItsWay)
    {
        // Clear has to run first: it looks at _isGiven as it was for the old photo, and empties
        // the fields that are set next.
        Clear();
        (_photoOnItsWay, _isGiven) = (onItsWay, false);
        try
        {
            var photo = await onItsWay;
            // While waiting, Clear or a newer Show may have replaced the task. The late photo is
            // then not shown, and it is disposed unless _isGiven is set.
            if (_photoOnItsWay != onItsWay)
            {
                if (!_isGiven)
                    photo.Dispose();
                return;
            }

            _photo = photo;
            _picture = photo.Whole.Show();
            MarkDirty();
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"The world can't be shown under its glass: {fault}");
        }
    }

    private void DrawWorld(SKCanvas canvas, WorldPhoto photo)
    {
        using var outline = new SKPathBuilder();
        outline.AddCircle(0, 0, LargestRadius - 3);
        using var ball = outline.Detach();
        canvas.ClipPath(ball, SKClipOperation.Intersect, true);
        canvas.Scale(WorldScale);
        // Shifted so that the photo's Point lies in the ball's middle. The clip was set before the
        // scale and keeps its radius of 169, which at 0.53 shows about 319 units of the photo
        // around that point.
        canvas.DrawImage(_picture, SKRect.Create(-photo.Point.X, -photo.Point.Y, photo.Window.Width, photo.Window.Height), Sampling.Small);
    }

    private static void DrawGlow(SKCanvas canvas, int cracks)
    {
        var reach = 2.05f * LargestRadius;
        var (near, far) = cracks > 0 ? (Gold, Ember) : (SKColor.Parse("#9A78F0"), SKColor.Parse("#7A50E0"));
        // One crack gives 0.51, nine give 1; without cracks the glow is violet at 0.5. The second
        // stop, 0.49 of the reach, is the ball's rim, so the light falls off mostly outside it.
        var strength = cracks > 0 ? 0.45f + (0.55f * cracks / MostCracks) : 0.5f;
        using (var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(SKPoint.Empty, reach,
            [near.WithAlpha((byte)(230 * strength)), near.WithAlpha((byte)(200 * strength)), far.WithAlpha((byte)(90 * strength)), far.WithAlpha(0)],
            [0, 0.49f, 0.66f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawSoftly(new SKRect(-reach, -reach, reach, reach), SoftDrawing.Haze, soft => soft.DrawCircle(0, 0, reach, glow));
        if (cracks < MostCracks)
            return;
        // Light leaves the glass wherever a crack meets its rim.
        const float blur = 7;
        canvas.DrawSoftly(new SKRect(-reach, -reach, reach, reach), blur, soft =>
        {
            var length = LargestRadius * 1.75f;
            using var beam = new SKPaint
            {
                IsAntialias = true, MaskFilter = soft.Blur(blur), Shader = SKShader.CreateRadialGradient(SKPoint.Empty, length,
                    [SKColor.Parse("#FFE6A0").WithAlpha(0xF0), SKColor.Parse("#FFD080").WithAlpha(0xB0), Gold.WithAlpha(0)], [0.5f, 0.62f, 1], SKShaderTileMode.Clamp),
            };
            for (var i = 0; i < MostCracks; i++)
            {
                var end = EndOf(i);
                // Measured from Burst and not from the ball's middle, so that the beam goes on in
                // the line of its crack.
                var angle = MathF.Atan2(end.Y - Burst.Y, end.X - Burst.X);
                using var outline = new SKPathBuilder();
                outline.MoveTo(Burst);
                foreach (var side in (ReadOnlySpan<float>)[-0.085f, 0.085f])
                    outline.LineTo(Burst.X + (MathF.Cos(angle + side) * length), Burst.Y + (MathF.Sin(angle + side) * length));
                outline.Close();
                using var shape = outline.Detach();
                soft.DrawPath(shape, beam);
            }
        });
    }

    /// <summary>From the point to the rim with a few branches; each line three times, from its glow to its white heart.</summary>
    private static void DrawCracks(SKCanvas canvas, int from, int to)
    {
        using var outline = new SKPathBuilder();
        for (var i = from; i < to; i++)
        {
            // A seed per crack gives it the same shape whether it's drawn with the others or
            // alone, so the flash lies exactly on its crack, and cracks already there don't move
            // when one is added.
            var chance = new Random(40 + i);
            var end = EndOf(i);
            Crack(Burst, end, 7, chance, canBranch: true);
        }

        using var cracks = outline.Detach();
        using var light = new SKPaint { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        foreach (var (width, color) in (ReadOnlySpan<(float, SKColor)>)[(14, Ember.WithAlpha(0x50)), (7, Gold.WithAlpha(0xB0)), (3.4f, SKColors.White)])
        {
            (light.StrokeWidth, light.Color) = (width, color);
            canvas.DrawPath(cracks, light);
        }

        using var heart = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(Burst, 72,
                [SKColors.White, SKColors.White, SKColor.Parse("#FFF4C0").WithAlpha(0xB0), Gold.WithAlpha(0)], [0, 0.3f, 0.55f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(Burst, 72 * Math.Min(1, 0.4f + ((to - from) * 0.07f)), heart);

        void Crack(SKPoint start, SKPoint end, int steps, Random chance, bool canBranch)
        {
            outline.MoveTo(start);
            // A vector of length 1 across the crack. Start and end must differ, or it's divided by
            // zero.
            var side = new Vector2(start.Y - end.Y, end.X - start.X) / SKPoint.Distance(start, end);
            for (var step = 1; step <= steps; step++)
            {
                var way = step / (float)steps;
                // Up to 12 units to either side, most in the middle; the last step has none, so
                // the line ends exactly at its end point.
                var aside = step == steps ? 0 : (chance.NextSingle() - 0.5f) * 24 * MathF.Sin(way * MathF.PI);
                var at = new SKPoint(start.X + ((end.X - start.X) * way) + (side.X * aside), start.Y + ((end.Y - start.Y) * way) + (side.Y * aside));
                outline.LineTo(at);
                // Branches leave from steps 3 to 5, at about every second chance. The seeded
                // numbers are used in a fixed order: one more or fewer call of chance changes all
                // that follows in this crack.
                if (!canBranch || step is < 3 or > 5 || chance.Next(2) == 0)
                    continue;
                var turn = (chance.Next(2) == 0 ? 0.6f : -0.6f) + (0.3f * (chance.NextSingle() - 0.5f)) + MathF.Atan2(end.Y - start.Y, end.X - start.X);
                var length = 26 + (34 * chance.NextSingle());
                Crack(at, new SKPoint(at.X + (MathF.Cos(turn) * length), at.Y + (MathF.Sin(turn) * length)), 3, chance, canBranch: false);
                // Back to the trunk, as the branch has left the pen at its own tip.
                outline.MoveTo(at);
            }
        }
    }

    private static SKPoint EndOf(int crack)
    {
        // In turns clockwise from the right, as y goes down: 0.36 is 129.6 degrees, lower left,
        // about (-107, 129).
        var (sin, cos) = MathF.SinCos(Ends[crack] * MathF.Tau);
        return new SKPoint(cos * (LargestRadius - 4), sin * (LargestRadius - 4));
    }

    private static void DrawShards(SKCanvas canvas)
    {
        using var glass = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#F6EEFF").WithAlpha(0xE0) };
        for (var i = 0; i < Shards; i++)
        {
            // 13 shards share 9 ends, so some stand at the same angle, as 0 and 9 do; the distance
            // parts them, 1.06 against 1.14 radii. It stays below 1.2, within the square of 1.25
            // that Draw gives.
            var (sin, cos) = MathF.SinCos((Ends[i % MostCracks] + (0.03f * (i % 3 - 1))) * MathF.Tau);
            var distance = LargestRadius * (1.06f + (0.14f * Spread(i, 0.618f)));
            DrawShard(canvas, glass, new SKPoint(cos * distance, sin * distance), 4 + (6 * Spread(i, 0.414f)), i);
        }
    }

    private static void DrawShard(SKCanvas canvas, SKPaint glass, SKPoint at, float size, float turn)
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly([.. Enumerable.Range(0, 3).Select(corner =>
            new SKPoint(at.X + (MathF.Cos(turn + (corner * 1.9f)) * size), at.Y + (MathF.Sin(turn + (corner * 1.9f)) * size)))], true);
        using var shape = outline.Detach();
        canvas.DrawPath(shape, glass);
    }

    /// <summary>The one that has just come off flies a little way.</summary>
    private void DrawLooseShard(Painter painter, SKPoint middle, float size)
    {
        // Runs on the flash's clock but three times as long. Before the first flash the share is
        // infinite and nothing is drawn.
        var share = (float)((Time.UnscaledNow - _flash) / SecondsOfShard);
        if (share is < 0 or >= 1)
            return;
        var end = EndOf(_flashing);
        var distance = size * (1.03f + (0.3f * share));
        using var glass = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)(240 * painter.Opacity * (1 - share))) };
        DrawShard(painter.Canvas, glass, new SKPoint(middle.X + (end.X * distance), middle.Y + (end.Y * distance) + (20 * share * share)), 8, share * 5);
    }

    private void DrawRing(Painter painter, SKPoint middle, float size, bool isBefore)
    {
        painter.Cached((nameof(WorldInGlass), "Ring", isBefore, _isCharged, _cracks > 0),
            SKRect.Create(middle.X - (RingWidth * size) - 20, middle.Y - (180 * size), (2 * RingWidth * size) + 40, 360 * size),
            (canvas, place) => DrawBand(canvas, place, size, isBefore));
        var (sinTurn, cosTurn) = MathF.SinCos(RingTurn * MathF.PI / 180);
        var isFull = _cracks > 0;
        // 24 when there are cracks, 6 when only charged, else none. The test i % 5 < 2 below makes
        // 10 stars and 14 Watts of 24, so it must be changed together with the two constants.
        var count = isFull ? Stars + Watts : _isCharged ? 6 : 0;
        for (var i = 0; i < count; i++)
        {
            var (own, other) = (Spread(i, 0.618f), Spread(i, 0.414f));
            var (sin, cos) = MathF.SinCos((float)(((Time.UnscaledNow / SecondsPerRound) + ((i + (0.6f * own)) / count)) % 1) * MathF.Tau);
            // A sin above 0 is the lower half, nearer to the viewer. Each of the two passes draws
            // its own half and skips the other's.
            if (sin > 0 != isBefore)
                continue;
            // Towards the viewer everything is larger, in a few sizes, so that their pictures can be used again.
            var isStar = i % 5 < 2;
            // Rounded to multiples of 3: star 0 at the very front is 22 * 1.2 = 26.4 and becomes
            // 27 at full size.
            var width = MathF.Round((isStar ? 22 + (10 * other) : 12 + (8 * other)) * (0.9f + (0.3f * sin)) * size / 3) * 3;
            var reach = 1 - (0.09f * own);
            var (x, y) = (cos * RingWidth * reach * size, sin * RingDepth * reach * size);
            // Turned by hand by the same angle that DrawBand gives the canvas, or the pictures
            // would leave the band.
            var place = new SKPoint(middle.X + (x * cosTurn) - (y * sinTurn), middle.Y + (x * sinTurn) + (y * cosTurn));
            painter.Picture(PictureStore.Current.Get(isStar ? "experience" : "watts", 40 * painter.Scale),
                SKRect.Create(MathF.Round(place.X - (width / 2)), MathF.Round(place.Y - (width / 2)), width, width));
        }
    }

    private void DrawBand(SKCanvas canvas, SKSize place, float size, bool isBefore)
    {
        canvas.Translate(place.Width / 2, place.Height / 2);
        canvas.RotateDegrees(RingTurn);
        canvas.Scale(size);
        var isFull = _cracks > 0;
        var color = SKColor.Parse(isFull ? "#FFE7A8" : "#C2B0F4");
        foreach (var (share, width, alpha) in (ReadOnlySpan<(float, float, int)>)[
            (1.02f, 1.4f, 0x70), (0.98f, isFull ? 2.6f : 1.2f, isFull ? 0xD8 : 0x90), (0.93f, 1.2f, 0x60), (0.88f, 1, 0x38)])
        {
            using var band = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = color.WithAlpha((byte)alpha) };
            // Arcs run clockwise from the right: 0 to 180 is the lower half, which has to agree
            // with the test of sin in DrawRing.
            canvas.DrawArc(new SKRect(-RingWidth * share, -RingDepth * share, RingWidth * share, RingDepth * share), isBefore ? 0 : 180, 180, false, band);
        }
    }

    private static void DrawGlass(SKCanvas canvas, bool isRipe, bool isEmpty)
    {
        const float radius = LargestRadius;
        if (isEmpty)
        {
            // The world is on its way.
            using var mist = new SKPaint
            {
                IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, -radius), new SKPoint(0, radius),
                    [SKColor.Parse("#C8A0E0"), SKColor.Parse("#7AA8E8"), SKColor.Parse("#2A60B0")], [0, 0.5f, 1], SKShaderTileMode.Clamp),
            };
            canvas.DrawCircle(0, 0, radius - 3, mist);
        }

        using (var curve = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new SKPoint(0, -14), radius + 8,
            [SKColors.Transparent, SKColors.Transparent, SKColor.Parse("#3B1150").WithAlpha(0x48), (isRipe ? SKColor.Parse("#FF9A4A") : SKColor.Parse("#8A6AE8")).WithAlpha(0xB0)],
            [0, 0.68f, 0.89f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawCircle(0, 0, radius - 3, curve);
        using (var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 6, Shader = SKShader.CreateLinearGradient(new SKPoint(0, -radius), new SKPoint(0, radius),
            isRipe ? [SKColor.Parse("#FFF3CC"), SKColor.Parse("#FFC458")] : [SKColor.Parse("#D8C8FF"), SKColor.Parse("#8A6AE4")], SKShaderTileMode.Clamp) })
            canvas.DrawCircle(0, 0, radius - 3, rim);
        // Turns the canvas for what follows, so the shine has to stay last.
        canvas.RotateDegrees(-28);
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0x60), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
        canvas.DrawOval(0, -radius * 0.78f, radius * 0.42f, radius * 0.09f, shine);
    }

    private static float Spread(int index, float step) => index * step % 1;
}
