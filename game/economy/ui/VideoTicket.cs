namespace Tarvello;

/// <summary>A video takes time off or multiplies a gain. The player may hold a ticket that stands for one.</summary>
internal static class VideoTicket
{
    private static readonly PerGame<Item?> Found = new();

    public static bool IsOwned => ItemExtensions.IsEnough(Item, 1, false);

    public static bool IsVideoReady => GameMaster.MaxSdkAdsManager?.IsRewardedVideoReady() == true;

    public static bool IsUsable => IsOwned || IsVideoReady;

    /// <summary>What the player would use.</summary>
    public static TextIcon Icon => IsOwned ? TextIcon.VideoTicket : TextIcon.Video;

    internal static Item? Item => Found.Value ??= GameManager.Items.GetItem((int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.VIDEO_TICKET_ID));

    /// <summary>Spends a ticket or, without one, shows a video.</summary>
    /// <param name="placement">What the video is watched for.</param>
    /// <param name="onAnswer">Hears once whether the player has earned it: at once for a ticket, otherwise after the video.</param>
    public static void Use(string placement, Action<bool> onAnswer)
    {
        if (IsOwned)
        {
            Item!.Spend(1);
            onAnswer(true);
        }
        else if (IsVideoReady)
        {
            GameMaster.MaxSdkAdsManager!.ShowRewardedVideo(onAnswer, placement);
        }
        else
        {
            onAnswer(false);
        }
    }
}
