/*
 * Mirrors purchase counts of the guild and of the player, and the reset time, from live database
 * nodes. Connect subscribes to the nodes; each change updates a dictionary or the timestamp and
 * then raises an event on which the shop's popup redraws. The handlers stay on the nodes until
 * Disconnect takes them off.
 */
using System.Globalization;
using OrrisKit;

namespace Tarvello;

/// <summary>How often each offer was bought this week, as the server counts it. It listens while the shop is open.</summary>
public sealed class ShopProgressRealtime
{
    /// <summary>
    /// Keeps the handlers with their node, because Set and Remove are local to one call of Follow
    /// and could not be named again to unsubscribe.
    /// </summary>
    private readonly List<(ILiveReference Node, ShopProgressModel Progress, EventHandler<LiveChange> Set, EventHandler<LiveChange> Remove)> _lists = [];
    private ILiveReference? _timer;

    public ShopProgressModel GuildShopProgress { get; } = new();

    public ShopProgressModel UserShopProgress { get; } = new();

    /// <summary>Server time of the next limits.</summary>
    public double ResetTimestamp { get; private set; }

    internal bool IsConnected => _timer != null;

    public void Connect()
    {
        // Old handlers go first, so connecting twice does not raise each event twice.
        Disconnect();
        // Without a guild or a user nothing is followed, and counts from an earlier connection
        // stay.
        if (GameManager.Backend is not { Guilds.MyGuild.GuildId: { Length: > 0 } guild, LoggedInUser.UserId: { } user })
            return;
        Follow(DatabaseReferences.GetGuildShopGuildProgressPath(guild), GuildShopProgress);
        Follow(DatabaseReferences.GetGuildShopUserProgressPath(user), UserShopProgress);
        _timer = DatabaseReferences.GetGuildShopTimerPath();
        if (_timer is { } timer)
            timer.ValueChanged += OnTimeChanged;
    }

    public void Disconnect()
    {
        foreach (var (node, _, set, remove) in _lists)
        {
            node.ChildAdded -= set;
            node.ChildRemoved -= remove;
            node.ChildChanged -= set;
        }

        _lists.Clear();
        if (_timer is { } timer)
            timer.ValueChanged -= OnTimeChanged;
        _timer = null;
    }

    internal void ShowTime(double resetTimestamp)
    {
        ResetTimestamp = resetTimestamp;
        EventManager.OnGuildShopTimerRefreshed.Invoke();
    }

    private static LiveSnapshot? Read(LiveChange change)
    {
        if (change.Error != null)
            Log.Error(change.Error);
        // An error is only logged; callers give up when the snapshot is null.
        return change.Snapshot;
    }

    /// <summary>
    /// The key is the offer's id in digits: "12" becomes 12, the key that BoughtCount looks up.
    /// </summary>
    private static int IdOf(LiveSnapshot offer) => int.Parse(offer.Key, CultureInfo.InvariantCulture);

    private void Follow(ILiveReference? node, ShopProgressModel progress)
    {
        if (node == null)
            return;
        // What was bought while nobody listened comes anew; what was taken back meanwhile would not.
        progress.ShopSlotToBuyCount.Clear();
        _lists.Add((node, progress, Set, Remove));
        node.ChildAdded += Set;
        node.ChildRemoved += Remove;
        node.ChildChanged += Set;

        void Set(object? sender, LiveChange change)
        {
            if (Read(change) is not { } offer)
                return;
            // The node holds the total, so it replaces the old count, and a repeated event changes
            // nothing.
            progress.ShopSlotToBuyCount[IdOf(offer)] = offer.Read<int>();
            EventManager.OnGuildShopRefreshed.Invoke();
        }

        void Remove(object? sender, LiveChange change)
        {
            if (Read(change) is not { } offer)
                return;
            progress.ShopSlotToBuyCount.Remove(IdOf(offer));
            EventManager.OnGuildShopRefreshed.Invoke();
        }
    }

    private void OnTimeChanged(object? sender, LiveChange change)
    {
        if (Read(change) is not { } time)
            return;
        ShowTime(time.Read<double?>() ?? 0);
    }
}
