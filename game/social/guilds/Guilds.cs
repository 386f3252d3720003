namespace TarvelLogic;

/// <summary>Finds guilds and holds the player's own.</summary>
public sealed class Guilds
{
    private Guild? _myGuild;

    public Guild? MyGuild
    {
        get => _myGuild;
        set
        {
            _myGuild = value;
            GameManager.Items.ClearCached();
            EventManager.OnGuildRefreshed.Invoke();
        }
    }

    public bool IsInGuild => GameManager.Backend.LoggedInUser is { GuildId.Length: > 0 };

    public bool IsLeader => GameManager.Backend.LoggedInUser is { } user && MyGuild?.Data.Leader?.UserId == user.UserId;

    public bool IsAbleToDonate => SecondsLeftToNextDonate <= 0;

    public int SecondsLeftToNextDonate => 0;

    /// <summary>Calls back with none when the guild can't be had.</summary>
    public async void GetGuild(string id, Action<Guild?> onFinish, bool forceRefresh) =>
        onFinish(await new GetGuildRequest(id).AskAsync<GuildModel>() is { } model ? new Guild(model) : null);
}
