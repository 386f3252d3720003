namespace OrrisKit;

/// <summary>Attribution: tells where installations come from.</summary>
public static class OrriskitAdjust
{
    public static void Initialize(string token, IReadOnlyDictionary<string, string> events) { }
}
