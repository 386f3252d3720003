namespace TarvelLogic;

/// <summary>What the game earned while nobody played.</summary>
public sealed class PassiveIncomeInformation
{
    public double SecondsInBackground { get; init; }

    public double BasicCurrency { get; init; }

    public bool IsAbleToShow => GameManager.StoryLine.IsBaseStoryCompleted && BasicCurrency > 0.01;
}
