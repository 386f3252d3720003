namespace OrrisKit;

/// <summary>Keeps what is needed to understand a failure afterwards. Called from any thread.</summary>
public interface ICrashReporter
{
    /// <summary>Leaves a line that later reports carry with them.</summary>
    void Log(string line);

    void Report(string message, string? stackTrace);

    void SetUserId(string userId);

    void SetCustomKey(string key, string value);
}
