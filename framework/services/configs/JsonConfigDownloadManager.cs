using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>Base of whoever lives by one downloaded configuration, such as the news. It asks when it is first needed.</summary>
public abstract class JsonConfigDownloadManager<T> : IDisposable
    where T : class
{
    private T? _config;
    private Routine? _routineDownloader;

    ~JsonConfigDownloadManager() => Dispose(false);

    public bool IsDisposed { get; private set; }

    public bool IsConfigLoaded => _config != null;

    public T? Config => _config;

    public virtual void Dispose()
    {
        IsDisposed = true;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    public abstract string GetJsonConfigName();

    /// <summary>The derived manager takes a configuration over.</summary>
    public abstract void OnDataRefreshed(T? config);

    public virtual void GetConfig(bool blockInput, Action? done) => JsonConfigs.GetConfig<T>(GetJsonConfigName(), config => End(config, blockInput, done));

    /// <summary>None when it can't be had, also after the manager has ended.</summary>
    public async Task<T?> GetConfigAsync(bool forceDownload = false, bool blockInput = false)
    {
        if (_config != null || IsDisposed)
            return _config;
        var end = new TaskCompletionSource();
        CheckDependencies(() => end.TrySetResult(), forceDownload, blockInput);
        await end.Task;
        return _config;
    }

    /// <summary>Calls back once a configuration is there, or can't be had. A manager that has ended calls nobody.</summary>
    public void CheckDependencies(Action? done, bool forceDownloadConfig = false, bool showBlockInput = false)
    {
        if (IsDisposed)
        {
            Log.Error("JsonConfigManager: Checked dependencies on disposed json config manager: " + GetJsonConfigName());
            return;
        }

        if (GetLocalConfig() is { } local)
        {
            _config = local;
            OnDataRefreshed(local);
        }
        else if (_config == null || forceDownloadConfig)
        {
            _routineDownloader?.Stop();
            _routineDownloader = RoutineInvoker.Run(DownloadConfig(done, showBlockInput));
            return;
        }

        done?.Invoke();
    }

    /// <param name="done">Hears whether there is a configuration.</param>
    public void CheckDependencies(Action<bool> done, bool forceDownloadConfig = false, bool showBlockInput = false) =>
        CheckDependencies(() => done(IsConfigLoaded), forceDownloadConfig, showBlockInput);

    public void CheckDependencies(bool forceDownloadConfig = false, bool showBlockInput = false) =>
        CheckDependencies((Action?)null, forceDownloadConfig, showBlockInput);

    public void CheckDependencies(Action<T?> done, bool forceDownloadConfig = false, bool showBlockInput = false) =>
        CheckDependencies(() => done(_config), forceDownloadConfig, showBlockInput);

    public void RefreshContents()
    {
        if (!IsDisposed)
            OnDataRefreshed(_config);
    }

    /// <summary>For a manager that brings its own configuration.</summary>
    public virtual T? GetLocalConfig() => null;

    public IEnumerator DownloadConfig(Action? done, bool showBlockInput)
    {
        if (IsDisposed)
        {
            Log.Error("Downloading Config on disposed json config manager: " + GetJsonConfigName());
            done?.Invoke();
            yield break;
        }

        if (showBlockInput)
            GameMaster.OrriskitInstance?.BlockInput()();
        GetConfig(showBlockInput, done);
    }

    /// <summary>Gives the taps back in any case; who has ended meanwhile takes nothing new.</summary>
    public void OnConfigDownloaded(T? configs, bool showBlockInput)
    {
        if (showBlockInput)
            GameMaster.OrriskitInstance?.UnblockInput()(false);
        if (configs == null)
        {
            Log.Exception("Couldn't download config.", forceSend: true);
            return;
        }

        if (IsDisposed)
            return;
        _config = configs;
        OnDataRefreshed(configs);
    }

    protected virtual void ReleaseUnmanagedResources()
    {
    }

    protected virtual void Dispose(bool disposing) => ReleaseUnmanagedResources();

    protected void Forget() => _config = null;

    /// <summary>A manager that fails over its configuration must not keep those who wait for it.</summary>
    protected void End(T? config, bool blockInput, Action? done)
    {
        try
        {
            OnConfigDownloaded(config, blockInput);
        }
        finally
        {
            done?.Invoke();
        }
    }
}

/// <summary>The same for a configuration that is a data asset: the old one is gone while the new one loads.</summary>
public abstract class ScriptableObjectJsonDownloadManager<T> : JsonConfigDownloadManager<T>
    where T : class, new()
{
    public override void GetConfig(bool blockInput, Action? done)
    {
        (Config as IDisposable)?.Dispose();
        Forget();
        JsonConfigs.GetScriptableObjectConfig<T>(GetJsonConfigName(), config => End(config, blockInput, done));
    }
}
