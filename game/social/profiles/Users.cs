namespace TarvelLogic;

/// <summary>Profiles: other players', and changes of one's own.</summary>
public sealed class Users
{
    internal const int CouponLength = 9;

    private const int ShortestNick = 3;
    private const int LongestNick = 12;

    /// <summary>The first of them that a name holds is shown to the player.</summary>
    private const string ForbiddenInNick = "_!#$%^&*()<>_-+={}:;'\",./?|[] ";

    /// <summary>Tells the player what is wrong with a name.</summary>
    public bool ValidateNick(string name)
    {
        if (name.Length < ShortestNick)
            new Alert("ALERT_NICK_TOO_SHORT", ShortestNick).Raise();
        else if (name.Length > LongestNick)
            new Alert("ALERT_NICK_TOO_LONG", LongestNick).Raise();
        else if (name.Contains(' '))
            new Alert("ALERT_NICK_CONTAINS_SPACE_CHAR").Raise();
        else if (ForbiddenInNick.FirstOrDefault(name.Contains) is var forbidden and not '\0')
            new Alert("ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR", forbidden).Raise();
        else
            return true;
        return false;
    }

    /// <summary>False keeps the question open: the name can't be taken.</summary>
    public bool ChangeNickName(string nick)
    {
        if (!GameManager.Backend.IsLoggedIn)
            return true;
        if (!ValidateNick(nick))
            return false;
        InputBlocker.Block();
        new UsersChangeNameRequest(nick, reply =>
        {
            if (reply is { Status: ResponseStatus.Ok })
                GameManager.Settings.CurrentNickname = nick;
            else
                new Alert("WE_COULDNT_UPDATE_YOUR_NICKNAME").Raise();
        }).Finally(InputBlocker.Unblock).Send();
        return true;
    }

    /// <param name="onClaimed">Called only when the coupon was worth something.</param>
    public void RedeemCoupon(string coupon, Action? onClaimed = null)
    {
        if (coupon.Length != CouponLength)
        {
            new Alert("WRONG_COUPON_CHARACTERS_COUNT", CouponLength).Raise();
            return;
        }

        InputBlocker.Block();
        new GetCouponRequest(coupon, reply =>
        {
            if (reply is not { Status: ResponseStatus.Ok })
            {
                new Alert("WE_CANT_CONNECT_TO_SERVER").Raise();
                return;
            }

            var code = reply.GetData<ReedemCode>() ?? new ReedemCode();
            if (code.GetStatus() == RedeemCodeStatus.Ok && code.GetReward() is { } reward)
            {
                reward.Claim(false, 1, false);
                onClaimed?.Invoke();
            }
            else
            {
                new Alert(code.GetStatus() == RedeemCodeStatus.Claimed ? "CLAIMED_COUPON_CODE" : "WRONG_COUPON_CODE").Raise();
            }
        }).Finally(InputBlocker.Unblock).Send();
    }

    public void DeleteAccount(bool doNotSellMyData)
    {
        InputBlocker.Block();
        // Who started without a connection may have no proof yet that the account is his.
        OrrisKit.GameMaster.Firebase.Auth.RequireToken(() => new DeleteAccountUserRequest(reply =>
        {
            if (reply is { IsAccountDeleted: true } && doNotSellMyData)
                OrrisKit.GameMaster.Privacy?.SetDontSellMyData(true);
        }).Finally(InputBlocker.Unblock).Send());
    }

    public void ChangeCurrentAvatar(int avatarId, Action? onFinish, bool forceRefresh) { }

    public void ChangeCurrentFrame(int frameId, Action? onFinish, bool forceRefresh) { }
}
