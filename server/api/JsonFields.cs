/*
 * Holds the settings with which Fields.Json reads what a game sends. The serializer offers the
 * types it meets to the converters: SoundNumber reads double and float, SoundList reads List<T>
 * and hands each entry back to the serializer, so numbers and lists inside a list pass the same
 * checks. What the converters throw, Fields.Json turns into a refusal for bad input.
 */
using Newtonsoft.Json;
using Tarvello.Storage;

namespace Tarvello.Server;

/// <summary>How JSON from outside is read: stricter than what the server has written itself.</summary>
internal static class JsonFields
{
    public static readonly JsonSerializerSettings Settings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        MaxDepth = 16,
        ContractResolver = RecordMembers.Shared,
        Converters = { new SoundNumber(), new SoundList() },
    };

    /// <summary>The usual way also takes texts, and among them "NaN".</summary>
    private sealed class SoundNumber : JsonConverter
    {
        /// <summary>
        /// Json.NET then writes such values in its own way and does not call WriteJson.
        /// </summary>
        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => type == typeof(double) || type == typeof(float);

        public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            // Any other token, such as the text "5" or null, becomes NaN and fails the next check.
            // An integer too large for a long arrives as a BigInteger, for which Convert throws
            // InvalidCastException; Fields.Json catches that as well.
            var value = reader.TokenType is JsonToken.Integer or JsonToken.Float ? Convert.ToDouble(reader.Value) : double.NaN;
            if (!double.IsFinite(value))
                throw new JsonSerializationException("This is no finite number.");
            return type == typeof(float) ? (float)value : value;
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }

    /// <summary>A list without gaps: nobody who goes through it expects one.</summary>
    private sealed class SoundList : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

        public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            if (reader.TokenType != JsonToken.StartArray)
                throw new JsonSerializationException("This is no list.");
            var list = (System.Collections.IList)Activator.CreateInstance(type)!;
            // Read steps to the first token of an entry, and Deserialize stops at its last. In
            // [1,null] the second entry comes back as null, and the whole list is refused.
            while (reader.Read() && reader.TokenType != JsonToken.EndArray)
                list.Add(serializer.Deserialize(reader, type.GenericTypeArguments[0]) ?? throw new JsonSerializationException("The list has a gap."));
            return list;
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
