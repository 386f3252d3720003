/*
 * Puts tile strips, runners and whole gallop scenes into a scene, moves them with Runtime.Step in
 * fixed steps of time, and checks places, scores and ends. Two tests build a single part by hand
 * and give it a small stub to report to, which counts the calls. The other two take the complete
 * gallop scene and change its limit or its obstacles before a round begins. Nothing waits for real
 * time: sixty steps of 1/60 are one second of play.
 */
using System.Numerics;
using Tarvello.MiniGames;

namespace Tarvello.Tests;

/// <summary>What runners are made of, also those that nobody has put into a scene yet.</summary>
public sealed class RunnerPartsTests : IDisposable
{
    /// <summary>
    /// xUnit makes an instance of the class for each test, so each begins with a model game of its
    /// own, which Dispose ends.
    /// </summary>
    private readonly ModelGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AStripNeverOpensAGapHoweverFastItSlides()
    {
        var changes = new Changes();
        // All three tiles share one receiver, so its count is the sum over the strip.
        SlideableBackgroundTileBehaviour[] tiles = [.. new[] { -1, 0, 1 }.Select(place => new SlideableBackgroundTileBehaviour(new Vector2(place * 100, 0)) { _callbackReceivers = [changes] })];
        var strip = new SlideableTilesBehaviour { _toSlide = tiles, _minPosVector = new Vector2(-200, 0), _maxPosVector = new Vector2(100, 0), _speed = 1000 };
        Scenes.Keep(new SceneObject("Strip", new Stage(), strip) { tiles.Select(static tile => new SceneObject("Tile", tile).Size(100, 100)) });
        // Whatever was counted while the strip came into the scene must not count as sliding.
        changes.Count = 0;
        for (var second = 0; second < 60; second++)
        {
            Runtime.Step(1 / 60.0);
            // A tile that leaves at one end comes back at the other, so the order of the array is
            // soon not that of the places. At 1000 units a second a step is about 16.7 units;
            // unless a returning tile keeps what it overshot, the distance of 100 is lost.
            var places = tiles.Select(static tile => tile.Box.Position.X).Order().ToArray();
            Assert.Equal((100, 100), (places[1] - places[0], places[2] - places[1]), new Near());
            Assert.InRange(places[0], -201, -99);
        }

        // One second covers 1000 units, ten tiles of 100. The last change may fall just beyond the
        // final step, hence 9 or 10.
        Assert.InRange(changes.Count, 9, 10);
        strip.UpdateSpeedMul(0);
        var before = tiles[0].Box.Position;
        Runtime.Step(1);
        Assert.Equal(before, tiles[0].Box.Position);
        strip.Reset();
        Assert.Equal(-100, tiles[0].Box.Position.X);
    }

    [Fact]
    public void ARunnerSeenFromAboveStepsAsideWithinItsBorders()
    {
        var (runner, game) = (new MiniGameTopDownInfiniteRunnerCharacterBehaviour(), new Game());
        Scenes.Keep(new SceneObject("Runner", runner));
        runner.Setup(game);
        var places = new List<float>();
        foreach (var tap in new[]
                 {
                     MiniGameTapLeftRightController.OnClickRight, MiniGameTapLeftRightController.OnClickRight,
                     MiniGameTapLeftRightController.OnClickLeft, MiniGameTapLeftRightController.OnClickLeft, MiniGameTapLeftRightController.OnClickLeft,
                 })
        {
            tap();
            places.Add(runner.Box.Position.X);
        }

        // A tap moves the runner 160 units at once, without a step of the runtime, and the second
        // tap to the same side changes nothing at the border.
        Assert.Equal([160, 160, 0, -160, -160], places);
        runner.OnObstacleHit();
        Assert.Equal((1, 0), (game.Ends, runner.Box.Position.X));
    }

    [Fact]
    public void AThingCountsOnceAndTheLimitEndsTheRound()
    {
        var scores = new List<int>();
        var ends = new List<int>();
        EventManager.OnMiniGameScored += scores.Add;
        EventManager.OnMiniGameFinished += ends.Add;
        var game = Scenes.Keep(GallopScene.Create()).Get<MiniGameInfiniteRunnerBehaviour>()!;
        game.SceneObject.Add(new PractisedRunner(game, 0, 1));
        game.SetLimit(2);
        game.StartGame();
        // The practised runner with an error of 0 keeps the round alive until a thing to collect
        // is active; after 200 steps the search gives up.
        for (var i = 0; i < 200 && !game._scores.Any(static spot => spot.SceneObject.Children.Any(static thing => thing.IsActiveSelf)); i++)
            Runtime.Step(1 / 60.0);
        foreach (var spot in game._scores)
        {
            spot.Collect();
            spot.Collect();
        }

        // The 0 was announced before anything was collected. The second Collect on the same spot
        // adds nothing, and neither do spots without an active thing.
        Assert.Equal([0, 1], scores);
        game.Scored();
        // The score of 2 has already ended the round, so this second end must not be announced:
        // Single below fails on two.
        game.GameFinished();
        Assert.Equal([0, 1, 2], scores);
        Assert.Equal((2, 0f), (ends.Single(), game.GameSpeed));
        game.RestartGame();
        Assert.Equal((0, 2f), (game.GetScore(), game.GameSpeed));
    }

    [Fact]
    public void WhateverLiesInTheWayStopsAHorseThatDoesNotJump()
    {
        var game = Scenes.Keep(GallopScene.Create()).Get<MiniGameInfiniteRunnerBehaviour>()!;
        game.SetLimit(2);
        // Finds the tile whose forced object is one of its own possible ones, so that each of
        // these can be forced in turn.
        var first = game._tiles[0]._toSlide.First(static tile => tile._possibleSceneObjects.Contains(tile.AdditionalConfig?.ForcedSceneObject));
        foreach (var thing in first._possibleSceneObjects)
        {
            first.AdditionalConfig = new(0, ForcedSceneObject: thing);
            game.RestartGame();
            // Four seconds without anybody to jump.
            for (var i = 0; i < 240; i++)
                Runtime.Step(1 / 60.0);
            Assert.False(game.IsGameStarted, $"{thing.Children[1].Name} lets it pass");
        }
    }

    private sealed class Near : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.01f;

        /// <summary>
        /// Pairs within a tolerance count as equal and equal pairs need equal hashes, which only a
        /// constant can promise.
        /// </summary>
        public int GetHashCode((float, float) both) => 0;
    }

    private sealed class Changes : ISlideableItemPositionChangeCallbackReceiver
    {
        public int Count { get; set; }

        public void OnTilePositionChanged() => Count++;
    }

    private sealed class Game : IMiniGame
    {
        public int Ends { get; private set; }

        public float GameSpeed { get; set; }

        public float TimeBetweenPossibleScoreItems => 0;

        public void GameFinished() => Ends++;

        public int GetScore() => 0;

        public void Reset()
        {
        }

        public void RestartGame()
        {
        }

        public void Scored()
        {
        }

        public void SetLimit(int limit)
        {
        }

        public void StartGame()
        {
        }
    }
}
