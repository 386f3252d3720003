using Newtonsoft.Json;
using SkiaSharp;

namespace Tarvello;

/// <summary>What the effects are called, and how the soul stone looks as it grows.</summary>
public sealed class SoulOfTheGodLocalConfig
{
    /// <summary>Translation keys.</summary>
    public Dictionary<SoulOfTheGodEnhanceType, string> EffectTags { get; set; } = [];

    /// <summary>By their lowest level.</summary>
    public List<EnhanceStoneVisualSettings> StoneSettings { get; set; } = [];

    public string GetNameOfEnhanceEffect(int enhanceId) =>
        EffectTags.GetValueOrDefault((SoulOfTheGodEnhanceType)enhanceId) is { Length: > 0 } tag ? GameManager.Language.Get(tag) : "";

    /// <summary>The last look that this level has reached; the first one below all of them.</summary>
    public EnhanceStoneVisualSettings? GetStoneVisualSetting(int level)
    {
        var above = StoneSettings.FindIndex(setting => setting.MinLevel > level);
        return StoneSettings.ElementAtOrDefault(above < 0 ? StoneSettings.Count - 1 : Math.Max(0, above - 1));
    }
}

public sealed class EnhanceStoneVisualSettings
{
    public int MinLevel { get; set; }

    /// <summary>How strongly it shines from within, from 0 to 1.</summary>
    public float StoneEffectValue { get; set; }

    [JsonConverter(typeof(ColorText))]
    public SKColor StoneEffectColor { get; set; }

    public EnhanceStoneParticlesSetup CloudSetup { get; set; } = new();
    public EnhanceStoneParticlesSetup GlowSetup { get; set; } = new();
    public EnhanceStoneParticlesSetup SparkSetup { get; set; } = new();
    public EnhanceStoneParticlesSetup LighteningSetup { get; set; } = new();
}

public sealed class EnhanceStoneParticlesSetup
{
    [JsonProperty("isEnabled")]
    public bool IsEnabled { get; set; }

    [JsonConverter(typeof(ColorText))]
    public SKColor ParticleColor { get; set; } = SKColors.White;

    /// <summary>How much of it there is: sparks, bolts at once, or the strength of a light.</summary>
    public float Emission { get; set; }
}

/// <summary>"#RRGGBB".</summary>
internal sealed class ColorText : JsonConverter<SKColor>
{
    public override SKColor ReadJson(JsonReader reader, Type type, SKColor existing, bool hasExisting, Newtonsoft.Json.JsonSerializer serializer) => SKColor.Parse((string?)reader.Value);

    public override void WriteJson(JsonWriter writer, SKColor value, Newtonsoft.Json.JsonSerializer serializer) => writer.WriteValue(value.ToString());
}
