/*
 * Lets a component throw in each of five frames and checks that the crash reporter hears of it
 * exactly once.
 */
using Engine;
using OrrisKit;

namespace Tarvello.Tests;

public sealed class LoggerTests
{
    [Fact]
    public void APartThatFailsEveryFrameIsReportedOnceWithItsStack()
    {
        var reports = new Reports();
        PlatformServices.Current = new PlatformServices { CrashReporter = reports };
        using var game = new ModelGame();
        // Initialized twice on purpose: a second start must not double the reports.
        new Logger().Initialize();
        new Logger().Initialize();

        Scenes.Keep(new SceneObject("Broken", new Broken()));
        for (var i = 0; i < 5; i++)
            Runtime.Step(0.1);

        // Put back before the assertion, so that a failure doesn't leave this reporter in the
        // static services.
        PlatformServices.Current = new PlatformServices();
        Assert.Contains(nameof(Broken) + ".OnUpdate", Assert.Single(reports.Written, static report => report.Contains("the wheel came off")));
    }

    private sealed class Broken : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("the wheel came off");
    }

    private sealed class Reports : ICrashReporter
    {
        public List<string> Written { get; } = [];

        public void Log(string line)
        {
        }

        /// <summary>
        /// Only the message is kept, so the test finds Broken.OnUpdate only if the stack is part of
        /// the message itself.
        /// </summary>
        public void Report(string message, string? stackTrace) => Written.Add(message);

        public void SetUserId(string userId)
        {
        }

        public void SetCustomKey(string key, string value)
        {
        }
    }
}
