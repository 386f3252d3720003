/*
 * Tests the game's content from two sides: the authors' files must pass ContentFaults.Find without
 * a fault, and Find must name the fault in texts that are broken on purpose. For the second, a
 * case swaps one file's text in memory, leaves the rest as the authors wrote it, and compares the
 * faults reported for that file, in order. The other tests run the plan of goods as a node script,
 * hold the table of locks against the server's numbers, and read a new game's save out of the
 * content. Several of them name real ids and amounts, so a change of content can call for a change
 * here.
 */
using System.Diagnostics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>
/// The broken cases lean on real content. The first one expects a single fault, so ITEM_GEMS must
/// keep its text in en.json and jules its picture; without them, many cases would report more
/// faults than they list.
/// </summary>
public sealed class ContentTests
{
    [Fact]
    public void WhatAuthorsWroteIsSound()
    {
        // All faults go into one string, so that a failing run shows the whole list to mend and
        // not just the first; an empty string means there were none.
        var faults = string.Join('\n', ContentFaults.Find(ContentFaults.ReadFiles()));
        Assert.True(faults == "", "Mend in content/data:\n" + faults);
    }

    /// <summary>
    /// A case gives the file's name without .json, its whole new text, and the faults wanted in the
    /// order Find reports them, parted by |. A * at the end means that only the beginning must
    /// agree. The crafts case with 7 and 8 wants five faults: four are given by their beginnings,
    /// and the last, about item 401, must agree to the final letter. As | parts the faults, no
    /// wanted text can contain one.
    /// </summary>
    [Theory]
    [InlineData("items", """[{"Id":5,"NameTag":"ITEM_GEMS","DescriptionTag":"NO_SUCH_TEXT","Graphic":"jules"}]""", "items.json, 5: NO_SUCH_TEXT has no text in en.json")]
    [InlineData("items", """[{"Id":5,"NameTag":"ITEM_GEMS","DescriptionTag":"ITEM_GEMS","Graphic":"no picture"}]""", "items.json, 5: \"no picture\" is neither in pictures.json nor in art")]
    [InlineData("items", """[{"Id":5,"NameTag":"ITEM_GEMS","DescriptionTag":"ITEM_GEMS","Graphic":"jules"},{"Id":5,"NameTag":"ITEM_GEMS","DescriptionTag":"ITEM_GEMS","Graphic":"jules"}]""", "items.json, 5: has the id of another entry")]
    [InlineData("coupons", """[{"Id":1,"Code":"ABCDEFGHI"},{"Id":1}]""", "coupons.json, 1: has the id of another entry")]
    [InlineData("gifts", """[{"Id":2,"OfferedItems":{"ItemIdsAmount":{"9999":1}}}]""", "gifts.json, 2: ItemIdsAmount 9999 is not in items.json")]
    [InlineData("crafts", """[{"Id":7,"Slots":{"401":1},"Reward":{"ItemIdsAmount":{"24":1,"402":1}}},{"Id":8}]""", "crafts.json, 7: takes an item of the server*|crafts.json, 7: makes an item of the server*|crafts.json, 8: makes nothing*|crafts.json, 8: takes nothing*|crafts.json, 7: takes item 401, which nothing gives")]
    [InlineData("loots", """[{"Id":3,"ChanceToReward":{"10":{"1":1},"20":{"9999":1}}}]""", "loots.json, 3: needs its greatest weight first|loots.json, 3: item 9999 is not in items.json")]
    [InlineData("loots", """[{"Id":3,"ChanceToReward":{"10":{"1":1},"10":{"2":1}}}]""", "loots.json: Property with the name '10' already exists in the current JSON object.*")]
    [InlineData("researches", """[{"Id":4,"Name":"ITEM_GEMS","Description":"ITEM_GEMS","IncomeObjectName":"ITEM_GEMS","GraphicId":101,"InventionCost":1,"IncomeObjectMultiplier":1,"Requirements":{"RequiredResearches":[77]}}]""", "researches.json, 4: RequiredResearches 77 is not in researches.json|researches.json, 4: multiplies by 1*|researches.json, 4: needs IncomeObjectDescription|researches.json, 4: can never be researched*")]
    [InlineData("ages", """[{"Id":1,"Type":"Archean","Name":"ITEM_GEMS","Description":"ITEM_GEMS"},{"Id":3,"Type":"Kambr","Name":"ITEM_GEMS","Description":"ITEM_GEMS","InventionCost":5}]""", "ages.json, 3: can never begin*")]
    [InlineData("ages", """[{"Id":1,"Type":"Archean","Name":"ITEM_GEMS","Description":"ITEM_GEMS"},{"Id":2,"Type":"Proterozoik","Name":"ITEM_GEMS","Description":"ITEM_GEMS","InventionCost":0}]""", "ages.json, 2: costs less than the eon before it*")]
    [InlineData("quests", """[{"Id":7,"Name":"ITEM_GEMS","Description":"ITEM_GEMS","IsGolden":true,"NpcId":1,"QuestRequirement":{"NumberOfClicks":5},"UnlockInfo":{"RequiredClaimedQuests":[8]},"NewReward":{"Items":[{"TemplateId":3,"Amount":1}]}},{"Id":8,"Name":"ITEM_GEMS","Description":"ITEM_GEMS","IsGolden":true,"NpcId":1,"QuestRequirement":{"NumberOfClicks":5},"UnlockInfo":{"RequiredQuests":[8]},"NewReward":{"Items":[{"TemplateId":3,"Amount":1}]}}]""", "quests.json, 8: can never be asked*")]
    [InlineData("../art/worlds/cambrian/world", """[{"Picture":"no-such-thing"}]""", "../art/worlds/cambrian/world.json: there is no no-such-thing.webp beside it")]
    [InlineData("income_objects", """[{"Id":1,"InitialAmountPerSecond":1,"TimeForIncome":2,"CostModifierPerAmount":1.1,"Requirements":{"MinimumAge":"Count"}}]""", "income_objects.json, 1: can never be bought*")]
    [InlineData("skills", """[{"Id":6,"Type":"JulesModifier","Modifier":1,"UnlockRequirement":{"Level":2}}]""", "skills.json, 6: is the only one of level 2 and can't be chosen")]
    [InlineData("species", """[{"Id":11,"Name":"SPECIE_LUCA","Description":"SPECIE_LUCA","GraphicId":711,"BelongAge":"Archean"}]""", "species.json, 11: needs a Rarity|species.json, 11: raises nothing*")]
    [InlineData("game_shops", """{"GameShops":[{"Type":"BasicShop","AreSlotsRandomized":true,"NumberOfSlotsToChoose":1,"Slots":[{"Id":4,"ToBuy":{"TemplateId":401,"Amount":1},"IsForMoney":true}]}]}""", "game_shops.json: BasicShop: draws its goods, but never: set RefreshTime|game_shops.json, 4: sells an item of the server*|game_shops.json, 4: can't be bought from the store*")]
    [InlineData("quests", """[{"Id":7,"Name":"ITEM_GEMS","Description":"NO_SUCH_TEXT","QuestRequirement":{"RequiredResearches":[305]},"NewReward":{"Items":[{"TemplateId":401,"Amount":1}]}}]""", "quests.json, 7: NO_SUCH_TEXT has no text in en.json|quests.json, 7: gives an item of the server*|quests.json, 7: asks for research 305 before it is open*")]
    [InlineData("quests", """[{"Id":7,"Name":"ITEM_GEMS","Description":"ITEM_GEMS","QuestRequirement":{"NumberOfClicks":5,"RequiredQuests":[99]},"NewReward":{"Items":[{"TemplateId":3,"Amount":0.5}]}}]""", "quests.json, 7: RequiredQuests 99 is not in quests.json|quests.json, 7: gives an amount that is not whole|quests.json, 7: asks for NumberOfClicks, which outlives a run*|quests.json, 7: asks for RequiredQuests*")]
    [InlineData("quests", """[{"Id":7,"Name":"ITEM_GEMS","Description":"ITEM_GEMS","IsGolden":true,"NpcId":9,"QuestRequirement":{"Level":500,"GuildDonationsNumber":3,"NumberOfGiftsSended":3}}]""", "quests.json, 7: QuestRequirement can never pass: there are only 41 levels|quests.json, 7: brings nothing*|quests.json, 7: is asked for by nobody*|quests.json, 7: asks for gifts before the first one*|quests.json, 7: asks players without a guild*")]
    [InlineData("achievements", """[{"Id":0,"Name":"ITEM_GEMS","AchievementID":"a","IsChained":true,"StarsNumber":2,"QuestRequirement":{"RequiredAchievements":[8]},"NewReward":{"Items":[{"TemplateId":3,"Amount":1}]}}]""", "achievements.json, 0: RequiredAchievements 8 is not in achievements.json|achievements.json, 0: can't be kept*|achievements.json, 0: is a chain without exactly three steps*")]
    [InlineData("story_line", """[{"Id":1,"Npc":7,"StorylineTags":["STORY_TAP_1"]},{"Id":2,"Npc":1,"Requirement":{"StoryLine":3}},{"Id":3,"Npc":1,"StorylineTags":["STORY_TAP_2"],"Requirement":{"StoryLine":2}}]""", "story_line.json, 1: is told by Npc 7, who is not in npcs.json|story_line.json, 2: says nothing*|story_line.json, 1: needs exactly one IsMainStoryFinish*|story_line.json, 2: can never be told*|story_line.json, 3: can never be told*")]
    [InlineData("daily_milestones", """[{"Id":9,"RequiredScore":99999,"Reward":{"Items":[{"TemplateId":401,"Amount":1}]}}]""", "daily_milestones.json, 9: can never be opened*|daily_milestones.json, 9: gives an item of the server*")]
    [InlineData("daily_login_calendar", """{"Days":[{"DayNumber":2,"Reward":{"ItemIdsAmount":{"3":1}}}]}""", "daily_login_calendar.json: stands at place 1*")]
    [InlineData("event_quests", """[{"Id":99,"Requirement":{"UsedStamina":1}}]""", "event_quests.json, 99: is asked by no event")]
    [InlineData("crafts", """[{"Id":7,"Slots":{"39":1},"Reward":{"ItemIdsAmount":{"24":1}}}]""", "crafts.json, 7: takes item 39, which nothing gives")]
    [InlineData("events/flight/event", """{"EventImageSprite":"things/events/flight","Plan":{"Every":14,"Days":6},"Config":{"EventId":5,"EventQuestsBackendConfig":{"Quests":[{"Quest":6}]}}}""", "events/flight/event.json: never asks quest 6*")]
    public void EachFaultIsNamedWithItsFileAndEntry(string file, string json, string expected)
    {
        var files = ContentFaults.ReadFiles();
        // When an author's own file can't be read, the test above says so, and this one has nothing to add.
        if (files.Values.Any(static text => !IsJson(text)))
            return;
        // The new text takes the place of the whole file, so the authors' entries in it are gone
        // for this case. With items.json cut down to item 5, other files may now name items that
        // don't exist, and Find may report those too.
        files[file] = json;
        // Only faults that begin with the swapped file's name are kept, which drops the ones the
        // swap causes in other files. The order is left as Find gave it, since the faults are
        // compared by place below.
        var faults = ContentFaults.Find(files).Where(fault => fault.StartsWith(file, StringComparison.Ordinal)).ToList();
        var wanted = expected.Split('|');
        // Zip stops at the end of the shorter list, so without this count a missing or an
        // additional fault would go unnoticed.
        Assert.Equal(wanted.Length, faults.Count);
        // "crafts.json, 8: makes nothing*" loses its star and is compared as a beginning; a text
        // without a star must be equal throughout. The fault that was really found is the message,
        // so a failure shows what Find said.
        foreach (var (fault, text) in faults.Zip(wanted))
            Assert.True(text.EndsWith('*') ? fault.StartsWith(text[..^1], StringComparison.Ordinal) : fault == text, fault);
    }

