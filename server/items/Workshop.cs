using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// Makes what recipes turn out into the player's place on the server. What goes in lies in his game, which takes it after a yes; so does
/// whatever else comes out.
/// </summary>
internal sealed class Workshop(SharedContent content, ItemCatalogue items) : IFeature
{
    private const int MostAtOnce = 10;

    /// <summary>The plan of all goods lets a player make one, and whoever has saved up for weeks as many as he likes.</summary>
    private const int MostEachDay = 100;

    internal sealed class Recipe
    {
        public Output? Reward { get; set; }
    }

    internal sealed class Output
    {
        public Dictionary<int, double> ItemIdsAmount { get; set; } = [];
    }

    /// <summary>By the item that a recipe is for: its first one.</summary>
    private readonly Lazy<Dictionary<int, Dictionary<int, double>>> _recipes = new(() => content.List<Recipe>("crafts")
        .Select(static recipe => recipe.Reward?.ItemIdsAmount ?? [])
        .Where(made => made.Count > 0 && items.Find(made.First().Key) is { IsServerItem: true })
        .ToDictionary(static made => made.First().Key));

    private readonly Lazy<HashSet<int>> _soulStones = new(() =>
        content.Record<SoulOfTheGodConfigModel>("soul_config").Effects.Select(static effect => effect.EnhanceStoneItemId).ToHashSet());

    public void Map(Api api) => api.Post("users/enhance/craft", Craft, eachMinute: 30);

    private Reply Craft(Call call)
    {
        var amount = call.Fields.Whole("amount", 1, MostAtOnce);
        var main = call.Fields.Whole("stoneId");
        if (!_recipes.Value.TryGetValue(main, out var made))
            throw Refusal.BadInput("The server makes no such item.");
        if (!DailyCounts.Take(call, "crafts", amount, MostEachDay))
            throw Refusal.Conflict("Nobody makes that many in a day.").With(Carry.User);
        foreach (var (id, count) in made)
        {
            if (items.Find(id) is { IsServerItem: true } item)
                call.Player.User.Inventory.Add(item, count * amount, call.Now);
        }
        if (_soulStones.Value.Contains(main))
            call.Count(EventCounter.CraftedEnhanceStones, amount);
        return Reply.Of(new { Result = true }, Carry.User);
    }
}
