namespace Tarvello;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        NativeMemory.GiveBackWhatIsFree();
        GameOptions options;
        try
        {
            options = GameOptions.Read(arguments);
            GameHost.TakeFiles(options);
        }
        catch (FormatException fault)
        {
            SystemMessage.Show("Tarvello", $"{fault.Message}\n\n{GameOptions.Usage}");
            return 2;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            SystemMessage.Show("Tarvello", fault.Message);
            return 3;
        }

        Runtime.Start();
        using var window = new GameWindow(new WindowOptions { Title = "Tarvello", Icon = "world", KeepsPlace = true });
        GameHost.Start(options);
        // The first picture comes before the first sound.
        RoutineInvoker.RunNextFrame(AudioManagerBehaviour.Open);
        window.Run();
        GameHost.Stop();
        SoundSystem.Current.Dispose();
        return 0;
    }
}
