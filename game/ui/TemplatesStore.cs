namespace Tarvello.Scriptables;

public enum TemplateType
{
    SpinEventFlower = 0,
}

/// <summary>Knows how to make the things that are shown many times over.</summary>
public sealed class TemplatesStore
{
    public TemplateData[] Templates { get; init; } = [];

    /// <summary>None when nobody knows how.</summary>
    public Func<SceneObject>? Get(TemplateType type)
    {
        foreach (var entry in Templates)
        {
            if (entry.TemplateType == type && entry.Template != null)
                return entry.Template;
        }

        Log.Warning($"There is no template of the type {type}");
        return null;
    }

    /// <param name="NumberOfCashedItems">How many are worth making ahead.</param>
    public readonly record struct TemplateData(TemplateType TemplateType, Func<SceneObject>? Template, int NumberOfCashedItems = 0);
}
