using System.Collections.Immutable;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tarvello.Contract;

namespace Tarvello.Server.Live;

/// <summary>
/// A place in the tree: a value (number, text, truth value or list), or named children, or nothing.
/// </summary>
/// <remarks>
/// A node never changes. A write makes new nodes along its path and shares all others, so every state of the tree
/// can be kept for as long as somebody reads it, and "did this change?" compares two references.
/// </remarks>
public sealed class LiveNode
{
    private static readonly ImmutableSortedDictionary<string, LiveNode> Childless = ImmutableSortedDictionary.Create<string, LiveNode>(StringComparer.Ordinal);

    public static readonly LiveNode Nothing = new(null, Childless);

    /// <summary>A log line or a score has a handful of values. It is kept as one text, in memory as on disk.</summary>
    private const int MostValuesInRow = 16;

    private string? _json;
    private ImmutableSortedDictionary<string, LiveNode>? _children;
    private (LiveQuery Query, string Json)[] _lastSelection = [];
    private Comparison? _lastComparison;

    private LiveNode(string? json, ImmutableSortedDictionary<string, LiveNode>? children)
    {
        IsValue = json != null && children != null;
        _json = json;
        _children = children;
    }

    public bool IsValue { get; }

    public ImmutableSortedDictionary<string, LiveNode> Children => _children ??= Unpack(_json!);

    public bool Exists => IsValue || _children is not { IsEmpty: true };

    /// <summary>A value, or a record of few values.</summary>
    internal bool IsRow => IsValue || _children == null ||
        (_children is { IsEmpty: false, Count: <= MostValuesInRow } && _children.Values.All(static child => child.IsValue));

    /// <summary>Written once, however many players listen.</summary>
    public string Json => _json ??= Write(Children);

    public LiveNode At(params ReadOnlySpan<string> path)
    {
        var node = this;
        foreach (var key in path)
            if (!node.Children.TryGetValue(key, out node!))
                return Nothing;
        return node;
    }

    public T? Read<T>() => JsonConvert.DeserializeObject<T>(Json, Reading);

    /// <summary>The tree with <paramref name="node"/> at the path. Nodes that are left without content disappear.</summary>
    public LiveNode With(ReadOnlySpan<string> path, LiveNode node)
    {
        if (path.IsEmpty)
            return node;
        var child = At(path[0]).With(path[1..], node);
        var children = child.Exists ? Children.SetItem(path[0], child) : Children.Remove(path[0]);
        if (children == Children)
            return this;
        return children.IsEmpty ? Nothing : new LiveNode(null, children);
    }

    /// <summary>Any plain value, record, list or map. <see cref="LiveTime.Now"/> in it becomes <paramref name="now"/>.</summary>
    public static LiveNode From(object? content, DateTimeOffset now) => content switch
    {
        null => Nothing,
        LiveNode node => node,
        JToken token => From(token, now),
        _ => From(JToken.FromObject(content, Writer), now),
    };

    /// <summary>Text that came from outside or from the disk.</summary>
    public static LiveNode Parse(string json, DateTimeOffset now) => From(ParseToken(json), now);

    internal static JToken ParseToken(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<JToken>(json, Reading) ?? JValue.CreateNull();
        }
        catch (JsonException)
        {
            throw new LiveRefusal("The content is not valid JSON.");
        }
    }

    /// <summary>A row whose JSON text was written by this class before.</summary>
    internal static LiveNode Stored(string json) => json[0] == '{' ? new LiveNode(json, null) : Value(json);

    /// <summary>The text of some of the children. Hundreds of games ask for the same ones, one after another.</summary>
    internal string Select(LiveQuery query, Func<string> write)
    {
        if (_lastSelection is [var last] && last.Query == query)
            return last.Json;
        var json = write();
        _lastSelection = [(query, json)];
        return json;
    }

    /// <summary>The same for what has changed since an earlier state.</summary>
    internal LiveDifference Compare(LiveQuery query, LiveNode before, Func<LiveDifference> compare)
    {
        if (_lastComparison is { } last && last.Query == query && last.Before.TryGetTarget(out var known) && known == before)
            return last.Difference;
        var difference = compare();
        // Each state would hold the one before it, and so on for ever.
        _lastComparison = new Comparison(query, new WeakReference<LiveNode>(before), difference);
        return difference;
    }

    private sealed record Comparison(LiveQuery Query, WeakReference<LiveNode> Before, LiveDifference Difference);

    private static LiveNode Value(string json) => new(json, Childless);

    private static ImmutableSortedDictionary<string, LiveNode> Unpack(string json)
    {
        var children = Childless.ToBuilder();
        foreach (var (key, value) in (JObject)ParseToken(json))
            children[key] = Value(value!.ToString(Formatting.None));
        return children.ToImmutable();
    }

    private static readonly JsonSerializerSettings Reading = new() { DateParseHandling = DateParseHandling.None, MaxDepth = 32 };
    private static readonly JsonSerializer Writer = JsonSerializer.Create(new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore });

    private static LiveNode From(JToken? token, DateTimeOffset now)
    {
        if (token is null or { Type: JTokenType.Null or JTokenType.Undefined })
            return Nothing;
        if (token is not JObject map)
        {
            if (token is JValue { Value: double number } && !double.IsFinite(number))
                throw new LiveRefusal("A number must be finite.");
            return Value(token.ToString(Formatting.None));
        }
        if (map.ContainsKey(LiveTime.Mark))
            return Value(now.ToUnixTimeMilliseconds().ToString(System.Globalization.CultureInfo.InvariantCulture));
        var children = Childless.ToBuilder();
        foreach (var (key, value) in map)
        {
            LivePath.CheckKey(key);
            var child = From(value, now);
            if (child.Exists)
                children[key] = child;
        }
        if (children.Count == 0)
            return Nothing;
        var node = new LiveNode(null, children.ToImmutable());
        return node.IsRow ? Stored(node.Json) : node;
    }

    internal static string Write(IEnumerable<KeyValuePair<string, LiveNode>> children)
    {
        var text = new StringBuilder();
        foreach (var (key, child) in children)
            text.Append(text.Length == 0 ? '{' : ',').Append(JsonConvert.ToString(key)).Append(':').Append(child.Json);
        return text.Length == 0 ? "null" : text.Append('}').ToString();
    }
}
