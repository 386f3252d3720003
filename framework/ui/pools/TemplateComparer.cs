using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace OrrisKit;

/// <summary>
/// Templates that build the same. A lambda that uses local variables is a new object each time it is reached, so two of them
/// are held to be one template when they come from the same place in the code and caught the same values.
/// </summary>
internal sealed class TemplateComparer : IEqualityComparer<Template>
{
    public static readonly TemplateComparer Instance = new();

    public bool Equals(Template? a, Template? b) => a == b || (a != null && b != null && a.Method == b.Method && HaveCaughtTheSame(a.Target, b.Target));

    public int GetHashCode(Template template) => template.Method.GetHashCode();

    private static bool HaveCaughtTheSame(object? a, object? b)
    {
        if (Equals(a, b))
            return true;
        if (a == null || b == null || a.GetType() != b.GetType() || !a.GetType().IsDefined(typeof(CompilerGeneratedAttribute)))
            return false;
        foreach (var caught in a.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (!HaveCaughtTheSame(caught.GetValue(a), caught.GetValue(b)))
                return false;
        }

        return true;
    }
}
