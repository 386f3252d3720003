/*
 * Checks single scene widgets on a simulated game: an animated button, sliding background tiles,
 * picture switchers, components that follow the screen's shape, and a visibility checker. The
 * tests build a small scene, feed it input, frames or a new screen size, and read the widgets'
 * public state afterwards. Callbacks are noted in _told or counted by Changes. A widget has to be
 * in the scene before it reacts, and some tests use exactly that by changing it earlier.
 */
using System.Numerics;
using Engine;

namespace OrrisKit.Tests.Ui;

public sealed class SceneWidgetTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<string> _told = [];

    /// <summary>
    /// A case names how long the button is pressed, what happens meanwhile, and the callbacks
    /// expected. 0.2 seconds stays below HOLD_TIME and 0.5 passes it. Once a hold has begun it ends
    /// with "end" instead of a click, except when holding is switched off during it: then the
    /// release counts as a click.
    /// </summary>
    [Theory]
    [InlineData(0.2, "", "down click")]
    [InlineData(0.5, "", "down hold end")]
    [InlineData(0.2, "leave", "down")]
    [InlineData(0.5, "finish", "down hold end")]
    [InlineData(0.5, "forbid", "down hold end")]
    [InlineData(0.5, "hide", "down hold end")]
    [InlineData(0.2, "forbid", "down")]
    [InlineData(0.5, "no holding", "down hold click")]
    public void AnAnimatedButtonTellsAClickFromAHoldAndComesBack(double seconds, string meanwhile, string told)
    {
        var (target, button) = (new SceneObject("target"), new AnimatedButtonBehaviour { HoldFunctionalityEnabled = true });
        (button.OnButtonDown, button.OnClick, button.OnHold, button.OnHoldFinished) = (Tell("down"), Tell("click"), Tell("hold"), Tell("end"));
        button.AnimationTarget = target;
        // The button covers 0 to 100 in both directions from the corner, so (50, 50) is inside and
        // (300, 300), used for leaving, is outside.
        _game.Add(button).SceneObject.Size(100, 100).At(Anchor.BottomLeft).Add(target);
        Input.ReportPointer(new Vector2(50, 50));
        Input.ReportButton(true);
        _game.Wait(seconds);
        // The press shrinks the target, so the scale of 1 demanded at the end proves that it came
        // back.
        Assert.Equal(0.8f, target.Box.Scale.X, 0.001f);
        switch (meanwhile)
        {
            case "leave":
                Input.ReportPointer(new Vector2(300, 300));
                break;
            case "finish":
                button.FinishHolding();
                break;
            case "forbid":
                button.IsInteractable = false;
                break;
            case "no holding":
                button.HoldFunctionalityEnabled = false;
                break;
            // Hiding a held button must end the hold. The later release must then not tell a
            // second end or a click.
            case "hide":
                button.SceneObject.SetActive(false);
                button.SceneObject.SetActive(true);
                break;
        }

        // A short press gets just 0.01 seconds more, so it stays a short press: 0.2 + 0.01 is
        // still below the hold time. A long one gets time to show unwanted repeats.
        _game.Wait(seconds < AnimatedButtonBehaviour.HOLD_TIME ? 0.01 : 0.5);
        Input.ReportButton(false);
        _game.Wait(0.3);
        Assert.Equal((told, 1f), (string.Join(' ', _told), target.Box.Scale.X));

        Action Tell(string what) => () => _told.Add(what);
    }

    /// <summary>
    /// Lists with one picture take the chance out of the random choice, so the expected names are
    /// certain.
    /// </summary>
    [Fact]
    public void AStripShowsWhatItMustAndThenWhatChanceSays()
    {
        var (picture, upper) = (new Picture(), new Picture());
        var above = new SlideableBackgroundTileBehaviour(default) { _uiImage = upper, _possibleImages = ["cloud"] };
        var tile = new SlideableBackgroundTileBehaviour(default) { _image = picture, _possibleImages = ["grass"], _additionalTiles = [above], AdditionalConfig = new(2, "gate") };
        Scenes.Keep(new SceneObject("tile", tile, picture) { new SceneObject("above", above, upper) });
        for (var i = 0; i < 4; i++)
        {
            // Reads the picture before the change. The first reading shows the tile as it was set
            // up, the next two the changes covered by the 2 in AdditionalConfig, and the fourth is
            // back to "grass".
            _told.Add(picture.Id);
            // Clearing the name shows that this very change, and not an earlier one, was passed on
            // to the additional tile.
            upper.Id = "";
            tile.OnTilePositionChanged();
            Assert.Equal("cloud", upper.Id);
        }

        Assert.Equal(["gate", "gate", "gate", "grass"], _told);
    }

    [Fact]
    public void TilesOfAPixelPerfectStripNeverDrawApart()
    {
        // Shared by the three tiles, so its count is the sum of their position changes.
        var changes = new Changes();
        SlideableBackgroundTileBehaviour[] tiles = [.. new[] { 0, 1, 2 }.Select(place => new SlideableBackgroundTileBehaviour(new Vector2(place * 100, 0)) { _callbackReceivers = [changes] })];
        var strip = new SlideableTilesBehaviour
        {
            _toSlide = tiles, _usePixelPerfectPosition = true, _tileSize = new Vector2(100, 0),
            _minPosVector = new Vector2(-100, 0), _maxPosVector = new Vector2(400, 0), _speed = 333,
        };
        Scenes.Keep(new SceneObject("strip", new Stage(), strip) { tiles.Select(static tile => new SceneObject("tile", tile).Size(100, 100)) });
        // Leaves out changes told while the strip was being set up.
        changes.Count = 0;
        for (var frame = 0; frame < 180; frame++)
        {
            _game.Frame();
            // Sorted, because a tile that jumps to the other end changes which one comes first.
            var places = tiles.Select(static tile => tile.Box.Position.X).Order().ToArray();
            Assert.Equal((100f, 100f), (MathF.Round(places[1] - places[0], 2), MathF.Round(places[2] - places[1], 2)));
            // The first tile belongs between -100 and 0; the 6 on either side allow for the step
            // of one frame.
            Assert.InRange(places[0], -106, 6);
        }

        Assert.Equal(9, changes.Count);
        strip.Reset();
        // Compared without sorting: Reset must bring each tile back to its own starting place, not
        // merely restore the pattern.
        Assert.Equal([0f, 100f, 200f], tiles.Select(static tile => tile.Box.Position.X));
    }

    [Fact]
    public void ASwitchedPictureWaitsForItsObjectAndKnowsItsNumbers()
    {
        var switcher = new SpriteRendererSwitchBehaviour { _sprites = ["one", "two", "three"] };
        var star = new SceneObject("star", switcher).Hidden();
        Scenes.Keep(star);
        // The object is still hidden and has no picture, so these wishes cannot be carried out.
        // The complaint is expected once it becomes active.
        switcher.SwitchImage(2);
        switcher.SwitchImage(0);
        star.SetActive(true);
        Assert.Equal("Cannot get image in Image Sprite switch behaviour", Last());
        star.Add(new Picture());
        switcher.SwitchImage(1);
        // Index 3 is one past the end of three pictures. It is logged, and the picture chosen
        // before stays.
        switcher.SwitchImage(3);
        Assert.Equal(("two", "Can't get sprite by index: 3 in ImageSpriteSwitchBehaviour"), (switcher.GetImage()!.Id, Last()));

        var late = new ImageSpriteSwitchBehaviour { _sprites = ["one", "two", "three"], _image = new Picture() };
        // Before it joins the scene the switcher changes nothing but remembers the last wish:
        // index 0 wins over 2, and "one" appears when it is added.
        late.SwitchImage(2);
        late.SwitchImage(0);
        Assert.Equal("", late._image.Id);
        _game.Add(late);
        Assert.Equal("one", late._image.Id);

        // Takes the newest log line without its level prefix, so the checks do not depend on
        // earlier messages.
        string Last() => _game.TakeLog().Split('\n')[^1].Replace("Error: ", "");
    }

    /// <summary>
    /// The scales differ from one another, so the number found tells which field was chosen. "10 9"
    /// is InitialPosition (10, 0) plus the move (0, 9); an empty text means the changer left X at
    /// zero or below. 1080 by 2340 takes the scale for 16 to 9, though the changer does not move
    /// there.
    /// </summary>
    [Theory]
    [InlineData(720, 1280, 9, "10 9")]
    [InlineData(1200, 1920, 10, "10 10")]
    [InlineData(1080, 2340, 9, "")]
    [InlineData(1000, 1500, 2, "10 2")]
    [InlineData(2520, 1080, 21, "")]
    [InlineData(1850, 900, 18, "")]
    [InlineData(1000, 1000, 1, "")]
    [InlineData(1024, 768, 4, "")]
    public void PlacesAndSizesFollowTheShapeOfTheScreen(int width, int height, int scale, string place)
    {
        var scaler = new AspectRatioScaler
        {
            Aspect3per2Scale = new Vector2(2), Aspect4per3Scale = new Vector2(4), Aspect16per9Scale = new Vector2(9), Aspect16per10Scale = new Vector2(10),
            Aspect21per9Scale = new Vector2(21), Aspect18_5per9cale = new Vector2(18), Aspect1per1cale = Vector2.One,
        };
        var changer = new AspectRatioPositionChanger
        {
            InitialPosition = new Vector2(10, 0), Aspect16per9Move = new Vector2(0, 9), Aspect16per10Move = new Vector2(0, 10), Aspect3per2Move = new Vector2(0, 2),
        };
        try
        {
            // The page is built under a quite different shape, so the values checked must come
            // from reacting to the later change of size.
            Screen.SetPixels(500, 5000);
            Scenes.Keep(new SceneObject("page") { new SceneObject("shaped", scaler, changer) });
            Screen.SetPixels(width, height);
            Assert.Equal((new Vector2(scale), place), (scaler.Box.Scale, changer.Box.LocalPosition is { X: > 0 } at ? $"{at.X} {at.Y}" : ""));
        }
        finally
        {
            // The screen size is shared between tests and has to be restored even when the
            // assertion fails.
            Screen.SetPixels(720, 1280);
        }
    }

    [Fact]
    public void AnObjectKnowsWhetherItIsInThePicture()
    {
        var checker = new RendererVisibilityCheckerBehaviour();
        var seen = _game.Add(checker, new HitArea()).SceneObject.Size(100, 100);
        var camera = new WorldCamera();
        Assert.True(checker.IsVisible);
        seen.Box.Position = new Vector2(2000, 0);
        Assert.False(checker.IsVisible);
        seen.Box.Position = new Vector2(400, 0);
        Assert.True(checker.IsVisible);
        // Moves the object below a camera; from then on its visibility also depends on that camera
        // being enabled.
        Scenes.Keep(new SceneObject("world", camera) { seen });
        seen.Box.WorldPosition = new Vector2(400, 400);
        Assert.True(checker.IsVisible);
        camera.IsEnabled = false;
        Assert.False(checker.IsVisible);
        // With the camera on again, the last check can fail visibility for one reason alone: the
        // object is inactive.
        camera.IsEnabled = true;
        seen.SetActive(false);
        Assert.False(checker.IsVisible);
    }

    public void Dispose() => _game.Dispose();

    private sealed class Changes : ISlideableItemPositionChangeCallbackReceiver
    {
        public int Count { get; set; }

        public void OnTilePositionChanged() => Count++;
    }
}
