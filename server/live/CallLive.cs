using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>The live database within one call: what the call changes in it is stored together with everything else, and heard after that.</summary>
internal sealed class CallLive(LiveDatabase live, SqliteConnection connection, bool isWriting)
{
    public bool IsWriting => isWriting;

    public LiveNode At(string path) => isWriting ? live.At(connection, path) : live.At(path);

    /// <summary>Any plain value, record, list or map; null empties a node.</summary>
    public void Set(params ReadOnlySpan<(string Path, object? Content)> changes) => live.Set(Writing, changes);

    /// <summary>Adds to the end of a list and returns the new key.</summary>
    public string Push(string path, object content) => live.Push(Writing, path, content);

    /// <summary>What a player says with a call instead of over the live line. The same rules hold.</summary>
    public void Say(LivePlayer player, string chat, string words, NetworkConfig config)
    {
        try
        {
            new ChatWriter(live, config).Write(Writing, player, chat, PushKey.Next(live.Now), new JObject { ["Msg"] = words });
        }
        catch (LiveRefusal refusal)
        {
            throw Refusal.Conflict(refusal.Message).With(Carry.User);
        }
    }

    private SqliteConnection Writing => isWriting ? connection : throw new InvalidOperationException("This route only reads: give it Access.Player.");
}
