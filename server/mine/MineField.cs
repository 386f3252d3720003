using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>One floor of a player's mine, with all that still lies hidden in it.</summary>
internal sealed class MineField
{
    /// <summary>Ids of cells never come again. So a blow at a field that is gone hits nothing, however late it arrives.</summary>
    public int FirstSlotId { get; set; }

    /// <summary>Under this cell it goes down.</summary>
    public int Entrance { get; set; }

    /// <summary>The day to whose end the mine belongs, the floor that was reached there, and the mine that was left for it.</summary>
    public double FinishTs { get; set; }

    public int Floor { get; set; }

    public MineField? Before { get; set; }

    /// <summary>The first id that no cell has ever had.</summary>
    [JsonIgnore] public int NextSlotId => Math.Max(FirstSlotId + Cells.Count, Before?.NextSlotId ?? 0);

    /// <summary>Row by row.</summary>
    public List<MineCell> Cells { get; set; } = [];

    public static MineField Create(HellMineConfigModel config, int floor, int firstSlotId, Random chance)
    {
        var plan = config.ListOfSlotGenerationsConfig.Find(plan => floor <= plan.MaxFloor) ?? config.ListOfSlotGenerationsConfig[^1];
        var (columns, rows) = (config.NumberOfVerticalRows, config.NumberOfHorizontalRows);
        var field = new MineField { FirstSlotId = firstSlotId, Cells = [.. Enumerable.Range(0, columns * rows).Select(static _ => new MineCell())] };
        field.BreakOffCorners(columns, rows, plan.NumberOfSlotsForFloor, chance);
        var open = Enumerable.Range(0, field.Cells.Count).Where(place => field.Cells[place].IsActive).ToArray();
        field.Entrance = open[chance.Next(open.Length)];
        chance.Shuffle(open);
        field.AddStones(open.AsSpan(0, Math.Min(open.Length, plan.NumberOfStones)), plan, config.MaxNumberOfElementsPerStone, chance);
        return field;
    }

    /// <summary>What the player sees of it: the way down only once it is uncovered.</summary>
    public FieldSlotModel Show(int place)
    {
        var cell = Cells[place];
        return new FieldSlotModel
        {
            SlotId = FirstSlotId + place,
            IsActive = cell.IsActive,
            SlotType = cell.Type,
            NumberOfActionsLeft = cell.Left,
            IsEntrance = place == Entrance && cell is { IsActive: true, Left: 0 },
        };
    }

    /// <summary>A floor is never a plain rectangle, and never falls apart.</summary>
    private void BreakOffCorners(int columns, int rows, int left, Random chance)
    {
        for (var active = Cells.Count; active > left; active--)
        {
            var corners = Enumerable.Range(0, Cells.Count).Where(IsCorner).ToArray();
            if (corners.Length == 0)
                return;
            Cells[corners[chance.Next(corners.Length)]].IsActive = false;
        }

        // Two of its neighbours are gone, and the others hold together without it.
        bool IsCorner(int place)
        {
            var (x, y) = (place % columns, place / columns);
            if (!IsOpen(x, y))
                return false;
            foreach (var (aside, down) in (ReadOnlySpan<(int, int)>)[(1, 1), (1, -1), (-1, 1), (-1, -1)])
            {
                if (!IsOpen(x - aside, y) && !IsOpen(x, y - down) && IsOpen(x + aside, y) && IsOpen(x, y + down) && IsOpen(x + aside, y + down))
                    return true;
            }
            return false;
        }

        bool IsOpen(int x, int y) => x >= 0 && x < columns && y >= 0 && y < rows && Cells[(y * columns) + x].IsActive;
    }

    /// <summary>Those that hold something are as large as it is dear.</summary>
    private void AddStones(ReadOnlySpan<int> places, SlotGenerationConfigModel plan, int mostCrystals, Random chance)
    {
        var tiers = plan.NumberOfRewards.SelectMany(static (count, tier) => Enumerable.Repeat(tier + 1, count)).ToArray();
        var crystals = new int[places.Length];
        for (var i = 0; i < Math.Min(plan.NumberOfElements, places.Length * mostCrystals); i++)
        {
            // One for each stone, then wherever there is room.
            var stone = i < places.Length ? i : chance.Next(places.Length);
            while (crystals[stone] == mostCrystals)
                stone = (stone + 1) % places.Length;
            crystals[stone]++;
        }
        for (var i = 0; i < places.Length; i++)
        {
            var cell = Cells[places[i]];
            cell.Type = i < tiers.Length ? tiers[i] : chance.Next(1, 4);
            cell.Left = Math.Max(1, crystals[i]) * cell.Type;
            cell.Tier = i < tiers.Length ? tiers[i] : 0;
        }
    }
}

internal sealed class MineCell
{
    public bool IsActive { get; set; } = true;

    /// <summary>0 ground, 1 to 3 stones.</summary>
    public int Type { get; set; }

    /// <summary>Blows until it is empty.</summary>
    public int Left { get; set; } = 1;

    /// <summary>Of what is hidden in it; 0 is nothing.</summary>
    public int Tier { get; set; }

    /// <summary>One blow.</summary>
    /// <returns>The crystals that it broke off.</returns>
    public int Hit()
    {
        var before = MineRule.Crystals(Type, Left);
        Left--;
        return before - MineRule.Crystals(Type, Left);
    }
}
