using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Profiles: other players', and changes of one's own.</summary>
public sealed partial class Users
{
    private const int CouponLength = 9;

    /// <summary>Tells the player what is wrong with a name.</summary>
    public bool ValidateNick(string name)
    {
        if (NicknameRule.Check(name, out var argument) is not { } fault)
            return true;
        AlertManager.Show(fault, argument);
        return false;
    }

    /// <summary>False keeps the question open: the name can't be taken.</summary>
    public bool ChangeNickName(string nick)
    {
        if (!GameManager.Backend.IsLoggedIn)
            return true;
        if (!ValidateNick(nick))
            return false;
        SendNickName(nick);
        return true;
    }

    /// <param name="forceRefresh">Tells the server also what it should know already.</param>
    public async void ChangeCurrentAvatar(int avatarId, Action? onFinish, bool forceRefresh)
    {
        if (!forceRefresh && avatarId == GameManager.Settings.CurrentAvatarId)
        {
            onFinish?.Invoke();
            return;
        }

        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            onFinish?.Invoke();
            return;
        }

        if (await new UsersChangeAvatarRequest(avatarId).AskAsync() is { Status: ResponseStatus.Ok })
            GameManager.Settings.CurrentAvatarId = avatarId;
        else
            AlertManager.Show("WE_COULDNT_UPDATE_YOUR_AVATAR");
        onFinish?.Invoke();
        EventManager.OnAvatarChanged.Invoke();
    }

    /// <summary>Frames are for VIP players; for others nothing happens.</summary>
    /// <param name="forceRefresh">Tells the server also what it should know already.</param>
    public async void ChangeCurrentFrame(int frameId, Action<bool>? onFinish, bool forceRefresh)
    {
        if (!forceRefresh && frameId == GameManager.Settings.CurrentFrameId)
        {
            onFinish?.Invoke(false);
            return;
        }

        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            onFinish?.Invoke(false);
            return;
        }

        if (GameManager.Player.GetVipValiditySecondsLeft() < 1)
            return;
        RequestResponse? answer;
        using (forceRefresh ? null : InputBlocker.While())
            answer = await new ChangeFrameRequest(frameId).AskAsync();
        var isChanged = answer is { Status: ResponseStatus.Ok };
        if (isChanged)
        {
            GameManager.Settings.CurrentFrameId = frameId;
            EventManager.OnFrameChanged.Invoke();
        }
        else
        {
            AlertManager.Show("WE_COULDNT_UPDATE_YOUR_FRAME");
        }

        onFinish?.Invoke(isChanged);
    }

    public async void RedeemCoupon(string coupon)
    {
        if (coupon.Length != CouponLength)
        {
            AlertManager.Show("WRONG_COUPON_CHARACTERS_COUNT", CouponLength);
            return;
        }

        RequestResponse? answer;
        using (InputBlocker.While())
            answer = await new GetCouponRequest(coupon).AskAsync();
        if (answer is not { Status: ResponseStatus.Ok })
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
            return;
        }

        // What a right one gives is claimed by now.
        var code = answer.GetData<ReedemCode>() ?? new ReedemCode();
        if (code.GetStatus() == RedeemCodeStatus.Claimed)
            AlertManager.Show("CLAIMED_COUPON_CODE");
        else if (code.GetStatus() != RedeemCodeStatus.Ok || code.Reward == null)
            AlertManager.Show("WRONG_COUPON_CODE");
    }

    public async void DeleteAccount(bool doNotSellMyData)
    {
        using (InputBlocker.While())
        {
            // Who started without a connection may have no proof yet that the account is his.
            var signIn = new TaskCompletionSource();
            OrrisKit.GameMaster.Firebase.Auth.RequireToken(signIn.SetResult);
            await signIn.Task;
            var answer = await new DeleteAccountUserRequest().AskAsync();
            // Whatever was lost on the way, the wish stands: the server may have deleted him and say so only the next time.
            if (doNotSellMyData)
                OrrisKit.GameMaster.Privacy?.SetDontSellMyData(true);
            // Who is deleted reads it, and the game ends.
            if (answer is not { IsAccountDeleted: true })
                AlertManager.Show("COULDNT_DELETE_ACCOUNT");
        }
    }

    /// <summary>The answer to a coupon holds the gift, which is the player's also when the game was closed before it came.</summary>
    internal static void ClaimCoupon(RequestResponse answer, OpenCall call)
    {
        if (answer.GetData<ReedemCode>() is { } code && code.GetStatus() == RedeemCodeStatus.Ok)
            code.GetReward()?.Claim(false, 1, false);
    }

    private static async void SendNickName(string nick)
    {
        using var taps = InputBlocker.While();
        if (await new UsersChangeNameRequest(nick).AskAsync() is { Status: ResponseStatus.Ok })
            GameManager.Settings.CurrentNickname = nick;
        else
            AlertManager.Show("WE_COULDNT_UPDATE_YOUR_NICKNAME");
    }
}
