/*
 * Holds the calls that log a device in, upload the player's save and fetch a named configuration
 * document. Each class only describes its call through route, method, headers and parameters;
 * NetworkManager reads these when it sends. Backend first connects the device to get a user id,
 * then logs in with it.
 */
namespace TarvelLogic;

/// <summary>Asks for the user of this device. The answer is his id.</summary>
public sealed class ConnectDeviceRequest : Request
{
    /// <summary>
    /// NetworkManager answers an Unauthorized reply by logging in anew, except for calls marked
    /// like this. Without the mark, a refused log-in would wait for the very log-in it belongs to.
    /// </summary>
    public ConnectDeviceRequest(Action<RequestResponse?>? onFinish = null)
        : base(onFinish) => IsPartOfLogIn = true;

    public override string Route() => "connectDevice";

    public override Params GetHeaders()
    {
        var headers = new Params { [HEADER_CONTENT_TYPE] = HEADER_VALUE_CONTENT_TYPE_JSON, [HEADER_DEVICE_ID] = DeviceId };
        // Optional headers are left out rather than set to null, which NetworkManager would log as
        // an error.
        if (PlatformServices.Current.Server.DeviceIdElsewhere is { } elsewhere)
            headers[HEADER_DEVICE_ID_ELSEWHERE] = elsewhere;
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
    /// <summary>
    /// As a POST the save travels in the form body instead of the address.
    /// </summary>
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/saveUser";

    /// <summary>
    /// The save was fixed when the request was made, but the statistics are read here, once per
    /// sending; a repeated try reuses these values.
    /// </summary>
    public override Params GetParams() => new()
    {
        ["save"] = playerSave,
        ["stats"] = Snapshot(GameManager.Statistics.GetCurrentStats()),
        ["yesStats"] = Snapshot(GameManager.Statistics.GetOldStats()),
    };

    private static string Snapshot(PlayerStatistics.Stats? stats) => stats == null ? "{}" : Json(stats);
}

/// <summary>The answer is the document's JSON.</summary>
public sealed class GetConfigRequest(string configName, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "configs/getConfig/";

    public override Params GetParams() => new() { ["configName"] = configName };
}
