using System.Globalization;
using Engine;
using Newtonsoft.Json.Linq;
using Tarvello.Play;
using Tarvello.Server.Tests;

namespace Tarvello.Playthroughs;

/// <summary>One server, and games on it in processes of their own. All of them, and the server, can be killed and come back later.</summary>
internal sealed class Town : IDisposable
{
    private static readonly DateTime Start = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly ServerProcess _server;
    private readonly List<TemporaryFolder> _folders = [];
    private double _secondsLater;

    /// <summary>Its players have a name, have heard the story, and stand in the world.</summary>
    /// <param name="items">What each of them owns: item id to amount.</param>
    public Town(string[] names, Dictionary<int, int> items)
    {
        _server = ServerProcess.StartAsync(Now).GetAwaiter().GetResult();
        Players = names.ToDictionary(static name => name, name =>
        {
            var folder = new TemporaryFolder();
            _folders.Add(folder);
            GrownUp.MoveInto(folder.Path, player =>
            {
                (player["IsTutorialFinished"], player["Experience"], player["Premium"]) = (true, 260_000, 1000);
                player["IterationData"]!["WattsNew"] = 5_000_000;
                player["SaveAbleInventory"] = new JObject { ["ItemIdToAmount"] = JObject.FromObject(items) };
            });
            return new GameProcess(new Arguments { Data = folder.Path, Server = _server.Address.AbsoluteUri });
        });
        Together(names, name => Play(name, "until Nickname/Accept", $"type \"Nickname/Name/Text\" {name}", "tap Nickname/Accept", "wait 2"));
    }

    public Dictionary<string, GameProcess> Players { get; }

    private string Now => Start.AddSeconds(_secondsLater).ToString("s", CultureInfo.InvariantCulture) + "Z";

    public void Together(IEnumerable<string> names, Action<string> what) =>
        Task.WaitAll([.. names.Select(name => Task.Factory.StartNew(() => what(name), TaskCreationOptions.LongRunning))]);

    /// <summary>The last answer. Nobody taps before a thing can be seen, and who was given something looks at it first.</summary>
    public string Play(string name, params ReadOnlySpan<string> lines)
    {
        var (game, answer) = (Players[name], "");
        foreach (var line in lines)
        {
            if (line.Split(' ', 2) is ["tap" or "until", var place])
                WaitFor(name, place);
            answer = game.Do(line);
        }

        return answer;
    }

    /// <summary>It may wait for the server or for others, in real time, while a game's minute is over in a blink.</summary>
    private void WaitFor(string name, string place)
    {
        var (game, shown, seconds) = (Players[name], "", 4.0);
        BusyMachine.Until(() =>
        {
            try
            {
                game.Do(string.Create(CultureInfo.InvariantCulture, $"until {place} {seconds}"));
                return true;
            }
            catch (CommandFailed failure)
            {
                Answer(game, failure);
                (shown, seconds) = (failure.Message, 0.2);
                return false;
            }
        }, () => $"{name} waits for {place}. {shown}", static () => Thread.Sleep(20));
    }

    /// <summary>What lies above everything: something that was given, and a log-in that came too late, which waits until somebody tries again.</summary>
    private static void Answer(GameProcess game, CommandFailed failure)
    {
        if (failure.Message.Contains("Reward/Light", StringComparison.Ordinal))
            game.Do("tap Reward/Light/Dusk");
        else if (failure.Message.Contains("\"No connection\"", StringComparison.Ordinal))
            game.Do("tap Question/Yes");
    }

    /// <summary>Back to the world, out of whatever is open.</summary>
    public void GoHome(string name) =>
        BusyMachine.Until(() => Sees(name, "Menu/More"), () => $"{name} finds no way home.", () => Players[name].Do("key Escape"));

    public bool Sees(string name, string place)
    {
        try
        {
            Players[name].Do($"until \"{place}\" 1.2");
            return true;
        }
        catch (CommandFailed failure)
        {
            Answer(Players[name], failure);
            return false;
        }
    }

    /// <summary>What others did comes over the line, in real time.</summary>
    public void Until(string name, string place, string text)
    {
        var shown = "";
        BusyMachine.Until(() =>
        {
            Players[name].Do("wait 0.2");
            try
            {
                shown = Players[name].Do($"text {place}");
            }
            catch (CommandFailed failure)
            {
                shown = failure.Message.Split('\n')[0];
            }

            return shown == text;
        }, () => $"{name} never sees \"{text}\" at {place}, but {shown}");
    }

    /// <summary>A power cut, and so many seconds until it is back. The games stay open, but for those that were killed too.</summary>
    public void RestartServer(double secondsLater = 0)
    {
        _secondsLater += secondsLater;
        _server.RestartAsync(Now, _server.Address.AbsoluteUri).GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        foreach (var game in Players.Values)
            game.Dispose();
        _server.Dispose();
        foreach (var folder in _folders)
            folder.Dispose();
    }
}
