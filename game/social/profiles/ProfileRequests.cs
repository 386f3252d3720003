/*
 * Describes the changes that a player asks for himself: name, avatar, frame and the redeeming of a
 * coupon. Users checks what can be checked on the device, awaits the answer and only then stores
 * the new value, so these classes pass on what they are given without testing it.
 */
namespace TarvelLogic;

public sealed class UsersChangeNameRequest(string nick, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/changeNick";

    public override Params GetParams() => new() { ["nick"] = nick };
}

public sealed class UsersChangeAvatarRequest(int avatarId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/changeAvatar";

    public override Params GetParams() => new() { ["avatar"] = Text(avatarId) };
}

public sealed class ChangeFrameRequest(int frameId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "/users/changeFrame/";

    public override Params GetParams() => new() { ["frameId"] = Text(frameId) };
}

/// <summary>
/// Users.RedeemCoupon has compared the length before one of these is made.
/// </summary>
public sealed class GetCouponRequest(string coupon, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "users/getCoupon/";

    public override Params GetParams() => new() { ["coupon"] = coupon };
}
