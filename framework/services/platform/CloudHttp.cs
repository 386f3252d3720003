using System.Net;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>Asks the game's own server. Every way of failing is an <see cref="HttpRequestException"/>.</summary>
internal static class CloudHttp
{
    private const string Prefix = "api/";

    /// <param name="form">A "secret" in it travels encrypted, or stays on this machine.</param>
    public static async Task<CloudAnswer> SendAsync(ICloudServer server, HttpMethod method, string route, TimeSpan timeout, string? token = null, IReadOnlyDictionary<string, string>? form = null)
    {
        // Nothing here may wait for the main thread, which itself waits for this on a clock of its own.
        using var work = Engine.OutsideWork.Begin();
        using var limit = new CancellationTokenSource(timeout);
        Uri? address = null;
        try
        {
            address = await server.GetAddressAsync().WaitAsync(limit.Token).ConfigureAwait(false) ?? throw new HttpRequestException("The game plays without a server.");
            if (form?.GetValueOrDefault("secret") is { Length: > 0 } && address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
                throw new HttpRequestException("Passwords are sent over https only.");
            using var request = new HttpRequestMessage(method, new Uri(address, Prefix + route));
            request.Headers.TryAddWithoutValidation("deviceId", server.DeviceId);
            if (token != null)
                request.Headers.TryAddWithoutValidation("token", token);
            if (form != null)
                request.Content = new FormUrlEncodedContent(form);
            using var response = await ServerHttp.Client.SendAsync(request, limit.Token).ConfigureAwait(false);
            var envelope = JsonConvert.DeserializeObject<Envelope>(await response.Content.ReadAsStringAsync(limit.Token).ConfigureAwait(false));
            if (envelope is not { Status: 200, Data: { } data })
                throw Failure(route, envelope, response.StatusCode);
            PlatformServices.Current.IsServerSilent = false;
            return new CloudAnswer(data, envelope.ServerTimestamp);
        }
        catch (OperationCanceledException exception)
        {
            // The game's own may still be starting.
            PlatformServices.Current.IsServerSilent = address != null || server.Id.Length > 0;
            throw new HttpRequestException($"The server did not answer \"{route}\" within {timeout.TotalSeconds:0} seconds.", exception);
        }
        catch (JsonException exception)
        {
            throw new HttpRequestException($"The server's answer to \"{route}\" can't be read.", exception);
        }
    }

    /// <summary>What the server refuses, it explains; its own troubles say nothing to a player.</summary>
    private static HttpRequestException Failure(string route, Envelope? envelope, HttpStatusCode code)
    {
        var status = envelope?.Status ?? (int)code;
        return status is >= 400 and < 500 && envelope?.Error is { Length: > 0 } reason
            ? new HttpRequestException(reason, null, (HttpStatusCode)status)
            : new HttpRequestException($"The server answered \"{route}\" with status {status}.");
    }

    private sealed record Envelope(
        [property: JsonProperty("status")] int Status, [property: JsonProperty("data")] string? Data, [property: JsonProperty("error")] string? Error,
        [property: JsonProperty("serverTimestamp")] double ServerTimestamp);
}

/// <param name="Data">The result as text.</param>
/// <param name="ServerTimestamp">The server's time in Unix seconds, which may differ from the device's.</param>
internal readonly record struct CloudAnswer(string Data, double ServerTimestamp);
