/*
 * Walks the save once with a forward-only JSON reader and keeps three progress numbers and the
 * amounts of the wanted items. Read finds its place by the depth of each name and two flags, and
 * Number moves the same reader on to a value. Malformed JSON and unusable progress numbers both
 * surface as JsonException, which Read turns into one refusal.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Takes out of a save what the server has to know, in one pass. All the rest is the game's own.</summary>
internal static class SaveReader
{
    private const string Inventory = "SaveAbleInventory";

    /// <param name="wanted">Ids of items.</param>
    public static (SaveProgress Progress, Dictionary<int, double> Items) Read(string json, IReadOnlySet<int> wanted)
    {
        double experience = 0, number = 0, timestamp = 0;
        var items = new Dictionary<int, double>();
        try
        {
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json), new JsonReaderOptions { MaxDepth = 64 });
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException();
            // Names of the outermost members and of those on the way to the items.
            bool isInInventory = false, isInAmounts = false;
            // Reading goes on to the end even when everything has been found, so a save that is
            // cut off is refused.
            while (reader.Read())
            {
                if (reader.TokenType != JsonTokenType.PropertyName)
                    continue;
                switch (reader.CurrentDepth)
                {
                    // Each outermost name sets the flags anew, so the inventory ends where the
                    // next member begins. Of a repeated number the last counts, and a missing one
                    // stays zero.
                    case 1:
                        isInInventory = reader.ValueTextEquals(Inventory);
                        isInAmounts = false;
                        if (reader.ValueTextEquals(nameof(SaveProgress.Experience)))
                            experience = Number(ref reader);
                        else if (reader.ValueTextEquals(nameof(SaveProgress.SaveNumber)))
                            number = Number(ref reader);
                        else if (reader.ValueTextEquals(nameof(SaveProgress.Timestamp)))
                            timestamp = Number(ref reader);
                        break;
                    case 2:
                        isInAmounts = isInInventory && reader.ValueTextEquals(nameof(InventoryModel.ItemIdToAmount));
                        break;
                    // Only digits pass as an id: 12 does, +12 doesn't.
                    case 3 when isInAmounts && int.TryParse(reader.ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && wanted.Contains(id):
                        // Whatever else stands there is none of it, and no reason to refuse a whole game.
                        reader.Read();
                        // An amount of 1e999 is read as infinity and passed over; as a progress
                        // number it would refuse the save.
                        if (reader.TokenType == JsonTokenType.Number && reader.TryGetDouble(out var amount) && double.IsFinite(amount))
                            items[id] = amount;
                        break;
                }
            }
        }
        catch (JsonException)
        {
            throw Refusal.BadInput("\"save\" is no JSON object.");
        }
        return (new SaveProgress(experience, (long)number, timestamp), items);
    }

    /// <summary>
    /// Expects the reader on a name and leaves it on the value. The reader is a struct: without
    /// ref, the caller's would stay behind.
    /// </summary>
    private static double Number(ref Utf8JsonReader reader)
    {
        reader.Read();
        if (reader.TokenType != JsonTokenType.Number || !reader.TryGetDouble(out var value) || !double.IsFinite(value) || value < 0)
            throw new JsonException();
        return value;
    }
}
