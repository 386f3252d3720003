namespace Tarvello.Server;

/// <summary>One room of the server: its tables and its calls. <see cref="Features"/> lists them all.</summary>
internal interface IFeature
{
    /// <summary>
    /// Tables that hold something of a player refer to him with "references users on delete cascade":
    /// then a deleted account leaves nothing behind.
    /// </summary>
    IEnumerable<SchemaStep> Schema => [];

    void Map(Api api);
}
