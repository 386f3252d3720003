/*
 * Digs in the mine against a real server process that is killed and started again during play.
 * Start begins the game and hooks into the answers to blows, so that _told gathers each reward the
 * server has announced; at the end Owned must have grown by just that much. KillableServer keeps
 * its address and its data folder through all its restarts, so that game and server can pick up
 * where they were. The second test covers the way down a ladder while no server answers.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Tarvello.Tests;

/// <summary>Whoever digs owns what he was told that he found, whoever is killed meanwhile: the server, the game, or both.</summary>
public sealed class DiggingTests
{
    private const int Floors = 3;

    private static readonly int[] Elements = [120, 121, 122, 123];

    /// <summary>All that lies in these floors.</summary>
    private static readonly int[] Goods = [.. Elements, 3, 24, 88, 147, 410];

    /// <summary>
    /// By the id of the call, so that a second answer to the same blow is noticed. It belongs to
    /// the test and outlives each restart of the game.
    /// </summary>
    private readonly Dictionary<string, RewardModel> _told = [];

    private static HellMine Mine => GameManager.Backend.HellMine;

    [Fact]
    public void ThreeFloorsBringWhatTheServerSaidThoughItIsKilledAgainAndAgain()
    {
        using var server = new KillableServer();
        // Declared after the server and so disposed before it: the game ends while its server is
        // still there.
        using var game = new PlayedGame { Server = server.Address };
        Start(game);
        var before = Owned();
        GameManager.Player.GetInventory().AddItem(GameManager.Config.MinePotionId, 40, 0);
        GameManager.SaveImmediate();
        var (blows, kills) = (0, 0);
        // Who is lucky finds three ladders at once, and little else.
        while (Mine.Floor <= Floors || kills < 3 || Told().Where(static item => Elements.Contains(item.Key)).Sum(static item => item.Value) <= 5)
        {
            DrinkIfTired(game);
            // A ladder goes first once it is in sight; otherwise it is any open cell that still
            // needs blows.
            var cell = Mine.FieldSlots!.Find(static slot => slot.IsEntrance) ?? Mine.FieldSlots!.Find(static slot => slot is { IsActive: true, NumberOfActionsLeft: > 0 })!;
            Mine.DoActionOnSlot(cell);
            if (++blows % 9 == 0)
            {
                // Now before the call arrives, now after it, now when the answer is on its way.
                game.Wait(kills % 3 / 60.0);
                server.Kill();
                game.Wait(0.5);
                server.Start();
                // The count before the increment decides: at 1, 3, 5 and so on the game dies too,
                // when the server is already back.
                if (kills++ % 2 == 1)
                {
                    game.Kill();
                    // Playing alone would not do: Start also hooks into the answers again, and
                    // without that later rewards would be missing from _told.
                    Start(game);
                }
            }

            game.Until(static () => Mine.IsSlotActionAvaiable, "A blow is never answered.");
            game.Wait(0.1);
        }

        // What was still open is asked for again.
        game.Wait(100);
        var told = Told();
        // Anything outside Goods would escape the comparison below, which looks at those items
        // only.
        Assert.Empty(told.Keys.Except(Goods));
        // With 2 owned before and 3 told, 5 must be there: fewer means that a find was lost, more
        // that one was booked twice.
        Assert.Equal(before.ToDictionary(static item => item.Key, item => item.Value + told.GetValueOrDefault(item.Key)), Owned());
    }

    [Fact]
    public void WhoClimbsDownWhileTheServerIsAwayMayGoOnAndArrivesLater()
    {
        using var server = new KillableServer();
        using var game = new PlayedGame { Server = server.Address };
        Start(game);
        GameManager.Player.GetInventory().AddItem(GameManager.Config.MinePotionId, 5, 0);
        // The ladder has to be uncovered while the server still answers, since each blow waits for
        // its reply.
        while (!Mine.FieldSlots!.Exists(static slot => slot.IsEntrance))
        {
            DrinkIfTired(game);
            Mine.DoActionOnSlot(Mine.FieldSlots.Find(static slot => slot is { IsActive: true, NumberOfActionsLeft: > 0 })!);
            game.Until(static () => Mine.IsSlotActionAvaiable, "A blow is never answered.");
        }

        Screens.Open(PopAbleType.HellMinePopup);
        game.Wait(1);
        server.Kill();
        var popup = GameMaster.PopupManager.GetCurrentPopup<HellMinePopupBehaviour>()!;
        var ladder = popup.SceneObject.GetInChildren<FieldSlotBehaviour>().Single(static cell => cell.Slot is { IsEntrance: true }).SceneObject.Get<Button>()!;
        // The second round shows that a failed attempt leaves the ladder usable.
        for (var i = 0; i < 2; i++)
        {
            ladder.Click();
            Assert.True(Mine.IsGoingDown, "The field is dead.");
            game.Until(static () => !Mine.IsGoingDown, "He waits for ever.");
            Assert.True(AlertManager.IsShowing, "Nobody tells him why he is still up here.");
        }

        server.Start();
        // Nobody clicks again after the server is back, so the arrival must come from an earlier
        // click.
        game.Until(() => popup._floorText.Text == "Floor 2", "The way down is forgotten.", 300);
    }

    /// <summary>
    /// Needs a potion in the inventory, which is why both tests put some there first. It waits for
    /// the answer, so that the next blow finds the stamina restored.
    /// </summary>
    private static void DrinkIfTired(PlayedGame game)
    {
        if (Mine.Stamina > 0)
            return;
        Mine.UsePot();
        game.Until(static () => !Mine.IsUsePotAttemptInProgress, "The potion is never answered.");
    }

    private Dictionary<int, double> Told() =>
        _told.Values.SelectMany(static reward => reward.Items).GroupBy(static item => item.TemplateId).ToDictionary(static items => items.Key, static items => items.Sum(static item => item.Amount));

    private static Dictionary<int, double> Owned() => Goods.ToDictionary(static item => item, static item => GameManager.Items.GetItem(item)!.GetOwnedAmount());

    private void Start(PlayedGame game)
    {
        game.Play();
        OpenCalls.OnAnswer("/users/hellMineAction/", (reply, call) =>
        {
            var result = reply.GetData<FieldSlotPerformedActionResultModel>()!;
            // A blow that found nothing is entered with an empty reward; so its repetition would
            // be noticed too.
            Assert.True(_told.TryAdd(call.Id, result.Reward ?? new RewardModel()), "The same blow is answered twice.");
            Mine.BookDig(result);
        });
        game.Until(static () => GameManager.Backend.IsLoggedIn && Mine.FieldSlots != null, "There is no mine.");
    }

    /// <summary>The server as a process of its own, always at the same address.</summary>
    private sealed class KillableServer : IDisposable
    {
        private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tarvello-mine-");
        private Process? _process;

        public KillableServer()
        {
            // Chosen once and kept for each start, because the game is given this address only at
            // the beginning.
            Address = new Uri($"http://127.0.0.1:{FreePort()}/");
            Start();
        }

        public Uri Address { get; }

        public void Start()
        {
            var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true };
            var program = Path.Combine(AppContext.BaseDirectory, "Tarvello.Server.dll");
            // The same folder each time lets a new process find what the killed one had stored.
            foreach (var argument in new[] { program, "--urls", Address.ToString().TrimEnd('/'), "--data", _folder.FullName, "--time", "2027-03-01T12:00:00Z" })
                start.ArgumentList.Add(argument);
            _process = Process.Start(start)!;
            // Waits until the server writes its first line. If it ends without one, the result is
            // null and the test fails here rather than later in the game.
            Assert.NotNull(_process.StandardOutput.ReadLine());
        }

        /// <summary>Below those that systems give to anybody: while the server is dead, none of the tests beside this one may get its place.</summary>
        private static int FreePort()
        {
            while (true)
            {
                var port = Random.Shared.Next(20_000, 32_000);
                try
                {
                    // Starting a listener is the test: a port in use throws, and the loop draws
                    // another. Leaving the block closes it again, so that the server can have the
                    // port.
                    using var free = new TcpListener(IPAddress.Loopback, port);
                    free.Start();
                    return port;
                }
                catch (SocketException)
                {
                }
            }
        }

        public void Kill()
        {
            _process?.Kill();
            // Only when the process is really gone can the next one take over its port and folder.
            // Without a process all of this does nothing, so Dispose may follow a Kill.
            _process?.WaitForExit();
            _process?.Dispose();
            _process = null;
        }

        public void Dispose()
        {
            Kill();
            _folder.Delete(recursive: true);
        }
    }
}
