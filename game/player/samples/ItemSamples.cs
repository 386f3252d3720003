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
    private const int Egg = 144;
    private const int Bone = 24;

    [Sample("inventory empty")]
    public static SceneObject InventoryEmpty() => SampleGame.Show(PopAbleType.Character, SampleRuns.New);

    [Sample("inventory")]
    public static SceneObject Inventory() => SampleGame.Show(PopAbleType.Character, Prepare);

    [Sample("inventory full")]
    public static SceneObject InventoryFull() => SampleGame.Show(PopAbleType.Character, static () =>
    {
        SampleRuns.Full();
        SampleRuns.LogIn("Maximiliane of Grünental1");
        foreach (var item in Owned())
            GameManager.Player.GetInventory().AddItem(item.Id, Endless, 0);
    });

    [Sample("item boost")]
    public static SceneObject Boost() => Window(SunnyHalfHour, 12);

    [Sample("item package")]
    public static SceneObject Package() => Window(SmallBox, 3);

    [Sample("item trophy")]
    public static SceneObject TrophyWindow() => Window(Trophy, 2);

    [Sample("item in a shop")]
    public static SceneObject InShop() => Window(SunnyHalfHour, 1, fromInventory: false);

    [Sample("item long")]
    public static SceneObject Long() => Window(Bone, Endless, name: LongName);

    [Sample("reward", After = 1.5)]
    public static SceneObject RewardHeld() => Reveal(Egg, 3);

    [Sample("reward long", After = 1.5)]
    public static SceneObject RewardLong() => Reveal(Bone, Endless, LongName);

    private static void Prepare()
    {
        SampleRuns.Typical();
        SampleRuns.LogIn();
        GameManager.Player.AddExperience(2700);
        foreach (var (index, item) in Owned().Index())
            GameManager.Player.GetInventory().AddItem(item.Id, 1 + (index * 7 % 31), 0);
        GameMaster.Settings.SeenItems = [.. GameManager.Player.GetInventory().GetItems().Select(static item => item.Id).Where(static id =>
            id is not SmallBox and not 17)];
    }

    private static IEnumerable<ItemModel> Owned() => GameManager.Items.Data.Items.Where(static item => item.Id > 3
        && item is { IsServerItem: false, IsGuildItem: false }
        && item.Type is ItemType.Generic or ItemType.Package or ItemType.Modyfier or ItemType.Gift or ItemType.AutoClickBot or ItemType.AutoResearchBot);

    private static void Rename(int id, string? name)
    {
        if (name != null)
            GameManager.Items.TryGetTemplateById(id)!.NameTag = name;
    }

    private static SceneObject Window(int id, double amount, bool fromInventory = true, string? name = null) => SampleGame.Show(PopAbleType.ItemPopup, () =>
    {
        Prepare();
        Rename(id, name);
        Item.Create(1, id)!.GetInventory()!.AddItem(id, amount, 0);
    }, () => new ItemPopupBehaviour.SetupConfig(Item.Create(amount, id)!, fromInventory));

    private static SceneObject Reveal(int id, double amount, string? name = null) => SampleGame.Create(() =>
    {
        SampleRuns.Typical();
        Rename(id, name);
    }, _ => EventManager.OnItemClaimed.Invoke(Item.Create(1, id)!, amount));
}
