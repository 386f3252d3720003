namespace Tarvello;

/// <summary>How the soul stone looks at each step.</summary>
public sealed class SoulOfTheGodLocalConfig;
