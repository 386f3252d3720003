/*
 * Sets up sample scenes of the mine popup, its crafts and its entrance. Nearly all go through
 * Prepare, which starts a sample run and then lays config, user, guild, field and items over it.
 * Prepare also injects MadeUpMine in place of the server, so blows, descents and potions work
 * without a request. MadeUpMine changes the same user and mine objects that the popup reads, and
 * has to book its results itself.
 */
namespace Tarvello;

/// <summary>The mine in all its states. Its field can be dug: what lies in it is made up here.</summary>
internal static class MineSamples
{
    /// <summary>
    /// Thirty signs, read in rows of five as HellMine prints them, which makes six rows: the first
    /// is ".202." and the fifth "6e 05". A sign's position becomes its SlotId, so the way down is
    /// cell 21.
    /// </summary>
    private const string Drawn = ".202.3   00 8 00   46e 05.0700";

    [Sample("mine")]
    public static SceneObject Mine() => Show(MineType.Fire);

    [Sample("mine green")]
    public static SceneObject Green() => Show(MineType.Green);

    [Sample("mine ice")]
    public static SceneObject Ice() => Show(MineType.Ice);

    [Sample("mine yellow")]
    public static SceneObject Yellow() => Show(MineType.Yellow);

    [Sample("mine new")]
    public static SceneObject New() => SampleGame.Show(PopAbleType.HellMinePopup, static () => Prepare(MineType.Ice, 0, SampleRuns.New, friends: 0, stamina: 30));

    [Sample("mine full")]
    public static SceneObject Full() => SampleGame.Show(PopAbleType.HellMinePopup, static () =>
    {
        // Comes before the loop, because Prepare starts the run and the items are to be added to
        // that run's inventory.
        Prepare(MineType.Yellow, 1284, SampleRuns.Full, friends: 20, stamina: 0);
        foreach (var id in new[] { 119, 120, 121, 122, 123 })
            GameManager.Player.GetInventory().AddItem(id, 1e153, 0);
    });

    [Sample("mine stamina")]
    public static SceneObject Stamina() => Open(static popup => popup.SceneObject.Find("Foot/Stamina")!);

    [Sample("mine friends")]
    public static SceneObject Friends() => Open(static popup => popup.SceneObject.Find("Social Bar/Floors 3")!);

    [Sample("mine friends new")]
    public static SceneObject NoFriends() => Open(static popup => popup.SceneObject.Find("Social Bar/Floors 3")!, friends: 0);

