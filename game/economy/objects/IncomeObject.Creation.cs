namespace TarvelLogic;

/// <summary>Some researches let a family grow by itself, also while the game is closed.</summary>
public sealed partial class IncomeObject
{
    public bool IsAutomaticalyCreated => GameManager.Iteration.AutomaticalyCreated?.Contains(Id) == true;

    public double LastCreationTimestamp
    {
        get => GameManager.Iteration.LastCreationTimestamp?.GetValueOrDefault(Id) ?? 0;
        set
        {
            if (GameManager.Iteration.LastCreationTimestamp is { } timestamps)
                timestamps[Id] = value;
            else
                Log.Error("Iteration, current createion ts are null");
        }
    }

    public float GetSecondsForOneCreation() => SecondsBetweenOneCreation;

    /// <summary>From 1 on it tells how many objects are due.</summary>
    public float GetCreationProgress()
    {
        if (SecondsBetweenOneCreation <= 0)
            return 0;
        var seconds = Math.Min(Timer.Timestamp() - LastCreationTimestamp, PassiveIncomeInformation.MaxSecondsOfPassiveIncome);
        return (float)seconds / SecondsBetweenOneCreation;
    }

    public int GetSecondsLeftToNextCreation() =>
        (int)Math.Max(0, SecondsBetweenOneCreation - (Timer.Timestamp() - LastCreationTimestamp));

    /// <summary>What grows by itself costs nothing, brings Watts like what is bought, and counts for no task.</summary>
    public void TickAutomaticCreation()
    {
        if (!IsAutomaticalyCreated)
            return;
        // Nothing would grow until a clock that was set back has caught up.
        if (LastCreationTimestamp > Timer.Timestamp())
            LastCreationTimestamp = Timer.Timestamp();
        if (GetCreationProgress() is not (>= 1 and var progress))
            return;
        LastCreationTimestamp = Timer.Timestamp();
        var created = (int)progress;
        Amount += created;
        GameManager.Pocket.Watts.AddSingle(WattsPerObject * created, false, false, Family.Unknown);
        EventManager.OnIncomeStateChanged.Invoke();
        _onIncomeObjectCreated?.Invoke();
    }
}
