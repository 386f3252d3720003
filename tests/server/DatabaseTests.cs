/*
 * Tests the database and what a server makes of its data folder: rounds of writes, upgrades of
 * older layouts, daily copies, and damaged or missing files. The first tests open a small database
 * directly with Open; the later ones prepare server.db in the same folder, often with an early
 * part of the schema, and then start a GameServer on it. A file has to be closed before the next
 * opening, so the order and extent of the using blocks matter.
 */
using System.Text;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;
using Tarvello.Server.Live;

namespace Tarvello.Server.Tests;

public sealed class DatabaseTests : IDisposable
{
    /// <summary>
    /// Later openings have to list this step again. Leaving out one that the file already has
    /// counts as opening newer data.
    /// </summary>
    private static readonly SchemaStep First = new("notes 1", "create table notes (id integer primary key, text text not null)");

    /// <summary>
    /// xUnit makes a new instance for each test, so each gets an empty folder, and files from one
    /// can't reach another.
    /// </summary>
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tarvello-database-");

    /// <summary>
    /// Runs after the test method has ended, when its using declarations have already closed the
    /// databases and servers in the folder.
    /// </summary>
    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task InOneRoundOnlyTheFaultyWriteIsTakenBack()
    {
        using var database = Open(First);
        // ToList starts all 300 writes without waiting, so that many can share a round. Each
        // inserts its row before every third one throws, so a row has to be undone while its
        // neighbours in the round stay.
        var writes = Enumerable.Range(1, 300).Select(i => database.WriteAsync((store, _) =>
        {
            store.Run("insert into notes values ($1, 'x')", i);
            return i % 3 == 0 ? throw new InvalidOperationException() : i;
        })).ToList();
        // The empty continuation swallows the joint exception. The tasks are then examined one by
        // one.
        await Task.WhenAll(writes).ContinueWith(_ => { });
        // Select counts from 0 and the ids from 1, hence i + 1: the third task, with id 3, is the
        // first that must have failed.
        Assert.All(writes.Select((write, i) => (write, i: i + 1)), done => Assert.Equal(done.i % 3 == 0, done.write.IsFaulted));
        Assert.Equal(200, database.Read(store => store.Value<int>("select count(*) from notes")));
        Assert.Equal(0, database.Read(store => store.Value<int>("select count(*) from notes where id % 3 = 0")));
    }

    [Fact]
    public void WhatIsOnDiskCountsAsStoredEvenWhenNobodyCanBeTold()
    {
        var faults = new List<Exception>();
        using var database = new Database(Path.Combine(_folder.FullName, "test.db"), [First], faults.Add);
        // This handler runs once the data is committed. Its exception must not reach the caller of
        // Write, who would think the row lost and might write it again; it goes to the list of
        // faults instead.
        database.Committed += _ => throw new InvalidOperationException();
        database.Write((store, _) => { store.Run("insert into notes values (1, 'kept')"); });
        Assert.Single(faults);
    }

    [Fact]
    public void AFullDiskIsReportedAndOutlived()
    {
        using var database = Open(First);
        Write("before");
        database.Write((store, _) => { store.Value<long>("pragma max_page_count = 20"); });
        Assert.Throws<SqliteException>(() => Write(new string('x', 1 << 20)));
        // The failed write left no part of itself, and reading still works on the same database.
        Assert.Equal("before", database.Read(store => store.Value<string>("select group_concat(text) from notes")));
        database.Write((store, _) => { store.Value<long>("pragma max_page_count = 100000"); });
        // The same open database must accept writes again once there is room, without a restart.
        Write("after");

        void Write(string text) => database.Write((store, _) => { store.Run("insert into notes (text) values ($1)", text); });
    }

    [Fact]
    public void UpgradesRunOnceAndAFailedOneChangesNothing()
    {
        using (var database = Open(First)) database.Write((store, _) => { store.Run("insert into notes values (1, 'kept')"); });
        // The first half of this step is valid and the second names a missing table. If the new
        // column stayed, or the step were noted as done, the proper "notes 2" below would fail or
        // be skipped.
        Assert.Throws<SqliteException>(() => Open(First, new SchemaStep("notes 2", "alter table notes add column a; alter table nothing add column b")));
        using (var upgraded = Open(First, new SchemaStep("notes 2", "alter table notes add column a default 5")))
        {
            Assert.Equal("kept5", upgraded.Read(store => store.Value<string>("select text || a from notes")));
            // The database is still open here, so a second opening must be refused as that of
            // another server.
            Assert.Contains("another server", Assert.Throws<IOException>(() => Open(First)).Message);
        }
        // Stands after the block on purpose: while the file was open, the other refusal would come
        // first. Now the file knows "notes 2" and the caller doesn't.
        Assert.Contains("newer server", Assert.Throws<NewerDataException>(() => Open(First)).Message);
    }

