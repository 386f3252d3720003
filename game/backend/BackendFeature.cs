namespace Tarvello;

/// <summary>The way to the server, as far as it works by itself.</summary>
internal sealed class BackendFeature : Feature
{
    public override void Tick(double now) => GameManager.Backend.OpenCalls.Update(now);
}
