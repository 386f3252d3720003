using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>What the game reads before it shows anything, each on a thread of its own: begun before the window opens, taken where it is first needed.</summary>
internal sealed class StartFiles
{
    private static StartFiles? _begun;

    private StartFiles()
    {
        // These are kept by those who serve them; here they are only opened.
        Task.Run(static () => FontStore.Current);
        Task.Run(static () => PictureStore.Current);
        Task.Run(static () => SoundSystem.Current);
    }

    public Task<TranslationsConfig> Texts { get; } = Task.Run(static () => TranslationsConfig.Load());

    public Task<ScriptableObjectConfigsManager> Configs { get; } = ReadConfigs();

    /// <summary>The game loads nothing before they are there, also when it plays on a clock of its own.</summary>
    private static Task<ScriptableObjectConfigsManager> ReadConfigs()
    {
        var work = OutsideWork.Begin();
        return Task.Run(() =>
        {
            using (work)
                return ScriptableObjectConfigsManager.FromContent();
        });
    }

    public static void Begin() => _begun ??= new StartFiles();

    /// <summary>Each game reads them anew.</summary>
    public static StartFiles Take()
    {
        Begin();
        var files = _begun!;
        _begun = null;
        return files;
    }
}
