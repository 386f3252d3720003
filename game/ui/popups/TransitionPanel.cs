using System.Collections;

namespace Tarvello;

/// <summary>Covers the screen while one scene takes the place of another.</summary>
public static class TransitionPanel
{
    public static IEnumerator Show()
    {
        yield break;
    }

    public static IEnumerator Hide()
    {
        yield break;
    }
}
