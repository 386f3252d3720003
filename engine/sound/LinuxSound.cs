using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Which of Linux's ways to the loudspeakers is taken. The window library's own way to PulseAudio ends the whole program where
/// PulseAudio has no output, or loses its last one. So it comes last, and all others are tried one after the other: PipeWire also
/// answers where it only carries pictures, and has no output then.
/// </summary>
internal static unsafe partial class LinuxSound
{
    /// <returns>Whether one of them could be opened.</returns>
    public static bool TryWays(Func<bool> open)
    {
        // Whoever has named one has his reasons.
        if (SDL_GetHint(SDL_HINT_AUDIO_DRIVER) != null)
            return open();
        try
        {
            if (Take("pipewire"))
                return true;
            SilenceAlsa();
            // As long as PulseAudio plays it holds the loudspeakers, so that ALSA can only lead through it, and takes them from nobody.
            var pulse = PlayThroughPulse();
            try
            {
                return Take("alsa") || (pulse != 0 && Take("pulseaudio"));
            }
            finally
            {
                if (pulse != 0)
                    EndPlaying(pulse);
            }
        }
        finally
        {
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        }

        bool Take(string way)
        {
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, way);
            return open();
        }
    }

    /// <summary>It writes into the console, or the system's log, how each try has failed, and a game without loudspeakers tries all day.</summary>
    private static void SilenceAlsa()
    {
        try
        {
            ReportTo(&Ignore);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Then there is nobody to write anything.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    /// <summary>0 when it has no output, or isn't there.</summary>
    private static nint PlayThroughPulse()
    {
        const int playback = 1;
        try
        {
            var format = new PulseFormat { Samples = 5, Rate = SoundTrack.FullRate, Channels = 2 };
            return BeginPlaying(null, AppDomain.CurrentDomain.FriendlyName, playback, null, "Silence", format, 0, 0, out _);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return 0;
        }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int ReportTo(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint BeginPlaying(string? server, string program, int direction, string? device, string stream, in PulseFormat format, nint channels, nint buffer, out int error);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_free")]
    private static partial void EndPlaying(nint playing);

    private struct PulseFormat
    {
        /// <summary>5 is the number of 32-bit floats.</summary>
        public int Samples;
        public uint Rate;
        public byte Channels;
    }
}
