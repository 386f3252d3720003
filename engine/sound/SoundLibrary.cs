namespace Engine;

/// <summary>The sounds of content/sounds.json by name, made on a worker: the short ones at the start, a soundtrack when it is first heard.</summary>
internal sealed class SoundLibrary
{
    private readonly Lock _gate = new();
    private readonly string _file;
    private readonly Dictionary<string, SoundRecipe[]> _recipes;
    private readonly Dictionary<string, Task<SoundClip>> _clips = [];

    public SoundLibrary(string file)
    {
        _file = file;
        _recipes = SoundRecipes.ReadAll(file);
    }

    public IReadOnlyCollection<string> Names => _recipes.Keys;

    /// <summary>It is a soundtrack, or another sound without an end.</summary>
    public bool Loops(string name) => _recipes[name].Any(static recipe => recipe.Loop > 0);

    public Task PrepareShortSounds() => Task.Factory.StartNew(() =>
    {
        foreach (var name in _recipes.Keys)
        {
            if (!Loops(name))
                Get(name).Wait();
        }

        TidyUp();
    }, TaskCreationOptions.LongRunning);

    /// <summary>A sound that is missing is silent; its name is logged once.</summary>
    public Task<SoundClip> Get(string name)
    {
        lock (_gate)
        {
            if (_clips.TryGetValue(name, out var clip))
                return clip;
            if (_recipes.TryGetValue(name, out var recipe))
                return _clips[name] = Task.Factory.StartNew(() => Make(recipe), TaskCreationOptions.LongRunning);
            EngineLog.Error($"{_file} has no sound \"{name}\": add it there, or correct the name");
            return _clips[name] = Task.FromResult(new SoundClip([new PlainTrack([0, 0], SoundTrack.FullRate)]));
        }
    }

    private static SoundClip Make(SoundRecipe[] recipe)
    {
        var clip = Synthesizer.Render(recipe);
        if (recipe.Any(r => r.Loop > 0))
            TidyUp();
        return clip;
    }

    /// <summary>Making sounds leaves far more memory behind than they need, and an idle game may not collect it for hours.</summary>
    private static void TidyUp() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
}
