using Newtonsoft.Json.Linq;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>A guild's chat for whoever asks with calls. Games listen to the live line instead, and all see the same lines.</summary>
internal sealed class GuildChats(Guilds guilds) : IFeature
{
    private const int LongestText = 600;

    public void Map(Api api)
    {
        api.Post("users/guilds/sendMessage", Say, eachMinute: 30);
        api.Get("users/guilds/refreshChat", Read, Access.PlayerReader);
    }

    private Reply Say(Call call)
    {
        var guild = guilds.Own(call);
        call.Live.Say(LivePlayers.Describe(call.Connection, call.Player, call.Now), guild.Id, call.Fields.Text("message", LongestText), guilds.Config);
        return new Reply(Carry: Carry.User);
    }

    /// <summary>All lines that are kept, the oldest first.</summary>
    private Reply Read(Call call) => Reply.Of(
        call.Live.At("Chats/Messages/" + guilds.Own(call).Id).Children.Values.Select(static line => line.Read<JObject>()!).OrderBy(static line => line.Value<double>("Ts")), Carry.User);
}
