using System.Globalization;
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

    /// <summary>Opens a registered screen and saves it. Answers how fast it was; a build with "-c Release" tells how fast the game is.</summary>
    public static string SaveSample(string file, string name, Game game)
    {
        var (opening, frame) = Watch(Samples.All.First(sample => sample.Name == name), game, file);
        var mark = (opening > LongestOpening ? "   OPENS SLOWLY" : "") + (frame > LongestFrame ? "   MOVES SLOWLY" : "");
        return string.Create(CultureInfo.InvariantCulture, $" opens in {opening,5:0} ms, a frame takes {frame,5:0.0} ms{mark}");
    }

    /// <summary>Saves it at its moment. Answers the milliseconds until it was first drawn, and of the median frame after it.</summary>
    private static (double Opening, double Frame) Watch(Sample sample, Game game, string file)
    {
        var opening = Open(sample, game, out var stats);
        if (opening > LongestOpening)
        {
            // Whatever runs beside it may have held it up, or it was the first to need what all screens need.
            stats.Dispose();
            opening = Math.Min(opening, Open(sample, game, out stats));
        }

        using (stats)
        {
            PictureStore.Current.IsImmediate = true;
            stats.Play(sample.After);
            Save(file);
            stats.Clear();
            stats.Play(WatchedFor);
            return (opening, stats.MedianFrame);
        }
    }

    private static double Open(Sample sample, Game game, out Stats stats)
    {
        // Nobody has seen its pictures yet. As in the window, they come when they are ready; the picture that is saved has all of them.
        PictureStore.Current.Dispose();
        PictureStore.Current = new PictureStore();
        var opening = game.ShowOnly(sample);
        stats = new Stats(game);
        return opening + stats.Frame();
    }
}
