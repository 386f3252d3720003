using System.Collections;

namespace OrrisKit;

/// <summary>
/// The queue to the framework's own API. This game asks that API for nothing by itself; whoever uses the downloaded
/// configurations, news or e-mail accounts does. It rests while the sign-in's token is renewed.
/// </summary>
public sealed class Api() : NetworkManager<RequestResponseModel>(new ResponseModelParser())
{
    private bool _isRefreshing;

    /// <summary>Empty while the application supplies no address; the call then fails like any other.</summary>
    public static string BasicRoute() =>
        (GameMaster.Device.IsDevelopment() ? GameMaster.OrriskitConfig?.FunctionsURLDev : GameMaster.OrriskitConfig?.FunctionsURL) ?? "";

    protected override void TrySendNext()
    {
        if (_isRefreshing)
            RunRoutine(SendAfterRefresh());
        else
            base.TrySendNext();
    }

    protected override void Retry(QueuedRequest queued, RequestResponseModel reply)
    {
        if (reply.RefreshToken)
            RefreshToken();
        base.Retry(queued, reply);
    }

    protected override void OnSuccesfulParse(RequestResponseModel reply)
    {
        if (reply.ApiResponse?.RefreshToken == true)
            RefreshToken();
    }

    private IEnumerator SendAfterRefresh()
    {
        while (_isRefreshing)
            yield return null;
        base.TrySendNext();
    }

    private void RefreshToken()
    {
        Log("Refreshing token because server said last token is expired or soon to be expired");
        _isRefreshing = true;
        GameMaster.Firebase.Auth.RefreshToken(retry: false, forceRefreshToken: true, () => _isRefreshing = false);
    }
}
