/*
 * Runs a queue of web requests in which one request at a time is under way. Send appends a request
 * and TrySendNext starts the first one if nothing is being sent. SendInternal then waits for a
 * sign-in token, builds and sends the call, and passes the answer through CheckServerResponse to
 * Parse, which finishes the request, repeats it or empties the queue. The routine ends by calling
 * TrySendNext again, which keeps the queue moving. _currentRequest is the lock that all of this
 * relies on.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// Sends requests strictly one after the other. One without a verdict is repeated at once, up to three times and before all
/// others; after a final failure the others are dropped, because they may build on it.
/// </summary>
public class NetworkManager<T>(INetworkManagerParser<T> parser)
    where T : BasicRequestResponseModel
{
    /// <summary>
    /// Counts repeats, not sendings: the counter goes from 0 to 3 over three repeats, and the
    /// fourth answer without a verdict is final.
    /// </summary>
    public const int MAX_RETRIES_COUNT = 3;

    private const double LongestWaitForToken = 15;

    private readonly LinkedList<QueuedRequest> _requestsQueue = new();
    /// <summary>
    /// The request under way, or null when the next may start. Retry and ClearQueue free it early,
    /// and SendInternal does so at its end.
    /// </summary>
    private QueuedRequest? _currentRequest;

    /// <summary>Never blocks.</summary>
    public void Send(Request request, Action<T>? onFinish)
    {
        if (request.BlockGame())
        {
            Log($" {request.Path()} Request is blocking game");
            request.BlockInput();
        }

        _requestsQueue.AddLast(new QueuedRequest(request, onFinish));
        TrySendNext();
    }

    public void ClearQueue()
    {
        _currentRequest = null;
        _requestsQueue.Clear();
        OrrisKit.Log.Info("Clearing requests queue because of http request error");
    }

    /// <summary>
    /// Does nothing while a request is under way or the queue is empty. A current request counts as
    /// under way while its routine is null or still running; one whose routine has ended no longer
    /// holds up the queue.
    /// </summary>
    protected virtual void TrySendNext()
    {
        // A game that ended in the middle of a request left it behind; its routine is no more.
        if (_currentRequest is { Sending: not { IsEnded: true } } || _requestsQueue.First?.Value is not { } next)
            return;
        _requestsQueue.RemoveFirst();
        _currentRequest = next;
        Log($"Network queue count: {_requestsQueue.Count}");
        // A repeated request still holds the routine of its previous sending, and once ended that
        // would make the request look abandoned. Null counts as busy until the new routine is
        // stored.
        next.Sending = null;
        next.Sending = RunRoutine(SendInternal(next));
    }

    protected virtual Routine? RunRoutine(IEnumerator routine) => RoutineInvoker.Run(routine);

    /// <summary>
    /// Only puts the request back in front and frees the lock; the TrySendNext at the end of
    /// SendInternal sends it. The caller hears nothing of the failed attempt.
    /// </summary>
    protected virtual void Retry(QueuedRequest queued, T reply)
    {
        queued.RetryCount++;
        _currentRequest = null;
        _requestsQueue.AddFirst(queued);
        Log($"Retrying request: {queued.Request.Path()} retry number: {queued.RetryCount}");
    }

    protected virtual void OnMaintenanceMessageReceived() => GameMaster.ShowAlert("THIS_FEATURE_IS_UNDER_MAINTENANCE");

    protected virtual void OnSuccesfulParse(T reply)
    {
    }

    protected void Log(string text) => OrrisKit.Log.Info("Http request: " + text);

    protected void LogWarning(string text, int status) => OrrisKit.Log.Warning($"Http request: {text} status {status}");

    protected void LogError(string text) => OrrisKit.Log.Error("Http request: " + text);

    private IEnumerator SendInternal(QueuedRequest queued)
    {
        // A token that comes sooner ends the wait at once; at the deadline the request fails
        // without being sent.
        var deadline = Time.UnscaledNow + LongestWaitForToken;
        while (string.IsNullOrEmpty(GameMaster.Firebase.Auth.Token) && Time.UnscaledNow < deadline)
            yield return null;
        WebCall? call = null;
        if (string.IsNullOrEmpty(GameMaster.Firebase.Auth.Token))
            OrrisKit.Log.Error("SendInternal, after waiting 15s token is empty: ");
        else
            call = TryCreate(queued.Request);
        if (call == null)
        {
            EventManager.OnNetworkRequestFailed.Invoke();
            // Nothing was sent here. The parser is asked only because this class can't make a T
            // itself and the caller needs a reply. The requests behind this one stay queued.
            parser.Parse(null, new WebCall(HttpMethod.Get, ""), out var reply);
            Finish(queued, reply);
        }
        else
        {
            yield return call.SendAsync();
            CheckServerResponse(call, queued);
        }

        if (queued.Request.BlockGame())
            queued.Request.UnblockInput();
        // After a final failure whoever heard of it may have sent the next one.
        if (_currentRequest == queued)
            _currentRequest = null;
        // Starts the next request, or the same one again if Retry has put it in front. If a
        // callback has already started another after a cleared queue, the lock makes this call do
        // nothing.
        TrySendNext();
    }

    private WebCall? TryCreate(Request request)
    {
        try
        {
            return request.CreateRequest();
        }
        catch (Exception exception)
        {
            LogError($"{request.GetType().Name} can't be sent: {exception}");
            // Null leads SendInternal into its failure branch. An exception leaving this method
            // would end the routine before it frees the lock and starts the next request.
            return null;
        }
    }

    private void CheckServerResponse(WebCall call, QueuedRequest queued)
    {
        if (call.Error != null)
            LogWarning(Masked.Text(call.Error), call.Code);
        var text = call.Text;
        // Answers hold what players have and write, so only a developer's own log shows them.
        Log($"{queued.Request.Path()} answered with {text.Length} characters");
        OrrisKit.Log.Debug("Http request: " + text);
        try
        {
            Parse(text, call, queued);
        }
        catch (Exception exception)
        {
            LogError($"Parse exception: {exception}");
            // Finish catches what callers throw, so this is for the parser, the overridable hooks
            // and the listeners. If the parser threw, the sender isn't called back.
            ClearQueue();
        }
    }

    /// <summary>
    /// With ResponseModelParser, 500 and a success that can't be read are final at once, while 403
    /// and codes it doesn't know are repeated. Maintenance is final too, but leaves the queue as it
    /// is.
    /// </summary>
    private void Parse(string text, WebCall call, QueuedRequest queued)
    {
        if (parser.Parse(text, call, out var reply))
        {
            Finish(queued, reply);
            OnSuccesfulParse(reply);
        }
        else if (reply.Status == HttpResponseStatus.Maintenance)
        {
            Finish(queued, reply);
            OnMaintenanceMessageReceived();
        }
        else if (queued.RetryCount >= MAX_RETRIES_COUNT || reply.Status == HttpResponseStatus.Error)
        {
            // Comes before Finish, so that a request the callback sends in response isn't thrown
            // away with the old ones.
            ClearQueue();
            EventManager.OnNetworkRequestFailed.Invoke();
            Finish(queued, reply);
        }
        else
        {
            Retry(queued, reply);
        }
    }

    /// <summary>A caller that fails over its answer is no reason to drop the others.</summary>
    private static void Finish(QueuedRequest queued, T reply)
    {
        try
        {
            queued.OnFinish?.Invoke(reply);
        }
        catch (Exception exception)
        {
            OrrisKit.Log.Exception($"Whoever sent {queued.Request.GetType().Name} failed over the answer: {exception}");
        }
    }

    /// <summary>
    /// The same object goes back into the queue for a repeat, which is how RetryCount survives from
    /// one sending to the next.
    /// </summary>
    protected sealed class QueuedRequest(Request request, Action<T>? onFinish)
    {
        public Request Request => request;

        public Action<T>? OnFinish => onFinish;

        public int RetryCount { get; set; }

        public Routine? Sending { get; set; }
    }
}
