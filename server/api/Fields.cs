using System.Buffers;
using System.Globalization;
using System.Text;
using Microsoft.Extensions.Primitives;
using Newtonsoft.Json;

namespace Tarvello.Server;

/// <summary>The parameters of a call, from its query or its form. Whoever asks for one gets a sound value, or the call ends.</summary>
internal sealed class Fields(Func<string, StringValues> find)
{
    private const double LargestNumber = 1e300;

    /// <summary>As long as a game waits for an answer. Whoever sends or takes more slowly only wants to hold the room that his call takes.</summary>
    public static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    public static readonly Fields None = new(static _ => StringValues.Empty);

    /// <summary>What the route has made of its parameters before the call began.</summary>
    public object? Read { get; set; }

    public static async Task<Fields> ReadAsync(HttpContext http, int largestBody)
    {
        if (HttpMethods.IsGet(http.Request.Method))
        {
            var query = http.Request.Query;
            return new Fields(name => query[name]);
        }
        if (http.Request.Headers.TransferEncoding.Count > 0)
            throw new Refusal(411, "The call must say its length.");
        using var end = CancellationTokenSource.CreateLinkedTokenSource(http.RequestAborted);
        end.CancelAfter(LongestWait);
        try
        {
            if (http.Request.ContentLength > largestBody)
            {
                // Read to its end, because a game that is still sending would not hear the answer.
                await http.Request.Body.CopyToAsync(Stream.Null, end.Token);
                throw new Refusal(413, "The call is too large.");
            }
            if (http.Request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) != true)
                return None;
            return await ReadFormAsync(http.Request.Body, (int)(http.Request.ContentLength ?? 0), end.Token);
        }
        catch (Exception error) when (error is FormatException or DecoderFallbackException)
        {
            throw Refusal.BadInput("The form can't be read.");
        }
        catch (OperationCanceledException) when (!http.RequestAborted.IsCancellationRequested)
        {
            throw new Refusal(503, "The call took too long to arrive.");
        }
    }

    /// <summary>The bytes of a save are many: they lie in memory that is used again.</summary>
    private static async Task<Fields> ReadFormAsync(Stream content, int length, CancellationToken end)
    {
        var body = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            await content.ReadExactlyAsync(body.AsMemory(0, length), end);
            var form = Form.Read(body.AsSpan(0, length));
            return new Fields(name => form.GetValueOrDefault(name));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(body);
        }
    }

    /// <summary>Empty when the call does not name it.</summary>
    public string Text(string name, int longest = 200)
    {
        var values = find(name);
        var text = values.Count switch
        {
            0 => "",
            1 => values[0] ?? "",
            _ => throw Refusal.BadInput($"\"{name}\" was sent {values.Count} times."),
        };
        return text.Length <= longest ? text : throw Refusal.BadInput($"\"{name}\" is longer than {longest} characters.");
    }

    public int Whole(string name, int least = 0, int most = int.MaxValue) => Whole(name, Text(name), least, most);

    /// <summary>A number that is not negative, and small enough to multiply and add without reaching infinity.</summary>
    public double Number(string name)
    {
        if (!double.TryParse(Text(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || value is not (>= 0 and <= LargestNumber))
            throw Refusal.BadInput($"\"{name}\" must be a number of at least 0.");
        return value;
    }

    /// <summary>What the player has seen and agreed to pay; 0 where the call names nothing.</summary>
    public double Price(string name) => Text(name).Length == 0 ? 0 : Number(name);

    /// <summary>How much of something: never nothing, which would be granted for free.</summary>
    public double Amount(string name) => Number(name) is > 0 and var value ? value : throw Refusal.BadInput($"\"{name}\" must be more than 0.");

    /// <summary>
    /// A bonus that the game has added up from skills and items. The server can't check it, so it believes no more than
    /// <paramref name="most"/>. 0 without one.
    /// </summary>
    public double Modifier(string name, double most)
    {
        if (Text(name) is not { Length: > 0 } text)
            return 0;
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || double.IsNaN(value))
            throw Refusal.BadInput($"\"{name}\" must be a number.");
        return Math.Clamp(value, 0, most);
    }

    public bool Flag(string name) =>
        bool.TryParse(Text(name), out var value) ? value : throw Refusal.BadInput($"\"{name}\" must be true or false.");

    /// <summary>
    /// A record, list or map that is sent as JSON text. Whatever is wrong with it, the game hears so; numbers are finite and no
    /// entry is missing.
    /// </summary>
    public T Json<T>(string name, int longest) where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(Text(name, longest), JsonFields.Settings) ?? throw new JsonException();
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException)
        {
            throw Refusal.BadInput($"\"{name}\" can't be read.");
        }
    }

    /// <summary>A list of ids. It repeats its name, which ends in "[]".</summary>
    public IReadOnlyList<int> Wholes(string name, int most) => Values(name, most).Select(text => Whole(name, text ?? "", 0, int.MaxValue)).ToList();

    /// <summary>A list repeats its name, which ends in "[]".</summary>
    public IReadOnlyList<string> Texts(string name, int most) => Values(name, most).Where(value => value is { Length: > 0 and <= 200 }).ToList()!;

    /// <summary>A list that repeats its plain name, in its order.</summary>
    public IReadOnlyList<string> Repeated(string name, int most) => [.. ValuesOf(name, most).Select(static value => value is { Length: <= 200 } ? value : "")];

    private StringValues Values(string name, int most) => ValuesOf(name + "[]", most);

    private StringValues ValuesOf(string name, int most)
    {
        var values = find(name);
        return values.Count <= most ? values : throw Refusal.BadInput($"\"{name}\" names more than {most}.");
    }

    private static int Whole(string name, string text, int least, int most)
    {
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) || value < least || value > most)
            throw Refusal.BadInput($"\"{name}\" must be a whole number from {least} to {most}.");
        return value;
    }
}
