/*
 * Tests the mine by digging up many random fields and by tables for the fixed rules. The first
 * test empties whole fields made by MineField.Create, adds up what MineDrops gives and compares it
 * with the amounts that follow from the configuration. The second looks at the shape of the fields
 * and at their entrance. The last two check MineRule, for the crystals on a stone and for the
 * stamina that returns with time. Each Random has a fixed seed.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server.Tests;

/// <summary>What lies in the ground, and how often it is found.</summary>
public sealed class MineFieldTests
{
    private const int Catalyst = 410;
    private const int Essence = 147;
    private const int FireElement = 123;
    private const int Fire = 2;

    /// <summary>
    /// Read from the game's own content, so the expected numbers below are worked out from it and
    /// not written down.
    /// </summary>
    private static readonly HellMineConfigModel Config = new SharedContent(SharedContent.FindFolder()).Record<HellMineConfigModel>("hell_mine_config");

    /// <summary>
    /// Chances are in percent, and each floor adds its upgrade to the base.
    /// </summary>
    private static readonly SoulOfTheGodConfigModel Chances = new()
    {
        CatalystId = Catalyst, CatalystBaseChance = 4, CatalystMineLevelChanceUpgrade = 0.25f, EssenceId = 50, EssenceBaseChance = 3, EssenceMineLevelChanceUpgrade = 0.1f,
    };

    /// <summary>
    /// The last number is the expected catalyst chance. Floor 1 gives 4 + 0.25 = 4.25, floor 12
    /// gives 4 + 12 * 0.25 = 7, and a bonus of 3.5 is added to that. With a bonus of 200 the chance
    /// ends at 100.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 4.25)]
    [InlineData(12, 0, 7)]
    [InlineData(12, 3.5, 10.5)]
    [InlineData(12, 200, 100)]
    public void AMillionBlowsBringWhatTheChancesPromise(int floor, double bonus, double catalysts)
    {
        var (chance, drops) = (new Random(floor), new MineDrops(Config, Chances));
        // The first plan that reaches down to the floor applies, so the plans must be listed by
        // rising MaxFloor.
        var plan = Config.ListOfSlotGenerationsConfig.First(plan => floor <= plan.MaxFloor);
        var (blows, emptied, fields, sum) = (0, 0, 0, new Dictionary<int, double>());
        // Checked only between fields, so the last one is dug up to its end as well. The exact
        // sums below need whole fields.
        while (blows < 1_000_000)
        {
            fields++;
            foreach (var cell in MineField.Create(Config, floor, 1, chance).Cells.Where(static cell => cell.IsActive))
            {
                // Hit takes one blow from the cell, which ends this loop, and its result tells the
                // drops what the blow did.
                while (cell.Left > 0)
                {
                    blows++;
                    foreach (var (id, amount) in drops.Of(cell, cell.Hit(), Fire, floor, bonus, chance))
                        sum[id] = sum.GetValueOrDefault(id) + amount;
                }
                emptied++;
            }
        }

        // Cells and elements are set by the plan and not left to chance, so they must match
        // exactly.
        Assert.Equal((emptied, sum[FireElement]), (fields * plan.NumberOfSlotsForFloor, (double)fields * plan.NumberOfElements));
        var fromStones = Config.ListOfTierRewardConfigs.ToDictionary(static tier => tier.Tier, static tier => tier.PossibleRewards);
        // Catalysts come from two sources: the chance per emptied cell, and a third of the finds
        // of the third tier, passed as "more". A plan without that tier adds 0. The allowed
        // distance grows with the root: if expected and more make 9999, found may be off by 4 *
        // 100 = 400.
        IsClose(sum[Catalyst], emptied * catalysts / 100, emptied, plan.NumberOfRewards.ElementAtOrDefault(2) * fields / 3.0);
        // On floor 12 this is 3 + 1.2 = 4.2 percent of the emptied cells. The bonus does not count
        // here, and stones add none.
        IsClose(sum[Chances.EssenceId], emptied * (3 + (floor * 0.1)) / 100, emptied, 0);
        // The third part of all small finds is an essence of life, of all medium ones two.
        Assert.Equal(fields * (plan.NumberOfRewards[0] + (plan.NumberOfRewards.ElementAtOrDefault(1) * 2)) / 3.0, sum[Essence], fields * 0.02);

        // Within four standard deviations.
        static void IsClose(double found, double expected, int tries, double more) =>
            Assert.InRange(found - more - expected, -4 * Math.Sqrt(expected + more + 1) - (tries * 1e-9), (4 * Math.Sqrt(expected + more + 1)) + (tries * 1e-9));
    }

    [Fact]
    public void EachFloorIsInOnePieceAndHasOneWayDownSomewhere()
    {
        var chance = new Random(5);
        // Counts how often each place was the entrance.
        var entrances = new int[Config.NumberOfVerticalRows * Config.NumberOfHorizontalRows];
        foreach (var floor in new[] { 1, 2, 5, 9, 34 })
        {
            for (var i = 0; i < 1000; i++)
            {
                var field = MineField.Create(Config, floor, 1, chance);
                entrances[field.Entrance]++;
                var open = Enumerable.Range(0, field.Cells.Count).Where(place => field.Cells[place].IsActive).ToHashSet();
                Assert.Contains(field.Entrance, open);
                // While the entrance cell still stands, the field must not give away where it is.
                Assert.DoesNotContain(Enumerable.Range(0, field.Cells.Count), place => field.Show(place).IsEntrance);
                Assert.Equal(Config.ListOfSlotGenerationsConfig.First(plan => floor <= plan.MaxFloor).NumberOfSlotsForFloor, open.Count);
                // If all open cells can be reached from the entrance, the floor is in one piece.
                Assert.Equal(open.Count, Reached(open, field.Entrance));
                // Stands for digging the cell out. From then on exactly one place shows as
                // entrance; Single throws if there are none or several.
                field.Cells[field.Entrance].Left = 0;
                Assert.Equal(field.Entrance, Enumerable.Range(0, field.Cells.Count).Single(place => field.Show(place).IsEntrance));
            }
        }
        // Over the 5000 fields every place has to be the entrance at least once.
        Assert.DoesNotContain(0, entrances);

        static int Reached(HashSet<int> open, int from)
        {
            var (reached, next) = (new HashSet<int> { from }, new Queue<int>([from]));
            while (next.TryDequeue(out var place))
            {
                // Places are numbered in rows of five. The checks on place % 5 keep a step from
                // running over the edge: 5 begins a row, so 4 is not beside it. Numbers outside
                // the field, like -1, need no check, since they are not in the open set.
                foreach (var neighbour in new[] { place - 5, place + 5, place % 5 > 0 ? place - 1 : -1, place % 5 < 4 ? place + 1 : -1 })
                {
                    if (open.Contains(neighbour) && reached.Add(neighbour))
                        next.Enqueue(neighbour);
                }
            }
            return reached.Count;
        }
    }

    /// <summary>
    /// The digit at position "left" is the number of crystals to break off. For type 1 that is 1, 2
    /// and 3 with as many blows left, and 0 from four on. Type 0 is no stone and gives 0 whatever
    /// its digits say.
    /// </summary>
    [Theory]
    // Blows left 0 to 9.
    [InlineData(0, "1111111111", false)]
    [InlineData(1, "0123000000", true)]
    [InlineData(2, "0112233333", true)]
    [InlineData(3, "0111222333", true)]
    public void CrystalsBreakOffOneByOne(int type, string crystals, bool isStone)
    {
        for (var left = 0; left < crystals.Length; left++)
            Assert.Equal(isStone ? crystals[left] - '0' : 0, MineRule.Crystals(type, left));
    }

    /// <summary>
    /// The maximum is 30, and one point takes 900. From 1000 to 2900 two points come back, and the
    /// start moves to 2800, so the 100 already waited are not lost. Reaching the maximum stops the
    /// count: from 29 it moves to 1900 only. A start slightly ahead of now, 2030 against 2000, is
    /// set to now without a point, while one far ahead gives one point at once.
    /// </summary>
    [Theory]
    [InlineData("a new player is full", 0, 0, 1e9, 30, 27000)]
    [InlineData("nothing before the time is over", 3, 1000, 1899, 3, 1000)]
    [InlineData("what has begun goes on", 3, 1000, 2900, 5, 2800)]
    [InlineData("full is full", 29, 1000, 9000, 30, 1900)]
    [InlineData("the maximum is the end", 30, 1000, 9000, 30, 1000)]
    [InlineData("more than the maximum stays", 34, 1000, 9000, 34, 1000)]
    [InlineData("two clocks are never quite the same", 3, 2030, 2000, 3, 2000)]
    [InlineData("a clock that was ahead keeps nobody waiting", 3, 9e9, 2000, 4, 2000)]
    public void StaminaComesBackWithTime(string name, int stamina, double since, double now, int after, double next) =>
        Assert.True(MineRule.Recover(stamina, since, now, 30, 900) == (after, next), name);
}
