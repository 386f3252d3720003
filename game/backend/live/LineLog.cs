using Microsoft.Extensions.Logging;
using ILogger = Microsoft.Extensions.Logging.ILogger;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Tarvello.Live;

/// <summary>What the line to the server tells of itself. That it breaks now and then is no fault of the game; while nobody answers, one line says so.</summary>
internal sealed class LineLog : ILoggerProvider, ILogger
{
    private string _last = "";

    public bool IsDetailed { get; set; }

    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= (IsDetailed ? LogLevel.Debug : LogLevel.Information);

    public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        var line = "Live line: " + formatter(state, exception);
        if (!IsEnabled(logLevel) || Interlocked.Exchange(ref _last, line) == line)
            return;
        if (logLevel == LogLevel.Debug)
            OrrisKit.Log.Debug(line);
        else
            OrrisKit.Log.Info(line);
    }

    public void Dispose()
    {
    }
}
