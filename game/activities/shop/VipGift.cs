namespace TarvelLogic
{
    /// <summary>Fetches what a VIP gets every day. The answer brings it.</summary>
    public sealed class ClaimVipGiftRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
    {
        public override Keeping Keeping => Keeping.Report;

        public override string Route() => "/users/vipGift/";
    }
}

namespace Tarvello
{
    public sealed partial class Settings
    {
        private readonly Setting<long> _vipGiftDay = new(PlatformServices.Current.Server.KeyOf("last_vip_gift_day"), 0);

        /// <summary>Earlier games noted one for all servers.</summary>
        private readonly Setting<long> _vipGiftDayAnywhere = new("vip_gift_day", 0);

        /// <summary>The last day, by the server's clock, on which this one was asked for it.</summary>
        public long VipGiftDay { get => _vipGiftDay.Value > 0 ? _vipGiftDay.Value : _vipGiftDayAnywhere.Value; set => _vipGiftDay.Value = value; }
    }

    /// <summary>VIPs find something at their door, every day. It is handed over while nothing else is open.</summary>
    internal static class VipGift
    {

        public static void Look()
        {
            var today = (long)(Timer.ServerTimestamp() / OnceADay.Day);
            if (GameMaster.Settings.VipGiftDay == today || !GameManager.Player.IsVip() || GameMaster.PopupManager.IsAnythingOpened())
                return;
            GameMaster.Settings.VipGiftDay = today;
            new ClaimVipGiftRequest().Send();
        }
    }
}
