namespace TarvelLogic;

/// <summary>
/// Calls that give or take something are neither lost nor counted twice, whenever the line breaks or the game is killed. Each is
/// written down before it is sent, and sent again under the same id until the server has answered. The id of an answered one goes
/// into the player's record together with what it brought; the save that holds both crosses the call out. What the player reads of it
/// is said here too, so that no screen calls something failed that will be done.
/// </summary>
public sealed class OpenCalls
{
    private const string Key = "open_calls";
    private const int MostSettledAtOnce = 50;

    /// <summary>The server forgets an answer after 30 days and would then act once more.</summary>
    private const double LongestOpenSeconds = 29 * OnceADay.Day;

    /// <summary>Whoever taps for the same again after this is impatient. Before, he may want two.</summary>
    private const double SecondsForAnswer = 1.5;

    private const double ShortestPause = 30;
    private const double LongestPause = 1800;

    private static readonly Dictionary<string, Action<RequestResponse, OpenCall>> Takers = [];

    private readonly HashSet<string> _underWay = [];

    /// <summary>Several may ask for the same call: the player in person, and the game for his earlier tap.</summary>
    private readonly List<Request> _asking = [];

    private List<OpenCall>? _calls;
    private double _pause = ShortestPause;
    private double _lastRound;

    private List<OpenCall> Calls => _calls ??= GameManager.PlayerData.Load(Key, new List<OpenCall>());

    /// <summary>All servers on this machine know him by the same id, so it also says which one.</summary>
    internal static string Account => $"{GameManager.Settings.UserId}@{(PlatformServices.Current.Server.Id is { Length: > 0 } server ? server : "home")}";

    /// <summary>
    /// What a successful answer changes on this device beyond the records that it carries. It happens once and before the caller sees
    /// the answer, also when the game was started anew meanwhile and nobody waits; so nothing here may ask or show.
    /// </summary>
    /// <param name="route">As the kind of call names it.</param>
    public static void OnAnswer(string route, Action<RequestResponse, OpenCall> take) => Takers[Plain(route)] = take;

    /// <summary>Routes are written with and without slashes at their ends, and the server takes them all for one.</summary>
    private static string Plain(string route) => route.Trim('/');

    /// <summary>It is sent from now on, until <see cref="TakeOver"/>.</summary>
    internal void Begin(Request request, Params? values, ParamLists? lists)
    {
        WriteDown(request, values, lists);
        _asking.Add(request);
    }

    /// <summary>Before the first try. From here on the call is not forgotten. Until it is sent, another one under its id may say it anew.</summary>
    internal void WriteDown(Request request, Params? values, ParamLists? lists)
    {
        if (request.Keeping is Keeping.Wish or Keeping.WhileWaited
            && Calls.Find(call => IsUnanswered(call) && call.Account == Account && !IsApplied(call) && call.Asks(request, values, lists)) is { } same)
            request.JoinCall(same.Id);
        _underWay.Add(request.Id);
        var known = Calls.Find(call => call.Id == request.Id);
        if (known != null)
        {
            if (request is RepeatedRequest)
                return;
            Calls.Remove(known);
        }

        Calls.Add(new OpenCall
        {
            Id = request.Id,
            Account = Account,
            Method = request.GetMethod(),
            Route = request.Route(),
            Params = values,
            Lists = lists,
            EventId = request.GetHeaders().GetValueOrDefault(Request.HEADER_EVENT_ID),
            Time = known?.Time ?? Timer.ServerTimestamp(),
            Keeping = request.Keeping,
            PriceItem = request.Price.Item,
            PriceAmount = request.Price.Amount,
            IsWaitedFor = true,
        });
        Store();
    }

    /// <summary>So much of something on the server is spent already, though the server has not taken it yet.</summary>
    /// <param name="but">This tap itself may be one that was not answered.</param>
    internal double SpokenFor(int item, Request? but = null)
    {
        var amount = 0d;
        foreach (var call in Calls)
        {
            if (call.PriceItem == item && call.Keeping != Keeping.WhileWaited && call.Account == Account && !IsApplied(call)
                && (but == null || !call.Asks(but, but.GetParams(), but.GetParamsList())))
                amount += call.PriceAmount;
        }

        return amount;
    }

    /// <summary>What was promised for a price must not be spent on something else. Only what is paid on the server is looked at.</summary>
    internal bool IsPaid(Request request) => request.Price.Amount <= 0 || GameManager.Backend.LoggedInUser?.Inventory is not { } inventory
        || inventory.GetAmount(request.Price.Item) - SpokenFor(request.Price.Item, request) >= request.Price.Amount;

