using System.Text;
using NAudio.Wave;

namespace Engine;

/// <summary>All sounds as files, for whoever changes them and wants to listen.</summary>
public static class SoundFiles
{
    /// <summary>Saves each as a wave file, a soundtrack as one for each of its tracks, and tells how loud and how bright they are.</summary>
    public static string SaveAll(string folder)
    {
        Directory.CreateDirectory(folder);
        var library = new SoundLibrary(ContentFolder.File("sounds.json"));
        var report = new StringBuilder();
        foreach (var name in library.Names)
        {
            var tracks = library.Get(name).Result.Tracks;
            for (var i = 0; i < tracks.Length; i++)
            {
                var file = tracks.Length > 1 ? $"{name} {i + 1}" : name;
                Save(tracks[i], Path.Combine(folder, file + ".wav"));
                report.AppendLine($"{file,-14} {tracks[i].Length / (double)tracks[i].Rate,6:f1} s  {SoundLevels.Of(tracks[i], library.Loops(name))}");
            }
        }

        return report.ToString().TrimEnd();
    }

    private static void Save(SoundTrack track, string path)
    {
        using var file = new WaveFileWriter(path, new WaveFormat(track.Rate, 2));
        var part = new float[track.Rate * 2];
        for (var start = 0; start < track.Length; start += track.Rate)
        {
            var samples = part.AsSpan(0, 2 * Math.Min(track.Rate, track.Length - start));
            track.Read(start, samples, loops: false);
            foreach (var sample in samples)
                file.WriteSample(sample);
        }
    }
}