    [Sample("mine crafts")]
    public static SceneObject Crafts() => SampleGame.Show(PopAbleType.MineCrafts, static () =>
    {
        // Prepare already hands out 120 of item 120; the 2190 below are added to them.
        Prepare(MineType.Fire, 34, SampleRuns.Typical, friends: 0, stamina: 17);
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(410, 9), (147, 64), (120, 2190)])
            GameManager.Player.GetInventory().AddItem(id, amount, 0);
        // Replaces the whole dictionary, so only 503 has an entry, with a time 900 seconds back.
        GameManager.Player.CraftsCooldowns = new() { [503] = Timer.Timestamp() - 900 };
    });

    [Sample("mine crafts new")]
    public static SceneObject CraftsNew() => SampleGame.Show(PopAbleType.MineCrafts, SampleRuns.New);

    [Sample("mine crafts full")]
    public static SceneObject CraftsFull() => SampleGame.Show(PopAbleType.MineCrafts, static () =>
    {
        SampleRuns.Full();
        foreach (var id in new[] { 120, 121, 122, 123, 147, 410 })
            GameManager.Player.GetInventory().AddItem(id, 1e153, 0);
    });

    [Sample("mine entrance", After = 2)]
    public static SceneObject Entrance() => InHeaven(static () => Prepare(MineType.Fire, 3, SampleRuns.Typical, friends: 0, stamina: 5));

    [Sample("mine entrance locked", After = 2)]
    public static SceneObject Locked() => InHeaven(static () => Prepare(MineType.Fire, 0, SampleRuns.New, friends: 0, stamina: 30));

    [Sample("mine entrance closed", After = 2)]
    public static SceneObject Closed() => InHeaven(static () =>
    {
        Prepare(MineType.Fire, 3, SampleRuns.Typical, friends: 0, stamina: 5);
        // Must follow Prepare, which sets an end of its own. With 1800 seconds left the mine is
        // still valid, but it counts as closed once no more than MineRule.SecondsClosed remain.
        GameManager.Backend.HellMine.Data.FinishTs = Timer.Timestamp() + 1800;
    });

    private static SceneObject Show(MineType type) => SampleGame.Show(PopAbleType.HellMinePopup, () => Prepare(type, 34, SampleRuns.Typical, friends: 12, stamina: 17));

    private static SceneObject InHeaven(Action prepare) => SampleGame.Create(prepare, SoulSamples.EnterHeaven);

    /// <summary>
    /// Shows the popup and then presses one of its buttons, so that the sample displays what the
    /// button opens.
    /// </summary>
    private static SceneObject Open(Func<HellMinePopupBehaviour, SceneObject> button, int friends = 12)
    {
        return SampleGame.Create(() => Prepare(MineType.Fire, 34, SampleRuns.Typical, friends, stamina: 17), screens =>
        {
            Screens.Make(Screens.Popups.First(static popup => popup.Type == PopAbleType.HellMinePopup), screens);
            GameMaster.PopupManager.Show(PopAbleType.HellMinePopup);
            // Inactive objects are searched too, so the popup is found even if it is not active
            // yet.
            var popup = screens.GetInChildren<HellMinePopupBehaviour>(includeInactive: true).First();
            // The button is looked up only when the delay is over, so it may be created while the
            // popup opens. A wrong path fails here, at the click.
            SampleGame.After(0.4, () => button(popup).Get<Button>()!.Click());
        });
    }

    /// <summary>
    /// The order counts: the run comes first so that the rest lies on top of it, and Refresh comes
    /// after config, user and backend because it tells listeners that the mine has changed, and
    /// they may read all three.
    /// </summary>
    private static void Prepare(MineType type, int floor, Action run, int friends, int stamina)
    {
        run();
        var backend = GameManager.Backend;
        var now = Timer.ServerTimestamp();
        backend.HellMineConfig = GameContent.Record<HellMineConfigModel>("hell_mine_config");
        backend.LoggedInUser = new User(new UserModel { UserId = "me", NickName = "Pebble", Avatar = 39, MineFloor = floor, Stamina = stamina, StaminaIncomeTs = now - 648, GuildId = "guild" });
        GameManager.Settings.CurrentAvatarId = 39;
        // The friends are made as guild mates; the ranking finds them through the guild's member
        // list. With 0 the guild is there but empty.
        backend.Guilds.MyGuild = new Guild(new GuildModel { GuildId = "guild", Members = [.. Enumerable.Range(0, friends).Select(i => Friend(i, floor, now))] });
        backend.HellMine.InjectBackend(new MadeUpMine());
        // The end lies 22360 seconds ahead, a little over six hours.
        backend.HellMine.Refresh(new HellMineModel { MineType = (int)type, FinishTs = Timer.Timestamp() + 3600 + 18760, FieldSlots = [.. Drawn.Select(Slot)] });
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(119, 3), (123, 1284), (120, 120), (122, 455), (121, 862)])
            GameManager.Player.GetInventory().AddItem(id, amount, 0);
    }

    /// <summary>
    /// Makes the same person for the same index. The lists wrap after twelve, so index 13 is called
    /// Hazel like index 1, but the ids differ and the ranking keeps both.
    /// </summary>
    private static SafeUserModel Friend(int index, int floor, double now)
    {
        string[] names = ["Wolfram", "Hazel", "Bruna", "Captain Ink", "Zorb", "Annabelle", "Twelve Signs", "Mo", "Otter", "Fern", "Ida", "Quill"];
        // Distances from the player's floor. The sum is held at 1 or more, since the ranking drops
        // floor 0: on floor 3, index 5 would be at -6 and stands on 1.
        int[] floors = [-1, 0, 1, 2, 3, -9, -8, -3, 5, 7, 12, 30];
        int[] faces = [230, 229, 226, 233, 221, 37, 38, 36, 209, 224, 232, 220];
        return new SafeUserModel
        {
            UserId = $"friend {index}", NickName = names[index % names.Length], Avatar = faces[index % faces.Length], MineFloor = Math.Max(1, floor + floors[index % floors.Length]),
            Experience = 4000.0 * (1 + (index * 7 % 60)), LastActive = now - (index switch { 0 => 0, 1 => 720, 2 => 1560, 3 => 28800, _ => 172800 }),
        };
    }

    /// <summary>0 is ground, 2 to 8 are stones with crystals or without, e is the way down, a point is rock and a blank dug ground.</summary>
    private static FieldSlotModel Slot(char sign, int index)
    {
        // Pairs of stone type and blows left. "0" and "." both end in the last case, ground with
        // one blow left, and only IsActive tells them apart; likewise "e" and a blank differ only
        // in IsEntrance.
        var (type, left) = sign switch
        {
            '2' => (2, 4), '3' => (3, 6), '4' => (1, 1), '5' => (3, 9), '6' => (2, 0), '7' => (2, 6), '8' => (3, 3), 'e' or ' ' => (0, 0), _ => (0, 1),
        };
        return new FieldSlotModel { SlotId = index, IsActive = sign != '.', SlotType = type, NumberOfActionsLeft = left, IsEntrance = sign == 'e' };
    }

    /// <summary>Stands in for the server, and finds something in every third cell.</summary>
    private sealed class MadeUpMine : IHellMineBackendManager
    {
        public HellMineConfigModel? HellMineConfig => GameManager.Backend.HellMineConfig;

        /// <summary>
        /// The short delay lets DoActionOnSlot return before the answer comes, as with a real
        /// request.
        /// </summary>
        public void PreformActionOnFieldSlot(int slotId, Action<FieldSlotPerformedActionResultModel?> callback) => RoutineInvoker.RunAfterSeconds(0.03, () =>
        {
            var mine = GameManager.Backend.HellMine;
            var slot = mine.FieldSlots!.First(slot => slot.SlotId == slotId);
            var before = Contract.MineRule.Crystals(slot.SlotType, slot.NumberOfActionsLeft);
            // Cells 7, 18 and 29 turn into ways down when dug. Of these only 29 still has a blow
            // left in the drawn field.
            var after = new FieldSlotModel { SlotId = slotId, IsActive = true, SlotType = slot.SlotType, NumberOfActionsLeft = slot.NumberOfActionsLeft - 1, IsEntrance = slotId % 11 == 7 };
            var items = new List<ItemAmountModel>();
            // A crystal is paid out only by the blow that lowers the count, not by every blow on a
            // stone.
            if (before > Contract.MineRule.Crystals(after.SlotType, after.NumberOfActionsLeft))
                items.Add(new ItemAmountModel { TemplateId = mine.GetThisMineElementId(), Amount = 1 });
            // Independent of the crystal, so a stone in cell 3 can yield both at once.
            if (slotId % 3 == 0)
                items.Add(new ItemAmountModel { TemplateId = 410, Amount = 1 });
            var result = new FieldSlotPerformedActionResultModel { FieldSlot = after, Reward = new RewardModel { Items = items } };
            // Stamina falls before BookDig, which announces the changed stats; listeners would
            // otherwise read the old value.
            GameManager.Backend.LoggedInUser!.Data.Stamina--;
            // No request is sent, so MineFeature hears no answer and the booking has to happen
            // here, before the callback announces the blow.
            mine.BookDig(result);
            callback(result);
        });

        public void GoToNextFloor(int fieldId, Action<bool> callback) => RoutineInvoker.RunAfterSeconds(0.03, () =>
        {
            GameManager.Backend.LoggedInUser!.Data.MineFloor++;
            // The next floor is the same field back to front. The ids move with their cells, so
            // from then on an id is no longer its position.
            GameManager.Backend.HellMine.Data!.FieldSlots.Reverse();
            // Refreshing with the same object is what drops the cached slots and announces the new
            // order.
            GameManager.Backend.HellMine.Refresh(GameManager.Backend.HellMine.Data);
            callback(true);
        });

        public void UsePot(Action<bool> callback)
        {
            // Fills up to the maximum at once, while BookPot only takes the potion from the
            // inventory.
            GameManager.Backend.LoggedInUser!.Data.Stamina = GameManager.Backend.HellMine.MaxStamina;
            HellMine.BookPot();
            callback(true);
        }

        /// <summary>
        /// None means that nothing new came; HellMine then just ends its refresh and keeps the mine
        /// it has.
        /// </summary>
        public void RefreshConfig(Action<HellMineConfigModel?> callback, bool block) => callback(null);
    }
}
