namespace Tarvello;

/// <summary>What somebody says to the new world, once for each big bang.</summary>
internal static class FirstWords
{
    private const uint LastOfEach = 10;
    private const uint ThenEvery = 5;

    private static readonly (int Npc, string Line) Ever = (1, "FIRST_WORDS_1");

    private static readonly (int Npc, string Line)[] Again = [(1, "FIRST_WORDS_2"), (2, "FIRST_WORDS_3"), (3, "FIRST_WORDS_4"), (4, "FIRST_WORDS_5"), (5, "FIRST_WORDS_6")];

    /// <param name="bangs">How many there were; whoever has lived through many is greeted more rarely.</param>
    public static void Say(uint bangs)
    {
        if (LineAfter(bangs) is var (npc, line))
            EventManager.OnDialogReceived.Invoke(new SingleDialog { NpcId = npc, DialogTags = [line] });
    }

    public static (int Npc, string Line)? LineAfter(uint bangs) => bangs switch
    {
        1 => Ever,
        <= LastOfEach => Again[(int)(bangs - 2) % Again.Length],
        _ when bangs % ThenEvery == 0 => Again[(int)(bangs / ThenEvery) % Again.Length],
        _ => null,
    };
}
