using System.Collections;

namespace OrrisKit;

/// <summary>A request that shows who is signed in, and the ways to send it. An answer comes on the main thread.</summary>
public abstract class ApiRequest : Request
{
    public override string Path() => "api";

    public override Dictionary<string, string?> GetHeaders()
    {
        var headers = base.GetHeaders() ?? [];
        headers["token"] = GameMaster.Firebase.Auth.Token;
        headers["server"] = GameMaster.Firebase.Firestore.ServerId;
        return headers;
    }

    /// <summary>
    /// Calls back with the body, which only a success has, and the status. A request that is dropped because another one
    /// failed never calls back: whoever waits for it needs a limit.
    /// </summary>
    public void Send(Action<ApiResponseModel?, HttpResponseStatus>? onFinish) => Send(onFinish, GameMaster.Api);

    public void Send(Action<ApiResponseModel?>? onFinish) => Send((body, _) => onFinish?.Invoke(body), GameMaster.Api);

    public void Send(Action<ApiResponseModel?, HttpResponseStatus>? onFinish, Api queue) => queue.Send(this, reply =>
    {
        if (reply == null)
        {
            Log.Error("Model is null, no resposne");
            return;
        }

        if (reply.Status == HttpResponseStatus.Error)
            Log.Error($"Network Error: {GetRoute()} : {reply.WWWError}");
        else if (reply.Status == HttpResponseStatus.Unauthorized)
            Log.Error($"Network Unathorized: {GetRoute()}: {reply.WWWError}");
        onFinish?.Invoke(reply.ApiResponse, reply.Status);
    });

    public IEnumerator SendEnumerator(Action<ApiResponseModel?>? onFinish) => SendAndWait((body, _) => onFinish?.Invoke(body));

    /// <summary>The queue only has to be there; the request goes through the shared one.</summary>
    public IEnumerator SendEnumerator(Action<ApiResponseModel?, HttpResponseStatus>? onFinish, Api? queue)
    {
        if (queue != null)
            return SendAndWait(onFinish);
        Log.Exception("api is null");
        onFinish?.Invoke(null, HttpResponseStatus.Error);
        return Enumerable.Empty<object>().GetEnumerator();
    }

    private IEnumerator SendAndWait(Action<ApiResponseModel?, HttpResponseStatus>? onFinish)
    {
        var isFinished = false;
        Send((body, status) =>
        {
            isFinished = true;
            onFinish?.Invoke(body, status);
        });
        while (!isFinished)
            yield return null;
    }
}

/// <summary>Base of the framework's own requests.</summary>
public abstract class OrriskitApiRequest : ApiRequest
{
    public override string Path() => "api/orriskit";

    public override void BlockInput()
    {
    }

    public override void UnblockInput()
    {
    }
}
