using System.Globalization;
using Newtonsoft.Json;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>A checked query, ready to pick children of any state of its node.</summary>
internal sealed class LiveSelection
{
    private readonly LiveQuery _query;
    private readonly string[] _child;
    private readonly Rank? _start, _end;

    public LiveSelection(LiveQuery query)
    {
        if (query.First < 1 || query.Last < 1 || (query.First != null && query.Last != null))
            throw new LiveRefusal("A query takes a number of first or of last children, at least 1.");
        _query = query;
        _child = query.Order == LiveOrder.Child ? LivePath.Split(query.Child ?? "") : [];
        if (query.Order == LiveOrder.Child && _child.Length == 0)
            throw new LiveRefusal("A query by child names the child.");
        if (query.StartAt != null)
            _start = Rank.Of(LiveNode.Parse(query.StartAt, default));
        if (query.EndAt != null)
            _end = Rank.Of(LiveNode.Parse(query.EndAt, default));
    }

    public IReadOnlyList<KeyValuePair<string, LiveNode>> Of(LiveNode node)
    {
        if (_query == LiveQuery.All)
            return [.. node.Children];
        var found = node.Children
            .Select(child => (Rank: RankOf(child), Child: child))
            .Where(entry => (_start == null || entry.Rank.CompareTo(_start.Value) >= 0) && (_end == null || entry.Rank.CompareTo(_end.Value) <= 0))
            // Sorting is stable and the children come sorted by key: equal ranks stay in the order of their keys.
            .OrderBy(entry => entry.Rank)
            .Select(entry => entry.Child);
        if (_query.First is { } first)
            found = found.Take(first);
        if (_query.Last is { } last)
            found = found.TakeLast(last);
        return [.. found];
    }

    /// <summary>The node as its listener sees it: whole, or only the children that the query means.</summary>
    public string JsonOf(LiveNode node) =>
        _query == LiveQuery.All || node.IsValue ? node.Json : node.Select(_query, () => LiveNode.Write(Of(node)));

    /// <summary>What has changed among the chosen children since an earlier state.</summary>
    public LiveDifference Compare(LiveNode before, LiveNode now) => now.Compare(_query, before, () =>
    {
        var known = Of(before).ToDictionary();
        var changed = new List<LiveChild>();
        string? after = null;
        foreach (var (key, child) in Of(now))
        {
            if (!known.Remove(key, out var old) || (old != child && old.Json != child.Json))
                changed.Add(new LiveChild(key, child.Json, after));
            after = key;
        }
        return new LiveDifference([.. changed], [.. known.Keys]);
    });

    private Rank RankOf(KeyValuePair<string, LiveNode> child) => _query.Order switch
    {
        LiveOrder.Key => new Rank(Kind.Text, 0, child.Key),
        LiveOrder.Value => Rank.Of(child.Value),
        _ => Rank.Of(child.Value.At(_child)),
    };

    private enum Kind
    {
        Nothing,
        False,
        True,
        Number,
        Text,
        Other,
    }

    /// <summary>Values of different kinds have an order too: nothing, false, true, numbers, texts, all others.</summary>
    private readonly record struct Rank(Kind Kind, double Number, string? Text) : IComparable<Rank>
    {
        public static Rank Of(LiveNode node)
        {
            if (!node.IsValue)
                return new Rank(node.Exists ? Kind.Other : Kind.Nothing, 0, null);
            var json = node.Json;
            return json[0] switch
            {
                'f' => new Rank(Kind.False, 0, null),
                't' => new Rank(Kind.True, 0, null),
                '"' => new Rank(Kind.Text, 0, json.Contains('\\') ? JsonConvert.DeserializeObject<string>(json) : json[1..^1]),
                '[' => new Rank(Kind.Other, 0, null),
                _ => new Rank(Kind.Number, double.Parse(json, CultureInfo.InvariantCulture), null),
            };
        }

        public int CompareTo(Rank other)
        {
            if (Kind != other.Kind)
                return Kind.CompareTo(other.Kind);
            return Kind == Kind.Number ? Number.CompareTo(other.Number) : string.CompareOrdinal(Text, other.Text);
        }
    }
}

/// <param name="Changed">New ones too, in their order.</param>
internal sealed record LiveDifference(LiveChild[] Changed, string[] Removed);
