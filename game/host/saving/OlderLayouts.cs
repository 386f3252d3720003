namespace Tarvello;

/// <summary>Saves once kept the run beside the player, and its state in the records of researches, ages and income objects. Each player is moved once.</summary>
internal static class OlderLayouts
{
    public static void MoveRunIntoPlayer(GameSave save)
    {
        var player = save.Player;
        if (player.IterationDataWasTransfered)
            return;
        player.IterationDataWasTransfered = true;
        player.IterationData = save.IterationData ?? new IterationData();
        if (save.IterationData == null)
            return;

        var run = GameManager.Iteration;
        run.Refresh(player.IterationData);
        foreach (var research in save.Researches ?? [])
        {
            if (research.InventionStartTimestamp <= 0)
                continue;
            run.CompletedResearches!.Add(research.Id);
            run.Data.CurrentResearch = null;
        }

        run.Data.CurrentAgeType = (save.Ages ?? []).Values
            .Where(static age => age?.InventionStartTimestamp > 0)
            .Select(static age => age!.Type)
            .Append(AgeType.Archean)
            .Max();
    }

    public static void MoveIncomeObjectsIntoRun(GameSave save)
    {
        var run = GameManager.Iteration;
        if (save.Player.IncomeObjectsWereTransfered || run.Data == null)
            return;
        save.Player.IncomeObjectsWereTransfered = true;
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
