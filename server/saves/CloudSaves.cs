using System.Text;
using System.Text.Json;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Keeps the player's record as the game uploads it, letter for letter.</summary>
internal sealed class CloudSaves : IFeature
{
    /// <summary>In bytes, ten times what a long game takes.</summary>
    private const int LargestSave = 1 << 20;

    /// <summary>Sixteen numbers take a third of it.</summary>
    private const int LongestStats = 2048;

    /// <summary>In a form nearly every sign of a save may take three bytes.</summary>
    private const int LargestBody = 3 * (LargestSave + 2 * LongestStats);

    public IEnumerable<SchemaStep> Schema =>
    [
        new("saves 2", """
            alter table saves rename to old_saves;
            create table saves (
                user text primary key references users on delete cascade,
                experience real not null, number integer not null, timestamp real not null, save text not null);
            insert into saves select user, experience, 0, timestamp, save from old_saves;
            drop table old_saves;
            """),
    ];

    public void Map(Api api)
    {
        api.Post("users/saveUser", Read, Store, LargestBody, eachMinute: 60);
        api.Fill(Carry.Save, Fill);
    }

    private sealed record Upload(string Save, string Stats, string YesterdayStats, SaveProgress Progress);

    private static Upload Read(Fields fields)
    {
        var save = fields.Text("save", LargestSave);
        if (Encoding.UTF8.GetByteCount(save) > LargestSave) throw Refusal.BadInput($"\"save\" is larger than {LargestSave} bytes.");
        return new Upload(save, Stats("stats"), Stats("yesStats"), ReadProgress(save));

        // Names and numbers, nothing else: what anybody could write there, many others would have to load.
        string Stats(string field)
        {
            var stats = fields.Text(field, LongestStats);
            if (stats.Contains('\\')) throw Refusal.BadInput($"\"{field}\" holds more than names and numbers.");
            if (stats != "") fields.Json<Dictionary<string, double>>(field, LongestStats);
            return stats;
        }
    }

    private static Reply Store(Call call, Upload upload)
    {
        var (user, progress) = (call.Player.Id, upload.Progress);
        // Uploads may overtake each other: the older one has arrived, but it replaces nothing.
        var held = call.Connection.Rows("select experience, number, timestamp from saves where user = $1",
            row => new SaveProgress(row.GetDouble(0), row.GetInt64(1), row.GetDouble(2)), user);
        if (held.Count > 0 && SaveOrder.IsAhead(held[0], progress)) return new Reply();

        call.Connection.Run("replace into saves values ($1, $2, $3, $4, $5)", user, progress.Experience, progress.SaveNumber, progress.Timestamp, upload.Save);
        call.Connection.Run("update profiles set stats = $2, yesterday_stats = $3 where user = $1", user, upload.Stats, upload.YesterdayStats);
        call.Player.Experience = progress.Experience;
        call.Player.Score ??= progress.Experience;
        return new Reply();
    }

    private static void Fill(Call call, RequestResponse envelope)
    {
        var user = envelope.User!;
        user.Save = call.Connection.Value<string>("select save from saves where user = $1", user.UserId) ?? "";
        (user.Stats, user.YesterdayStats) = call.Connection.Rows("select stats, yesterday_stats from profiles where user = $1",
            row => (row.GetString(0), row.GetString(1)), user.UserId)[0];
    }

    /// <summary>Looks only at the outermost members: the rest is the game's own.</summary>
    private static SaveProgress ReadProgress(string json)
    {
        double experience = 0, number = 0, timestamp = 0;
        try
        {
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json), new JsonReaderOptions { MaxDepth = 64 });
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException();
            while (reader.Read())
            {
                if (reader.CurrentDepth != 1 || reader.TokenType != JsonTokenType.PropertyName) continue;
                if (reader.ValueTextEquals(nameof(SaveProgress.Experience))) experience = Number(ref reader);
                else if (reader.ValueTextEquals(nameof(SaveProgress.SaveNumber))) number = Number(ref reader);
                else if (reader.ValueTextEquals(nameof(SaveProgress.Timestamp))) timestamp = Number(ref reader);
            }
        }
        catch (JsonException)
        {
            throw Refusal.BadInput("\"save\" is no JSON object.");
        }
        return new SaveProgress(experience, (long)number, timestamp);
    }

    private static double Number(ref Utf8JsonReader reader)
    {
        reader.Read();
        if (reader.TokenType != JsonTokenType.Number || !reader.TryGetDouble(out var value) || !double.IsFinite(value) || value < 0) throw new JsonException();
        return value;
    }
}
