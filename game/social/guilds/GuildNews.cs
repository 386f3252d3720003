namespace Tarvello;

/// <summary>The player's place among others, as he has last heard of it.</summary>
/// <param name="Rank">0 member, 1 officer, 2 leader.</param>
public readonly record struct GuildPlace(string UserId, string GuildId, string GuildName, int Rank);

public sealed partial class Settings
{
    private readonly Setting<GuildPlace> _guildPlace = new(PlatformServices.Current.Server.KeyOf("guild_place"), new GuildPlace("", "", "", 0));

    public GuildPlace GuildPlace { get => _guildPlace.Value; set => _guildPlace.Value = value; }
}

/// <summary>Tells the player when others have let him into a guild, put him out of it or given him an office, also while he was away.</summary>
internal static class GuildNews
{
    /// <summary>Half of it belongs to the message that came in between.</summary>
    private const double SecondsToNotice = 6;

    /// <summary>What stood on the screen last, and since when, while nobody knows whether he has read it.</summary>
    private static readonly PerGame<(GuildPlace? Place, double Since)> Told = new();

    public static void Look()
    {
        var guilds = GameManager.Backend.Guilds;
        if (GameManager.Backend.LoggedInUser is not { } user || (guilds.IsInGuild && guilds.MyGuild == null))
            return;
        var (known, guild, rank) = (GameMaster.Settings.GuildPlace, guilds.MyGuild, guilds.IsLeader ? 2 : guilds.IsOfficer ? 1 : 0);
        var (id, name) = (guild?.GuildId ?? "", guild?.Name ?? "");
        if (known.UserId != user.UserId || known.GuildId != id || known.GuildName != name || known.Rank != rank)
            Take(known, new GuildPlace(user.UserId, id, name, rank));
    }

    /// <summary>Whoever has joined or left by himself knows it.</summary>
    public static void Forget() => GameMaster.Settings.GuildPlace = new GuildPlace("", "", "", 0);

    /// <summary>It counts as known once he has read it, or once another message has taken its place that had stood for a while.</summary>
    private static void Take(GuildPlace known, GuildPlace now)
    {
        var news = known.UserId != now.UserId ? null
            : now.GuildId == "" ? "GUILD_NEWS_OUT"
            : now.GuildId != known.GuildId ? "YOU_HAVE_JOINED_GUILD"
            : now.Rank <= known.Rank ? null
            : now.Rank == 2 ? "GUILD_NEWS_LEADER" : "GUILD_NEWS_OFFICER";
        if (news == null || (!AlertManager.IsShowing && Told.Value.Place == now && Time.UnscaledNow - Told.Value.Since > SecondsToNotice))
        {
            Know(now);
        }
        else if (!AlertManager.IsShowing)
        {
            // The message keeps a copy. If it kept the parameter, each tick that the news waits would cost memory.
            var told = now;
            Told.Value = (told, Time.UnscaledNow);
            AlertManager.ShowUntilRead(GameManager.Language.Get(news, now.GuildId == "" ? known.GuildName : now.GuildName), () => Know(told));
        }
    }

    private static void Know(GuildPlace now) => (GameMaster.Settings.GuildPlace, Told.Value) = (now, default);
}
