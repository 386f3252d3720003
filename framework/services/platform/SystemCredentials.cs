/*
 * Reads, keeps and forgets passwords in the store that the running system brings. Find picks the
 * store by the system, or one that keeps nothing. Keyring and Keychain start a command-line tool
 * for each call through Run, which blocks until the tool ends or its time is up; CredentialManager
 * calls the Windows library directly. The three file a secret under the service together with a
 * name, and take null or an empty secret as the wish to forget it.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace OrrisKit;

/// <summary>The system's own store for passwords: the credential manager of Windows, the keychain of macOS, or the keyring of a Linux desktop.</summary>
public static class SystemCredentials
{
    /// <summary>
    /// Writes no byte order mark, which would otherwise go ahead of the input and become part of
    /// the secret or the command.
    /// </summary>
    private static readonly UTF8Encoding Plain = new(encoderShouldEmitUTF8Identifier: false);

    /// <param name="service">Whose passwords they are, such as "Tarvello".</param>
    public static ICredentialStore Find(string service) =>
        OperatingSystem.IsWindows() ? new CredentialManager(service)
        : OperatingSystem.IsMacOS() ? new Keychain(service)
        : OperatingSystem.IsLinux() ? new Keyring(service)
        : new NoCredentialStore();

    /// <summary>Other users of the machine see a program's arguments, so a secret goes through its input.</summary>
    private static string? Run(string program, string input, params ReadOnlySpan<string> arguments)
    {
        // Whoever reads stands still meanwhile; keeping is done beside the game.
        var patience = TimeSpan.FromSeconds(input == "" ? 5 : 60);
        var start = new ProcessStartInfo(program)
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, StandardInputEncoding = Plain, StandardOutputEncoding = Plain,
        };
        // Passed one by one, so that a name with spaces in it stays a single argument without
        // quoting.
        foreach (var argument in arguments)
            start.ArgumentList.Add(argument);
        try
        {
            using var process = Process.Start(start)!;
            // Errors are read and dropped, since a tool that fills this pipe unread would stand
            // still.
            process.ErrorDataReceived += static (_, _) => { };
            process.BeginErrorReadLine();
            // Reading starts before writing and waiting, so that a long answer can't fill the pipe
            // and hold up the exit.
            var answer = process.StandardOutput.ReadToEndAsync();
            process.StandardInput.Write(input);
            // The end of the input tells the tool that the secret or the last command is complete.
            process.StandardInput.Close();
            // A non-zero exit code gives null, and so does a tool that runs out of time: callers
            // can't tell a missing entry from a failure.
            if (process.WaitForExit(patience))
                return process.ExitCode == 0 ? answer.Result : null;
            process.Kill();
        }
        catch (Exception exception) when (exception is Win32Exception or IOException or InvalidOperationException)
        {
            Log.Info($"This system has no store for passwords: {exception.Message}");
        }

        return null;
    }

    internal sealed class Keyring(string service) : ICredentialStore
    {
        public string? Read(string name) => Run("secret-tool", "", "lookup", "service", service, "name", name) is { Length: > 0 } secret ? secret : null;

        public void Keep(string name, string? secret)
        {
            if (string.IsNullOrEmpty(secret))
                Run("secret-tool", "", "clear", "service", service, "name", name);
            else
                Run("secret-tool", secret, "store", "--label", service, "service", service, "name", name);
        }
    }

    private sealed class Keychain(string service) : ICredentialStore
    {
        /// <summary>
        /// Turns back the hexadecimal digits that Keep stored: 6162 becomes "ab". The tool ends its
        /// answer with a line feed, which has to go before decoding.
        /// </summary>
        public string? Read(string name) =>
            Run("security", "", "find-generic-password", "-s", service, "-a", name, "-w")?.TrimEnd('\n') is { Length: > 0 } kept ? Encoding.UTF8.GetString(Convert.FromHexString(kept)) : null;

        /// <summary>In hexadecimal digits, so that nothing in it can end the line that it stands in.</summary>
        public void Keep(string name, string? secret)
        {
            // Deleting carries no secret, so arguments will do. Adding goes as a command through
            // the input, which -i makes the tool read; -U replaces an entry that exists.
            if (string.IsNullOrEmpty(secret))
                Run("security", "", "delete-generic-password", "-s", service, "-a", name);
            else
                Run("security", $"add-generic-password -U -s {service} -a {name} -w {Convert.ToHexString(Encoding.UTF8.GetBytes(secret))}\n", "-i");
        }
    }

    private sealed class CredentialManager(string service) : ICredentialStore
    {
        private const int Generic = 1;
        private const int OnThisMachine = 2;

        public string? Read(string name)
        {
            if (!CredRead($"{service}/{name}", Generic, 0, out var found))
                return null;
            try
            {
                // The structure is a copy, but its Blob still points into the memory behind found,
                // so the text is copied out before CredFree. BlobSize counts bytes, two for each
                // UTF-16 unit: 6 bytes give 3 characters.
                var credential = Marshal.PtrToStructure<Credential>(found);
                return Marshal.PtrToStringUni(credential.Blob, credential.BlobSize / 2);
            }
            finally
            {
                CredFree(found);
            }
        }

        public void Keep(string name, string? secret)
        {
            if (string.IsNullOrEmpty(secret))
            {
                CredDelete($"{service}/{name}", Generic, 0);
                return;
            }

            var blob = Marshal.StringToCoTaskMemUni(secret);
            try
            {
                var credential = new Credential { Type = Generic, Target = $"{service}/{name}", UserName = name, Blob = blob, BlobSize = secret.Length * 2, Persist = OnThisMachine };
                // Replaces a credential of the same target and type. A failure is only logged; the
                // caller doesn't learn of it.
                if (!CredWrite(ref credential, 0))
                    Log.Info($"The password is not kept: {Marshal.GetLastPInvokeErrorMessage()}");
            }
            finally
            {
                // The unmanaged copy of the password is overwritten before its memory goes back,
                // also when writing failed.
                Marshal.ZeroFreeCoTaskMemUnicode(blob);
            }
        }

        /// <summary>
        /// Follows the native CREDENTIALW field by field; another order or width would make Windows
        /// read the wrong memory.
        /// </summary>
        [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
        private struct Credential
        {
            public int Flags;
            public int Type;
            public string Target;
            public string? Comment;
            public long LastWritten;
            public int BlobSize;
            public IntPtr Blob;
            public int Persist;
            public int AttributeCount;
            public IntPtr Attributes;
            public string? TargetAlias;
            public string? UserName;
        }

        [DllImport("advapi32", EntryPoint = "CredReadW", CharSet = CharSet.Unicode, SetLastError = true)]
        private static extern bool CredRead(string target, int type, int flags, out IntPtr credential);

        [DllImport("advapi32", EntryPoint = "CredWriteW", CharSet = CharSet.Unicode, SetLastError = true)]
        private static extern bool CredWrite(ref Credential credential, int flags);

        [DllImport("advapi32", EntryPoint = "CredDeleteW", CharSet = CharSet.Unicode, SetLastError = true)]
        private static extern bool CredDelete(string target, int type, int flags);

        [DllImport("advapi32")]
        private static extern void CredFree(IntPtr credential);
    }
}
