using Engine;

namespace OrrisKit;

/// <summary>Reports the release of a key to the first who asks in a frame, so that one press of the back key closes one thing.</summary>
public static class OrriskitInputWrapper
{
    private static readonly Dictionary<Key, long> ReportedIn = [];

    public static bool GetKeyUp(Key key)
    {
        if (!Input.WasKeyReleased(key) || (ReportedIn.TryGetValue(key, out var frame) && frame == Time.Frame))
            return false;
        ReportedIn[key] = Time.Frame;
        return true;
    }
}
