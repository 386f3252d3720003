namespace Tarvello;

/// <summary>
/// Saves once kept the run beside the player, and its state in the records of researches, ages and income objects. Each player is
/// moved once.
/// </summary>
internal static class OlderLayouts
{
    public static void Convert(GameSave save)
    {
        var player = save.Player;
        var isOlder = !player.IterationDataWasTransfered;
        if (isOlder)
        {
            player.IterationDataWasTransfered = true;
            player.IterationData = save.IterationData;
            if (player.IterationData is { } moved)
                MoveInventions(save, moved);
        }

        var run = player.IterationData ??= new IterationData();
        // The first run begins with the first save; later ones begin with a big bang.
        if (run.StartTs <= 0)
            run.StartTs = Timer.Timestamp();
        if (player.IncomeObjectsWereTransfered)
            return;
        player.IncomeObjectsWereTransfered = true;
        // A run that was moved earlier has gone on since, and the list beside it has not.
        if (isOlder)
            MoveIncomeObjects(save, new Iteration(run, true));
    }

    private static void MoveInventions(GameSave save, IterationData run)
    {
        foreach (var research in save.Researches ?? [])
        {
            if (research.InventionStartTimestamp <= 0)
                continue;
            (run.CompletedResearches ??= []).Add(research.Id);
            run.CurrentResearch = null;
        }

        run.CurrentAgeType = (save.Ages ?? []).Values
            .Where(static age => age?.InventionStartTimestamp > 0)
            .Select(static age => age!.Type)
            .Append(AgeType.Archean)
            .Max();
    }

    private static void MoveIncomeObjects(GameSave save, Iteration run)
    {
        foreach (var (id, model) in save.IncomeObjects ?? [])
        {
            if (model == null)
                continue;
            run.BoughtIncomeObjects![id] = model.Amount;
            run.CurrentIncomeModifier![id] = model.CurrentIncomeModifier;
            run.EnhanceSteps![id] = model.EnhanceStep;
            if (!model.IsAutomaticalyCreated)
                continue;
            run.AutomaticalyCreated!.Add(id);
            run.LastCreationTimestamp![id] = model.LastCreationTimestamp;
        }
    }
}
