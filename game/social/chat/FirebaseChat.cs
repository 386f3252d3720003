namespace Tarvello;

/// <summary>A chat channel of the live database.</summary>
public sealed class FirebaseChat(string name, int maxNumberOfMsgs) : IChatInterface
{
    public string Name => name;

    public int MaxNumberOfMsgs => maxNumberOfMsgs;

    public void Disconnect() => Log.Info("Disconnecting chat: " + name);
}
