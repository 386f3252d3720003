using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// Things that only the player's game keeps, but that he uses on the server: potions and powders. How many he has is written down when
/// his save arrives, which may be older than the last of them.
/// </summary>
internal sealed class SavedItems(SharedContent content)
{
    public const int StaminaPotion = 119;

    /// <summary>The save with the newest may arrive after the call that uses one.</summary>
    private const int BelievedBeyondSave = 3;

    /// <summary>The plan of all goods brings one in a week, videos a dozen a day.</summary>
    private const int MostEachDay = 30;

    private readonly Lazy<HashSet<int>> _ids = new(() => [StaminaPotion, .. content.Record<SoulOfTheGodConfigModel>("soul_config").Boosters.Select(static powder => powder.ItemId)]);

    public static IEnumerable<SchemaStep> Schema =>
    [
        DailyCounts.Schema,
        new("saved items 1", """
            create table saved_items (
                user text references users on delete cascade, item integer, owned real not null, used integer not null, primary key (user, item)) without rowid;
            insert or ignore into saved_items select user, cast(key as integer), cast(value as real), 0
                from saves, json_each(iif(json_valid(save), save, '{}'), '$.SaveAbleInventory.ItemIdToAmount') where key in ('119', '56', '57', '58');
            """),
    ];

    /// <summary>Which of all that lies in a save the server wants to know.</summary>
    public IReadOnlySet<int> Ids => _ids.Value;

    /// <summary>What the newest save holds of them. All that was used before is in it.</summary>
    public void Store(Call call, IReadOnlyDictionary<int, double> amounts)
    {
        foreach (var id in Ids)
            call.Connection.Run("replace into saved_items values ($1, $2, $3, 0)", call.Player.Id, id, amounts.GetValueOrDefault(id));
    }

    /// <summary>One of them, or a refusal.</summary>
    public static void Use(Call call, int item)
    {
        var isThere = call.Connection.Run("""
            insert into saved_items values ($1, $2, 0, 1) on conflict do update set used = used + 1 where used < owned + $3
            """, call.Player.Id, item, BelievedBeyondSave) > 0;
        if (!isThere || !DailyCounts.Take(call, $"item {item}", 1, MostEachDay))
            throw Refusal.Conflict("There is none of it left.").With(Carry.User);
    }
}
