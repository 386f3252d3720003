using System.Collections.Concurrent;

namespace TarvelLogic
{
    public interface ILogger
    {
        void Warning(string s);

        void Error(string s);

        void Info(string s);

        void Initialize();
    }
}

namespace Tarvello
{
    /// <summary>Passes what the engine reports on to the crash reporter, each text once in a run.</summary>
    public sealed class Logger : ILogger
    {
        /// <summary>A game may run for days with errors that are never quite the same.</summary>
        private const int MostRemembered = 1000;

        private static readonly ConcurrentDictionary<string, bool> _sentError = new();

        public static bool IsEngineLoggingEnabled => GameMaster.Instance is not null && GameMaster.Settings.IsLoggingEnabled;

        public void Warning(string s) => Write(EngineLog.Warning, s);

        public void Error(string s) => Write(EngineLog.Error, s);

        public void Info(string s) => Write(EngineLog.Info, s);

        /// <summary>Holds for the whole run, however often the game starts in it.</summary>
        public void Initialize()
        {
            EngineLog.Written -= Forward;
            EngineLog.Written += Forward;
            AppDomain.CurrentDomain.UnhandledException -= ReportEnd;
            AppDomain.CurrentDomain.UnhandledException += ReportEnd;
        }

        public void SetUserSpecifics() { }

        private static void Write(Action<string> write, string text)
        {
            if (IsEngineLoggingEnabled)
                write(text);
        }

        /// <summary>Runs on whatever thread reported.</summary>
        private static void Forward(LogLevel level, string text)
        {
            if (level == LogLevel.Info)
                return;
            Console.Error.WriteLine($"{level}: {text}");
            if (_sentError.Count >= MostRemembered)
                _sentError.Clear();
            if (_sentError.TryAdd(text, true))
                OrrisKit.GameMaster.Firebase.Crashlytics.LogAtOnce(new OrrisKitException(text));
        }

        private static void ReportEnd(object sender, UnhandledExceptionEventArgs failure) =>
            OrrisKit.GameMaster.Firebase.Crashlytics.LogAtOnce(new OrrisKitException("The game ended: " + failure.ExceptionObject));
    }
}