    /// <summary>
    /// Tells only whether the text can be parsed, not whether its entries make sense. An empty text
    /// counts as unreadable, because Parse throws on it as well.
    /// </summary>
    private static bool IsJson(string text)
    {
        try
        {
            // A name given twice in one object passes here, since Parse keeps the later value by
            // default. The loots case with "10" twice therefore rests on Find being stricter than
            // this.
            JToken.Parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>Every good has a source, a use and a price, and no recipe gives more than it takes: content/goods.mjs says what is wrong, and where.</summary>
    [Fact]
    public void ThePlanOfAllGoodsHolds()
    {
        // Needs node on the path of whoever runs the tests; where it can't be found, Start throws
        // and the test fails before any plan is checked. The arguments are handed over as a list,
        // so a folder with spaces in its name needs no quotes.
        using var check = Process.Start(new ProcessStartInfo("node", [ContentFolder.File("goods.mjs"), "--check"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var faults = check.StandardOutput.ReadToEnd() + check.StandardError.ReadToEnd();
        // The script can close its output a moment before it ends, and ExitCode throws while the
        // process still runs.
        check.WaitForExit();
        // The exit code alone decides. What the script printed is only the message, so output
        // together with code 0 still passes.
        Assert.True(check.ExitCode == 0, faults);
    }

    /// <summary>What the server keeps to is written in its own numbers.</summary>
    [Fact]
    public void TheTableOfLocksSaysWhatIsLocked()
    {
        var online = GameContent.Record<NetworkConfig>("network_config");
        var locks = new FeatureLocks(GameContent.Record<FeatureLocksModel>("feature_locks"), false);
        // The three levels stand both in network_config and in feature_locks, and must be changed
        // in both. They are compared as one tuple, so a failure shows all three pairs at once.
        Assert.Equal((online.GuildsUnlockLevelV2, online.HellMineUnlockLevel, online.SoulOfTheGodRequiredLevel),
            (locks.RequiredLevel(FeatureType.Guilds), locks.RequiredLevel(FeatureType.HellMine), locks.RequiredLevel(FeatureType.SoulOfTheGod)));
        // One value of FeatureType goes without a lock, hence the 1 taken off. A feature added to
        // the enum without a row in the table fails here.
        Assert.Equal(Enum.GetValues<FeatureType>().Length - 1, locks.Data.Locks.Count);
    }

    [Fact]
    public void ANewGameIsReadFromIt()
    {
        using var game = new ModelGame();
        var save = GameManager.GetCleanConfig()!;
        // Forty thresholds part 41 levels, the number that the quest case asking for level 500
        // expects in its fault. Whoever adds a level has to change both.
        Assert.Equal(40, save.Config!.LevelThresholds!.Count);
        Assert.Equal(CurrencyType.Basic, save.Modifiers![1].CurrencyType);
        Assert.NotEmpty(save.Loots!);
        // A fresh save already counts as transferred and starts in the first eon, with its
        // iteration data in place.
        Assert.Equal((true, AgeType.Archean), (save.Player.IterationDataWasTransfered, save.Player.IterationData!.CurrentAgeType));
        var items = GameContent.List<ItemModel>("items");
        // Samples one nested number to show that item data is read down to its inner values. The !
        // checks nothing at run time, so if item 52 or its IncomeModyfier is gone, the test ends
        // in a null reference and not in a comparison.
        Assert.Equal(7200, items.Find(static item => item.Id == 52)!.IncomeModyfier!.D);
    }
}
