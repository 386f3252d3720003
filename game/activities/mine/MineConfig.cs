/// <summary>How one kind of mine looks.</summary>
public sealed class MineConfig;
