namespace Engine;

public enum SoundGroup
{
    Effects,
    Music,
}

/// <summary>How loud each group is in one situation of the game.</summary>
public sealed record SoundSnapshot(string Name, float Music = 1, float Effects = 1);
