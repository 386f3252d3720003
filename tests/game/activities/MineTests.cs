/*
 * Tests the rules of HellMine against SilentServer, which counts the calls it gets and holds back
 * the answer to a blow. Open() installs that server, logs a player in and loads a mine with a
 * single cell; Pass() then moves the clock and the mine on together, second by second. The mine
 * belongs to the static GameManager.Backend, so a ModelGame must exist before Open() or the Mine
 * property is used. Two further tests cover the order of the diggers in the ranking and in the
 * small social window.
 */
namespace Tarvello.Tests;

/// <summary>What the game itself decides about the mine, and what it tells the player.</summary>
public sealed class MineTests
{
    private const int Potion = 119;

    /// <summary>
    /// Type and actions left decide together with IsEntrance. A type 2 cell with 0 left is an empty
    /// stone, but as an entrance it is the open way down and costs no stamina; with 3 left the
    /// entrance must still be dug free, and that does cost stamina.
    /// </summary>
    [Theory]
    [InlineData("ground", 0, 1, false, 5, null, 1)]
    [InlineData("ground without stamina", 0, 1, false, 0, "NOT_ENOUGH_STAMINA", 0)]
    [InlineData("ground that is gone", 0, 0, false, 5, "THIS_FIELD_IS_ALREADY_DUG_UP", 0)]
    [InlineData("an empty stone", 2, 0, false, 5, "THIS_STONE_IS_EMPTY", 0)]
    [InlineData("an entrance that is still covered", 2, 3, true, 0, "NOT_ENOUGH_STAMINA", 0)]
    [InlineData("an uncovered entrance, without stamina", 2, 0, true, 0, null, 0)]
    public void ATapDoesWhatTheCellAllows(string name, int type, int left, bool isEntrance, int stamina, string? alert, int blows)
    {
        using var game = new ModelGame([new() { Id = Potion }]);
        var server = Open(game, stamina, new FieldSlotModel { SlotId = 7, IsActive = true, SlotType = type, NumberOfActionsLeft = left, IsEntrance = isEntrance });
        Mine.DoActionOnSlot(Mine.FieldSlots![0]);
        // A second tap while the first is on its way counts for nothing.
        Mine.DoActionOnSlot(Mine.FieldSlots[0]);
        // Blows are counted exactly, so a second tap that got through would show as 2. For
        // descents it only matters whether one was asked for.
        Assert.True((server.Blows, server.Descents > 0) == (blows, isEntrance && left == 0), name);
        Assert.Equal(alert, game.Alerts.FirstOrDefault());
    }

    [Fact]
    public void WhenNoAnswerComesThePlayerHearsItAndMayGoOn()
    {
        using var game = new ModelGame();
        var server = Open(game, 5, new FieldSlotModel { IsActive = true, NumberOfActionsLeft = 1 });
        Mine.DoActionOnSlot(Mine.FieldSlots![0]);
        // Null stands for an answer that never came. The tap has locked the cells, and this must
        // unlock them again as well as raise the alert.
        server.Answer!(null);
        Assert.Equal((true, "WE_CANT_CONNECT_TO_SERVER"), (Mine.IsSlotActionAvaiable, game.Alerts.Single()));
    }

    [Fact]
    public void StaminaIsCountedOnAndEachMineIsAskedForOnce()
    {
        using var game = new ModelGame();
        // The computer's clock is a day ahead.
        Timer.UpdateServerTimestamp(Timer.Timestamp() - OnceADay.Day);
        // Open() writes server times into the player and the mine, so the clock has to be set back
        // before it. The player starts with 28 of 30 stamina and gains one every 900 seconds.
        var server = Open(game, 28, new FieldSlotModel());
        Assert.True(Mine.IsOpened);
        Pass(game, 899);
        // 899 of 900 seconds are gone, so one is left. Two more make 901 and bring the 29th.
        Assert.Equal((28, 1), (Mine.Stamina, Mine.SecondsLeftToFreeStamina));
        Pass(game, 2);
        Assert.Equal(29, Mine.Stamina);
        Pass(game, 905);
        // After 899 + 2 + 905 = 1806 seconds two have been gained. 30 is the maximum, so both
        // countdowns stand at zero instead of starting anew.
        Assert.Equal((30, 0, 0.0), (Mine.Stamina, Mine.SecondsLeftToFreeStamina, Mine.SecondsForFullStamina));

        var closed = 0;
        EventManager.OnHellMineClosed += () => closed++;
        Pass(game, 3600);
        // 5406 seconds have passed since Open(), 94 short of FinishTs, and the mine has closed
        // once without a call to the server.
        Assert.Equal((false, 1, 0), (Mine.IsOpened, closed, server.Refreshes));
        Pass(game, 3660);
        Pass(game, 60);
        // The finish is long past and the server answered null, yet it was asked once and not
        // again on every update.
        Assert.Equal(1, server.Refreshes);
    }

