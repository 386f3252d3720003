using Engine;

namespace Tarvello.Play;

/// <summary>Pictures of the game as the window would show it.</summary>
internal static class Shots
{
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

    /// <summary>Opens every registered screen in turn and saves it under its name.</summary>
    public static string SaveAll(string folder, Game game)
    {
        foreach (var sample in Samples.All)
        {
            game.ShowOnly(sample);
            for (var passed = 0.0; passed < sample.After; passed += Game.FrameSeconds)
                game.Frame();
            Save(Path.Combine(folder, sample.Name.Replace(' ', '-') + ".png"));
        }

        return $"{Samples.All.Count} screens in {Path.GetFullPath(folder)}";
    }
}
