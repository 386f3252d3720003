using Engine;
using NAudio.Wave;

namespace Tarvello.Engine.Tests;

public sealed class SoundContentTests
{
    /// <summary>Also saves each as a file in artifacts/sounds: listen to it after a change of sounds.json.</summary>
    [Fact]
    public void Every_sound_of_the_content_is_clean()
    {
        var log = new List<string>();
        void Keep(LogLevel level, string message) => log.Add(message);
        EngineLog.Written += Keep;
        var library = new SoundLibrary(ContentFolder.File("sounds.json"));
        EngineLog.Written -= Keep;
        Assert.Empty(log);
        Assert.True(library.Names.Count > 30);

        var folder = Directory.CreateDirectory(Path.Combine(ContentFolder.Path, "../artifacts/sounds")).FullName;
        using var report = File.CreateText(Path.Combine(folder, "levels.txt"));
        foreach (var (name, clip) in library.Names.Select(name => (name, library.Get(name))).ToList())
        {
            var tracks = clip.Result.Tracks;
            for (var i = 0; i < tracks.Length; i++)
            {
                var measured = Measure(tracks[i]);
                report.WriteLine($"{name,-12} {i} {tracks[i].Length / (double)tracks[i].Rate,7:f2} s  {measured}");
                Assert.True(measured.Peak is > 0.03 and < 0.7, $"{name}: peak {measured.Peak}");
                Assert.True(measured.Rms > 0.002, $"{name}: hardly to be heard");
                Assert.True(Math.Abs(measured.Offset) < 0.01, $"{name}: not centred");
                Assert.True(measured.Seam <= 2 * measured.StepNearSeam + 0.002, $"{name}: clicks where it starts or starts again");
                using var file = new WaveFileWriter(Path.Combine(folder, tracks.Length > 1 ? $"{name} {i}.wav" : $"{name}.wav"), new WaveFormat(tracks[i].Rate, 2));
                file.WriteSamples(tracks[i].Samples, 0, tracks[i].Samples.Length);
            }
        }
    }

    private static Levels Measure(SoundTrack track)
    {
        var samples = track.Samples;
        double peak = 0, square = 0, sum = 0;
        foreach (var sample in samples)
        {
            var value = sample / 32768.0;
            peak = Math.Max(peak, Math.Abs(value));
            square += value * value;
            sum += value;
        }
        double Step(int from, int to) => Math.Abs(samples[from] - samples[to]) / 32768.0;
        var near = Enumerable.Range(1, Math.Min(400, samples.Length / 4)).Max(i => Math.Max(Step(2 * i, 2 * i - 2), Step(samples.Length - 2 * i, samples.Length - 2 * i - 2)));
        var seam = Math.Max(Step(0, samples.Length - 2), Step(1, samples.Length - 1));
        return new Levels(peak, Math.Sqrt(square / samples.Length), sum / samples.Length, near, seam);
    }

    private sealed record Levels(double Peak, double Rms, double Offset, double StepNearSeam, double Seam)
    {
        public override string ToString() => $"peak {Peak:f3}  rms {Rms:f4}  offset {Offset:f5}  seam {Seam:f4} (beside it {StepNearSeam:f4})";
    }
}
