using Engine;

namespace OrrisKit;

/// <summary>Starts the social SDK; events and consent reach it only once it is ready.</summary>
public sealed class Facebook
{
    private const string Tag = "Facebook: ";

    public bool IsInitialized { get; private set; }

    /// <summary>Calls back once, on a later frame, also when the SDK can't start: the start-up waits for it.</summary>
    public async void Initialize(Action? onFinish)
    {
        Log.Info(Tag + "Initialization started");
        var social = PlatformServices.Current.Social;
        var start = Start(social);
        try
        {
            await start.Within(Patience.Seconds, "The social SDK");
        }
        catch (TimeoutException exception)
        {
            Log.Warning(Tag + exception.Message);
        }

        MainThread.Post(onFinish ?? (static () => { }));
        // An SDK that needs longer is taken up when it comes.
        if (await start)
            MainThread.Post(() => Complete(social));
    }

    private static async Task<bool> Start(ISocialSdk social)
    {
        try
        {
            await social.InitializeAsync();
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning($"{Tag}Initialization failed: {exception.Message}");
            return false;
        }
    }

    private async void Complete(ISocialSdk social)
    {
        IsInitialized = true;
        Log.Info(Tag + "Initialization completed");
        try
        {
            Log.Info(Tag + "Starting Fetching of deffered app link data");
            social.SetAutoLogAppEventsEnabled(false);
            var link = await social.FetchDeferredAppLinkAsync();
            Log.Info(Tag + "Fetching of deffered app link data, completed");
            if (link != null)
                Log.Info($"{Tag}On Fetch link Result: ref {link.Ref}, targetUrl {link.TargetUrl}, url {link.Url}, raw \r\n{link.Raw}");
        }
        catch (Exception exception)
        {
            Log.Warning($"{Tag}The app link could not be fetched: {exception.Message}");
        }
    }
}
