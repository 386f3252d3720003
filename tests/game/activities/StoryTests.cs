/*
 * Tests when GameManager.StoryLine tells a story: by itself on Update(), or on request for stories
 * marked ManuallyStarted. New() replaces the authored stories with the four below and collects in
 * a list which ones are told, by listening to OnDialogReceived. Tests change the player's clicks
 * or tutorial step, then call Tick() or DisplayManuallyTheStory() and compare that list.
 */
using Tarvello.Scriptables;

namespace Tarvello.Tests;

/// <summary>When a story is told, and what waits for it.</summary>
public sealed class StoryTests
{
    private const int Manual = 9;

    /// <summary>
    /// The tag of each story is its id as text, because New() parses the tag to learn which story
    /// was told.
    /// </summary>
    private static readonly List<StoryModel> Stories =
    [
        new() { Id = 1, StorylineTags = ["1"] },
        new() { Id = 2, StorylineTags = ["2"], Requirement = new Requirements { NumberOfClicks = 5 } },
        new() { Id = 3, StorylineTags = ["3"], Requirement = new Requirements { NumberOfClicks = 10 }, IsMainStoryFinish = true },
        new() { Id = Manual, StorylineTags = ["9"], ManuallyStarted = true, Requirement = new Requirements { NumberOfClicks = 7 } },
    ];

    [Fact]
    public void AtMostOneIsToldATickAndTheLatestComesFirst()
    {
        using var game = New(out var told);
        var ends = 0;
        EventManager.OnMainStoryCompleted += () => ends++;
        Tick(3);
        Assert.Equal([1], told);

        game.Player.NumberOfClicks = 12;
        Tick(1);
        // Twelve clicks allow both 2 and 3, and one tick tells only the later one. Story 3 ends
        // the main story, so it is over although 2 is still to come.
        Assert.Equal([1, 3], told);
        Assert.Equal((true, 1), (GameManager.StoryLine.IsBaseStoryCompleted, ends));
        Tick(5);
        // Story 9 is missing although its 7 clicks are reached, since updates pass over stories
        // that are started by hand.
        Assert.Equal([1, 3, 2], told);
        Assert.Equal(1, ends);
        Assert.Equal([1, 2, 3], game.Player.DisplayedStories!.Order());
    }

    [Fact]
    public void AScreenTellsItsOwnStoryOnceTheMainStoryIsOver()
    {
        using var game = New(out var told);
        game.Player.NumberOfClicks = 7;
        GameManager.StoryLine.DisplayManuallyTheStory(Manual);
        // The clicks suffice, but the main story is not over yet, and that alone keeps the story
        // back.
        Assert.Empty(told);

        // A tutorial step from an older save counts as a finished main story. What still refuses
        // below is one click too few for 9, a story not meant for starting by hand, and an id that
        // does not exist.
        game.Player.TutorialStep = 4;
        game.Player.NumberOfClicks = 6;
        GameManager.StoryLine.DisplayManuallyTheStory(Manual);
        GameManager.StoryLine.DisplayManuallyTheStory(2);
        GameManager.StoryLine.DisplayManuallyTheStory(77);
        Assert.Empty(told);

        game.Player.NumberOfClicks = 7;
        GameManager.StoryLine.DisplayManuallyTheStory(Manual);
        GameManager.StoryLine.DisplayManuallyTheStory(Manual);
        Assert.Equal([Manual], told);
    }

    /// <summary>His save says that he has gone through an older game's tutorial; or it is from a time before there was a story, and he is far.</summary>
    [Theory]
    [InlineData(true, 0, 0, true)]
    [InlineData(false, 3, 0, true)]
    [InlineData(false, 0, 1, true)]
    [InlineData(false, 0, 0, false)]
    public void WhoKnowsTheGameIsToldNothing(bool isFinished, int step, uint bigBangs, bool knowsIt)
    {
        var save = new GameSave { Player = new Player { IsTutorialFinished = isFinished, TutorialStep = step, NumberOfDoneBigBangs = bigBangs } };
        using var game = New(out var told, save);
        Tick(5);
        // Any one of the three signs is enough. A newcomer hears only story 1 in five ticks, as
        // the others need clicks.
        Assert.Equal((knowsIt, knowsIt ? 0 : 1), (GameManager.StoryLine.IsBaseStoryCompleted, told.Count));
    }

    [Fact]
    public void AnotherPlayersSaveHearsTheStoryFromItsBeginning()
    {
        using var game = New(out var told);
        Tick(1);
        // The listener stays subscribed, so story 1 appears a second time in the same list.
        GameManager.ReInitialize(new GameSave { Config = new Config() });
        Tick(1);
        Assert.Equal([1, 1], told);
    }

    private static void Tick(int times)
    {
        for (var i = 0; i < times; i++)
            GameManager.StoryLine.Update();
    }

    private static ModelGame New(out List<int> told, GameSave? save = null)
    {
        var authored = ModelGame.Nothing([.. ModelGame.Currencies]);
        authored.StoryLine.StoryLine.Clear();
        authored.StoryLine.StoryLine.AddRange(Stories);
        var game = new ModelGame(save: save, authored: authored, isStoryTold: false);
        // A lambda may not capture an out parameter, so it gets a local that refers to the same
        // list.
        var heard = told = [];
        EventManager.OnDialogReceived += dialog => heard.Add(int.Parse(dialog.DialogTags[0], null));
        return game;
    }
}
