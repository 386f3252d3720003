/*
 * Builds the gallop out of painted pictures, hit shapes and behaviours. Create makes the horse and
 * the track first, because the game needs that horse and the score spots the tiles leave behind,
 * and then nests it all in a world at the lower edge. The horse keeps its place across while
 * strips slide past it at their own speeds. HorseFigure takes its pictures from Art and its shadow
 * from Shadow, so both serve more than this scene's own objects.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The steppe of the first gallop. Everything counts from the middle of the lower edge; the grass stands at <see cref="Grass"/>.</summary>
internal static class GallopScene
{
    public const string Name = "First Gallop";

    private const float Grass = 400;
    private const float Period = 1080;
    public const float HorseX = -118;

    /// <summary>Whatever the speed.</summary>
    public const float JumpLength = 380;

    /// <summary>Units a second at a speed of 1.</summary>
    private const float Pace = 200;

    /// <summary>One thing in the way on each.</summary>
    private const float Tile = 540;

    private const float AppleHeight = 345;

    /// <summary>What may lie in the way, how far from the middle of its tile, and how much of it is hard.</summary>
    private static readonly (string Picture, float X, float Width, float Height)[] Obstacles =
        [("log", -44, 76, 70), ("rock", 18, 70, 82), ("turtle", 52, 78, 50), ("cactus", -12, 64, 96), ("log", 44, 76, 70), ("rock", -52, 70, 82)];

    /// <summary>
    /// Has to stay above Pictures: static initializers run from top to bottom, and Pictures takes
    /// Art when it is built.
    /// </summary>
    public static PaintedSet Art { get; } = new("runner");

    public static MiniGameLook Pictures { get; } = new(Art)
    {
        HintTag = "MINIGAME_HINT_GALLOP", Hero = "horse", HeroSize = 1.05f, HeroMiddle = new Vector2(0, 150), HeroMouth = new Vector2(140, 88), HeroSizeAtResult = 0.95f, Piece = "apple", Vessel = "manger", HeroPlace = new Vector2(-40, -66), BesideEmpty = (new Vector2(-176, -152), 96), Wound = new Vector2(-108, 176),
        CreateStand = static () => new SceneObject("Meadow") { Art.Create("ground", -Period / 2, -90) }.Size(0, 0),
        CreateNight = CreateNight,
    };

    public static SceneObject Create()
    {
        // 380 / 200 gives a jump of 1.9 seconds, the time in which the track covers one jump
        // length at a speed of 1.
        var horse = new MiniGameInfiniteRunnerCharacterBehaviour { _jumpTime = JumpLength / Pace };
        var spots = new List<MiniGameScoreSpawnerBehaviour>();
        // The limits are -810 and 1350, which is 2160 apart: exactly four tiles of 540. Whoever
        // changes the number of tiles has to move the limits with it.
        var track = new SlideableTilesBehaviour { _speed = Pace, _minPosVector = new Vector2(-1.5f * Tile, 0), _maxPosVector = new Vector2(2.5f * Tile, 0) };
        // Places -1, 0, 1 and 2 put the tiles at -540, 0, 540 and 1080. The list is filled at
        // once, and each CreateTile adds its spot to spots on the way, so this must come before
        // the game copies them.
        track._toSlide = [.. Enumerable.Range(-1, 4).Select(place => CreateTile(place, spots))];
        // The shares make depth: far slides at 20 units a second, near at 60. The ground moves at
        // 200 like the track, otherwise the obstacles would drift over the grass.
        var (far, near, ground) = (Strip("far", 0.1f), Strip("near", 0.3f), Strip("ground", 1));
        var game = new MiniGameInfiniteRunnerBehaviour(horse) { _tiles = [track, ground, near, far], _scores = [.. spots] };
        var figure = new HorseFigure(horse, game);
        return new SceneObject(Name, new Stage { StepsPerSecond = FlightScene.StepsPerSecond }, game, new RoundPause(() => game.IsGameStarted, MiniGameOneTapController.OnClick), new Panel(SKColor.Parse("#150E46")))
        {
            new SceneObject("World")
            {
                new SceneObject("Sky", new Picture("things/runner/sky") { CatchesPointer = false }).Size(Period, 1280).Stand(0.5f, 0),
                new SceneObject("Far", far).Size(0, 0).Stand(0.5f, 0.5f, 0, 1085).Holding(far), new SceneObject("Near", near).Size(0, 0).Stand(0.5f, 0.5f, 0, 620).Holding(near),
                new SceneObject("Ground", ground).Size(0, 0).Stand(0.5f, 0.5f, 0, Grass + 24).Holding(ground),
                new SceneObject("Track", track).Size(0, 0).Stand(0.5f, 0.5f, 0, Grass).Holding(track),
                new SceneObject("Start Line")
                {
                    // Only its middle is hard, down to where even a turtle is in the way.
                    new SceneObject("Horse", horse, new HitShape { ReportsContacts = true, CatchesPointer = false }) { Tag = MiniGameInfiniteRunnerCharacterBehaviour.Tag }.Size(100, 136).Stand(0.5f, -42 / 136f),
                    figure.Create(),
                }.Size(0, 0).Stand(0.5f, 0.5f, HorseX, Grass),
            }.Size(0, 0).At(Anchor.Bottom),
        }.Fill();
    }

    /// <summary>
    /// Hangs the tiles below their strip. Each tile must already belong to a scene object, which
    /// Strip and CreateTile see to.
    /// </summary>
    private static SceneObject Holding(this SceneObject strip, SlideableTilesBehaviour tiles)
    {
        foreach (var tile in tiles._toSlide)
            strip.Add(tile.SceneObject);
        return strip;
    }

    /// <summary>Scenery that repeats, twice, so that it reaches across the window wherever it is.</summary>
    private static SlideableTilesBehaviour Strip(string picture, float share)
    {
        // Two pictures of 1080 need limits 2160 apart, here -1620 and 540. They start at -540 and
        // 540.
        var strip = new SlideableTilesBehaviour { _speed = Pace * share, _minPosVector = new Vector2(-1.5f * Period, 0), _maxPosVector = new Vector2(Period / 2, 0) };
        strip._toSlide = [.. new[] { -0.5f, 0.5f }.Select(place =>
        {
            var tile = new SlideableBackgroundTileBehaviour(new Vector2(place * Period, 0));
            // The object itself is not needed here; making it ties the tile to a scene object,
            // which Holding reads later.
            _ = new SceneObject("Land", tile) { Art.Create(picture) }.Size(0, 0);
            return tile;
        })];
        return strip;
    }

    /// <summary>
    /// Makes one tile with its own copy of all obstacles and fruit, and adds its score spot to the
    /// caller's list.
    /// </summary>
    private static SlideableBackgroundTileBehaviour CreateTile(int place, List<MiniGameScoreSpawnerBehaviour> spots)
    {
        var things = Obstacles.Select(static one => CreateObstacle(one.Picture, one.X, one.Width, one.Height)).ToList();
        SceneObject[] fruit = [CreateFruit("apple"), CreateFruit("apple"), CreateFruit("green-apple"), CreateFruit("pear")];
        var spot = new MiniGameScoreSpawnerBehaviour(MiniGameInfiniteRunnerCharacterBehaviour.Tag, fruit);
        spots.Add(spot);
        // A round begins below the posts, on free ground: the snail is there to jump over without any danger.
        var start = place == 0 ? CreateStart() : null;
        // Place 0 is forced to show the start posts and place 2 the first obstacle, the log. The
        // tiles at -1 and 1 have nothing forced on them.
        var tile = new SlideableBackgroundTileBehaviour(new Vector2(place * Tile, 0))
        {
            _possibleSceneObjects = [.. things], _callbackReceivers = [spot], AdditionalConfig = new(0, ForcedSceneObject: place switch { 0 => start, 2 => things[0], _ => null }),
        };
        // The obstacles go in together, but the posts are not among them and have to be added on
        // their own.
        var made = new SceneObject("Tile", tile) { things }.Size(0, 0);
        if (start != null)
            made.Add(start);

        // Centred 345 above the grass with a radius of 52, the shape begins at 293. The horse's
        // own shape ends at 42 + 136 = 178 when it stands, so it runs below the fruit and has to
        // jump for it.
        made.Add(new SceneObject("Fruit", spot, new HitShape { ReportsContacts = true, CatchesPointer = false, Radius = 52, Meets = [""], Group = "thing" }) { fruit }.Size(100, 100).Stand(0.5f, 0.5f, 0, AppleHeight));
        return tile;
    }

    /// <summary>
    /// The hard part grows upwards from 6 below the grass. The turtle, the lowest at 50, thus ends
    /// at 44, only 2 above the lower edge of the horse's shape at 42: a smaller height would let
    /// the horse run through it.
    /// </summary>
    private static SceneObject CreateObstacle(string picture, float x, float width, float height) => new SceneObject("Obstacle")
    {
        Shadow(width * 1.9f), Art.Create(picture),
        new SceneObject("Hard", new MiniGameObstacleBehaviour(MiniGameInfiniteRunnerCharacterBehaviour.Tag), new HitShape { ReportsContacts = true, CatchesPointer = false, Meets = [""], Group = "thing" }).Size(width, height).Stand(0.5f, 0),
    }.Size(0, 0).Stand(0.5f, 0.5f, x, -6).Hidden();

    private static SceneObject CreateFruit(string picture) => new SceneObject(picture)
    {
        new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFF0B0").WithAlpha(0x78))) { CatchesPointer = false }).Size(180, 180),
        Art.Create(picture),
    }.Size(0, 0).Hidden();

    private static SceneObject CreateStart() => new SceneObject("Start Posts")
    {
        Art.Create("post", -310, -6), Art.Create("post", 310, -6), Art.Create("cloth", -298, 430), Shadow(170, 200), Art.Create("snail", 200, -6),
    }.Size(0, 0);

    /// <summary>On the grass, below what stands on it.</summary>
    public static SceneObject Shadow(float width, float x = 0) =>
        new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached(nameof(Shadow), bounds, DrawShadow)) { CatchesPointer = false }).Size(width, 26).Stand(0.5f, 0.5f, x, -4);

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        // The gradient and the circle are laid out in a square as high as the shadow, and the
        // scale then stretches both to the full width. At 250 by 26 a circle of 26 becomes an
        // ellipse 250 wide, and its soft edge is stretched with it.
        var middle = new SKPoint(size.Height / 2, size.Height / 2);
        using var soft = SKShader.CreateRadialGradient(middle, size.Height / 2, [SKColor.Parse("#16321C").WithAlpha(0x98), SKColor.Parse("#16321C").WithAlpha(0x70), SKColor.Parse("#16321C").WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = soft };
        canvas.Scale(size.Width / size.Height, 1);
        canvas.DrawCircle(middle, size.Height / 2, paint);
    }

    private static SceneObject CreateNight()
    {
        var night = new SceneObject("Night") { Art.Create("near", -Period / 2, 560), Art.Create("ground", -Period / 2, Grass - 40), Art.Create("snail", 220, Grass - 70) }.Size(0, 0).At(Anchor.Bottom);
        // Tints what is already inside, so a picture added after this loop would keep its daylight
        // colours.
        foreach (var picture in night.GetInChildren<Picture>())
            picture.Color = SKColor.Parse("#7C86DC");
        return night;
    }
}
