/*
 * Each sample calls Show, ShowOther or ShowHeaven, which give SampleGame.Create two steps: one
 * that fills the game's state, and one that opens the screen on top of it. LogIn belongs to the
 * first step, because the screen reads the user's effects and items once it is open. Samples with
 * filled bowls or a try under way pass a further action, which Open runs last, since it works on
 * the popup that is then the current one.
 */
namespace Tarvello;

/// <summary>The soul as it begins, on its way, at its end, and in the moments that one holds one's breath for.</summary>
internal static class SoulSamples
{
    [Sample("soul new")]
    public static SceneObject New() => Show([], []);

    [Sample("soul")]
    public static SceneObject Typical() => Show(Grown, Bag, static () => Put(405, 57));

    [Sample("soul without a stone chosen")]
    public static SceneObject Waiting() => Show(Grown, Bag);

    [Sample("soul enhancing", After = 1.9)]
    public static SceneObject Enhancing() => Show(Grown, Bag, static () => Enhance(null));

    [Sample("soul enhanced", After = 2.9)]
    public static SceneObject Enhanced() => Show(Grown, Bag, static () => Enhance(1));

    [Sample("soul enhanced late", After = 2.9)]
    public static SceneObject EnhancedLate() => Show(Many(9, 8, 10, 10, 8, 6, 10, 5, 5), Bag, static () => Enhance(1));

    /// <summary>
    /// A 2 serves as the failure, since any result other than 0 and Success counts as one.
    /// </summary>
    [Sample("soul not enhanced", After = 2.9)]
    public static SceneObject NotEnhanced() => Show(Grown, Bag, static () => Enhance(2));

    /// <summary>
    /// The tap is put off to 0.8, so that 0.7 of the sample's 1.5 is left for what it sets going.
    /// </summary>
    [Sample("soul taken apart", After = 1.5)]
    public static SceneObject TakenApart() => Show(Grown, Bag, static () => SampleGame.After(0.8, static () => Popup._reset.OnClickOnOff()));

    /// <summary>
    /// This tries the room for text: counts of up to 99, and amounts of 1e153, a number with 154
    /// digits.
    /// </summary>
    [Sample("soul full")]
    public static SceneObject Full() => Show(Many(99, 87, 10, 10, 88, 65, 10, 15, 15), [.. Enumerable.Range(401, 9).Select(static id => (id, 1e153))], static () => Put(405, 58));

    [Sample("soul of another")]
    public static SceneObject OfAnother() => ShowOther(Many(1, 7, 6, 5, 12, 9, 3, 2, 2));

    [Sample("soul of a beginner")]
    public static SceneObject OfBeginner() => ShowOther([]);

    [Sample("heaven", After = 2)]
    public static SceneObject Heaven() => ShowHeaven(level: 24, Many(1, 7, 6, 5, 12, 9, 3, 2, 2));

    [Sample("heaven of a beginner", After = 2)]
    public static SceneObject HeavenOfBeginner() => ShowHeaven(level: 4, []);

    /// <summary>
    /// Twelve gains, with kinds 1, 7, 8 and 9 left out, so that effects never gained show up as
    /// well.
    /// </summary>
    private static int[] Grown => Many(0, 2, 2, 1, 4, 3, 0, 0, 0);

    private static (int, double)[] Bag => [(403, 4), (402, 2), (406, 7), (404, 1), (405, 4), (56, 12), (57, 6)];

    /// <summary>
    /// There is such a popup only after Open has shown it, so nothing may use this while the game's
    /// state is still being filled.
    /// </summary>
    private static SoulOfTheGodEnhancePopupBehaviour Popup => GameMaster.PopupManager.GetCurrentPopup<SoulOfTheGodEnhancePopupBehaviour>()!;

    /// <summary>So often of each kind, from the first one on.</summary>
    private static int[] Many(params ReadOnlySpan<int> times)
    {
        // The place of a number, counted from 1, is the kind: Many(0, 2, 1) gives 2, 2, 3.
        var all = new List<int>();
        for (var i = 0; i < times.Length; i++)
            all.AddRange(Enumerable.Repeat(i + 1, times[i]));
        return [.. all];
    }

    private static SceneObject Show(int[] enhances, (int Id, double Amount)[] bag, Action? then = null) => SampleGame.Create(() =>
    {
        SampleRuns.Typical();
        LogIn(enhances, bag);
    }, screens => Open(screens, PopAbleType.SoulOfTheGodEnhancePanel, null, then));

    /// <summary>
    /// The logged-in user gets no effects here; those to be shown travel in the popup's parameter.
    /// </summary>
    private static SceneObject ShowOther(int[] enhances) => SampleGame.Create(static () =>
    {
        SampleRuns.Typical();
        LogIn([], []);
    }, screens => Open(screens, PopAbleType.SoulOfTheGodStatistics, new SafeUser(new SafeUserModel { UserId = "other", NickName = "Bartholomew", Enhances = [.. enhances] }), null));

    private static SceneObject ShowHeaven(int level, int[] enhances) => SampleGame.Create(() =>
    {
        SampleRuns.Reach(GameManager.Ages.CurrentAge(), level);
        LogIn(enhances, []);
        GameManager.Backend.Gluttony.Refresh(new GluttonyModel { InsertedSeconds = 9000 });
    }, EnterHeaven);

    /// <summary>
    /// The world goes first, and the list of scenes is replaced by heaven alone, registered under
    /// the same name that the list uses.
    /// </summary>
    internal static void EnterHeaven(SceneObject screens)
    {
        screens.Parent!.Parent!.Find("World")!.Destroy();
        Scenes.Register("Heaven", HeavenTemplate.Create);
        GameMaster.SceneManager._gameScenes = [new SceneManager.GameScene { Type = GameSceneType.Heaven, SceneName = "Heaven" }];
        GameMaster.SceneManager.ShowGameScene(GameSceneType.Heaven, null);
    }

    private static void LogIn(int[] enhances, (int Id, double Amount)[] bag)
    {
        var user = new UserModel { UserId = "5f2e9c41", NickName = "Mirabel", Enhances = [.. enhances] };
        foreach (var (id, amount) in bag)
        {
            // Server items are counted in the user's own inventory and all others in the player's,
            // so a bag may mix both.
            if (Item.Create(amount, id)!.IsServerItem)
                user.Inventory.ItemIdToAmount[id] = amount;
            else
                GameManager.Player.GetInventory().AddItem(id, amount, 0);
        }

        GameManager.Backend.LoggedInUser = new User(user);
    }

    private static void Open(SceneObject screens, PopAbleType kind, object? parameter, Action? then)
    {
        // The popup has to be built before it can be shown, and shown before the further action
        // looks for it.
        Screens.Make(Array.Find(Screens.Popups, popup => popup.Type == kind)!, screens);
        GameMaster.PopupManager.Show(kind, parameter);
        then?.Invoke();
    }

    private static void Put(params ReadOnlySpan<int> items)
    {
        foreach (var id in items)
            Popup.OnDroppedItem(Item.Create(1, id)!);
    }

    /// <param name="result">None: the server hasn't answered yet.</param>
    private static void Enhance(int? result)
    {
        // A try needs both bowls filled first. An answer, if there is one, follows in the same
        // call, right after the animation has begun.
        Put(405, 57);
        Popup.Animate();
        if (result is { } known)
            Popup.ReactOnEnhance(new SoulOfTheGodEnhanceResultModel { Result = known });
    }
}
