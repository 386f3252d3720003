using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>
/// The mine below the world: a field that changes each day, and the stamina that every blow costs. The server keeps both; here they
/// are shown and counted on between its answers.
/// </summary>
public sealed partial class HellMine : DataContainer<HellMineModel>
{
    /// <summary>The server needs a moment to make the next mine, and the announcement is generous.</summary>
    private const double SecondsToNextMine = 60;
    private const double SecondsToAnnouncedMine = 300;

    /// <summary>A point that was only counted here is dated a little ahead: the next answer decides.</summary>
    private const double SecondsAhead = 3;

    private const int Columns = 5;

    private List<FieldSlot>? _fieldSlots;
    private bool _isRefreshing;
    private int _lastAfterFinish = int.MaxValue;
    private int _lastClosing = int.MaxValue;
    private int _lastStamina = int.MaxValue;

    public IHellMineBackendManager Backend { get; private set; } = new HellMineBackend();

    /// <summary>No blow is on its way.</summary>
    public bool IsSlotActionAvaiable { get; private set; } = true;

    /// <summary>The player has taken the way down, and the server has not answered yet.</summary>
    public bool IsGoingDown { get; private set; }

    public bool IsUsePotAttemptInProgress { get; internal set; }

    public int MineType => Data?.MineType ?? 0;

    public List<FieldSlot>? FieldSlots => Data == null ? null : _fieldSlots ??= FieldSlot.GetList(Data.FieldSlots);

    public int SecondsLeftToClose => SecondsLeft(-MineRule.SecondsClosed);

    public int SecondsLeftToServerFinish => SecondsLeft(SecondsToNextMine);

    public int SecondsLeftToStartNew => SecondsLeft(SecondsToAnnouncedMine);

    public bool IsOpened => SecondsLeftToClose > 0;

    /// <summary>Its day goes on, even if it is closed already.</summary>
    public bool IsValid => Data != null && Timer.ServerTimestamp() < Data.FinishTs;

    public int Stamina => LoggedInUser?.Stamina ?? 0;

    public int MaxStamina => Backend.HellMineConfig is { } config
        ? config.MaximumStamina + (int)Math.Round(Soul(SoulOfTheGodEnhanceType.StaminaAddition), MidpointRounding.ToEven)
        : 0;

    public double SecondsForOneStamina => Backend.HellMineConfig is { } config
        ? config.SecondsForOneStamina - Math.Floor(Soul(SoulOfTheGodEnhanceType.StaminaTimeCut))
        : 0;

    public bool IsMaxStaminaReached => Backend.HellMineConfig != null && Stamina >= MaxStamina;

    public int SecondsLeftToFreeStamina => LoggedInUser is { } user && Backend.HellMineConfig != null && !IsMaxStaminaReached
        ? Timer.GetRestLeft(user.StaminaIncomeTs, SecondsForOneStamina, true)
        : 0;

    /// <summary>The point that is on its way, and all that are missing after it.</summary>
    public double SecondsForFullStamina => Backend.HellMineConfig == null || IsMaxStaminaReached
        ? 0
        : SecondsLeftToFreeStamina + (SecondsForOneStamina * (MaxStamina - Stamina - 1));

    /// <summary>0 until the first blow of the day.</summary>
    public int Floor => LoggedInUser?.MineFloor ?? 0;

    public bool IsMinLevelMet => GameManager.Player.GetCurrentLevel() >= GameManager.Backend.NetworkConfiguration.HellMineUnlockLevel;

    public int SecondsLeftToFreeStaminaPots => Timer.GetRestLeft(
        GameManager.Settings.StaminaPotionVideoTs, GameMaster.Firebase.Config.GetLongValue(Settings.STAMINA_POT_VIDEO_COOLDOWN), true);

    public bool IsAbleToWatchVideoForFreePots => SecondsLeftToFreeStaminaPots <= 0;

    private static User? LoggedInUser => GameManager.Backend.LoggedInUser;

    public int GetMineId() => MineType;

    public int GetThisMineElementId() => (MineType)MineType switch
    {
        TarvelLogic.MineType.Green => GameManager.Config.GreenMineElementId,
        TarvelLogic.MineType.Ice => GameManager.Config.IceMineElementId,
        TarvelLogic.MineType.Yellow => GameManager.Config.YellowMineElementId,
        _ => GameManager.Config.FireMineElementId,
    };

    /// <summary>One thing that the server sends, in whole pieces.</summary>
    public Reward GetPackage(BackendItem item) => Reward.FromRewardModel(new RewardModel { Items = [item.Data] });

    public float GetStaminaprogressBarValue() => MaxStamina == 0 ? 0 : (float)Stamina / MaxStamina;

    public void InjectBackend(IHellMineBackendManager backend) => Backend = backend;

    public void ClearCache() => _fieldSlots = null;

    /// <summary>For who develops: the field as text, a row to a line.</summary>
    public void WriteFieldToCommandLine()
    {
        if (GameMaster.Device.IsEditor() && FieldSlots is { } slots)
            Log.Info(string.Join("\n", slots.Chunk(Columns).Select(static row => string.Concat(row.Select(static slot => slot.ToString())))));
    }

    /// <summary>Ten times a second while the game is played.</summary>
    public void Update()
    {
        if (!GameManager.IsPlaying || LoggedInUser is not { } user || Backend.HellMineConfig == null)
            return;
        UpdateStaminaTime(user);
        UpdateHellMineCloseTime();
        UpdateHellMineAfterFinish();
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        ClearCache();
        EventManager.OnHellMineRefreshed.Invoke();
        WriteFieldToCommandLine();
    }

    private static double Soul(SoulOfTheGodEnhanceType effect) => GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(effect);

    private int SecondsLeft(double afterFinish) => Data == null ? 0 : Timer.GetSecondsLeft(Data.FinishTs + afterFinish, true);

    private void UpdateStaminaTime(User user)
    {
        var seconds = SecondsLeftToFreeStamina;
        if (seconds == _lastStamina)
            return;
        _lastStamina = seconds;
        if (seconds <= 0 && Stamina < MaxStamina)
        {
            user.Data.Stamina++;
            user.Data.StaminaIncomeTs = Timer.ServerTimestamp() + SecondsAhead;
            EventManager.OnMineStatRefresh.Invoke();
        }

        EventManager.OnStaminaTimeChanged.Invoke();
    }

    private void UpdateHellMineCloseTime()
    {
        var seconds = SecondsLeftToClose;
        if (seconds == _lastClosing)
            return;
        _lastClosing = seconds;
        if (seconds == 0)
            EventManager.OnHellMineClosed.Invoke();
        EventManager.OnHellMineTimeLeftTillCloseChanged.Invoke();
    }

    /// <summary>Asks once for each mine that has ended. Should that fail, the new one comes with the next answer to anything else.</summary>
    private void UpdateHellMineAfterFinish()
    {
        if (_isRefreshing || SecondsLeftToServerFinish is var seconds && seconds == _lastAfterFinish)
            return;
        _lastAfterFinish = seconds;
        if (seconds > 0)
            return;
        Log.Info("SENDING REQUEST TO REFRESH HELL MINE");
        _isRefreshing = true;
        Backend.RefreshConfig(_ =>
        {
            _isRefreshing = false;
            EventManager.OnHellMineRefreshed.Invoke();
        }, false);
    }
}
