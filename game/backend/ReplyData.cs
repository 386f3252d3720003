using System.Globalization;

namespace TarvelLogic;

/// <summary>Reads the result of a call out of the answer's text.</summary>
public static class ReplyData
{
    extension(RequestResponse reply)
    {
        /// <summary>The default of the type when there is no result or it can't be read.</summary>
        public T? GetData<T>() => string.IsNullOrEmpty(reply.RawData) ? default : GameMaster.Serializer.Deserialize<T>(reply.RawData);

        public bool GetBool() => reply.RawData == "true";

        public string? GetString() => reply.RawData;

        public int GetInt() => int.TryParse(reply.RawData, CultureInfo.InvariantCulture, out var value) ? value : 0;

        public long GetLong() => long.TryParse(reply.RawData, CultureInfo.InvariantCulture, out var value) ? value : 0;

        public double GetDouble() => double.TryParse(reply.RawData, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }
}
