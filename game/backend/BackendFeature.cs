namespace Tarvello;

/// <summary>The way to the server, as far as it works by itself.</summary>
internal sealed class BackendFeature : Feature
{
    private readonly FreshRecords _records = new();

    public override void Tick(double now)
    {
        GameManager.Backend.OpenCalls.Update(now);
        var userId = GameManager.Backend.LoggedInUser?.UserId ?? "";
        _records.Follow(userId);
        (PlatformServices.Current.Push as LivePush)?.Follow(userId);
    }
}
