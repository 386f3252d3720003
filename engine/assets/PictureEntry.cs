using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>How a picture is made from a painted one or one of the package: recoloured, resized or marked with a second one where two things share it.</summary>
internal sealed record PictureEntry
{
    /// <summary>The code point, as the package names its files.</summary>
    public string Picture { get; init; } = "";

    /// <summary>A painted picture instead: its path below content/art, without ".webp". It has a shape of its own.</summary>
    public string? File { get; init; }

    public bool IsChanged => Tint != null || Hue != 0 || Light != 1 || Scale != 1 || Mirrored || Badge != null;

    /// <summary>One colour for everything, light and shade kept.</summary>
    public SKColor? Tint { get; init; }

    /// <summary>Turns the colours by so many degrees and keeps them apart: a red toadstool with white dots becomes a blue one with white dots.</summary>
    public float Hue { get; init; }

    /// <summary>Above 1 it lifts a dark picture off the night sky of the screens.</summary>
    public float Light { get; init; } = 1;

    public float Scale { get; init; } = 1;

    public bool Mirrored { get; init; }

    /// <summary>A second picture, small, in the lower right corner.</summary>
    public string? Badge { get; init; }

    /// <summary>It has the dark edge of the letters beside it, and stands out on every ground.</summary>
    public bool Edge { get; init; }

    /// <summary>Reads pictures.json: "id": "code point", "id": { "picture": "code point", ... } or "id": { "file": "worlds/jurassic/back", ... }.</summary>
    public static Dictionary<string, PictureEntry> ReadAll(string file)
    {
        var entries = new Dictionary<string, PictureEntry>();
        JObject all;
        try
        {
            all = JObject.Parse(System.IO.File.ReadAllText(file), new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"{file} cannot be read, so every picture is a stand-in: {e.Message}");
            return entries;
        }
        foreach (var (id, value) in all)
        {
            try
            {
                entries[id] = value is JObject parts ? Read(parts) : new PictureEntry { Picture = value!.Value<string>()! };
            }
            catch (Exception e) when (e is ArgumentException or FormatException or InvalidCastException)
            {
                EngineLog.Error($"{file}: picture \"{id}\" cannot be understood: {e.Message}");
            }
        }
        return entries;
    }

    private static PictureEntry Read(JObject parts)
    {
        foreach (var part in parts.Properties())
            if (part.Name is not ("picture" or "file" or "tint" or "hue" or "light" or "scale" or "mirrored" or "badge" or "edge"))
                throw new ArgumentException($"\"{part.Name}\" is none of picture, file, tint, hue, light, scale, mirrored, badge, edge");
        var file = parts.Value<string>("file");
        return new PictureEntry
        {
            Picture = parts.Value<string>("picture") ?? (file != null ? "" : throw new ArgumentException("it needs a \"picture\" or a \"file\"")),
            File = file,
            Tint = parts.Value<string>("tint") is { } tint ? SKColor.Parse(tint) : null,
            Hue = parts.Value<float?>("hue") ?? 0,
            Light = parts.Value<float?>("light") ?? 1,
            Scale = parts.Value<float?>("scale") ?? 1,
            Mirrored = parts.Value<bool?>("mirrored") ?? false,
            Badge = parts.Value<string>("badge"),
            Edge = parts.Value<bool?>("edge") ?? false,
        };
    }
}
