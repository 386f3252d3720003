namespace Tarvello;

/// <summary>
/// The glutton turns spare food into Watts. The server knows what he has eaten and how long he digests it; here the player is told why
/// something can't be done, before anybody is asked.
/// </summary>
public sealed class Gluttony(GluttonyModel? model, bool dontWarnAboutMissingData) : DataObject<GluttonyModel>(model, dontWarnAboutMissingData)
{
    private readonly List<Item> _items = [];
    private Dictionary<int, int>? _itemToValue;
    private List<GluttonyLogLine>? _log;

    public static GluttonyConfigModel Config => GameMaster.ScriptableObjectConfigsManager.GluttonyConfig;

    public bool IsStarted => Data?.IsStarted == true;

    public bool IsFinished => Data != null && SecondsOfWorkLeft == 0;

    public int InsertedSeconds => Data?.InsertedSeconds ?? 0;

    public int SecondsOfWorkLeft => IsStarted ? Timer.GetRestLeft(Data.FinishTs - Data.InsertedSeconds, Data.InsertedSeconds, true) : 0;

    public bool IsFull => InsertedSeconds >= Config.MaxSecondsToWork;

    public float InsertProgress => (float)InsertedSeconds / Config.MaxSecondsToWork;

    public bool IsMinimumLevelReached => GameManager.Player.GetCurrentLevel() >= Config.MinimumLevel;

    public int PowderPctIndex => Math.Clamp(GameManager.Player.GetCurrentLevel() - Config.MinimumLevel, 0, Math.Max(0, Config.GluttonyExpPowderPercentage.Count - 1));

    public ulong ReqExpToNextLevel => GameManager.Player.GetExpNeededForNextLevel() is > 0 and var needed ? needed : GameManager.Config.LevelThresholds?.LastOrDefault() ?? 0;

    /// <summary>Watts of one who has eaten his fill.</summary>
    public double MaxPowderToGetOnCurrentLevel =>
        Config.GluttonyExpPowderPercentage is { Count: > 0 } factors ? factors[PowderPctIndex] * (GameManager.Config.ExperiencePerWatt * ReqExpToNextLevel) : 0;

    public double AmountOfPowderToGet => PowderFor(InsertedSeconds);

    public List<GluttonyLogLine> Log => _log ??= Data?.Log.ConvertAll(static line => new GluttonyLogLine(line)) ?? [];

    public bool IsAbleToInsertItem(int id) => _itemToValue?.ContainsKey(id) == true;

    /// <summary>Seconds that one piece keeps him busy; 0 for what he doesn't eat.</summary>
    public int GetSecondsOf(int id) => _itemToValue?.GetValueOrDefault(id) ?? 0;

    /// <summary>What he makes of one food: how long he digests it, and the Watts that it brings.</summary>
    public (string Time, string Watts) GetGainOf(int id, double amount)
    {
        var seconds = (int)(GetSecondsOf(id) * amount);
        return (StringFormatter.TimeWithSymbols(seconds), StringFormat.FormatCurrency(PowderFor(seconds)));
    }

    /// <summary>All that the player has and the glutton likes. The same list at every call, filled anew.</summary>
    public List<Item> GetInventoryOfItemsAbleToBeInsert()
    {
        _items.Clear();
        _items.AddRange(GameManager.Player.GetInventory().GetItems());
        _items.AddRange(GameManager.Player.GetTrophies().GetItems());
        if (GameManager.Backend.LoggedInUser != null)
            _items.AddRange(GameManager.Backend.GetServerItems());
        _items.RemoveAll(item => !IsAbleToInsertItem(item.Id));
        return _items;
    }

    /// <summary>So many pieces still fit into him.</summary>
    public double GetPossibleAmountToBeInserted(int id) =>
        GetSecondsOf(id) is > 0 and var seconds ? Math.Max(0, (Config.MaxSecondsToWork - InsertedSeconds) / seconds) : 0;

