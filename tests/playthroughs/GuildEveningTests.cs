using Tarvello.Play;

namespace Tarvello.Playthroughs;

/// <summary>Six games on one server, all played by taps: a guild is founded, fills, cooks, buys and loses members, while games and server are killed.</summary>
public sealed class GuildEveningTests
{
    /// <summary>Fifty of them are worth 500 points: more than the first reward of a party asks for.</summary>
    private const int Feast = 60;

    private const string Points = "Pot/Points";
    private static readonly string[] Names = ["Ada", "Ben", "Cleo", "Dora", "Emil", "Fay"];

    [Fact]
    public void AllAgreeOnWhatHappened()
    {
        using var town = new Town(Names, new() { [Feast] = 50, [47] = 60 });
        town.Together(Names, name => Visit(name, "Guild/Thing", "Foot/Found/Button"));
        town.Play("Ada", "tap Foot/Found/Button", "until Paper/Found/Button", "type Paper/Name/Text Night Owls", "type Paper/Tag/Text OWL",
            "type Paper/Description/Text Awake when the others are", "tap Paper/Found/Button", "until Ways/Donate/Button");

        // All come at once, and each gives something.
        var others = Names[1..];
        town.Together(others, name => town.Play(name, "type Content/Name/Text Owls", "tap Search/Button", "tap Join/Button", "tap Ways/Donate/Button", "wait 1"));
        foreach (var name in Names)
            town.Until(name, "Numbers/Experience", "5000/22000");

        town.Play("Ada", "tap \"Leader's Doors/Officers\"", "tap Rows/Ben/Card/Ways/Appoint/Button", "wait 1", "key Escape", "tap \"Leader's Doors/Skills\"",
            "tap EnergyIncome/Grow/Button", "tap Question/Yes");
        town.Until("Ada", "Sign/Points", "0");
        town.Play("Ben", "until \"Officer's Doors/Applications\"");

        // An officer lights the fire. One game ends while its gift is on the way, and then the server.
        town.Together(Names, town.GoHome);
        town.Play("Ben", "tap \"Guild Party/Party\"", "tap Question/Yes", "wait 1");
        Cook("Ben");
        town.Until("Ben", Points, "500");
        Cook("Cleo");
        town.Players["Cleo"].Kill();
        town.RestartServer();
        Cook("Dora");
        foreach (var name in Names)
        {
            OpenParty(name);
            town.Until(name, Points, "1500");
        }

        // After its end the reward still waits, once: also for one who doesn't see the answer any more.
        town.RestartServer(3700);
        foreach (var name in new[] { "Ben", "Cleo" })
        {
            town.Players[name].Do("kill 3700");
            OpenParty(name);
            town.Until(name, Points, "1500");
            town.Play(name, "tap Party/Rewards", "tap Milestone/Layer/Claim/Button");
        }

        town.Players["Cleo"].Do("kill");
        town.Play("Ben", "wait 3", "key Escape", "wait 1");
        OpenParty("Cleo");
        town.Until("Cleo", Points, "1500");
        town.Play("Cleo", "tap Party/Rewards");
        town.Until("Cleo", "Milestone/Eaten", "150");

        // The next noon the pot is washed. Emil is put out, and Fay goes.
        town.RestartServer(86400);
        town.Together(Names, name =>
        {
            town.Players[name].Do("kill 86400");
            Visit(name, "Guild/Thing", "Doors/Members");
        });
        Visit("Ben", "Guild Party/Thing", "Question/No");
        town.Play("Ben", "tap Question/No");
        town.Play("Ada", "tap Doors/Members", "tap Rows/Emil/Card/Ways/Kick/Button", "tap Question/Yes", "wait 1", "key Escape");
        town.Play("Fay", "tap Doors/Leave", "tap Question/Yes", "wait 1");
        town.Play("Dora", "tap Doors/Shop", "tap Board/Gems/Buy/Button");
        town.Until("Dora", "Board/Gems/Limit/Text", "Limit 1/3");
        town.Until("Emil", "Gate/Join/Button/Text", "JOIN");
        foreach (var name in new[] { "Ada", "Ben", "Cleo", "Dora" })
        {
            Visit(name, "Guild/Thing", "Doors/Members");
            town.Until(name, "Numbers/Experience", "5000/22000");
            town.Play(name, "tap Doors/Members", "until Rows/Dora");
            BusyMachine.Until(() => !town.Play(name, "wait 0.2", "see Rows").Contains("Emil", StringComparison.Ordinal), () => $"{name} still sees Emil.");
        }

        void OpenParty(string name) => Visit(name, "Guild Party/Thing", "Party/Rewards");

        void Visit(string name, string place, string arrived)
        {
            for (var tries = 1; !Arrives(); tries++)
                Assert.True(tries < 20, $"{name} never gets to {arrived}.");

            // What the server tells comes in real time, later on a busy machine. Until then a tap may lead elsewhere, such as to the question
            // whether to light a fire that burns already: then he goes home and begins again.
            bool Arrives()
            {
                town.GoHome(name);
                town.Play(name, "tap Menu/More", "tap \"More Panel/Heaven\"", "wait 2", $"tap \"{place}\"");
                for (var looks = 0; looks < 20; looks++)
                {
                    if (town.Sees(name, arrived))
                        return true;
                    Thread.Sleep(100);
                }

                return false;
            }
        }

        void Cook(string name)
        {
            OpenParty(name);
            town.Play(name, "tap \"Sheet/Items/Star cookies\"", "drag Choose/Amount 400 0", "tap Throw/Button", "tap Question/Yes");
        }
    }
}
