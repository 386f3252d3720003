using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using NAudio.Wave;
using NAudio.Wave.SampleProviders;
using SDL;

namespace Engine;

/// <summary>
/// Everything that sounds, mixed into one stream. Until <see cref="Open"/> has found a device the game plays in silence:
/// sources can be played all the same, and a short sound is over at once.
/// </summary>
public sealed unsafe class SoundSystem : IDisposable
{
    internal const int Rate = SoundTrack.FullRate;
    private const int SecondsUntilRest = 10;
    private const double SecondsUntilGone = 3;
    internal static readonly WaveFormat Format = WaveFormat.CreateIeeeFloatWaveFormat(Rate, 2);

    private static readonly Lock Opening = new();
    private static SoundSystem? _current;

    private readonly GroupMixer _effects = new();
    private readonly GroupMixer _music = new();
    private readonly ISampleProvider _output;
    private readonly float[] _buffer = new float[4096];

    /// <summary>None while nobody is to hear anything.</summary>
    private SDL_AudioStream* _stream;
    private int _samplesOfSilence;
    private bool _isPaused;
    private volatile bool _isResting;
    private bool _isSilenceTold;

    /// <summary>When the device last asked for sound, in the game's time, which stands still as the device does while the computer sleeps.</summary>
    private double _lastAsked;

    private Task? _shortSounds;
    private GCHandle _self;

    /// <summary>The first frame after a pause, which tells what has come to an end meanwhile.</summary>
    private long _frameOfNews = -1;

    public SoundSystem(string? file = null)
    {
        Library = new SoundLibrary(file ?? ContentFolder.File("sounds.json"));
        _output = new SoftLimiter(new MixingSampleProvider([_effects, _music]));
    }

    public static SoundSystem Current
    {
        get
        {
            // A thread of its own may be reading the recipes ahead.
            lock (Opening)
                return _current ??= new SoundSystem();
        }
        set => _current = value;
    }

    /// <summary>Raised for each sound that the game asks for, heard or not.</summary>
    public event Action<SoundSource>? Played;

    /// <summary>There are loudspeakers.</summary>
    public bool IsAudible { get; private set; }

    /// <summary>Set by who reads the mix without a device.</summary>
    internal bool IsRead { get; init; }

    internal SoundLibrary Library { get; }

    private bool IsHeard => IsAudible || IsRead;

    /// <summary>Finds the machine's loudspeakers, also anew when they are gone. False when there are none.</summary>
    public bool Open()
    {
        if (IsAudible && !IsDeviceGone())
            return true;
        Dispose();
        _self = GCHandle.Alloc(this);
        IsAudible = OperatingSystem.IsLinux() ? LinuxSound.TryWays(OpenDevice) : OpenDevice();
        if (!IsAudible)
        {
            _self.Free();
            if (!_isSilenceTold)
                EngineLog.Info($"No sound device ({SDL3.SDL_GetError()}): the game plays on in silence");
            _isSilenceTold = true;
            return false;
        }

        _isSilenceTold = false;
        _shortSounds ??= Library.PrepareShortSounds();
        RunDevice();
        return true;
    }

    public void TransitionTo(SoundSnapshot snapshot, float seconds)
    {
        if (snapshot is not { Music: 0, Effects: 0 })
            Rest(false);
        _music.Fade(snapshot.Music, seconds);
        // Whoever turns sounds on is to hear the next one whole.
        _effects.Fade(snapshot.Effects, snapshot.Effects > _effects.Volume ? 0 : seconds);
        if (IsHeard)
            return;
        _music.Settle();
        _effects.Settle();
    }

    public float VolumeOf(SoundGroup group) => MixerOf(group).Volume;

