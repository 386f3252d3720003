/// <summary>The flyer's own little world.</summary>
public sealed class FlappyManager : Component;