    /// <param name="onFinish">Hears whether he ate it; not at all when the player was told why not.</param>
    public async void Insert(int itemId, double amount, Action<bool>? onFinish)
    {
        if (IsLevelTooLow())
            return;
        if (IsStarted)
        {
            onFinish?.Invoke(false);
        }
        else if (IsFull)
        {
            new Alert("ALERT_GLUTTONY_FULL").Raise();
            onFinish?.Invoke(false);
        }
        else if (!IsAbleToInsertItem(itemId))
        {
            OrrisKit.Log.Error($"Can;t insert item ${itemId} becuase it's not in config");
            onFinish?.Invoke(false);
        }
        else if (GetPossibleAmountToBeInserted(itemId) is var possible && possible < amount)
        {
            new Alert("ALERT_GLUTTONY_MAX_POSSIBLE_AMOUNT", possible).Raise();
        }
        else
        {
            // What was eaten leaves the bag together with the answer, see GluttonyFeature.
            var isEaten = await AskAsync(new UsersGluttonyInsertRequest(itemId, amount)) != null;
            onFinish?.Invoke(isEaten);
        }
    }

    public async void StartWorking()
    {
        if (IsLevelTooLow())
            return;
        if (IsStarted)
            new Alert("ALERT_GLUTTONY_ALREADY_WORKING").Raise();
        else if (InsertedSeconds < Config.MinSecondsToWork)
            new Alert("ALERT_GLUTTONY_MIN_SECONDS", Config.MinSecondsToWork).Raise();
        else
            await AskAsync(new UsersGluttonyStartWorkingRequest());
    }

    public async void Claim()
    {
        if (!IsStarted || !IsFinished)
        {
            new Alert("ALERT_GLUTTONY_NOT_FINISHED").Raise();
            return;
        }

        if (IsLevelTooLow())
            return;
        // The Watts come together with the answer; here they are only shown.
        if (await AskAsync(new UsersGluttonyClaimRequest()) is { } reply && PowderOf(reply) is { } powder)
            EventManager.OnItemClaimed.Invoke(powder, powder.Amount);
    }

    /// <summary>What a claim has brought, by the seconds that the server says were digested.</summary>
    internal Item? PowderOf(RequestResponse reply) =>
        reply.GetData<GluttonyModel>() is { InsertedSeconds: > 0 and var seconds } ? Item.Create(PowderFor(seconds), GameManager.Items.GetCurrencyTemplateId(CurrencyType.Watts)) : null;

    protected override void OnDataRefreshed()
    {
        if (_itemToValue == null)
        {
            _itemToValue = [];
            foreach (var food in Config.Items)
                _itemToValue[food.ItemId] = food.SecondsToAdd;
        }

        _log = null;
        EventManager.OnGluttonyRefreshed.Invoke();
    }

    private static async Task<RequestResponse?> AskAsync(GluttonyRequest request)
    {
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await request.AskAsync();
        if (reply is { Status: ResponseStatus.Ok })
            return reply;
        if (string.IsNullOrEmpty(reply?.Alert))
            new Alert("ALERT_GLUTTONY_REFUSED").Raise();
        return null;
    }

    private static bool IsLevelTooLow()
    {
        if (GameManager.Backend.Gluttony.IsMinimumLevelReached)
            return false;
        new Alert("REQUAIRED_LEVEL", Config.MinimumLevel).Raise();
        return true;
    }

    private double PowderFor(int seconds) => Math.Floor(MaxPowderToGetOnCurrentLevel * ((double)seconds / Config.MaxSecondsToWork));
}

/// <summary>One food of his last meal.</summary>
public sealed class GluttonyLogLine(GluttonyLogLineModel line) : DataObject<GluttonyLogLineModel>(line)
{
    public Item? Item => Item.Create(Data.A, Data.I);

    public int AddedSeconds => Data.A * GameManager.Backend.Gluttony.GetSecondsOf(Data.I);
}
