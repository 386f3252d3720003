using TarvelLogic;
using Tarvello;

/// <summary>
/// An event as its authors made it: the file event.json in a folder of its own below content/data/events. Nothing else has to be
/// told of a new one.
/// </summary>
public sealed class EventConfig
{
    public string TitleTag { get; set; } = "";
    public string TitleTagArgument { get; set; } = "";

    /// <summary>Its poster.</summary>
    public string EventImageSprite { get; set; } = "";

    public string ColorOnCalendar { get; set; } = "#FFFFFF";
    public string InformationTag { get; set; } = "";

    /// <summary>A painting of what the text says.</summary>
    public string InformationSprite { get; set; } = "";

    /// <summary>What its host says.</summary>
    public string CloudTag { get; set; } = "";

    /// <summary>What stands about in the world for it.</summary>
    public int IdOfWorldCollectableTemplate { get; set; }

    /// <summary>Names of the parts that its screen is made of.</summary>
    public string TopBar { get; set; } = "";
    public string Content { get; set; } = "";

    public EventPlanModel Plan { get; set; } = new();

    public EventBackendConfig? Config { get; set; }

    /// <summary>All of them, by their ids.</summary>
    public static List<EventConfig> ReadAll(SharedContent content) =>
        [.. content.Folders("events").Select(folder => content.Record<EventConfig>($"events/{folder}/event")).OrderBy(static config => config.Config?.EventId)];
}

/// <summary>When an event runs: for some whole days out of each cycle, for ever. The first cycle began on Monday, 5 January 1970.</summary>
public sealed class EventPlanModel
{
    /// <summary>Length of the cycle in days.</summary>
    public int Every { get; set; }

    /// <summary>Its first day in the cycle, from 0.</summary>
    public int From { get; set; }

    public int Days { get; set; }
}
