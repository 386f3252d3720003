/*
 * Seats players as guests, each with a live line that follows eight nodes of the guild, its party,
 * its shop and the player himself. Every change lands in the guest's Seen under a short name, as
 * JSON or as the error text. Tests act through a Guest, then wait with Until for a condition or
 * with Agree for one value at all guests.
 */
using System.Collections.Concurrent;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Live;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests.Guilds;

/// <summary>Members of one guild whose games follow its party and its shop.</summary>
internal sealed class PartyWorld(ServerProcess server) : IAsyncDisposable
{
    private readonly MainThread _main = new();
    private readonly List<Guest> _guests = [];

    public IReadOnlyList<Guest> Guests => _guests;

    /// <summary>
    /// The same player may be seated several times; each call opens another line with its own Seen,
    /// like one more device.
    /// </summary>
    public Guest Seat(GameClient player, string guildId)
    {
        var line = player.Listen(server, _main.Post);
        var guest = new Guest(player, line);
        // Subscribes on the thread to which the line posts its events.
        _main.Run(() =>
        {
            foreach (var (name, path) in new[]
            {
                ("party", $"Parties/Party/{guildId}/Party"), ("log", $"Parties/Party/{guildId}/Log"), ("season", "Parties/Scores/" + guildId), ("plan", "Parties/Config"),
                ("own", $"Parties/Party/{player.UserId}/Log"), ("claims", $"Parties/Party/{player.UserId}/Claims"),
                ("shop", "GuildShop/GuildProgresses/" + guildId), ("bought", "GuildShop/UsersProgresses/" + player.UserId),
            })
                line.GetReference(path).ValueChanged += (_, change) => guest.Seen[name] = change.Snapshot?.Json ?? change.Error!;
        });
        _guests.Add(guest);
        return guest;
    }

    public void Until(Func<bool> condition, string what) => _main.Until(condition, what);

    /// <summary>Everybody sees the same.</summary>
    public void Agree(string node, string json) =>
        Until(() => _guests.TrueForAll(guest => guest.Seen.GetValueOrDefault(node) == json),
            $"{node} is {json}, not {string.Join(" or ", _guests.Select(guest => guest.Seen.GetValueOrDefault(node)).Distinct())}");

    /// <summary>
    /// The lines stop first, because they post to the main thread, which must still be there.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        foreach (var guest in _guests)
            await guest.Line.StopAsync();
        _main.Dispose();
    }
}

internal sealed record Guest(GameClient Player, LiveClient Line)
{
    /// <summary>What his game knows of each node.</summary>
    public ConcurrentDictionary<string, string> Seen { get; } = [];

    /// <summary>
    /// Gives -1 while the party is unheard of or null, which tells "no party" from a new one with 0
    /// points.
    /// </summary>
    public double Score => Seen.TryGetValue("party", out var json) && json != "null" ? Json.Read<NewGuildPartySaveModel>(json).Sc : -1;

    /// <summary>
    /// The invariant culture writes 2.5 with a point on every machine.
    /// </summary>
    public Task<RequestResponse> ThrowAsync(double amount, int item = 3, bool isBoosted = false) => Player.PostAsync("/users/guilds/insertIngredient/",
        ("itemId", item.ToString()), ("itemAmount", amount.ToString(System.Globalization.CultureInfo.InvariantCulture)), ("isBoosted", isBoosted ? "true" : "false"));

    public Task<RequestResponse> ClaimAsync(int milestone) => Player.AskAsync("claimMilestone", "milestoneId", milestone.ToString());

    public Task<RequestResponse> BuyAsync(int offer) => Player.GetAsync("users/guildShop/buyOffer/", ("offerId", offer.ToString()));
}
