namespace TarvelLogic;

/// <summary>Carries the calls to the backend.</summary>
public interface INetworkManager
{
    void Send(Request request);

    /// <summary>Sends once so many seconds of server time have passed; a later call with the same id replaces the earlier one.</summary>
    void SendOnceDelayed(string id, int seconds, Request request);

    /// <summary>Called every frame: sends what is due.</summary>
    void Loop();
}
