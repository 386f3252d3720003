using System.Numerics;
using System.Text.RegularExpressions;
using OrrisKit.PopupSystem;

namespace Tarvello.Tests;

/// <summary>The whole interface over a small model: every screen and part, without start-up and server. It is played by the names that players see.</summary>
internal sealed class MainScreen : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    public MainScreen(IEnumerable<ItemModel>? items = null)
    {
        Model = new ModelGame(items);
        Screen.SetPixels(720, 1280);
        Scenes.Keep(new SceneObject("Texts", new Translations { _config = TranslationsConfig.Load() }));
        var screens = new SceneObject("Screens").Fill();
        Scenes.Keep(new SceneObject("Interface", new CanvasGroup(), new RootCanvasBehaviour()) { ClickableAreaBehaviour.Create(), screens }.Fill());
        Screens.MakeAll(screens);
        GameManager.Player.Timestamp = Timer.Timestamp();
        GameManager.EnableUpdate();
        Wait(0.3);
        Model.Log.Clear();
    }

    public ModelGame Model { get; }

    public void Wait(double seconds)
    {
        for (var frames = Math.Ceiling(seconds / FrameSeconds); frames > 0; frames--)
        {
            Model.Clock.Advance(FrameSeconds);
            Runtime.Step(FrameSeconds);
        }
    }

    public void Show(PopAbleType type, object? parameter = null)
    {
        GameMaster.PopupManager.Show(type, parameter);
        Wait(0.5);
    }

    public SceneObject Find(string name) => Scenes.Root.Find(name) ?? throw new ArgumentException($"There is no '{name}'.");

    public bool IsShown(string name) => Scenes.Root.Find(name) is { IsActive: true };

    /// <summary>Without the markup that only changes how it looks; inline pictures stay.</summary>
    public string Text(string name)
    {
        var label = Find(name).GetInChildren<Label>().First();
        return label.Style.HasMarkup ? Regex.Replace(label.Text, "</?(size|color)[^>]*>", "") : label.Text;
    }

    /// <summary>A real tap on the middle of an object, or higher up: what covers it gets it.</summary>
    public void Tap(string name, double wait = 0.3, float higher = 0)
    {
        Input.ReportPointer(Find(name).Box.WorldCenter + new Vector2(0, higher));
        Input.ReportButton(true);
        Input.ReportButton(false);
        Wait(wait);
    }

    public void Dispose() => Model.Dispose();
}
