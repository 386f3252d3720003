using Engine;

namespace OrrisKit;

public static class OrriskitApplication
{
    /// <summary>Leaves the game: the window closes after this frame, and everyone hears of it first, so that progress is saved.</summary>
    public static void Quit() => Runtime.Quit();
}
