namespace OrrisKit;

/// <summary>What the log reports as a crash that did not end the game.</summary>
public class OrrisKitException : Exception
{
    public OrrisKitException(string message, string? stackTrace)
        : base(message) => StackTrace = stackTrace;

    public OrrisKitException(string message)
        : base(message) => StackTrace = base.StackTrace;

    public override string? StackTrace { get; }
}
