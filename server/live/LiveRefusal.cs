using Microsoft.AspNetCore.SignalR;

namespace Tarvello.Server.Live;

/// <summary>A request that changes nothing, with a reason that its sender may read.</summary>
public sealed class LiveRefusal(string reason) : HubException(reason);
