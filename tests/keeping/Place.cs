using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Tarvello.Server;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>Somewhere to play: at home, or on a server that he visits. Each keeps things of its own for him, and none knows of the others.</summary>
internal sealed class Place(string name, Line? line)
{
    private static readonly int[] Moneys = [601, 602, 603, 604, 605, 606, 607, 608, 610, 611];

    /// <summary>What he should have there. Where he has agreed to two prices for the same thing there are several that may be right.</summary>
    private Dictionary<int, HashSet<double>> _things = [];

    public string Name => name;

    /// <summary>None leads home: that server lies in the game itself.</summary>
    public Line? Line => line;

    public List<Question> Asked { get; } = [];

    /// <summary>Those that have not come true yet.</summary>
    public List<Wish> Wishes { get; } = [];

    public bool IsKnown => _things.Count > 0;

    /// <summary>He finds much of what events are paid with. The game must not run.</summary>
    public void Fill(string folder, string player, Random chance)
    {
        _things = Moneys.ToDictionary(static money => money, _ => new HashSet<double> { chance.Next(80) });
        var things = new JObject
        {
            ["ItemIdToAmount"] = new JObject(_things.Select(static thing => new JProperty($"{thing.Key}", thing.Value.Single()))),
            ["ItemIdToValidityTimestamp"] = new JObject(),
        }.ToString();
        if (line != null)
        {
            line.Server.Database.Write((store, _) => Write(store));
            return;
        }

        using var own = new SqliteConnection($"Data Source={Database.FileIn(Path.Combine(folder, "server"))};Pooling=False");
        own.Open();
        Write(own);

        void Write(SqliteConnection store)
        {
            using var command = store.CreateCommand();
            command.CommandText = "update users set record = json_set(record, '$.User.Inventory', json($things)), number = number + 1 where id = $player";
            command.Parameters.AddWithValue("$things", things);
            command.Parameters.AddWithValue("$player", player);
            if (command.ExecuteNonQuery() != 1)
                throw new Difference($"{name} does not know him.");
        }
    }

    public void Add(int item, double amount) => _things[item] = [.. _things[item].Select(owned => owned + amount)];

    /// <summary>One of these prices was paid.</summary>
    public void Pay(IReadOnlyCollection<(int Item, double Amount)[]> agreed)
    {
        foreach (var item in agreed.SelectMany(static price => price).Select(static part => part.Item).Distinct().ToArray())
            _things[item] = [.. _things[item].SelectMany(owned => agreed.Select(price => owned - price.Where(part => part.Item == item).Sum(static part => part.Amount)))];
    }

    /// <summary>Everything is answered: he has what he was promised there, and has paid what he agreed to.</summary>
    public void Check()
    {
        var inventory = GameManager.Backend.LoggedInUser!.Inventory;
        var wrong = _things.Where(thing => !thing.Value.Contains(inventory.GetAmount(thing.Key)))
            .Select(thing => $"{inventory.GetAmount(thing.Key)} of item {thing.Key} are there, {string.Join(" or ", thing.Value)} are right").ToList();
        if (wrong.Count > 0)
            throw new Difference($"At {name} {string.Join("; ", wrong)}.");

        if (Wishes.Find(static wish => wish.IsLost) is { } lost)
            throw new Difference($"{name}: he was promised {lost.Name}, and it never came.");
        Wishes.Clear();
    }
}
