namespace TarvelLogic;

/// <summary>
/// What the player does down there. Whatever an answer brings is booked when it arrives, also when the game was started anew
/// meanwhile; here it is only asked for and told.
/// </summary>
public sealed partial class HellMine
{
    /// <summary>Hits a cell, or goes down where it has uncovered the way.</summary>
    /// <returns>Whether the blow falls. Otherwise the player was told why not.</returns>
    public bool DoActionOnSlot(FieldSlot slot)
    {
        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            return false;
        }

        if (!IsSlotActionAvaiable)
        {
            Log.Info("BLOCKED TRYING TO SEND DOUBLE REQUEST");
            return false;
        }

        if (!slot.IsActive)
            return false;
        if (slot.IsEntrance)
        {
            GoToNextFloor(slot.SlotId);
            return false;
        }

        if (WhyNot(slot) is { } fault)
        {
            AlertManager.Show(fault);
            return false;
        }

        IsSlotActionAvaiable = false;
        Backend.PreformActionOnFieldSlot(slot.SlotId, result =>
        {
            IsSlotActionAvaiable = true;
            if (result == null)
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
            EventManager.OnMineDug.Invoke(slot, result?.Reward);
        });
        return true;
    }

    public void GoToNextFloor(int slotId)
    {
        IsGoingDown = true;
        Backend.GoToNextFloor(slotId, isDown =>
        {
            IsGoingDown = false;
            if (!isDown)
                Log.Warning("Problem with repsonse");
            // Whoever stays up here sees what has changed meanwhile.
            (isDown ? EventManager.OnMineRefresh : EventManager.OnHellMineRefreshed).Invoke();
        });
    }

    public void UsePot()
    {
        if (LoggedInUser is not { } user)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        }
        else if (!GameManager.Player.GetInventory().IsEnough(GameManager.Config.MinePotionId, 1))
        {
            AlertManager.Show("NOT_ENOUGH_POTS");
        }
        else if (user.IsUserBanned())
        {
            AlertManager.Show("YOU_ARE_BANNED");
        }
        else if (!IsUsePotAttemptInProgress)
        {
            IsUsePotAttemptInProgress = true;
            Backend.UsePot(isUsed =>
            {
                IsUsePotAttemptInProgress = false;
                if (isUsed)
                    EventManager.OnMineStatRefresh.Invoke();
                else
                    AlertManager.Show("COULDNT_USE_POT");
            });
        }
    }

    /// <summary>The player has watched a video, or spent a ticket in its place.</summary>
    public void GetPotForVideo()
    {
        GameManager.Settings.StaminaPotionVideoTs = Timer.ServerTimestamp();
        var amount = GameMaster.Firebase.Config.GetLongValue(Settings.FREE_POTS_FOR_VIDEO_AMOUNT);
        Reward.ClaimItem(Item.Create(amount, GameManager.Config.MinePotionId), 1, false);
        GameManager.SaveSoon();
        new StaminaPotCollectedRequest(static _ => Log.Info("Stamina pot collect progress succesfuly reported.")).Send();
    }

    /// <summary>What a blow has changed and brought. The player sees it when it reaches its place, so nothing is announced.</summary>
    internal void BookDig(FieldSlotPerformedActionResultModel result)
    {
        if (result.FieldSlot is { } after)
            FieldSlots?.Find(slot => slot.SlotId == after.SlotId)?.UpdateData(after);
        if (new BackendReward(result.Reward ?? new RewardModel()).GetItems() is { Count: > 0 } found)
        {
            GameManager.Player.IncrementTaskProgress(TaskType.MineDrops, found.Count);
            foreach (var item in found)
                Reward.ClaimItem(item, 1, true);
        }

        GameManager.Player.IncrementTaskProgress(TaskType.StaminaUse, 1);
        EventManager.OnMineStatRefresh.Invoke();
        if (result.FieldSlot != null)
            EventManager.OnSlotRefreshed.Invoke(result.FieldSlot.SlotId);
    }

    internal static void BookDescent()
    {
        GameManager.Player.IncrementTaskProgress(TaskType.MineFloors, 1);
        GameManager.Player.IncrementTaskProgress(TaskType.StaminaUse, 1);
    }

    internal static void BookPot()
    {
        if (GameManager.Player.GetInventory().IsEnough(GameManager.Config.MinePotionId, 1))
            GameManager.Player.GetInventory().Spend(GameManager.Config.MinePotionId, 1);
    }

    private string? WhyNot(FieldSlot slot) =>
        slot.NumberOfActionsLeft <= 0 ? slot.SlotType == 0 ? "THIS_FIELD_IS_ALREADY_DUG_UP" : "THIS_STONE_IS_EMPTY"
        : Stamina <= 0 ? "NOT_ENOUGH_STAMINA"
        : null;
}
