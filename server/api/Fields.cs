using System.Globalization;
using System.Text;
using Microsoft.Extensions.Primitives;

namespace Tarvello.Server;

/// <summary>The parameters of a call, from its query or its form. Whoever asks for one gets a sound value, or the call ends.</summary>
internal sealed class Fields(Func<string, StringValues> find)
{
    public const int LongestText = 1 << 20;

    private const double LargestNumber = 1e300;

    /// <summary>A save of the largest size, encoded as a form.</summary>
    private const int LargestBody = 4 * LongestText;

    /// <summary>What the route has made of its parameters before the call began.</summary>
    public object? Read { get; set; }

    public static async Task<Fields> ReadAsync(HttpContext http)
    {
        if (HttpMethods.IsGet(http.Request.Method))
        {
            var query = http.Request.Query;
            return new Fields(name => query[name]);
        }
        if (http.Request.Headers.TransferEncoding.Count > 0) throw new Refusal(411, "The call must say its length.");
        if (http.Request.ContentLength > LargestBody)
        {
            // Read to its end, because a game that is still sending would not hear the answer.
            await http.Request.Body.CopyToAsync(Stream.Null, http.RequestAborted);
            throw new Refusal(413, "The call is too large.");
        }
        if (http.Request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) != true) return new Fields(_ => StringValues.Empty);
        var body = new byte[http.Request.ContentLength ?? 0];
        await http.Request.Body.ReadExactlyAsync(body, http.RequestAborted);
        try
        {
            var form = Form.Read(body);
            return new Fields(name => form.GetValueOrDefault(name));
        }
        catch (Exception error) when (error is FormatException or DecoderFallbackException)
        {
            throw Refusal.BadInput("The form can't be read.");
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

    public int Whole(string name, int least = 0, int most = int.MaxValue)
    {
        var text = Text(name);
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) || value < least || value > most)
            throw Refusal.BadInput($"\"{name}\" must be a whole number from {least} to {most}.");
        return value;
    }

    /// <summary>A number that is not negative, and small enough to multiply and add without reaching infinity.</summary>
    public double Number(string name)
    {
        if (!double.TryParse(Text(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || value is not (>= 0 and <= LargestNumber))
            throw Refusal.BadInput($"\"{name}\" must be a number of at least 0.");
        return value;
    }

    public bool Flag(string name) =>
        bool.TryParse(Text(name), out var value) ? value : throw Refusal.BadInput($"\"{name}\" must be true or false.");

    /// <summary>A list repeats its name, which ends in "[]".</summary>
    public IReadOnlyList<string> Texts(string name, int most)
    {
        var values = find(name + "[]");
        if (values.Count > most) throw Refusal.BadInput($"\"{name}\" names more than {most}.");
        return values.Where(value => value is { Length: > 0 and <= 200 }).ToList()!;
    }
}
