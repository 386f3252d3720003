namespace Tarvello;

/// <summary>A round of rewards beside the guild's cart, one for each video. It belongs to the player alone and needs no server.</summary>
public sealed class GuildShopVideoRewards
{
    private const string Placement = "guild_shop_rewards";

    private BackendReward? _reward;

    public static GuildShopConfig Config => GameMaster.ScriptableObjectConfigsManager.GuildShop;

    public int RewardIndex => Player.NumberOfWatchedGuildShopVideos % Math.Max(1, Config.VideoRewards.Count);

    public int NextCooldown => RewardIndex == Config.VideoRewards.Count - 1 ? Config.LastCooldown : Config.CooldownBetweenRewards;

    /// <summary>Seconds until the next video, by the device's clock.</summary>
    public int Cooldown
    {
        get
        {
            var longest = Math.Max(Config.CooldownBetweenRewards, Config.LastCooldown);
            return Timer.GetRestLeft(Player.NextGuildShopVideoTs - longest, longest, false);
        }
    }

    public BackendReward? CurrentReward => _reward ??= GetReward(RewardIndex);

    private static Player Player => GameManager.Player;

    public BackendReward? GetReward(int index) => index < Config.VideoRewards.Count ? new BackendReward(Config.VideoRewards[index]) : null;

    /// <summary>A ticket stands for a video.</summary>
    public void Watch(Action? onFinish)
    {
        if (Cooldown > 0)
        {
            AlertManager.Show("NEXT_AD_COOLDOWN", StringFormatter.TimeWithSymbols(Cooldown));
            onFinish?.Invoke();
            return;
        }

        VideoTicket.Use(Placement, isWatched =>
        {
            if (isWatched)
                VideoWatched();
            onFinish?.Invoke();
        });
    }

    /// <summary>The count moves on before the reward is taken: the first video brings the second one of the list.</summary>
    public void VideoWatched()
    {
        Player.NextGuildShopVideoTs = Timer.Timestamp() + NextCooldown;
        Player.NumberOfWatchedGuildShopVideos++;
        _reward = null;
        CurrentReward?.Claim(1);
        _reward = null;
    }
}
