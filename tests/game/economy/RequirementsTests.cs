/*
 * Checks how a Requirements object judges the player: whether it is met, how large its goal is,
 * how far he has come and what he reads about it. Start builds one fixed game through ModelGame
 * and the static GameManager, and the Requirements under test are then asked against that state.
 * The expected numbers therefore hang on the amounts set in Start.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

public sealed class RequirementsTests
{
    /// <summary>The player has tapped 5000 times, owns 30 archeans, 7 stones and 100 Watts, and has reached the second eon.</summary>
    [Theory]
    [InlineData("{}", true, 0, 0)]
    [InlineData("{'NumberOfClicks':10}", true, 10, 5000)]
    [InlineData("{'NumberOfAvatars':3}", true, 3, 3)]
    [InlineData("{'NumberOfAvatars':4}", false, 4, 3)]
    [InlineData("{'RequiredWatts':101}", false, 1, 0)]
    [InlineData("{'RequiredJulesIncome':30}", true, 1, 1)]
    [InlineData("{'RequiredItems':{'60':5}}", true, 5, 5)]
    [InlineData("{'RequiredItems2':[{'TemplateId':60,'Amount':9}]}", false, 9, 7)]
    [InlineData("{'RequiredItems':{'999':9}}", true, 9, 0)]
    [InlineData("{'RequiredIncomeObjects':{'1':30}}", true, 1, 1)]
    [InlineData("{'RequiredIncomeObjects':{'1':99},'RequiredIncomeObjects2':[{'Family':1,'Amount':5}]}", true, 2, 1)]
    [InlineData("{'RequiredIncomeObjects':{'2':0}}", false, 0, 0)]
    [InlineData("{'MinimumAge':2}", true, 1, 1)]
    [InlineData("{'MinimumAge':3,'Level':2}", false, 2, 0)]
    [InlineData("{'RequiredResearches':[1]}", true, 1, 1)]
    [InlineData("{'RequiredResearches':[1,7]}", false, 1, 1)]
    [InlineData("{'RequiredQuests':[999]}", false, 0, 0)]
    [InlineData("{'RequiredAchievements':[999],'StoryLine':9}", true, 0, 0)]
    [InlineData("{'IsPayer':true,'IsNonPayer':true}", false, 0, 0)]
    [InlineData("{'IsInGuild':true}", false, 0, 0)]
    [InlineData("{'NumberOfClicks':null,'RequiredQuests':null}", true, 0, 0)]
    public void EachConditionIsCheckedAndCounted(string json, bool isUnlocked, ulong number, ulong progress)
    {
        // Goal and progress follow different rules by kind. Clicks are not capped (5000 of 10),
        // items are (5 of 5 with 7 owned), and Watts count as a single goal, so 100 of 101 gives 0
        // of 1. An unknown item such as 999 still adds 9 to the goal but locks nothing.
        using var game = Start();
        // Ignoring nulls makes the last case leave both properties at their defaults.
        var requirements = JsonConvert.DeserializeObject<Requirements>(json, new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore })!;
        Assert.Equal((isUnlocked, number, progress), (requirements.IsUnlocked(), requirements.RequirementsNumber(), requirements.CurrentProgress()));
        // Progress is a plain ratio and may pass 1: 5000 of 10 clicks gives 500. A goal of zero
        // gives 0 instead of a division by zero.
        Assert.Equal(number == 0 ? 0 : (float)progress / number, requirements.Progress());
    }

    [Fact]
    public void ThePlayerReadsWhatIsMetAndWhatIsNot()
    {
        using var game = Start();
        // Watts are one short and clicks are far over, so one line gets the unmet colour and icon
        // and the other the met ones. Level 0 asks for nothing and writes no line.
        var requirements = new Requirements { RequiredWatts = 101, NumberOfClicks = 10, Level = 0 };
        Assert.Equal(
            $" <sprite=\"text_icons\" index=6> {GameManager.Language.Get("REQ_DESC_WATTS", "#6C0000FF", 101)}\n"
            + $" <sprite=\"text_icons\" index=7> {GameManager.Language.Get("REQ_DESC_NUMBER_OF_CLICKS", "#004D17FF", 10)}\n",
            requirements.ToString());
        Assert.Equal("", new Requirements().ToString());
    }

    /// <summary>A condition is written in several places. Whoever leaves one out finds its name here.</summary>
    [Fact]
    public void EachNumberThatIsAskedForIsAGoalAndALineToRead()
    {
        using var game = Start();
        // These name one thing of the story or an event, and ask for no amount.
        string[] names = [nameof(Requirements.EventId), nameof(Requirements.StoryLine), nameof(Requirements.CustomStoryHelper)];
        // A million is more than Start gives of anything, so a number that IsUnlocked looks at has
        // to lock. The query runs only inside Assert.Empty, while the game is still alive, and a
        // failure lists the property names.
        var forgotten =
            from number in typeof(Requirements).GetProperties()
            where number.PropertyType.IsPrimitive && number.PropertyType != typeof(bool) && !names.Contains(number.Name)
            let asked = JsonConvert.DeserializeObject<Requirements>($"{{'{number.Name}':1000000}}")!
            where asked.Reached().Goal == 0 || asked.RequirementsNumber() == 0 || asked.ToString() == "" || asked.IsUnlocked()
            select number.Name;
        Assert.Empty(forgotten);
    }

    /// <summary>
    /// Several table rows sit right at these amounts: 7 stones fall short of 9, and 100 Watts of
    /// 101.
    /// </summary>
    private static ModelGame Start()
    {
        var game = new ModelGame([new ItemModel { Id = 60 }]);
        Economy.Alone(game, Economy.Model(), owned: 30);
        GameManager.Researches.Refresh([new ResearchModel { Id = 1 }]);
        GameManager.Iteration.CompletedResearches!.Add(1);
        GameManager.Iteration.Data.CurrentAgeType = AgeType.Proterozoik;
        game.Player.NumberOfClicks = 5000;
        game.Inventory.AddItem(60, 7, 0);
        game.Pocket.Watts.Initialize(100);
        return game;
    }
}
