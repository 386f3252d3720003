namespace OrrisKit;

/// <summary>Asks for one configuration, unless the copy with this hash is still the newest.</summary>
public sealed class JsonConfigDownloadRequest(string configName, string md5) : OrriskitApiRequest
{
    public override string Path() => base.Path() + "/jsonConfigs/get";

    public override Dictionary<string, string> GetParams() => new() { ["configName"] = configName, ["md5"] = md5 };
}

/// <summary>The same for several at once; names and hashes stand in the same order.</summary>
public sealed class JsonConfigsDownloadRequest(IEnumerable<string> configNames, IEnumerable<string> md5s) : OrriskitApiRequest
{
    private readonly List<string> _configNames = [.. configNames];
    private readonly List<string> _md5s = [.. md5s];

    public override string Path() => base.Path() + "/getMultiple";

    public override HttpSendMethodType GetMethodType() => HttpSendMethodType.Post;

    public override Dictionary<string, IReadOnlyList<object>> GetParamsList() => new() { ["config_names"] = _configNames, ["md5s"] = _md5s };
}
