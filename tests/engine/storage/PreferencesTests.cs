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

        preferences.Set("name", "Łucja '; drop table preferences --\n{\"a\":1}");
        preferences.Set("empty", "");
        preferences.Set("name", preferences.Get("name") + "!");
        Assert.Equal("Łucja '; drop table preferences --\n{\"a\":1}!", preferences.Get("name"));
        Assert.True(preferences.Has("empty"));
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

    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "cut off", file => { using var stream = File.OpenWrite(file); stream.SetLength(stream.Length / 2); } },
        { "overwritten", file => File.WriteAllText(file, "this is no database at all, and longer than its header: " + new string('x', 5000)) },
        { "one letter changed", file => Change(file, "level 12", "level 92") },
        { "lost", File.Delete },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void AfterDamageTheLastGoodStateIsUsed(string kind, Action<string> damage)
    {
        using (var before = new Preferences(_folder))
        {
            before.Set("save", "level 12 " + new string('x', 20000));
            before.Set("language", "pl");
        }
        damage(Path.Combine(_folder, "preferences.db"));

        using (var after = new Preferences(_folder))
        {
            Assert.StartsWith("level 12", after.Get("save"));
            Assert.Equal("pl", after.Get("language"));
            after.Set("language", "en");
        }
        Assert.Contains(_log, line => line.Contains("last good copy"));
        Assert.Equal(kind == "lost" ? 0 : 1, Directory.GetFiles(_folder, "preferences.damaged-*.db").Length);

        _log.Clear();
        using var next = new Preferences(_folder);
        Assert.Equal("en", next.Get("language"));
        Assert.Empty(_log);
    }

    [Fact]
    public void WithoutAnyGoodCopyTheGameStartsAnew()
    {
        File.WriteAllText(Path.Combine(_folder, "preferences.db"), new string('x', 9000));
        File.WriteAllText(Path.Combine(_folder, "preferences.copy.db"), new string('y', 9000));
        using var preferences = new Preferences(_folder);
        preferences.Set("a", "b");
        Assert.Equal("b", preferences.Get("a"));
        Assert.Equal(2, Directory.GetFiles(_folder, "preferences.damaged-*.db").Length);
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
                using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                using var reader = new StreamReader(stream, Encoding.Latin1);
                Assert.DoesNotContain("somebody", reader.ReadToEnd());
            }
        }
        File.Delete(Path.Combine(_folder, "preferences.db"));
        using var after = new Preferences(_folder);
        Assert.False(after.Has("mail"));
    }

    [Fact]
    public void ADiskWithoutRoomForTheFileBesideItStillGivesTheSave()
    {
        using (var before = new Preferences(_folder))
            before.Set("save", "level 12");
        var beside = Directory.CreateDirectory(Path.Combine(_folder, "preferences.db-shm"));
        using (var without = new Preferences(_folder))
            Assert.Equal("level 12", without.Get("save"));
        beside.Delete();

        using (var after = new Preferences(_folder))
            after.Set("save", "level 13");
        Assert.Empty(Directory.GetFiles(_folder, "preferences.damaged-*.db"));
    }

    [Fact]
    public void AnotherProgramThatHoldsTheFileStopsTheGameOnlyOnce()
    {
        using var preferences = new Preferences(_folder);
        preferences.Set("save", "level 12");
        using var other = new SqliteConnection($"Data Source={Path.Combine(_folder, "preferences.db")};Pooling=False");
        other.Open();
        var held = other.BeginTransaction();
        var start = Stopwatch.GetTimestamp();
        Assert.Throws<IOException>(() => preferences.Set("save", "level 13"));
        var first = Stopwatch.GetElapsedTime(start);
        Assert.Throws<IOException>(() => preferences.Set("save", "level 13"));
        Assert.InRange(Stopwatch.GetElapsedTime(start) - first, TimeSpan.Zero, first / 2);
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
            preferences.Together(() => preferences.Set("music", "off"));
        });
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
        var device = DeviceIdentity.Get(_folder, preferences);
        preferences.DeleteAll();
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        File.WriteAllText(Path.Combine(_folder, "device"), "");
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        File.Delete(Path.Combine(_folder, "device"));
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));

        // Nobody can read it, nor put another one in its place.
        File.Delete(Path.Combine(_folder, "device"));
        Directory.CreateDirectory(Path.Combine(_folder, "device", "in the way"));
        Assert.Equal(device, DeviceIdentity.Get(_folder, preferences));
        Directory.Delete(Path.Combine(_folder, "device"), recursive: true);

        preferences.DeleteAll();
        Assert.NotEqual(device, DeviceIdentity.Get(_folder, preferences));
    }

    private static void Change(string file, string from, string to)
    {
        var bytes = File.ReadAllBytes(file);
        var place = bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(from));
        Assert.True(place > 0);
        Encoding.UTF8.GetBytes(to).CopyTo(bytes, place);
        File.WriteAllBytes(file, bytes);
    }

    private void Keep(LogLevel level, string message)
    {
        lock (_log)
            _log.Add(message);
    }
}
