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
        }
        catch (FormatException fault)
        {
            Console.Error.WriteLine($"{fault.Message}\n\n{GameOptions.Usage}");
            return 2;
        }

        try
        {
            GameHost.TakeFiles(options);
        }
        catch (IOException fault)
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