    [Fact]
    public void ACopyThatFailsLeavesNothingBehind()
    {
        using var database = Open(First);
        // A folder that occupies the name of the copy makes the copying fail.
        _folder.CreateSubdirectory("test.db.copy");
        Assert.ThrowsAny<Exception>(() => database.CopyAside(DailyCopy.Keep(database.File, static _ => { })));
        // GetFiles doesn't list folders, so the obstacle itself isn't counted, but a half-written
        // file under a longer name would be.
        Assert.Empty(_folder.GetFiles("test.db.copy*"));
    }

    [Fact]
    public async Task AnAccountOfTheFirstLayoutGoesOn()
    {
        // The first step of each schema gives the tables as they once were. The server started
        // below has to run all the later ones over these rows.
        var steps = new[] { Players.Schema[0], Identity.Schema[0], KeptReplies.Schema[0], ChatWriter.Schema[0] };
        using (var database = new Database(Path.Combine(_folder.FullName, "server.db"), steps))
            database.Write((store, _) =>
            {
                store.Run("insert into users values ('u1', $1, 1700000000)", """
                    {"User":{"UserId":"u1","NickName":"Ann","Save":"","GuildId":"g1","Avatar":4,"Inventory":{"ItemIdToAmount":{"7":2}}},"Experience":12.5}
                    """);
                store.Run("""insert into saves values ('u1', '{"Experience":12.5}', '{"Clicks":1}', '', 1700000000, 12.5)""");
                // Devices are stored under a derived key, not by name, so the row has to be made
                // with KeyOf or "old device" wouldn't be recognised.
                store.Run("insert into devices values ($1, 'u1')", Identity.KeyOf("old device"));
                // The player belongs to g1. The third line is in a chat without a guild, and the
                // upgrade has to drop it while it keeps the other two.
                store.Run("insert into chat_lines values ('u1', 'Global', 'a', 1), ('u1', 'g1', 'b', 1), ('u1', 'a guild that is gone', 'c', 1)");
            });
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.FullName });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        var player = new GameClient(() => http, "old device") { UserId = "u1" };
        var user = await player.LogInAsync();
        Assert.Equal(("Ann", """{"Experience":12.5}""", """{"Clicks":1}""", 2), (user.NickName, user.Save, user.Stats, user.Inventory.ItemIdToAmount[7]));
        // In the old row the guild, avatar and experience are buried in JSON. Finding the player
        // as a member of g1 shows that the upgrade made them searchable.
        var profile = Assert.Single(server.Database.Read(store => new Players(store).Members("g1")));
        Assert.Equal(("Ann", 4, 12.5), (profile.NickName, profile.Avatar, profile.Experience));
        Assert.Null((await player.PostAsync("users/changeNick", ("nick", "Anna"))).User!.Save);
        Assert.Equal("Global,g1", server.Database.Read(static store => store.Value<string>("select group_concat(chat) from chat_lines")));
    }

    /// <summary>Else each deleted account makes everybody wait until the lines of all others were looked at.</summary>
    [Fact]
    public async Task WhatAPlayerLeavesBehindIsFoundByHisId()
    {
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.FullName });
        // Lists the foreign key columns that no index has in first place (seqno 0). An index with
        // the column second doesn't help: SQLite would still read the whole child table for each
        // deleted parent row.
        var searched = server.Database.Read(static store => store.Rows("""
            select child.name || '.' || key."from" from sqlite_schema child join pragma_foreign_key_list(child.name) key where child.type = 'table' and not exists
                (select 1 from pragma_index_list(child.name) list join pragma_index_info(list.name) part where part.seqno = 0 and part.name = key."from")
            """, static row => row.GetString(0)));
        // These two hold what came in a minute, and in a day.
        Assert.Equal(["chat_reports.reporter", "push_messages.user"], searched.Order(StringComparer.Ordinal));
    }

    [Fact]
    public async Task WhoWasDeletedBeforeAnUpdateStillHearsIt()
    {
        // Just the first three steps of Identity: the deletion was noted under that older layout,
        // and the later steps must carry it over.
        using (var database = new Database(Path.Combine(_folder.FullName, "server.db"), [Players.Schema[0], .. Identity.Schema[..3]]))
            database.Write(static (store, _) => { store.Run("insert into deleted_devices values ($1, 'u1')", Identity.KeyOf("gone")); });
        await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.FullName });
        using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
        // The device is looked up by its key and hears of the deletion, instead of a plain refusal
        // or a new account.
        Assert.True((await new GameClient(() => http, "gone") { UserId = "u1" }.GetAsync("users/login")).IsAccountDeleted);
    }

    /// <summary>Some show no letter that has both words and the old list of values, others none whose keys stand in place of words only.</summary>
    [Theory]
    [InlineData(
        """{"Sender":"Maurice","DevMessage":true,"Message":"Hello.","SenderTag":"NPC_MAURICE","MessageTag":"LETTER_WELCOME","TextValues":[]}""",
        """{"Sender":"Maurice","DevMessage":true,"Message":"Hello.","SenderTag":"NPC_MAURICE","MessageTag":"LETTER_WELCOME"}""")]
    [InlineData(
        """{"Sender":"The kitchen","DevMessage":true,"Message":"É \"1\"","SenderTag":"LETTER_SEASON_SENDER","MessageTag":"LETTER_SEASON","TextValues":["É \"","1"]}""",
        """{"Sender":"The kitchen","DevMessage":true,"Message":"É \"1\"","SenderTag":"LETTER_SEASON_SENDER","MessageParts":["LETTER_SEASON","É \"","1"]}""")]
    [InlineData("""{"Sender":"Your host","DevMessage":true,"Message":"Добро пожаловать","TextValues":[]}""", """{"Sender":"Your host","DevMessage":true,"Message":"Добро пожаловать"}""")]
    [InlineData(
        """{"Sender":"NPC_MAURICE","DevMessage":true,"Message":"LETTER_WELCOME","TextValues":[]}""",
        """{"Sender":"NPC_MAURICE","DevMessage":true,"Message":"LETTER_WELCOME","TextValues":[],"SenderTag":"NPC_MAURICE","MessageTag":"LETTER_WELCOME"}""")]
    [InlineData(
        """{"Sender":"LETTER_SEASON_SENDER","DevMessage":true,"Message":"LETTER_SEASON","TextValues":["É","1"]}""",
        """{"Sender":"LETTER_SEASON_SENDER","DevMessage":true,"Message":"LETTER_SEASON","TextValues":["É","1"],"SenderTag":"LETTER_SEASON_SENDER","MessageTag":"LETTER_SEASON"}""")]
    [InlineData("""{"Sender":"Maurice","DevMessage":true,"Message":"Hello."}""", null)]
    [InlineData("""{"Sender":"Bob","DevMessage":false,"Message":"","TextValues":[]}""", null)]
    public void AStoredLetterIsLeftAsEveryGameCanReadIt(string before, string? after)
    {
        // Written under the first layout of the letters and closed, so that the next opening runs
        // the remaining steps over it.
        using (var database = Open([Players.Schema[0], Letters.Schema[0]]))
            database.Write((store, _) => { store.Run("insert into users values ('u1', '{}', 0); insert into letters values ('u1', 1, '', $1)", before); });
        using var upgraded = Open([Players.Schema[0], .. Letters.Schema]);
        // Null means that the letter stays as it was. With plain words, an empty TextValues is
        // dropped, and filled values move behind the key into MessageParts. Where the message
        // itself is a key, the values stay and the tags are added.
        Assert.Equal(after ?? before, upgraded.Read(static store => store.Value<string>("select letter from letters")));
    }

    /// <summary>Games know it by its key, and would show another one nothing that opens their accounts.</summary>
    [Fact]
    public async Task AServerThatHasLostItsDataIsStillItself()
    {
        var key = await KeyAsync();
        // The pattern also takes the log beside the database and the copy. The key must therefore
        // be kept under another name in the folder.
        foreach (var file in _folder.GetFiles("server.db*"))
            file.Delete();
        Assert.Equal(key, await KeyAsync());

        // Starts and stops a whole server each time, so no file is in use when they are deleted
        // between the two calls.
        async Task<byte[]> KeyAsync()
        {
            await using var server = await GameServer.StartAsync(new ServerOptions { DataFolder = _folder.FullName });
            using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
            return JsonConvert.DeserializeObject<ServerProofModel>((await new GameClient(() => http, "ann").GetAsync("server", ("question", "who"))).RawData!)!.Key;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40_000)]
    [InlineData(null)]
    public async Task ADamagedOrLostFileIsReplacedInsideTheGameAndReportedElsewhere(int? place)
    {
        // Three kinds of loss: 0 ruins the head of the file with no copy made by the test, 40,000
        // ruins its middle with a copy at hand, and null deletes the file though a copy exists.
        var file = Path.Combine(_folder.FullName, "server.db");
        var options = new ServerOptions { DataFolder = _folder.FullName };
        await using (var server = await GameServer.StartAsync(options))
        {
            // The long text makes the file large enough for 60,000 bytes of damage from position
            // 40,000 to fall within stored data.
            server.Database.Write((store, _) => { store.Run("create table notes (text text); insert into notes values ($1)", new string('x', 100_000)); });
            // With a copy from before the damage, that one goes on.
            if (place != 0)
                server.Database.CopyAside(DailyCopy.Keep(file, options.Log));
        }
        if (place is { } begin)
        {
            // OpenWrite doesn't shorten the file, so what lies outside the overwritten stretch
            // stays as it was.
            await using var stream = File.OpenWrite(file);
            stream.Position = begin;
            stream.Write(Enumerable.Repeat((byte)0xA5, 60_000).ToArray());
        }
        else
        {
            File.Delete(file);
        }

        // Who runs it for others hears of it: at once when nothing would be left of his data, else while the others play.
        var log = new List<string>();
        var alone = options with { Log = log.Add };
        // Damage in the middle doesn't prevent the start. It is found while the server runs, so
        // the test waits for the log; with a ruined head or no file, starting itself must fail and
        // name the copy's path.
        if (place == 40_000)
        {
            await using var server = await GameServer.StartAsync(alone);
            await BusyMachine.UntilAsync(() => log.ToArray().Any(IsClear), () => "Nobody is told: " + string.Join('\n', log));
        }
        else
        {
            Assert.Contains(file + ".copy", (await Assert.ThrowsAsync<IOException>(() => GameServer.StartAsync(alone))).Message);
        }
        await using var fresh = await GameServer.StartAsync(options with { ReplacesDamagedData = true });
        // The notes table shows where the data came from: it is there when the copy was used, and
        // missing for 0, where the server began anew.
        Assert.Equal(place == 0 ? 0 : 1, fresh.Database.Read(store => store.Value<int>("select count(*) from sqlite_master where name = 'notes'")));
        // The damaged file is set aside, not deleted. When it was lost altogether, there is
        // nothing to set aside.
        Assert.Equal(place == null ? 0 : 1, _folder.GetFiles("server.damaged-*.db").Length);
    }

    /// <summary>The player's own server goes on from the copy by itself. Who runs one for others does what it tells him, and then it does.</summary>
    [Theory]
    [InlineData("empty")]
    [InlineData("missing")]
    [InlineData("{\"User\":{", "{\"User\":(")]
    [InlineData("{\"User\":{", "{\"Uses\":{")]
    [InlineData("bans 1", "bars 1")]
    public async Task NobodyIsLockedOutWhileThereIsAGoodCopy(string from, string to = "")
    {
        var (file, options) = (Path.Combine(_folder.FullName, "server.db"), new ServerOptions { DataFolder = _folder.FullName });
        GameClient ann;
        byte[] beside;
        await using (var server = await GameServer.StartAsync(options))
        {
            using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
            ann = await GameClient.ConnectAsync(() => http, "device");
            await ann.PostAsync("users/changeNick", ("nick", "Ann"));
            // Copied between the two renamings, so the name tells the source later: "Ann" is from
            // the copy, "Anna" from the newer file.
            server.Database.CopyAside(DailyCopy.Keep(file, options.Log));
            await ann.PostAsync("users/changeNick", ("nick", "Anna"));
            // Read while the server runs, because SQLite removes this log when the last connection
            // closes. The server has it open for writing, so the sharing mode must allow that.
            await using var written = new FileStream(file + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            beside = new byte[written.Length];
            await written.ReadExactlyAsync(beside);
        }

        // Without a replacement text the main file is emptied or deleted; otherwise a few bytes in
        // it are swapped for as many others, so nothing in the file shifts.
        var isLost = to == "";
        if (isLost)
            // As a crash leaves it.
            await File.WriteAllBytesAsync(file + "-wal", beside);
        // Latin-1 maps each byte to one character and back, so the file can be searched as text
        // and the bytes outside the match survive.
        if (from == "missing")
            File.Delete(file);
        else
            await File.WriteAllBytesAsync(file, isLost ? [] : Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(await File.ReadAllBytesAsync(file)).Replace(from, to)));
        if (isLost)
        {
            // With the main file lost and a log beside it, the start is refused, and the advice
            // has to mention that log.
            var advice = (await Assert.ThrowsAsync<IOException>(() => GameServer.StartAsync(options))).Message;
            Assert.Contains("-wal", advice);
            // Follows the advice by hand. The log belongs to the lost file and must go before the
            // copy takes that name, or SQLite might apply it to the wrong database.
            if (from == "missing")
            {
                File.Delete(file + "-wal");
                File.Move(file + ".copy", file);
            }
        }

        // After the repair by hand a plain start has to do; in the other cases the server must
        // turn to the copy by itself.
        await using var own = await GameServer.StartAsync(options with { ReplacesDamagedData = from != "missing" });
        using var line = new HttpClient { BaseAddress = new Uri(own.Address, "api/") };
        Assert.Equal("Ann", (await new GameClient(() => line, "device") { UserId = ann.UserId }.LogInAsync()).NickName);
    }

    [Theory]
    [InlineData(-0.9, true)]
    [InlineData(-1.1, false)]
    // The clock ran ahead when it was made.
    [InlineData(300, false)]
    public void ACopyIsRenewedAfterADay(double days, bool isFresh)
    {
        var file = Path.Combine(_folder.FullName, "server.db");
        File.WriteAllText(DailyCopy.Of(file), "copy");
        File.SetLastWriteTimeUtc(DailyCopy.Of(file), DateTime.UtcNow.AddDays(days));
        // 0.9 days are 21.6 hours, still fresh; 1.1 are 26.4 hours. A date 300 days ahead must not
        // count as fresh, or no new copy would be made for all that time.
        Assert.Equal(isFresh, DailyCopy.IsFresh(file));
    }

    [Fact]
    public async Task InAGameOfHisOwnNothingStaysOfADeletedPlayer()
    {
        var options = new ServerOptions { DataFolder = _folder.FullName, ReplacesDamagedData = true };
        await using (var server = await GameServer.StartAsync(options))
        {
            using var http = new HttpClient { BaseAddress = new Uri(server.Address, "api/") };
            var ann = await GameClient.ConnectAsync(() => http, "device");
            await ann.PostAsync("users/changeNick", ("nick", "Annabel"));
            // The name now also lies in a daily copy and in a file set aside as damaged. Deleting
            // the account has to reach both, not just the database.
            server.Database.CopyAside(DailyCopy.Keep(server.Database.File, options.Log));
            File.Copy(DailyCopy.Of(server.Database.File), Path.Combine(_folder.FullName, "server.damaged-1.db"));
            // Deletion needs a token from a fresh sign-in, not merely the connected device.
            ann.Token = await ann.SignInAsync();
            Assert.True((await ann.PostAsync("users/delete")).IsAccountDeleted);
        }

        // Searches the raw bytes of each file after the server has stopped, so remains in freed
        // pages or in a log would be found too. The name is plain ASCII and looks the same in
        // Latin-1 and UTF-8.
        Assert.DoesNotContain(_folder.GetFiles(), static file => Encoding.Latin1.GetString(File.ReadAllBytes(file.FullName)).Contains("Annabel"));
    }

    private static bool IsClear(string line) => line.Contains("server.db is damaged. Move it away");

    /// <summary>
    /// The same file name each time, so that a second call within a test meets the data, or the
    /// lock, of the first.
    /// </summary>
    private Database Open(params SchemaStep[] schema) => new(Path.Combine(_folder.FullName, "test.db"), schema);
}
