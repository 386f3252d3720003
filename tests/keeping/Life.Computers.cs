using Engine;
using Newtonsoft.Json.Linq;
using Tarvello.Play;
using Tarvello.Server;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>His computers, what lies on their disks, and what the server keeps for them.</summary>
internal sealed partial class Life
{
    private const string Kept = "new_player_game_save_";

    /// <summary>How a save may come to grief, on a disk or by a fault of another version.</summary>
    private static readonly (string Name, Func<string, string> Break)[] Faults =
    [
        ("cut off", static save => save[..^100]),
        ("a loot that is nothing", Changed(static save => save["Loots"] = new JArray(JValue.CreateNull()))),
        ("Jules that are no number", Changed(static save => save["Player"]!["IterationData"]!["JulesNew"] = "NaN")),
        ("a boost that is nothing", Changed(static save => save["Player"]!["RunningBoosts"] = new JObject { ["Basic"] = new JArray(JValue.CreateNull()) })),
        ("items that are a word", Changed(static save => save["Player"]!["SaveAbleInventory"] = "none")),
        ("no player", Changed(static save => save["Player"] = null)),
    ];

    /// <summary>What the server may hold, and who brought it there.</summary>
    private (Moment[] Moments, Device From)? _cloud;

    /// <summary>What the game may go on from instead of its own.</summary>
    private Moment[]? _takenOver;

    private static Func<string, string> Changed(Action<JObject> change) => text =>
    {
        var save = JObject.Parse(text);
        change(save);
        return save.ToString(Newtonsoft.Json.Formatting.None);
    };

    private void Upload()
    {
        Tap("Panel/Settings");
        Wait(0.6);
        if (Sight.Find("Cloud/Save") is not { } save)
            return;
        var noted = Ledger.Note();
        var number = GameManager.Player.SaveNumber;
        try
        {
            if (Tap(save))
                Wait(0.5);
            if (Sight.Find("Question/Yes") is { } load)
            {
                // The other computer has come further, or this one before it crashed. He may go on from there.
                _takenOver = [.. _cloud?.Moments ?? [], Ledger.Last];
                if (_chance.Next(2) == 0 && Tap(load))
                    Wait(1);
                _takenOver = null;
                return;
            }

            var promises = new[] { "SUCCESFUL_SAVE_TO_CLOUD", "SAVED_ON_THIS_COMPUTER" }.Select(static tag => GameManager.Language.Get(tag));
            var isSaid = Sight.VisibleIn(Scenes.Root).Select(Sight.OwnText).Intersect(promises).Any();
            if (isSaid && _line.Server.Database.Read(static store => store.Value<long>("select number from saves where user = $1", Id)) <= number)
                throw new Difference("He was told that his game is safe, and the server does not have it.");
            if (isSaid)
                _cloud = ([.. noted], _device);
            else
                MayBeHeld(noted);
        }
        catch (Crash)
        {
            MayBeHeld(noted);
            throw;
        }
    }

    /// <summary>These were on their way to the server. Which of them it keeps, and whether any, nobody knows.</summary>
    private void MayBeHeld(IEnumerable<Moment> moments) => _cloud = ([.. _cloud?.Moments ?? [], .. moments], _device);

    /// <summary>A computer on which he never played gives him what the server holds; else the one that was played longer decides.</summary>
    private void ChangeDevice()
    {
        if (_cloud is not var (held, from))
            return;
        End(_chance.Next(2) == 0);
        if (_devices.Count == 1)
        {
            _devices.Add(new Device());
            _devices[1].Prepare(_chance, 0, _now);
            _devices[1].TakeIdentity(_device, _line.Address);
            _devices[1].Possible = [];
        }

        _device = _devices[_device == _devices[0] ? 1 : 0];
        if (from != _device)
            _device.Possible = [.. held, .. _device.Possible];
        _now += _chance.Next(3000);
        Start();
    }

    private void PlayOlderGame()
    {
        Restart(isKilled: false, static device => device.Change(Changed(static save =>
        {
            save["Version"] = 1000;
            save["Mine"] = new JObject { ["Floor"] = 3 };
            save["Player"]!["Wings"] = 7;
        })));
        _device.IsNewerSaveKept = true;
        CheckWhatIsKept();
    }

    private void FindSaveBroken()
    {
        // A game that was never saved has nothing to fall back on.
        if (_device.Get("gs_player_save") == null)
            return;
        var (name, fault) = Faults[_chance.Next(Faults.Length)];
        Diary.Add("  " + name);
        Restart(_chance.Next(2) == 0, device =>
        {
            device.Change(fault);
            device.BrokenSaves++;
        });
    }

    private void FindIdentityBroken()
    {
        var id = Id;
        Restart(_chance.Next(2) == 0, static device => device.BreakIdentity());
        if (Id != id)
            throw new Difference("A broken file has cost him his account.");
    }

    private void CheckWhatIsKept()
    {
        if (_device.IsNewerSaveKept && _device.Get(Kept + "before_older_game")?.Contains("Wings", StringComparison.Ordinal) != true)
            throw new Difference("An older game has stripped the save of a newer one, and nobody kept it.");
        if (_device.BrokenSaves > 0 && _device.Get(Kept + "unreadable_" + _device.BrokenSaves) == null)
            throw new Difference("The broken save was not kept.");
    }
}
