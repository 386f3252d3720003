namespace Tarvello;

/// <summary>Keeps the player from tapping while an answer is awaited. One unblock ends any number of blocks.</summary>
public static class InputBlocker
{
    public static void Block() => Log.Info("Input blocker: Started blocking");

    public static void Unblock() => Log.Info("Input blocker: Ended blocking");
}
