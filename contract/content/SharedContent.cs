using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Tarvello.Storage;

namespace Tarvello;

/// <summary>The files that authors write, read alike by game and server: content/data/NAME.json.</summary>
public sealed class SharedContent(string folder)
{
    private static readonly JsonSerializer Reader = JsonSerializer.Create(new JsonSerializerSettings { ContractResolver = RecordMembers.Shared });

    public string Folder { get; } = Path.GetFullPath(folder);

    /// <summary>Hears of entries that nothing reads.</summary>
    public Action<string>? OnUnknown { get; init; }

    /// <summary>Beside the program, as it is published; otherwise the one of the source tree that the program was built in.</summary>
    public static string FindFolder()
    {
        for (var place = new DirectoryInfo(AppContext.BaseDirectory); place != null; place = place.Parent)
        {
            // An application for macOS keeps it among its resources.
            foreach (var candidate in new[] { Path.Combine(place.FullName, "content"), Path.Combine(place.FullName, "Resources", "content") })
            {
                if (Directory.Exists(Path.Combine(candidate, "data")))
                    return candidate;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    public string FileOf(string name) => Path.Combine(Folder, "data", name + ".json");

    /// <summary>Names of the folders below one of the data's folders.</summary>
    public IEnumerable<string> Folders(string name)
    {
        var folder = new DirectoryInfo(Path.Combine(Folder, "data", name));
        return folder.Exists ? folder.EnumerateDirectories().Select(static one => one.Name).Order(StringComparer.Ordinal) : [];
    }

    /// <summary>Reads all files once, so that a mistake is found before anybody asks for what they hold.</summary>
    /// <exception cref="InvalidDataException">It names the file and the line.</exception>
    public void Check()
    {
        var data = Path.Combine(Folder, "data");
        foreach (var file in Directory.EnumerateFiles(data, "*.json", SearchOption.AllDirectories))
            Parse(Path.ChangeExtension(Path.GetRelativePath(data, file), null));
    }

    /// <summary>The document as it stands, without the spaces that make it readable; null when nobody has written it.</summary>
    public string? Text(string name) => Parse(name)?.ToString(Formatting.None);

    /// <summary>The document as a record; a new record with its default values when nobody has written it.</summary>
    public T Record<T>(string name) where T : new() => Parse(name) is { } document ? To<T>(name, document) : new T();

    /// <summary>The game's texts in English, by key. They are many, and hardly ever asked for: don't keep them.</summary>
    public Dictionary<string, string> EnglishTexts() => Record<Dictionary<string, string>>(Path.Combine("..", "texts", "en"));

    /// <summary>The entries of a list, whether it stands alone or as the only list of an object.</summary>
    public List<T> List<T>(string name)
    {
        var document = Parse(name);
        if (document is JObject shell)
            document = shell.PropertyValues().OfType<JArray>().SingleOrDefault() ?? throw Fault(name, "holds no list, or several");
        return document == null ? [] : To<List<T>>(name, document);
    }

    private JToken? Parse(string name)
    {
        try
        {
            using var reader = new JsonTextReader(File.OpenText(FileOf(name))) { DateParseHandling = DateParseHandling.None };
            return JToken.ReadFrom(reader);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (JsonException error)
        {
            throw Fault(name, "is no valid JSON: " + error.Message, error);
        }
    }

    private T To<T>(string name, JToken document)
    {
        try
        {
            return document.ToObject<T>(OnUnknown == null ? Reader : JsonSerializer.Create(new JsonSerializerSettings { ContractResolver = new AttentiveMembers(Tell) }))!;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or ArgumentException)
        {
            throw Fault(name, error.Message, error);
        }

        void Tell(string entry) => OnUnknown($"{FileOf(name)}: nothing reads \"{entry}\". Is it misspelt, or of an earlier version?");
    }

    private InvalidDataException Fault(string name, string what, Exception? cause = null) => new($"{FileOf(name)}: {what}", cause);

    /// <summary>Public records hold all that stands in a file. Others may take only what they need.</summary>
    private sealed class AttentiveMembers(Action<string> tell) : RecordMembers
    {
        private readonly HashSet<string> _told = [];

        protected override JsonObjectContract CreateObjectContract(Type type)
        {
            var contract = base.CreateObjectContract(type);
            if (type.IsPublic || type.IsNestedPublic)
                contract.ExtensionDataSetter = (_, name, _) => Tell(name);
            return contract;
        }

        private void Tell(string entry)
        {
            if (_told.Add(entry))
                tell(entry);
        }
    }
}
