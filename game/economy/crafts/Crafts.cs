namespace TarvelLogic;

/// <summary>The recipe book.</summary>
public sealed class Crafts
{
    private const uint MostAtOnce = 10;
    private const double HalfADay = 43200;

    private readonly Dictionary<CraftTab, List<Craft>> _craftTabs = [];
    private uint _amountToCraft = 1;

    /// <summary>A craft runs or is being asked about, so no other may begin. The screen sets it.</summary>
    public bool IsCraftAttemptInProgress { get; set; }

    /// <summary>Multiplies what goes in and what comes out, for all recipes.</summary>
    public uint AmountToCraft { get => _amountToCraft; set => _amountToCraft = Math.Clamp(value, 1, MostAtOnce); }

    /// <summary>Gems for making several at once.</summary>
    public int GemsPrice() => GemsPrice(AmountToCraft);

    public List<Craft> GetCrafts(CraftTab tab) => [.. _craftTabs.GetValueOrDefault(tab) ?? []];

    public void Initialize(GameSave save)
    {
        if (save.Crafts == null)
        {
            Log.Info("Skipping crafts initialization, there are no crafts");
            return;
        }

        _craftTabs.Clear();
        foreach (var model in save.Crafts)
        {
            if (!_craftTabs.TryGetValue(model.BelongTab, out var tab))
                _craftTabs[model.BelongTab] = tab = [];
            tab.Add(new Craft(model));
        }
    }

    /// <summary>With each day the prices for not waiting begin anew.</summary>
    public void Update()
    {
        var player = GameManager.Player;
        var today = Timer.DayTimestamp() + 1;
        // The server's clock moves the day by moments. A day that lies ahead was counted by a clock that has been set back since.
        if (Math.Abs(today - player.CraftsReset) < HalfADay)
            return;
        player.CraftsToday?.Clear();
        player.CraftsReset = today;
        EventManager.OnCraftsReset.Invoke();
    }

    internal static int GemsPrice(uint amount)
    {
        if (amount <= 1 || GameManager.Config.GemsPricesForMultipleCraftsAmount is not { Count: > 0 } prices)
            return 0;
        return Math.Max(0, prices[Math.Min((int)amount - 2, prices.Count - 1)]);
    }

    /// <summary>The recipe of which this is the main reward.</summary>
    internal Craft? FindByMainReward(int itemId)
    {
        foreach (var tab in _craftTabs.Values)
        {
            if (tab.Find(craft => craft.GetMainRewardItemId() == itemId) is { } found)
                return found;
        }

        return null;
    }
}
