/*
 * Reads comma-separated text letter by letter into one flat list of fields. Commas and line breaks
 * end a field alike, so the caller must know the number of columns to find the rows again.
 */
using System.Text;

namespace OrrisKit;

public static class CsvHelper
{
    /// <summary>The fields of all rows of a file, one after another.</summary>
    public static List<string> ParseToColumnEntries(string path) => Parse(File.ReadAllText(path));

    internal static List<string> Parse(string text)
    {
        var fields = new List<string>();
        var field = new StringBuilder();
        var isQuoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            // Past the end a line break is assumed, so that a quote as the very last letter closes
            // its field.
            var next = i + 1 < text.Length ? text[i + 1] : '\n';
            // Two quotes inside a quoted field stand for one, so "a""b" gives a"b. This must be
            // tested before the closing quote, and the second quote is skipped.
            if (isQuoted && letter == '"' && next == '"')
            {
                field.Append('"');
                i++;
            }
            else if (letter == '"' && (!isQuoted || next is ',' or '\r' or '\n'))
            {
                isQuoted = !isQuoted;
            }
            else if (!isQuoted && letter == ',')
            {
                EndField();
            }
            else if (!isQuoted && letter is '\r' or '\n')
            {
                // The second half of a line break, or an empty line.
                if (i == 0 || text[i - 1] is not ('\r' or '\n'))
                    EndField();
            }
            else
            {
                // Commas and line breaks inside quotes end up here as text, and so does a single
                // quote there that no separator follows.
                field.Append(letter);
            }
        }

        // The last field has no separator behind it to end it. Empty text therefore gives one
        // empty field.
        EndField();
        return fields;

        void EndField()
        {
            fields.Add(field.ToString());
            field.Clear();
        }
    }
}
