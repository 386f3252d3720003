/*
 * Turns a line of words into timed tones: Parse matches each word against one pattern and keeps a
 * running time in beats, which moves on by the word's length.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>One tone of a voice; start and length in beats.</summary>
internal readonly partial record struct Note(float Start, float Length, float Frequency, float Volume)
{
    public static List<Note> Parse(string text)
    {
        var notes = new List<Note>();
        var now = 0f;
        foreach (var word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            var match = Word().Match(word);
            if (!match.Success)
                throw new FormatException($"\"{word}\" is no note. Notes look like C4, F#5:2, C4+E4:0.5*0.7 or - for a rest");
            var length = Number(match.Groups["length"], 1);
            var volume = Number(match.Groups["volume"], 1);
            // The tones of a chord share one start; a rest has no captures, so it only moves the
            // time on.
            for (var i = 0; i < match.Groups["tone"].Captures.Count; i++)
                notes.Add(new Note(now, length, FrequencyOf(match.Groups["tone"].Captures[i].Value), volume));
            now += length;
        }
        return notes;
    }

    private static float Number(Group group, float otherwise) =>
        group.Success ? float.Parse(group.Value, CultureInfo.InvariantCulture) : otherwise;

    private static float FrequencyOf(string tone)
    {
        // The place in the string counts semitones above C, with spaces for the black keys. A4
        // gives 9 and so 440 Hz; C4 gives 440 * 2^(-9/12), about 261.6 Hz.
        var step = "C D EF G A B".IndexOf(tone[0]) + (tone[1] == '#' ? 1 : tone[1] == 'b' ? -1 : 0);
        return 440 * MathF.Pow(2, (step - 9) / 12f + (tone[^1] - '4'));
    }

    [GeneratedRegex(@"^(-|(?<tone>[A-G][#b]?[0-8])(\+(?<tone>[A-G][#b]?[0-8]))*)(:(?<length>\d*\.?\d+))?(\*(?<volume>\d*\.?\d+))?$")]
    private static partial Regex Word();
}
