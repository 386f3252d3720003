namespace TarvelLogic;

/// <summary>What the game earned while nobody played.</summary>
public sealed class PassiveIncomeInformation
{
    /// <summary>Time away beyond this earns nothing.</summary>
    public static double MaxSecondsOfPassiveIncome => GameManager.Config.MaxSecondsOffPassiveIncome;

    public double SecondsInBackground { get; init; }

    public double BasicCurrency { get; init; }

    public bool IsAbleToShow => GameManager.StoryLine.IsBaseStoryCompleted && BasicCurrency > 0.01;
}
