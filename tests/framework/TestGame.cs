using System.Runtime.CompilerServices;
using Engine;
using OrrisKit.Samples;

namespace OrrisKit.Tests;

/// <summary>An application object that just started on an empty device, with a clock that the test moves and the log that it wrote.</summary>
internal sealed class TestGame : IDisposable
{
    public static readonly DateTimeOffset Start = new(2031, 5, 14, 12, 0, 0, TimeSpan.Zero);

    public TestGame()
    {
        Time.Clock = Clock;
        Runtime.Start();
        PlayerData.DeleteAll();
        GameMaster.Device = Device;
        EngineLog.Written += Write;
        Scenes.Keep(new SceneObject("Game", Master));
    }

    public ManualClock Clock { get; } = new(Start);

    public TestDevice Device { get; } = new();

    public TestGameMaster Master { get; } = new();

    /// <summary>Every line of the local log since the last look at <see cref="TakeLog"/>.</summary>
    public List<string> Log { get; } = [];

    public string TakeLog()
    {
        var text = string.Join('\n', Log);
        Log.Clear();
        return text;
    }

    /// <summary>Attaches a component on an object of its own.</summary>
    public T Add<T>(T component, params Component[] others) where T : Component
    {
        Scenes.Keep(new SceneObject(typeof(T).Name, [.. others, component]));
        return component;
    }

    /// <summary>Lets frames pass, a sixtieth of a second each, and the clock with them.</summary>
    public void Wait(double seconds)
    {
        for (var frames = (int)Math.Ceiling(seconds * 60); frames > 0; frames--)
            Frame();
    }

    public void Frame()
    {
        Clock.Advance(1 / 60.0);
        Runtime.Step(1 / 60.0);
    }

    /// <summary>All tests share one store, which each begins by clearing; it must never be the player's own.</summary>
    [ModuleInitializer]
    public static void UseOwnFolder() => DataFolder.Path = Directory.CreateTempSubdirectory("OrrisKit").FullName;

    public void Dispose()
    {
        Runtime.Shutdown();
        EngineLog.Written -= Write;
        Time.Clock = TimeProvider.System;
    }

    private void Write(LogLevel level, string message)
    {
        lock (Log)
            Log.Add(message);
    }
}

internal sealed class TestGameMaster : SampleApplication
{
    public List<string> Alerts { get; } = [];

    /// <summary>Nothing can be seen yet.</summary>
    public bool IsLoading { get; set; }

    protected override bool IsAbleToAlert => !IsLoading;

    protected override void ShowAlertInternal(string stringTag) => Alerts.Add(stringTag);
}

internal sealed class TestDevice : IDevice
{
    public bool Development { get; set; } = true;

    public string PlatformString => "android";

    public string GetDeviceUniqueIdentifier() => "test-device";

    public bool IsEditor() => false;

    public bool IsDevelopment() => Development;

    public double GetAverageFps(double deltaTime) => 60;

    public float GetKeyboardHeightRatio(bool includeInput) => 0;

    public int GetKeyboardHeight(bool includeInput) => 0;

    public bool IsValidEmail(string? email) => email?.Contains('@') == true;

    public void Exit()
    {
    }
}
