/*
 * Turns a tap on a recipe cell into a craft, or into a message that tells what stands in its way.
 * ScrollCellIndex takes in the recipe and lets the subclass show it through Setup; OnClick then
 * chooses one outcome. The shared flag IsCraftAttemptInProgress lets one attempt run at a time:
 * OnClick raises it, and the finished craft or a declined question lowers it.
 */
namespace Tarvello;

/// <summary>A recipe in a list, and what a tap on it does. Each book or workshop has its own look for it.</summary>
public abstract class CraftSlotBehaviour : Component, IListCell
{
    internal readonly ButtonLoader _craftButton;

    protected CraftSlotBehaviour() => _craftButton = new ButtonLoader("", ButtonColor.Blue, OnClick);

    protected internal ICraft? Craft { get; private set; }

    public void ScrollCellIndex(int index, object data)
    {
        // Data of another kind leaves Craft null, and Setup still runs, so a subclass has to cope
        // with an empty cell.
        Craft = data as ICraft;
        Setup();
    }

    public abstract void Setup();

    public virtual void OnClick()
    {
        // The order decides what the player hears: a resting recipe offers its reset even when
        // materials are missing too.
        if (Craft == null)
        {
            Log.Warning("Can't craft null _craft");
        }
        else if (Craft.HaveCooldown())
        {
            if (Craft.ResetCooldown())
                GameMaster.Events.RefreshCraftsPanel.Invoke();
            else
                AlertManager.Show("NOT_ENOUGH_GEMS_ALERT", StringFormat.FormatPremiumCurrency(Craft.GetResetCooldownPrice()));
        }
        else if (!Craft.IsAbleToBeCrafted())
        {
            AlertManager.Show("CRAFT_NOT_ENOUGH_MATERIALS_ALERT");
        }
        else if (!GameManager.Crafts.IsCraftAttemptInProgress)
        {
            // Raised before the question appears, so a second tap meanwhile does nothing. Each way
            // out of the attempt has to lower it again.
            GameManager.Crafts.IsCraftAttemptInProgress = true;
            if (Craft.IsUsingTrophies())
                AskForTrophies(Craft);
            else
                MakeCraft(Craft);
        }
    }

    /// <summary>What goes in is on its way to what comes out.</summary>
    protected abstract void Flow();

    protected void ShowOutput() => Craft?.GetReward().GetItems().Find(static item => item != null).ShowPopup();

    private void AskForTrophies(ICraft craft)
    {
        var config = new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                MakeCraft(craft);
            else
                GameManager.Crafts.IsCraftAttemptInProgress = false;
        }, "TROPHIES_ARE_USED_IN_THIS_CRAFT_CONFIRMATION") { YesButtonColor = ButtonColor.Red, ExitButtonAction = static () => GameManager.Crafts.IsCraftAttemptInProgress = false };
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, config);
    }

    private void MakeCraft(ICraft craft)
    {
        // The craft has its own sound.
        RewardPopupBehaviour.DontPlayAudioHack = true;
        // Only the animation depends on the component running; the craft goes ahead either way.
        if (IsRunning)
            Flow();
        craft.MakeCraft(static () =>
        {
            RewardPopupBehaviour.DontPlayAudioHack = false;
            GameManager.Crafts.IsCraftAttemptInProgress = false;
            GameMaster.Events.RefreshCraftsPanel.Invoke();
            EventManager.OnEventCraftDone.Invoke();
        });
    }
}
