namespace Tarvello;

/// <summary>The guild's castle in heaven: the way to the player's guild, or to all guilds.</summary>
internal sealed class GuildsButtonBehaviour : HeavenPlace
{
    private static GuildsButtonBehaviour? _instance;

    public GuildsButtonBehaviour()
        : base("Guild", "HEAVEN_GUILD", "guild") =>
        (RequiredLevel, Open) = (static () => UnlockLevel, OpenGuildOrAll);

    public static GuildsButtonBehaviour? Instance => _instance is { IsDestroyed: false } button ? button : null;

    /// <summary>Whoever is in a guild may go home, however young he has joined it.</summary>
    internal static int UnlockLevel => GameManager.Backend is { Guilds.IsInGuild: true } ? 0 : GameManager.Backend.NetworkConfiguration.GuildsUnlockLevelV2;

    /// <summary>Below the level that opens guilds it says which one that is.</summary>
    public static void OpenCorrectGuildPopup()
    {
        if (GameManager.Player.GetCurrentLevel() < UnlockLevel)
            AlertManager.Show("REQUAIRED_LEVEL", UnlockLevel);
        else
            OpenGuildOrAll();
    }

    public static void OpenGuildOrAll()
    {
        if (GameManager.Backend.Guilds.IsInGuild)
            Screens.Open(PopAbleType.GuildPopup, GameManager.Backend.LoggedInUser!.GuildId);
        else
            Screens.Open(PopAbleType.GuildsListPopup);
    }

    protected override void OnCreate() => _instance = this;
}
