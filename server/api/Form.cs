using System.Text;
using Microsoft.Extensions.Primitives;

namespace Tarvello.Server;

/// <summary>
/// Reads an url-encoded form in one pass over its bytes. A save is a hundred kilobytes full of quotes,
/// and taking it apart sign by sign would be the server's largest piece of work.
/// </summary>
internal static class Form
{
    private const int MostFields = 200;

    private static readonly UTF8Encoding StrictText = new(false, throwOnInvalidBytes: true);

    /// <summary>Changes <paramref name="body"/>: names and values are decoded in place.</summary>
    public static Dictionary<string, StringValues> Read(Span<byte> body)
    {
        var fields = new Dictionary<string, StringValues>();
        for (var count = 0; !body.IsEmpty; count++)
        {
            if (count == MostFields)
                throw new FormatException();
            var end = body.IndexOf((byte)'&');
            var pair = end < 0 ? body : body[..end];
            body = end < 0 ? [] : body[(end + 1)..];
            if (pair.IsEmpty)
                continue;
            var middle = pair.IndexOf((byte)'=');
            var name = Decode(middle < 0 ? pair : pair[..middle]);
            fields[name] = StringValues.Concat(fields.GetValueOrDefault(name), middle < 0 ? "" : Decode(pair[(middle + 1)..]));
        }
        return fields;
    }

    private static string Decode(Span<byte> text)
    {
        text.Replace((byte)'+', (byte)' ');
        var length = text.IndexOf((byte)'%');
        if (length < 0)
            return StrictText.GetString(text);
        for (var i = length; i < text.Length; i++)
        {
            if (text[i] != '%')
            {
                text[length++] = text[i];
                continue;
            }
            if (i + 2 >= text.Length || !char.IsAsciiHexDigit((char)text[i + 1]) || !char.IsAsciiHexDigit((char)text[i + 2]))
                throw new FormatException();
            text[length++] = (byte)(Digit(text[i + 1]) << 4 | Digit(text[i + 2]));
            i += 2;
        }
        return StrictText.GetString(text[..length]);
    }

    private static int Digit(byte hex) => hex <= '9' ? hex - '0' : (hex | 0x20) - 'a' + 10;
}
