/*
 * Takes a line of a script apart and reads its arguments by position as text, numbers or seconds.
 * Parse splits the line; whoever carries out the command then asks for the arguments it needs. A
 * missing or unusable one throws CommandFailed with the line in its message.
 */
using System.Globalization;
using System.Text;

namespace Tarvello.Play;

/// <summary>A command that could not be done; the message says what was on the screen instead.</summary>
internal sealed class CommandFailed(string message) : Exception(message);

/// <summary>One line of a script: a word and its arguments. Arguments with blanks stand in quotes.</summary>
internal sealed record Command(string Name, IReadOnlyList<string> Arguments, string Line)
{
    /// <summary>
    /// Null for a blank line or a comment, which GameProcess.Do(string) reports as a failure.
    /// </summary>
    public static Command? Parse(string line)
    {
        line = line.Trim();
        if (line.Length == 0 || line[0] == '#')
            return null;
        // A trimmed line that is not empty yields at least one word, so words[0] exists.
        var words = Split(line);
        return new Command(words[0], words[1..], line);
    }

    public string Text(int index) => index < Arguments.Count
        ? Arguments[index]
        : throw new CommandFailed($"'{Line}' lacks an argument");

    /// <summary>
    /// The default replaces a missing argument, not a wrong one. NaN and infinity are refused.
    /// </summary>
    public double Number(int index, double? otherwise = null)
    {
        if (index >= Arguments.Count && otherwise is { } value)
            return value;
        return double.TryParse(Text(index), CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : throw new CommandFailed($"'{Arguments[index]}' in '{Line}' is no number");
    }

    /// <summary>
    /// 0 is allowed, -1 is not: restart and kill add this to the game's clock.
    /// </summary>
    public double Seconds(int index, double? otherwise = null) =>
        Number(index, otherwise) is >= 0 and var seconds ? seconds : throw new CommandFailed($"'{Line}' would turn back time");

    /// <summary>All arguments from one on, as they stand.</summary>
    public string Rest(int index) => string.Join(' ', Arguments.Skip(index));

    private static List<string> Split(string line)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        var (isQuoted, hasWord) = (false, false);
        foreach (var c in line)
        {
            if (c == '"')
            {
                isQuoted = !isQuoted;
                // Makes "" an argument of its own, though it is empty.
                hasWord = true;
            }
            else if (c == ' ' && !isQuoted)
            {
                // Several blanks in a row add no empty words.
                if (hasWord)
                    words.Add(word.ToString());
                word.Clear();
                hasWord = false;
            }
            else
            {
                word.Append(c);
                hasWord = true;
            }
        }

        // The last word has no blank after it. A quote left open runs to the end of the line.
        if (hasWord)
            words.Add(word.ToString());
        return words;
    }
}
