using System.Globalization;
using System.Text;
using Engine;

namespace Tarvello.Play;

/// <summary>Pictures of the game as the window would show it.</summary>
internal static class Shots
{
    private const double LongestOpening = 50;
    private const double LongestFrame = 4;
    private const double WatchedFor = 1;

    public static void Save(string file)
    {
        try
        {
            SceneRenderer.SaveShot(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new CommandFailed($"The picture '{file}' can't be saved: {exception.Message}");
        }
    }

    /// <summary>Opens every registered screen whose name holds a part in turn, and saves it under its name. A build with "-c Release" tells how fast the game is.</summary>
    public static string SaveAll(string folder, string part, Game game)
    {
        var report = new StringBuilder();
        var samples = Samples.All.Where(sample => sample.Name.Contains(part, StringComparison.OrdinalIgnoreCase)).ToList();
        foreach (var sample in samples)
        {
            var (opening, frame) = Watch(sample, game, Path.Combine(folder, sample.Name.Replace(' ', '-') + ".png"));
            var mark = (opening > LongestOpening ? "   OPENS SLOWLY" : "") + (frame > LongestFrame ? "   MOVES SLOWLY" : "");
            report.AppendLine(string.Create(CultureInfo.InvariantCulture, $"{sample.Name,-26} opens in {opening,5:0} ms, a frame takes {frame,5:0.0} ms{mark}"));
        }

        return report.Append(CultureInfo.InvariantCulture, $"{samples.Count} screens in {Path.GetFullPath(folder)}").ToString();
    }

    /// <summary>Saves it at its moment. Answers the milliseconds until it was first drawn, and of the median frame after it.</summary>
    private static (double Opening, double Frame) Watch(Sample sample, Game game, string file)
    {
        // Nobody has seen its pictures yet. As in the window, they come when they are ready; the picture that is saved has all of them.
        PictureStore.Current.Dispose();
        PictureStore.Current = new PictureStore();
        var opening = game.ShowOnly(sample).TotalMilliseconds;
        using var stats = new Stats(game);
        opening += stats.Frame();
        PictureStore.Current.IsImmediate = true;
        stats.Play(sample.After);
        Save(file);
        stats.Clear();
        stats.Play(WatchedFor);
        return (opening, stats.MedianFrame);
    }
}
