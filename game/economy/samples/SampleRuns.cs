namespace Tarvello;

/// <summary>Runs in which samples show the economy's screens, played with the game's own rules.</summary>
internal static class SampleRuns
{
    private const double Endless = 1e153;

    /// <summary>Nothing but a few Jules.</summary>
    public static void New() => GameManager.Pocket.Jules.Initialize(3);

    /// <summary>An hour or two into the first run: four families, enhancing open, a few boosts running.</summary>
    public static void Typical()
    {
        Reach(AgeType.Dewon, level: 6);
        Own((Family.Archeans, 142), (Family.Bacteria, 105), (Family.Protist, 62), (Family.Fungus, 18));
        GameManager.Pocket.Jules.Initialize(8_420_000);
        GameManager.Pocket.Watts.Initialize(92_400);
        GameManager.Pocket.Premium.Initialize(1250);
        GameManager.Player.GetInventory().AddItem((int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.VIDEO_TICKET_ID), 2, 0);
        foreach (var boost in GameManager.Items.Data.Items.Where(static item => item.Type == ItemType.Modyfier).Take(3))
            GameManager.DynamicIncomeModyfiers.ModifierClaimed(new Item(boost), 1);
    }

    /// <summary>Everything owned, with amounts as large as they get.</summary>
    public static void Full()
    {
        Reach(AgeType.QuaternaryHolocene, level: 41);
        Own([.. GameManager.IncomeObjects.GetAll().Select(static (incomeObject, index) => (incomeObject.FamilyType, 2900 - (index * 230)))]);
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
        {
            incomeObject.CurrentIncomeModifier = 1e140;
            while (incomeObject.IsAbleToBeEnhanced() && incomeObject.EnhanceStep < 7)
                incomeObject.Enhance();
        }

        var growing = GameManager.IncomeObjects.GetAll()[1];
        growing.Data.SecondsBetweenOneCreation = 90;
        GameManager.Iteration.AutomaticalyCreated!.Add(growing.Id);
        growing.LastCreationTimestamp = Timer.Timestamp() - 40;
        GameManager.Pocket.Jules.Initialize(Endless);
        GameManager.Pocket.Watts.Initialize(Endless);
        GameManager.Pocket.Premium.Initialize(9_876_543);
    }

    /// <summary>In the Jurassic: all six families fill the land, and there are Jules for a few more of each.</summary>
    public static void Evening()
    {
        Typical();
        Reach(AgeType.Jura, level: 27);
        Own([.. GameManager.IncomeObjects.GetAll().Select(static (incomeObject, index) => (incomeObject.FamilyType, 412 - (index * 47)))]);
        GameManager.Pocket.Jules.Initialize(4.2e15);
    }

    /// <summary>One research runs, others wait.</summary>
    public static void Researching()
    {
        Own((Family.Archeans, 30));
        Reach(AgeType.Proterozoik, level: 1, most: 6);
        GameManager.Pocket.Jules.Initialize(1e9);
        GameManager.Pocket.Premium.Initialize(40);
        var running = GameManager.Researches.GetAbleToBeInvented()[1];
        var begin = Timer.Timestamp() - (running.CalculatedInventionTime * 0.35);
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = running.Id, Value = begin };
    }

    /// <summary>The server knows the player.</summary>
    public static void LogIn(string name = "Mirabel", bool isVip = true) => GameManager.Backend.LoggedInUser = new User(new UserModel
    {
        UserId = "5f2e9c41", NickName = GameManager.Settings.CurrentNickname = name, VipValidity = isVip ? Timer.ServerTimestamp() + 1_051_200 : 0,
    });

    /// <summary>The next eon is on its way.</summary>
    public static void Processing()
    {
        Typical();
        var next = GameManager.Ages.GetNextAge()!;
        GameManager.Iteration.Data.CurrentAge = new Pair<int, double> { Key = next.Id, Value = Timer.Timestamp() - (next.CalculatedInventionTime * 0.6) };
    }

    public static PassiveIncomeInformation AwayForTheNight()
    {
        // The shop has nothing new to show afterwards.
        GameMaster.Settings.IdsOfShownOffers = [.. GameManager.Shop.GetAllFeatured().Select(static product => product.Id)];
        return PassiveIncomeInformation.Calculate(Timer.Timestamp() - 31_000);
    }

    /// <summary>Completes every research that this eon allows, and gives the experience for a level.</summary>
    /// <param name="most">At most so many.</param>
    public static void Reach(AgeType eon, int level, int most = int.MaxValue)
    {
        while (GameManager.Player.GetCurrentLevel() < level && !GameManager.Player.IsMaxLevelReached())
            GameManager.Player.AddExperience(GameManager.Player.GetExpNeededForNextLevel());
        GameManager.Ages.SetAge(eon);
        for (var isAnyNew = true; isAnyNew;)
        {
            isAnyNew = false;
            foreach (var research in GameManager.Researches.GetAll().Where(static research => research.IsAbleToBeResearched()).ToArray())
            {
                if (most-- <= 0)
                    return;
                Complete(research);
                isAnyNew = true;
            }
        }
    }

    public static void Complete(Research research)
    {
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = research.Id, Value = 0 };
        research.EvaluateFinish();
    }

    private static void Own(params (Family Family, int Amount)[] owned)
    {
        foreach (var (family, amount) in owned)
            GameManager.IncomeObjects.GetByFamily(family)!.Amount = amount;
        foreach (var incomeObject in GameManager.IncomeObjects.GetAll())
            incomeObject.RefreshUserLevel();
    }
}
