using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>
/// The save: one record with the player and all that belongs to him. It is written every 30 seconds from a copy, so that the
/// text is one moment of the game, soon after what is rare and dear, and at once when the game is left.
/// </summary>
public sealed partial class GameManager
{
    private GameSave? _save;
    private Config? _config;
    private Player? _player;
    private Action<string>? _saveDelegate;
    private Func<string?>? _loadConfigFunc;

    /// <summary>A save that was installed half must never take the place of the good one.</summary>
    private bool _isInstalled;

    private bool _isSaveDue;

    /// <summary>Counts the saves, so that a slow one never replaces a newer one.</summary>
    private int _saveNumber;

    public static GameSave? Save
    {
        get => Running.Value?._save;
        set
        {
            if (Running.Value != null)
                Running.Value._save = value;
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

    /// <summary>Installs a save into the models. When that fails half-way, it throws, and nothing is written until another is installed whole.</summary>
    public static void ReInitialize(GameSave? save)
    {
        if (save == null)
            return;
        var game = Instance;
        game._isInstalled = false;
        OlderLayouts.Convert(save);
        game._save = save;
        game._player = save.Player;
        game._config = save.Config;
        save.Player.Initialize();
        var run = save.Player.IterationData!;
        // Whoever has this many Jules would have it for ever. An older save knows better.
        if (!double.IsFinite(run.JulesNew + run.WattsNew + save.Player.UnclaimedIncome + save.Player.Experience))
            throw new InvalidDataException("The save holds a balance that is no number.");
        game._iteration.Refresh(run);
        game._pocket.Jules.Initialize(game._iteration.Jules);
        game._pocket.Watts.Initialize(game._iteration.Watts);
        game._pocket.Premium.Initialize(save.Player.Premium);
        foreach (var feature in Features.All)
            feature.Take(save);
        foreach (var feature in Features.All)
            feature.Install(save);
        save.Player.RegisterEvents();
        game._isInstalled = true;
        Log.Info("Initialized GameManager with correct save");
    }

    /// <summary>As <see cref="ReInitialize"/>, for a save that may be broken.</summary>
    /// <returns>False when it can't be played.</returns>
    internal static bool TryInstall(GameSave? save)
    {
        if (save is not { Player: not null, Config: not null })
            return false;
        try
        {
            ReInitialize(save);
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception($"The save can't be installed: {exception}");
            return false;
        }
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

    /// <param name="content">Stands for the files of this game.</param>
    public static bool IsNeedToBeUpdated(string content)
    {
        if (Save == null)
            Log.Error("Save is null");
        return Save is { } save && save.Content != content;
    }

    public static void SaveImmediate() => SaveGame(true);

    /// <summary>
    /// Something rare and dear has changed: gems, an eon, a claim. It is saved with the frame in which it happened, so that a game
    /// which is killed has all of it or nothing.
    /// </summary>
    public static void SaveSoon() => Instance._isSaveDue = true;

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
        if (game is not { _save: { } save, _player: not null, _isInstalled: true })
            return;
        game._isSaveDue = false;
        BringUpToDate();
        Log.Info("LOGIC: SAVING GAME");
        var number = ++game._saveNumber;
        var gems = game._pocket.Premium.Amount;
        if (saveImmediate)
            game.Store(GameMaster.Serializer.Serialize(save, false), gems);
        else
            GameMaster.Serializer.SerializeAsync(save.Snapshot(), text => game.OnSaveAnyscSerializationFinished(text, gems, number), false);
    }

    /// <summary>Brings all balances and states into the record: what is saved or uploaded after it is one moment of the player.</summary>
    public static void BringUpToDate()
    {
        var game = Instance;
        if (game is not { _save: { } save, _player: { } player, _isInstalled: true })
            return;
        player.SaveNumber++;
        save.Player = player;
        if (game._iteration.Data is { } run)
        {
            run.JulesNew = game._pocket.Jules.Amount;
            run.WattsNew = game._pocket.Watts.Amount;
        }

        foreach (var feature in Features.All)
            Faults.Guard(feature.Keep, save);
        // Last, since it keeps a copy: that, too, is one moment.
        player.SaveToSettings();
    }

    /// <summary>Merges other built-in content into the save. The numbers stay when the server's are newer.</summary>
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
        foreach (var (member, _) in GameContent.PartsOfNewGame)
            member.SetValue(save, member.GetValue(config));
        foreach (var feature in Features.All)
            Faults.Guard(feature.Take, config);
        (save.Version, save.Content) = (config.Version, config.Content);
        Log.Info("LOGIC: UPDATING MODELS");
    }

    /// <summary>Plays by the server's numbers from now on, unless they are those of an older game. They end with the visit, so no save holds them.</summary>
    public static void UpdateConfig(Config? config)
    {
        if (config == null)
            Log.Error("Cannot update config with null");
        else if (Instance._config?.Version <= config.Version)
            Instance._config = config;
    }

    public static void UpdateRemoteShop(ShopRemoteData config) => Shop.RemoteData = config;

    /// <summary>Puts a whole new save in the place of the current one, which stays when the new one can't be installed.</summary>
    public void OverrideSave(GameSave clearConfig)
    {
        var replaced = _save;
        var gems = GameMaster.Settings.Prem;
        GameMaster.Settings.Prem = clearConfig.Player.Premium;
        if (TryInstall(clearConfig))
        {
            SaveGame(true);
            return;
        }

        GameMaster.Settings.Prem = gems;
        TryInstall(replaced);
    }

    /// <summary>Takes a player from the cloud when he has come further than the local one.</summary>
    public static void TryOverridePlayer(Player? player, bool reloadAndCheckTutorial)
    {
        if (player == null)
        {
            Log.Error("Tried to override player with null");
            return;
        }

        if (PlayerOrNone is { } current && !IsAhead(player, current))
        {
            Log.Info("Skipping reassignment of the player, it's same as earlier");
            return;
        }

        if (GetCleanConfig() is not { } save)
        {
            Log.Error("Can't override player because clear config is null");
            return;
        }

        // Should the choice turn out wrong, nobody's progress is gone.
        SaveImmediate();
        GameMaster.Settings.SetSaveAside();
        // From here to the reload nobody plays: the given player has been away since his last save, and is paid for it.
        if (reloadAndCheckTutorial)
            Instance._isAbleToBeUpdated = false;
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

    /// <summary>The server asks the same before it replaces what it holds.</summary>
    public static bool IsAhead(Player given, Player current) => SaveOrder.IsAhead(given.Progress, current.Progress);

    private void TrySaveGameAsync()
    {
        if (Math.Abs(Timer.Timestamp() - _lastSaveTimeStamp) >= SECONDS_BETWEEN_SAVES)
            SaveGame(false);
    }

    private void OnSaveAnyscSerializationFinished(string? serializedSave, double gems, int number)
    {
        if (number == _saveNumber && !string.IsNullOrEmpty(serializedSave))
            Store(serializedSave, gems);
    }

    /// <summary>
    /// The gems are noted beside the save as well. Both go to the disk or neither does: a gem that is spent must not come back to a
    /// player who has what it bought.
    /// </summary>
    private void Store(string save, double gems) => OrrisKit.PlayerData.SaveTogether(() =>
    {
        _saveDelegate?.Invoke(save);
        GameMaster.Settings.Prem = gems;
    });
}
