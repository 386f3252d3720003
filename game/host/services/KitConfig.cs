namespace Tarvello;

/// <summary>The kit's own calls go to the server that the game plays on.</summary>
internal sealed class KitConfig : OrriskitConfig
{
    public override string FunctionsURL => BackendAddresses.Server.AbsoluteUri.TrimEnd('/');

    public override string FunctionsURLDev => FunctionsURL;
}
