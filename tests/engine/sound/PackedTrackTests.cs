/*
 * Checks that a PackedTrack gives back what was written to it, with little loss, from any place
 * and without storing silence at full size. Both tests write computed tones piece by piece and
 * compare what Read returns.
 */
using Engine;

namespace Tarvello.Engine.Tests;

public sealed class PackedTrackTests
{
    private const int Rate = 24000;
    /// <summary>
    /// Two and a half seconds and 77 samples more, 60077 in all, so the last piece written is a
    /// short one.
    /// </summary>
    private const int Length = 5 * Rate / 2 + 77;

    [Fact]
    public void WhatPackingChangesIsFarBelowTheMusicAndEveryPlaceCanBeReadAlone()
    {
        var music = new float[2][];
        for (var channel = 0; channel < 2; channel++)
        {
            var pitch = 220 * (channel + 1);
            // Starting at 8037 puts the first sample in the middle of a fading tone instead of at
            // its quiet beginning.
            music[channel] = [.. Enumerable.Range(8037, Length).Select(i =>
                0.3f * (MathF.Sin(MathF.Tau * pitch * i / Rate) + (0.3f * MathF.Sin(MathF.Tau * 3 * pitch * i / Rate))) * MathF.Exp(-3f * (i % Rate) / Rate))];
        }

        var track = new PackedTrack(Length, Rate);
        for (var from = 0; from < Length; from += 1000)
            track.Write(music[0].AsSpan(from, Math.Min(1000, Length - from)), music[1].AsSpan(from, Math.Min(1000, Length - from)));
        track.Amplify(0.5f);

        var heard = new float[2 * Length];
        track.Read(0, heard, loops: true);
        // The first moment too: a loop begins in the middle of its sound.
        foreach (var length in new[] { heard.Length, 400 })
        {
            double power = 0, error = 0;
            for (var i = 0; i < length; i++)
            {
                // Read mixes the channels alternately: even places are the first, odd ones the
                // second. Halved, because Amplify was applied to the packed track.
                var sample = music[i % 2][i / 2] / 2;
                power += sample * sample;
                error += (heard[i] - sample) * (heard[i] - sample);
            }

            // A ten-thousandth of the power is 40 dB below the music.
            Assert.True(error < power * 1e-4, $"{10 * Math.Log10(error / power)} dB");
        }

        // Across the end of the loop, and beyond the end of a sound that is played once.
        var part = new float[2 * 700];
        track.Read(Length - 300, part, loops: true);
        // 300 sample pairs remain before the end, which are 600 values; the other 800 come from
        // the start. They must equal the full read exactly, wherever reading begins.
        Assert.Equal([.. heard[^600..], .. heard[..800]], part);
        track.Read(Length - 300, part, loops: false);
        // The buffer still holds the looped sound, so Read must write the silence itself.
        Assert.Equal([.. heard[^600..], .. new float[800]], part);
    }

    [Fact]
    public void ATuneThatRestsTakesNoRoomAndComesBackWhole()
    {
        const int Long = 60 * Rate;
        // One second of tone in every twenty, so 57 of the 60 seconds are silent.
        static float At(int i) => i % (20 * Rate) < Rate ? 0.2f * MathF.Sin(MathF.Tau * 330 * i / Rate) : 0;
        var before = GC.GetAllocatedBytesForCurrentThread();
        var track = new PackedTrack(Long, Rate);
        var second = new float[Rate];
        for (var from = 0; from < Long; from += Rate)
        {
            for (var i = 0; i < Rate; i++)
                second[i] = At(from + i);
            track.Write(second, second);
        }

        // At most 360000 bytes, with the 96000 of the buffer "second" among them. As plain stereo
        // floats the track would take 11.5 million.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, Long / 4);
        var heard = new float[2 * Long];
        track.Read(0, heard, loops: true);
        Assert.All(Enumerable.Range(0, Long / 100), i => Assert.Equal(At(100 * i), heard[200 * i], 0.005f));
    }
}
