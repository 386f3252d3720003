using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Tarvello;

/// <summary>Who starts a game that is open already wants to see it: the second start calls the first one, and ends.</summary>
internal static partial class SecondStart
{
    private const int LongestCall = 2000;
    private const int Anybody = -1;

    /// <param name="called">Comes on any thread.</param>
    /// <returns>Ends the listening.</returns>
    public static IDisposable Listen(string folder, Action called)
    {
        var end = new CancellationTokenSource();
        _ = Task.Run(() => ListenAsync(folder, called, end.Token));
        return new Ending(end);
    }

    /// <summary>False when nobody hears it: the game has no window, or is just ending.</summary>
    public static bool Call(string folder)
    {
        try
        {
            // Windows lets only the program that was just started come forward. It may pass that on.
            if (OperatingSystem.IsWindows())
                AllowSetForegroundWindow(Anybody);
            using var door = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            door.Connect(LongestCall);
            return true;
        }
        catch (Exception fault) when (fault is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static async Task ListenAsync(string folder, Action called, CancellationToken end)
    {
        try
        {
            // One door for all callers: Windows makes no other while a caller still holds this one.
            await using var door = new NamedPipeServerStream(NameOf(folder), PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            while (true)
            {
                await door.WaitForConnectionAsync(end);
                called();
                // On Windows the caller still looks whose door this is. It hangs up when it knows.
                _ = await door.ReadAsync(new byte[1], end);
                door.Disconnect();
            }
        }
        catch (OperationCanceledException)
        {
            // The game ends.
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"A second start won't bring this window to the front: {fault.Message}");
        }
    }

    /// <summary>Short, whatever the folder is called: some systems allow a hundred letters.</summary>
    private static string NameOf(string folder) => "tarvello-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))), 0, 8);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AllowSetForegroundWindow(int process);

    private sealed class Ending(CancellationTokenSource end) : IDisposable
    {
        public void Dispose() => end.Cancel();
    }
}
