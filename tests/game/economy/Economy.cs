namespace Tarvello.Tests;

/// <summary>Small worlds for the tests of the economy.</summary>
internal static class Economy
{
    /// <summary>One family that earns Jules, with the level at which objects can be enhanced.</summary>
    public static IncomeObject Alone(ModelGame game, IncomeObjectModel model, int owned = 0, int level = 1)
    {
        Fill([model]);
        SetLevel(game, level);
        var incomeObject = GameManager.IncomeObjects.GetById(model.Id)!;
        incomeObject.Amount = owned;
        return incomeObject;
    }

    public static void Fill(List<IncomeObjectModel> models) => GameManager.IncomeObjects.Refresh(models);

    /// <summary>Objects learn of it as they do when the game starts.</summary>
    public static void SetLevel(ModelGame game, int level)
    {
        GameManager.Config.LevelThresholds = [.. Enumerable.Repeat(1ul, 20)];
        game.Player.AddExperience(level - 1 - game.Player.Experience);
        EventManager.OnGameStarted.Invoke();
    }

    public static IncomeObjectModel Model(double cost = 10, float growth = 1.15f, long perSecond = 1, float time = 1, params int[] steps) => new()
    {
        Id = (int)Family.Archeans,
        IncomeCurrencyType = CurrencyType.Basic,
        InitialObjectCost = (long)cost,
        CostModifierPerAmount = growth,
        InitialAmountPerSecond = perSecond,
        TimeForIncome = time,
        EnhanceSteps = steps.Length == 0 ? null : [.. steps],
    };
}
