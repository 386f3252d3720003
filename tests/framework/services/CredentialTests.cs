/*
 * Checks that a kept password can be read back through a second store of the same name, and that
 * it reaches the outside tool without being one of its arguments. The nested Keyring puts a shell
 * script in a temporary folder and that folder at the front of PATH, so the store under test
 * starts the script. PATH belongs to the whole process, so both tests have to put the old value
 * back when they end.
 */
namespace OrrisKit.Tests;

/// <summary>Passwords go to the system's own store, and nowhere where there is none.</summary>
public sealed class CredentialTests
{
    [Fact]
    public void ThePasswordLiesInTheKeyringAndOnNoCommandLine()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var keyring = new Keyring();
        var store = SystemCredentials.Find("Game");
        store.Keep("mail", "secret 'x' ü");
        Assert.Equal("secret 'x' ü", SystemCredentials.Find("Game").Read("mail"));
        Assert.Null(store.Read("other"));
        Assert.DoesNotContain("secret", File.ReadAllText(keyring.Calls));
        // A null password removes the entry: the script deletes the kept file, and the lookup
        // after it prints nothing.
        store.Keep("mail", null);
        Assert.Null(store.Read("mail"));
    }

    [Fact]
    public void WithoutAKeyringNothingIsKept()
    {
        var path = Environment.GetEnvironmentVariable("PATH");
        Environment.SetEnvironmentVariable("PATH", "");
        try
        {
            // Other systems always have a store of their own.
            var store = new SystemCredentials.Keyring("Game");
            store.Keep("mail", "secret");
            Assert.Null(store.Read("mail"));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }

    /// <summary>Does what the desktop's tool does, with files.</summary>
    private sealed class Keyring : IDisposable
    {
        /// <summary>
        /// Read in an initializer, which runs before the constructor changes PATH, so Dispose can
        /// restore it.
        /// </summary>
        private readonly string? _path = Environment.GetEnvironmentVariable("PATH");
        private readonly string _folder = Directory.CreateTempSubdirectory("keyring").FullName;

        public Keyring()
        {
            var tool = Path.Combine(_folder, "secret-tool");
            // The empty loop leaves the last argument in name, which picks the file of the entry.
            // The password is taken from standard input; one passed as an argument would land in
            // calls and fail the test.
            File.WriteAllText(tool, """
                #!/bin/sh
                cd "$(dirname "$0")" || exit 1
                echo "$@" >> calls
                for name; do :; done
                case "$1" in
                    store) cat > "kept-$name" ;;
                    lookup) cat "kept-$name" 2> /dev/null ;;
                    clear) rm "kept-$name" ;;
                esac
                """);
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserExecute);
            // The folder comes first so that the script is found before an installed tool of the
            // same name.
            Environment.SetEnvironmentVariable("PATH", _folder + Path.PathSeparator + _path);
        }

        public string Calls => Path.Combine(_folder, "calls");

        public void Dispose()
        {
            Environment.SetEnvironmentVariable("PATH", _path);
            Directory.Delete(_folder, recursive: true);
        }
    }
}
