namespace TarvelLogic;

/// <summary>What all recipes know: what goes in, and how much of it the player has.</summary>
public abstract class AbstractCraft<T>(T? model, bool dontWarnAboutMissingData) : DataObject<T>(model, dontWarnAboutMissingData)
    where T : class
{
    /// <summary>How many are made at once.</summary>
    protected virtual uint Amount => GameManager.Crafts.AmountToCraft;

    /// <summary>Owned of what is needed; what there is too much of does not make up for what is missing.</summary>
    public virtual float Progress()
    {
        var (needed, owned) = (0.0, 0.0);
        foreach (var (id, amount) in GetSlots())
        {
            var whole = amount * Amount;
            needed += whole;
            owned += Math.Min(GameManager.Items.GetItem(id)?.GetOwnedAmount() ?? 0, whole);
        }

        return needed > 0 ? (float)(owned / needed) : 0;
    }

    public virtual bool IsUsingTrophies()
    {
        foreach (var id in GetSlots().Keys)
        {
            if (GameManager.Player.GetTrophies().GetAmount(id) > 0)
                return true;
        }

        return false;
    }

    /// <summary>Item id to the amount that goes in for one craft.</summary>
    protected abstract Dictionary<int, double> GetSlots();
}
