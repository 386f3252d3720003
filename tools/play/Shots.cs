using Engine;

namespace Tarvello.Play;

/// <summary>Pictures of the game as the window would show it.</summary>
internal static class Shots
{
    public static void Save(string file)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        SceneRenderer.SaveShot(file);
    }

    /// <summary>Opens every registered screen in turn and saves it under its name.</summary>
    public static string SaveAll(string folder, Game game)
    {
        foreach (var sample in Samples.All)
        {
            // The game that runs here would lie over the sample.
            var running = Scenes.Root.Children.Where(static scene => scene.IsActiveSelf && scene.GetInChildren<Graphic>().Any()).ToList();
            running.ForEach(static scene => scene.SetActive(false));
            var screen = Scenes.Keep(sample.Create());
            for (var passed = 0.0; passed < sample.After; passed += Game.FrameSeconds)
                game.Frame();
            Save(Path.Combine(folder, sample.Name.Replace(' ', '-') + ".png"));
            screen.Destroy();
            running.ForEach(static scene => scene.SetActive(true));
            game.Frame();
        }

        return $"{Samples.All.Count} screens in {Path.GetFullPath(folder)}";
    }
}
