namespace TarvelLogic;

/// <summary>Profiles: other players', and changes of one's own.</summary>
public sealed class Users
{
    private const int CouponLength = 9;
    private const int ShortestNick = 3;
    private const int LongestNick = 12;

    /// <summary>The first of them that a name holds is shown to the player.</summary>
    private const string ForbiddenInNick = "_!#$%^&*()<>_-+={}:;'\",./?|[] ";

    /// <summary>Tells the player what is wrong with a name.</summary>
    public bool ValidateNick(string name)
    {
        if (name.Length < ShortestNick)
            AlertManager.Show("ALERT_NICK_TOO_SHORT", ShortestNick);
        else if (name.Length > LongestNick)
            AlertManager.Show("ALERT_NICK_TOO_LONG", LongestNick);
        else if (name.Contains(' '))
            AlertManager.Show("ALERT_NICK_CONTAINS_SPACE_CHAR");
        else if (ForbiddenInNick.FirstOrDefault(name.Contains) is var forbidden and not '\0')
            AlertManager.Show("ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR", forbidden);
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
                AlertManager.Show("WE_COULDNT_UPDATE_YOUR_NICKNAME");
        }).Finally(InputBlocker.Unblock).Send();
        return true;
    }

    public void RedeemCoupon(string coupon)
    {
        if (coupon.Length != CouponLength)
        {
            AlertManager.Show("WRONG_COUPON_CHARACTERS_COUNT", CouponLength);
            return;
        }

        InputBlocker.Block();
        new GetCouponRequest(coupon, static reply =>
        {
            var code = reply?.GetData<ReedemCode>();
            if (reply is not { Status: ResponseStatus.Ok })
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
            else if (code?.GetStatus() == RedeemCodeStatus.Claimed)
                AlertManager.Show("CLAIMED_COUPON_CODE");
            else if (code?.GetStatus() == RedeemCodeStatus.Ok && code.GetReward() is { } reward)
                reward.Claim(false, 1, false);
            else
                AlertManager.Show("WRONG_COUPON_CODE");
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
