namespace TarvelLogic;

/// <summary>Names with their texts, sent in this order.</summary>
public sealed class Params : OrderedDictionary<string, string?>;

/// <summary>Names that are sent once for each of their values; they end in "[]".</summary>
public sealed class ParamLists : OrderedDictionary<string, List<string>>;
