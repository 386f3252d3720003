/*
 * Plays the mine in a game process on a prepared folder, and holds stamina and elements as shown
 * before a kill against those shown after it. Enter goes from the menu to the mine and runs again
 * after the kill, so both readings come from the same screen. Stamina gives the number by which
 * the digging is measured.
 */
using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>A player finds the mine, digs and is killed: all by tapping what he sees.</summary>
public sealed class MinerTests
{
    private const int Columns = 5;
    private const int Rows = 6;

    [Fact]
    public void WhatWasDugIsStillThereAfterAKill()
    {
        using var folder = new TemporaryFolder();
        GrownUp.MoveInto(folder.Path, static player => (player["IsTutorialFinished"], player["Experience"]) = (true, 40_000));
        using var game = new GameProcess(new Arguments { Data = folder.Path });
        // He is asked for his name, once a day until he has one.
        game.Do("until Nickname/Window/Header/Close");
        game.Do("tap Nickname/Window/Header/Close");
        Enter(game);
        var dug = 0;
        // A tap that costs no stamina adds nothing to dug, and the loop goes on to the next cell.
        // Counting is by rows from one: cell 7 is Cell-2-3.
        for (var cell = 0; cell < Columns * Rows && dug < 12; cell++)
        {
            var before = Stamina(game);
            game.Do($"tap Cell-{(cell / Columns) + 1}-{(cell % Columns) + 1}");
            game.Do("wait 1.2");
            dug += before - Stamina(game);
        }

        var (stamina, elements) = (Stamina(game), game.Do("text Header/Element/Amount"));
        Assert.Equal((12, 18), (dug, stamina));
        game.Do("kill");
        Enter(game);
        Assert.Equal((stamina, elements), (Stamina(game), game.Do("text Header/Element/Amount")));
    }

    private static void Enter(GameProcess game)
    {
        foreach (var place in new[] { "More", "Heaven", "\"Hell Mine/Thing\"" })
        {
            game.Do($"until {place}");
            game.Do($"tap {place}");
            game.Do("wait 2");
        }

        game.Do("until Foot/Stamina");
    }

    /// <summary>
    /// Of a text such as "18/30" only the part before the slash is read.
    /// </summary>
    private static int Stamina(GameProcess game) => int.Parse(game.Do("text Foot/Stamina/Bar").Split('/')[0], null);
}