    [Fact]
    public void FriendsAndGuildMatesAreListedOnceAndTheDeepestFirst()
    {
        using var game = new ModelGame();
        Open(game, 5, new FieldSlotModel());
        GameManager.Backend.LoggedInUser!.Data.GuildId = "guild";
        // "a" is in the guild twice and must be listed once; "b" has no floor yet and is left out.
        // The player's own GuildId has to match the guild's.
        GameManager.Backend.Guilds.MyGuild = new Guild(new GuildModel { GuildId = "guild", Members = [Digger("a", 4), Digger("me", 9), Digger("b", 0), Digger("a", 4), Digger("c", 12)] });
        List<UserScoreModel> ranking = [];
        Mine.GetSortedMiniRanking(users => ranking = users);
        Assert.Equal(["c 12 1", "me 9 2", "a 4 3"], ranking.Select(static user => $"{user.UserId} {user.Score} {user.Rank}"));
    }

    [Fact]
    public void ThePlayerStandsBehindThoseOnHisFloor()
    {
        using var game = new ModelGame();
        var window = new MineMiniSocialWindowBehaviour();
        Scenes.Keep(new SceneObject("Mine") { window.CreateShade(), window.Create() }.Size(720, 1280));
        window.ShowUsers([new SafeUser(Digger("a", 8)), new SafeUser(Digger("b", 9)), new SafeUser(Digger("c", 10))], new SafeUser(Digger("me", 9)), default);
        // This list runs upwards, unlike the ranking. The player and "b" are both on floor 9, and
        // the player comes second.
        Assert.Equal(["a", "b", "me", "c"], window._scroll.Items.Select(static row => ((MineListSlotBehaviour.Config)row).User.UserId));
    }

    private static HellMine Mine => GameManager.Backend.HellMine;

    private static SafeUserModel Digger(string id, int floor) => new() { UserId = id, MineFloor = floor };

    private static SilentServer Open(ModelGame game, int stamina, FieldSlotModel slot)
    {
        var server = new SilentServer();
        GameManager.Backend.HellMineConfig = server.HellMineConfig;
        Mine.InjectBackend(server);
        game.Login(new UserModel { UserId = "me", MineFloor = 9, Stamina = stamina, StaminaIncomeTs = Timer.ServerTimestamp() });
        // The mine finishes 5500 seconds from now; the test with the passing time counts on that
        // number.
        Mine.Refresh(new HellMineModel { FieldSlots = [slot], FinishTs = Timer.ServerTimestamp() + 3600 + 1900 });
        GameManager.EnableUpdate();
        return server;
    }

    private static void Pass(ModelGame game, int seconds)
    {
        // Single seconds, with an update after each, let the mine meet every moment at which
        // something falls due, as one big jump would not.
        for (var second = 0; second < seconds; second++)
        {
            game.Clock.Advance(1);
            Mine.Update();
        }
    }

    /// <summary>Keeps each call until the test answers it.</summary>
    private sealed class SilentServer : IHellMineBackendManager
    {
        public HellMineConfigModel HellMineConfig { get; } = new() { MaximumStamina = 30, SecondsForOneStamina = 900 };

        public int Blows { get; private set; }

        public int Descents { get; private set; }

        public int Refreshes { get; private set; }

        public Action<FieldSlotPerformedActionResultModel?>? Answer { get; private set; }

        /// <summary>
        /// The callback is kept here and nowhere else, so until a test calls Answer the blow counts
        /// as being on its way.
        /// </summary>
        public void PreformActionOnFieldSlot(int slotId, Action<FieldSlotPerformedActionResultModel?> callback) => (Blows, Answer) = (Blows + 1, callback);

        public void GoToNextFloor(int fieldId, Action<bool> callback) => Descents++;

        public void UsePot(Action<bool> callback) => callback(false);

        /// <summary>
        /// Answers null on the spot, so the game has to go on with the config it already has.
        /// </summary>
        public void RefreshConfig(Action<HellMineConfigModel?> callback, bool block)
        {
            Refreshes++;
            callback(null);
        }
    }
}
