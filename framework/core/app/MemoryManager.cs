using System.Collections;
using Engine;

namespace OrrisKit;

public sealed class MemoryManager
{
    /// <summary>Frees what nothing uses any more, after the current frame was shown.</summary>
    public void CleanGarbage() => RoutineInvoker.Run(Clean());

    private static IEnumerator Clean()
    {
        yield return Wait.EndOfFrame;
        GC.Collect();
    }
}
