namespace Tarvello;

/// <summary>Wheels and targets of events.</summary>
internal sealed class SpinFeature : Feature
{
    public SpinFeature() => OpenCalls.OnAnswer("/users/newEvents/spin", SpinEvent.Book);
}
