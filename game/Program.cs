namespace Tarvello;

internal static class Program
{
    private const double LongestSilence = 2;
    private const int Incomplete = 6;

    private static int Main(string[] arguments)
    {
        try
        {
            return Play(arguments);
        }
        catch (Exception fault) when (fault.GetBaseException() is DllNotFoundException library)
        {
            // Who opens the program within its archive gets nothing else, and the engine can't even say so.
            IncompleteFolder.TellWithoutEngine(library);
            return Incomplete;
        }
    }

    /// <summary>The whole game, from the first line to the last save. Who measures it hears of the window before it runs.</summary>
    internal static int Play(string[] arguments, Action<GameWindow>? watch = null)
    {
        if (arguments is ["--help" or "-h", ..])
        {
            // A program with a window has no console on Windows.
            if (OperatingSystem.IsWindows())
                SystemMessage.Show("Tarvello", GameOptions.Usage);
            else
                Console.WriteLine(GameOptions.Usage);
            return 0;
        }

        if (ContentFolder.IsMissing)
        {
            SystemMessage.Show("Tarvello", IncompleteFolder.Describe("the folder \"content\" is missing beside it"));
            return Incomplete;
        }

        NativeMemory.GiveBackWhatIsFree();
        StartFiles.Begin();
        GameOptions options;
        try
        {
            options = GameOptions.Read(arguments);
            var files = Task.Run(() => GameHost.TakeFiles(options));
            var check = Task.Run(IncompleteFolder.Refuse);
            GameWindow.WakeUp();
            files.GetAwaiter().GetResult();
            check.GetAwaiter().GetResult();
        }
        catch (FormatException fault)
        {
            SystemMessage.Show("Tarvello", $"{fault.Message}\n\n{GameOptions.Usage}");
            return 2;
        }
        catch (FilesInUseException fault)
        {
            Console.Error.WriteLine(fault.Message);
            if (SecondStart.Call(fault.Folder))
                return 0;
            SystemMessage.Show("Tarvello", "Tarvello is already open, or just closing. Try again in a moment.");
            return 3;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            SystemMessage.Show("Tarvello", fault.Message);
            return 3;
        }
        catch (Exception fault) when (fault is InvalidDataException || fault.GetBaseException() is DllNotFoundException)
        {
            SystemMessage.Show("Tarvello", fault.GetBaseException() is DllNotFoundException library ? IncompleteFolder.Describe(library) : fault.Message);
            return Incomplete;
        }

        Runtime.Start();
        using var window = OpenWindow();
        if (window == null)
            return 4;
        using var secondStarts = SecondStart.Listen(DataFolder.Path, window.ComeForward);
        try
        {
            Play(window, options, watch);
            while (GameHost.BeginsAnew)
            {
                Runtime.Start();
                Play(window, options, null);
            }
        }
        catch (Exception fault) when (fault is InvalidDataException or UnauthorizedAccessException)
        {
            SystemMessage.Show("Tarvello", fault.Message);
            return 5;
        }

        SoundSystem.Current.Dispose();
        // With a copy of this moment: should the disk damage the file until the next start, nothing of today is lost.
        Preferences.Current.Dispose();
        return 0;
    }

    private static void Play(GameWindow window, GameOptions options, Action<GameWindow>? watch)
    {
        GameHost.Start(options);
        // The first tap comes before the first sound. Who is asked something while the game loads hears it all the same.
        LoadingPanelBehaviour.OnLoadFinished += static () => RoutineInvoker.RunNextFrame(AudioManagerBehaviour.Open);
        RoutineInvoker.RunAfterSeconds(LongestSilence, AudioManagerBehaviour.Open);
        watch?.Invoke(window);
        var reminders = PlatformServices.Current.Notifications;
        reminders.TakeBack();
        window.Run();
        GameHost.Stop();
        reminders.LeaveToSystem();
    }

    /// <summary>None without a display, which the player then knows.</summary>
    private static GameWindow? OpenWindow()
    {
        try
        {
            return new GameWindow(new WindowOptions { Title = "Tarvello", Icon = "world", KeepsPlace = true });
        }
        catch (InvalidOperationException fault)
        {
            SystemMessage.Show("Tarvello", fault.Message);
            return null;
        }
    }
}
