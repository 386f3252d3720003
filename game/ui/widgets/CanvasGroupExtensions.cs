namespace Tarvello;

public static class CanvasGroupExtensions
{
    /// <summary>Lets no tap through until the next frame: a list that was filled anew must not answer a tap that was meant for what it showed before.</summary>
    public static void Refresh(this CanvasGroup group)
    {
        group.BlocksRaycasts = false;
        RoutineInvoker.RunNextFrame(() =>
        {
            if (!group.IsDestroyed)
                group.BlocksRaycasts = true;
        });
    }
}