    /// <summary>The tries of a call are over, with an answer or without.</summary>
    internal void TakeOver(Request request, RequestResponse? reply)
    {
        _asking.Remove(request);
        if (!IsAskedFor(request.Id))
            _underWay.Remove(request.Id);
        if (Calls.Find(call => call.Id == request.Id) is not { } call || GameManager.PlayerOrNone is not { } player)
            return;
        if (!IsDecided(reply))
        {
            if (request is not RepeatedRequest)
            {
                // What he was just promised follows soon, however long others have waited.
                call.IsWaitedFor = false;
                _pause = ShortestPause;
            }

            if (request.Keeping == Keeping.Wish)
                request.LastWord = "ALERT_WILL_FOLLOW";
            return;
        }

        var hasFollowed = request is RepeatedRequest && call is { Keeping: Keeping.Wish, IsWaitedFor: false } && GameManager.IsPlaying;
        if (reply!.Status != ResponseStatus.Ok || !string.IsNullOrEmpty(reply.Alert))
        {
            if (hasFollowed)
                request.LastWord = "ALERT_HAS_NOT_FOLLOWED";
            // Nothing was given or taken, so no save has to hold it.
            Carried.Apply(request, reply);
            (player.AppliedCalls ??= []).Add(call.Id);
            Calls.Remove(call);
            Store();
            return;
        }

        if (IsApplied(call))
            return;
        if (hasFollowed)
            request.LastWord = "ALERT_HAS_FOLLOWED";
        try
        {
            // Gems are noted beside the save, and the call on its list: all of it reaches the disk at once.
            Preferences.Current.Together(() =>
            {
                (player.AppliedCalls ??= []).Add(call.Id);
                Carried.Apply(request, reply);
                if (Takers.TryGetValue(Plain(call.Route), out var take))
                    Faults.Guard(() => take(reply, call));
                GameManager.SaveImmediate();
                CrossOut();
            });
        }
        catch (IOException exception)
        {
            // On the disk the call is still open: it is answered once more, or the next save crosses it out.
            _calls = null;
            Log.Error($"What {call.Route} has brought is not saved yet: {exception.Message}");
        }
    }

    /// <summary>After the log-in: what a broken line or the end of the last game left open.</summary>
    internal void SendAgain()
    {
        // The first games did not say which of the servers on this machine they had called. It was the one that he plays on, mostly.
        var unnamed = GameManager.Settings.UserId + "@";
        if (Calls.FindAll(call => call.Account == unnamed) is { Count: > 0 } first)
        {
            first.ForEach(static call => call.Account = Account);
            Store();
        }

        CrossOut();
        // After a leap of the clock they only look old. They wait until the server has told the time.
        if (Timer.IsServerTimeSure && Calls.RemoveAll(IsTooOld) > 0)
            Store();
        foreach (var call in Calls.FindAll(IsToFollow))
        {
            if (!_underWay.Contains(call.Id))
                new RepeatedRequest(call).Send();
        }
    }

    /// <summary>Goes on trying while the game is played, at growing intervals.</summary>
    internal void Update(double now)
    {
        if (Math.Abs(now - _lastRound) < _pause)
            return;
        _lastRound = now;
        _pause = Calls.Exists(IsToFollow) ? Math.Min(_pause * 2, LongestPause) : ShortestPause;
        if (Calls.Count > 0 && GameManager.Backend.IsLoggedIn)
            SendAgain();
    }

    /// <summary>Calls whose answers the server may forget, since a save holds them and nobody asks any more: it would act once more.</summary>
    internal List<string> GetSettled() =>
        GameManager.PlayerOrNone?.AppliedCalls is { Count: > 0 } applied
            ? [.. applied.Where(id => !Calls.Exists(call => call.Id == id) && !IsAskedFor(id)).Take(MostSettledAtOnce)]
            : [];

    internal void ForgetSettled(List<string> ids)
    {
        if (ids.Count > 0)
            GameManager.PlayerOrNone?.AppliedCalls?.RemoveAll(ids.Contains);
    }

    /// <summary>Without an answer, or when the server is in trouble itself, nobody knows what became of the call.</summary>
    internal static bool IsDecided(RequestResponse? reply) => reply is { Status: < ResponseStatus.Error and not (ResponseStatus)429 };

    private bool IsAskedFor(string id) => _asking.Exists(request => request.Id == id);

    private static bool IsUnanswered(OpenCall call) => !call.IsWaitedFor || Math.Abs(Timer.ServerTimestamp() - call.Time) > SecondsForAnswer;

    private static bool IsToFollow(OpenCall call) => call.Keeping != Keeping.WhileWaited && call.Account == Account && !IsTooOld(call) && !IsApplied(call);

    private static bool IsTooOld(OpenCall call) => Timer.ServerTimestamp() - call.Time > LongestOpenSeconds;

    private static bool IsApplied(OpenCall call) => GameManager.PlayerOrNone?.AppliedCalls?.Contains(call.Id) == true;

    /// <summary>Takes off the list what the save on the disk holds.</summary>
    private void CrossOut()
    {
        if (Calls.RemoveAll(static call => IsApplied(call) && GameMaster.Settings.IsInSave(call.Id)) > 0)
            Store();
    }

    private void Store()
    {
        if (!GameMaster.DontSaveOnAppExit)
            GameManager.PlayerData.Save(Calls, Key);
    }
}
