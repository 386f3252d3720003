/*
 * Exercises the sound system mostly without a device: the tests pull the mix through Listen and
 * judge its samples, so sounding time passes as fast as they read it. Sources reach the system
 * through the static SoundSystem.Current, which the constructor replaces and Dispose puts back. A
 * clip is made ready before a test listens for it. The last three tests build systems of their own
 * and call Open, steering SDL to a missing or a dummy driver by hints that Dispose resets.
 */
using Engine;
using NAudio.Wave;
using SDL;

namespace Tarvello.Engine.Tests;

public sealed class SoundSystemTests : IDisposable
{
    private readonly SoundSystem _sound = new() { IsRead = true };
    /// <summary>
    /// Field initialisers run before the constructor's body, so this still takes the system that
    /// was current before the test.
    /// </summary>
    private readonly SoundSystem _before = SoundSystem.Current;

    public SoundSystemTests() => SoundSystem.Current = _sound;

    public void Dispose()
    {
        SoundSystem.Current = _before;
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DUMMY_TIMESCALE);
    }

    [Fact]
    public void ASourcePlaysOnceOrLoopsAndCanBeCutWithoutAClick()
    {
        var reward = new SoundSource("reward") { Volume = 0.5f };
        reward.Play();
        Ready("reward");
        Assert.InRange(Peak(Listen(1)), 0.1f, 0.26f);
        Assert.True(reward.IsPlaying);
        Assert.InRange(reward.Time, 0.9, 1.1);

        reward.Play();
        // Playing again starts the clip over at once, before another buffer is read.
        Assert.Equal(0, reward.Time);
        var restarted = Listen(0.4);
        reward.Stop();
        var stopped = Listen(0.1);
        // The samples of two channels alternate, so [^2] and [0] are neighbours in the same
        // channel, and a small step between them means no click. The fade must be over before the
        // last 1000 of the 9600 samples.
        Assert.InRange(Math.Abs(stopped[0] - restarted[^2]), 0, 0.02f);
        Assert.Equal(0, Peak(stopped[^1000..]));

        reward.Volume = 0;
        reward.Play();
        Assert.Equal(0, Peak(Listen(1)));
        Listen(2);
        Assert.False(reward.IsPlaying);

        var endless = new SoundSource("click 1") { IsLooping = true, Pitch = 2 };
        endless.Play();
        Ready("click 1");
        Listen(1);
        Assert.True(endless.IsPlaying);
        Assert.True(Peak(Listen(0.2)) > 0.2f);
    }

    [Fact]
    public void FifteenSoundsAndTwoSoundtracksSoundTogetherWithoutBreaking()
    {
        // The longest loops take a while to make; a short one shows the same.
        string[] names = [.. _sound.Library.Names.Where(name => name is not ("world" or "heaven" or "mine")).Take(15)];
        Array.ForEach(names, Ready);
        foreach (var name in names)
            new SoundSource(name).Play();
        new SoundSource("start", SoundGroup.Music) { IsLooping = true }.Play();
        new SoundSource("species", SoundGroup.Music) { IsLooping = true }.Play();
        // Seventeen voices add up here, yet the peak may not pass 1 and must stay loud.
        Assert.InRange(Peak(Listen(2)), 0.75f, 1);

        // The device hangs while the player taps on.
        Ready("click 1");
        // No buffer is read between these calls, so 2000 requests pile up before the mixer gets a
        // turn. A new source must still be able to play afterwards.
        for (var i = 0; i < 2000; i++)
            new SoundSource("click 1").Play();
        Listen(8);
        var next = new SoundSource("click 1");
        next.Play();
        Assert.True(next.IsPlaying);
    }

    [Fact]
    public void SnapshotsMoveTheGroupsInTheirTime()
    {
        var silence = new SoundSnapshot("No music", Music: 0);
        Ready("start");
        new SoundSource("start", SoundGroup.Music) { IsLooping = true }.Play();
        Listen(0.5);
        _sound.TransitionTo(silence, 0.25f);
        Listen(0.125);
        // 0.125 s is read as 13 buffers, 0.13 s, so 0.13 / 0.25 = 52% of the way from 1 to 0 is
        // done and about 0.48 is left.
        Assert.InRange(_sound.VolumeOf(SoundGroup.Music), 0.45f, 0.55f);
        Listen(0.2);
        Assert.Equal(0, Peak(Listen(0.2)));
        Assert.Equal(1, _sound.VolumeOf(SoundGroup.Effects));
        _sound.TransitionTo(new SoundSnapshot("All"), 0);
        Listen(0.02);
        Assert.Equal(1, _sound.VolumeOf(SoundGroup.Music));
    }

    [Fact]
    public void WhatNobodyCouldHearNeverComesLater()
    {
        Ready("click 1");
        Ready("reward");
        // Half a second of listening outlasts the quarter second of fading, so the first five
        // clicks are asked for at volume zero. They must stay unheard when the volume returns at
        // once.
        _sound.TransitionTo(new SoundSnapshot("Silence", 0, 0), 0.25f);
        Listen(0.5);
        Ask();
        _sound.TransitionTo(new SoundSnapshot("All"), 0);
        Assert.Equal(0, Peak(Listen(0.3)));

        // The window is minimised, and its first frame afterwards tells what has happened meanwhile.
        new SoundSource("reward").Play();
        Listen(0.1);
        SoundSystem.Pause(true);
        Ask();
        SoundSystem.Pause(false);
        Runtime.Step(0.02);
        Ask();
        // Silence is due here even from the reward that was started before the pause, though its
        // clip lasts longer than a second. Clicks asked for in the first frame after the pause are
        // dropped too; those after the next Step sound.
        Assert.Equal(0, Peak(Listen(0.3)));
        Runtime.Step(0.02);
        Ask();
        Assert.True(Peak(Listen(0.3)) > 0.1f);

        static void Ask()
        {
            for (var i = 0; i < 5; i++)
                new SoundSource("click 1").Play();
        }
    }

    [Fact]
    public void WithoutADeviceOrASoundTheGamePlaysOnInSilence()
    {
        var log = new List<string>();
        void Keep(LogLevel level, string message) => log.Add(message);
        EngineLog.Written += Keep;
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "no such driver");
        using var silent = SoundSystem.Current = new SoundSystem();
        Assert.False(silent.Open());
        Assert.Contains("silence", Assert.Single(log));

        var asked = new List<string>();
        silent.Played += source => asked.Add(source.Clip);
        var click = new SoundSource("click 1");
        click.Play();
        click.Stop();
        silent.TransitionTo(new SoundSnapshot("Quiet", 0.5f, 0), 3);
        Assert.Equal(["click 1"], asked);
        // Without a device nobody reads buffers, so the three-second transition has to show its
        // final volume straight away.
        Assert.Equal(0.5f, silent.VolumeOf(SoundGroup.Music));
        // Emptied so that Assert.Single below counts just the message about the missing sound,
        // which must come once for two calls of Play.
        log.Clear();

        SoundSystem.Current = _sound;
        new SoundSource("no such sound").Play();
        new SoundSource("no such sound").Play();
        Listen(0.1);
        EngineLog.Written -= Keep;
        Assert.Contains("\"no such sound\"", Assert.Single(log));
    }

    [Fact]
    public void ADeviceTakesTheMix()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        using var sound = SoundSystem.Current = new SoundSystem();
        Assert.True(sound.Open());
        sound.Library.Get("click 1").Wait();
        var click = new SoundSource("click 1");
        click.Play();
        // Whoever looks again finds it in order.
        Assert.True(sound.Open());
        // The test reads no buffers here; the clip can end because the dummy device asks for them.
        Assert.True(SpinWait.SpinUntil(() => !click.IsPlaying, BusyMachine.Longest));
        Assert.True(click.Time > 0.1);
    }

    [Fact]
    public void ADeviceThatNoLongerAsksForSoundIsOpenedAnew()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        // It asks about once a second.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DUMMY_TIMESCALE, "50");
        using var sound = SoundSystem.Current = new SoundSystem();
        Assert.True(sound.Open());
        sound.Library.Get("reward").Wait();
        var reward = new SoundSource("reward");
        reward.Play();
        // Once Time has moved, the device has asked at least once, and opening again must leave
        // the source playing.
        Assert.True(SpinWait.SpinUntil(() => reward.Time > 0, BusyMachine.Longest));
        Assert.True(sound.Open());
        Assert.True(reward.IsPlaying);

        // What was to be heard then is lost with the old one, which may ask once more just now.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            // Each round moves the engine's clock by five seconds while the slowed device hardly
            // asks, until Open replaces it and the reward is gone.
            Runtime.Step(5);
            return sound.Open() && !reward.IsPlaying;
        }, BusyMachine.Longest));
    }

    /// <summary>
    /// Max throws on an empty sequence, so Listen needs a length above zero.
    /// </summary>
    private static float Peak(IEnumerable<float> samples) => samples.Max(Math.Abs);

    private void Ready(string name) => _sound.Library.Get(name).Wait();

    /// <summary>
    /// Reads whole buffers of 960 samples, each worth 10 ms. A part of a buffer counts as a full
    /// one: 0.125 s gives 12.5, hence 13 buffers.
    /// </summary>
    private float[] Listen(double seconds)
    {
        var heard = new List<float>();
        var buffer = new float[960];
        for (var i = 0; i < seconds * 100; i++)
        {
            _sound.Read(buffer);
            heard.AddRange(buffer);
        }
        return [.. heard];
    }
}
