namespace Tarvello;

/// <summary>
/// A member of the save that authors write: it begins as the file of that name in content/data, and is replaced whole when the
/// game brings newer content.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
internal sealed class AuthoredAttribute(string file) : Attribute
{
    public string File { get; } = file;
}
