using System.Text;
using Engine;

namespace OrrisKit;

/// <summary>
/// One call to a web address: what is asked, and after <see cref="SendAsync"/> what came back. It ends in time whatever the
/// other side does, and a failure stands in <see cref="Error"/>.
/// </summary>
public sealed class WebCall(HttpMethod method, string address)
{
    public const double LongestSeconds = 60;

    /// <summary>For addresses anywhere. Calls to the game's own server go through <see cref="ServerHttp"/>.</summary>
    private static readonly HttpClient Web = new(new SocketsHttpHandler
    {
        UseCookies = false, MaxAutomaticRedirections = 5, ConnectTimeout = TimeSpan.FromSeconds(10), PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public HttpMethod Method => method;

    public string Address => address;

    /// <summary>Sent as the body of a POST.</summary>
    public IReadOnlyList<KeyValuePair<string, string>>? Form { get; init; }

    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>Its headers prove who the player is: they travel encrypted, or stay on this machine, and follow no redirection.</summary>
    public bool IsSecret { get; init; }

    /// <summary>0 for the longest.</summary>
    public double Seconds { get; set; }

    public int MostBytes { get; init; } = 4 * 1024 * 1024;

    /// <summary>The answer's HTTP code; 0 when none came, or not all of it.</summary>
    public int Code { get; private set; }

    public byte[] Body { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Set also when the server answered with a code that stands for a failure.</summary>
    public string? Error { get; private set; }

    public static bool IsWebAddress(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    public async Task SendAsync()
    {
        using var work = OutsideWork.Begin();
        var seconds = Seconds is > 0 and < LongestSeconds ? Seconds : LongestSeconds;
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(seconds));
        try
        {
            using var request = CreateMessage();
            using var response = await (IsSecret ? ServerHttp.Client : Web).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
            Body = await ReadAsync(response.Content, limit.Token).ConfigureAwait(false);
            Code = (int)response.StatusCode;
            Error = response.IsSuccessStatusCode ? null : $"{Code} {response.ReasonPhrase}";
        }
        catch (OperationCanceledException)
        {
            Error = $"No answer within {seconds:0} seconds";
        }
        catch (Exception exception)
        {
            Error = exception.Message;
        }
    }

    private HttpRequestMessage CreateMessage()
    {
        if (!IsWebAddress(address))
            throw new HttpRequestException("This is no web address: " + address);
        var uri = new Uri(address);
        if (IsSecret && uri.Scheme != Uri.UriSchemeHttps && !uri.IsLoopback)
            throw new HttpRequestException("What proves the player's account is sent over https only, not to " + uri.Host);
        var request = new HttpRequestMessage(method, uri);
        if (Form != null)
            request.Content = new FormUrlEncodedContent(Form);
        foreach (var (name, value) in Headers)
            request.Headers.TryAddWithoutValidation(name, value);
        return request;
    }

    private async Task<byte[]> ReadAsync(HttpContent content, CancellationToken end)
    {
        using var stream = await content.ReadAsStreamAsync(end).ConfigureAwait(false);
        using var body = new MemoryStream();
        var part = new byte[16 * 1024];
        for (int count; (count = await stream.ReadAsync(part, end).ConfigureAwait(false)) > 0;)
        {
            if (body.Length + count > MostBytes)
                throw new HttpRequestException($"The answer is longer than {MostBytes} bytes");
            body.Write(part, 0, count);
        }

        return body.ToArray();
    }
}
