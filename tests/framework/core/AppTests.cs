/*
 * Checks the services around the application object: access through GameMaster, the local log,
 * device facts, delayed and scheduled callbacks, and the notice of a turned screen. Each test
 * works on a running TestGame, whose Frame and Wait move the manual clock and the engine together,
 * so no real time has to pass. Log lines gather in the TestGame, and TakeLog empties them, so each
 * look shows just what came since the last one.
 */
using Engine;

namespace OrrisKit.Tests;

public class AppTests : IDisposable
{
    /// <summary>
    /// xUnit creates the test class anew for each test, so each gets a freshly started game and
    /// Dispose shuts it down again.
    /// </summary>
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ServicesComeFromTheLivingApplicationObject()
    {
        Assert.Same(_game.Master, GameMaster.OrriskitInstance);
        Assert.NotNull(GameMaster.Serializer);
        Assert.NotNull(GameMaster.Privacy);
        var invoker = RoutineInvoker.Instance;

        // The newest application object takes over as the instance, while the routine invoker
        // stays the one fetched before.
        var second = _game.Add(new TestGameMaster());
        Assert.Same(second, GameMaster.OrriskitInstance);
        Assert.Same(invoker, RoutineInvoker.Instance);

        // The first master does not step back in when the second is destroyed: the services below
        // become null, and Firebase is still there.
        second.SceneObject.Destroy();
        Assert.Null(GameMaster.Settings);
        Assert.Null(GameMaster.MaxSdkAdsManager);
        Assert.Null(GameMaster.Serializer);
        Assert.Null(GameMaster.Privacy);
        Assert.Contains("Serializer is null\n1Orriskit instance is null!", _game.TakeLog());
        Assert.NotNull(GameMaster.Firebase);
        // With no application object left, an alert must pass without an exception; that is the
        // whole check.
        GameMaster.ShowAlert("NOBODY_IS_THERE");
    }

    [Fact]
    public void MissingConfigurationIsAskedForAgain()
    {
        Assert.Null(GameMaster.OrriskitConfig);
        Assert.Null(GameMaster.OrriskitConfig);
        // A missing configuration is not remembered as missing, so two reads leave two log lines.
        Assert.Equal(2, _game.Log.Count(line => line == "GetOrriskitConfig function has to be overriden."));
    }

    [Fact]
    public void OnlyDevelopmentBuildsWriteTheLocalLog()
    {
        Log.Debug("a");
        Log.Info("b");
        Log.Warning("c");
        Log.Error("d", true);
        Log.Exception(null);
        // Just Debug and Exception add a prefix here, and a null exception leaves the prefix
        // alone.
        Assert.Equal("DEBUG: a\nb\nc\nd\nException: ", _game.TakeLog());

        _game.Device.Development = false;
        Log.Debug("a");
        Log.Info("b");
        Log.Error("d");
        Assert.Equal("", _game.TakeLog());
    }

    [Fact]
    public void DeviceFacts()
    {
        var device = new Device();
        Assert.Equal(30, device.GetAverageFps(1 / 30.0), 6);
        // 45 lies midway between the 30 of the first call and the 60 of this frame, so the device
        // remembers earlier frames.
        Assert.Equal(45, device.GetAverageFps(1 / 60.0), 6);
        Assert.Equal(device.GetDeviceUniqueIdentifier(), new Device().GetDeviceUniqueIdentifier());
        Assert.True(device.IsValidEmail("ann@example.com"));
        Assert.All([null, "", "ann", "ann@", "Ann <ann@example.com>"], address => Assert.False(device.IsValidEmail(address)));
    }

    [Fact]
    public void CallbacksWaitForTheirMoment()
    {
        var calls = new List<string>();
        RoutineInvoker.Rise(0, () => calls.Add("at once"));
        Assert.Equal(["at once"], calls);

        calls.Clear();
        RoutineInvoker.Rise(2, () => calls.Add("two frames"));
        RoutineInvoker.RunNextFrame(() => calls.Add("end of frame"));
        RoutineInvoker.RunAfterSeconds(0.5, () => calls.Add("half a second"));
        // This one would be due within the waits below; the count of 2 shows that stopping it
        // worked.
        RoutineInvoker.Stop(RoutineInvoker.RunAfterSeconds(0.1, () => calls.Add("stopped")));
        _game.Frame();
        Assert.Equal(["end of frame"], calls);
        _game.Frame();
        Assert.Equal(["end of frame", "two frames"], calls);
        // 2 frames and 24 more make 26/60, about 0.43 seconds, still short of 0.5; the next 12
        // bring it to about 0.63.
        _game.Wait(0.4);
        Assert.Equal(2, calls.Count);
        _game.Wait(0.2);
        Assert.Equal("half a second", calls[^1]);
    }

    [Fact]
    public void ScheduledCallbacksFollowTheServersClock()
    {
        var calls = new List<string>();
        var first = ScheduledEvent.ScheduleEvent(0, () => calls.Add("now"));
        var cancelled = ScheduledEvent.ScheduleEvent(0, () => calls.Add("cancelled"));
        ScheduledEvent.ScheduleEvent(3600, () => calls.Add("in an hour"));
        ScheduledEvent.Cancel(cancelled);
        ScheduledEvent.Cancel(null);
        // Even a delay of 0 does not run at once: the callbacks wait until frames pass.
        Assert.Equal((1, 2), (first, cancelled));
        Assert.Empty(calls);

        _game.Wait(0.6);
        Assert.Equal(["now"], calls);
        // The server's time jumps 4000 seconds ahead, past the 3600 of the last event, so a short
        // wait is enough for it to fall due.
        Timer.UpdateServerTimestamp(Timer.CleanTimestamp() + 4000);
        _game.Wait(0.6);
        Assert.Equal(["now", "in an hour"], calls);
        Timer.UpdateServerTimestamp(Timer.CleanTimestamp());

        // The application object is destroyed before the next frame, so an event that is already
        // due must not run any more.
        ScheduledEvent.ScheduleEvent(0, () => calls.Add("too late"));
        _game.Master.SceneObject.Destroy();
        _game.Wait(1.2);
        Assert.Equal(2, calls.Count);
        Assert.Single(_game.Log, line => line == "DEBUG: ScheduledEvents: Thread stopped");
    }

    [Fact]
    public void TheWindowsShapeTellsTheOrientation()
    {
        var turns = new List<ScreenOrientation>();
        EventManager.OnDeviceOrientationChanged += turns.Add;
        var notifier = _game.Add(new DeviceOrientationNotifierBehaviour());
        _game.Frame();
        Screen.SetPixels(1280, 720);
        _game.Wait(0.3);
        Screen.SetPixels(720, 1280);
        _game.Wait(0.3);
        Assert.Equal([ScreenOrientation.LandscapeLeft, ScreenOrientation.Portrait], turns);
        Assert.Equal(ScreenOrientation.Portrait, notifier.GetCurrentOrientation());
    }
}
