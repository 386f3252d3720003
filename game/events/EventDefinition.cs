namespace Tarvello;

/// <summary>The parts that an event's screen is made of. Its authors name them, see <see cref="EventParts"/>.</summary>
public sealed record EventDefinition(int EventId, Template? TopBar, Template? Content)
{
    private const string Path = "templates/newEvents/";

    /// <summary>Answers the framework's loader.</summary>
    internal static EventDefinition? Find(string path) =>
        path.StartsWith(Path, StringComparison.Ordinal) && int.TryParse(path.AsSpan(Path.Length), out var id)
        && GameMaster.ScriptableObjectConfigsManager.EventsConfig.GetEventById(id, false) is { } config
            ? new EventDefinition(id, EventParts.Get(config.TopBar), EventParts.Get(config.Content))
            : null;
}
