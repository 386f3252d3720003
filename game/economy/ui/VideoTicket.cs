namespace Tarvello;

/// <summary>A video takes time off or multiplies a gain. The player may hold a ticket that stands for one.</summary>
internal static class VideoTicket
{
    private static Item? _item;

    public static bool IsOwned => ItemExtensions.IsEnough(Item, 1, false);

    public static bool IsVideoReady => GameMaster.MaxSdkAdsManager?.IsRewardedVideoReady() == true;

    /// <summary>What the player would use.</summary>
    public static TextIcon Icon => IsOwned ? TextIcon.VideoTicket : TextIcon.Video;

    private static Item? Item => _item ??= GameManager.Items.GetItem((int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.VIDEO_TICKET_ID));

    public static bool TrySpend()
    {
        if (!IsOwned)
            return false;
        Item!.Spend(1);
        return true;
    }

    /// <summary>Lets a button say what a video would do for something that still takes so long.</summary>
    public static void Offer(ButtonLoader button, double secondsLeft)
    {
        var isPossible = IsOwned || IsVideoReady;
        var skipped = GameManager.Config.ResearchWatchAdSecondsValue;
        button.UpdateColor(ButtonColor.Gold);
        button.UpdateIcon(Icon);
        button.IsEnabled = isPossible;
        button.UpdateText(
            !isPossible ? GameManager.Language.Get("BUTTON_NO_AD_AVAILABLE")
            : secondsLeft > skipped ? GameManager.Language.Get("BUTTON_WATCH_ADS", StringFormatter.TimeWithSymbols(skipped))
            : GameManager.Language.Get("BUTTON_INSTANT_INVENTION"), true);
    }
}
