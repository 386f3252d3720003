namespace OrrisKit;

/// <summary>The framework's settings, which the game returns from <see cref="GameMaster.GetOrriskitConfig"/>.</summary>
public class OrriskitConfig : RemoteScriptableObject
{
    public virtual string FunctionsURLDev { get; set; } = "";

    public virtual string FunctionsURL { get; set; } = "";

    public bool FunctionsUseLocalHostInEditor { get; set; }

    public string FunctionsLocalhost { get; set; } = "";

    /// <summary>Hosts whose pages may be told who the player is, such as "pages.example".</summary>
    public IReadOnlyList<string> OwnWebHosts { get; set; } = [];

    public PoolConfigs? PoolConfigs { get; set; }
}
