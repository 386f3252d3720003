using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Tarvello;

/// <summary>
/// A copy of the game that broke off would play on: without its numbers all life earns nothing, without its pictures everything is a
/// question mark. So the player hears of it instead.
/// </summary>
internal static partial class IncompleteFolder
{
    /// <summary>Publishing writes down what belongs to the content. While the game is being made, there is no such list.</summary>
    private const string List = "files.txt";
    private const uint ErrorSign = 0x10;

    public static string Describe(string fault) => $"Tarvello is not complete: {fault}. Unpack everything into one folder, and start it there.";

    /// <summary>A library with a number in its name comes with the system: minimal ones lack some, and to unpack the folder again would not help.</summary>
    public static string Describe(DllNotFoundException fault) => SystemLibrary().Match(fault.Message) is { Success: true } missing
        ? $"Tarvello needs {missing.Value}, which this system lacks. Install it, and start the game again."
        : Describe("a library is missing");

    public static void TellWithoutEngine(DllNotFoundException fault)
    {
        var message = Describe(fault);
        Console.Error.WriteLine($"{message}\n{fault.Message}");
        if (OperatingSystem.IsWindows())
            _ = MessageBox(0, message, nameof(Tarvello), ErrorSign);
    }

    /// <exception cref="InvalidDataException">Says in words for the player what is missing or damaged.</exception>
    /// <exception cref="DllNotFoundException">Without this library there would be no texts.</exception>
    public static void Refuse()
    {
        if (FindMissing(ContentFolder.Path) is { } file)
            throw new InvalidDataException(Describe($"\"content/{file}\" is missing"));
        _ = FontStore.Current;
        _ = HarfBuzzSharp.Blob.Empty;
    }

    /// <summary>The first file that was published and is gone. What somebody has changed or added is welcome.</summary>
    internal static string? FindMissing(string content)
    {
        var list = Path.Combine(content, List);
        if (!File.Exists(list))
            return null;
        // The folders are read as a whole: to ask for each of some thousand files takes many times as long.
        var missing = File.ReadLines(list).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories))
            missing.Remove(file[(content.Length + 1)..].Replace('\\', '/'));
        return missing.Min();
    }

    [GeneratedRegex(@"lib[\w.+-]+\.so\.\d+")]
    private static partial Regex SystemLibrary();

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint type);
}
