namespace Tarvello;

/// <summary>Lets a sample of a service do its work: with a server named, as in "--sample NAME --server ADDRESS", its forms and lists speak to that.</summary>
internal static class LiveSample
{
    public static Uri? Server { get; set; }

    /// <summary>Once the made-up game stands.</summary>
    public static void Connect()
    {
        if (Server == null)
            return;
        BackendAddresses.Use(Server);
        PlatformServices.Current = new PlatformServices { Server = new VisitedServer(Server), Application = ApplicationInfo.Identity };
        var services = OrrisKit.GameMaster.Firebase;
        services.CheckDependencies(() =>
        {
            services.Firestore.SetupServer("Alpha");
            services.Initialize(new FirebaseRemoteDefaultConfig(), () => services.Auth.LoginAnonymously(null), initializeMessaging: false);
        });
    }
}
