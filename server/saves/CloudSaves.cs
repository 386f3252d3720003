using System.Text;
using System.Text.Json;

namespace Tarvello.Server;

/// <summary>Keeps the player's record as the game uploads it, letter for letter.</summary>
internal sealed class CloudSaves : IFeature
{
    private const int LongestStats = 1 << 17;

    public void Map(Api api) => api.Post("users/saveUser", Read, Store, eachMinute: 60);

    private sealed record Upload(string Save, string Stats, string YesterdayStats, Progress Progress);

    private static Upload Read(Fields fields)
    {
        var save = fields.Text("save", Fields.LongestText);
        return new Upload(save, Stats("stats"), Stats("yesStats"), Progress.Read(save, "save"));

        string Stats(string field)
        {
            var stats = fields.Text(field, LongestStats);
            if (stats != "") Progress.Read(stats, field);
            return stats;
        }
    }

    private static Reply Store(Call call, Upload upload)
    {
        // A clock that once ran ahead, the device's or this server's, must not lock out everything that is saved later.
        var progress = upload.Progress with { Timestamp = Math.Min(upload.Progress.Timestamp, call.Now) };

        // Uploads may overtake each other: the older one has arrived, but it replaces nothing.
        var held = call.Connection.Rows("select timestamp, experience from saves where user = $1", row => new Progress(row.GetDouble(0) > call.Now ? 0 : row.GetDouble(0), row.GetDouble(1)), call.Player.Id);
        if (held.Count > 0 && held[0].IsAheadOf(progress)) return new Reply();

        call.Connection.Run("replace into saves values ($1, $2, $3, $4, $5, $6)",
            call.Player.Id, upload.Save, upload.Stats, upload.YesterdayStats, progress.Timestamp, progress.Experience);
        call.Player.Experience = progress.Experience;
        return new Reply();
    }
}

/// <summary>How far a save has come. The game compares its own save and the server's by the same rule.</summary>
internal readonly record struct Progress(double Timestamp, double Experience)
{
    private const double SameExperience = 0.5;
    private const double Ahead = 0.1;

    public bool IsAheadOf(Progress other) => Math.Abs(Experience - other.Experience) <= SameExperience
        ? Timestamp - other.Timestamp >= Ahead
        : Experience - other.Experience >= Ahead;

    /// <summary>Looks only at the outermost members: the rest is the game's own.</summary>
    public static Progress Read(string json, string field)
    {
        double timestamp = 0, experience = 0;
        try
        {
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json), new JsonReaderOptions { MaxDepth = 64 });
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException();
            while (reader.Read())
            {
                if (reader.CurrentDepth != 1 || reader.TokenType != JsonTokenType.PropertyName) continue;
                if (reader.ValueTextEquals(nameof(Timestamp))) timestamp = Number(ref reader);
                else if (reader.ValueTextEquals(nameof(Experience))) experience = Number(ref reader);
            }
        }
        catch (JsonException)
        {
            throw Refusal.BadInput($"\"{field}\" is no JSON object.");
        }
        return new Progress(timestamp, experience);
    }

    private static double Number(ref Utf8JsonReader reader)
    {
        reader.Read();
        if (reader.TokenType != JsonTokenType.Number || !reader.TryGetDouble(out var value) || !double.IsFinite(value) || value < 0) throw new JsonException();
        return value;
    }
}
