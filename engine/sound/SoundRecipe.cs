using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Tarvello.Storage;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>How a sound is made. Times of notes count in beats, all other times in seconds.</summary>
internal sealed record SoundRecipe
{
    public float Beat { get; init; } = 1;

    /// <summary>Beats after which it starts again; what still rings then rings on over the new start.</summary>
    public float Loop { get; init; }

    /// <summary>Samples a second. Soft, dark sounds lose nothing with fewer, and soundtracks are long.</summary>
    public int Rate { get; init; } = SoundTrack.FullRate;

    public List<SoundVoice> Voices { get; init; } = [];

    public float Echo { get; init; }

    public float EchoTime { get; init; } = 0.35f;

    public float EchoFeedback { get; init; } = 0.4f;

    public float Reverb { get; init; }

    /// <summary>From 0, a cupboard, to 1, a valley.</summary>
    public float Room { get; init; } = 0.5f;

    /// <summary>The loudest moment, where 1 is all that a loudspeaker can do.</summary>
    public float Peak { get; init; } = 0.5f;
}

/// <summary>One instrument and what it plays.</summary>
internal sealed record SoundVoice
{
    /// <summary>
    /// Like "C4:2 - E4+G4:0.5*0.7 {theme}": names with octaves, + for chords, - for rests, :beats and *loudness where they are not 1, and
    /// phrases that several voices share.
    /// </summary>
    [JsonRequired]
    public string Notes { get; init; } = "";

    public Wave Wave { get; init; }

    public float Volume { get; init; } = 1;

    public float Pan { get; init; }

    public float Transpose { get; init; }

    public float Attack { get; init; } = 0.002f;

    public float Decay { get; init; } = 0.2f;

    public float Sustain { get; init; }

    public float Release { get; init; } = 0.05f;

    /// <summary>Semitones above the note at which it starts, and how long it takes to arrive.</summary>
    public float Slide { get; init; }

    public float SlideTime { get; init; } = 0.05f;

    public float Vibrato { get; init; }

    public float VibratoRate { get; init; } = 4.5f;

    /// <summary>Players in unison, apart by so many cents and spread over the stereo field.</summary>
    public int Unison { get; init; } = 1;

    public float Detune { get; init; } = 12;

    public float Width { get; init; } = 0.7f;

    /// <summary>A second, silent wave bends the first: bells, glass and electric pianos.</summary>
    public float BendRatio { get; init; }

    public float BendDepth { get; init; }

    public float BendDecay { get; init; } = 0.3f;

    public Filter Filter { get; init; }

    public float Cutoff { get; init; } = 1000;

    public float CutoffStart { get; init; }

    public float CutoffTime { get; init; } = 0.2f;

    public float Resonance { get; init; } = 0.1f;
}

internal enum Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,
}

internal enum Filter
{
    None,
    LowPass,
    BandPass,
    HighPass,
}

/// <summary>What content/sounds.json holds: instruments and phrases that voices can share, and under each name one recipe, or several that loop beside each other.</summary>
internal static partial class SoundRecipes
{
    private static readonly JsonSerializer Reader = JsonSerializer.Create(new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error, ContractResolver = RecordMembers.Shared });

    public static Dictionary<string, SoundRecipe[]> ReadAll(string file)
    {
        var recipes = new Dictionary<string, SoundRecipe[]>();
        JObject all;
        try
        {
            all = JObject.Parse(File.ReadAllText(file), new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"{file} cannot be read, so the game is silent: {e.Message}");
            return recipes;
        }
        var instruments = all["instruments"] as JObject ?? [];
        var phrases = all["phrases"]?.ToObject<Dictionary<string, string>>() ?? [];
        foreach (var (name, value) in all["sounds"] as JObject ?? [])
        {
            try
            {
                recipes[name] = [.. (value is JArray several ? several : [value!]).Select(one => Read((JObject)one, instruments, phrases))];
            }
            catch (Exception e) when (e is JsonException or ArgumentException or FormatException or InvalidCastException)
            {
                EngineLog.Error($"{file}: sound \"{name}\" cannot be understood: {e.Message}");
            }
        }
        return recipes;
    }

    private static SoundRecipe Read(JObject recipe, JObject instruments, Dictionary<string, string> phrases)
    {
        foreach (var voice in recipe["voices"]?.Children<JObject>().ToList() ?? [])
        {
            if (voice.Property("instrument") is not { } named)
                continue;
            var instrument = instruments[named.Value.ToString()] as JObject ?? throw new ArgumentException($"there is no instrument \"{named.Value}\"");
            named.Remove();
            var whole = (JObject)instrument.DeepClone();
            whole.Merge(voice);
            voice.Replace(whole);
        }
        var read = recipe.ToObject<SoundRecipe>(Reader)!;
        read = read with { Voices = [.. read.Voices.Select(voice => voice with { Notes = WithPhrases(voice.Notes, phrases) })] };
        foreach (var voice in read.Voices)
            Note.Parse(voice.Notes);
        return read;
    }

    /// <summary>"{theme}" stands for the notes of that phrase, which may hold others.</summary>
    private static string WithPhrases(string notes, Dictionary<string, string> phrases) => Phrase().Replace(notes, match =>
        phrases.TryGetValue(match.Groups[1].Value, out var phrase) ? WithPhrases(phrase, phrases) : throw new ArgumentException($"there is no phrase \"{match.Groups[1].Value}\""));

    [GeneratedRegex(@"\{([^{}]*)\}")]
    private static partial Regex Phrase();
}
