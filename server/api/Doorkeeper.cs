using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// Counts what each network has open, before anybody looks at what it wants: one computer can't take the places of all others. Thirty
/// players behind one address need half of theirs.
/// </summary>
internal sealed class Doorkeeper(ServerOptions options, Patience patience)
{
    private const int MostOfEachNetwork = 300;

    /// <summary>Whoever connects has something to say.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10);

    private const string ThroughProxy = nameof(ThroughProxy);

    private readonly IPAddress? _proxy = Plain(options.Proxy);
    private readonly Shares _connections = new(MostOfEachNetwork);
    private readonly Shares _calls = new(MostOfEachNetwork);
    private readonly ConcurrentDictionary<string, bool> _advice = [];
    private long _warned;

    /// <summary>Whoever has one address of the new kind may have as many as he likes, with the same first 48 bits.</summary>
    public static string NetworkOf(IPAddress? address) => Plain(address) switch
    {
        null => "",
        { AddressFamily: AddressFamily.InterNetworkV6 } wide => Convert.ToHexStringLower(wide.GetAddressBytes().AsSpan(0, 6)),
        var plain => plain.ToString(),
    };

    public ConnectionDelegate Admit(ConnectionDelegate next) => async connection =>
    {
        var address = (connection.RemoteEndPoint as IPEndPoint)?.Address;
        // Behind a proxy each call is counted for itself.
        using var place = IsProxy(address) ? null : _connections.Take(NetworkOf(address), 1);
        if (place == null && !IsProxy(address))
            Warn(address);
        else if (patience.HasEnoughOf(NetworkOf(address)))
            await KeepWaitingAsync(connection);
        else if (await SpeaksAsync(connection))
            await next(connection);
    };

    /// <summary>Looks at each call before anything is done for it, and at what became of it.</summary>
    public void Watch(IApplicationBuilder app)
    {
        if (_proxy != null)
            FollowProxy(app);
        app.Use(async (http, next) =>
        {
            var address = http.Connection.RemoteIpAddress;
            if (patience.HasEnoughOf(NetworkOf(address)))
            {
                http.Response.StatusCode = StatusCodes.Status429TooManyRequests;
                // The proxy's own connection also serves others.
                if (!http.Items.ContainsKey(ThroughProxy))
                    http.Abort();
                return;
            }
            // Pages and lines are free for everybody, so asking for them counts like a refusal.
            var isCall = http.Request.Path.StartsWithSegments(Api.Prefix);
            if (!isCall)
                patience.Refuse(address);
            await next(http);
            if (http.Response.StatusCode < StatusCodes.Status400BadRequest)
                return;
            if (isCall)
                patience.Refuse(address);
            else if (http.Request.Path == LiveEndpoints.Path && http.Request.Headers.SecWebSocketKey.Count > 0)
                Advise("A game can't open its line for chat and messages. If it comes through your proxy, let that pass on websockets.");
        });
    }

    /// <summary>Only from the proxy itself is it believed for whom it speaks, and only what it has added itself: the last entry.</summary>
    private void FollowProxy(IApplicationBuilder app)
    {
        var headers = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor, ForwardLimit = 1 };
        headers.KnownIPNetworks.Clear();
        headers.KnownProxies.Clear();
        headers.KnownProxies.Add(_proxy!);
        app.Use((http, next) =>
        {
            if (IsProxy(http.Connection.RemoteIpAddress))
            {
                http.Items[ThroughProxy] = true;
                if (http.Request.Path.StartsWithSegments(Api.Prefix) && !http.Request.Headers.ContainsKey(ForwardedHeadersDefaults.XForwardedForHeaderName))
                    Advise($"{_proxy} doesn't say for whom it calls. If it is your proxy, let it pass on X-Forwarded-For: otherwise all players count as one.");
            }
            return next(http);
        });
        app.UseForwardedHeaders(headers);
        app.Use(async (http, next) =>
        {
            using var place = _calls.Take(NetworkOf(http.Connection.RemoteIpAddress), 1);
            if (place != null)
                await next(http);
            else
                http.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        });
    }

    /// <summary>Once a minute. Whoever runs the server may have forgotten to name his proxy.</summary>
    private void Warn(IPAddress? address)
    {
        var minute = Environment.TickCount64 / 60_000;
        if (Interlocked.Exchange(ref _warned, minute) != minute)
            options.Log($"{Plain(address)} has taken its {MostOfEachNetwork} connections, and gets no more. If that is your proxy, name its address with --proxy.");
    }

    /// <summary>What the server's owner can mend. Strangers can bring it about too, so he reads it once.</summary>
    private void Advise(string advice)
    {
        if (_advice.TryAdd(advice, true))
            options.Log(advice);
    }

    private bool IsProxy(IPAddress? address) => _proxy != null && _proxy.Equals(Plain(address));

    public static IPAddress? Plain(IPAddress? address) => address is { IsIPv4MappedToIPv6: true } ? address.MapToIPv4() : address;

    /// <summary>Whoever is sent away at once is back at once.</summary>
    private static async Task KeepWaitingAsync(ConnectionContext connection)
    {
        using var end = EndOf(connection);
        await Task.Delay(LongestSilence, end.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }

    /// <summary>A server that ends waits for nobody who is silent.</summary>
    private static CancellationTokenSource EndOf(ConnectionContext connection) => CancellationTokenSource.CreateLinkedTokenSource(
        connection.ConnectionClosed, connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested ?? default);

    private static async Task<bool> SpeaksAsync(ConnectionContext connection)
    {
        using var end = EndOf(connection);
        end.CancelAfter(LongestSilence);
        try
        {
            var first = await connection.Transport.Input.ReadAsync(end.Token);
            // Nothing is taken: the next one reads it all again.
            connection.Transport.Input.AdvanceTo(first.Buffer.Start);
            return !first.Buffer.IsEmpty;
        }
        catch (Exception error) when (error is OperationCanceledException or IOException)
        {
            return false;
        }
    }
}
