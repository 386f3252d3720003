/*
 * Builds the sample screens for items: the inventory, the window of one item and the reward light.
 * Inventory and window samples first put the game into a known state, mostly through Prepare, and
 * then open a popup by its type. Window and Reveal carry the variations, so a sample only names
 * ids, amounts and the few things that differ. Reveal opens no popup but claims items shortly
 * after the game has been created. Amounts are computed without chance, so Prepare hands out the
 * same ones for the same item list.
 */
namespace Tarvello;

/// <summary>What the player owns, the window of one item, and the light in which new ones come.</summary>
internal static class ItemSamples
{
    private const double Endless = 1e153;
    private const int SmallBox = 4;

    /// <summary>25 letters.</summary>
    private const string LongName = "RESEARCH_A_LETTER_WITHOUT_A_SENDER";

    private const int SunnyHalfHour = 51;
    private const int Trophy = 304;
    private const int Jules = 1;
    private const int Watts = 2;
    private const int Gems = 3;
    private const int GoldenBox = 6;
    private const int Berries = 12;
    private const int Herbs = 16;
    private const int Oyster = 21;
    private const int Bone = 24;
    private const int SpeedTicket = 88;
    private const int Potion = 116;
    private const int Egg = 144;
    private const int VideoTicket = 151;

    [Sample("inventory empty")]
    public static SceneObject InventoryEmpty() => SampleGame.Show(PopAbleType.Character, SampleRuns.New);

    [Sample("inventory")]
    public static SceneObject Inventory() => SampleGame.Show(PopAbleType.Character, Prepare);

