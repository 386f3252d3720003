namespace Tarvello;

/// <summary>Draws the soul stone off the screen for whoever shows it.</summary>
public sealed class SoulOfTheGodRendererBehaviour : Component;
