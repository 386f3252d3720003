/*
 * Holds what the game knows from the server: the logged-in user, one instance of each feature's
 * service, and the configurations in use. Configurations are read from the device on first use and
 * kept in fields; their setters replace both the field and the stored copy. The user is set
 * through LoggedInUser, which also tells the rest of the game, while the other parts of this class
 * run the log-in and fetch documents by name.
 */
namespace TarvelLogic;

/// <summary>
/// All that lives on the server: the logged-in user, the services of the features, and the configuration documents.
/// </summary>
public sealed partial class Backend
{
    /// <summary>
    /// Differs from the key "SoulOfTheGod" under which GetConfiguration stores the fetched
    /// document, so the two copies are separate entries.
    /// </summary>
    private const string SoulConfigKey = "SoulConfig";

    private User? _loggedUser;
    private NetworkConfig? _networkConfig;
    private SoulOfTheGodConfigModel? _soulOftheGodConfig;
    private HellMineConfigModel? _hellMineConfig;
    /// <summary>
    /// Tells "not looked up yet" from "looked up and missing", which a null _hellMineConfig alone
    /// can't.
    /// </summary>
    private bool _isHellMineConfigRead;
    private GuildSkillsConfig? _guildSkillsConfig;

    public Leaderboards Leaderboards { get; } = new();

    public GuildLeaderboards GuildLeaderboards { get; } = new();

    public Users Users { get; } = new();

    public Guilds Guilds { get; } = new();

    public GuildAutoInvite GuildAutoInvite { get; } = new();

    public Mailbox Mailbox { get; } = new();

    public Friends Friends { get; } = new();

    public GuildParty GuildParty { get; } = new();

    public HellMine HellMine { get; } = new();

    public SoulOfTheGod SoulOfTheGod { get; } = new();

    public BackendInventoryManager BackendInventoryManager { get; } = new();

    public Lootboxes Lootboxes { get; } = new();

    public Support Support { get; } = new();

    public NewEvents NewEvents { get; } = new();

    public UserSaveAsyncSender UserSaveAsyncSender { get; } = new();

    public OpenCalls OpenCalls { get; } = new();

    public GuildShop GuildShop { get; } = new(null, true);

    public GuildEmblems GuildEmblems { get; } = new();

    public Gluttony Gluttony { get; } = new(null, true);

    /// <summary>Made anew whenever the network configuration changes.</summary>
    public GuildSkillsConfig GuildSkillsConfig
    {
        get => _guildSkillsConfig ??= new GuildSkillsConfig();
        set => _guildSkillsConfig = value;
    }

    /// <summary>
    /// Means that a user record is held. LogInAsync then answers at once, unless a log-in is still
    /// running.
    /// </summary>
    public bool IsLoggedIn => _loggedUser != null;

    /// <summary>
    /// Says only that ConnectAsync has once stored an id. The server may still refuse it, and
    /// RunLogIn then asks for another.
    /// </summary>
    public bool IsDeviceConnected => !string.IsNullOrEmpty(GameManager.Settings.UserId);

    public User? LoggedInUser
    {
        get => _loggedUser;
        // The field is set before the event, so listeners already see the new user. They also hear
        // of a log-out, since the return for null comes after it. Later records of the same user
        // don't pass here: Carried refreshes the held User instead.
        set
        {
            _loggedUser = value;
            EventManager.OnUserRefreshed.Invoke();
            if (value == null)
                return;
            GameMaster.Analytics?.SetUserProperty("IsInGuild", string.IsNullOrEmpty(value.GuildId) ? "False" : "True");
            GameManager.Settings.ExtendVipValidity(false);
            GameManager.PlayerOrNone?.UpdatePlayerSave(value.Save);
        }
    }

    public NetworkConfig NetworkConfiguration
    {
        // Shares its key with GetConfiguration, so a document fetched there is found here at the
        // next start. A fetch alone doesn't change the value already held; that takes the setter.
        get => _networkConfig ??= Load(ConfigType.NetworkConfig.ToString(), new NetworkConfig());
        set
        {
            _networkConfig = value;
            Save(value, ConfigType.NetworkConfig.ToString());
            _guildSkillsConfig = null;
        }
    }

    public SoulOfTheGodConfigModel SoulOfTheGodConfig
    {
        // Until a copy has been stored, the record shipped with the game's content serves.
        get => _soulOftheGodConfig ??= Load(SoulConfigKey, GameContent.Record<SoulOfTheGodConfigModel>("soul_config"));
        set => Save(_soulOftheGodConfig = value, SoulConfigKey);
    }

    /// <summary>Missing until the server has sent one. Each tick asks for it, so a missing one is looked up only once.</summary>
    public HellMineConfigModel? HellMineConfig
    {
        get
        {
            if (!_isHellMineConfigRead)
                (_hellMineConfig, _isHellMineConfigRead) = (Load<HellMineConfigModel?>(DocumentNames[ConfigType.HellMine], null), true);
            return _hellMineConfig;
        }

        set
        {
            (_hellMineConfig, _isHellMineConfigRead) = (value, true);
            Save(value, DocumentNames[ConfigType.HellMine]);
        }
    }

    public Player? GetLoggedInUserSave() => _loggedUser?.GetSave();

    /// <summary>
    /// Without a user or inventory the result is an empty list and a warning, not null.
    /// </summary>
    public List<Item> GetServerItems()
    {
        if (_loggedUser?.Inventory?.GetItems(true) is { } items)
            return items.ConvertAll(static item => item.GetItem());
        Log.Warning("Readed inventory or user is null");
        return [];
    }

    /// <summary>Trophies and avatars have places of their own.</summary>
    public List<Item> GetServerItemsToDisplayInInventory() =>
        GetServerItems().FindAll(static item => item != null && !item.IsTrophie() && !item.IsAvatar());

    /// <summary>What one server has told does not hold on another.</summary>
    private static T Load<T>(string key, T defaultValue) => GameManager.PlayerData.Load(PlatformServices.Current.Server.KeyOf(key), defaultValue);

    private static void Save<T>(T value, string key)
    {
        // A null is not written, so setting a configuration to null empties the field but leaves
        // the stored copy, which the next start reads again.
        if (value != null)
            GameManager.PlayerData.Save(value, PlatformServices.Current.Server.KeyOf(key));
    }
}