    /// <summary>
    /// Does without Prepare, so each owned kind gets the endless amount and SeenItems is not set
    /// here.
    /// </summary>
    [Sample("inventory full")]
    public static SceneObject InventoryFull() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        SampleRuns.Full();
        SampleRuns.LogIn("Maximiliane of Grünental1");
        foreach (var item in Owned())
            GameManager.Player.GetInventory().AddItem(item.Id, Endless, 0);
    });

    /// <summary>
    /// The list shown is the player's own inventory, as Prepare has filled it.
    /// </summary>
    [Sample("items of a guild")]
    public static SceneObject OfGuild() => SampleGame.Show(PopAbleType.ItemsGridPopup, Prepare, static () => GameManager.Player.GetInventory().GetItems());

    [Sample("item boost")]
    public static SceneObject Boost() => Window(SunnyHalfHour, 12);

    [Sample("item in another eon")]
    public static SceneObject InAnotherEon() => Window(Bone, 3, eon: AgeType.Jura);

    [Sample("item package")]
    public static SceneObject Package() => Window(SmallBox, 3);

    [Sample("item trophy")]
    public static SceneObject TrophyWindow() => Window(Trophy, 2);

    [Sample("item in a shop")]
    public static SceneObject InShop() => Window(SunnyHalfHour, 1, fromInventory: false);

    /// <summary>
    /// Asks for 90 but adds only 45 to what Prepare gave, because Window halves the amount of a
    /// needed item.
    /// </summary>
    [Sample("item that a craft needs")]
    public static SceneObject Needed() => Window(Bone, 90, isNeeded: true);

    [Sample("item long")]
    public static SceneObject Long() => Window(Bone, Endless, name: LongName);

    [Sample("reward", After = 0.8)]
    public static SceneObject RewardPassing() => Reveal((Gems, 8), (Jules, 1e10), (Watts, 92_400), (Oyster, 3));

    [Sample("reward long", After = 0.8)]
    public static SceneObject RewardLong() => Reveal(LongName, (Bone, Endless));

    /// <summary>
    /// The speed ticket is the one id here that Reveal leaves out of FoundItems; the box and the
    /// egg count as found.
    /// </summary>
    [Sample("reward first", After = 1.5)]
    public static SceneObject RewardFirst() => Reveal((SpeedTicket, 3), (GoldenBox, 1), (Egg, 1));

    [Sample("reward box", After = 2)]
    public static SceneObject RewardBox() => Reveal((GoldenBox, 1));

    /// <summary>Everything that can be opened: shut, peeping and open.</summary>
    [Sample("boxes opening")]
    public static SceneObject Boxes()
    {
        var rows = new SceneObject("Boxes", new Panel(Look.Night));
        foreach (var (row, kind) in OpenableBox.All.Index())
        {
            // The three columns are shut, peeping and open; a cracked kind starts with its lid at
            // 0 instead of 14.
            OpenableBox.Pose[] poses = [new(Lid: kind.IsCracked ? 0 : 14, Crack: 0.22f), new(Lid: 46, Crack: 1, Eyes: 3), new(Lid: 1, Crack: 1, Lodger: 1, IsLidGone: true)];
            // Columns start at 40, 270 and 500, and each row lies 180 lower, which leaves 60
            // between boxes across and 10 down.
            foreach (var (column, pose) in poses.Index())
                rows.Add(new SceneObject("Box", new OpenableBox(kind) { Now = pose }).Size(170, 170).At(Anchor.TopLeft, 40 + (column * 230), -6 - (row * 180)));
        }

        return rows.Fill();
    }

    [Sample("reward egg", After = 2)]
    public static SceneObject RewardEgg() => Reveal((Egg, 1));

    [Sample("reward all", After = 2)]
    public static SceneObject RewardAll() => Reveal(
        (Gems, 31), (Jules, 1.24e10), (Watts, 8.4e6), (Egg, 1), (VideoTicket, 2), (GoldenBox, 1), (Oyster, 3), (Potion, 2), (SpeedTicket, 1), (Berries, 12), (Herbs, 6), (Bone, 1));

    private static void Prepare()
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        GameManager.Player.AddExperience(2700);
        // Gives amounts from 1 to 31 that look mixed: 1, 8, 15, 22, 29, then 5, as 35 % 31 is 4.
        // They repeat after 31 items.
        foreach (var (index, item) in Owned().Index())
            GameManager.Player.GetInventory().AddItem(item.Id, 1 + (index * 7 % 31), 0);
        // Must come after the items are added, since it reads the inventory. Two ids are left out
        // so that they still count as new.
        GameMaster.Settings.SeenItems = [.. GameManager.Player.GetInventory().GetItems().Select(static item => item.Id).Where(static id =>
            id is not SmallBox and not 17)];
    }

    /// <summary>
    /// Ids 1 to 3 are Jules, Watts and Gems, which are left out here along with server and guild
    /// items.
    /// </summary>
    private static IEnumerable<ItemModel> Owned() => GameManager.Items.Data.Items.Where(static item => item.Id > 3
        && item is { IsServerItem: false, IsGuildItem: false }
        && item.Type is ItemType.Generic or ItemType.Package or ItemType.Modyfier or ItemType.Gift or ItemType.AutoClickBot or ItemType.AutoResearchBot);

    /// <summary>
    /// Changes the template found by id, not a single item, so call it before the window or reward
    /// is shown. The id must exist; a null name leaves the template as it is.
    /// </summary>
    private static void Rename(int id, string? name)
    {
        if (name != null)
            GameManager.Items.TryGetTemplateById(id)!.NameTag = name;
    }

    /// <summary>
    /// What the player owns and what the window shows are set apart: the first function stocks the
    /// inventory, the second creates the item shown. A needed item never counts as coming from the
    /// inventory, whatever fromInventory says.
    /// </summary>
    private static SceneObject Window(int id, double amount, bool fromInventory = true, string? name = null, AgeType eon = AgeType.Dewon, bool isNeeded = false) =>
        SampleGame.Show(PopAbleType.ItemPopup, () =>
        {
            Prepare();
            GameManager.Ages.SetAge(eon);
            Rename(id, name);
            // The item itself is asked for its inventory, so one method serves trophies as well as
            // bones.
            Item.Create(1, id)!.GetInventory()!.AddItem(id, isNeeded ? amount / 2 : amount, 0);
        }, () => new ItemPopupBehaviour.SetupConfig(Item.Create(amount, id)!, fromInventory && !isNeeded) { IsNeeded = isNeeded });

    private static SceneObject Reveal(params (int Id, double Amount)[] items) => Reveal(null, items);

    /// <summary>All but the speed ticket was there before.</summary>
    private static SceneObject Reveal(string? name, params (int Id, double Amount)[] items) => SampleGame.Create(() =>
    {
        // At least one item must be given, because items[0] is read even when there is no name.
        SampleRuns.Typical();
        Rename(items[0].Id, name);
        GameManager.Player.FoundItems = [.. items.Select(static item => item.Id).Where(static id => id != SpeedTicket)];
    }, _ => RoutineInvoker.RunAfterSeconds(0.1, () =>
    {
        // Claims one by one in the order of the arguments, a tenth of a second after the start.
        foreach (var (id, amount) in items)
            Reward.ClaimItem(Item.Create(amount, id), 1, silent: false);
    }));
}
