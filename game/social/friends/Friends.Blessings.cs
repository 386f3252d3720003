namespace TarvelLogic;

/// <summary>A blessing a day for each friend, and what those of others bring.</summary>
public sealed partial class Friends
{
    public const int ITEM_BLESS_COIN_INDEX = 112;

    private const double BLESS_COUNT_SECONDS_REFRESH = 5;
    private const double LeastModificator = 0.01;

    private double _lastBlessCountTs;
    private uint? _lastBlessCount;
    private bool _isRequestInProgress;

    /// <summary>Stands in for the counted blessings until they are counted anew.</summary>
    public uint TestBlessCount
    {
        get => _lastBlessCount ?? 0;
        set => _lastBlessCount = value;
    }

    public int GetSecondsLeftForBless(FriendBlessModel? blessing) =>
        blessing == null ? 0 : Timer.GetRestLeft(blessing.Timestamp, Config.FriendBlessCooldown, true);

    public int GetSecondsLeftOfValidityForBless(FriendBlessModel? blessing) =>
        blessing == null ? 0 : Timer.GetRestLeft(blessing.Timestamp, Config.BlessValidity, true);

    public bool IsBlessingValid(FriendBlessModel? blessing) => GetSecondsLeftOfValidityForBless(blessing) > 0;

    public int SecondsLeftToNextBless(string friendId) => GetSecondsLeftForBless(User?.SentBlessings?.Find(blessing => blessing.UserId == friendId));

    public bool IsAbleToBlessFriend(string friendId) => SecondsLeftToNextBless(friendId) <= 0;

    public bool IsReceivedBlessFromFriend(string friendId) => IsBlessingValid(User?.ReceivedBlessings?.Find(blessing => blessing.UserId == friendId));

    /// <summary>How many blessings of others hold now. Every income asks for it, so it is counted only now and then.</summary>
    public uint GetBlessingsCount()
    {
        if (User?.ReceivedBlessings is not { Count: > 0 } blessings)
            return 0;
        var now = Timer.ServerTimestamp();
        if (_lastBlessCount is { } known && Math.Abs(now - _lastBlessCountTs) <= BLESS_COUNT_SECONDS_REFRESH)
            return known;
        _lastBlessCountTs = now;
        var count = 0;
        foreach (var blessing in blessings)
            count += IsBlessingValid(blessing) ? 1 : 0;
        return (_lastBlessCount = (uint)Math.Clamp(count, 0, Config.MaxNumberOfFriends)).Value;
    }

    /// <summary>The share by which they raise what is earned in Watts.</summary>
    public double GetTotalPowderModificator() => Config.BlessPowderModificator * GetBlessingsCount();

    public void AddBlessingsPowderModifier(ref double toAdd)
    {
        if (User != null && GetTotalPowderModificator() is > LeastModificator and var share)
            toAdd += share * toAdd;
    }

    /// <param name="onFinish">Is left out when the blessing didn't arrive.</param>
    public async void BlessFriend(string friendId, Action? onFinish)
    {
        if (!IsLoggedInWithAlert() || !IsFriend(friendId))
        {
            onFinish?.Invoke();
            return;
        }

        if (!IsAbleToBlessFriend(friendId))
        {
            Log.Error("User wasn't able to be blessed, somehow game gave the possibility to click bless button");
            onFinish?.Invoke();
            return;
        }

        if (_isRequestInProgress)
        {
            Log.Warning("This was attempt to send request double");
            return;
        }

        _isRequestInProgress = true;
        RequestResponse? reply;
        try
        {
            reply = await new BlessFriendRequest(friendId).AskAloneAsync();
        }
        finally
        {
            _isRequestInProgress = false;
        }

        if (reply is not { Status: ResponseStatus.Ok })
        {
            AlertManager.Show("THERE_WAS_A_PROBLEM_WITH_SENDING_BLESS_PLASE_TRY_AGAIN_LATER");
            return;
        }

        GameMaster.Analytics?.SendEvent("FriendBlessed");
        AlertManager.Show("ALERT_BLESS_SENT_SUCCSEFULY");
        onFinish?.Invoke();
    }

    /// <param name="onFinish">Hears whether anybody was blessed.</param>
    public async void BlessAll(Action<bool>? onFinish) => onFinish?.Invoke(
        GameManager.Pocket.Premium.IsEnoughWithAlert(GameManager.Config.MaxAllButtonCost)
        && User?.FriendIds?.Exists(IsAbleToBlessFriend) == true
        && await new BlessAllFriendsRequest().AskAloneAsync() is { Status: ResponseStatus.Ok });

    /// <summary>The coin is booked together with the answer, also when the game was started anew before it came.</summary>
    internal static void TakeBlessing(RequestResponse answer, OpenCall call) => ClaimCoins(1);

    internal static void TakeBlessings(RequestResponse answer, OpenCall call)
    {
        // A late answer may find less than there was.
        var gems = GameManager.Pocket.Premium;
        gems.Spend(Math.Min(GameManager.Config.MaxAllButtonCost, gems.Amount));
        ClaimCoins(answer.GetData<int>());
    }

    private static void ClaimCoins(int count)
    {
        if (count < 1 || GameManager.Items.TryGetTemplateById(ITEM_BLESS_COIN_INDEX) == null)
            return;
        new Reward { ItemIdsAmount = { [ITEM_BLESS_COIN_INDEX] = count } }.Claim(false, 1, false);
        for (var i = 0; i < count; i++)
        {
            GameManager.Player.IncrementSendedBlessStatiscitcsCount();
            GameManager.Player.IncrementTaskProgress(TaskType.BlessFriend, 1);
        }
    }
}
