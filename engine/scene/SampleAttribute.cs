namespace Engine;

/// <summary>
/// Marks a static method without arguments that builds a screen with sample data. The play tool opens each of them and
/// saves its picture (<c>shots</c>), so that nobody changes a screen without looking at it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Seconds that pass before the picture is taken.</summary>
    public double After { get; init; } = 1;

    /// <summary>Parts of the errors that it causes on purpose. Any other is a fault of the screen.</summary>
    public string[] Reports { get; init; } = [];
}
