using System.Reflection;

namespace Tarvello;

/// <summary>A registered screen with sample data.</summary>
internal sealed record Sample(string Name, double After, string[] Reports, Template Create)
{
    /// <summary>Shows it alone, in a game that was just begun.</summary>
    public void Show()
    {
        TextIcons.Install();
        Scenes.Keep(Create());
    }

    /// <summary>Whether what the log says while it is shown is a fault of it.</summary>
    public bool IsFault(LogLevel level, string text) => level == LogLevel.Error && !Reports.Any(text.Contains);
}

/// <summary>All methods that are marked as samples, in the game and in what it stands on.</summary>
internal static class Samples
{
    public static IReadOnlyList<Sample> All { get; } =
    [
        .. new[] { typeof(Look).Assembly, typeof(OrrisKit.GameMaster).Assembly, typeof(SceneObject).Assembly }
            .SelectMany(static assembly => assembly.GetTypes())
            .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Select(static method => (Method: method, Mark: method.GetCustomAttribute<SampleAttribute>()))
            .Where(static found => found.Mark != null)
            .Select(static found => new Sample(found.Mark!.Name, found.Mark.After, found.Mark.Reports, found.Method.CreateDelegate<Template>()))
            .OrderBy(static sample => sample.Name, StringComparer.Ordinal),
    ];
}
