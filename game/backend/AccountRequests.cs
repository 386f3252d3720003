namespace TarvelLogic
{
    /// <summary>Asks for the user of this device. The answer is his id.</summary>
    public sealed class ConnectDeviceRequest : Request
    {
        public ConnectDeviceRequest(Action<RequestResponse?>? onFinish = null)
            : base(onFinish) => IsPartOfLogIn = true;

        public override string Route() => "connectDevice";

        public override Params GetHeaders()
        {
            var headers = new Params { [HEADER_CONTENT_TYPE] = HEADER_VALUE_CONTENT_TYPE_JSON, [HEADER_DEVICE_ID] = DeviceId };
            if (GameManager.Social is { } social && social.IsLoggedIn())
                headers[HEADER_GAME_CENTER_ID] = social.GetGameCenterId();
            return headers;
        }
    }

    /// <summary>The answer carries the user.</summary>
    public sealed class LoginRequest : Request
    {
        public LoginRequest(Action<RequestResponse?>? onFinish = null)
            : base(onFinish) => IsPartOfLogIn = true;

        public override string Route() => "users/login";
    }

    /// <summary>Uploads the player's record with his statistics of today and yesterday.</summary>
    public sealed class SavePlayerRequest(string playerSave, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override Method GetMethod() => Method.Post;

        public override string Route() => "users/saveUser";

        public override Params GetParams() => new()
        {
            ["save"] = playerSave,
            ["stats"] = Snapshot(GameManager.Statistics.GetCurrentStats()),
            ["yesStats"] = Snapshot(GameManager.Statistics.GetOldStats()),
        };

        private static string Snapshot(PlayerStatistics.Stats? stats) => stats == null ? "{}" : Json(stats);
    }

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

    public sealed class GetCouponRequest(string coupon, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override string Route() => "users/getCoupon/";

        public override Params GetParams() => new() { ["coupon"] = coupon };
    }

    public sealed class SetVipStatusRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override string Route() => "/users/setVip2/";
    }

    public sealed class SetVipStarterpackStatusRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override string Route() => "/users/setVipStarterPack/";
    }

    /// <summary>Fetches what a bought offer adds to the items on the server.</summary>
    public sealed class ClaimSpecialOfferServerItems(int offerId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override Method GetMethod() => Method.Post;

        public override bool IsSaveRequired() => true;

        public override string Route() => "/users/offers/bought/";

        public override Params GetParams() => new() { ["offerId"] = Text(offerId) };
    }

    public sealed class LootboxesOpenLootRequest(int lootboxId, double amount, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override Method GetMethod() => Method.Post;

        public override string Route() => "/users/loots/open/";

        public override Params GetParams() => new() { ["lootboxId"] = Text(lootboxId), ["amount"] = Text(amount) };
    }

    /// <summary>The answer is the document's JSON.</summary>
    public sealed class GetConfigRequest(string configName, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override string Route() => "configs/getConfig/";

        public override Params GetParams() => new() { ["configName"] = configName };
    }
}

namespace Tarvello
{
    /// <summary>Shows the token of the sign-in, so that nobody can delete another's account.</summary>
    public sealed class DeleteAccountUserRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override Method GetMethod() => Method.Post;

        public override string Route() => "/users/delete";

        public override Params GetHeaders()
        {
            var headers = base.GetHeaders();
            headers["token"] = GameMaster.Firebase.Auth.Token;
            return headers;
        }
    }

    public sealed class ClaimDailyLoginRewardRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override bool IsKept() => true;

        public override string Route() => "/users/claimDailyLogin/";
    }
}