    public void Dispose()
    {
        if (!IsAudible)
            return;
        CloseStream();
        IsAudible = false;
        _self.Free();
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>A minimised game is silent, and mixes nothing.</summary>
    internal static void Pause(bool isPaused)
    {
        if (_current is not { } sound)
            return;
        sound._isPaused = isPaused;
        sound._frameOfNews = Time.Frame + 1;
        sound.RunDevice();
    }

    internal void Play(SoundSource source)
    {
        Played?.Invoke(source);
        var mixer = MixerOf(source.Group);
        // A sound belongs to its moment: what nobody hears then must not come later.
        var isLost = !source.IsLooping && (_isPaused || mixer.IsMuted || Time.Frame == _frameOfNews);
        if (IsHeard && !isLost && mixer.HasRoom && source.Start(Library))
            mixer.Add(source);
    }

    internal void Read(float[] buffer) => _output.Read(buffer, 0, buffer.Length);

    /// <summary>Nobody hears a muted game, so it mixes nothing either. Its soundtracks go on where they were.</summary>
    private void Rest(bool isResting)
    {
        if (_isResting == isResting)
            return;
        _isResting = isResting;
        RunDevice();
    }

    /// <summary>A device that only pauses is still fed with silence, which costs more than all else in a minimised game, and keeps the loudspeakers awake.</summary>
    private void RunDevice()
    {
        if (_isPaused || _isResting)
            CloseStream();
        else if (IsAudible && (_stream is not null || OpenStream()))
            SDL3.SDL_ResumeAudioStreamDevice(_stream);
    }

    private bool OpenDevice()
    {
        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        if (OpenStream())
            return true;
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return false;
    }

    private bool OpenStream()
    {
        // One that has never asked may be about to begin, and opening it again and again would hold up the game.
        _lastAsked = double.PositiveInfinity;
        var format = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = Rate };
        _stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(_self));
        return _stream is not null;
    }

    private void CloseStream()
    {
        if (_stream is not null)
            SDL3.SDL_DestroyAudioStream(_stream);
        _stream = null;
        _effects.Forget();
    }

    /// <summary>The stream moves on when another device takes over. Without one it plays on into nothing.</summary>
    private bool IsDeviceGone()
    {
        if (_stream is null)
            return !_isPaused && !_isResting;
        // A sound server that has begun anew knows nothing of the stream, but its old devices stay in the list.
        if (Time.UnscaledNow - Volatile.Read(ref _lastAsked) > SecondsUntilGone)
            return true;
        var name = SDL3.SDL_GetAudioDeviceName(SDL3.SDL_GetAudioStreamDevice(_stream));
        using var devices = SDL3.SDL_GetAudioPlaybackDevices();
        for (var i = 0; i < (devices?.Count ?? 0); i++)
        {
            if (SDL3.SDL_GetAudioDeviceName(devices![i]) == name)
                return false;
        }

        return true;
    }

    /// <summary>Not at once: silence is also a part of great moments.</summary>
    private void RestWhenMuted(int samples)
    {
        _samplesOfSilence = _effects.IsMuted && _music.IsMuted ? _samplesOfSilence + samples : 0;
        if (_samplesOfSilence < SecondsUntilRest * Rate * 2)
            return;
        _samplesOfSilence = 0;
        MainThread.Post(() => Rest(_effects.IsMuted && _music.IsMuted));
    }

    private GroupMixer MixerOf(SoundGroup group) => group == SoundGroup.Music ? _music : _effects;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint self, SDL_AudioStream* stream, int bytes, int total)
    {
        try
        {
            var sound = (SoundSystem)GCHandle.FromIntPtr(self).Target!;
            Volatile.Write(ref sound._lastAsked, Time.UnscaledNow);
            for (var samples = bytes / sizeof(float); samples > 0; samples -= sound._buffer.Length)
            {
                var part = Math.Min(samples, sound._buffer.Length) & ~1;
                sound._output.Read(sound._buffer, 0, part);
                fixed (float* data = sound._buffer)
                    SDL3.SDL_PutAudioStreamData(stream, (nint)data, part * sizeof(float));
            }

            sound.RestWhenMuted(bytes / sizeof(float));
        }
        catch (Exception e)
        {
            // Nothing may leave a call that the sound device made.
            EngineLog.Error($"The sound stopped for a moment: {e}");
        }
    }
}
