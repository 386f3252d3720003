using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace OrrisKit;

/// <summary>Marks a field that the database fills with its own time when it is written empty.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ServerTimestampAttribute : Attribute;

/// <summary>Turns records into the fields of a document and back. A field has the name of its property.</summary>
public static class DocumentFields
{
    private const string TimeMark = "$serverTime";

    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        ContractResolver = new Resolver(),
        DateParseHandling = DateParseHandling.None,
        // A list that a record begins with must not grow by the stored one.
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    });

    /// <summary>Stands for the time at which the database writes.</summary>
    public static object ServerTime => new JObject { [TimeMark] = true };

    public static JObject From(object record) => JObject.FromObject(record, Serializer);

    public static T To<T>(JObject fields) => fields.ToObject<T>(Serializer) ?? throw new JsonSerializationException("The document is empty.");

    /// <summary>What a database does when it writes: puts its time into each place that waits for it.</summary>
    internal static JToken FillIn(JToken value, DateTimeOffset now)
    {
        switch (value)
        {
            case JObject mark when mark.Count == 1 && mark.ContainsKey(TimeMark):
                return new JValue(now);
            case JObject nested:
                return new JObject(nested.Properties().Select(property => new JProperty(property.Name, FillIn(property.Value, now))));
            case JArray list:
                return new JArray(list.Select(element => FillIn(element, now)));
            default:
                return value.DeepClone();
        }
    }

    private sealed class Resolver : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(System.Reflection.MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (member.IsDefined(typeof(ServerTimestampAttribute), false))
                (property.ValueProvider, property.Converter) = (new NeverEmpty(property.ValueProvider!), new TimeWriter());
            return property;
        }
    }

    /// <summary>An empty value would be written as such without asking the converter.</summary>
    private sealed class NeverEmpty(IValueProvider inner) : IValueProvider
    {
        public object GetValue(object target) => inner.GetValue(target) ?? default(DateTimeOffset);

        public void SetValue(object target, object? value) => inner.SetValue(target, value);
    }

    private sealed class TimeWriter : JsonConverter
    {
        public override bool CanRead => false;

        public override bool CanConvert(Type objectType) => true;

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
            throw new NotSupportedException();

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            (value is DateTimeOffset time && time == default ? (JToken)ServerTime : JToken.FromObject(value!)).WriteTo(writer);
    }
}
