namespace Tarvello;

/// <summary>What the world's cameras draw while a screen is open.</summary>
public enum CameraCullingMode
{
    Nothing = 0,
    Normal = 1,
}
