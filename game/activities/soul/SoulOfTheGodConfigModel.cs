/// <summary>Steps and chances of the soul stone, from the server.</summary>
public sealed class SoulOfTheGodConfigModel;
