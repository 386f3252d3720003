/*
 * Checks a store of texts by key that lives in a SQLite file with a second file as its copy, and
 * the device identity kept beside it. Each test works in a temporary folder of its own and mostly
 * follows one path: write with one Preferences, harm or inspect the files, then open another on
 * the same folder and see what comes back. The order of closing matters, since some tests need the
 * files as they are while the store is open, others as they are after Dispose. Change and Damage
 * do the harm, Read takes bytes from files still in use, and Keep collects the engine's log
 * messages.
 */
using System.Diagnostics;
using System.Text;
using Engine;
using Microsoft.Data.Sqlite;

namespace Tarvello.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> _log = [];

    public PreferencesTests() => EngineLog.Written += Keep;

    /// <summary>
    /// Leaves the static log event first, or it would keep this instance alive. The folder can go
    /// because the tests have closed their stores by then; Windows refuses to delete open files.
    /// </summary>
    public void Dispose()
    {
        EngineLog.Written -= Keep;
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void TextByKey()
    {
        using var preferences = new Preferences(_folder);
        Assert.False(preferences.Has("name"));
        Assert.Null(preferences.Get("name"));

        // Quote, SQL, line break and a letter outside ASCII must come back unchanged, which shows
        // that the value is handled as data and not as part of a statement.
        preferences.Set("name", "Łucja '; drop table preferences --\n{\"a\":1}");
        preferences.Set("empty", "");
        preferences.Set("name", preferences.Get("name") + "!");
        Assert.Equal("Łucja '; drop table preferences --\n{\"a\":1}!", preferences.Get("name"));
        Assert.True(preferences.Has("empty"));
        // An empty text is a value of its own, unlike the null of a key that is not there.
        Assert.Equal("", preferences.Get("empty"));

        preferences.Delete("name");
        preferences.Delete("never there");
        Assert.False(preferences.Has("name"));
        preferences.DeleteAll();
        Assert.False(preferences.Has("empty"));
        Assert.Empty(_log);
    }

    [Fact]
    public void AValueIsOnDiskWhenTheCallReturns()
    {
        var other = Directory.CreateTempSubdirectory().FullName;
        var save = new string('j', 1 << 20);
        // The files are copied before Dispose runs, so whatever Set had left for later would be
        // missing in the other folder. The -shm file is left out because SQLite rebuilds that
        // index from the write-ahead log.
        using (var preferences = new Preferences(_folder))
        {
            preferences.Set("save", save);
            // What a sudden end of the machine would leave behind.
            foreach (var file in Directory.GetFiles(_folder, "preferences.db*").Where(f => !f.EndsWith("-shm")))
                File.Copy(file, Path.Combine(other, Path.GetFileName(file)));
        }
        using (var after = new Preferences(other))
            Assert.Equal(save, after.Get("save"));
        Directory.Delete(other, true);
    }

    /// <summary>
    /// The game was killed at level 13, and its copy is of level 12. Each line: what happens to the file, to what was written last
    /// beside it, and to the copy; the level that comes back; how many files are kept for whoever can still read them.
    /// </summary>
    [Theory]
    [InlineData("", "", "", 13, 0)]
    [InlineData("", "missing", "missing", 12, 0)]
    [InlineData("", "", "damaged", 13, 0)]
    [InlineData("", "", "empty", 13, 0)]
    [InlineData("damaged", "", "", 12, 1)]
    [InlineData("cut off", "missing", "", 12, 1)]
    [InlineData("one letter", "missing", "", 12, 1)]
    [InlineData("empty", "", "", 12, 1)]
    [InlineData("missing", "", "", 12, 1)]
    [InlineData("empty", "missing", "", 12, 0)]
    [InlineData("missing", "missing", "", 12, 0)]
    [InlineData("missing", "", "missing", 0, 1)]
    [InlineData("damaged", "missing", "damaged", 0, 2)]
    [InlineData("missing", "missing", "damaged", 0, 1)]
    [InlineData("empty", "missing", "missing", null, 0)]
    [InlineData("missing", "missing", "missing", null, 0)]
    public void AfterDamageTheLastGoodStateIsUsed(string file, string beside, string copy, int? level, int kept)
    {
        // The order is that of the theory's first three arguments; both Zip calls below depend on
        // it.
        var names = new[] { "preferences.db", "preferences.db-wal", "preferences.copy.db" }.Select(name => Path.Combine(_folder, name)).ToArray();
        using (var before = new Preferences(_folder))
            before.Set("save", "level 12 " + new string('x', 20000));
        // Taken after the first store was closed and before the second opens, so this copy holds
        // level 12.
        var copied = File.ReadAllBytes(names[2]);
        byte[][] left;
        using (var killed = new Preferences(_folder))
        {
            killed.Set("save", "level 13 " + new string('x', 20000));
            // Read while the store is still open, so that level 13 is caught as a killed process
            // would leave it, before closing can tidy the log away.
            left = [.. names[..2].Select(Read), copied];
        }

        // Closing the second store may have changed all three files; writing the saved bytes back
        // restores the moment of the kill. The damage has to come after this.
        foreach (var (name, bytes) in names.Zip(left))
            File.WriteAllBytes(name, bytes);
        foreach (var (name, damage) in names.Zip([file, beside, copy]))
            Damage(name, damage);
        using (var after = new Preferences(_folder))
        {
            // Levels 0 and null both expect no save. They differ in Repair: 0 means that something
            // was there but could not be read, which is reported without a CopyOf, while null
            // looks like a first start and reports nothing.
            Assert.Equal(level > 0 ? $"level {level}" : null, after.Get("save")?[..8]);
            // Who has just begun, or has lost nothing, is told of no damage.
            Assert.Equal((level is 0 or 12 && file != "", level == 12 && file != ""), (after.Repair != null, after.Repair?.CopyOf != null));
            Assert.True(after.Repair is not { Aside.Length: > 0 } repair || File.Exists(repair.Aside));
            after.Set("language", "en");
        }

        // A database and its log set aside together count as one: names ending in .db and .db-wal
        // are the same up to ".db".
        Assert.Equal(kept, Directory.GetFiles(_folder, "preferences.damaged-*").DistinctBy(static one => one.Split(".db")[0]).Count());
        // What has come back is safe again.
        File.Delete(names[0]);
        // With the main file deleted, this store has to live from the copy, which must by now hold
        // both the restored save and the language set after the repair.
        using var next = new Preferences(_folder);
        Assert.Equal((level > 0 ? $"level {level}" : null, "en"), (next.Get("save")?[..8], next.Get("language")));
    }

    [Fact]
    public void ADamagedReserveCostsNothingElse()
    {
        using (var before = new Preferences(_folder))
        {
            before.Set("save", "level 12");
            before.Set("save" + Preferences.Reserve, "level 11");
        }

        // One changed digit leaves the file a readable database, so the damage shows in the value
        // alone. The reserve is then given as missing, while the save stays and no repair is
        // reported.
        Change(Path.Combine(_folder, "preferences.db"), "level 11", "level 91");
        using var after = new Preferences(_folder);
        Assert.Equal(("level 12", null, null), (after.Get("save"), after.Get("save" + Preferences.Reserve), after.Repair));
    }

    /// <summary>Windows lets nobody delete it.</summary>
    [Fact]
    public void AFileThatIsDeletedWhileTheGameRunsIsWrittenAnew()
    {
        using (var running = new Preferences(_folder))
        {
            running.Set("save", "level 12");
            if (!OperatingSystem.IsWindows())
                File.Delete(Path.Combine(_folder, "preferences.db"));
            // Outside Windows an open handle still leads to the deleted file, and what is written
            // there vanishes when it closes. Level 13 is found below only if a new file was made.
            running.Set("save", "level 13");
        }

        using var after = new Preferences(_folder);
        Assert.Equal(("level 13", null), (after.Get("save"), after.Repair));
    }

    [Fact]
    public void WhatWasDeletedDoesNotComeBackFromTheCopy()
    {
        using (var before = new Preferences(_folder))
        {
            before.Set("mail", "somebody@example.org");
            before.DeleteAll();
            // Nor can anybody still read it in any file.
            foreach (var file in Directory.GetFiles(_folder))
            {
                // The store is still open, so the stream has to share reading, writing and
                // deleting with it. Latin1 turns each byte into one character, which lets a binary
                // file be searched as text.
                using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                using var reader = new StreamReader(stream, Encoding.Latin1);
                Assert.DoesNotContain("somebody", reader.ReadToEnd());
            }
        }
        // Forces the next store to start from the copy, where the deleted key must be gone as
        // well.
        File.Delete(Path.Combine(_folder, "preferences.db"));
        using var after = new Preferences(_folder);
        Assert.False(after.Has("mail"));
    }

    [Fact]
    public void ADiskWithoutRoomForTheFileBesideItStillGivesTheSave()
    {
        using (var before = new Preferences(_folder))
            before.Set("save", "level 12");
        // A folder of that name keeps SQLite from creating its shared-memory file there. The save
        // must be readable all the same.
        var beside = Directory.CreateDirectory(Path.Combine(_folder, "preferences.db-shm"));
        using (var without = new Preferences(_folder))
            Assert.Equal("level 12", without.Get("save"));
        beside.Delete();

        using (var after = new Preferences(_folder))
            after.Set("save", "level 13");
        // The obstacle must not be taken for damage, or a sound database would have been set
        // aside.
        Assert.Empty(Directory.GetFiles(_folder, "preferences.damaged-*.db"));
    }

    [Fact]
    public void AnotherProgramThatHoldsTheFileStopsTheGameOnlyOnce()
    {
        using var preferences = new Preferences(_folder);
        preferences.Set("save", "level 12");
        using var other = new SqliteConnection($"Data Source={Path.Combine(_folder, "preferences.db")};Pooling=False");
        other.Open();
        // BeginTransaction takes SQLite's write lock at once, so Set cannot write while Get still
        // can.
        var held = other.BeginTransaction();
        var start = Stopwatch.GetTimestamp();
        Assert.Throws<IOException>(() => preferences.Set("save", "level 13"));
        var first = Stopwatch.GetElapsedTime(start);
        // The machine may keep one of them waiting, too, but hardly all.
        var later = Enumerable.Range(0, 5).Min(_ =>
        {
            var again = Stopwatch.GetTimestamp();
            Assert.Throws<IOException>(() => preferences.Set("save", "level 13"));
            return Stopwatch.GetElapsedTime(again);
        });
        // The first refused call may wait for the lock, later ones have to give up in half that
        // time or less. Taking the shortest of five keeps one slow moment of the machine from
        // failing the test.
        Assert.InRange(later, TimeSpan.Zero, first / 2);
        Assert.Equal("level 12", preferences.Get("save"));

        held.Rollback();
        preferences.Set("save", "level 13");
        Assert.Equal("level 13", preferences.Get("save"));
    }

    [Fact]
    public void WhatIsSetTogetherIsKeptAsAWholeOrNotAtAll()
    {
        using var preferences = new Preferences(_folder);
        preferences.Together(() =>
        {
            preferences.Set("sound", "off");
            // A call inside another has to join it rather than fail on a second transaction.
            preferences.Together(() => preferences.Set("music", "off"));
        });
        // The exception undoes both the changed and the deleted key, and still reaches the caller.
        Assert.Throws<FormatException>(() => preferences.Together(() =>
        {
            preferences.Set("sound", "on");
            preferences.Delete("music");
            throw new FormatException();
        }));
        Assert.Equal(("off", "off"), (preferences.Get("sound"), preferences.Get("music")));
    }

    [Fact]
    public void TheDeviceStaysTheSameWhenItsFileOrAllPreferencesAreLost()
    {
        using var preferences = new Preferences(_folder);
        // The identity is held in the file "device" and in the preferences, and each Get must
        // restore whichever was lost. Otherwise the next step, which spoils the other place, would
        // lose it.
        var device = DeviceIdentity.Get(_folder, preferences);
        preferences.DeleteAll();
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        File.WriteAllText(Path.Combine(_folder, "device"), "");
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        File.Delete(Path.Combine(_folder, "device"));
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        // Swaps the first character for a different one, so the file holds a well-formed but wrong
        // identity, which must not win.
        File.WriteAllText(Path.Combine(_folder, "device"), (device[0] == '1' ? '2' : '1') + device[1..]);
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));

        // Nobody can read it, nor put another one in its place.
        File.Delete(Path.Combine(_folder, "device"));
        // A folder with something in it can neither be read as a file nor be overwritten by one,
        // so the preferences have to answer alone.
        Directory.CreateDirectory(Path.Combine(_folder, "device", "in the way"));
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        Directory.Delete(Path.Combine(_folder, "device"), recursive: true);

        // Now both places are empty, and a new identity is due.
        preferences.DeleteAll();
        Assert.NotEqual(device, DeviceIdentity.Get(_folder, preferences));
    }

    /// <summary>
    /// Overwrites the first place where the text occurs. Both texts need the same length in bytes,
    /// or the rest of the file would no longer fit; a text that is not found gives -1 and fails the
    /// test.
    /// </summary>
    private static void Change(string file, string from, string to)
    {
        var bytes = File.ReadAllBytes(file);
        var place = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(from));
        Assert.True(place > 0);
        Encoding.UTF8.GetBytes(to).CopyTo(bytes, place);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>
    /// An empty word matches no case and leaves the file as it is. "empty" and "damaged" also
    /// create a file that is not there.
    /// </summary>
    private static void Damage(string file, string how)
    {
        switch (how)
        {
            case "missing":
                File.Delete(file);
                break;
            case "empty":
                File.WriteAllText(file, "");
                break;
            case "damaged":
                File.WriteAllText(file, "this is no database at all, and longer than its header: " + new string('x', 5000));
                break;
            case "cut off":
                // OpenWrite does not shorten the file, so its first half survives the cut.
                using (var stream = File.OpenWrite(file))
                    stream.SetLength(stream.Length / 2);
                break;
            case "one letter":
                Change(file, "level 12", "level 92");
                break;
        }
    }

    private static byte[] Read(string file)
    {
        // The store may hold this file open for writing, which File.ReadAllBytes would not
        // tolerate on Windows.
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    private void Keep(LogLevel level, string message)
    {
        lock (_log)
            _log.Add(message);
    }
}
