using System.Text;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Keeps the player's record as the game uploads it, letter for letter.</summary>
internal sealed class CloudSaves(SavedItems items) : IFeature
{
    /// <summary>In bytes, ten times what a long game takes.</summary>
    private const int LargestSave = 1 << 20;

    /// <summary>Sixteen numbers take a third of it.</summary>
    private const int LongestStats = 2048;

    /// <summary>In a form nearly every sign of a save may take three bytes.</summary>
    private const int LargestBody = 3 * (LargestSave + 2 * LongestStats);

    /// <summary>
    /// Of saves that newcomers bring: two hundred of a long game. Everybody's save may grow to the largest one, but only when the server has
    /// seen him play on some days, so nobody fills the disk with players that he has made up.
    /// </summary>
    private const int MostNewEachDay = 20 << 20;

    private readonly DailyAllowance _new = new(MostNewEachDay);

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
        .. SavedItems.Schema,
    ];

    public void Map(Api api)
    {
        api.Post("users/saveUser", Read, Store, LargestBody, eachMinute: 60);
        api.Fill(Carry.Save, Fill);
    }

    private sealed record Upload(string Save, int Size, string Stats, string YesterdayStats, SaveProgress Progress, Dictionary<int, double> Items);

    private Upload Read(Fields fields)
    {
        var save = fields.Text("save", LargestSave);
        var size = Encoding.UTF8.GetByteCount(save);
        if (size > LargestSave)
            throw Refusal.BadInput($"\"save\" is larger than {LargestSave} bytes.");
        var (progress, amounts) = SaveReader.Read(save, items.Ids);
        return new Upload(save, size, Stats("stats"), Stats("yesStats"), progress, amounts);

        // Names and numbers, nothing else: what anybody could write there, many others would have to load.
        string Stats(string field)
        {
            var stats = fields.Text(field, LongestStats);
            if (stats.Contains('\\'))
                throw Refusal.BadInput($"\"{field}\" holds more than names and numbers.");
            if (stats != "")
                fields.Json<Dictionary<string, double>>(field, LongestStats);
            return stats;
        }
    }

    private Reply Store(Call call, Upload upload)
    {
        var (player, progress) = (call.Player, upload.Progress);
        var held = call.Connection.Rows("select experience, number, timestamp, octet_length(save) from saves where user = $1",
            static row => (Progress: new SaveProgress(row.GetDouble(0), row.GetInt64(1), row.GetDouble(2)), Size: row.GetInt32(3)), player.Id);
        if (held is [var further] && SaveOrder.IsAhead(further.Progress, progress))
            return new Reply(SaveAnswer.HeldIsFurther, Carry.User | Carry.Save);

        var growth = upload.Size - held.Sum(static one => one.Size);
        if (growth > 0 && Presence.IsNewcomer(call.Connection, player.Id) && !_new.Take(call, growth))
            throw Refusal.TooOften("New players of this network have stored too much today.");
        call.Connection.Run("replace into saves values ($1, $2, $3, $4, $5)", player.Id, progress.Experience, progress.SaveNumber, progress.Timestamp, upload.Save);
        call.Connection.Run("update profiles set stats = $2, yesterday_stats = $3 where user = $1", player.Id, upload.Stats, upload.YesterdayStats);
        items.Store(call, upload.Items);
        var experience = Math.Min(progress.Experience, Scores.MostExperience);
        if (experience > player.Experience)
            player.ExperienceBefore = player.Experience;
        player.Experience = experience;
        player.Score ??= player.Experience;
        // Who has played alone until now has his place among the others from the first day.
        if (player.Experience > 0)
            Scores.Set(call, Scores.Experience, player.Experience);
        return new Reply(SaveAnswer.Stored);
    }

    private static void Fill(Call call, RequestResponse envelope)
    {
        var user = envelope.User!;
        user.Save = call.Connection.Value<string>("select save from saves where user = $1", user.UserId) ?? "";
        (user.Stats, user.YesterdayStats) = call.Connection.Rows("select stats, yesterday_stats from profiles where user = $1",
            row => (row.GetString(0), row.GetString(1)), user.UserId)[0];
    }
}
