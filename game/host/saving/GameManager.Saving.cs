namespace TarvelLogic;

/// <summary>
/// The save: one record with the player and all that belongs to him. It is written every 30 seconds from a copy, so that the
/// text is one moment of the game, and at once when the game is left.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>Clocks of two devices of one player may differ by so much.</summary>
    private const double LongestClockError = 300;

    private GameSave? _save;
    private Config? _config;
    private Player? _player;
    private Action<string>? _saveDelegate;
    private Func<string?>? _loadConfigFunc;

    /// <summary>Counts the saves, so that a slow one never replaces a newer one.</summary>
    private int _saveNumber;

    public static GameSave? Save
    {
        get => _instance?._save;
        set
        {
            if (_instance != null)
                _instance._save = value;
        }
    }

    public static void RegisterSaveDelegate(Action<string> saveGame) => Instance._saveDelegate = saveGame;

    public static void RegisterLoadConfigFunc(Func<string?> loadConfig) => Instance._loadConfigFunc = loadConfig;

    public static void LoadSave(string? save)
    {
        if (GameMaster.Serializer is not { } serializer)
            return;
        Log.Info("Deserializing given save");
        Instance._save = serializer.Deserialize<GameSave>(save);
    }

    /// <summary>Installs a save into the models.</summary>
    public static void ReInitialize(GameSave? save)
    {
        if (save == null)
            return;
        var game = Instance;
        game._save = save;
        game._player = save.Player;
        game._config = save.Config;
        game._loots.Initialize(save);
        save.Player.Initialize();
        save.Player.IterationData ??= new IterationData();
        // The first run begins with the first save; later ones begin with a big bang.
        if (save.Player.IterationData.StartTs <= 0)
            save.Player.IterationData.StartTs = Timer.Timestamp();
        game._iteration.Refresh(save.Player.IterationData);
        game._pocket.Jules.Initialize(game._iteration.Jules);
        game._pocket.Watts.Initialize(game._iteration.Watts);
        game._pocket.Premium.Initialize(save.Player.Premium);

        game._skills.Initialize(save);
        game._species.Initialize(save);
        game._dynamicIncomeModyfiers.Initialize(save);
        game._specialOffers.Initialize(save);
        game._gifts.Initialize(save);
        game._shop.Initialize(save);
        game._modifiers.Set(save);
        game._crafts.Initialize(save);
        game._dailyTasks.InitializeDailyTasks(save);
        game._appReview.Initialize();
        save.Player.RegisterEvents();
        game._statistics.RegisterEvents();
        game._autobot.Initialize();
        game._autoresearch.Initialize();
        Log.Info("Initialized GameManager with correct save");
    }

    /// <summary>The save of a new game, read afresh.</summary>
    public static GameSave? GetCleanConfig()
    {
        if (Instance._loadConfigFunc is not { } load)
        {
            Log.Error("_loadConfigFunc is not set, it is required for game to work correctly");
            return null;
        }

        var text = load();
        if (string.IsNullOrEmpty(text))
        {
            Log.Error("_loadConfigFunc returned empty string");
            return null;
        }

        try
        {
            return GameMaster.Serializer.Deserialize<GameSave>(text);
        }
        catch (Exception exception)
        {
            Log.Error("Couldn't deserialize json file: " + exception);
            return null;
        }
    }

    public static bool IsNeedToBeUpdated(GameSave? save)
    {
        if (Save == null)
            Log.Error("Save is null");
        if (save == null)
            Log.Error("Given Save is null");
        return Save?.Version < save?.Version;
    }

    public static void SaveImmediate() => SaveGame(true);

    public static void SaveGame(bool saveImmediate)
    {
        if (!IsPlaying && !saveImmediate)
        {
            Log.Error("Tried to save the game while not playing!");
            return;
        }

        var game = Instance;
        game._lastSaveTimeStamp = Timer.Timestamp();
        // Without a player there is nothing to keep, and an empty save must not take the place of a good one.
        if (game._save is not { } save || game._player is not { } player)
            return;
        player.SaveToSettings();
        save.Player = player;
        save.CurrModifiers = game._dynamicIncomeModyfiers.GetSave();
        save.Species = game._species.GetSave();
        if (game._iteration.Data is { } run)
        {
            run.JulesNew = game._pocket.Jules.Amount;
            run.WattsNew = game._pocket.Watts.Amount;
        }

        Log.Info("LOGIC: SAVING GAME");
        var number = ++game._saveNumber;
        if (saveImmediate)
            game.Store(GameMaster.Serializer.Serialize(save, false));
        else
            GameMaster.Serializer.SerializeAsync(save.Snapshot(), text => game.OnSaveAnyscSerializationFinished(text, number), false);
    }

    /// <summary>Merges newer built-in content into the save. The numbers stay when the server's are newer.</summary>
    public static void UpdateModels(GameSave config)
    {
        var game = Instance;
        if (game._save is not { } save)
        {
            Log.Error("Save is null so there is nothing to update");
            return;
        }

        if (game._config == null || game._config.Version < config.Config?.Version)
            save.Config = game._config = config.Config;
        save.Skills = config.Skills;
        save.Crafts = config.Crafts;
        save.SpecialOffers = config.SpecialOffers;
        save.GiftTemplates = config.GiftTemplates;
        save.ShopProducts = config.ShopProducts;
        save.Modifiers = config.Modifiers;
        save.Loots = config.Loots;
        save.DailyTasks = config.DailyTasks;
        save.DailyMilestones = config.DailyMilestones;
        game._crafts.Initialize(config);
        game._skills.Initialize(config);
        game._species.UpdateModels(config.Species);
        game._specialOffers.UpdateModels(config.SpecialOffers);
        game._gifts.UpdateModels(config.GiftTemplates);
        game._shop.Update(config.ShopProducts);
        game._modifiers.Set(config);
        game._loots.Initialize(config);
        game._dailyTasks.InitializeDailyTasks(config);
        save.Version = config.Version;
        Log.Info("LOGIC: UPDATING MODELS");
    }

    /// <summary>Takes the server's numbers when they are newer.</summary>
    public static void UpdateConfig(Config? config)
    {
        if (config == null)
            Log.Error("Cannot update config with null");
        else if (Save is { } save && Instance._config?.Version < config.Version)
            save.Config = Instance._config = config;
    }

    public static void UpdateRemoteShop(ShopRemoteData config) => Shop.RemoteData = config;

    /// <summary>Puts a whole new save in the place of the current one.</summary>
    public void OverrideSave(GameSave clearConfig)
    {
        _save = clearConfig;
        GameMaster.Settings.Prem = clearConfig.Player.Premium;
        ReInitialize(_save);
        SaveGame(true);
    }

    /// <summary>Takes a player from the cloud when he has come further than the local one.</summary>
    public static void TryOverridePlayer(Player? player, bool reloadAndCheckTutorial)
    {
        if (player == null)
        {
            Log.Error("Tried to override player with null");
            return;
        }

        if (Player is { } current && !IsAhead(player, current))
        {
            Log.Info("Skipping reassignment of the player, it's same as earlier");
            return;
        }

        if (GetCleanConfig() is not { } save)
        {
            Log.Error("Can't override player because clear config is null");
            return;
        }

        save.Player = player;
        Instance.OverrideSave(save);
        if (Backend.LoggedInUser is { } user)
        {
            Settings.CurrentNickname = user.NickName;
            if (user.Data.Avatar != 0)
                Settings.CurrentAvatarId = user.Data.Avatar;
            if (user.Data.Frame != 0)
                Settings.CurrentFrameId = user.Data.Frame;
        }

        if (!reloadAndCheckTutorial)
            return;
        EventManager.OnTutorialStepChanged.Invoke(player.TutorialStep);
        Reload();
    }

    /// <summary>By experience; among equals by the time of the last save.</summary>
    public static bool IsAhead(Player given, Player current)
    {
        if (Math.Abs(given.Experience - current.Experience) > 0.5)
            return given.Experience >= current.Experience + 0.1;
        // A copy from the future was made while the clock ran ahead. It must not undo all that is played since, start after start.
        var isTimeWrong = current.Timestamp > 0 && given.Timestamp > Timer.Timestamp() + LongestClockError;
        return !isTimeWrong && given.Timestamp >= current.Timestamp + 0.1;
    }

    private void TrySaveGameAsync()
    {
        if (Math.Abs(Timer.Timestamp() - _lastSaveTimeStamp) >= SECONDS_BETWEEN_SAVES)
            SaveGame(false);
    }

    private void OnSaveAnyscSerializationFinished(string? serializedSave, int number)
    {
        if (number == _saveNumber && !string.IsNullOrEmpty(serializedSave))
            Store(serializedSave);
    }

    private void Store(string save)
    {
        _saveDelegate?.Invoke(save);
        GameMaster.Settings.Prem = _pocket.Premium.Amount;
    }
}
